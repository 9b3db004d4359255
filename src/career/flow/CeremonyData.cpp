#include "career/flow/CeremonyData.h"

#include "data/save/FastLink.h"
#include "data/save/Role.h"

DraftItemData::DraftItemData(int playerId, const std::string& playerName, int teamId, std::string teamName)
    : PlayerId(playerId),
      PlayerName(playerId == FastLink::RoleId() ? FastLink::RoleMiniData().name : playerName),
      IsPlayer(playerId == FastLink::RoleId()),
      TeamId(teamId),
      TeamName(std::move(teamName)) {}
