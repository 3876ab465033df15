#pragma once
#include <string>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

// A bubble that stands for some seconds above a figure of the home screen, and follows it. Lengths are in
// units of 100 pixels, before its own scale.
class SpeechUnitUI : public engine::Component {
public:
    FIELDS(SpeechUnitUI, txt, spriteRender, isRight, oldWidth, addWidth, addHeight)
    engine::Ref<engine::Text> txt;
    engine::Ref<engine::Image> spriteRender;
    bool isRight = true;                      // on which side of the figure
    float oldWidth = 4;                       // the longest line
    float addWidth = 0.1f, addHeight = 1.5f;  // from the figure's feet to its nearest corner

    void ShowTextSpeech(std::string text, engine::Vec2 size, engine::Object* target, float seconds);
    void ShowTextSpeech(std::string text, engine::Object* target, float seconds);  // as large as it must be
    void FlipBubble();
    void Hide() { GetObject()->SetActive(false); }

    void Update() override;

private:
    void SetTextWidth(float width);
    void Follow();

    engine::Ref<engine::Object> targetTalk;
    float timeDestroy = 3, countTime = 0;
};

// The one beat to which all arrows of the home screen bob.
class MainMenuGame : public engine::Component {
public:
    FIELDS(MainMenuGame)
    static constexpr float kCycle = 0.4f;
    static inline float cycleTime = kCycle;  // goes back and forth between 0 and this

    void Update() override;

private:
    bool down = false;
};

class ArrowMove : public engine::Component {
public:
    FIELDS(ArrowMove, startPos, endPos)
    engine::Vec2 startPos, endPos;

    void Update() override;
};
