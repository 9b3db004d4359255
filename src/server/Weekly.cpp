// The weekly round: the holes of one course, and a leaderboard on which the best of a player's rounds counts.
#include <proto/proto_match_weekly.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/economy/Duels.h"
#include "league/economy/Prizes.h"
#include "league/economy/RoundPoints.h"
#include "protocol/HoleReport.h"
#include "protocol/RankRecords.h"
#include "server/Progress.h"
#include "server/SoloHoleGames.h"
#include "server/Times.h"

using namespace proto;
using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kWeeklyTicketId = static_cast<int>(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS);
// Distances to the pin are in ten-thousandths of a metre. kMaxPinDistance also counts when no ball has come to rest on
// the green.
constexpr int kUnitsPerMeter = 10'000, kMaxPinDistance = 300'000;

// How far from the pin the first ball on the green came to rest; 0 if the player holed out from off the green.
int PinDistance(const MapInfo& map, const HoleReport::Strikes& strikes) {
    // Strikes are taken in the order played, and the first one that ends on the green or in the
    // hole decides; later putts don't count.
    for (const StrikeData& strike : strikes) {
        const auto ground = static_cast<Ground>(strike.m());
        if (ground == Ground::HOLE) return 0;
        if (ground != Ground::GREEN) continue;
        const double distance = MetersToHole(map, {strike.x(), strike.y(), ground}) * kUnitsPerMeter;
        // Rounds to whole thousands, which are tenths of a metre, and caps the result at 30 m. A
        // ball at 4.567 m gives 45,670, then 46, then 46,000. One closer than 5 cm rounds down to
        // 0, the same as holing out.
        return std::min(static_cast<int>(std::lround(distance / 1000)) * 1000, kMaxPinDistance);
    }
    return kMaxPinDistance;
}

// A hole without strokes has not been played and brings no points; the score formula is only asked
// about played holes.
int HolePoints(int par, const stored::HoleScore& score) {
    return score.strokes() ? BattleUtils::CalculatePinProximityScore(1, par, score.strokes(), score.distance(), 1) : 0;
}

std::vector<const ConfPvpCourseMap*> HolesOf(int courseId) {
    std::vector<const ConfPvpCourseMap*> holes;
    // Holes are numbered from 1, and the first number without a row ends the course, so a gap in
    // the table would cut off the holes behind it. An unknown course gives an empty list. The
    // pointers refer to the table's own rows.
    for (int hole = 1;; ++hole) {
        const auto* const row = ConfTable<ConfPvpCourseMap>().GetByIDS({courseId, hole});
        if (!row) return holes;
        holes.push_back(row);
    }
}

// The result of a computer golfer: the best of five rounds.
double SimulateWeeklyResult(int holes, int par, const ConfPvpMatch1vs1Npc& golfer, RandomSource& random) {
    // The sum of twelve fractions spread evenly over 0 to 1 has mean 6 and variance 1, so taking 6
    // away gives roughly a normal deviation with mean 0 and spread 1.
    const auto randomDeviation = [&] {
        double sum = -6;
        for (int i = 0; i < 12; ++i) sum += random.NextFraction();
        return sum;
    };
    // Strokes over par expected on one hole: a skill of 30 gives 0.13 - 0.33 = -0.2, so more skill
    // means fewer strokes.
    const double meanOverPar = 0.13 - 0.011 * Duels::ComputerGolferStrength(golfer.Trophy).skill;
    // Starts far below zero so that the first round replaces it; the larger packed record is the
    // better one.
    double bestRecord = -1e18;
    for (int round = 0; round < 5; ++round) {
        // Starts from the par of the whole course, to which each hole then adds only its
        // difference from par.
        WeeklyRecord record{.strokes = par};
        for (int hole = 0; hole < holes; ++hole) {
            // With a mean of -0.2, a deviation of 1.5 gives 0.85 and so one over par, while -4
            // gives -3, which is raised to -2. There is no upper limit.
            record.strokes += std::max(-2l, std::lround(meanOverPar + 0.7 * randomDeviation()));
            // Whole thousands, as PinDistance returns them, so that computer golfers and players
            // are compared in the same steps.
            record.distance += 1000.0 * static_cast<double>(random.Range(10, 200));
        }
        bestRecord = std::max(bestRecord, record.Pack());
    }
    return bestRecord;
}

