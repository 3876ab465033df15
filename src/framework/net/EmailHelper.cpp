/*
 * Builds a crash report as subject and body, and packs mail into a mailto address that the device
 * opens in its mail app.
 */
#include "framework/net/EmailHelper.h"

#include <cstdio>

#include "engine/app/Device.h"
#include "engine/net/Http.h"
#include "framework/common/MiscHelper.h"
#include "framework/common/Text.h"
#include "framework/time/DateTime.h"

namespace Utilities::Common {

std::string EmailHelper::CreateEmailReportSubject() {
    using namespace std::chrono;
    DateTime now = DateTimes::Now();
    year_month_day date(floor<days>(now));
    // Taking off the whole days leaves the time since midnight.
    hh_mm_ss clock(now - floor<days>(now));
    char text[64];
    // The month stands before the day: 5 March begins _CRASH_03_05_.
    std::snprintf(text, sizeof text, "_CRASH_%02u_%02u_%04d_%02d_%02d_%02d.%03d", unsigned(date.month()),
                  unsigned(date.day()), int(date.year()), int(clock.hours().count()),
                  int(clock.minutes().count()), int(clock.seconds().count()),
                  int(clock.subseconds().count()));
    return text;
}

std::string EmailHelper::CreateEmailReportContent(const std::string& message, const std::string& userId) {
    std::string text = "\n\n\n-------- PLEASE DO NOT MODIFY THIS ----------\n";
    text += "Model: " + engine::Device::Model() + "\n";
    text += "OS: " + engine::Device::System() + "\n";
    text += Format("Version: {0}_{1}\n", engine::Device::VersionName(), engine::Device::VersionCode());
    text += "UserId: " + userId + "\n";
    // Outside a battle this part is left out; within one, the stage and the JSON appear only if
    // present. Three units of id 7 read (7_3).
    if (auto battle = runningBattle()) {
        if (battle->stageId) text += Format("Id Stage: {0}\n", *battle->stageId);
        if (battle->battleJson) text += "BattleJson: " + *battle->battleJson + "\n";
        text += "Unit Use: ";
        for (auto [id, count] : battle->useUnitCount) text += Format("({0}_{1})", id, count);
    }
    return text + "---------------------------------------\n" + message + "\n\n";
}

std::string EmailHelper::MailAddress(const std::string& subject, const std::string& body,
                                     const std::string& recipient, const std::vector<std::string>& copies) {
    // Subject and body are escaped because a line break or "&" in them would break the address or
    // end the field early. Recipient and copies go in as they stand.
    std::string address = Format("mailto:{0}?subject={1}&body={2}", recipient, engine::EscapeUrl(subject),
                                 engine::EscapeUrl(body));
    return copies.empty() ? address : address + "&cc=" + MiscHelper::JoinString(";", copies);
}

bool EmailHelper::SendEmailByDefaultApp(const std::string& subject, const std::string& body,
                                        const std::string& recipient,
                                        const std::vector<std::string>& copies) {
    // The result tells whether the address was opened, not whether the player sent the mail.
    return engine::Device::OpenUrl(MailAddress(subject, body, recipient, copies));
}

}  // namespace Utilities::Common
