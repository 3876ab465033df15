#include "menus/common/messages/MessagesPopup.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"

REGISTER_COMPONENT(MessagesPopup)

static void ShowAnswer(Utilities::Components::SimpleTMPButton* button, bool shown, const std::string& label,
                       const char* usualLabel) {
    Widgets::SetShown(button, shown);
    if (button) button->labelTMP()->text = label.empty() ? usualLabel : label;
}

MessagesPopup::Message MessagesPopup::LockFeatureMessage() {
    return {.title = "MESSAGE",
            .content = "THIS FEATURE IS NOT UNLOCKED!",
            .yesAction = [] {},
            .yesActionLabel = "OK",
            .popupSize = {800, 400},
            .allowIgnore = true};
}

void MessagesPopup::OnCreate() {
    GameBasePanel::OnCreate();
    if (mBtnYes) mBtnYes->click.Add({this, &MessagesPopup::OnBtnYes_Pressed});
    if (mBtnNo) mBtnNo->click.Add({this, &MessagesPopup::OnBtnNo_Pressed});
    if (mBtnAdditionalDo) mBtnAdditionalDo->click.Add({this, &MessagesPopup::OnBtnAdditionalDo_Pressed});
}

void MessagesPopup::InitMessage(const Message& message) {
    using Style = engine::TextStyle;
    mMessage = message;
    if (!message.title.empty()) mTxtTitle->text = message.title;
    if (!message.content.empty()) mTxtContent->text = message.content;
    mTxtContent->style.align = message.contentAignment;
    mTxtContent->style.verticalAlign = message.contentAignment == Style::Align::Center
                                           ? Style::VerticalAlign::Middle
                                           : Style::VerticalAlign::Top;
    ShowAnswer(mBtnYes, bool(message.yesAction), message.yesActionLabel, "YES");
    ShowAnswer(mBtnNo, bool(message.noAction), message.noActionLabel, "NO");
    ShowAnswer(mBtnAdditionalDo, bool(message.additionalAction), message.additionalActionLabel,
               "DO SOMETHING");
    if (message.popupSize != engine::Vec2{}) {
        // The lowest screens are not as high as the largest messages; the ribbon needs its room too.
        constexpr float kRibbonRoom = 112;
        float highest = GetObject()->Rect()->Size().y - kRibbonRoom;
        mMainRect->SetSize({message.popupSize.x, std::min(message.popupSize.y, highest)});
    }
    Widgets::SetShown(btnBack, message.allowIgnore);
    Lock(message.lockPopup);
}

void MessagesPopup::Back() {
    if (mMessage.allowIgnore) Close(Choice::Ignore);
}

void MessagesPopup::Close(Choice choice) {
    Lock(false);
    mCurrentChoice = choice;
    GameBasePanel::Back();
}

void MessagesPopup::AfterHiding() {
    GameBasePanel::AfterHiding();
    Message answered = std::exchange(mMessage, {});
    if (mCurrentChoice == Choice::Yes) answered.yesAction();
    if (mCurrentChoice == Choice::No) answered.noAction();
}

// ---- the queue

void MessageQueue::Add(MessagesPopup::SharedMessage message) {
    if (std::ranges::count(mMessages, message)) return;
    mMessages.push_back(std::move(message));
    // A popup that has just closed still has its message here, and calls the next one itself.
    if (mMessages.size() == 1) ShowFirst();
}

void MessageQueue::ShowFirst() {
    MessagesPopup* popup = mStack.PushPanelToTop(mPopup);
    popup->InitMessage(*mMessages.front());
    popup->onDidHide.Add({this, &MessageQueue::OnMessagePopupHidden});
}

void MessageQueue::OnMessagePopupHidden() {
    mStack.GetCachedPanel(mPopup)->onDidHide.Remove({this, &MessageQueue::OnMessagePopupHidden});
    mMessages.pop_front();
    if (!mMessages.empty()) ShowFirst();
}
