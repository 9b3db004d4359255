/*
 * Sets up the features of the game on one server object by calling the Add function of each in
 * turn.
 */
#include "server/LeagueServer.h"

// Declared here and not in headers, so the parameters must match the definitions elsewhere, or the
// program does not link.
void AddLogin(LeagueServer& server);
void AddSettings(LeagueServer& server);
void AddMatch1V1(LeagueServer& server);
void AddWeekly(LeagueServer& server);
void AddBirdie(LeagueServer& server);
void AddConquest(LeagueServer& server);
void AddShop(LeagueServer& server);
void AddCupLeaderboard(LeagueServer& server);
void AddGoals(LeagueServer& server);
void AddStatistics(LeagueServer& server);
void AddGreen(LeagueServer& server);
void AddDeveloperCommands(LeagueServer& server);

void AddAllFeatures(LeagueServer& server) {
    AddLogin(server);
    AddSettings(server);
    AddMatch1V1(server);
    AddWeekly(server);
    AddBirdie(server);
    AddConquest(server);
    AddShop(server);
    AddCupLeaderboard(server);
    AddGoals(server);
    AddStatistics(server);
    AddGreen(server);
    AddDeveloperCommands(server);
}
