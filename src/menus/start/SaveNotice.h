#pragma once
#include <filesystem>

#include "engine/ui/graphics/Text.h"

// One sentence across the top of whatever is shown, when something is wrong with the player's save: for a
// while after a damaged file was found, and for as long as the disk refuses.
class SaveNotice : public engine::Component {
public:
    FIELDS(SaveNotice, board, txtNotice)
    engine::Ref<engine::Object> board;
    engine::Ref<engine::Text> txtNotice;

    static void Create();  // for the whole run
    // Why the folder can't be played with; empty when it can.
    static std::string Refusal(const std::filesystem::path& folder);
    // In place of the game, whose main loop ends with the button.
    static void ShowRefusal(const std::string& reason);
    void Update() override;

private:
    float mSeconds = 0;
};
