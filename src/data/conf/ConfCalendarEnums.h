// Names for the timeline's events, the competitions and their rules, as far as the code refers to them.
// Saves contain the numbers: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

NAMED_ENUM(ConfEventEnum, TextEvent = 100, SeasonStart = 201, Honor = 202, SeasonEnd = 301, SeasonBest = 302, HOF = 303,
           DraftSignUp = 305, Draft = 306, RookieMVP = 307, WorstPlayer = 308, Retire = 309, MatchInvite = 401,
           UserChoose = 501, SkillTrainComplete = 503, GiftSale = 504, Battle = 801, TargetPublish = 901,
           TargetAchieve = 902);
NAMED_ENUM(ConfMatchEnum, CGL = 1001, Tier_B = 1002, Tier_A = 1003, Tier_S = 1004, Open_Champions = 2001,
           Open_Classic = 2002, The_Masters = 2003, BGA = 2004, P_CUP = 3001, Hero_Challenge = 4001, The_Players = 4002,
           Individual_Tour = 5001, Celebrity = 6001, Demo = 9999);
NAMED_ENUM(ConfMatchTypeEnum, TOUR = 1, SLAM = 2, NATIONNAL = 3, OTHER_MAJOR = 4, INDIVIDUAL_TOUR = 5, CELEBRITY = 6);
NAMED_ENUM(MatchParticipantType, PLAYER = 1, TEAM = 2);
NAMED_ENUM(EligibilityRule, RECENT_MATCH_RANKING = 1, YEARS_AGO_MATCH_RANKING = 2, OWGR_RANKING = 3, WILD_CARD = 4);
NAMED_ENUM(ConfScheduleTypeEnum, Stroke_Play = 1, Match_Play = 2);
NAMED_ENUM(TargetType, RANK = 1, BIRDIE = 2, Eagle = 3, TOTAL = 4, TEAM_PLAYOFF_RANK = 5);
