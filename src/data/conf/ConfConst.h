// Constants of the rules that are not in a table: ConfConst for the career, ConfPvpConst for the league. Some are not
// used. Texts that hold a price in diamonds are encoded by DecodeUtil.
#pragma once

#include <string>

namespace ConfConst {
// ── golfers, energy, form ──
constexpr int USER_BEGIN_AGE = 18;
constexpr int USER_BIRTH_MONTH = 9;
constexpr int USER_BIRTH_DAY = 1;
constexpr int INIT_MAX_HP = 200;
constexpr int INIT_TEAMS[] = {300090, 300093, 300074, 300039, 300021, 300036, 300107, 300035, 300046};
constexpr int INIT_STATUS = 80;
constexpr int MAX_STATUS = 100;
constexpr int MIN_STATUS = 30;
constexpr int STATUS_FOR_VIDEO = 80;
constexpr int STATUS_FOR_DIAMOND = 100;
constexpr int STATUS_PER_DIAMOND = 1;
constexpr int MAX_ROLE_COUNT = 10;
constexpr int MAX_ROLE_SLOT = 25;
constexpr int HP_ADD_FOR_VIDEO = 180;
constexpr int HP_RECOVER_SECONDS = 30;
constexpr int HP_PER_DIAMOND = 2;
constexpr int HP_BATTLE_COST = 15;
constexpr double HP_RECOVER_PER_DAY = 2.0;
constexpr int STATUS_BATTLE_COST = 2;
constexpr int SEASONCD_DIAMOND = 1;  // lowest price for skipping the yearly wait; a remaining minute costs one diamond
constexpr int SEASONCD_DIAMOND_MAX = 200;
constexpr int UP_STATE_NUM = 80;      // form above this raises abilities
constexpr int NORMAL_STATE_NUM = 60;  // form below this lowers abilities

// ── training, abilities, talents ──
constexpr int ROUTINE_TRAIN_LEVEL_MAX = 8;
constexpr int ROUTINE_TRAIN_FREE_POINT = 8;
constexpr double ROUTINE_POINT_WEEK_COST_HP = 0.65;
constexpr int ABILITY_MAX_LEVEL = 300;
constexpr int ABILITY_SCALE = 370;  // rounds and the radar chart divide abilities by this; results above 1 count as 1
extern const std::string SKILL_HALF_TIME_DIAMOND;
constexpr int BASE_ABILITY_LEVEL = 70;
// How much a course of grade 1, 2 ... lowers an ability.
constexpr int COURSE_DIFFICULTY_AFFECTS[] = {10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110, 120};
constexpr int COURSE_FAIREWAY_AFFECTS = 10;
constexpr int TALENT_UNLOCK_EXP_ADD = 20;
constexpr int TALENT_POINT_ADD_BY_BATTLE = 4;
constexpr int TALENT_ONE_ADD_TOTAL_ABILITY = 8;

// ── rounds, tournaments, rankings, honours ──
constexpr int FANS_SEE_BATTLE = 5;
constexpr int FANS_WIN_ADD_RATE = 5;
constexpr int CHOOSEEVENT_RATE_HAS_BATTLE = 50;  // percent, for career steps without a round: the two names are swapped
constexpr int CHOOSEEVENT_RATE_NO_BATTLE = 80;   // percent, for career steps with a round
constexpr int CHEERING_POP_AGE = 19;
constexpr int STRONG_WIND_SPEED = 8;
constexpr int AD_INJURE_DAY = 14;
constexpr int DIAMOND_PER_INJURY_DAY = 5;
constexpr int ANNOUNCE_TO_DRAFT = 90;
constexpr int DRAFT_SCHEDULE_ID = 1;
constexpr int HOF_SELECT_AGE = 40;
constexpr int HOF_SELECT_HONOR = 15;
constexpr int HOF_SELECT_COUNT = 3;
// Chance to be elected, in percent, at the first, second ... attempt. The last value also applies to later attempts.
constexpr int HOF_SELECT_RATE[] = {20, 30, 40, 50, 60, 70, 80, 90, 100};
constexpr int NPC_WORLD_POINT_PERCENT = 80;
constexpr int NPC_WORLD_POINT_MIN_RATIO = 2;
constexpr int NPC_WORLD_POINT_MAX_RATIO = 4;
constexpr int WORLD_MATCH_NEED = 10;
constexpr int WORLD_POING_WEEK = 52;

// ── items, shops, side features ──
constexpr const char* SERVER_MAIL = "support@puttora.example";
constexpr int SPONSOR_EXCHANGE_IDS[] = {1001, 1002, 1003};
constexpr int LUCKYBALL_EXCHANGE_IDS[] = {2001, 2002, 2003};
constexpr int GOLF_SHAFT_CHIP_ID = 500001;
constexpr int SHOP_ADFREE_ID = 1001;
constexpr int DAILY_SHOP_ITEM_COUNT = 3;
constexpr int DAILY_BALL_SHOP_ITEM_COUNT = 2;
constexpr double BALL_DURABILITY_PER_HOLE = 0.5;
constexpr int BALL_SHOP_ADS_BOX_ID = 2;
constexpr int BATTLE_PASS_DURATION = 2332800;  // seconds
constexpr int BATTLE_PASS_POINT_DIAMOND_COST = 80;
constexpr int INDIVIDUAL_TOUR_SCHEDULE_COUNT = 4;
constexpr int INDIVIDUAL_TOUR_UP_RANK = 10;
constexpr int INDIVIDUAL_TOUR_NPC_INIT_FINISH = 30;
constexpr int INDIVIDUAL_TOUR_NPC_PLAYING_TIME = 18000;
constexpr int INDIVIDUAL_TOUR_DURATION = 21600;
constexpr int INDIVIDUAL_TOUR_OFFSET_TIME = 14400;
constexpr int CELEBRITY_CD_SESONDS = 259200;
constexpr int CELEBRITY_CD_SCHEDULES = 600;
extern const std::string CELEBRITY_SPONSORSHIP_DIAMOND;
constexpr int CELEBRITY_FAVOR_RANDOM_TEAM = 20;
constexpr int CELEBRITY_FAVOR_DIRECT_TEAM = 30;
constexpr int CELEBRITY_FAVOR_CHAMPION = 50;
constexpr int CELEBRITY_FAVOR_MAX = 100;
constexpr int CELEBRITY_FAVOR_MAX_SUCCESS = 90;
constexpr int CELEBRITY_JION_SHAFT_LEVEL = 10;
constexpr int CELEBRITY_JION_ABILITY_LEVEL = 50;
constexpr int CELEBRITY_ROGUELIKE_MAX_COUNT = 2;
constexpr int CELEBRITY_SHAFT_MASTER_PROGRESS = 100;
constexpr const char* CELEBRITY_SHAFT_MASTER_REWARD = "5:500001:5|5:500002:5|5:500003:5|5:500004:3|5:500005:3";
constexpr int LUCKYWHEEL_CD_REFRESH_SEASON = 1;
constexpr int LUCKYWHEEL_PLAY_FREE_TIMES = 1;
constexpr int LUCKYWHEEL_PLAY_MAX_TIMES = 4;
extern const std::string LUCKYWHEEL_PLAY_COST;
constexpr int LUCKYWHEEL_PLAY_CD_SECONDS = 86400;
constexpr int LUCKYWHEEL_MILESTONE_VALUE = 10;
constexpr int XMAS_ONEDAY_LIGHT = 13;
constexpr int XMAS_SHOP_GIFT_ID = 4001;
}  // namespace ConfConst

