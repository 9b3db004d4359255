// The conquest courses, which a player conquers hole by hole.
#pragma once

#include "server/Turn.h"

class LeagueServer;

// Sets how many holes of their current course the player has passed. The car stands at the next one.
void PassHoles(Turn& turn, const std::shared_ptr<Player>& player, int holes);
// Passes all remaining holes of all courses that are shown, and grants the reward of each hole.
void PassEveryHole(LeagueServer& server, Turn& turn, const std::shared_ptr<Player>& player);
