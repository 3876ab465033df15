#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/buttons/InfoBtnSpawm.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"

static bool IsCardOfSkill(const InfoBtnSpawm& card, int keySkill) {
    return card.typeBtn == InfoBtnSpawm::Kind::RageSkill && card.infoCallBack.keySkillUse == keySkill;
}

void ControlUIGamePlay::SetListBtn() {
    if (MainGamePlay::IsArmyBattle() || Config::IsWorldMode(Config::typeModeInGame)) return;
    for (int idUnit : arrIDsUnitUI) AddBtnSpawnUnit(idUnit);
    bool isFirstStage = MainGamePlay::Instance->controlStage->infoStage.id == ControlTutorialGP::kFirstStage;
    if (isFirstStage && !Config::gpTestStage) return;
    bool on = GameData::Instance()->GameConfigGroup()->EnableAuto();
    SwitchAuto(on, on ? "start_width_auto" : "start_width_not_auto");
}

InfoBtnSpawm* ControlUIGamePlay::GetBtnSpawm() {
    engine::Object* list = isControlUnit ? trContentListBtnTop : trContentListBtn;
    if (listBtnSpawmPool.empty()) return btnSpawm->Copy(list, btnSpawm->Name())->GetComponent<InfoBtnSpawm>();
    InfoBtnSpawm* card = listBtnSpawmPool.front();
    listBtnSpawmPool.erase(listBtnSpawmPool.begin());
    card->GetObject()->SetParent(list, false);
    card->GetObject()->SetActive(true);
    return card;
}

InfoBtnSpawm* ControlUIGamePlay::AddBtnSpawnUnit(int idUnit) {
    InfoBtnSpawm* card = GetBtnSpawm();
    card->SetInfo(ManagerInfoUnit::Instance->GetInfoUnit(idUnit, true));
    if (mQuickened) card->cd->ActivePWCd();
    listInfoBtnSpawn.push_back(card);
    ReCheckEnergyBtns.Add({card, &InfoBtnSpawm::ReCheckCanSpawn});
    return card;
}

InfoBtnSpawm* ControlUIGamePlay::GetInfoBtnSpawm(int idUnit) const {
    for (InfoBtnSpawm* card : listInfoBtnSpawn)
        if (card->idUnit == idUnit) return card;
    return nullptr;
}

// The new tray is there before the old one goes, so that a finger keeps the card that it drags.
void ControlUIGamePlay::MoveCards(bool toTop) {
    (toTop ? objScrollBtnTop : objScrollBtnBot)->SetActive(true);
    for (InfoBtnSpawm* card : listInfoBtnSpawn)
        card->GetObject()->SetParent(toTop ? trContentListBtnTop : trContentListBtn, false);
    (toTop ? objScrollBtnBot : objScrollBtnTop)->SetActive(false);
}

void ControlUIGamePlay::ShowQuickened(bool quickened) {
    mQuickened = quickened;
    for (InfoBtnSpawm* card : listInfoBtnSpawn) quickened ? card->cd->ActivePWCd() : card->cd->ResetPwCd();
}

// ---- rage skills

void ControlUIGamePlay::AddBtnSkillUnit(
    const engine::Delegate<void(const InfoCallBackUnitSkillBtn&)>& callback,
    const InfoCallBackUnitSkillBtn& offer) {
    if (MainGamePlay::Instance->CheckRage(Config::maxRage)) callback(offer);
}

bool ControlUIGamePlay::CheckHasSkillInScroll(int keySkill) const {
    return std::ranges::any_of(
        listInfoBtnSpawn, [keySkill](const InfoBtnSpawm* card) { return IsCardOfSkill(*card, keySkill); });
}

void ControlUIGamePlay::RemoveBtnSkillUnit(int keySkill) {
    for (size_t i = listInfoBtnSpawn.size(); i-- > 0;) {
        InfoBtnSpawm* card = listInfoBtnSpawn[i];
        if (!IsCardOfSkill(*card, keySkill)) continue;
        listInfoBtnSpawn.erase(listInfoBtnSpawn.begin() + long(i));
        ReCheckEnergyBtns.Remove({card, &InfoBtnSpawm::ReCheckCanSpawn});
        card->Hide();
        return listBtnSpawmPool.push_back(card);
    }
}

// ---- automatic play

void ControlUIGamePlay::BtnAuto_OnClick() {
    GameData::Instance()->GameConfigGroup()->SetEnableAuto(true);
    SwitchAuto(true, Constants::EVENT_AUTO_ACTIVE);
}

void ControlUIGamePlay::BtnUnAuto_OnClick() {
    GameData::Instance()->GameConfigGroup()->SetEnableAuto(false);
    SwitchAuto(false, Constants::EVENT_AUTO_UNACTIVE);
}

void ControlUIGamePlay::SwitchAuto(bool on, const std::string& event) {
    mBtnAuto->GetObject()->SetActive(!on);
    mBtnUnAuto->GetObject()->SetActive(on);
    on ? ActiveAutoSpawn() : UnActiveAutoSpawn();
    int level = GameData::Instance()->MissionsGroup()->CountMissionWin() + 1;
    Config::LogEvent(event, Constants::PARAM_LEVEL_NAME, "level_" + std::to_string(level));
}

void ControlUIGamePlay::ActiveAutoSpawn() {
    imgAutoTopList->SetActive(true);
    imgAutoBotList->SetActive(true);
    mAutoTimer.StartLoop(1, 1, {this, &ControlUIGamePlay::UpdateAutoSpawn});
    UpdateAutoSpawn();
    MainGamePlay::Instance->ActiveAutoSpawnUnit();
}

void ControlUIGamePlay::UnActiveAutoSpawn() {
    imgAutoTopList->SetActive(false);
    imgAutoBotList->SetActive(false);
    txtCountTimeAuto->GetObject()->SetActive(false);
    mAutoTimer.Stop();
    MainGamePlay::Instance->UnActiveAutoSpawnUnit();
}

// The first seconds of a battle are the player's, to switch it off in time.
void ControlUIGamePlay::UpdateAutoSpawn() {
    constexpr int kHeadStart = 5;
    // The timer's seconds and the battle's may be a frame apart.
    int left = kHeadStart - int(MainGamePlay::Instance->timePlayBattle + 0.1f);
    txtCountTimeAuto->GetObject()->SetActive(left > 0);
    if (left > 0)
        txtCountTimeAuto->text = std::to_string(left);
    else
        autoSpawnUnit.ActiveCheckThingking();
}
