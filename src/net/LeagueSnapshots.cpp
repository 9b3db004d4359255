/*
 * Condenses selected fields of the login reply, the user and the role into short texts and files
 * them under a key for crash reports. The three functions only choose fields and labels, while
 * AddToCrashReport does the formatting. User and role share one key, so the order of the calls
 * decides which of the two is kept.
 */
#include "net/LeagueSnapshots.h"

#include <proto/proto_user.pb.h>

#include "core/Format.h"
#include "services/BuglyLogManager.h"

namespace {
// Writes a text like "gold:200|diamond:20".
void AddToCrashReport(const char* key, std::initializer_list<std::pair<const char*, FormatValue>> items) {
    std::string text;
    for (const auto& [label, value] : items) {
        // The separator goes before each item but the first, so the text never ends with one:
        // "level:3", then "level:3|cup:40".
        if (!text.empty()) text += '|';
        text.append(label).append(":");
        value.AppendTo(text);
    }
    BuglyLogManager::AddSceneData(key, text);
}
}  // namespace

void LeagueSnapshots::LogLeagueLoginInfo(const proto::LoginResp& loginResp) {
    // Any status other than FIRST_LOGIN is written as "Normal".
    AddToCrashReport("leagueLoginInfo",
                     {{"status", loginResp.status() == proto::LoginResp::FIRST_LOGIN ? "FirstLogin" : "Normal"},
                      {"timestamp", loginResp.timestamp()}});
}

void LeagueSnapshots::LogLeagueUserInfo(const proto::User& user) {
    AddToCrashReport("leagueUserInfo", {{"uid", user.uid()},
                                        {"gold", user.gold()},
                                        {"diamond", user.diamond()},
                                        {"amount", user.amount()},
                                        {"createTime", user.createtime()},
                                        {"push", user.push()},
                                        {"language", user.language()},
                                        {"changeName", user.changename()},
                                        {"changeIcon", user.changeicon()}});
}

void LeagueSnapshots::LogLeagueRoleInfo(const proto::Role& role) {
    AddToCrashReport("leagueUserInfo", {{"name", role.name()},
                                        {"icon", role.icon()},
                                        {"country", role.country()},
                                        {"level", role.level()},
                                        {"cup", role.cup()}});
}