// Plays one course alone, hole by hole. Start begins or reopens a round, the inherited Strike
// plays it, and FinishHole adds a score for each hole and either leaves the game between two holes
// or has FinishRound rate the whole round. The player's RoleMatchWeekly holds one record per
// season: the best round, the rounds played today and whether the reward is still open.
class Weekly : public SoloHoleGames {
public:
    explicit Weekly(LeagueServer& server) : SoloHoleGames(server, GameKind::Weekly) {
        // When the season changes, the games of this kind are updated first, and then the online
        // players are sent the info of the season that is now current.
        server.TheSeasons().OnChange(kind_, [this](Transaction& transaction) {
            for (const auto& game : server_.TheGames().All(kind_)) server_.TheGames().Update(transaction, game);
            for (const auto& player : server_.OnlinePlayers()) {
                NotifyMatchWeeklyInfo notify;
                FillSeasonInfo(*player, notify.mutable_info());
                transaction.Push(player, notify);
            }
        });
        server.TheRanks().AddComputerGolfers(Leaderboard::Weekly, [this](int season) {
            const Seasons& seasons = server_.TheSeasons();
            const auto holes = HolesOf(seasons.CourseOf(kind_, season));
            int par = 0;
            for (const auto* const hole : holes) par += hole->Par;
            // The inner lambda takes only the number of holes and their total par by value, so it
            // needs neither the list of holes nor this object when it is run.
            return Ranks::ComputerGolfers{seasons.StartOf(kind_, season), seasons.EndOf(kind_, season),
                                          [count = static_cast<int>(holes.size()), par](auto& golfer, auto& random) {
                                              return SimulateWeeklyResult(count, par, golfer, random);
                                          }};
        });
    }

