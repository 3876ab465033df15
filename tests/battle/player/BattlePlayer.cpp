#include "battle/player/BattlePlayer.h"

#include <cinttypes>
#include <cstdio>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/KeenPlayer.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "battle/tutorial/TutorialViews.h"

namespace {

constexpr int kStepsToReact = 10;
constexpr double kSecondsBetweenPictures = 5;

const char* NameOf(MainGamePlay::Outcome outcome) {
    return outcome == MainGamePlay::Outcome::Won       ? "won"
           : outcome == MainGamePlay::Outcome::Lost    ? "lost"
           : outcome == MainGamePlay::Outcome::Cleared ? "cleared"
                                                       : "open";
}

}  // namespace

BattleResult BattlePlayer::Play(const BattleSetup& setup) {
    mErrorsBefore = mBattle.run.errors.size();
    if (!mBattle.Start(setup))
        return {.outcome = "open", .errors = int(mBattle.run.errors.size() - mErrorsBefore)};
    if (crowd > 0) mBattle.PlaceCrowd(crowd);
    return PlayOn();
}

BattleResult BattlePlayer::PlayOn() {
    const MainGamePlay& game = BattleRun::Game();
    engine::Delegate<void()> noteStep(&record, &BattleRecord::NoteStep);
    mBattle.stepped.Add(noteStep);
    mBattle.realSeconds = 0;
    KeenPlayer keen(mBattle, onlyCards);
    auto goesOn = [&] { return !Config::stageGamePlay.IsOver() && game.timePlayBattle < mostSeconds; };
    // A battle whose clock has stopped for good must not hold the player for ever.
    int turnsLeft = 2 * int(mostSeconds / BattleMainGame::deltaTime) / kStepsToReact + 100;
    for (double nextPicture = 0; goesOn() && turnsLeft > 0; --turnsLeft) {
        if (game.timePlayBattle >= nextPicture) {
            TakePicture();
            nextPicture += kSecondsBetweenPictures;
        }
        CloseLesson();
        if (mKind == Kind::Auto) SwitchAutoOn();
        if (mKind == Kind::Keen) keen.Act();
        for (int step = 0; step < kStepsToReact && goesOn(); ++step) mBattle.Step();
    }
    mBattle.stepped.Remove(noteStep);
    TakePicture();

    char digest[17];
    std::snprintf(digest, sizeof digest, "%016" PRIx64, record.digest);
    return {.outcome = NameOf(Config::stageGamePlay.outcome()),
            .seconds = std::round(game.timePlayBattle * 100) / 100,
            .realSeconds = std::round(mBattle.realSeconds * 1e4) / 1e4,
            .truckHealth = game.baseUnitA ? std::max(game.baseUnitA->unitHpData.Share(), 0.f) : 1,
            .peakUnits = record.peakUnits,
            .stuck = int(record.stuck.size()),
            .errors = int(mBattle.run.errors.size() - mErrorsBefore),
            .digest = digest};
}

// Even the idle player does, or no time would pass.
void BattlePlayer::CloseLesson() {
    const ControlTutorialGP* lesson = BattleRun::Game().controlTut;
    if (lesson && lesson->talkTut && lesson->talkTut->GetObject()->ActiveInHierarchy())
        mBattle.Tap(*lesson->talkTut->GetObject()->Find("btnTalkOk"));
}

void BattlePlayer::SwitchAutoOn() {
    const engine::Object& button = *BattleRun::Game().controlUI->mBtnAuto->GetObject();
    if (button.ActiveInHierarchy()) mBattle.Tap(button);
}

void BattlePlayer::TakePicture() {
    if (pictures.empty()) return;
    char name[16];
    std::snprintf(name, sizeof name, "%03d.png", int(BattleRun::Game().timePlayBattle));
    std::filesystem::create_directories(pictures);
    mBattle.Picture(pictures / name);
}
