#pragma once
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/time/Tween.h"
#include "engine/ui/graphics/Image.h"

namespace Utilities::Components {

// Small effects that make widgets feel alive: a pop, a blink, a shake, fades. They run in real time, so that
// they also play while the game is paused. One stands in a scene and serves all widgets.
//
// A new pop or shake of the same widget replaces the running one, and takes it back to its rest first.
class SimpleLeanFX : public engine::Component {
public:
    FIELDS(SimpleLeanFX, mBubbleAnim, mFadeInAndOutAnim, mShakeAnim)
    engine::Curve mBubbleAnim, mFadeInAndOutAnim, mShakeAnim;
    SimpleLeanFX() { CreateAnimationCurves(); }

    static SimpleLeanFX* instance();

    using OnFinished = engine::Delegate<void()>;
    // These give the tween's number, always the same for the same widget.
    int Bubble(engine::Object* target, float time, OnFinished pOnFinished = {});
    int SimulateBubble(engine::Object* target, float pFrom, float pTo, const engine::Curve& pAnim, float time,
                       OnFinished pOnFinished = {});
    int SingleHightLight(engine::Image* pTarget, float time, OnFinished pOnFinished = {});
    void Shake(engine::Object* target, float pTime, float pIntensity, OnFinished pOnFinished = {});
    void FadeIn(engine::Image* pImage, float pTime, OnFinished pOnFinished = {});
    void FadeOut(engine::Image* pImage, float pTime, OnFinished pOnFinished = {});
    void CreateAnimationCurves();  // the usual ones

    void OnStart() override;

private:
    const SimpleLeanFX& Shown() const;  // whose curves count
    struct Move {
        engine::Ref<engine::Object> target;
        std::function<void()> backToRest;
    };
    void EndMove(const engine::Object* target);
    int StartMove(engine::Object* target, float time, std::function<void(float)> update,
                  std::function<void()> backToRest, OnFinished onFinished);
    void Fade(engine::Image* image, float from, float to, float time, OnFinished onFinished);

    std::vector<Move> mMoves;
};

}  // namespace Utilities::Components
