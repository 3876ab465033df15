/*
 * Marks up log text and writes developers' files in the data folder; the header checks the log
 * switch before AppendLine, but not before WriteFile.
 */
#include "framework/debug/Debug.h"

#include <fstream>
#include <iomanip>

#include "engine/storage/Files.h"
#include "engine/time/Time.h"
#include "framework/common/math/ColorHelper.h"

namespace Utilities::Common {

std::string Debug::Colored(const std::string& text, engine::Color color) {
    // Only the exact all-zero colour is swapped; other colours keep their own alpha.
    if (color == kNoColor) color = {1, 0.92156863f, 0.015686275f, 1};
    return "<color=\"#" + ColorHelper::ToHexWithAlpha(color) + "\">" + text + "</color>";
}

void Debug::AppendLine(const std::string& fileName, const std::string& text) {
    if (auto file = engine::Files::InDataFolder(fileName))
        std::ofstream(*file, std::ios::app)
            << std::fixed << std::setprecision(2) << engine::Time::SinceStart() << " \t "
            << engine::Time::FrameCount() << " \t " << text << '\n';
}

// False when no path is found or the write fails.
bool Debug::WriteFile(const std::string& text, const std::string& name) {
    auto file = engine::Files::InDataFolder(name + ".txt");
    return file && engine::Files::Write(*file, text);
}

}  // namespace Utilities::Common
