// The green challenge: one sloped green a week, ninety seconds to hole out, and a leaderboard that ranks by strokes
// and, if these are equal, by seconds.
#include <proto/proto_match_green.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/economy/Duels.h"
#include "league/economy/Prizes.h"
#include "league/green/GreenChallengeSession.h"
#include "league/green/GreenScore.h"
#include "server/Progress.h"
#include "server/SoloGames.h"
#include "server/Strikes.h"
#include "server/Times.h"

using namespace proto;
using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr std::int64_t kCountdownMs = 4 * kSecond;  // the client's countdown, before the clock starts
constexpr int kGreenTicketId = static_cast<int>(ConfPvpGoodsEnum::MATCH_GREEN_TICKETS);
constexpr int kPutterGuideId = static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE);
// Limits for IsValidStrike. The angle is in millionths of a degree, so its limit is a full circle.
constexpr int kMaxPuttStrength = 100'000'000, kMaxPuttAngleMicrodegrees = 360'000'000;

bool IsPlayersPutter(const Player& player, int clubId) {
    const auto* const club = ConfTable<ConfPvpClub>().GetByID(clubId);
    // An unknown club gives false, so Strike can look up the club with GetOrThrow once this has
    // passed.
    return club && club->Type == ConfPvpClubTypeEnum::PUTTER && PlayerRecords::HasClub(player.lists, clubId);
}
bool HasPutter(const Player& player) {
    // Start asks this before it takes a ticket, because a player without a putter could not make a
    // single valid stroke.
    return std::ranges::any_of(ConfTable<ConfPvpClub>().GetList(),
                               [&](const auto& club) { return IsPlayersPutter(player, club.Id); });
}

// Numbers are saved as rounded thousandths: 1.234 becomes 1234.
int InThousandths(double number) { return static_cast<int>(std::lround(number * 1000)); }

// The result of a computer golfer: the best of up to five rounds. About a third of all golfers hole their first putt,
// so two strokes lead to the middle of the leaderboard.
double SimulateGreenResult(const ConfPvpMatch1vs1Npc& golfer, RandomSource& random) {
    constexpr std::int64_t kMaxStrokes = 4;  // there is no time for more
    const double skill = Duels::ComputerGolferStrength(golfer.Trophy).skill / 100.0;
    // Full skill (1.0) gives a chance of 0.45 for the first putt and 0.85 for later ones; skill
    // 0.5 gives about 0.11 and 0.6.
    const double firstPuttChance = 0.45 * skill * skill, laterPuttChance = 0.35 + skill / 2;
    double bestResult = -1e18;
    for (std::int64_t rounds = random.Range(1, 6); rounds > 0; --rounds) {
        GreenScore::Score score;
        do {
            ++score.strokes;
            // A stroke takes 6 to 25 seconds at skill 0 and 6 to about 15 at skill 1.
            score.seconds += std::lround(6 + 19 * random.NextFraction() * (1 - skill / 2));
        } while (score.strokes < kMaxStrokes &&
                 random.NextFraction() >= (score.strokes == 1 ? firstPuttChance : laterPuttChance));
        // Scores are encoded so that a larger number is better. The fourth stroke ends a round
        // without another draw, so it counts as holed and each round has a result.
        bestResult = std::max(bestResult, GreenScore::EncodeScore(score));
    }
    return bestResult;
}

// Runs the rounds of the green challenge. Each round is a stored game with one side, whose report
// lists the strokes so far. Start creates or reopens a round, Strike adds strokes, and Finish ends
// it, either from Strike when the ball is in the hole or from UpdateRunningGame when the time is
// up. The player's RoleMatchGreen record per season carries the best result and the state of the
// reward: OfferRewards sets hasreward once the season is past, and ClaimReward sets rewardtime.
class Green : public SoloGames {
public:
    explicit Green(LeagueServer& server) : SoloGames(server, GameKind::Green) {
        server.TheSeasons().OnChange(kind_, [this](Transaction& transaction) {
            // The games come first, so that a round on a replaced course ends before rewards are
            // offered. Only players who are online are handled here; the others get their offers
            // from FillLoginReply.
            for (const auto& game : server_.TheGames().All(kind_)) server_.TheGames().Update(transaction, game);
            for (const auto& player : server_.OnlinePlayers()) {
                OfferRewards(transaction, player);
                NotifyMatchGreenInfo notify;
                FillSeasonInfo(*player, notify.mutable_info());
                transaction.Push(player, notify);
            }
        });
        server.TheRanks().AddComputerGolfers(Leaderboard::Green, [this](int season) {
            const Seasons& seasons = server_.TheSeasons();
            return Ranks::ComputerGolfers{seasons.StartOf(kind_, season), seasons.EndOf(kind_, season),
                                          &SimulateGreenResult};
        });
    }

