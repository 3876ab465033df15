/*
 * Shows three kinds of short message and closes them again: a bubble, boards beside their targets,
 * and a toast. The calls that show one make sure that Init has run, fill a widget, switch it on
 * and enable the manager. While enabled, Update closes the bubble at a tap elsewhere, and lets the
 * manager rest once bubble and toast are gone. A toast ends by a countdown; a board stays until it
 * is hidden by its id or goes with its target.
 */
#include "framework/ui/messages/MessagesManager.h"

#include <algorithm>

#include "engine/frames/FrameAnimator.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "framework/scene/ComponentExtension.h"
#include "framework/time/waits/WaitUtil.h"

using engine::Object;
using engine::RectTransform;
using engine::Touch;
using engine::Vec2;
using Utilities::Common::ComponentExtension;
using Utilities::Common::WaitUtil;

namespace Utilities::Components {

// Called from OnStart or from the first message, whichever comes earlier. If OnStart ran it a
// second time, it would hide a message that is already open. The text colour is kept here, before
// a warning can turn it red.
void MessagesManager::Init() {
    mInitialized = true;
    mTextColor = mIwtMessage->label()->color;
    ComponentExtension::Free(mNotifications);
    mIwtMessage->GetObject()->SetActive(false);
    mImgBlock->GetObject()->SetActive(false);
    mIwtToastMessage->GetObject()->SetActive(false);
}

void MessagesManager::OnStart() {
    if (!mInitialized) Init();
}

void MessagesManager::Update() {
    auto shown = [](ImageWithText* widget) { return widget && widget->GetObject()->ActiveSelf(); };
    auto touches = engine::Input::Touches();
    // The press that opened it does not close it.
    bool isNew = mOpenedInFrame == engine::Time::FrameCount();
    if (shown(mIwtMessage) && !isNew && !touches.empty() && touches[0].phase == Touch::Phase::Began) {
        RectTransform* boards[]{mIwtMessage->rectTransform()};
        CheckClickOutBoard(boards);
    }
    // Whoever closed the bubble, the screen can be touched again.
    if (!shown(mIwtMessage)) mImgBlock->GetObject()->SetActive(false);
    // Boards don't count, since Update does nothing for them. The next message of any kind enables
    // the manager again.
    if (mAutoDeactive && !shown(mIwtMessage) && !shown(mIwtToastMessage)) SetEnabled(false);
}

// A touch inside one of the boards leaves them all open, one outside switches them all off.
// Without a touch or a canvas nothing changes.
void MessagesManager::CheckClickOutBoard(std::span<RectTransform* const> pBoards) {
    auto touches = engine::Input::Touches();
    auto* canvas = GetObject()->GetComponentInParent<engine::Canvas>();
    if (touches.empty() || !canvas) return;
    Vec2 place = canvas->ScreenToWorld(touches[0].place);
    if (std::ranges::any_of(pBoards, [&](auto* board) { return board->WorldBounds().Contains(place); }))
        return;
    for (RectTransform* board : pBoards) board->GetObject()->SetActive(false);
}

// ---- the bubble

Object* MessagesManager::ShowMessageBubble(RectTransform* pTarget, const Bubble& pBubble) {
    if (!mInitialized) Init();
    Object* bubble = mIwtMessage->GetObject();
    RectTransform* rect = mIwtMessage->rectTransform();
    bubble->SetActive(true);
    bubble->SetLocalScale({1, 1});
    rect->SetSize(pBubble.size);
    bubble->SetLocalPosition({});
    // Both pivots are first laid on the same point, then the bubble rises by half its height less
    // the offset: a height of 100 and a yOffset of 20 raise it by 30. Without a target it stays at
    // the local origin.
    if (pTarget) {
        rect->pivot = pTarget->pivot;
        bubble->SetPosition(pTarget->GetObject()->Position());
        rect->anchoredPosition.y += rect->Size().y * 0.5f - pBubble.yOffset;
    }
    mIwtMessage->label()->text = pBubble.message;
    // An earlier warning may have left the label red.
    mIwtMessage->label()->color = mTextColor;
    mImgBlock->GetObject()->SetActive(pBubble.blockInput);
    mOpenedInFrame = engine::Time::FrameCount();
    SetEnabled(true);
    return bubble;
}

Object* MessagesManager::ShowWarningBubble(RectTransform* pTarget, const Bubble& pBubble) {
    Object* bubble = ShowMessageBubble(pTarget, pBubble);
    // Set after the call above, which puts the normal colour back.
    mIwtMessage->label()->color = {1, 0, 0, 1};
    return bubble;
}

// ---- notice boards

MessageWithPointer* MessagesManager::GetActiveNotification(int pId) const {
    // A hidden board keeps its old id, so the id alone does not tell. Entries whose board was
    // destroyed are skipped.
    for (MessageWithPointer* board : mNotifications)
        if (board && board->id == pId && board->GetObject()->ActiveSelf()) return board;
    return nullptr;
}

void MessagesManager::HideNotificationBoard(int pId) {
    if (MessageWithPointer* board = GetActiveNotification(pId)) board->GetObject()->SetActive(false);
}

// A board that is free. The first one stays here, since the others go with their targets.
MessageWithPointer* MessagesManager::TakeBoard() {
    // Destroyed boards leave null entries, which isFree could not ask. The first board must still
    // exist, since the search starts behind it and copies are made from it.
    std::erase(mNotifications, nullptr);
    auto isFree = [](MessageWithPointer* board) { return !board->GetObject()->ActiveSelf(); };
    auto board = std::find_if(mNotifications.begin() + 1, mNotifications.end(), isFree);
    if (board != mNotifications.end()) return *board;
    ComponentExtension::Prepare(mNotifications, mNotifications[0].Get(), GetObject(), 1);
    return mNotifications.back();
}

MessageWithPointer* MessagesManager::ShowNotificationBoard(const Notification& pNotification) {
    if (!mInitialized) Init();
    MessageWithPointer* board = GetActiveNotification(pNotification.id);
    if (!board) board = TakeBoard();
    RectTransform* target = pNotification.target;
    board->id = pNotification.id;
    board->GetObject()->SetActive(true);
    board->GetObject()->SetParent(target ? target->GetObject() : GetObject(), false);

    board->RectPointer()->GetObject()->SetActive(pNotification.displayArrow);
    // An empty message switches the box off, so a board can be an arrow alone.
    board->RectMessage()->GetObject()->SetActive(pNotification.displayMessage());
    if (pNotification.displayArrow) board->PointToTarget(target, pNotification.alignment);
    if (pNotification.displayMessage())
        board->MessageToTarget(target, pNotification.message, pNotification.alignment, pNotification.size,
                               30);
    SetEnabled(true);
    return board;
}

// ---- the toast

void MessagesManager::ShowToastMessage(const std::string& pMessage, float pLifeTime) {
    if (!mInitialized) Init();
    Object* toast = mIwtToastMessage->GetObject();
    mIwtToastMessage->label()->text = pMessage;
    toast->SetActive(true);
    if (auto* animator = toast->GetComponent<engine::FrameAnimator>()) animator->Play("show");
    SetEnabled(true);
    // Under one id, so that a new toast has its whole time.
    auto countdown = std::make_shared<WaitUtil::CountdownEvent>(mIwtMessage->GetObject()->Id());
    countdown->waitTime = pLifeTime;
    countdown->doSomething = {toast, [toast](float) { toast->SetActive(false); }};
    WaitUtil::Start(countdown);
}

REGISTER_COMPONENT(MessagesManager)

}  // namespace Utilities::Components
