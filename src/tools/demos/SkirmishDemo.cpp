/*
 * Runs an endless brawl between heroes bought with energy and devils sent by a timer. OnStart
 * wires the cards and sends the first four fighters; Update then moves the living, refills energy
 * and refreshes the display. Move deals no damage itself: it starts the attack animation, whose
 * "attack" event calls Strike. Strike starts Remove for a fallen fighter, which stays in mFighters
 * with no health left until its body has faded, so searches for foes and friends skip it by
 * health.
 */
#include "tools/demos/SkirmishDemo.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

using namespace engine;

namespace {
constexpr float kHeroHeight = 1.43f;  // 110 of 1080 pixels where 14 units are seen
constexpr float kReach = 1.2f;
constexpr float kFullEnergy = 100;
constexpr Color kPayable{1, 1, 1, 1}, kTooDear{1, 0.604f, 0.541f, 1};

Text* Cost(const Object& card) { return card.Find("cost")->GetComponent<Text>(); }
// The label on the card is the price itself: "25" gives 25, and a text that does not start with a
// number gives 0.
float Price(const Object& card) { return float(std::atoi(Cost(card)->text.c_str())); }
}  // namespace

void SkirmishDemo::OnStart() {
    mVoice = GetComponent<AudioSource>();
    for (const auto& card : cards->Children()) {
        card->GetComponent<Button>()->click.Add({this, [this, name = card->Name(), card = Ref(card.get())] {
                                                     // The price is read at the press, so the label of
                                                     // that moment counts. With 60 energy a card of 25
                                                     // leaves 35, and energy cannot fall below zero.
                                                     if (mEnergy < Price(*card)) return;
                                                     mEnergy -= Price(*card);
                                                     Play("sound/effects/08_buy_unit_a");
                                                     Send(name, true, truck->Position().x + 1.9f);
                                                 }});
    }
    btnHome->click.Add({this, [] { World::LoadScene("Home"); }});
    Send("guard", true, -5);
    Send("gunner", true, -7);
    Send("devil", false, 4);
    Send("devil_dog", false, 6);
    StartRoutine(SendDevils());
}

Routine SkirmishDemo::SendDevils() {
    static constexpr const char* kDevils[] = {"devil",     "devil_dog", "devil",
                                              "devil_pup", "big_devil", "bomb_devil"};
    for (int i = 0;; ++i) {
        co_await Seconds(3);
        // The limit of 24 counts both sides and the fallen not yet removed. A skipped turn still
        // advances i, so its kind is passed over until the next round of six.
        if (mFighters.size() < 24) Send(kDevils[i % std::size(kDevils)], false, barrier->Position().x - 1.5f);
    }
}

void SkirmishDemo::Send(const std::string& character, bool isHero, float x) {
    float y = Random::Range(-3.3f, -1.4f);
    Object* object = Object::Create(character);
    // Depth follows height: y -3 gives 497 and y -1.5 gives 498.5, so whoever stands lower on the
    // road is drawn in front. Move has to keep to the same sum.
    object->SetLocalPosition({x, y, y + 500});
    object->SetLocalScale({isHero ? 1.f : -1.f, 1});
    auto* shadow = Object::Create("shadow", object)->AddComponent<SpriteRenderer>();
    shadow->sprite = Sprite::Load("battlefield/shadow");
    shadow->size = {1.15f, 0.3f};
    // Fighters differ in depth by about 2 at most, so 200 puts each shadow behind all the figures,
    // not just its own.
    shadow->GetObject()->SetLocalPosition({0, 0, 200});
    auto* figure = object->AddComponent<SkeletonRenderer>();
    figure->skeleton = SkeletonData::Load("characters/" + character);
    figure->heightScale = kHeroHeight / 360;
    figure->Initialize();
    figure->Player().Set(0, "run", true);
    // The figure is captured, not the Fighter, because entries of mFighters change their address
    // when the list grows or shrinks.
    figure->Player().keyEvent.Add({this, [this, figure](TrackEntry&, const SkeletonEvent& event) {
                                       if (event.name == "attack") Strike(figure);
                                   }});
    mFighters.push_back({figure, isHero, isHero ? 5 : 3});
}

// Finds the living opponent closest along x, ignoring height; at equal distance the earlier entry
// wins, and without one the result is null. The pointer leads into mFighters, so it must not be
// kept once a fighter is added or removed.
SkirmishDemo::Fighter* SkirmishDemo::Nearest(const Fighter& to) {
    Fighter* nearest = nullptr;
    float best = 1e9f, x = to.figure->GetObject()->Position().x;
    for (Fighter& other : mFighters) {
        if (other.isHero == to.isHero || other.health <= 0) continue;
        float distance = std::abs(other.figure->GetObject()->Position().x - x);
        if (distance < best) best = distance, nearest = &other;
    }
    return nearest;
}

// How far friends who stand too close push a fighter up or down the road.
float SkirmishDemo::Elbow(const Fighter& fighter) {
    Vec2 place = fighter.figure->GetObject()->Position();
    float push = 0;
    for (const Fighter& other : mFighters) {
        if (&other == &fighter || other.isHero != fighter.isHero || other.health <= 0) continue;
        Vec2 way = place - Vec2(other.figure->GetObject()->Position());
        // A friend 0.3 lower pushes up by 0.7 and one 0.3 higher pushes down by 0.7, so a fighter
        // between the two stays level.
        if (std::abs(way.x) < 0.9f && std::abs(way.y) < 0.5f) push += way.y > 0 ? 0.7f : -0.7f;
    }
    return push;
}

