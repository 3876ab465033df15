/*
 * Fits the content's size around its children and slides the content to one of them. AutoSize
 * gathers the children and measures the box around them, and RepositionChildren uses that box to
 * shift them. MoveContentToChild takes its index from the same list, so one of the two must run
 * before it.
 */
#include "framework/ui/layout/ContentRectSizeFilter.h"

#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "framework/scene/TransformExtension.h"

using engine::RectTransform;
using engine::Tween;
using engine::Vec2;
using Utilities::Common::TransformExtension;

namespace Utilities::Components {

void ContentRectSizeFilter::AutoSize() {
    // Looks again only while the list is empty; children added later are not counted.
    if (m_Children.empty())
        for (const auto& child : m_Content->GetObject()->Children())
            if (child->Rect()) m_Children.push_back(child->Rect());
    engine::Rect box;
    for (const RectTransform* child : m_Children)
        if (child)
            box = box.Joined({TransformExtension::BotLeft(child), TransformExtension::TopRight(child)});
    m_ChilBotLeft = box.min;
    m_ChildTopRight = box.max;
    m_Content->SetSize(box.Size() + m_ContentSizeBonus);
}

void ContentRectSizeFilter::RepositionChildren() {
    AutoSize();
    // Size less bonus is the box itself, so this is its middle: from 10 to 110, 110 - 50 gives 60,
    // and the children then reach from -50 to 50.
    Vec2 move = m_ChildTopRight - (m_Content->Size() - m_ContentSizeBonus) * 0.5f;
    for (RectTransform* child : m_Children)
        if (child) child->anchoredPosition -= move;
    AutoSize();
}

void ContentRectSizeFilter::MoveContentToChild(int pIndex, bool pSmooth) {
    if (pIndex < 0 || pIndex >= int(m_Children.size()) || !m_Children[size_t(pIndex)])
        return engine::Log::Error("Index is invalid");
    m_Index = pIndex;
    Vec2 target =
        TransformExtension::CovertAnchoredPosFromChildToParent(m_Children[size_t(pIndex)], m_Content) -
        m_ChildPosOffset;
    Tween::Cancel(mTween);
    if (!pSmooth) return void(m_Content->anchoredPosition = target);
    float frame = engine::Time::Delta();
    // At 10 units a frame, 300 units take 30 frames, or 0.5 seconds at 60 frames a second; the
    // limits apply after that.
    float seconds = (target - m_Content->anchoredPosition).Length() / m_TransitionSpeed * frame;
    if (seconds <= 0) return;
    // Only y slides; x is set together with the exact target at the end.
    mTween = Tween::Start({.from = m_Content->anchoredPosition.y,
                           .to = target.y,
                           .seconds = std::clamp(seconds, m_mMinTweenTime, m_mMaxTweenTime),
                           .update = [this](float y) { m_Content->anchoredPosition.y = y; },
                           .complete = [this, target] { m_Content->anchoredPosition = target; },
                           .owner = this});
}

REGISTER_COMPONENT(ContentRectSizeFilter)

}  // namespace Utilities::Components
