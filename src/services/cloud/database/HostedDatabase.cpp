/*
 * Turns each database request into one HTTP exchange that runs as a routine over several frames.
 * The public methods only prepare an address and a function that sends; Ask queues the exchange
 * behind the latest one for the same path, and Exchange waits, sends and hands on the result. The
 * map mLatest is what links requests for one path, while different paths run side by side.
 */
#include "services/cloud/database/HostedDatabase.h"

#include "framework/common/Text.h"
#include "framework/net/ForeignJson.h"

using engine::EscapeUrl;
using engine::HttpRequest;

HostedDatabase::HostedDatabase(std::string address, std::string token)
    : mAddress(std::move(address)), mToken(std::move(token)) {
    // AddressOf puts a slash before each segment, so one left here would be doubled.
    if (mAddress.ends_with('/')) mAddress.pop_back();
}

std::string HostedDatabase::AddressOf(const std::string& path, std::string parameters) const {
    std::string address = mAddress;
    // Segments are escaped one by one, since escaping the whole path would also encode the slashes
    // that divide it.
    for (const std::string& segment : Utilities::Common::Split(path, '/'))
        address += "/" + EscapeUrl(segment);
    if (!mToken.empty()) parameters += (parameters.empty() ? "auth=" : "&auth=") + EscapeUrl(mToken);
    return address + ".json" + (parameters.empty() ? "" : "?") + parameters;
}

void HostedDatabase::Read(const std::string& path, OnAnswer onAnswer) {
    Ask(
        path, Kind::Read, [address = AddressOf(path)] { return HttpRequest::Get(address); }, onAnswer);
}

void HostedDatabase::ReadLast(const std::string& path, const Query& query, OnAnswer onAnswer) {
    // The server expects the name as a JSON string, so the quotes are added first and escaped with
    // it.
    std::string address = AddressOf(
        path, Utilities::Common::Format("orderBy={0}&endAt={1}&limitToLast={2}",
                                        EscapeUrl('"' + query.orderBy + '"'), query.endAt, query.limit));
    Ask(
        path, Kind::Read, [address] { return HttpRequest::Get(address); }, onAnswer);
}

void HostedDatabase::Write(const std::string& path, const std::string& json, OnAnswer onAnswer) {
    Ask(
        path, Kind::Change, [address = AddressOf(path), json] { return HttpRequest::PutJson(address, json); },
        onAnswer);
}

void HostedDatabase::Remove(const std::string& path, OnAnswer onAnswer) {
    Ask(
        path, Kind::Change, [address = AddressOf(path)] { return HttpRequest::Delete(address); }, onAnswer);
}

bool HostedDatabase::IsBusy() const {
    // Finished handles stay in the map, so its size tells nothing about open requests.
    return std::ranges::any_of(mLatest, [](const auto& latest) { return latest.second.IsRunning(); });
}

void HostedDatabase::Ask(const std::string& path, Kind kind, Send send, OnAnswer onAnswer) {
    // The right side is evaluated first: the new exchange receives the previous handle before its
    // own replaces it. Three requests for one path thus form a chain.
    mLatest[path] = engine::Routines::Start(Exchange(mLatest[path], kind, std::move(send), onAnswer), this);
}

engine::Routine HostedDatabase::Exchange(engine::RoutineHandle before, Kind kind, Send send,
                                         OnAnswer onAnswer) {
    // Taken before the queue, so waiting counts: after 10 seconds behind another request, 5 remain
    // for this one.
    const double deadline = engine::Time::SinceStart() + kSecondsToAnswer;
    // Sent side by side, an older profile could arrive after a newer one.
    while (before.IsRunning()) co_await engine::NextFrame();
    // The request is created only now; creating it in Ask would let it overtake its predecessor.
    std::shared_ptr<HttpRequest> request = send();
    while (!request->IsDone() && engine::Time::SinceStart() < deadline) co_await engine::NextFrame();
    request->Cancel();
    AnswerLater(onAnswer, request->IsDone() ? AnswerOf(*request, kind) : Answer());
}

// Only a clear "null" means that nothing is there: a page of a proxy or an empty answer is a failure.
Database::Answer HostedDatabase::AnswerOf(const HttpRequest& request, Kind kind) {
    // Integer division keeps the first digit: 204 gives 2 and passes, 304 gives 3 and fails.
    if (request.failed || request.status / 100 != 2) return {Outcome::Failed};
    if (kind == Kind::Change) return {Outcome::Done};
    engine::Json value = Utilities::Common::ParseForeignJson(request.body);
    if (value.is_discarded()) return {Outcome::Failed};
    if (value.is_null()) return {Outcome::Missing};
    return {Outcome::Done, request.body};
}
