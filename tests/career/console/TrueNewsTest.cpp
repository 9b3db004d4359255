// What the game says to golfers must be true when they read it. A claim is a pattern of words, and what must hold for
// whatever a text with these words is about.
#include <gmock/gmock.h>

#include <regex>

#include "../sim/Career.h"
#include "career/console/AutoPlayer.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/MessageManager.h"
#include "career/sim/RoleManager.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfStory.h"
#include "facade/UIDataManager.h"

namespace {
// Pairs patterns with conditions on a Subject. Patterns are independent: a text that matches
// several must meet the condition of each, and a text that matches none passes without being
// counted.
template <class Subject>
class Claims {
public:
    struct Row {
        const char* pattern;
        // A plain function pointer, so conditions can't capture anything. Whatever they need must
        // be in the Subject or in the game's global state.
        bool (*holds)(const Subject&);
    };
    Claims(std::initializer_list<Row> rows) {
        // Compiles each pattern once, because Check runs them on a great many messages.
        for (const Row& row : rows) claims_.emplace_back(std::regex(row.pattern), row.holds);
    }
    void Check(const std::string& text, const Subject& subject) {
        for (const auto& [pattern, holds] : claims_) {
            if (!std::regex_search(text, pattern)) continue;
            ++checkedCount;
            EXPECT_TRUE(holds(subject)) << FastLink::Today().ToString() << ": " << text;
        }
    }
    // Counts matches, not texts. The tests demand a minimum, because patterns that no longer match
    // any text would otherwise pass without checking anything.
    int checkedCount = 0;

private:
    std::vector<std::pair<std::regex, bool (*)(const Subject&)>> claims_;
};

// Holds references only, so it must not outlive the battle result. The tests build it within the
// call of Check.
struct Round {
    const PlayerData& me;
    const BattleResult& result;
};
int Count(const Round& round, MatchDataId counter) { return GetMatchData(round.me.stats, counter); }
// Returns 0 if the golfer isn't in the ranking, so a claim to lead the tournament is then false.
int PlaceInTournament(const Round& round) {
    for (const PlayerData& player : GetPlayerTotalRanks(*round.result.ScheduleData, 0)) {
        if (IsPlayer(player)) return player.rank;
    }
    return 0;
}
Claims<Round> RoundClaims() {
    // Most rows judge the round itself, but claims about the lead or the board go by the whole
    // tournament. "Yesterday" is only right after a fall, such as from rank 2 to rank 5; a
    // lastRoundRank of 0 means that there is nothing to compare with.
    return {
        {"[Bb]irdie|red number", [](auto& round) { return Count(round, MatchDataId::BIRDIE) > 0; }},
        {"[Ee]agle", [](auto& round) { return Count(round, MatchDataId::EAGLE) > 0; }},
        {"\\bace\\b|Hole in one|One swing|from the tee",
         [](auto& round) { return Count(round, MatchDataId::HOLE_IN_ONE) > 0; }},
        {"[Tt]he best (card|round)|lowest score|nobody was better|Nobody went round in fewer",
         [](auto& round) { return round.me.rank == 1; }},
        {"ten best|among the best|swapped cards",
         [](auto& round) {
             // The golfer must be in the first ten and also in the better half of the field. Among
             // 12 players rank 6 passes, as 6 * 2 <= 12, but rank 7 doesn't.
             return round.me.rank <= 10 &&
                    round.me.rank * 2 <= static_cast<int>(round.result.battleData->players.size());
         }},
        {"[Yy]esterday",
         [](auto& round) { return round.me.lastRoundRank > 0 && round.me.rank > round.me.lastRoundRank; }},
        {"[Tt]omorrow", [](auto& round) { return round.result.ScheduleData->state != MatchState::END; }},
        {"\\b[Ww]indy?\\b|blew",
         [](auto& round) { return round.result.battleData->windSpeed >= ConfConst::STRONG_WIND_SPEED; }},
        {"\\b[Ll]eader|\\bthe lead\\b|Ann leads|\\b[Bb]oard\\b",
         [](auto& round) { return PlaceInTournament(round) == 1; }},
    };
}

// Majors and cups open some days before their tournament.
bool IsAboutComingTournament(const std::string& text) {
    // A message has no link to its tournament, so the name of the stage is searched for in the
    // text. `front` needs a season with at least one schedule.
    return std::ranges::any_of(GetPlayingMatches(FastLink::RoleData().matchData), [&](const auto& season) {
        return Cfg(*season).MatchType != ConfMatchTypeEnum::TOUR && text.find(StageName(*season)) != text.npos &&
               season->schedules.front()->startDate > FastLink::Today();
    });
}

// A message on the home page, which may be some days old.
struct FeedMessage {
    const MessageBase& message;
    ConfMatchEnum previousTier;  // the golfer's, before the latest press of Next
};
Claims<FeedMessage> FeedClaims() {
    // "Today" stands in two rows, and both must hold: the message was written today, and it isn't
    // about a tournament that starts later. Energy and form are judged by the golfer's present
    // state, so an old message turns false once they have recovered.
    return {
        {"\\b[Tt]oday\\b|day one", [](auto& feed) { return feed.message.Ctime == FastLink::Today(); }},
        {"\\b[Tt]oday\\b|day one|begins", [](auto& feed) { return !IsAboutComingTournament(feed.message.Message); }},
        {"energy|\\ba rest\\b|recharge", [](auto&) { return !GameLogic::Role().IsEnergyFull(); }},
        {"([Yy]our|better|of) form\\b|“Form”", [](auto&) { return GameLogic::RoleManager::Instance().IsFormLow(); }},
        {"move[sd] up|New badge|on the shelf|New tour|bigger tour",
         [](auto& feed) { return FastLink::RoleMiniData().matchId > feed.previousTier; }},
        // A golfer moves up on the day of qualifying.
        {"is open", [](auto& feed) { return FastLink::RoleMiniData().matchId == feed.previousTier; }},
        {"last season", [](auto&) { return FastLink::RoleMiniData().age == 50; }},
        {"next golfer", [](auto&) { return FastLink::RoleMiniData().isRetire; }},
    };
}

// The golfers and colleges that have won a tournament since this day, or the latest season of a competition.
std::vector<std::string> WinnersSince(const Date& day) {
    // May contain a name more than once, which doesn't matter, as the list is only searched.
    std::vector<std::string> names;
    for (const auto& [competition, seasons] : FastLink::RoleData().matchData.seasons) {
        for (const auto& season : seasons) {
            for (const auto& tournament : season->schedules) {
                // A tournament that ended on `day` itself is left out, which matches the test's
                // choice of messages dated after that day.
                if (tournament->state != MatchState::END || tournament->endDate <= day) continue;
                const auto players = GetPlayerTotalRanks(*tournament, 0);
                const auto teams = GetTeamTotalRanks(*tournament, 0);
                if (!players.empty()) names.push_back(Name(players[0]));
                // Duels have a winner for each pair of colleges, whatever the strokes.
                const bool isDuel = Cfg(*tournament).ScheduleType == ConfScheduleTypeEnum::Match_Play;
                if (!teams.empty() && !isDuel) names.push_back(Name(teams[0]));
            }
            // Winners of a finished season are added whatever the day, because only tournaments
            // are compared with it.
            if (season->state != MatchState::END) continue;
            if (const auto players = GetPlayerRanks(*season); !players.empty()) names.push_back(Name(*players[0]));
            // Competitions between teams may be decided by a bracket, so the team in its first
            // place is added as well.
            for (const TeamData* team : GetTeamRanks(*season)) {
                if (BracketPlace(*team) == 1) names.push_back(Name(*team));
            }
        }
    }
    return names;
}

// A line about the golf world.
struct WorldNews {
    const std::string& text;
    const std::vector<std::string>& winners;
};
Claims<WorldNews> WorldClaims() {
    // A line that announces a win must contain the name of at least one winner. It isn't checked
    // whether this winner belongs to the competition in the text.
    return {{"strokes|winner is|trophy|wins|Champion|first place|takes home|goes to", [](auto& news) {
                 return std::ranges::any_of(news.winners,
                                            [&](auto& name) { return news.text.find(name) != name.npos; });
             }}};
}

// What the coach says in the seasons of a table row.
Claims<ConfTarget> CoachClaims() {
    // The conditions look only at the tier and season of the row, so no career has to be played.
    return {
        {"Welcome|[Ff]irst year", [](auto& target) { return target.MatchSeason == 1; }},
        {"[Ss]econd year", [](auto& target) { return target.MatchSeason == 2; }},
        {"[Ff]ifth year", [](auto& target) { return target.MatchSeason == 5; }},
        {"last year with us",
         [](auto& target) { return target.MatchId == ConfMatchEnum::CGL && target.MatchSeason == 4; }},
        // Golfers can reach the upper tours at any age, so each season there may be their last.
        {"[Nn]ext (year|season)",
         [](auto& target) { return target.MatchId <= ConfMatchEnum::Tier_B && target.MatchSeason > 0; }},
    };
}
}  // namespace

