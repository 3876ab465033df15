/*
 * Fills the notices and moves them. Both kinds of SetInfo set text and picture first and end in
 * Rise, which starts the timer that drives UpdateMove and finally Hide.
 */
#include "battle/hud/Notices.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "model/ConfigMethod.h"
#include "model/design/Rows.h"

void RisingNotice::Rise() {
    // The start is read here, so a notice must be placed before its SetInfo.
    posOld = GetObject()->Position();
    UpdateMove(1);
    ect.Start(timeMove, {this, &RisingNotice::Hide}, {this, &RisingNotice::UpdateMove});
}

void RisingNotice::UpdateMove(float rest) {
    // The rest runs from 1 to 0: at 0.25, with a rise of 0.3, the notice is a quarter opaque and
    // 0.225 up.
    icon->color.a = txtValue->color.a = rest;
    GetObject()->SetPosition(posOld + engine::Vec3{0, (1 - rest) * yTang});
}

void RisingNotice::Hide() {
    // Hide can also be called early, and a timer left running would release the notice twice.
    ect.Stop();
    MainGamePlay::Instance->controlPoolsGP->Release(this);
}

void TextNoice::ShowAt(const engine::Object& widget, int id, const std::string& content) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    const engine::Vec3 place = widget.Position(), middle = battle.controlUI->ParentAddValue->Position();
    battle.controlPoolsGP->ActiveTextNoice(place + engine::Vec3{0, place.y < middle.y ? kAbove : -kBelow}, id,
                                           content);
}

void TextNoice::SetInfo(int id, const std::string& content) {
    txtValue->text = content;
    bool hasIcon = id >= 0 && id < int(arrSprites.size());
    engine::Object& picture = *icon->GetObject();
    picture.SetActive(hasIcon);
    if (hasIcon) icon->sprite = arrSprites[size_t(id)];

    // The hand is drawn large below the text, other pictures small beside it.
    bool inOneRow = hasIcon && id != kHand;
    float scale = inOneRow ? 0.6f : 1.3f;
    picture.SetLocalScale({scale, scale});
    ConfigMethod::CenterTextAndIcon(0, *txtValue, inOneRow ? icon.Get() : nullptr, 1);
    if (!inOneRow) picture.SetLocalPosition(txtValue->GetObject()->LocalPosition() + engine::Vec3{0, -80});
    Rise();
}

void ValueAddIcon::SetInfo(int id, int value) {
    icon->sprite = RowAt(arrSprites, id, "picture of a gain");
    // Negative numbers bring their own sign.
    txtValue->text = (value > 0 ? "+" : "") + std::to_string(value);
    Rise();
}

REGISTER_COMPONENT(TextNoice)
REGISTER_COMPONENT(ValueAddIcon)
