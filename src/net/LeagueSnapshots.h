// The league player in the texts that a crash report carries. Ids that open an account are left out.
#pragma once

#include "protocol/Messages.h"

namespace LeagueSnapshots {
void LogLeagueLoginInfo(const proto::LoginResp& loginResp);
void LogLeagueUserInfo(const proto::User& user);
void LogLeagueRoleInfo(const proto::Role& role);  // takes the place of the one before
}  // namespace LeagueSnapshots
