/*
 * Answers requests from a flat JSON object whose keys are full paths. Reads lay the values written
 * on this device over the seeds that come with the game, and writes touch only the preferences.
 * Replies go through AnswerLater, so callers see the same timing as with a server.
 */
#include "services/cloud/database/LocalDatabase.h"

#include "engine/data/Resources.h"
#include "engine/storage/Preferences.h"
#include "framework/net/ForeignJson.h"

using engine::Json;
using Utilities::Common::ParseForeignJson;

namespace {

constexpr const char* kWrittenKey = "local_database";

// By path; null for what was removed.
Json Written() {
    // Text that yields no object counts as nothing written, so that Write can always index the
    // result by path.
    Json written = engine::TryParseJson(engine::Preferences::GetText(kWrittenKey));
    return written.is_object() ? written : Json::object();
}

// The values whose path begins so, by the rest of the path.
std::map<std::string, Json> ValuesFrom(const std::string& beginning) {
    std::map<std::string, Json> values;
    auto take = [&](const Json& source) {
        for (const auto& [path, value] : source.items())
            if (path.starts_with(beginning)) values[path.substr(beginning.size())] = value;
    };
    if (const Json* seeds = engine::Resources::Load<Json>("services/Database")) take(*seeds);
    // Must come second: a written value replaces the seed of the same path, and a written null
    // hides it.
    take(Written());
    return values;
}

}  // namespace

void LocalDatabase::Reply(const Json& value, OnAnswer onAnswer) const {
    if (fails) return AnswerLater(onAnswer, {Outcome::Failed});
    if (value.is_null()) return AnswerLater(onAnswer, {Outcome::Missing});
    AnswerLater(onAnswer, {Outcome::Done, engine::WriteJsonText(value)});
}

void LocalDatabase::Read(const std::string& path, OnAnswer onAnswer) {
    // An exact match leaves an empty rest. If there is none, the lookup creates a null, which
    // Reply reports as missing.
    Reply(ValuesFrom(path)[""], onAnswer);
}

void LocalDatabase::ReadLast(const std::string& path, const Query& query, OnAnswer onAnswer) {
    std::map<std::string, Json> children = ValuesFrom(path + "/");
    std::vector<std::pair<double, std::string>> order;
    // A child without a number under that name, such as a removed one, takes no part.
    for (const auto& [key, child] : children)
        if (auto number = child.find(query.orderBy); number != child.end() && number->is_number())
            if (number->get<double>() <= double(query.endAt)) order.emplace_back(number->get<double>(), key);
    std::ranges::sort(order);
    Json last;
    // The sort puts the greatest last. Of 5 children with limit 2 it starts at 3; with limit 8 the
    // minimum keeps the start at 0.
    for (size_t i = order.size() - std::min(order.size(), size_t(query.limit)); i < order.size(); ++i)
        last[order[i].second] = children[order[i].second];
    Reply(last, onAnswer);
}

void LocalDatabase::Write(const std::string& path, const std::string& json, OnAnswer onAnswer) {
    Json value = ParseForeignJson(json);
    if (fails || value.is_discarded()) return AnswerLater(onAnswer, {Outcome::Failed});
    Json written = Written();
    // A null is stored too, not erased, or a removed seed would show again.
    written[path] = std::move(value);
    engine::Preferences::SetText(kWrittenKey, engine::WriteJsonText(written));
    AnswerLater(onAnswer, {Outcome::Done});
}
