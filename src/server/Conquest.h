// Courses that a player makes his own, hole by hole.
#pragma once

#include "server/Turn.h"

class LeagueServer;

// So many holes of the course that he is at are passed, and the car stands at the next one.
void PassHoles(Turn& turn, const std::shared_ptr<Player>& player, int holes);
// All of all courses, each with its reward.
void PassEveryHole(LeagueServer& server, Turn& turn, const std::shared_ptr<Player>& player);
