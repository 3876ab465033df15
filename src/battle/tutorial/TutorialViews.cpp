#include "battle/tutorial/TutorialViews.h"

#include "engine/draw/components/TextRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

void TalkTutorialGP::OnCreate() { btnClose->click.Add({this, &TalkTutorialGP::Hide}); }

void TalkTutorialGP::SetInfo(const std::string& title, const std::string& content,
                             engine::SpriteRef picture) {
    txtTitle->text = title;
    txtContent->text = content;
    icon->GetObject()->SetActive(picture != nullptr);
    icon->sprite = std::move(picture);
}

void TalkTutorialGP::Hide() {
    GetObject()->SetActive(false);
    std::exchange(ActionComp, nullptr)();
}

// ---- arrows

// Rises from 0 to 1 in the time `half`, falls back in as long, and so on.
static float Zigzag(float time, float half) { return 1 - std::abs(std::fmod(time / half, 2.f) - 1); }

void BobbingArrow::StartLabel(engine::Object& label, bool shown) {
    mLabel = &label;
    label.SetActive(shown);
    label.SetLocalScale({1, 1});
    countTimeScale = 0;
}

void BobbingArrow::Update() {
    float seconds = engine::Time::UnscaledDelta();
    countTimeMove = std::fmod(countTimeMove + seconds, 2 * timeMove);
    engine::Vec3 place = trArrow->LocalPosition();
    trArrow->SetLocalPosition({place.x, kcMove * Zigzag(countTimeMove, timeMove), place.z});

    if (!mLabel) return;
    float burst = 2 * timeScale * float(maxCountNhay);
    countTimeScale = std::fmod(countTimeScale + seconds, burst + timeActiveScale);
    float scale = countTimeScale < burst ? 1 + scaleAddMore * Zigzag(countTimeScale, timeScale) : 1;
    mLabel->SetLocalScale({scale, scale});
}

void ArrowTutorialGP::SetInfo(const std::string& content) {
    txtContent->text = content;
    StartLabel(*txtContent->GetObject(), !content.empty());
}

void ArrowTutorialGP::SetAtTop() {
    trIconArrow->SetActive(true);
    txtContent->GetObject()->SetLocalPosition({0, 182});
}

void ArrowTutorialGP::SetAtLeft() {
    trIconArrow->SetActive(false);
    txtContent->GetObject()->SetLocalPosition({-50, -264});
}

void ArrowTutorialGPGame::SetInfo(const std::string& content) {
    txtContent->text = content;
    StartLabel(*txtContent->GetObject(), !content.empty());
}

REGISTER_COMPONENT(TalkTutorialGP)
REGISTER_COMPONENT(ArrowTutorialGP)
REGISTER_COMPONENT(ArrowTutorialGPGame)
