#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Delegate.h"

namespace Utilities::Common {

// Crash reports, which the player sends with the device's own mail program.
class EmailHelper {
public:
    // What a report tells of the battle that runs.
    struct Battle {
        std::optional<int> stageId;
        std::optional<std::string> battleJson;  // the file of the mission
        std::map<int, int> useUnitCount;        // units sent out so far, by id
    };
    // Set by whoever runs battles; gives none while there is none.
    static inline engine::Delegate<std::optional<Battle>()> runningBattle;

    static std::string CreateEmailReportSubject();
    static std::string CreateEmailReportContent(const std::string& message, const std::string& userId);
    static bool SendEmailByDefaultApp(const std::string& subject, const std::string& body,
                                      const std::string& recipient,
                                      const std::vector<std::string>& copies = {});
    static std::string MailAddress(const std::string& subject, const std::string& body,
                                   const std::string& recipient, const std::vector<std::string>& copies);
};

}  // namespace Utilities::Common
