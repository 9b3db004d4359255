// Names for the table rows and column values that the code refers to. Saves contain the numbers: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

// ── calendar and matches ──
NAMED_ENUM(ConfEventEnum, TextEvent = 100, SeasonStart = 201, Honor = 202, SeasonEnd = 301, SeasonBest = 302, HOF = 303,
           DraftSignUp = 305, Draft = 306, RookieMVP = 307, WorstPlayer = 308, Retire = 309, MatchInvite = 401,
           UserChoose = 501, SkillTrainComplete = 503, GiftSale = 504, Battle = 801, TargetPublish = 901,
           TargetAchieve = 902);
// The thousands of a number line up with ConfMatchTypeEnum: Open_Classic is 2002, and 2002 / 1000
// = 2 is SLAM; Celebrity is 6001 and gives 6, CELEBRITY. Demo breaks the pattern, since 9999 gives
// 9, which is no match type. `MatchId` in ConfMatchTalentRandom holds these values and refers to
// conf_match, so a match used there needs a row with the same number in that table.
NAMED_ENUM(ConfMatchEnum, CGL = 1001, Tier_B = 1002, Tier_A = 1003, Tier_S = 1004, Open_Champions = 2001,
           Open_Classic = 2002, The_Masters = 2003, BGA = 2004, P_CUP = 3001, Hero_Challenge = 4001, The_Players = 4002,
           Individual_Tour = 5001, Celebrity = 6001, Demo = 9999);
NAMED_ENUM(ConfMatchTypeEnum, TOUR = 1, SLAM = 2, NATIONNAL = 3, OTHER_MAJOR = 4, INDIVIDUAL_TOUR = 5, CELEBRITY = 6);
NAMED_ENUM(EligibilityRule, RECENT_MATCH_RANKING = 1, YEARS_AGO_MATCH_RANKING = 2, OWGR_RANKING = 3, WILD_CARD = 4);
// Stroke play adds up the strokes of all holes, match play counts the holes won. A score of 4, 4,
// 4 against 3, 3, 7 wins the first by 12 to 13, but loses the second by one hole to two.
NAMED_ENUM(ConfScheduleTypeEnum, Stroke_Play = 1, Match_Play = 2);
NAMED_ENUM(TargetType, RANK = 1, BIRDIE = 2, Eagle = 3, TOTAL = 4, TEAM_PLAYOFF_RANK = 5);

// ── people and places ──
NAMED_ENUM(ConfPlayStyleEnum, STROKE = 1, BALANCED = 2, EXACT = 3);
// Apart from INT, the numbers are the numeric country codes of ISO 3166-1, so a new country takes
// its code from there, not the next free number. Write the code without its leading zeros: C++
// would read 040 as octal 32, which is the value of AR, not of AT.
NAMED_ENUM(ConfCountryEnum, INT = 0, US = 840, GB = 826, CA = 124, AU = 36, FR = 250, ZA = 710, BE = 56, PH = 608,
           ES = 724, NZ = 554, SE = 752, TH = 764, AR = 32, KR = 410, JP = 392, TW = 158, HK = 344, CN = 156, DE = 276,
           PT = 620, IT = 380, MX = 484, IE = 372, NO = 578, CO = 170, PR = 630, VE = 862, IN = 356, ZW = 716, SK = 703,
           FI = 246, DK = 208, PY = 600, AT = 40, CL = 152);
NAMED_ENUM(ConfNCAAAreaEnum, East_Region = 1, Midwest_Region = 2, South_Region = 3, West_Region = 4,
           South_Central_Region = 5, West_Coast_Region = 6);
// Unlike in most lists here, 0 is a real value: a zero-initialized field means GOLF, not "none".
NAMED_ENUM(ConfCelebrityNpcTypeEnum, GOLF = 0, F1 = 1, UFC = 2, CRICKET = 3, BASEBALL = 4, ICEHOCKEY = 5, RUGBY = 6,
           BASKETBALL = 7, TENNIS = 8, SWIM = 9, SOCCER = 10, ENTERTAINMENT = 11, BUSINESS = 12);
