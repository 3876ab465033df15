#pragma once
#include <string>
#include <vector>

#include "engine/draw/components/TextRenderer.h"
#include "journey/Diary.h"

// Keeps the player's own books: reads every reward from the popup that shows it and every price from its
// button, and holds the sums against the save. A complaint is empty when all is well.
class Ledger {
public:
    explicit Ledger(Diary& diary) : mDiary(diary) {}

    // After a start, the save has all that was shown. After a kill it may have more, paid before it was
    // shown, and a payment has either bought its goods or not happened.
    std::string CheckAfterStart();
    std::string CheckAtHome() const;  // with no reward on its way, the wallet is what the books say

    void ReadScreen();  // after each frame
    bool CanPay(Belongings::Kind currency, int price) const {
        return mDiary.shown.amounts[currency] >= price;
    }
    void BeginPayment(Belongings::Kind currency, int price);
    void EndPayment();

    static int NumberIn(const std::string& label);  // "UPGRADE 120", "x3"; 0 without digits

private:
    void ReadCoinsPickedUp();
    void NoteAllButTheWallet();

    Diary& mDiary;
    Belongings mOnPopup;                                        // booked of what the open popup shows
    std::vector<engine::Ref<engine::TextRenderer>> mCoinsRead;  // their labels, while those show
};
