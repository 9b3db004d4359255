// The birdie challenge: five holes, each of which must be birdied before the next one opens.
#include <fmt/ranges.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>
#include <numeric>

#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/HoleRules.h"
#include "protocol/RankRecords.h"
#include "server/Goals.h"
#include "server/Progress.h"
#include "server/SoloHoleGames.h"
#include "server/Times.h"

using namespace proto;

namespace {
// A computer golfer's chance to pass each stage. The holes were designed for these values.
constexpr double kStagePassChances[] = {0.6, 0.51, 0.43, 0.34, 0.25};
constexpr int kMaxCountedWaitSeconds = 40;  // a longer wait before a stroke counts as this

// Reads "3:0:1", a number for each stage.
std::vector<int> ParseNumbers(const std::string& text) {
    std::vector<int> numbers;
    // A record without any tries has an empty text, which gives no numbers and thus a sum of 0.
    if (text.empty()) return numbers;
    for (const std::string& part : Split(text, ":")) numbers.push_back(ParseInt(part));
    return numbers;
}
// Returns the text with one stage's number increased. Stages count from 1, and missing ones are
// filled with zeros first: "3:0:1" with stage 5 and count 2 becomes "3:0:1:0:2".
std::string AddToStageCount(const std::string& text, int stage, int count) {
    auto numbers = ParseNumbers(text);
    numbers.resize(std::max(numbers.size(), static_cast<std::size_t>(stage)));
    numbers[static_cast<std::size_t>(stage - 1)] += count;
    return fmt::format("{}", fmt::join(numbers, ":"));
}
int SumOfStages(const std::string& text) {
    const auto numbers = ParseNumbers(text);
    return std::accumulate(numbers.begin(), numbers.end(), 0);
}

// How many seconds the player took. Long pauses count only in part, as the player may have been away.
int PlayingSeconds(const HoleReport::Strikes& strikes) {
    // Each strike adds the gap between the previous ee and its own e, capped at 40 seconds, and
    // then ee - e in full. With e = 60 s and ee = 70 s, the first strike adds 40 + 10; a second
    // one with 75 s and 80 s adds 5 + 5, which makes 60 seconds in all. The first gap counts from
    // 0.
    std::int64_t time = 0, lastEnd = 0;
    for (const StrikeData& strike : strikes) {
        time += std::min(strike.e() - lastEnd, kMaxCountedWaitSeconds * kSecond) + strike.ee() - strike.e();
        lastEnd = strike.ee();
    }
    return static_cast<int>(time / kSecond);
}

// Plays a whole contest for one computer golfer: each try either passes the next stage or fails,
// until the tries run out or all stages are passed. The result is packed like that of a player, so
// both can be ranked together.
double SimulateBirdieResult(RandomSource& random) {
    BirdieRecord record;
    // The number of tries. A contest has no time for many more, as a player has to wait for twelve hours after each
    // failure.
    const auto maxTries = static_cast<int>(random.Range(1, 12));
    // The number of passed holes is also the index of the next stage's chance, so the loop must
    // end before it reaches the size of the array.
    while (record.tries < maxTries && record.holes < std::ssize(kStagePassChances)) {
        ++record.tries;
        // The leaderboard counts tries before time but shows only the time, so another try always makes it longer.
        record.seconds = 50 * record.tries + static_cast<int>(random.Range(-25, 25));
        // The comparison adds 1 for a pass and 0 for a failure. A golfer without a passed hole
        // gets past the first stage if the fraction is below 0.6.
        record.holes += random.NextFraction() < kStagePassChances[record.holes];
    }
    return record.Pack();
}

// Connects the challenge to the shared code for solo games. Start creates a stored game, the
// overrides supply the hole, the stroke limit and the notifications, and FinishHole writes the
// outcome to the player's RoleMatchBirdie record. There is one such record for each season, and it
// decides which stage the player may start next and when.
class Birdie : public SoloHoleGames {
public:
    // The callbacks registered here keep a plain pointer to this object, so it must live as long
    // as the server can call them.
    explicit Birdie(LeagueServer& server) : SoloHoleGames(server, GameKind::Birdie) {
        server.TheSeasons().OnChange(kind_, [this](Transaction& transaction) {
            // Games are updated before the players are notified, so the season information that is
            // sent out describes the state after the change.
            for (const auto& game : server_.TheGames().All(kind_)) server_.TheGames().Update(transaction, game);
            for (const auto& player : server_.OnlinePlayers()) {
                NotifyMatchBirdieInfo notify;
                FillSeasonInfo(*player, notify.mutable_info());
                transaction.Push(player, notify);
            }
        });
        server.TheRanks().AddComputerGolfers(Leaderboard::Birdie, [this](int season) {
            const Seasons& seasons = server_.TheSeasons();
            return Ranks::ComputerGolfers{seasons.StartOf(kind_, season) + kHour, seasons.EndOf(kind_, season),
                                          [](auto&, auto& random) { return SimulateBirdieResult(random); }};
        });
    }

