#include "menus/common/messages/UITooltips.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Canvas.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/Widgets.h"
#include "model/art/AssetsCollection.h"

using engine::RectTransform;
using engine::Vec2;
using Utilities::Common::ComponentExtension;
using Utilities::Components::AreaIn;
using Widgets::SetShown;

REGISTER_COMPONENT(UITooltips)
REGISTER_COMPONENT(UITooltipOption)

static bool IsOpen(const engine::Component* box) { return box->GetObject()->ActiveSelf(); }

void UITooltips::OnCreate() {
    mBtnBlock->click.Add({this, &UITooltips::HideMessage});
    mBtnTrade->click.Add({this, &UITooltips::BtnTrade_Pressed});
    mBtnCancelOption->click.Add({this, &UITooltips::BtnCancelOption_Pressed});
}

void UITooltips::Init() {
    HideMessage();
    SetShown(mTradeRect, false);
    HideOptionsToolTip();
    ComponentExtension::Free(mNotifications);
}

// Above the target, as far as the screen goes; below it where it would cover it otherwise.
void UITooltips::Open(RectTransform* box, const RectTransform* target, float shareOfTarget) {
    constexpr float kMargin = 16;
    GetObject()->SetActive(true);
    SetShown(box, true);
    SetShown(mBtnBlock, false);
    mOpenedInFrame = engine::Time::FrameCount();

    engine::Rect area = AreaIn(GetObject(), target), screen = GetObject()->Rect()->Bounds();
    Vec2 half = box->Size() / 2, place = area.Center();
    float rise = half.y + area.Size().y * shareOfTarget;
    bool staysClear = shareOfTarget >= 0.5f;
    place.y += staysClear && place.y + rise + half.y > screen.max.y ? -rise : rise;
    place.x = std::min(std::max(place.x, screen.min.x + half.x + kMargin), screen.max.x - half.x - kMargin);
    place.y = std::min(place.y, screen.max.y - half.y);
    box->GetObject()->SetLocalPosition(place);
    Widgets::Pop(box->GetObject(), 0.25f);
}

// ---- the bubble

void UITooltips::ShowSimpleMessage(RectTransform* target, const Message& message) {
    mIwtMessage->rectTransform()->SetSize(message.size);
    mIwtMessage->label()->text = message.message;
    mIwtMessage->label()->style.color = {};
    // It grows with a text that is too long for it.
    float lack = mIwtMessage->label()->PreferredSize().y - mIwtMessage->label()->GetRect()->Size().y;
    mIwtMessage->rectTransform()->SetSize(message.size + Vec2{0, std::max(lack, 0.f)});
    Open(mIwtMessage->rectTransform(), target, 0.5f);
    PointTipAt(target);
    SetShown(mBtnBlock, message.blockInput);
}

void UITooltips::ShowWarning(RectTransform* target, const Message& message) {
    ShowSimpleMessage(target, message);
    mIwtMessage->label()->style.color = Widgets::kWarningColor;  // which marks in the text replace
}

void UITooltips::PointTipAt(const RectTransform* target) {
    constexpr float kCorner = 64;
    Vec2 way = AreaIn(GetObject(), target).Center() - Vec2(mIwtMessage->GetObject()->LocalPosition());
    Vec2 half = mIwtMessage->rectTransform()->Size() / 2;
    float side = way.y < 0 ? -1 : 1, reach = std::max(half.x - kCorner, 0.f);
    mMessageTip->anchoredPosition = {std::clamp(way.x, -reach, reach), side * half.y};
    mMessageTip->GetObject()->SetLocalScale({1, -side});
}

void UITooltips::HideMessage() {
    SetShown(mIwtMessage, false);
    SetShown(mBtnBlock, false);
}

// ---- the trade

void UITooltips::ShowTradeOption(RectTransform* target, const QuickTrade& trade) {
    mBtnTrade->labelTMP()->text = trade.description;
    mBtnTrade->mLabelTMPCost->text = std::to_string(trade.cost);
    mBtnTrade->mImgCurrency->sprite = AssetsCollection::instance().GetCurrencyIcon(trade.currencyId, -1);
    mBtnTrade->SetEnable(trade.enabled);
    mOnTrade = trade.onTrade;
    Open(mTradeRect, target, 0);
}

void UITooltips::BtnTrade_Pressed() {
    mOnTrade();
    SetShown(mTradeRect, false);
}

// ---- the list

