#include "engine/app/Engine.h"

#include "engine/app/Memory.h"
#include "engine/base/Random.h"
#include "engine/data/Resources.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/input/Input.h"
#include "engine/jobs/MainThread.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

Engine::Engine(EngineSettings settings) {
    Memory::SetUp();
    Resources::SetRoot(settings.assets);
    Random::Seed(settings.seed);
    LooksRandom::Seed(settings.seed);
    Time::Begin(settings.clock);
    Files::SetDataFolder(settings.data);
    Preferences::Open(settings.data);
    Sound::SetUp(settings.visible);
    Screen::SetUp(settings.window, settings.visible, settings.title, settings.narrowest);
}

Engine::~Engine() {
    World::Clear();
    TouchRouter::Clear();
    Input::Clear();
    Routines::Clear();
    Tween::Clear();
    Template::Clear();
    Sprite::Clear();
    Screen::Close();
    Resources::Clear();
    MainThread::Clear();
    Sound::Close();
    Preferences::Close();
}

void Engine::Frame() {
    Time::NextFrame();
    Input::NextFrame();
    TouchRouter::Route();
    MainThread::RunPosted();
    // Bodies and the like that go by fixed steps catch up with the scaled time.
    mFixedTime += Time::Delta();
    while (mFixedTime >= Time::kFixedStep) {
        mFixedTime -= Time::kFixedStep;
        Glide::Step step(mFixedTime);
        RigidBody::Step();
        World::FixedUpdate();
        Routines::Resume(RoutineWait::Pass::FixedStep);
    }
    World::Update();
    Routines::Resume(RoutineWait::Pass::Frame);
    Tween::Advance();
    World::LateUpdate();
    Layout::ArrangeBelow();
    Routines::Resume(RoutineWait::Pass::EndOfFrame);
    World::EndFrame();
    Preferences::RetryIfDue();
}

void Engine::Draw() {
    if (World::HasBegun()) Screen::DrawFrame();
}

}  // namespace engine
