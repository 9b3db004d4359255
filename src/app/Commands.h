// The functions that run the commands. Commands.cpp lists the option of each.
#pragma once

#include "app/CommandLine.h"

int CheckCareerBalance(const Arguments& arguments);
int RunCareerCommands(const Arguments& arguments);
int CheckTemplates(const Arguments& arguments);
int SaveScreenPicture(const Arguments& arguments);
int PlayHole(const Arguments& arguments);
int CheckLeagueBalance(const Arguments& arguments);
int PlayGameInWindow(const Arguments& arguments);
int PrintSaveFile(const Arguments& arguments);
int RunDriveFile(const Arguments& arguments);
int RunServers(const Arguments& arguments);
int PrintConfigTables(const Arguments& arguments);