void SkirmishDemo::PlaceBases() {
    Rect view = Camera::Main()->View();
    auto place = [](Object& base, float x) {
        base.SetLocalPosition({x, base.LocalPosition().y, base.Depth()});
    };
    // Follows the left edge of the view but stops at -10.4: an edge at -9 puts the truck at -6.9,
    // an edge at -14 leaves it at -10.4. The barrier does the same on the right.
    place(*truck, std::max(-10.4f, view.min.x + 2.1f));
    place(*barrier, std::min(10.3f, view.max.x - 1.9f));
}

void SkirmishDemo::Move(Fighter& fighter) {
    SkeletonPlayer& player = fighter.figure->Player();
    std::string_view now = player.Current(0) ? player.Current(0)->Name() : "";
    // Counted down before the return below, so the rest also runs while the attack or hit
    // animation plays.
    fighter.rest -= Time::Delta();
    // These two animations play to their end; the idle queued behind them is what lets the fighter
    // act again.
    if (now == "attack1" || now == "hit") return;
    Object* object = fighter.figure->GetObject();
    Fighter* foe = Nearest(fighter);
    Vec2 way = foe ? Vec2(foe->figure->GetObject()->Position() - object->Position()) : Vec2{};
    bool shoots = player.Data()->FindPoint("muzzle");
    // A figure with a muzzle strikes from 5 units away at any height. The others need to be within
    // 1.2 along the road and nearly level with the foe.
    if (foe && std::abs(way.x) <= (shoots ? 5 : kReach) && (shoots || std::abs(way.y) < 0.3f)) {
        if (fighter.rest > 0) {
            if (now != "idle") player.Set(0, "idle", true);
            return;
        }
        fighter.rest = 1.1f;
        player.Set(0, "attack1", false);
        player.Queue(0, "idle", true);
    } else if (foe) {
        if (now != "run") player.Set(0, "run", true);
        // Far from the foe the pace is 2 units a second along the road and 1 across it. Below
        // those limits it shrinks with the distance, so the fighter does not overshoot.
        Vec2 step = Vec2{std::clamp(way.x, -1.f, 1.f), std::clamp(way.y, -0.5f, 0.5f)} * (2 * Time::Delta());
        // Near enough but not yet level, so just the height is still corrected.
        if (std::abs(way.x) < kReach) step.x = 0;
        step.y += Elbow(fighter) * Time::Delta();
        Vec3 place = object->Position() + Vec3(step);
        place.y = std::clamp(place.y, -3.4f, -1.3f);
        object->SetPosition({place.x, place.y, place.y + 500});
    } else if (now != "idle") {
        player.Set(0, "idle", true);
    }
}

void SkirmishDemo::Strike(SkeletonRenderer* striker) {
    // The foe is sought afresh when the blow lands, so it may be another than the one Move turned
    // to, and its distance is not checked again.
    auto self = std::ranges::find(mFighters, striker, [](const Fighter& f) { return f.figure.Get(); });
    Fighter* foe = self == mFighters.end() ? nullptr : Nearest(*self);
    if (!foe) return;
    Play(self->isHero ? "sound/effects/23_slash_a" : "sound/effects/17_devil_attack_a");
    SkeletonPlayer& player = foe->figure->Player();
    // A devil with 3 health flinches at two blows and falls at the third. Nearest passes over the
    // fallen, so the coins and the removal come once for each.
    if (--foe->health > 0) {
        player.Set(0, "hit", false);
        player.Queue(0, "idle", true);
        return;
    }
    player.Set(0, "die", false);
    Play("sound/effects/11_body_fall_a");
    if (!foe->isHero) mCoins += 5;
    StartRoutine(Remove(foe->figure));
}

Routine SkirmishDemo::Remove(Ref<SkeletonRenderer> fallen) {
    co_await Seconds(1.6f);
    // Fades from 1 at a rate of 2 a second, about half a second in all, and stops early if the
    // figure is gone.
    for (float opacity = 1; opacity > 0 && fallen; opacity -= Time::Delta() * 2) {
        fallen->opacity = opacity;
        co_await NextFrame();
    }
    if (fallen) fallen->GetObject()->Destroy();
    std::erase_if(mFighters, [&](const Fighter& fighter) { return fighter.figure == fallen; });
}

void SkirmishDemo::Play(const char* sound) { mVoice->PlayOnce(SoundClip::Load(sound)); }

void SkirmishDemo::Update() {
    PlaceBases();
    // The fallen are left out, or Move would replace their "die" animation with another.
    for (size_t i = 0; i < mFighters.size(); ++i)
        if (mFighters[i].figure && mFighters[i].health > 0) Move(mFighters[i]);
    // Six a second up to 100, so the starting 60 is full after a little under seven seconds.
    mEnergy = std::min(kFullEnergy, mEnergy + 6 * Time::Delta());
    for (const auto& card : cards->Children()) {
        bool isTooDear = mEnergy < Price(*card);
        card->Find("cover")->SetActive(isTooDear);
        Cost(*card)->color = isTooDear ? kTooDear : kPayable;
    }
    coins->GetComponent<Text>()->text = std::to_string(mCoins);
    energy->Find("fill")->GetComponent<Image>()->amount = mEnergy / kFullEnergy;
    // The fraction is cut off: 59.9 shows as 59, in keeping with a card of 60 that is still
    // covered.
    energy->Find("amount")->GetComponent<Text>()->text =
        std::to_string(int(mEnergy)) + " <size=70%>/100</size>";
}

REGISTER_COMPONENT(SkirmishDemo)
