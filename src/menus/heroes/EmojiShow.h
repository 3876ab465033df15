#pragma once
#include "engine/ui/graphics/Text.h"

// A face that rises from where it stands, fades, and switches itself off.
class EmojiShow : public engine::Component {
public:
    FIELDS(EmojiShow, txtEmoji, timeMove, yTang)
    engine::Ref<engine::Text> txtEmoji;
    float timeMove = 1.5f;
    float yTang = 2.3f;  // the rise, in units of the world

    void SetInfo(std::string text);
    void Update() override;

private:
    void UpdateMove(float rate);  // from 1 down to 0

    engine::Vec3 posOld;
    float countTimeMove = 0;
};
