#pragma once
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/draw/components/TextRenderer.h"

// A speech bubble that stands beside a unit, follows it, and goes back to its pool after its time.
class SpeechUnit : public engine::Component {
public:
    FIELDS(SpeechUnit, txt, spriteRender, isRight, addWidth, addHeight)

    engine::Ref<engine::TextRenderer> txt;  // its authored box is as wide as a line may get
    engine::Ref<engine::SpriteRenderer> spriteRender;
    bool isRight = true;                      // of the speaker
    float addWidth = 0.4f, addHeight = 0.9f;  // from the speaker to the bubble's nearest corner

    void ShowTextSpeech(const std::string& content, engine::Object* targetTalk, bool facingRight,
                        float timeDestroy);
    bool IsShown() const { return isActive; }
    void UpdateMe(float deltaTime);
    void FlipBubble();
    void Hide();

    void OnCreate() override;

private:
    void Place();

    engine::Ref<engine::Object> targetTalk;
    float mLift = 0;  // clear of the face of a tall speaker, and of a boss's bar
    bool mIsHero = false;
    float oldWidth = 0;
    float timeDestroy = 3, countTime = 0;
    bool isActive = false;
};