// The numbers follow no grouping, as TORVANE stands between two of the MVP honors. A new honor
// therefore takes the next number after the last one, even if it belongs beside an earlier entry.
NAMED_ENUM(ConfHonorEnum, CGL_PLAYER = 1, CGL_NO1 = 2, CHAMPION_CGL_TEAM = 3, CHAMPION_CGL_PERSONAL = 4,
           PROFESSIONAL_CHAMPION = 5, MATCH_B_PLAYER = 6, CHAMPION_MATCH_B = 7, MATCH_A_PLAYER = 8,
           CHAMPION_MATCH_A = 9, MATCH_S_PLAYER = 10, CHAMPION_MATCH_S = 11, HOF_PLAYER = 12, C_CUP_PLAYER = 13,
           OWGR_TOP50 = 14, OWGR_TOP1 = 15, GRAND_SLAM_FOUR = 16, CHAMPOIN_US_MASTERS = 17, CHAMPOIN_US_OPEN = 18,
           CHAMPOIN_UK_OPEN = 19, CHAMPOIN_BGA = 20, HOLE_IN_ONE = 21, MATCH_EAGLE = 22, MATCH_BIRDIE = 23,
           MATCH_DOUBLE_EAGLE = 24, TIERA_MVP = 25, TORVANE = 26, TIERB_MVP = 27, TIERS_MVP = 28);

// ── abilities and training ──
NAMED_ENUM(ConfAbilityEnum, Driving_Distance = 1, Driving_Accuracy = 2, Fairway_Shot = 3, Fade_Draw = 4,
           Up_Down_Hill_Shot = 5, Flop_Shot = 6, Spin_Control = 7, Chip_Shot = 8, Pitch_Shot = 9, Long_Putting = 10,
           Short_Putting = 11, Green_Reading = 12);
NAMED_ENUM(ConfCoreAbilityEnum, TEE = 200001, Long = 200002, Middle = 200003, Save = 200004, Green = 200005);
NAMED_ENUM(PersonalTrainType, Physical = 1, Ball = 2, AdvancedExp = 3);
NAMED_ENUM(ConfTalentEnum, Power = 300001, Control = 300002, Stamina = 300003, Impact = 300004);
// The order differs from ConfCoreAbilityEnum, so adding 200000 doesn't turn an effect into a core
// ability: EFT_Save is 5, but 200005 is Green, and Save is 200004.
NAMED_ENUM(ConfTalentEffectEnum, EFT_Drive = 1, EFT_Long = 2, EFT_Mid = 3, EFT_Putt = 4, EFT_Save = 5, EFT_Tempo = 6,
           EFT_Focus = 7, EFT_BATTLEPASS = 8);
NAMED_ENUM(ConfTalentGroupEnum, Longgame = 1, Approach = 2, Mental = 3);

// ── items, clubs, shops ──
NAMED_ENUM(ConfItemTypeEnum, RESOUCE = 1, ABILITY = 2, GOODS = 3, GOLF_SHAFT = 4, SHAFT_CHIP = 5, EXP_BUFF = 6,
           BALL = 7);
// The league has its own list, ConfPvpResourceEnum. DIAMOND is 2 in both, but 3 is ENERGY here and
// CUP there, and EXP is 101 here and 4 there. Convert between them by name, not by number.
NAMED_ENUM(ConfResourceEnum, MONEY = 1, DIAMOND = 2, ENERGY = 3, FANS = 4, STATUS = 5, EXP = 101, BS_POINT = 102,
           TALENT_POINT = 201);
// An id is unique only within its kind: 300001 is also Power in ConfTalentEnum. Keep the item type
// together with the id.
NAMED_ENUM(ConfGoodsEnum, TOUR_TICKETS = 300001, XMAS_CANDY = 900001, XMAS_SOCK = 900002);
NAMED_ENUM(ConfGolfBallEnum, Normal = 7001, DurableTour = 7002, SpinMaster = 7003, WindResist = 7004, Sand = 7005,
           Easter = 8001, Xmas = 9001);
// These are kinds of club, not single clubs; a club in ConfGolfShaftInfo refers to its kind by
// `Type`. The league's ConfPvpClubTypeEnum has MID_IRON as an extra kind, which shifts the later
// numbers: Wedge is 4 here and 5 there.
NAMED_ENUM(ConfGolfShaftEnum, Driver = 1, Long_Iron = 2, Short_Iron = 3, Wedge = 4, Putter = 5);
NAMED_ENUM(ConfTriggerShopTypeEnum, GolfShaftSale = 1, Growth = 2);
NAMED_ENUM(ConfTourBuyTicketEnum, ONCE = 1001, AD = 2001, MULTIPLE1 = 2002, MULTIPLE2 = 2003, MULTIPLE3 = 2004);

