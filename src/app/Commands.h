// The functions that run the commands. Commands.cpp lists the option of each.
#pragma once

#include "app/CommandLine.h"

int BalanceCommand(const Arguments& arguments);
int CareerCommand(const Arguments& arguments);
int CheckTemplates(const Arguments& arguments);
int DrawScreen(const Arguments& arguments);
int HoleCommand(const Arguments& arguments);
int LeagueBalanceCommand(const Arguments& arguments);
int PlayInWindow(const Arguments& arguments);
int PrintSaveCommand(const Arguments& arguments);
int RunDriveFile(const Arguments& arguments);
int ServeCommand(const Arguments& arguments);
int TableCommand(const Arguments& arguments);
