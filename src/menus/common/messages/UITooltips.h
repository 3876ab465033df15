#pragma once
#include <span>
#include <string>
#include <vector>

#include "framework/ui/controls/TextButtons.h"
#include "framework/ui/layout/OptimizedVerticalScrollView.h"
#include "framework/ui/messages/ImageWithText.h"
#include "framework/ui/messages/MessageWithPointer.h"

// What is said beside a widget, above all panels: a bubble, a list of options or a trade, each of which a tap
// elsewhere closes; and boards with an arrow, which stay with their widget until they are hidden. Ask
// MainPanel for them. The object rests while it shows nothing.
class UITooltips : public engine::Component {
public:
    using Board = Utilities::Components::MessageWithPointer;
    using Alignment = Utilities::Components::PointerAlignment;

    struct Message {
        std::string message;
        engine::Vec2 size{600, 160};
        bool blockInput = false;  // the tap that closes it reaches nothing else
    };
    struct Option {
        engine::SpriteRef imgIcon;
        int value = 0;  // below 0 shows no amount
        std::string content;
        engine::Delegate<void()> onSelect;
        bool enableWordWrapping = true;
    };
    struct QuickTrade {
        std::string description;
        int cost = 0, currencyId = 0;
        engine::Delegate<void()> onTrade;
        bool enabled = true;
    };
    struct Notification {
        int id = 0;
        engine::Ref<engine::RectTransform> target;
        std::string message;
        Alignment alignment = Alignment::TopLeft;
        bool displayArrow = true;
        engine::Vec2 size;
        bool displayMessage() const { return !message.empty(); }
    };

    FIELDS(UITooltips, mBtnBlock, mIwtMessage, mMessageTip, mTradeRect, mBtnTrade, mOptionsGrid,
           mBtnCancelOption, mBoardTemplate)

    static Message LockedFeatureMessage() { return {"THIS FEATURE IS NOT UNLOCKED", {600, 100}}; }

    void Init();  // hides everything, boards included
    void ShowSimpleMessage(engine::RectTransform* target, const Message& message);
    void ShowWarning(engine::RectTransform* target, const Message& message);
    void HideMessage();
    void ShowTradeOption(engine::RectTransform* target, const QuickTrade& trade);

    // A width of 0 keeps the one that the list has. Without an action there is no button to cancel.
    void ShowOptions(engine::RectTransform* target, std::vector<Option> options, float width,
                     engine::Delegate<void()> onCancel);
    void HideOptionsToolTip() { OptionsGrid()->SetActive(false); }
    void LockOptionsGrid(bool locked) { mLockOptionsGrid = locked; }  // against taps elsewhere
    engine::Object* OptionsGrid() const { return mOptionsGrid->GetObject(); }
    const Option& GetOption(int index) const;  // the nearest one that there is

    // The board with that id, if it is shown, shows this instead.
    Board* ShowNotificationBoard(const Notification& notification);
    Board* GetActiveNotification(int id) const;
    void HideNotificationBoard(int id);
    bool IsShowingNotification() const;

    void OnCreate() override;
    void Update() override;

private:
    void Open(engine::RectTransform* box, const engine::RectTransform* target, float shareOfTarget);
    void PointTipAt(const engine::RectTransform* target);
    void CheckTouch();
    void CheckClickOutBoard(std::initializer_list<engine::RectTransform*> boards, engine::Vec2 place);
    void BtnTrade_Pressed();
    void BtnCancelOption_Pressed();
    Board* TakeBoard();

    engine::Ref<engine::Button> mBtnBlock;
    engine::Ref<Utilities::Components::ImageWithText> mIwtMessage;
    engine::Ref<engine::RectTransform> mMessageTip, mTradeRect;
    engine::Ref<Utilities::Components::PriceTMPButton> mBtnTrade;
    engine::Ref<Utilities::Components::OptimizedVerticalScrollView> mOptionsGrid;
    engine::Ref<engine::Button> mBtnCancelOption;
    engine::Ref<Board> mBoardTemplate;

    std::vector<engine::Ref<Board>> mNotifications;  // each lives and dies with its target
    std::vector<Option> mOptions;
    engine::Delegate<void()> mOnTrade, mOnCancel;
    bool mLockOptionsGrid = false;
    int64_t mOpenedInFrame = -1;
};

// A row of the list of options.
class UITooltipOption : public Utilities::Components::OptimizedScrollItem {
public:
    FIELDS(UITooltipOption, btnSelect, imgIcon, txtDescription, imgFragmentIcon)
    engine::Ref<Utilities::Components::SimpleTMPButton> btnSelect;
    engine::Ref<engine::Image> imgIcon;
    engine::Ref<engine::Text> txtDescription;
    engine::Ref<engine::Image> imgFragmentIcon;

    void UpdateContent(int index) override;
    void OnCreate() override { btnSelect->click.Add({this, &UITooltipOption::BtnSelect_Pressed}); }

private:
    UITooltips* uiTooltips() const { return GetObject()->GetComponentInParent<UITooltips>(); }
    void BtnSelect_Pressed();
};