// The parameter is the seed of the career and also selects the kind of player.
class News : public testing::TestWithParam<int> {};

TEST_P(News, IsTrueThroughoutACareer) {
#if defined(__SANITIZE_THREAD__) || defined(__SANITIZE_ADDRESS__)
    GTEST_SKIP() << "takes minutes with a sanitizer, and shows nothing new";
#endif
    auto roundClaims = RoundClaims();
    auto feedClaims = FeedClaims();
    auto worldClaims = WorldClaims();
    Career career(GetParam());
    const WithoutSaves withoutSaves;
    // Seeds 1 to 10 give the kinds 1, 2, 0, 1 and so on, so each of the three values gets at least
    // three careers.
    AutoPlayer player(static_cast<PlayerKind>(GetParam() % 3));
    Date previousDay = FastLink::Today();
    ConfMatchEnum previousTier = career.Summary().matchId;
    // ManageGolfer runs after the body, so messages are checked against the state that golfers see
    // right after Next, before energy or form are restored.
    for (double cooldownSeconds = 0; player.Next(cooldownSeconds) == GameState::COMMON; player.ManageGolfer()) {
        for (const auto& event : UIDataManager::GetActionResultList<UserChooseResult>(ConfEventEnum::UserChoose)) {
            const auto& story = ConfTable<ConfGameEventUser>().GetOrThrow(event->GameEventUserId);
            // A story whose highest age is below 21 is taken to be about students, so it may come
            // up only while the golfer is in college.
            const bool isAboutStudents = story.MaxAge < 21;
            EXPECT_TRUE(!isAboutStudents || career.Summary().matchId == ConfMatchEnum::CGL) << story.Name.Text();
        }
        for (const auto& result : UIDataManager::GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
            const PlayerData* me = Player(*result->battleData);
            // The golfer doesn't take part in this battle, so there is no round to compare with.
            if (!me) continue;
            for (const MessageBase& message : career.Role().messageList) {
                // The date ties a message to its round. Older battle messages are still in the
                // list and would be judged by the wrong result.
                if (message.MsgType == MessageType::BATTLE_MESSAGE && message.Ctime == result->battleData->date)
                    roundClaims.Check(message.Message, {*me, *result});
            }
        }
        for (const MessageBase* message : GameLogic::MessageManager::Instance().GetMainMessageList()) {
            // Battle messages were checked above against their own round; the rest are judged by
            // the day on which they are read.
            if (message->MsgType != MessageType::BATTLE_MESSAGE)
                feedClaims.Check(message->Message, {*message, previousTier});
        }
        // Needs the day before this press of Next, as does the filter below, so previousDay may
        // only move on after both.
        const std::vector<std::string> winners = WinnersSince(previousDay);
        for (const MessageBase& message : career.Role().worldMessageList) {
            if (message.Ctime > previousDay) worldClaims.Check(message.Message, {message.Message, winners});
        }
        previousDay = FastLink::Today();
        previousTier = career.Summary().matchId;
        MainThreadQueue::RunFrame();
    }
    // These minimums apply to each career on its own, not to the ten together.
    EXPECT_GT(roundClaims.checkedCount, 500);
    EXPECT_GT(feedClaims.checkedCount, 100);
    EXPECT_GT(worldClaims.checkedCount, 100);
}
// The end of the range is excluded, so the seeds are 1 to 10.
INSTANTIATE_TEST_SUITE_P(, News, testing::Range(1, 11));

TEST(Coach, SpeaksOfTheRightSeason) {
    const Career career;
    auto claims = CoachClaims();
    for (const ConfTarget& target : ConfTable<ConfTarget>().GetList()) {
        // A row's claims must hold for its greeting and for both outcomes, since they all speak of
        // the same season.
        for (const TextKey& text : {target.Dialogue, target.OnSuccess, target.OnFail})
            claims.Check(text.Text(), target);
        // Golfers on the upper tours also play majors, which don't count.
        if (target.MatchId > ConfMatchEnum::Tier_B)
            EXPECT_THAT(target.TargetTexts.Text(), testing::ContainsRegex("tour|playoffs")) << target.Id;
        // In college, teams win the events, but only the golfer's own place counts.
        if (target.MatchId == ConfMatchEnum::CGL)
            EXPECT_THAT(target.TargetTexts.Text(), testing::Not(testing::ContainsRegex("[Ww]in"))) << target.Id;
    }
    EXPECT_GT(claims.checkedCount, 5);
}