namespace ConfPvpConst {
// ── shots ──
constexpr double ATTR_STRENGTH_TO_SPEED = 0.5;
constexpr double ATTR_SPIN_TO_BACK_SPIN = 5.0;
constexpr double ATTR_ACCURACY_TO_REDUCE_OFF_CENTER_DEG = 1.0;
constexpr double ATTR_ACCURACY_TO_EASY_CONTROL = 1.0;
constexpr double ATTR_WIND_RESIST_TO_REDUCE_WIND = 1.0;
constexpr double ATTR_CLUB_RATE = 0.8;
constexpr double ATTR_BALL_RATE = 0.2;
constexpr int NORMAL_BALL_ID = 300001;
constexpr double RAND_MAX_WIND_SPEED = 13.0;
constexpr int MATCH_BEGIN_MAX_WAIT_SECONDS = 10;
constexpr int MATCH_STRIKE_MAX_WAIT_SECONDS = 30;
constexpr int MATCH_ROUND_WAIT_SECONDS = 5;
constexpr int MAX_OVER_PAR_STROKES = 6;
constexpr int MAX_STRIKE_STRENGTH_PERCENT = 115;
constexpr double PUTTER_IN_HOLE_MAX_SPEED = 3.0;
constexpr int OVER_STRENGTH_OFF_CENTER_DEG[] = {10, 20};
constexpr int MIN_TEMPERATURE = 10;
constexpr int MAX_TEMPERATURE = 38;

// ── matches and rankings ──
constexpr int MAX_SEARCH_ONLINE_SECONDS = 5;
constexpr int LEADER_RANK_LIMIT = 200;
constexpr int RANK_ACTIVE_DAY = 90;
constexpr int LEADER_RANK_MIN_DRIVE = 10;
constexpr int CONTINUE_WIN_UP_RULE = 3;
constexpr int CONTINUE_LOSE_DOWN_RULE = 3;
constexpr int MATCH_WEEKLY_COURSES[] = {2101, 2102, 2103, 2104};
constexpr int MATCH_WEEKLY_LIMIT = 5;
constexpr int MATCH_BIRDIE_COURSES[] = {2904, 2905, 2906, 2907};
constexpr int MATCH_BIRDIE_CHALLENGE_CD = 43200;
constexpr int MATCH_GREEN_COURSES[] = {2801, 2802, 2803, 2804, 2805, 2806, 2807, 2808, 2809, 2810, 2811, 2812, 2813,
                                       2814, 2815, 2816, 2817, 2818, 2819, 2820, 2821, 2822, 2823, 2824, 2825, 2826,
                                       2827, 2828, 2829, 2830, 2831, 2832, 2833, 2834, 2835, 2836, 2837, 2838, 2839,
                                       2840, 2841, 2842, 2843, 2844, 2845, 2846, 2847, 2848, 2849, 2850, 2851, 2852};

// ── clubs, shop, league pass ──
constexpr int CLUB_STRENGTH_MAX = 350;
constexpr int CLUB_ACCURACY_MAX = 120;
constexpr int CLUB_SPIN_MAX = 120;
constexpr int SHOP_DIAMOND_ITEM_IDS[] = {1, 2, 3, 4, 5, 6};
constexpr int SHOP_GOLD_ITEM_IDS[] = {2001, 2002, 2003, 2004, 2005, 2006};
constexpr int INIT_GOLD = 200;
constexpr int MAX_PUTTER_GUIDE_LINE_PERCENT = 90;
constexpr int BUY_GOODS_LIMIT = 99;
constexpr int BATTLE_PASS_DURATION = 2592000;
constexpr int BATTLE_PASS_POINT_DIAMOND_COST = 60;
}  // namespace ConfPvpConst
