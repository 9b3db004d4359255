// The conquest courses, which a player conquers hole by hole.
#pragma once

#include "server/Transaction.h"

class LeagueServer;

// Sets how many holes of their current course the player has passed. They can play the next one immediately.
void SetPassedHoleCount(Transaction& transaction, const std::shared_ptr<Player>& player, int holeCount);
// Passes all remaining holes of all courses that are shown, and grants the reward of each hole.
void PassAllConquestHoles(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player);