void UITooltips::ShowOptions(RectTransform* target, std::vector<Option> options, float width,
                             engine::Delegate<void()> onCancel) {
    RectTransform* list = OptionsGrid()->Rect();
    GetObject()->SetActive(true);
    OptionsGrid()->SetActive(true);
    mOptions = std::move(options);
    if (width > 0) {
        for (RectTransform* rect : {list, mOptionsGrid->container.Get()})
            rect->SetSize({width, rect->Size().y});
        mOptionsGrid->itemFixedWidth = width;
    }
    mOptionsGrid->Init(int(mOptions.size()), true);
    mOnCancel = std::move(onCancel);
    SetShown(mBtnCancelOption, bool(mOnCancel));
    Open(list, target, 0.25f);
}

const UITooltips::Option& UITooltips::GetOption(int index) const {
    return mOptions.at(size_t(std::max(0, std::min(index, int(mOptions.size()) - 1))));
}

void UITooltips::BtnCancelOption_Pressed() {
    mOnCancel();
    HideOptionsToolTip();
}

void UITooltipOption::UpdateContent(int index) {
    constexpr engine::Color kOdd{0.03529f, 0.13333f, 0.23137f, 1}, kEven{0.05098f, 0.18039f, 0.3098f, 1};
    OptimizedScrollItem::UpdateContent(index);
    const UITooltips::Option& option = uiTooltips()->GetOption(index);
    btnSelect->labelTMP()->text = option.value < 0 ? "" : "x" + std::to_string(option.value);
    btnSelect->GetComponent<engine::Image>()->color = index % 2 ? kOdd : kEven;
    imgIcon->sprite = option.imgIcon;
    SetShown(imgIcon, bool(option.imgIcon));
    txtDescription->text = option.content;
    txtDescription->style.wrap = option.enableWordWrapping;
    SetShown(imgFragmentIcon, option.content.find("Fragment") != std::string::npos);
}

void UITooltipOption::BtnSelect_Pressed() {
    uiTooltips()->GetOption(mIndex).onSelect();
    uiTooltips()->HideOptionsToolTip();
}

// ---- taps elsewhere

void UITooltips::Update() {
    CheckTouch();
    if (!IsOpen(mIwtMessage) && !IsOpen(mTradeRect) && !IsOpen(mOptionsGrid)) GetObject()->SetActive(false);
}

void UITooltips::CheckTouch() {
    // The press on a grey button opens its bubble, and must not close it too.
    if (mOpenedInFrame == engine::Time::FrameCount()) return;
    for (const engine::Touch& touch : engine::Input::Touches()) {
        if (touch.phase != engine::Touch::Phase::Began) continue;
        Vec2 place = GetObject()->GetComponentInParent<engine::Canvas>()->ScreenToWorld(touch.place);
        CheckClickOutBoard({mIwtMessage->rectTransform()}, place);
        CheckClickOutBoard({mTradeRect}, place);
        if (!mLockOptionsGrid)
            CheckClickOutBoard({OptionsGrid()->Rect(), mBtnCancelOption->GetObject()->Rect()}, place);
    }
}

void UITooltips::CheckClickOutBoard(std::initializer_list<RectTransform*> boards, Vec2 place) {
    auto isHit = [&](RectTransform* board) { return IsOpen(board) && board->WorldBounds().Contains(place); };
    if (std::ranges::any_of(boards, isHit)) return;
    for (RectTransform* board : boards) SetShown(board, false);
}

// ---- boards

UITooltips::Board* UITooltips::TakeBoard() {
    std::erase(mNotifications, nullptr);
    for (Board* board : mNotifications)
        if (!IsOpen(board)) return board;
    mNotifications.push_back(ComponentExtension::CopyOf(&*mBoardTemplate, GetObject(), "board"));
    return mNotifications.back();
}

UITooltips::Board* UITooltips::ShowNotificationBoard(const Notification& notification) {
    constexpr float kArrowRoom = 30;
    Board* board = GetActiveNotification(notification.id);
    if (!board) board = TakeBoard();
    RectTransform* target = notification.target;
    board->id = notification.id;
    board->GetObject()->SetParent(target ? target->GetObject() : GetObject()->Parent(), false);
    SetShown(board, true);
    SetShown(board->RectPointer(), notification.displayArrow && target);
    SetShown(board->RectMessage(), notification.displayMessage());
    if (notification.displayArrow) board->PointToTarget(target, notification.alignment);
    if (notification.displayMessage())
        board->MessageToTarget(target, notification.message, notification.alignment, notification.size,
                               kArrowRoom);
    SetShown(mBtnBlock, false);
    return board;
}

UITooltips::Board* UITooltips::GetActiveNotification(int id) const {
    for (Board* board : mNotifications)
        if (board && IsOpen(board) && board->id == id) return board;
    return nullptr;
}

void UITooltips::HideNotificationBoard(int id) { SetShown(GetActiveNotification(id), false); }

bool UITooltips::IsShowingNotification() const {
    return std::ranges::any_of(mNotifications, [](Board* board) { return board && IsOpen(board); });
}
