// Names for the league's tables.
// Saves contain the numbers: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

NAMED_ENUM(ConfPvpGroundTypeEnum, OUT_OF_BOUNDS = -99, TEE_BOX = -1, LONG_GRASS = 0, FAIRWAY = 1, GREEN = 2, SAND = 3,
           WATER = 4, HOLE = 99);
NAMED_ENUM(ConfPvpConquestCoursePassEnum, SCORE_OR_BETTER = 1, TEE_HIT = 2, AVOID_AREA = 3, EARLY_GIR = 4);
NAMED_ENUM(ConfPvpItemTypeEnum, RESOURCE = 1, GOODS = 2, SHAFT = 3, BALL = 4);
NAMED_ENUM(ConfPvpResourceEnum, GOLD = 1, DIAMOND = 2, CUP = 3, EXP = 4, BS_POINT = 5);
// Nobody ever gets TOUR_TICKETS, so their row has no texts.
NAMED_ENUM(ConfPvpGoodsEnum, TOUR_TICKETS = 300001, WEEK_TOUR_TICKETS = 300002, CONQUEST_TURBO_CARD = 300003,
           CONQUEST_BADGE = 300004, PUTTER_GUIDE = 300005, MATCH_GREEN_TICKETS = 300006, DRIVER_PIECE = 303001,
           LONG_PIECE = 303002, SHORT_PIECE = 303003, WEDGE_PIECE = 303004, PUTTER_PIECE = 303005);
NAMED_ENUM(ConfPvpGoodsTypeEnum, FUNCTION = 1, BOX = 2, SHAFT_CHIP = 3, SKILL_CARD = 4);
NAMED_ENUM(ConfPvpClubEnum, W1 = 100001, W3 = 100002, I3 = 100003, I5 = 100004, I6 = 100005, I7 = 100006, I8 = 100007,
           I9 = 100008, PW = 100009, SW = 100010, PUTTER = 100011);
NAMED_ENUM(ConfPvpClubTypeEnum, DRIVER = 1, LONG_IRON = 2, MID_IRON = 3, SHORT_IRON = 4, WEDGE = 5, PUTTER = 6);
NAMED_ENUM(ConfPvpBallEnum, Normal = 300001, DurableTour = 300002, SpinMaster = 300003);
NAMED_ENUM(ConfPvpBoxEnum, SHOP_SHAFT_CHIP_BOX = 1, SHOP_SKILL_CARD_BOX = 2, SHOP_DAILY_BOX = 3);
// LEVEL_UP_7I is no longer counted, but its id stays taken: players of old versions still have this counter.
NAMED_ENUM(ConfPvpAchvTriggerEnum, BIRD = 10001, EAGLE = 10002, GREEN_IN_ONE = 10003, HOLE_IN_ONE_SAVE = 10004,
           GREEN_IN_REGULAR = 10005, HOLE_IN_ONE = 10006, LEVEL_UP_1W = 10007, LEVEL_UP_5I = 10008, LEVEL_UP_7I = 10009,
           LEVEL_UP_9I = 10010, LEVEL_UP_PW = 10011, LEVEL_UP_SW = 10012, LEVEL_UP_PUTTER = 10013, COINS_GAIN = 20001,
           TROPHY_GAIN = 20002, VS_WIN = 20003, WEEKLY_DOUBLE_EAGLE = 40001, WEEKLY_EAGLE = 40002, WEEKLY_BIRD = 40003,
           CONQUEST_BADGE = 40004);
NAMED_ENUM(ConfPvpQuestTriggerEnum, LOGIN = 1001, MATCH_WEEKLY = 1002, MATCH_PVP = 1003, CONQUER_COURSE = 1004,
           MATCH_1V1 = 1005);
enum class ConfPvpNotificationEnum : int {};  // empty: the code needs no name for any row of this table
