#pragma once
#include <deque>
#include <memory>
#include <string>

#include "framework/ui/controls/TextButtons.h"
#include "menus/common/GameBasePanel.h"

// The message box: a title, a text and up to three buttons. Hand a Message to MainPanel or SystemPanel, which
// show one at a time:
//
//     MainPanel::instance()->ShowMessagePopup(
//         {.title = "SOLD", .content = "Really?", .yesAction = {this, &Stall::Sell}, .allowIgnore = true});
class MessagesPopup : public GameBasePanel {
public:
    struct Message {
        std::string title, content;  // an empty one leaves the text that the popup has
        // A button without an action is hidden. Yes and no run after the popup has closed; the additional
        // one runs at once and leaves it open.
        engine::Delegate<void()> yesAction, noAction, additionalAction;
        std::string yesActionLabel, noActionLabel, additionalActionLabel;
        engine::Vec2 popupSize;    // none keeps the size that it has
        bool allowIgnore = false;  // going back closes it, and runs no action
        bool lockPopup = false;    // nothing but its own buttons takes it off the stack
        // Anything but the middle also begins at the top.
        engine::TextStyle::Align contentAignment = engine::TextStyle::Align::Center;
    };
    using SharedMessage = std::shared_ptr<const Message>;
    enum class Choice { Ignore, Yes, No };

    FIELDS_WITH_BASE(MessagesPopup, GameBasePanel, mMainRect, mTxtTitle, mTxtContent, mBtnYes, mBtnNo,
                     mBtnAdditionalDo)

    static Message LockFeatureMessage();

    void InitMessage(const Message& message);  // after the push
    void Back() override;

    void OnCreate() override;
    void OnEnable() override { mCurrentChoice = Choice::Ignore; }

protected:
    void AfterHiding() override;

private:
    void OnBtnYes_Pressed() { Close(Choice::Yes); }
    void OnBtnNo_Pressed() { Close(Choice::No); }
    void OnBtnAdditionalDo_Pressed() { mMessage.additionalAction(); }
    void Close(Choice choice);

    engine::Ref<engine::RectTransform> mMainRect;
    engine::Ref<engine::Text> mTxtTitle, mTxtContent;
    engine::Ref<Utilities::Components::SimpleTMPButton> mBtnYes, mBtnNo, mBtnAdditionalDo;
    Choice mCurrentChoice = Choice::Ignore;
    Message mMessage;
};

// The messages that wait for the popup of one stack. The first is the one that is shown.
class MessageQueue : public engine::Referable {
public:
    // Both belong to the owner of the queue.
    MessageQueue(Utilities::Components::PanelStack& stack, engine::Ref<MessagesPopup>& popup)
        : mStack(stack), mPopup(popup) {}

    void Add(MessagesPopup::SharedMessage message);  // nothing when this very message waits already
    bool IsEmpty() const { return mMessages.empty(); }

private:
    void ShowFirst();
    void OnMessagePopupHidden();

    Utilities::Components::PanelStack& mStack;
    engine::Ref<MessagesPopup>& mPopup;
    std::deque<MessagesPopup::SharedMessage> mMessages;
};
