// Tables of a few rows each, so that a test's numbers can be worked out in the head and tuning the game breaks none.
#pragma once

#include "SetTable.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStory.h"

void SetSmallTables();
