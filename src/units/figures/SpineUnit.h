#pragma once
#include <string>
#include <vector>

#include "units/figures/AnimationUnitBase.h"

struct InfoBlow;
namespace engine {
class SkeletonPlayer;
class SkeletonRenderer;
struct SkeletonEvent;
struct TrackEntry;
}  // namespace engine

// Shows a unit by the cut-out figure on its object. The battle advances the figure, so that it stands still
// with the game and under ice. The names are those of the figure's animations, events and skins.
class SpineUnit : public AnimationUnitBase {
public:
    // What white and black of the drawing become.
    struct Tint {
        engine::Color color, black{0, 0, 0, 1};
        FIELDS(Tint, color, black)
    };
    FIELDS(SpineUnit, idle, run, hit, tired, die, appear, charge, eventNameAttack, eventNameSkill, skin,
           skins, normal, poison, burnFire, thunder, freeze)

    std::string idle = "idle", run = "run", hit = "hit", tired = "tired", die = "die";
    std::string appear = "appear";  // it leaps out of the ground, or from whoever summoned it
    std::string charge = "charge";  // held before a great blow
    std::string eventNameAttack = "attack", eventNameSkill = "skill";
    std::string skin = "skin1";
    std::vector<std::string> skins;  // one for every two ranks
    Tint normal;
    Tint poison{{0.823f, 0.3019f, 1, 1}, {0.254717f, 0, 0.254717f, 1}};
    Tint burnFire{{0.5411765f, 0.29803923f, 0.09411765f, 1}};
    Tint thunder{{0, 0, 0, 1}};
    Tint freeze{{0.7118837f, 0.9339041f, 0.9779412f, 1}, {0.02027467f, 0.6587631f, 0.9191176f, 1}};

    void UpdateMe(float deltaTime) override;
    void SetSkin(const std::string& name);
    const std::string& SkinAt(int rank) const;
    // A devil that a stage makes its boss is drawn as tall as one, so many times its own height.
    static float GrowthAsBoss(float height);

protected:
    void AwakeActive() override;
    void ResetPool() override;

    void IdleActive() override { Loop(idle); }
    void RunActive() override { Loop(run); }
    void TiredActive() override { Loop(tired); }
    void DisobeyActive() override { Loop(tired); }
    void AppearActive() override;
    void ChargeActive() override { Loop(charge); }
    void BeHitActive() override { Flinch(idle); }
    void DieActive(float timeDie) override;

    void SetRank(int rank) override;
    void SetColorNormal(bool isChangeColor, engine::Color color, engine::Color black) override;
    void SetOpacity(float opacity) override;
    void ActiveBePoision() override { Paint(poison); }
    void ActiveBeBurnFire() override { Paint(burnFire); }
    void ActiveBeFreeze() override { Paint(freeze); }
    void ActiveBeCold() override { Paint(freeze); }
    void ActiveBeThunder() override { Paint(thunder); }
    void EffectNormal() override { Paint(mNormalNow); }
    void ActiveInvi() override;
    void UnActiveInvi() override { SetOpacity(1); }

    virtual void CheckEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);
    // Goes on with it if it plays already.
    void Loop(const std::string& animation);
    void Flinch(const std::string& then);
    // Without a fade from the last pose, since a blow must be sharp; `then` is called at its end, unless
    // something else has taken its place.
    void Strike(const std::string& animation, engine::Delegate<void()> then);
    // On top of what it plays, whose moments come as they would without.
    void Gesture(const std::string& animation);
    engine::SkeletonPlayer& Player() const;

    engine::SkeletonRenderer* skeletonAnimation = nullptr;

private:
    void Paint(const Tint& tint);
    bool IsPlaying(const std::string& animation) const;
    float Pace() const;
    void Completed(engine::TrackEntry& entry);

    Tint mNormalNow;  // a stage may give it other colours
    std::string_view mStrike;
    engine::Delegate<void()> mAfterStrike;
};

// The figure of every hero and devil: three attacks, three skills, two ways to fall.
class SpineAnimUnitBasic : public SpineUnit {
public:
    FIELDS_WITH_BASE(SpineAnimUnitBasic, SpineUnit, attack1, attack2, attack3, skill1, skill2, skill3, die2,
                     reload, heal, eventNameEffect)

    std::string attack1 = "attack1", attack2 = "attack2", attack3 = "attack3";  // for the attacks 0 to 2
    std::string skill1 = "skill1", skill2 = "skill2", skill3 = "skill3";        // for the links 1 to 3
    std::string die2 = "die2";
    std::string reload;  // without one it idles
    std::string heal;    // a gesture, if it has one
    std::string eventNameEffect = "effect";

protected:
    void SetupInfo() override;
    void AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) override;
    void SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit* unit) override;
    void DieActive(float timeDie) override;
    void CheckEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event) override;

private:
    void ReloadBullet();
    void Heal();
    void Swing(const InfoBlow& attack);
    void Announce(const InfoSkillUnitData& skill);
};
