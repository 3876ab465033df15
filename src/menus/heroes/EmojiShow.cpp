#include "menus/heroes/EmojiShow.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

REGISTER_COMPONENT(EmojiShow)

void EmojiShow::SetInfo(std::string text) {
    txtEmoji->text = std::move(text);
    // From the parent's plane, since the popup may still be growing.
    posOld = GetObject()->LocalPosition();
    countTimeMove = timeMove;
    UpdateMove(1);
}

void EmojiShow::Update() {
    countTimeMove = std::max(countTimeMove - engine::Time::Delta(), 0.f);
    UpdateMove(countTimeMove / timeMove);
    if (countTimeMove == 0) GetObject()->SetActive(false);
}

void EmojiShow::UpdateMove(float rate) {
    txtEmoji->color.a = std::min(2 * rate, 1.f);
    GetObject()->SetLocalPosition(posOld + engine::Vec3{0, (1 - rate) * yTang * engine::kPixelsPerUnit});
}
