#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "battle/field/GoldKill.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/Notices.h"
#include "battle/loop/MainGamePlay.h"
#include "units/overhead/SpeechUnit.h"
#include "units/overhead/texts/TextHelpUnit.h"
#include "units/overhead/texts/TextLostHp.h"
#include "units/overhead/texts/TextNodeUnit.h"

using namespace Placing;

void ControlPoolsGP::ShowTxtLostHP(int hp, int tagUnit, Vec3 pos, bool isRight, bool isCrit, int raceAttack) {
    // Three numbers in a row stand at three heights.
    TextLostHp* text = Take(mTemplates->mTextLostHp, pos + Vec3{0, 0.2f * float(countLoop)});
    countLoop = (countLoop + 1) % 3;
    if (!text) return;
    text->SetInfo(hp, tagUnit, isRight, isCrit, raceAttack);
    text->StartMove();
}

void ControlPoolsGP::ShowTxtHelp(bool isRight, Vec3 pos) {
    TextHelpUnit* text = Take(mTemplates->mTextHelp, InFront(pos, 1.5f));
    if (!text) return;
    text->SetInfo(isRight);
    text->StartMove();
}

void ControlPoolsGP::ShowTxtNode(Vec3 pos, const std::string& content, engine::Color color, float scale) {
    TextNodeUnit* text = Take(mTemplates->mTextNode, InFront(pos));
    if (!text) return;
    text->SetInfo(content, color, scale);
    text->StartMove();
}

void ControlPoolsGP::ShowSpeedBubble(const std::string& content, Object* target, bool facingRight,
                                     float timeDestroy) {
    if (SpeechUnit* bubble = Take(mTemplates->mSpeechBubble, {}))
        bubble->ShowTextSpeech(content, target, facingRight, timeDestroy);
}

ValueAddIcon* ControlPoolsGP::ActiveValueAdd(Object* parent, Vec3 pos, int id, int value) {
    ValueAddIcon* gain = Take(mTemplates->mValueAdd, pos, parent);
    if (gain) gain->SetInfo(id, value);
    return gain;
}

void ControlPoolsGP::ActiveTextNoice(Vec3 pos, int id, const std::string& content) {
    Object* parent = MainGamePlay::Instance->controlUI->ParentAddValue;
    if (TextNoice* notice = Take(mTemplates->mTextNoice, pos, parent)) notice->SetInfo(id, content);
}

void ControlPoolsGP::ActiveTextGoldKill(Vec3 pos) {
    if (GoldKill* coin = Take(mTemplates->mTextGoldKill, InFront(pos, 2.5f, 0.2f))) coin->SetInfo();
}
