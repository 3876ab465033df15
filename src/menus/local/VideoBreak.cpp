#include "menus/local/VideoBreak.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "services/Services.h"
#include "services/ads/LocalAdNetwork.h"

REGISTER_COMPONENT(VideoBreak)

static void EndBreak(bool watchedToTheEnd) { Services::Get<LocalAdNetwork>()->EndBreak(watchedToTheEnd); }

void VideoBreak::OnCreate() {
    const Number& number = numbers.at(size_t(engine::Random::Range(0, int(numbers.size()))));
    hero->skeleton = number.hero;
    devil->skeleton = number.devil;
    hero->Initialize();
    devil->Initialize();
    txtSlogan->text = number.slogan;
    btnClose->click.Add([] { EndBreak(false); });
    ShowTime();
}

void VideoBreak::Update() {
    mWatched += engine::Time::UnscaledDelta();
    ShowTime();
    if (mWatched >= seconds || engine::Input::WasKeyPressed(engine::Key::Escape))
        EndBreak(mWatched >= seconds);
}

void VideoBreak::ShowTime() {
    bar->Value = mWatched / seconds;
    txtCountdown->text = "Reward in " + std::to_string(std::max(1, int(std::ceil(seconds - mWatched))));
}
