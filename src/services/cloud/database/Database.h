#pragma once
#include <string>

#include "engine/base/Delegate.h"
#include "engine/jobs/MainThread.h"

// A tree of JSON values, read and replaced by path ("UsersAll/UserProfile/ID"). Every request is answered
// once, on the main thread and in a later frame, and those for one path are done in the order of asking.
class Database : public engine::Referable {
public:
    enum class Outcome { Done, Missing, Failed };  // missing: the database answered that there is nothing
    struct Answer {
        Outcome outcome = Outcome::Failed;
        std::string text;  // what was read
    };
    using OnAnswer = engine::Delegate<void(const Answer&)>;
    // The `limit` children with the greatest number under the name, of those in which it is at most `endAt`.
    struct Query {
        std::string orderBy;
        int64_t endAt = 0;
        int limit = 0;
    };

    virtual void Read(const std::string& path, OnAnswer onAnswer) = 0;
    // Answers with one object, whose members are the children.
    virtual void ReadLast(const std::string& path, const Query& query, OnAnswer onAnswer) = 0;
    virtual void Write(const std::string& path, const std::string& json, OnAnswer onAnswer) = 0;
    virtual void Remove(const std::string& path, OnAnswer onAnswer) = 0;

    static void AnswerLater(OnAnswer onAnswer, Answer answer) {
        engine::MainThread::Post([onAnswer, answer = std::move(answer)] { onAnswer(answer); });
    }
};
