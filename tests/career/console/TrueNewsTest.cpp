// Plays ten careers: what the messages say about the golfer's rounds must agree with the results.
#include <gmock/gmock.h>

#include <regex>

#include "../sim/Career.h"
#include "career/console/AutoPlayer.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfStory.h"
#include "facade/UIDataManager.h"

namespace {
int Count(const PlayerData& me, MatchDataId counter) { return GetMatchData(me.stats, counter); }

int PlaceInTournament(const BattleResult& result) {
    for (const PlayerData& player : GetPlayerTotalRanks(*result.ScheduleData, 0)) {
        if (IsPlayer(player)) return player.rank;
    }
    return 0;
}

struct Claim {
    const char* pattern;
    bool (*holds)(const PlayerData& me, const BattleResult& result);
};
const Claim kClaims[] = {
    {"[Bb]irdie|red number", [](auto& me, auto&) { return Count(me, MatchDataId::BIRDIE) > 0; }},
    {"[Ee]agle", [](auto& me, auto&) { return Count(me, MatchDataId::EAGLE) > 0; }},
    {"\\bace\\b|Hole in one|One swing|from the tee",
     [](auto& me, auto&) { return Count(me, MatchDataId::HOLE_IN_ONE) > 0; }},
    {"[Tt]he best (card|round)|lowest score|nobody was better|Nobody went round in fewer",
     [](auto& me, auto&) { return me.rank == 1; }},
    {"ten best|among the best|swapped cards",
     [](auto& me, auto& result) {
         return me.rank <= 10 && me.rank * 2 <= static_cast<int>(result.battleData->players.size());
     }},
    {"[Yy]esterday", [](auto& me, auto&) { return me.lastRoundRank > 0 && me.rank > me.lastRoundRank; }},
    {"\\b[Ww]indy?\\b|blew",
     [](auto&, auto& result) { return result.battleData->windSpeed >= ConfConst::STRONG_WIND_SPEED; }},
    {"\\b[Ll]eader|\\bthe lead\\b|Ann leads|\\b[Bb]oard\\b",
     [](auto&, auto& result) { return PlaceInTournament(result) == 1; }},
};
}  // namespace

class News : public testing::TestWithParam<int> {};

TEST_P(News, RoundMessagesAgreeWithTheResults) {
#if defined(__SANITIZE_THREAD__) || defined(__SANITIZE_ADDRESS__)
    GTEST_SKIP() << "takes minutes with a sanitizer, and shows nothing new";
#endif
    std::vector<std::pair<std::regex, const Claim*>> claims;
    for (const Claim& claim : kClaims) claims.emplace_back(std::regex(claim.pattern), &claim);
    Career career(GetParam());
    const WithoutSaves withoutSaves;
    AutoPlayer player(PlayerKind::sensible);
    int checkedClaims = 0;
    for (double cooldownSeconds = 0; player.Next(cooldownSeconds) == GameState::COMMON; player.ManageGolfer()) {
        for (const auto& event : UIDataManager::GetActionResultList<UserChooseResult>(ConfEventEnum::UserChoose)) {
            const auto& story = ConfTable<ConfGameEventUser>().GetOrThrow(event->GameEventUserId);
            const bool isAboutStudents = story.MaxAge < 21;
            EXPECT_TRUE(!isAboutStudents || career.Summary().matchId == ConfMatchEnum::CGL) << story.Name.Text();
        }
        for (const auto& result : UIDataManager::GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
            const PlayerData* me = Player(*result->battleData);
            if (!me) continue;
            for (const MessageBase& message : career.Role().messageList) {
                if (message.MsgType != MessageType::BATTLE_MESSAGE || message.Ctime != result->battleData->date)
                    continue;
                for (const auto& [pattern, claim] : claims) {
                    if (!std::regex_search(message.Message, pattern)) continue;
                    ++checkedClaims;
                    EXPECT_TRUE(claim->holds(*me, *result))
                        << message.Message << " Place " << me->rank << " of the day, " << PlaceInTournament(*result)
                        << " of the event.";
                }
            }
        }
        MainThreadQueue::RunFrame();
    }
    EXPECT_GT(checkedClaims, 500);
}
INSTANTIATE_TEST_SUITE_P(, News, testing::Range(1, 11));
