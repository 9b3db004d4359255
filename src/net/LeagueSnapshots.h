// Adds facts about the league player to crash reports. Ids with which somebody could log in are left out.
#pragma once

#include "protocol/MessageCatalogue.h"

namespace LeagueSnapshots {
void LogLeagueLoginInfo(const proto::LoginResp& loginResp);
void LogLeagueUserInfo(const proto::User& user);
void LogLeagueRoleInfo(const proto::Role& role);  // replaces the text that LogLeagueUserInfo wrote
}  // namespace LeagueSnapshots
