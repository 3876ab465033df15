#pragma once
#include <vector>

#include "engine/scene/RectTransform.h"

namespace Utilities::Components {

// Makes a content rectangle as large as what lies in it, and moves it so that one of its children comes into
// view.
class ContentRectSizeFilter : public engine::Component {
public:
    FIELDS(ContentRectSizeFilter, m_Content, m_mMinTweenTime, m_mMaxTweenTime, m_TransitionSpeed,
           m_ChildPosOffset, m_ContentSizeBonus)
    engine::Ref<engine::RectTransform> m_Content;
    float m_mMinTweenTime = 0.25f, m_mMaxTweenTime = 0.75f;
    float m_TransitionSpeed = 10;  // in each frame
    engine::Vec2 m_ChildPosOffset, m_ContentSizeBonus;

    void AutoSize();
    void RepositionChildren();  // to the middle of the content
    void MoveContentToChild(int pIndex, bool pSmooth);
    int Index() const { return m_Index; }  // of the child last moved to

private:
    std::vector<engine::Ref<engine::RectTransform>> m_Children;  // found once
    int m_Index = 0;
    engine::Vec2 m_ChildTopRight, m_ChilBotLeft;
    int mTween = 0;
};

}  // namespace Utilities::Components