// ── goals and side tours ──
NAMED_ENUM(ConfAchvTriggerEnum, KICKOFF_YARDS = 10101, HOLE_IN_ONE = 10201, HOLE_IN_ONE_FAIRWAY = 10202,
           HOLE_IN_ONE_GREEN = 10203, SAVE_BALL = 10301, BOGEY = 10401, EAGLE = 10402, DOUBLE_EAGLE = 10403,
           SEASON_BIRD = 10501, SEASON_EAGLE = 10502, SEASON_DOUBLE_EAGLE = 10503, RETIRE = 10801,
           PROFESSIONAL_CHAMPION = 20100, LEAGUE_CHAMPION_PERSONAL_CGL = 20101, LEAGUE_CHAMPION_TEAM_CGL = 20102,
           LEAGUE_MVP_CGL = 20103, LEAGUE_CHAMPION_A = 20104, LEAGUE_MVP_A = 20105, LEAGUE_CHAMPION_B = 20106,
           LEAGUE_MVP_B = 20107, LEAGUE_CHAMPION_S = 20108, LEAGUE_MVP_S = 20109, LEAGUE_CHAMPION_THE_PLAYER = 20110,
           LEAGUE_CHAMPION_THE_MASTERS = 20111, LEAGUE_CHAMPION_OPEN_CHAMPIONS = 20112,
           LEAGUE_CHAMPION_OPEN_CLASSIC = 20113, LEAGUE_CHAMPION_BGA = 20114, LEAGUE_CHAMPION_P_CUP = 20115,
           LEAGUE_CHAMPION_HERO_CHALLENGE = 20116, OWGR_WEEK_TOP1 = 20201, CGL_TEAM_POINT = 20301,
           B_MATCH_POINT = 20302, A_MATCH_POINT = 20303, S_MATCH_POINT = 20304, HALL_OF_FAME = 20401,
           GRAND_SLAM = 20402, CELEBRITY_CHAMPION = 20501, CELEBRITY_TEAM_CHAMPION = 20502, INDIVIDUAL_MATCH = 20601,
           ABILITY_LEVEL = 30001, ALL_ABILITY_LEVEL = 30002, COST_MONEY = 30003, RECOVER_STATUS = 30004,
           LUCKY_BALL = 30005, WATCH_ADS = 30006);
NAMED_ENUM(ConfXmasTaskEnum, LOGIN = 1, FINISH_MATCH20 = 2, REACH_DATE1224 = 3);
// The number is the `Id` of a row in ConfIndividualFestivalRewardGroup, not a group of prizes.
// That row holds the period and the two groups, of which one replaces the other.
NAMED_ENUM(ConfIndividualFestivalRewardGroupEnum, EASTER = 1001);

// ── story ──
NAMED_ENUM(ConfMainMsgEnum, welcomeMessage = 1, trainingComplete = 2, abilityLevelUp = 3, abilityExpUp = 4,
           coachResigned = 5, coachLowLevel = 6, playerRetired = 7, signUpDraftAgeRequire = 8, signUpDraft = 9,
           signUpComfirm = 10, matchAdvanced = 11, chooseAnswer = 12, playerStarted = 13, matchRoundInfo = 14,
           staminaRecover = 15, statusRecover = 16, matchStartSeason = 17, EventMessage = 18, LuckyBallExpired = 19,
           matchStartPlayoff = 20, BallBroken = 21, CourseStrokeRecord = 22, GolfShaftSale = 23, BattleBirdShot = 101,
           BattleBirdShotTop10 = 102, BattleRoundTop1 = 103, BattleEagleShot = 104, BattleOneHole = 105,
           BattleMoreBogey = 106, BattleRankDown = 107, BattleWindEffect = 108, WorldMsgChampion = 201,
           WorldMsgRankTop = 202, WorldMsgRankBottom = 203, WorldMsgLeadingWin = 204);

// ── the league ──
NAMED_ENUM(ConfPvpGroundTypeEnum, OUT_OF_BOUNDS = -99, TEE_BOX = -1, LONG_GRASS = 0, FAIRWAY = 1, GREEN = 2, SAND = 3,
           WATER = 4, HOLE = 99);
