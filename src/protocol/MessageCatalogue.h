// The protocol between client and server: one row for each exchange (a request and its reply), for each push, and for
// each of the player's records. Types, ids, log names, screen blocking and the dispatch on both sides come from these
// rows.
//     Exchange<proto::ChangeNameReq>::kId, ::Reply      PushOf<proto::NotifyMatch1V1End>::kId
#pragma once

#include "protocol/Messages.h"

// ROW(id, base name of request and reply, whether the screen is blocked until the reply arrives)
#define LEAGUE_EXCHANGES(ROW)                                        \
    ROW(ID_TEST, Test, false)                                        \
    ROW(ID_HEART_BEAT, Heartbeat, false)                             \
    ROW(ID_HAVE_READ, HaveRead, false)                               \
    ROW(ID_SET_PUSH_TOKEN, SetPushToken, false)                      \
    ROW(ID_SET_PUSH, SetPush, false)                                 \
    ROW(ID_SET_LANGUAGE, SetLanguage, false)                         \
    ROW(ID_CHANGE_NAME, ChangeName, true)                            \
    ROW(ID_CHANGE_ICON, ChangeIcon, false)                           \
    ROW(ID_CHANGE_COUNTRY, ChangeCountry, false)                     \
    ROW(ID_CHECK_GIFT, CheckGift, true)                              \
    ROW(ID_BUY_SHOP_GOODS, BuyShopGoods, true)                       \
    ROW(ID_OPEN_BOX, OpenBox, true)                                  \
    ROW(ID_BUY_GOODS, BuyGoods, true)                                \
    ROW(ID_OPEN_DEVELOP, OpenDevelop, true)                          \
    ROW(ID_DEVELOP_COMMAND, DevelopCommand, false)                   \
    ROW(ID_LOGIN, Login, false)                                      \
    ROW(ID_GET_ACHV_REWARD, GetAchvReward, true)                     \
    ROW(ID_GET_ACHV_POINT_REWARD, GetAchvPointReward, true)          \
    ROW(ID_UPGRADE_CLUB_STAR, UpgradeClubStar, false)                \
    ROW(ID_GET_CUP_RANK, GetCupRank, false)                          \
    ROW(ID_GET_STAT_RANK, GetStatRank, false)                        \
    ROW(ID_GET_QUEST_REWARD, GetQuestReward, false)                  \
    ROW(ID_CLAIM_BATTLE_PASS_REWARD, ClaimBattlePassReward, true)    \
    ROW(ID_UPGRADE_BATTLE_PASS, UpgradeBattlePass, true)             \
    ROW(ID_MATCH_1V1_START, Match1V1Start, true)                     \
    ROW(ID_MATCH_1V1_CANCEL, Match1V1Cancel, false)                  \
    ROW(ID_MATCH_1V1_GAME_INFO, Match1V1GameInfo, false)             \
    ROW(ID_MATCH_1V1_STRIKE, Match1V1Strike, false)                  \
    ROW(ID_MATCH_1V1_LEVEL_REWARD, Match1V1LevelReward, false)       \
    ROW(ID_MATCH_WEEKLY_START, MatchWeeklyStart, false)              \
    ROW(ID_MATCH_WEEKLY_INFO, MatchWeeklyInfo, false)                \
    ROW(ID_MATCH_WEEKLY_GAME_INFO, MatchWeeklyGameInfo, false)       \
    ROW(ID_MATCH_WEEKLY_STRIKE, MatchWeeklyStrike, false)            \
    ROW(ID_MATCH_WEEKLY_LEVEL_REWARD, MatchWeeklyLevelReward, false) \
    ROW(ID_GET_MATCH_WEEKLY_RANK, GetMatchWeeklyRank, false)         \
    ROW(ID_CONQUEST_COURSE_START, ConquestCourseStart, false)        \
    ROW(ID_CONQUEST_COURSE_GAME_INFO, ConquestCourseGameInfo, false) \
    ROW(ID_CONQUEST_COURSE_STRIKE, ConquestCourseStrike, false)      \
    ROW(ID_CONQUEST_COURSE_REWARD, ConquestCourseReward, false)      \
    ROW(ID_GET_CONQUEST_COURSE_RANK, GetConquestCourseRank, false)   \
    ROW(ID_CONQUEST_COURSE_SPEEDUP, ConquestCourseSpeedup, false)    \
    ROW(ID_MATCH_BIRDIE_START, MatchBirdieStart, false)              \
    ROW(ID_MATCH_BIRDIE_INFO, MatchBirdieInfo, false)                \
    ROW(ID_MATCH_BIRDIE_GAME_INFO, MatchBirdieGameInfo, false)       \
    ROW(ID_MATCH_BIRDIE_STRIKE, MatchBirdieStrike, false)            \
    ROW(ID_GET_MATCH_BIRDIE_RANK, GetMatchBirdieRank, false)         \
    ROW(ID_MATCH_GREEN_START, MatchGreenStart, false)                \
    ROW(ID_MATCH_GREEN_INFO, MatchGreenInfo, false)                  \
    ROW(ID_MATCH_GREEN_GAME_INFO, MatchGreenGameInfo, false)         \
    ROW(ID_MATCH_GREEN_STRIKE, MatchGreenStrike, false)              \
    ROW(ID_MATCH_GREEN_REWARD, MatchGreenReward, false)              \
    ROW(ID_GET_MATCH_GREEN_RANK, GetMatchGreenRank, false)

