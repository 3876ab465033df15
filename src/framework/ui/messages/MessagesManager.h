#pragma once
#include <span>

#include "framework/ui/messages/ImageWithText.h"
#include "framework/ui/messages/MessageWithPointer.h"

namespace Utilities::Components {

// Short messages above all widgets: one bubble, which a tap elsewhere closes; notice boards beside the
// widgets that they speak of; and a toast, which goes by itself.
class MessagesManager : public engine::Component {
public:
    struct Message {
        std::string message;
        engine::Vec2 size;
    };
    struct Bubble : Message {
        Bubble() = default;
        Bubble(std::string pMessage, engine::Vec2 pSize, bool pBlockInput, float pYOffset)
            : Message{std::move(pMessage), pSize}, blockInput(pBlockInput), yOffset(pYOffset) {}
        bool blockInput = false;  // nothing else can be touched while it is open
        float yOffset = 0;        // lowers it
    };
    struct Notification : Message {
        explicit Notification(int pId) : id(pId) {}
        int id;
        engine::Ref<engine::RectTransform> target;
        PointerAlignment alignment = PointerAlignment::TopLeft;
        bool displayArrow = true;
        bool displayMessage() const { return !message.empty(); }
    };

    FIELDS(MessagesManager, mAutoDeactive, mImgBlock, mIwtMessage, mNotifications, mIwtToastMessage)

    void Init();
    // Above the target, or in the middle without one.
    engine::Object* ShowMessageBubble(engine::RectTransform* pTarget, const Bubble& pBubble);
    engine::Object* ShowWarningBubble(engine::RectTransform* pTarget, const Bubble& pBubble);
    // The board with that id, if it is shown, shows this instead.
    MessageWithPointer* ShowNotificationBoard(const Notification& pNotification);
    MessageWithPointer* GetActiveNotification(int pId) const;
    void HideNotificationBoard(int pId);
    void ShowToastMessage(const std::string& pMessage, float pLifeTime);
    // Closes the boards when the finger is on none of them.
    void CheckClickOutBoard(std::span<engine::RectTransform* const> pBoards);

    void OnStart() override;
    void Update() override;

private:
    MessageWithPointer* TakeBoard();

    bool mAutoDeactive = true;  // rests while neither bubble nor toast is shown
    engine::Ref<engine::Image> mImgBlock;
    engine::Ref<ImageWithText> mIwtMessage;
    std::vector<engine::Ref<MessageWithPointer>> mNotifications;  // copies of the first are added as needed
    engine::Ref<ImageWithText> mIwtToastMessage;
    bool mInitialized = false;
    engine::Color mTextColor;  // of a bubble that does not warn
    int64_t mOpenedInFrame = -1;
};

}  // namespace Utilities::Components
