/*
 * Wraps a text in a small JSON object and keeps it in a file named after it, so that loading can
 * tell a whole file from a damaged one.
 */
#include "framework/data/savers/BinarySaver.h"

#include "engine/data/Resources.h"
#include "engine/storage/Files.h"

namespace Utilities::Pattern::Data {

using engine::Files;
using engine::Json;

bool BinarySaver::SaveBinary(const std::string& text, const std::string& name) {
    auto file = Files::InDataFolder(name + EXTENSION);
    // A refused name gives no path, and the result is false without a write.
    return file && Files::Write(*file, engine::WriteJsonText(engine::WriteJson(DataWrap{text})));
}

std::string BinarySaver::LoadBinary(const std::string& name) {
    auto file = Files::InDataFolder(name + EXTENSION);
    auto content = file ? engine::Resources::ReadFile(*file) : std::nullopt;
    if (!content) return {};
    Json record = engine::TryParseJson(*content);
    if (auto text = record.find("text"); text != record.end() && text->is_string())
        return text->get<std::string>();
    // The content has no readable text field. The caller gets the same empty text as for a missing
    // file.
    Files::SetAside(*file);
    return {};
}

void BinarySaver::DeleteFile(const std::string& name) {
    std::error_code ignored;  // there may be no such file
    if (auto file = Files::InDataFolder(name + EXTENSION)) std::filesystem::remove(*file, ignored);
}

}  // namespace Utilities::Pattern::Data
