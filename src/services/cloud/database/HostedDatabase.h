#pragma once
#include <map>
#include <memory>

#include "engine/net/Http.h"
#include "engine/time/Routine.h"
#include "services/cloud/database/Database.h"

// The database on a server, spoken to as docs/online.md describes.
class HostedDatabase : public Database {
public:
    static constexpr float kSecondsToAnswer = 15;  // from the asking; after that a request has failed

    HostedDatabase(std::string address, std::string token);

    void Read(const std::string& path, OnAnswer onAnswer) override;
    void ReadLast(const std::string& path, const Query& query, OnAnswer onAnswer) override;
    void Write(const std::string& path, const std::string& json, OnAnswer onAnswer) override;
    void Remove(const std::string& path, OnAnswer onAnswer) override;
    bool IsBusy() const;  // some request has no answer yet

private:
    using Send = std::function<std::shared_ptr<engine::HttpRequest>()>;
    enum class Kind { Read, Change };

    std::string AddressOf(const std::string& path, std::string parameters = {}) const;
    void Ask(const std::string& path, Kind kind, Send send, OnAnswer onAnswer);
    static engine::Routine Exchange(engine::RoutineHandle before, Kind kind, Send send, OnAnswer onAnswer);
    static Answer AnswerOf(const engine::HttpRequest& request, Kind kind);

    std::string mAddress, mToken;
    std::map<std::string, engine::RoutineHandle> mLatest;  // by path
};