    // Returns to the running game if it is on the requested hole, or else checks the request and
    // begins a new game.
    RetCode Start(Transaction& transaction, const MatchBirdieStartReq& request, MatchBirdieStartResp& reply) {
        auto game = RunningGame(*transaction.Sender());
        // Returning to a game skips the checks and the payment below. A special ball was already
        // taken when the game began and must not be taken twice.
        if (game && game->state.hole() == request.hole()) {
            Open(transaction, game);
        } else {
            const Season season = CurrentSeason();
            const RoleMatchBirdie record = RecordOf(*transaction.Sender(), season.number);
            const int ballId = request.ballid();
            const bool isSpecialBall = ballId != ConfPvpConst::NORMAL_BALL_ID;
            // All conditions are checked before anything changes, so a refused request costs the
            // player nothing. The stages open in order: with finishhole 2, only hole 3 is
            // accepted. A special ball must be in the player's possession.
            if (season.phase != Season::Live || request.hole() != record.finishhole() + 1 ||
                !HoleRow(season.courseId, request.hole()) || server_.Now() < record.nextchallengetime() ||
                (isSpecialBall && PlayerRecords::GetBallCount(transaction.Sender()->lists, ballId) < 1)) {
                return FAIL;
            }
            // A running game on another hole is given up here. If its special ball was not struck
            // yet, the player gets that ball back.
            if (game) EndUnfinishedGame(transaction, game);
            // The ball is paid for at the start rather than at the first stroke, which is why
            // EndUnfinishedGame may have to return it.
            if (isSpecialBall) transaction.Grant({{ConfPvpItemTypeEnum::BALL, ballId, -1}});
            const auto& row = *HoleRow(season.courseId, request.hole());
            stored::Game scene;
            // Season and course are stored with the game, so that it can still be ended and
            // recorded under its own season after the next one has begun.
            scene.set_season(season.number);
            scene.set_courseid(season.courseId);
            scene.set_hole(request.hole());
            scene.set_ballid(ballId);
            // Wind speed and angle are stored in thousandths, so a speed of 2.5 becomes 2500. The
            // temperature is stored unscaled.
            scene.set_windspeed(row.WindSpeed * 1000);
            scene.set_windangle(row.WindAngle * 1000);
            scene.set_temp(row.Temp);
            game = Begin(transaction, scene);
        }
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode GetGameInfo(Transaction& transaction, MatchBirdieGameInfoResp& reply) {
        const auto game = server_.TheGames().FindLatest(*transaction.Sender(), kind_);
        if (!game) return FAIL;
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode FillRanking(Transaction& transaction, int season, GetMatchBirdieRankResp& reply) {
        return SoloGames::FillRanking(Leaderboard::Birdie, *transaction.Sender(), season, reply);
    }
    void FillSeasonInfo(const Player& player, MatchBirdieInfoData* info) {
        // This must come first, because the condition below reads the status and the season that
        // it fills in.
        SoloGames::FillSeasonInfo(Leaderboard::Birdie, player, info);
        // As soon as this season is over, the lobby counts down to the start of the next one.
        if (info->status() == MatchBirdieInfoData::SETTLE)
            info->set_endtime(server_.TheSeasons().StartOf(kind_, info->season() + 1));
    }

    void FillLoginReply(Transaction& transaction, LoginResp& reply) {
        // Without a running game the three fields stay unset.
        if (const auto unfinishedGame = RunningGame(*transaction.Sender())) {
            reply.set_waitingbirdie(unfinishedGame->state.id());
            reply.set_waitingbirdieball(unfinishedGame->state.ballid());
            reply.set_waitingbirdiehole(unfinishedGame->state.hole());
        }
        ResumeAtLogin(transaction, &LoginResp::mutable_matchbirdie, reply);
    }

    using SoloHoleGames::Strike;

private:
    // Returns null if the tables have no row for this course and hole.
    static const ConfPvpBirdieCourseMap* HoleRow(int courseId, int hole) {
        return ConfTable<ConfPvpBirdieCourseMap>().GetByIDS({courseId, hole, 0});
    }
    // Without a record for the season, the result is an empty one. Its finishhole of 0 opens stage
    // 1, and its nextchallengetime of 0 means no waiting.
    static RoleMatchBirdie RecordOf(const Player& player, int season) {
        for (const auto& record : player.lists.rolematchbirdie()) {
            if (record.season() == season) return record;
        }
        return {};
    }

    // Each stage has its own tee and friction on the map.
    HoleInPlay HoleOf(const stored::Game& state) override {
        // If the row or the map is missing, the result is an empty HoleInPlay.
        const auto* const row = HoleRow(state.courseid(), state.hole());
        const auto* const map = row ? server_.Maps().GetMapInfo(row->MapId) : nullptr;
        if (!map) return {};
        // The adapted map is kept because the returned HoleInPlay points to it. Entries of a
        // std::map stay at their address when others are added, so earlier pointers remain valid.
        const auto entry =
            maps_.try_emplace({state.courseid(), state.hole()}, CreateBirdieOverriddenMapInfo(*map, *row));
        return {&entry.first->second, row->Par, row->ClubControlMoveTime, WindOf(state), state.ballid()};
    }
    // One stroke less than par, so a par 4 allows 3 strokes. The lower bound of 1 leaves at least
    // one stroke whatever par the table contains.
    int MaxStrokes(const HoleInPlay& hole) const override { return std::max(hole.par - 1, 1); }
    void NotifyStrike(Transaction& transaction, const Game& game, const StrikeData& strike,
                      std::int64_t nextDeadline) override {
        transaction.Push(game.players[0], StrikeNotification<NotifyMatchBirdieStrike>(game, strike, nextDeadline));
    }
    bool IsContestClosed(const stored::Game& state) const override { return IsSeasonOver(state); }

    // Ends a game whose season is over. A special ball that was not struck yet goes back to the player.
    void EndUnfinishedGame(Transaction& transaction, const std::shared_ptr<Game>& game) override {
        const int ballId = game->state.ballid();
        // One strike with v set is enough for the ball to count as used.
        const bool isStruck = std::ranges::any_of(game->state.sides(0).report().strikes(), &StrikeData::v);
        if (ballId != ConfPvpConst::NORMAL_BALL_ID && !isStruck)
            Unclaimed::GrantAsGift(transaction, game->players[0], {{ConfPvpItemTypeEnum::BALL, ballId, 1}});
        // Even without a row for the hole the game has to end; the message then gives a par of 0.
        const auto* const row = HoleRow(game->state.courseid(), game->state.hole());
        End(transaction, game, EndMessage(*game, row ? row->Par : 0));
    }
    // Fills in what both endings share. The pass flag and the rewards are left at their defaults,
    // so a game that was given up is reported as not passed; FinishHole sets them itself.
    static NotifyMatchBirdieEnd EndMessage(const Game& game, int par) {
        NotifyMatchBirdieEnd end;
        end.set_vsid(game.state.id());
        end.set_courseid(game.state.courseid());
        end.set_hole(game.state.hole());
        end.set_stroke(StrokeCount(game.state));
        end.set_par(par);
        return end;
    }

    void FinishHole(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole) override {
        const stored::Game& state = game->state;
        const auto& player = game->players[0];
        const auto& report = state.sides(0).report();
        const bool hasPassed = HasHoledOut(state);  // players have so few strokes that holing out is always a birdie
        NotifyMatchBirdieEnd end = EndMessage(*game, hole.par);
        end.set_ispass(hasPassed);

        // The record is chosen by the season of the game, which need not be the current one.
        RoleMatchBirdie& record =
            transaction.Edit(player, &UpdateListData::mutable_rolematchbirdie,
                             [&](const auto& candidate) { return candidate.season() == state.season(); });
        // RecordOf finds records by this number, so a new record needs it as well.
        record.set_season(state.season());
        // Tries and time are added for failures as well as passes, so each failure makes a later
        // result worse.
        record.set_trycount(AddToStageCount(record.trycount(), state.hole(), 1));
        record.set_trytime(AddToStageCount(record.trytime(), state.hole(), PlayingSeconds(report.strikes())));
        if (hasPassed) {
            record.set_finishhole(state.hole());
            // The sums must be taken after the additions above, so that they include this try.
            // With trycount "2:1" and trytime "90:40", passing stage 2 gives 2 holes, 3 tries and
            // 130 seconds.
            const BirdieRecord result{state.hole(), SumOfStages(record.trycount()), SumOfStages(record.trytime())};
            server_.TheRanks().SaveResult(transaction, Leaderboard::Birdie, state.season(), player->uid, result.Pack());
            transaction.Grant(player, ParseItems(HoleRow(state.courseid(), state.hole())->Reward),
                              end.mutable_rewards());
        } else {
            // Only a failure starts a waiting time. After a pass, the next stage can be started at
            // once.
            record.set_nextchallengetime(server_.Now() + ConfPvpConst::MATCH_BIRDIE_CHALLENGE_CD * kSecond);
        }
        RecordFinishedHole(server_, transaction, player, kind_, *hole.map, hole.par, report);
        RecordFinishedGame(server_, transaction, player, kind_, hasPassed);
        End(transaction, game, end);
    }

    std::map<std::pair<int, int>, MapInfo> maps_;  // by course and stage
};
}  // namespace

void AddBirdie(LeagueServer& server) {
    // The handlers below each hold a copy of this pointer. They keep the object alive for as long
    // as the server keeps them, which the callbacks from its constructor depend on.
    const auto birdie = std::make_shared<Birdie>(server);
    server.On<MatchBirdieStartReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return birdie->Start(transaction, request, reply);
    });
    server.On<MatchBirdieInfoReq>([=](Transaction& transaction, auto&, auto& reply) {
        birdie->FillSeasonInfo(*transaction.Sender(), reply.mutable_info());
        return SUCCESS;
    });
    server.On<MatchBirdieGameInfoReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return birdie->GetGameInfo(transaction, reply); });
    server.On<MatchBirdieStrikeReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return birdie->Strike(transaction, request, reply);
    });
    server.On<GetMatchBirdieRankReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return birdie->FillRanking(transaction, request.season(), reply);
    });
    server.OnLogin([=](Transaction& transaction, LoginResp& reply) { birdie->FillLoginReply(transaction, reply); });
}