    RetCode Start(Transaction& transaction, MatchGreenStartResp& reply) {
        auto game = RunningGame(*transaction.Sender());
        // Going back into a running round costs no ticket and adds no time.
        if (game) {
            Open(transaction, game);
        } else {
            const Season season = CurrentSeason();
            const auto* const row = CourseRow(season.courseId);
            // Everything that could prevent play is checked before the ticket is taken, including
            // whether the map loads, which SessionOf tries here.
            if (season.phase != Season::Live || !row || !SessionOf(*row) || !HasPutter(*transaction.Sender()) ||
                PlayerRecords::GetGoodsCount(transaction.Sender()->lists, kGreenTicketId) < 1) {
                return FAIL;
            }
            transaction.Grant({{ConfPvpItemTypeEnum::GOODS, kGreenTicketId, -1}});
            RoleMatchGreen& record = Edit(transaction, transaction.Sender(), season.number);
            record.set_matchcount(record.matchcount() + 1);
            stored::Game scene;
            // The round keeps its own season and course, because the current ones may change while
            // it runs.
            scene.set_season(season.number);
            scene.set_courseid(season.courseId);
            game = Begin(transaction, scene);
        }
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode GetGameInfo(Transaction& transaction, MatchGreenGameInfoResp& reply) {
        // The latest round, even if it is finished, while Start and Strike only accept a running
        // one.
        const auto game = server_.TheGames().FindLatest(*transaction.Sender(), kind_);
        if (!game) return FAIL;
        ResumeGame(transaction, game);
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Strike(Transaction& transaction, const MatchGreenStrikeReq& request, MatchGreenStrikeResp& reply) {
        const auto game = RunningGame(*transaction.Sender());
        // The id keeps a late request for an earlier round from counting in the current one.
        if (!game || game->state.id() != request.vsid()) return FAIL;
        const auto* const row = CourseRow(game->state.courseid());
        GreenChallengeSession* const session = row ? SessionOf(*row) : nullptr;
        // Must pass before the lookups below, which throw if a row is missing.
        if (!session || !IsValidStrike(*transaction.Sender(), game->state, request)) return FAIL;
        const std::int64_t deadline = game->state.sides(0).hitendtime() + BallInPlay::kRequestToleranceMs;
        // What counts is when the stroke would begin, not when the request arrives. If the last
        // ball comes to rest after the deadline, there is no further stroke, even if the client
        // skips the animation and asks earlier.
        if (game->state.starttime() + NextStrokeTime(game->state) >= deadline) return FAIL;

        const int star = std::max(PlayerRecords::GetClubStar(transaction.Sender()->lists, request.clubid()), 1);
        // The session is shared by all players on this course. Club, ball and earlier strokes must
        // therefore be set again before each stroke, or it would continue from someone else's. The
        // attribute rows are numbered by club and star: club 12 with 3 stars is row 1203.
        session->ConfigureClub(ConfTable<ConfPvpClub>().GetOrThrow(request.clubid()),
                               ConfTable<ConfPvpClubAttribute>().GetOrThrow(request.clubid() * 100 + star),
                               ConfTable<ConfPvpBall>().GetOrThrow(request.ballid()));
        session->Restore(&game->state.sides(0).report());
        // The override is cleared as it is read, so it applies to one stroke only. That stroke
        // ignores the aim and strength of the request.
        const bool holesOut = std::exchange(transaction.Sender()->overrides.holesOut, false);
        const GreenShot shot = holesOut ? session->AutomaticShot() : session->Strike(request);

        stored::Game& state = transaction.Change(game);
        // Guides are only counted here; Finish takes them from the player.
        if (request.useputterguide()) state.set_guides(state.guides() + 1);
        // Must be read before the new stroke is added, because NextStrokeTime looks at the last
        // stroke in the report.
        const std::int64_t strokeStart = NextStrokeTime(state);
        StrikeData& strike = *state.mutable_sides(0)->mutable_report()->add_strikes();
        const double scale = session->Map().pixelPerMeter;
        strike.set_e(strokeStart);
        // `e` and `ee` are the start and end of the roll, in milliseconds since the start of the
        // round.
        strike.set_ee(strokeStart + std::llround(shot.Duration() * kSecond));
        strike.set_v(std::max(InThousandths(shot.Samples.front().Speed), 1));  // 0 would mean that nobody struck
        strike.set_a(request.angle() / 1000);
        // Positions are saved in thousandths of a map pixel: 2.5 m at 20 pixels per meter are 50
        // pixels, saved as 50000.
        strike.set_x(InThousandths(shot.End().x * scale));
        strike.set_y(InThousandths(shot.End().y * scale));
        strike.set_m(static_cast<int>(shot.InHole ? Ground::HOLE : Ground::GREEN));
        if (!shot.InHole && shot.PassedTooFast) strike.set_error(StrikeData::PUTTER_LARGE);
        *reply.mutable_strike() = strike;
        reply.set_hitendtime(state.sides(0).hitendtime());
        if (shot.InHole) Finish(transaction, game);
        // Also needed after a miss, because the new roll may end later than the clock and so move
        // the time when the round is due to finish.
        server_.TheGames().Update(transaction, game);
        return SUCCESS;
    }

    RetCode ClaimReward(Transaction& transaction, int season, MatchGreenRewardResp& reply) {
        const auto& records = transaction.Sender()->lists.rolematchgreen();
        const auto record = std::ranges::find(records, season, &RoleMatchGreen::season);
        // Needs an offer from OfferRewards that has not been claimed. The time set below makes a
        // second claim fail.
        if (record == records.end() || !record->hasreward() || record->rewardtime()) return FAIL;
        // The place is looked up again now, not saved with the offer.
        const int place = server_.TheRanks().PlaceOf(Leaderboard::Green, season, transaction.Sender()->uid);
        Edit(transaction, transaction.Sender(), season).set_rewardtime(server_.Now());
        transaction.Grant(transaction.Sender(), ParseItems(Prizes::RewardForGreenRank(place, season)),
                          reply.mutable_rewards());
        return SUCCESS;
    }

    RetCode FillRanking(Transaction& transaction, int season, GetMatchGreenRankResp& reply) {
        return SoloGames::FillRanking(Leaderboard::Green, *transaction.Sender(), season, reply);
    }
    void FillSeasonInfo(const Player& player, MatchGreenInfoData* info) {
        SoloGames::FillSeasonInfo(Leaderboard::Green, player, info);
    }

    void FillLoginReply(Transaction& transaction, LoginResp& reply) {
        // Covers the seasons that ended while the player was offline.
        OfferRewards(transaction, transaction.Sender());
        ResumeAtLogin(transaction, &LoginResp::mutable_matchgreen, reply);
    }

private:
    static RoleMatchGreen& Edit(Transaction& transaction, const std::shared_ptr<Player>& player, int season) {
        auto& record = transaction.Edit(player, &UpdateListData::mutable_rolematchgreen,
                                        [=](const auto& candidate) { return candidate.season() == season; });
        // Needed for a record that Edit has just added; for one that was found, it changes
        // nothing.
        record.set_season(season);
        return record;
    }

    static const ConfPvpGreenCourseMap* CourseRow(int courseId) {
        const auto& rows = ConfTable<ConfPvpGreenCourseMap>().GetList();
        const auto row = std::ranges::find(rows, courseId, &ConfPvpGreenCourseMap::CourseId);
        return row == rows.end() ? nullptr : &*row;
    }
    // Null if the map cannot be loaded.
    GreenChallengeSession* SessionOf(const ConfPvpGreenCourseMap& row) {
        // Creates an empty entry for a new course. If the map cannot be loaded, the entry stays
        // null and the next call tries again; a loaded session is kept and reused.
        auto& session = sessions_[row.CourseId];
        const auto* const map = session ? nullptr : server_.Maps().GetMapInfo(row.MapId);
        if (map) session = std::make_unique<GreenChallengeSession>(*map, &row);
        return session.get();
    }

    static bool IsValidStrike(const Player& player, const stored::Game& state, const MatchGreenStrikeReq& request) {
        // A guide is taken only at the end of the round, so the number owned must exceed those
        // already used in it: with 2 owned, the third use is refused.
        return IsPlayersPutter(player, request.clubid()) && request.ballid() == ConfPvpConst::NORMAL_BALL_ID &&
               request.strength() > 0 && request.strength() <= kMaxPuttStrength && request.angle() >= 0 &&
               request.angle() <= kMaxPuttAngleMicrodegrees &&
               (!request.useputterguide() ||
                PlayerRecords::GetGoodsCount(player.lists, kPutterGuideId) > state.guides());
    }
    // When the next stroke begins, in milliseconds since the start. Skipping the animation of a roll saves no time.
    std::int64_t NextStrokeTime(const stored::Game& state) const {
        const auto& strikes = state.sides(0).report().strikes();
        // The latest of three moments. A request 2,000 ms after the start counts from 4,000, the
        // end of the countdown. One at 30,000 while the last ball rolls until 32,500 counts from
        // 32,501.
        return std::max(
            {server_.Now() - state.starttime(), kCountdownMs, strikes.empty() ? 0 : strikes.rbegin()->ee() + 1});
    }

    // ── the clock, which runs on while the player is offline ──
    void Open(Transaction& transaction, const std::shared_ptr<Game>& game) override {
        server_.TheGames().StopOtherGameClocks(transaction, game);
        stored::Game& state = transaction.Change(game);
        auto& side = *state.mutable_sides(0);
        // FindGameToResume picks the game by this time, so a login leads back to the one opened
        // last.
        side.set_opened(server_.Now());
        // Counted from the start of the round and not from now, so that opening it again or later
        // gives no extra time. With a Time of 90, the clock ends 94 seconds after the start.
        if (!side.hitendtime())
            side.set_hitendtime(state.starttime() + kCountdownMs + CourseRow(state.courseid())->Time * kSecond);
        server_.TheGames().Update(transaction, game);
    }
    NextUpdateTime UpdateRunningGame(Transaction& transaction, const std::shared_ptr<Game>& game) override {
        const stored::Game& state = game->state;
        const auto& strikes = state.sides(0).report().strikes();
        const std::int64_t restTime = strikes.empty() ? 0 : state.starttime() + strikes.rbegin()->ee();
        // A ball still rolling when the clock runs out may come to rest before the round is
        // finished. The tolerance is the same as in Strike, so the round does not end while a
        // stroke would still be accepted.
        const std::int64_t finishTime =
            std::max(state.sides(0).hitendtime() + BallInPlay::kRequestToleranceMs, restTime);
        const Season season = CurrentSeason();
        // Only a new course within the same season ends the round at once. A round that outlasts
        // its season may run until its time is up and still counts for that season.
        const bool hasCourseChanged = season.number == state.season() && season.courseId != state.courseid();
        if (finishTime > server_.Now() && !hasCourseChanged) return finishTime;
        Finish(transaction, game);
        // From now on, nothing is due until the finished game need no longer be kept.
        return state.keptuntil();
    }

    void Finish(Transaction& transaction, const std::shared_ptr<Game>& game) {
        const stored::Game& state = game->state;
        const auto& player = game->players[0];
        const auto* const row = CourseRow(state.courseid());
        const bool hasHoledOut = HasHoledOut(state);
        NotifyMatchGreenEnd end;
        end.set_vsid(state.id());
        end.set_courseid(state.courseid());
        end.add_strokes(StrokeCount(state));
        // The course may have left the table since the round began; then par and duration are 0.
        end.add_pars(row ? row->Par : 0);
        // Stands for a round that was not holed out. Otherwise the actual time replaces it below.
        end.set_duration(row ? row->Time : 0);
        if (hasHoledOut) {
            // The time runs from the end of the countdown until the ball drops, rounded up to full
            // seconds: a roll that ends at 25,300 ms gives 21,300 ms and so 22 seconds.
            const std::int64_t time = state.sides(0).report().strikes().rbegin()->ee() - kCountdownMs;
            end.set_duration(static_cast<int>((time + kSecond - 1) / kSecond));
            SaveIfBest(transaction, player, state.season(), end);
        }
        // Limited to what the player still owns, so the count cannot become negative.
        const int usedGuides = std::min(state.guides(), PlayerRecords::GetGoodsCount(player->lists, kPutterGuideId));
        if (usedGuides > 0) transaction.Grant(player, {{ConfPvpItemTypeEnum::GOODS, kPutterGuideId, -usedGuides}});
        RecordFinishedGame(server_, transaction, player, kind_, hasHoledOut);
        End(transaction, game, end);
        // Later, because the place is only known once this result is saved.
        server_.RunAfter(0, [this, player](Transaction& nextTransaction) { OfferRewards(nextTransaction, player); });
    }

    // The best round of the week counts.
    void SaveIfBest(Transaction& transaction, const std::shared_ptr<Player>& player, int season,
                    NotifyMatchGreenEnd& end) {
        Ranks& ranks = server_.TheRanks();
        const double result = GreenScore::EncodeScore({end.strokes(0), end.duration()});
        const int previousPlace = ranks.PlaceOf(Leaderboard::Green, season, player->uid);
        const auto bestResult = ranks.RecordOf(Leaderboard::Green, season, player->uid);
        // Remains the answer if this round is not better than the best one so far.
        end.set_rank(previousPlace);
        // An equal result changes nothing either.
        if (bestResult && result <= *bestResult) return;
        end.set_rank(ranks.FindPlaceForRecord(Leaderboard::Green, season, player->uid, result));
        // Positive when the player climbs: from place 12 to place 8 is 4. A first result has no
        // previous place and leaves the change unset.
        if (previousPlace) end.set_rankchange(previousPlace - end.rank());
        ranks.SaveResult(transaction, Leaderboard::Green, season, player->uid, result);
        RoleMatchGreen& record = Edit(transaction, player, season);
        // OfferRewards takes a record without strokes as a season without a result, so these must
        // be saved along with the result.
        record.set_strokes(end.strokes(0));
        record.set_duration(end.duration());
    }

    // Offers the rewards of past seasons. If a round of such a season is still running, its reward waits, because the
    // round may improve the place.
    void OfferRewards(Transaction& transaction, const std::shared_ptr<Player>& player) {
        transaction.ApplyChanges();
        const auto game = RunningGame(*player);
        // A copy, because Edit changes the player's list during the loop.
        const auto records = player->lists.rolematchgreen();
        for (const RoleMatchGreen& record : records) {
            const int season = record.season();
            // Records already offered or settled are passed over, so this can run at each login,
            // season change and end of a round without offering anything twice.
            if (season >= CurrentSeason().number || record.strokes() < 1 || record.hasreward() || record.rewardtime() ||
                (game && game->state.season() == season)) {
                continue;
            }
            const int place = server_.TheRanks().PlaceOf(Leaderboard::Green, season, player->uid);
            if (place && !Prizes::RewardForGreenRank(place, season).empty()) {
                Edit(transaction, player, season).set_hasreward(1);
            } else {
                // Counts as claimed, because there is no reward.
                Edit(transaction, player, season).set_rewardtime(server_.Now());
            }
        }
    }

    std::map<int, std::unique_ptr<GreenChallengeSession>> sessions_;  // by course
};
}  // namespace

void AddGreen(LeagueServer& server) {
    // The handlers below share ownership of this object and so keep it alive. The callbacks set in
    // its constructor hold only a plain pointer to it and rely on that.
    const auto green = std::make_shared<Green>(server);
    server.On<MatchGreenStartReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return green->Start(transaction, reply); });
    server.On<MatchGreenInfoReq>([=](Transaction& transaction, auto&, auto& reply) {
        green->FillSeasonInfo(*transaction.Sender(), reply.mutable_info());
        return SUCCESS;
    });
    server.On<MatchGreenGameInfoReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return green->GetGameInfo(transaction, reply); });
    server.On<MatchGreenStrikeReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return green->Strike(transaction, request, reply);
    });
    server.On<MatchGreenRewardReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return green->ClaimReward(transaction, request.season(), reply);
    });
    server.On<GetMatchGreenRankReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return green->FillRanking(transaction, request.season(), reply);
    });
    server.OnLogin([=](Transaction& transaction, LoginResp& reply) { green->FillLoginReply(transaction, reply); });
}