// ROW(id, message); ID_NOTIFY_KICK_OUT is not listed, as it has no message.
#define LEAGUE_PUSHES(ROW)                                            \
    ROW(ID_NOTIFY_DATA_CHANGE, NotifyDataChange)                      \
    ROW(ID_NOTIFY_MATCH_1V1_START, NotifyMatch1V1Start)               \
    ROW(ID_NOTIFY_MATCH_1V1_CANCEL, NotifyMatch1V1Cancel)             \
    ROW(ID_NOTIFY_MATCH_1V1_STRIKE, NotifyMatch1V1Strike)             \
    ROW(ID_NOTIFY_MATCH_1V1_END, NotifyMatch1V1End)                   \
    ROW(ID_NOTIFY_MATCH_1V1_PLAYOFF, NotifyMatch1V1Playoff)           \
    ROW(ID_NOTIFY_MATCH_WEEKLY_STRIKE, NotifyMatchWeeklyStrike)       \
    ROW(ID_NOTIFY_MATCH_WEEKLY_INFO, NotifyMatchWeeklyInfo)           \
    ROW(ID_NOTIFY_MATCH_WEEKLY_HOLE_END, NotifyMatchWeeklyHoleEnd)    \
    ROW(ID_NOTIFY_MATCH_WEEKLY_END, NotifyMatchWeeklyEnd)             \
    ROW(ID_NOTIFY_CONQUEST_COURSE_STRIKE, NotifyConquestCourseStrike) \
    ROW(ID_NOTIFY_CONQUEST_COURSE_END, NotifyConquestCourseEnd)       \
    ROW(ID_NOTIFY_MATCH_BIRDIE_INFO, NotifyMatchBirdieInfo)           \
    ROW(ID_NOTIFY_MATCH_BIRDIE_STRIKE, NotifyMatchBirdieStrike)       \
    ROW(ID_NOTIFY_MATCH_BIRDIE_END, NotifyMatchBirdieEnd)             \
    ROW(ID_NOTIFY_MATCH_GREEN_INFO, NotifyMatchGreenInfo)             \
    ROW(ID_NOTIFY_MATCH_GREEN_END, NotifyMatchGreenEnd)

// The player's records, in the order in which changes are applied, and the event that tells the screens of a change.
// ROW(field of UpdateData, event)
#define PLAYER_RECORDS(ROW)            \
    ROW(user, RefreshUser)             \
    ROW(role, RefreshRole)             \
    ROW(userdaily, RefreshUserDaily)   \
    ROW(battlepass, RefreshBattlePass) \
    ROW(achvpoint, RefreshAchvPoint)

// ROW(field of UpdateListData and DeleteListData, field that is the key, event)
#define PLAYER_LISTS(ROW)                            \
    ROW(goods, id, RefreshGoods)                     \
    ROW(gift, giftid, RefreshGift)                   \
    ROW(club, id, RefreshClub)                       \
    ROW(ball, id, RefreshBall)                       \
    ROW(achvstats, id, RefreshAchvStats)             \
    ROW(achv, id, RefreshAchv)                       \
    ROW(rolematch1v1, id, RefreshRoleMatch1V1)       \
    ROW(rolematchweekly, id, RefreshRoleMatchWeekly) \
    ROW(rolematchbirdie, id, RefreshRoleMatchBirdie) \
    ROW(rolematchgreen, id, RefreshRoleMatchGreen)   \
    ROW(quest, id, RefreshQuest)                     \
    ROW(conquestcourse, id, RefreshConquestCourse)   \
    ROW(conquestcoursemap, id, RefreshConquestCourse)

// Most sources need only these declarations, so a changed message compiles few of them again. Messages.h says what the
// others include.
namespace com::yorvi::proto {
#define ROW(Id, Name, Masked) \
    class Name##Req;          \
    class Name##Resp;
LEAGUE_EXCHANGES(ROW)
#undef ROW
#define ROW(Id, Name) class Name;
LEAGUE_PUSHES(ROW)
#undef ROW
enum RankType : int;  // both are in GetStatRankReq
enum RankMatchType : int;
enum LoginResp_Lost : int;  // LoginResp::Lost
}  // namespace com::yorvi::proto

template <class Request>
struct Exchange;
template <class Message>
struct PushOf;

#define ROW(Id, Name, Masked)                          \
    template <>                                        \
    struct Exchange<proto::Name##Req> {                \
        using Reply = proto::Name##Resp;               \
        static constexpr proto::MsgId kId = proto::Id; \
    };
LEAGUE_EXCHANGES(ROW)
#undef ROW

#define ROW(Id, Name)                                  \
    template <>                                        \
    struct PushOf<proto::Name> {                       \
        static constexpr proto::MsgId kId = proto::Id; \
    };
LEAGUE_PUSHES(ROW)
#undef ROW

// Returns whether the screen is blocked until the reply arrives. If such a request is repeated quickly, it is dropped.
constexpr bool ShouldBlockScreen(int msgId) {
    if (msgId == proto::ID_DELETE_ACCOUNT) return true;
#define ROW(Id, Name, Masked) \
    if (msgId == proto::Id) return Masked;
    LEAGUE_EXCHANGES(ROW)
#undef ROW
    return false;
}