    // A running game is reopened at no cost: the ticket, the daily limit and the season's phase
    // matter only for a new round.
    RetCode Start(Transaction& transaction, MatchWeeklyStartResp& reply) {
        auto game = RunningGame(*transaction.Sender());
        if (game) {
            Open(transaction, game);
        } else {
            const Season season = CurrentSeason();
            auto record = RecordOf(transaction, season.number);
            const std::int64_t now = server_.Now();
            // The stored count holds until `expiredtime`; after that it belongs to an earlier day
            // and counts as 0. A player without a record has 0 there too, and so starts with no
            // rounds.
            const int roundsToday = now < record.expiredtime() ? record.matchcount() : 0;
            // All conditions are checked before anything is changed, so a refusal costs neither a
            // ticket nor a round.
            if (season.phase != Season::Live || roundsToday >= ConfPvpConst::MATCH_WEEKLY_LIMIT ||
                PlayerRecords::GetGoodsCount(transaction.Sender()->lists, kWeeklyTicketId) < 1) {
                return FAIL;
            }
            transaction.Grant({{ConfPvpItemTypeEnum::GOODS, kWeeklyTicketId, -1}});
            RoleMatchWeekly& changedRecord = Edit(transaction, season.number);
            if (!changedRecord.strokes())
                changedRecord.set_rewardtime(now);  // counts as claimed until a round is finished
            changedRecord.set_matchcount(roundsToday + 1);
            // The next multiple of kDay, when the count of rounds lapses: a clock at 2.4 days
            // gives 3 days. A time exactly on the boundary gets a full day.
            changedRecord.set_expiredtime((now / kDay + 1) * kDay);
            transaction.ApplyChanges();
            const auto [wind, temp] = Weather(season.number);
            stored::Game scene;
            scene.set_season(season.number);
            scene.set_courseid(season.courseId);
            scene.set_hole(1);
            // Takes apart the number built by Weather: 2,300,270 becomes a speed of 2,300, which
            // is 2.3 m/s, and a direction of 270, stored as 270,000 in thousandths of a degree.
            scene.set_windspeed(wind / 1000);
            scene.set_windangle(wind % 1000 * 1000);
            scene.set_temp(temp);
            game = Begin(transaction, scene);
        }
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode GetGameInfo(Transaction& transaction, MatchWeeklyGameInfoResp& reply) {
        const auto game = server_.TheGames().FindLatest(*transaction.Sender(), kind_);
        if (!game) return FAIL;
        // FinishHole leaves this mark after every hole but the last. Such a game goes through Open
        // first, so the reply describes the state that Open leaves.
        if (game->state.isbetween()) Open(transaction, game);
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode ClaimReward(Transaction& transaction, int season, MatchWeeklyLevelRewardResp& reply) {
        const RoleMatchWeekly record = RecordOf(transaction, season);
        // Needs a finished round, a reward not yet claimed and a season that is already over,
        // since places can still change in the current one. A season without a record fails at the
        // first test.
        if (record.strokes() < 1 || record.rewardtime() || season >= CurrentSeason().number) return FAIL;
        const int place = server_.TheRanks().PlaceOf(Leaderboard::Weekly, season, transaction.Sender()->uid);
        if (place < 1) return FAIL;
        // A time other than 0 marks the reward as claimed, so a second request fails at the check
        // above.
        Edit(transaction, season).set_rewardtime(server_.Now());
        transaction.Grant(transaction.Sender(), ParseItems(Prizes::RewardForWeeklyRank(place, season)),
                          reply.mutable_rewards());
        return SUCCESS;
    }

    // The own row is added only if its rank lies beyond the rows shown; otherwise it would be
    // listed twice. Without a rank nothing is added.
    RetCode FillRanking(Transaction& transaction, int season, GetMatchWeeklyRankResp& reply) {
        const RetCode code = SoloGames::FillRanking(Leaderboard::Weekly, *transaction.Sender(), season, reply);
        // The client's screens look for the player's own row in this list only.
        if (reply.myrank().rank() > Ranks::kMaxShownRows) *reply.add_ranks() = reply.myrank();
        return code;
    }

    void FillSeasonInfo(const Player& player, MatchWeeklyInfoData* info) {
        SoloGames::FillSeasonInfo(Leaderboard::Weekly, player, info);
        // The season number is read back from `info`, so the general part has to be filled in
        // first.
        const auto [wind, temp] = Weather(info->season());
        info->set_wind(wind);
        info->set_temp(temp);
    }

    void FillLoginReply(Transaction& transaction, LoginResp& reply) {
        FillSeasonInfo(*transaction.Sender(), reply.mutable_matchweekly());
        if (const auto unfinishedGame = RunningGame(*transaction.Sender()))
            reply.set_waitingweekly(unfinishedGame->state.id());
        ResumeAtLogin(transaction, &LoginResp::mutable_matchweeklygame, reply);
    }

    using SoloHoleGames::Strike;

private:
    // Returns wind and temperature. The last three digits of the wind are its direction in degrees, the others its
    // speed in thousandths of m/s. The temperature is in degrees Celsius.
    static std::pair<int, int> Weather(int season) {
        // The season number is the seed, so the weather need not be stored: the season info and
        // each round started in that season get the same values.
        RandomSource random(static_cast<std::uint64_t>(season));
        // A draw of 23 for the speed and 270 for the direction gives 2,300,270. The slowest wind
        // is 0.5 m/s, and speeds go up in steps of 0.1 m/s.
        const auto wind = static_cast<int>(random.Range(5, 61) * 100'000 + random.Range(0, 360));
        return {wind, static_cast<int>(random.Range(ConfPvpConst::MIN_TEMPERATURE, ConfPvpConst::MAX_TEMPERATURE + 1))};
    }

    // Returns a copy, which later edits don't touch. Without a record for the season it is empty,
    // with zeros that callers read as no strokes, no rounds and nothing claimed.
    static RoleMatchWeekly RecordOf(const Transaction& transaction, int season) {
        for (const auto& record : transaction.Sender()->lists.rolematchweekly()) {
            if (record.season() == season) return record;
        }
        return {};
    }
    static RoleMatchWeekly& Edit(Transaction& transaction, int season) {
        return Edit(transaction, transaction.Sender(), season);
    }
    static RoleMatchWeekly& Edit(Transaction& transaction, const std::shared_ptr<Player>& player, int season) {
        auto& record = transaction.Edit(player, &UpdateListData::mutable_rolematchweekly,
                                        [=](const auto& candidate) { return candidate.season() == season; });
        // Changes nothing on a record that was found by its season, and gives a new one the key by
        // which RecordOf finds it later.
        record.set_season(season);
        return record;
    }

    HoleInPlay HoleOf(const stored::Game& state) override {
        const auto* const row = ConfTable<ConfPvpCourseMap>().GetByIDS({state.courseid(), state.hole()});
        // An unknown course or hole gives an empty HoleInPlay.
        if (!row) return {};
        return {server_.Maps().GetMapInfo(row->MapId), row->Par, row->ClubControlMoveTime, WindOf(state)};
    }
    void NotifyStrike(Transaction& transaction, const Game& game, const StrikeData& strike,
                      std::int64_t nextDeadline) override {
        transaction.Push(game.players[0], StrikeNotification<NotifyMatchWeeklyStrike>(game, strike, nextDeadline));
    }
    bool IsContestClosed(const stored::Game& state) const override {
        // The course is stored with the game at its start; if the season has since been given
        // another one, the round no longer counts as part of the contest.
        return IsSeasonOver(state) || server_.TheSeasons().CourseOf(kind_, state.season()) != state.courseid();
    }

    void FinishHole(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole) override {
        stored::Game& state = transaction.Change(game);
        const auto& report = state.sides(0).report();
        RecordFinishedHole(server_, transaction, game->players[0], kind_, *hole.map, hole.par, report);
        // Scores are appended in playing order, so entry 0 belongs to hole 1. FillScores relies on
        // that, and needs this entry in place before it is called below.
        auto& score = *state.add_holes();
        score.set_strokes(StrokeCount(state));
        score.set_distance(PinDistance(*hole.map, report.strikes()));

        NotifyMatchWeeklyHoleEnd end;
        end.set_vsid(state.id());
        end.set_hole(state.hole());
        end.set_reason(HasHoledOut(state) ? NotifyMatchWeeklyHoleEnd::IN_HOLE : NotifyMatchWeeklyHoleEnd::MAX_STROKES);
        end.set_courseid(state.courseid());
        FillScores(state, end);
        // Holes count from 1: on a course of nine, hole 8 still leaves the game between holes, and
        // hole 9 falls through to the end of the round.
        if (state.hole() < std::ssize(HolesOf(state.courseid()))) {
            state.set_isbetween(true);
            transaction.Push(game->players[0], end);
            return;
        }
        End(transaction, game, end, FinishRound(transaction, game));
    }

    // The round is closed without a leaderboard entry: the rank sent is the place the player
    // already has, and holes not played add 0 to the score.
    void EndUnfinishedGame(Transaction& transaction, const std::shared_ptr<Game>& game) override {
        NotifyMatchWeeklyEnd end;
        end.set_vsid(game->state.id());
        end.set_courseid(game->state.courseid());
        end.set_rank(server_.TheRanks().PlaceOf(Leaderboard::Weekly, game->state.season(), game->players[0]->uid));
        FillScores(game->state, end);
        for (const int score : end.scores()) end.set_score(end.score() + score);
        End(transaction, game, end);
    }

    // Adds one entry per hole of the course, played or not, so the three lists keep the same
    // length. After three of nine holes, the last six have 0 strokes and 0 points but their real
    // par.
    static void FillScores(const stored::Game& state, auto& end) {
        const auto holes = HolesOf(state.courseid());
        for (std::size_t i = 0; i < holes.size(); ++i) {
            // Compares the unsigned index with the signed size by value, without converting
            // either.
            const bool isPlayed = std::cmp_less(i, state.holes_size());
            const auto score = isPlayed ? state.holes(static_cast<int>(i)) : stored::HoleScore();
            end.add_strokes(score.strokes());
            end.add_pars(holes[i]->Par);
            end.add_scores(HolePoints(holes[i]->Par, score));
        }
    }

    // Returns the result of the whole round, and puts it onto the leaderboard if it is the player's best.
    NotifyMatchWeeklyEnd FinishRound(Transaction& transaction, const std::shared_ptr<Game>& game) {
        const stored::Game& state = game->state;
        const auto& player = game->players[0];
        NotifyMatchWeeklyEnd end;
        end.set_vsid(state.id());
        end.set_courseid(state.courseid());
        FillScores(state, end);
        // The leaderboard goes by strokes and pin distances; the points summed into `end` are only
        // shown to the player.
        WeeklyRecord roundRecord;
        for (const auto& hole : state.holes()) {
            roundRecord.strokes += hole.strokes();
            roundRecord.distance += hole.distance();
        }
        for (const int score : end.scores()) end.set_score(end.score() + score);

        Ranks& ranks = server_.TheRanks();
        // Place and record are read before SaveResult, so they describe the standing without this
        // round.
        const int previousPlace = ranks.PlaceOf(Leaderboard::Weekly, state.season(), player->uid);
        const auto bestRecord = ranks.RecordOf(Leaderboard::Weekly, state.season(), player->uid);
        end.set_rank(previousPlace);
        // Only a strictly better round replaces the old one; an equal one leaves record, rank and
        // reward state alone.
        if (!bestRecord || roundRecord.Pack() > *bestRecord) {
            end.set_rank(
                ranks.FindPlaceForRecord(Leaderboard::Weekly, state.season(), player->uid, roundRecord.Pack()));
            // Positive for a climb: from place 12 to place 8 gives 4. A player who had no place
            // before gets no change reported.
            if (previousPlace) end.set_rankchange(previousPlace - end.rank());
            ranks.SaveResult(transaction, Leaderboard::Weekly, state.season(), player->uid, roundRecord.Pack());
            RoleMatchWeekly& record = Edit(transaction, player, state.season());
            // The stored record always describes the best round; its `score` field holds the
            // summed pin distance, not the points.
            record.set_strokes(static_cast<int>(roundRecord.strokes));
            record.set_score(static_cast<int>(roundRecord.distance));
            record.set_duration(static_cast<int>((server_.Now() - state.starttime()) / 1000));
            // Opens the reward that Start had marked as claimed; ClaimReward pays it once the
            // season is over.
            record.set_rewardtime(0);
        }
        // Counts each round played to the end, whether or not it was the best.
        RecordFinishedGame(server_, transaction, player, kind_, true);
        return end;
    }
};
}  // namespace

void AddWeekly(LeagueServer& server) {
    // Each handler below holds a copy of this pointer and so keeps the object alive, on which the
    // callbacks registered in the constructor, with their plain `this`, depend too.
    const auto weekly = std::make_shared<Weekly>(server);
    server.On<MatchWeeklyStartReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return weekly->Start(transaction, reply); });
    server.On<MatchWeeklyInfoReq>([=](Transaction& transaction, auto&, auto& reply) {
        weekly->FillSeasonInfo(*transaction.Sender(), reply.mutable_info());
        return SUCCESS;
    });
    server.On<MatchWeeklyGameInfoReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return weekly->GetGameInfo(transaction, reply); });
    server.On<MatchWeeklyStrikeReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return weekly->Strike(transaction, request, reply);
    });
    server.On<MatchWeeklyLevelRewardReq>([=](Transaction& transaction, auto& request, auto& reply) {
        // The season comes from the client; ClaimReward checks it against the player's records and
        // the current season.
        return weekly->ClaimReward(transaction, request.season(), reply);
    });
    server.On<GetMatchWeeklyRankReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return weekly->FillRanking(transaction, request.season(), reply);
    });
    server.OnLogin([=](Transaction& transaction, LoginResp& reply) { weekly->FillLoginReply(transaction, reply); });
}
