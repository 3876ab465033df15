#include "menus/start/SaveNotice.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Routine.h"
#include "engine/time/Time.h"
#include "menus/common/messages/SystemPanel.h"

REGISTER_COMPONENT(SaveNotice)

void SaveNotice::Create() {
    if (engine::Object* original = engine::Template::Get("ui/SaveNotice"))
        engine::World::KeepAcrossScenes(original->Copy(nullptr, original->Name()));
}

std::string SaveNotice::Refusal(const std::filesystem::path& folder) {
    using engine::Preferences;
    if (!Preferences::IsStopped()) return "";
    return (Preferences::WhyNotSaved() == Preferences::Obstacle::OtherRun
                ? "The game is already running with the progress in "
                : "No progress can be kept in ") +
           folder.string() + ".";
}

static engine::Routine SayOnceItIsThere(std::string reason) {
    co_await engine::WaitUntil([] { return SystemPanel::Instance() != nullptr; });
    SystemPanel::Instance()->ShowMessagePopup({.title = "QUARNFELL",
                                               .content = reason,
                                               .yesAction = &engine::Input::FeedQuit,
                                               .yesActionLabel = "QUIT",
                                               .lockPopup = true});
}

void SaveNotice::ShowRefusal(const std::string& reason) {
    engine::World::LoadScene("Refusal");
    engine::Routines::Start(SayOnceItIsThere(reason));
}

void SaveNotice::Update() {
    using engine::Preferences;
    using Obstacle = Preferences::Obstacle;
    constexpr float kSecondsShown = 12;
    mSeconds += engine::Time::UnscaledDelta();
    auto found = mSeconds < kSecondsShown ? Preferences::WhatWasFound() : Preferences::Found::Whole;
    const Obstacle obstacle = Preferences::WhyNotSaved();
    const char* notice = nullptr;
    if (obstacle == Obstacle::Folder)
        notice = "Your progress can't be saved right now: its folder can't be written to.";
    else if (obstacle == Obstacle::Disk)
        notice = "Your progress can't be saved right now: is the disk full?";
    else if (obstacle == Obstacle::OtherRun)
        notice = "Your progress can't be saved while the game is open twice.";
    else if (obstacle == Obstacle::BrokenAssets)
        notice = "The game's files are damaged, so your progress can't be saved.";
    else if (found == Preferences::Found::Restored)
        notice = "Your save was damaged, so we brought back its last good copy.";
    else if (found == Preferences::Found::Lost)
        notice = "Your save was damaged beyond repair, so a new game begins.";
    board->SetActive(notice);
    if (notice) txtNotice->text = notice;
}
