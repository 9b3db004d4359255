// Enumerations in save files that belong to no table. Their values are part of the file format: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

NAMED_ENUM(MatchState, NONE = 0, INIT = 1, PLAYING = 2, END = 3);

// What is counted for golfers and teams, in a round, a season and a year of the career.
NAMED_ENUM(MatchDataId, TOTAL = 1, ROUND = 2, POINT = 3, WORLD_POINT = 4, ERNING = 5, MATCH_COUNT = 6, HOLES = 7,
           DRIVE_DISTANCE = 8, GIR = 9, GIR_PUTTING = 10, HOLE_IN_ONE = 11, BIRDIE = 12, EAGLE = 13, ALBATROSS = 14,
           CHAMPION_COUNT = 15, FANS_COUNT = 16, PLAYOFF_WIN = 17, BOGEY = 18, BATTLE_PASS_POINT = 19, RANK = 20);

NAMED_ENUM(MessageType, NONE = 0, WORLD = 4, TRAIN = 7, BAN = 8, STOP_PT = 9, ARMOR_BROKEN = 10, SKILL_LEVEL_UP = 34,
           PLAYER_RETIRE = 35, COMMON_TEXT = 36, BATTLE_MESSAGE = 37, HP_NOT_ENOUGH = 39, QSchool_DRAFT_SIGN = 40,
           OFF_SEASON_GIFT = 41, NPC_PLAYER_SWAP = 42, NPC_PLAYER_RENEWAL = 43, TEN_THOUSAND_KING = 44, STATUS_BAD = 45,
           GIFT_SALE = 46, USER_CHOOSE = 999);
NAMED_ENUM(MessageShowType, TEXT = 0, FUNCTION = 1);
NAMED_ENUM(MessageState, INIT = 0, HANDLED = 1);
