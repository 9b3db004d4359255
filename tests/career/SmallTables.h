// Tables of a few rows, for numbers that can be worked out in one's head. Tests that use only these don't break when
// the game's own tables are tuned.
#pragma once

#include "SetTable.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStory.h"

void SetSmallTables();