NAMED_ENUM(ConfPvpConquestCoursePassEnum, SCORE_OR_BETTER = 1, TEE_HIT = 2, AVOID_AREA = 3, EARLY_GIR = 4);
// These numbers differ from the career's ConfItemTypeEnum: 2 is GOODS here but ABILITY there, and
// BALL is 4 here but 7 there. An item's type must be read with the list of its own mode.
NAMED_ENUM(ConfPvpItemTypeEnum, RESOURCE = 1, GOODS = 2, SHAFT = 3, BALL = 4);
NAMED_ENUM(ConfPvpResourceEnum, GOLD = 1, DIAMOND = 2, CUP = 3, EXP = 4, BS_POINT = 5);
// The pieces don't follow ConfPvpClubTypeEnum, because MID_IRON has none. Adding 303000 to a club
// type would give the wrong piece: SHORT_IRON is 4, but 303004 is WEDGE_PIECE.
NAMED_ENUM(ConfPvpGoodsEnum, TOUR_TICKETS = 300001, WEEK_TOUR_TICKETS = 300002, CONQUEST_TURBO_CARD = 300003,
           CONQUEST_BADGE = 300004, PUTTER_GUIDE = 300005, MATCH_GREEN_TICKETS = 300006, DRIVER_PIECE = 303001,
           LONG_PIECE = 303002, SHORT_PIECE = 303003, WEDGE_PIECE = 303004, PUTTER_PIECE = 303005);
NAMED_ENUM(ConfPvpGoodsTypeEnum, FUNCTION = 1, BOX = 2, SHAFT_CHIP = 3, SKILL_CARD = 4);
// The numbers only count the entries and have nothing to do with the digit in a name: I5 is 100004
// and I7 is 100006.
NAMED_ENUM(ConfPvpClubEnum, W1 = 100001, W3 = 100002, I3 = 100003, I5 = 100004, I6 = 100005, I7 = 100006, I8 = 100007,
           I9 = 100008, PW = 100009, SW = 100010, PUTTER = 100011);
NAMED_ENUM(ConfPvpClubTypeEnum, DRIVER = 1, LONG_IRON = 2, MID_IRON = 3, SHORT_IRON = 4, WEDGE = 5, PUTTER = 6);
// The three numbers also occur in ConfPvpGoodsEnum, where 300001 is TOUR_TICKETS. Only the item
// type, BALL or GOODS, tells them apart.
NAMED_ENUM(ConfPvpBallEnum, Normal = 300001, DurableTour = 300002, SpinMaster = 300003);
NAMED_ENUM(ConfPvpBoxEnum, SHOP_SHAFT_CHIP_BOX = 1, SHOP_SKILL_CARD_BOX = 2, SHOP_DAILY_BOX = 3);
// Some names also occur in ConfAchvTriggerEnum with other numbers, such as HOLE_IN_ONE, which is
// 10006 here and 10201 there.
NAMED_ENUM(ConfPvpAchvTriggerEnum, BIRD = 10001, EAGLE = 10002, GREEN_IN_ONE = 10003, HOLE_IN_ONE_SAVE = 10004,
           GREEN_IN_REGULAR = 10005, HOLE_IN_ONE = 10006, LEVEL_UP_1W = 10007, LEVEL_UP_5I = 10008, LEVEL_UP_7I = 10009,
           LEVEL_UP_9I = 10010, LEVEL_UP_PW = 10011, LEVEL_UP_SW = 10012, LEVEL_UP_PUTTER = 10013, COINS_GAIN = 20001,
           TROPHY_GAIN = 20002, VS_WIN = 20003, WEEKLY_DOUBLE_EAGLE = 40001, WEEKLY_EAGLE = 40002, WEEKLY_BIRD = 40003,
           CONQUEST_BADGE = 40004);
NAMED_ENUM(ConfPvpQuestTriggerEnum, LOGIN = 1001, MATCH_WEEKLY = 1002, MATCH_PVP = 1003, CONQUER_COURSE = 1004,
           MATCH_1V1 = 1005);
// Because the underlying type is fixed, the enumeration can hold any `int`, so ids from the table
// fit although none has a name. ConfEnumTypes.h declares it with the same `: int`; the two must
// agree, or files that see both don't compile.
enum class ConfPvpNotificationEnum : int {};  // empty: the code needs no name for any row of this table
