// The weekly round: the holes of one course, and a leaderboard on which the best of a player's rounds counts.
#include <algorithm>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "league/economy/Duels.h"
#include "league/economy/Prizes.h"
#include "league/economy/RoundPoints.h"
#include "protocol/RankRecords.h"
#include "protocol/Reports.h"
#include "server/Progress.h"
#include "server/SoloHoleGames.h"
#include "server/Times.h"

using namespace proto;
using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kWeeklyTicket = static_cast<int>(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS);
// Distances to the pin are in ten-thousandths of a metre. kMaxPinDistance also counts when no ball has come to rest on
// the green.
constexpr int kUnitsPerMeter = 10'000, kMaxPinDistance = 300'000;

// How far from the pin the first ball on the green came to rest; 0 if the player holed out from off the green.
int PinDistance(const GolfBallistics::MapInfo& map, const Reports::Strikes& strikes) {
    for (const StrikeData& strike : strikes) {
        const auto ground = static_cast<Ground>(strike.m());
        if (ground == Ground::HOLE) return 0;
        if (ground != Ground::GREEN) continue;
        const double distance = MetersToHole(map, {strike.x(), strike.y(), ground}) * kUnitsPerMeter;
        return std::min(static_cast<int>(std::lround(distance / 1000)) * 1000, kMaxPinDistance);
    }
    return kMaxPinDistance;
}

int Points(int par, const stored::HoleScore& score) {
    return score.strokes() ? BattleUtils::CalculatePinProximityScore(1, par, score.strokes(), score.distance(), 1) : 0;
}

std::vector<const ConfPvpCourseMap*> HolesOf(int courseId) {
    std::vector<const ConfPvpCourseMap*> holes;
    for (int hole = 1;; ++hole) {
        const auto* const row = ConfTable<ConfPvpCourseMap>().GetByIDS({courseId, hole});
        if (!row) return holes;
        holes.push_back(row);
    }
}

// The result of a computer golfer: the best of five rounds.
double SimulateWeeklyResult(int holes, int par, const ConfPvpMatch1vs1Npc& golfer, RandomSource& chance) {
    const auto bell = [&] {
        double sum = -6;
        for (int i = 0; i < 12; ++i) sum += chance.NextFraction();
        return sum;
    };
    const double usual = 0.13 - 0.011 * Duels::ComputerGolferStrength(golfer.Trophy).skill;
    double best = -1e18;
    for (int round = 0; round < 5; ++round) {
        WeeklyRecord record{.strokes = par};
        for (int hole = 0; hole < holes; ++hole) {
            record.strokes += std::max(-2l, std::lround(usual + 0.7 * bell()));
            record.distance += 1000.0 * static_cast<double>(chance.Range(10, 200));
        }
        best = std::max(best, record.Pack());
    }
    return best;
}

class Weekly : public SoloHoleGames {
public:
    explicit Weekly(LeagueServer& server) : SoloHoleGames(server, GameKind::Weekly) {
        server.TheSeasons().OnChange(kind_, [this](Transaction& transaction) {
            for (const auto& game : server_.TheGames().All(kind_)) server_.TheGames().Update(transaction, game);
            for (const auto& player : server_.OnlinePlayers()) {
                NotifyMatchWeeklyInfo notify;
                FillSeasonInfo(*player, notify.mutable_info());
                transaction.Push(player, notify);
            }
        });
        server.TheRanks().AddComputerGolfers(Board::Weekly, [this](int season) {
            const Seasons& seasons = server_.TheSeasons();
            const auto holes = HolesOf(seasons.CourseOf(kind_, season));
            int par = 0;
            for (const auto* const hole : holes) par += hole->Par;
            return Ranks::Rivals{seasons.StartOf(kind_, season), seasons.EndOf(kind_, season),
                                 [count = static_cast<int>(holes.size()), par](auto& golfer, auto& chance) {
                                     return SimulateWeeklyResult(count, par, golfer, chance);
                                 }};
        });
    }

    RetCode Start(Transaction& transaction, MatchWeeklyStartResp& reply) {
        auto game = Running(*transaction.Sender());
        if (game) {
            Open(transaction, game);
        } else {
            const Season season = Now();
            auto record = RecordOf(transaction, season.number);
            const std::int64_t now = server_.Now();
            const int played = now < record.expiredtime() ? record.matchcount() : 0;
            if (season.phase != Season::Live || played >= ConfPvpConst::MATCH_WEEKLY_LIMIT ||
                PlayerRecords::GetGoodsCount(transaction.Sender()->lists, kWeeklyTicket) < 1) {
                return FAIL;
            }
            transaction.Grant({{ConfPvpItemTypeEnum::GOODS, kWeeklyTicket, -1}});
            RoleMatchWeekly& change = Edit(transaction, season.number);
            if (!change.strokes()) change.set_rewardtime(now);  // counts as claimed until a round is finished
            change.set_matchcount(played + 1);
            change.set_expiredtime((now / kDay + 1) * kDay);
            transaction.ApplyChanges();
            const auto [wind, temp] = Weather(season.number);
            stored::Game scene;
            scene.set_season(season.number);
            scene.set_courseid(season.courseId);
            scene.set_hole(1);
            scene.set_windspeed(wind / 1000);
            scene.set_windangle(wind % 1000 * 1000);
            scene.set_temp(temp);
            game = Begin(transaction, scene);
        }
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Info(Transaction& transaction, MatchWeeklyGameInfoResp& reply) {
        const auto game = server_.TheGames().Of(*transaction.Sender(), kind_);
        if (!game) return FAIL;
        if (game->state.isbetween()) Open(transaction, game);
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Claim(Transaction& transaction, int season, MatchWeeklyLevelRewardResp& reply) {
        const RoleMatchWeekly record = RecordOf(transaction, season);
        if (record.strokes() < 1 || record.rewardtime() || season >= Now().number) return FAIL;
        const int place = server_.TheRanks().PlaceOf(Board::Weekly, season, transaction.Sender()->uid);
        if (place < 1) return FAIL;
        Edit(transaction, season).set_rewardtime(server_.Now());
        transaction.Grant(transaction.Sender(), ReadItems(Prizes::RewardForWeeklyRank(place, season)),
                          reply.mutable_rewards());
        return SUCCESS;
    }

    RetCode FillRanking(Transaction& transaction, int season, GetMatchWeeklyRankResp& reply) {
        const RetCode code = SoloGames::FillRanking(Board::Weekly, *transaction.Sender(), season, reply);
        // The client's screens look for the player's own row in this list only.
        if (reply.myrank().rank() > Ranks::kMaxShownRows) *reply.add_ranks() = reply.myrank();
        return code;
    }

    void FillSeasonInfo(const Player& player, MatchWeeklyInfoData* info) {
        SoloGames::FillSeasonInfo(Board::Weekly, player, info);
        const auto [wind, temp] = Weather(info->season());
        info->set_wind(wind);
        info->set_temp(temp);
    }

    void Login(Transaction& transaction, LoginResp& reply) {
        FillSeasonInfo(*transaction.Sender(), reply.mutable_matchweekly());
        if (const auto waiting = Running(*transaction.Sender())) reply.set_waitingweekly(waiting->state.id());
        Resume(transaction, &LoginResp::mutable_matchweeklygame, reply);
    }

    using SoloHoleGames::Strike;

private:
    // Returns wind and temperature. The last three digits of the wind are its direction in degrees, the others its
    // speed in thousandths of m/s. The temperature is in degrees Celsius.
    static std::pair<int, int> Weather(int season) {
        RandomSource chance(static_cast<std::uint64_t>(season));
        const auto wind = static_cast<int>(chance.Range(5, 61) * 100'000 + chance.Range(0, 360));
        return {wind, static_cast<int>(chance.Range(ConfPvpConst::MIN_TEMPERATURE, ConfPvpConst::MAX_TEMPERATURE + 1))};
    }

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
                                        [=](const auto& one) { return one.season() == season; });
        record.set_season(season);
        return record;
    }

    HoleInPlay HoleOf(const stored::Game& state) override {
        const auto* const row = ConfTable<ConfPvpCourseMap>().GetByIDS({state.courseid(), state.hole()});
        if (!row) return {};
        return {server_.Maps().GetMapInfo(row->MapId), row->Par, row->ClubControlMoveTime, WindOf(state)};
    }
    void NotifyStrike(Transaction& transaction, const Game& game, const StrikeData& strike,
                      std::int64_t next) override {
        transaction.Push(game.players[0], StrikeNotification<NotifyMatchWeeklyStrike>(game, strike, next));
    }
    bool IsContestClosed(const stored::Game& state) const override {
        return IsSeasonOver(state) || server_.TheSeasons().CourseOf(kind_, state.season()) != state.courseid();
    }

    void Finish(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole) override {
        stored::Game& state = transaction.Change(game);
        const auto& report = state.sides(0).report();
        RecordFinishedHole(server_, transaction, game->players[0], kind_, *hole.map, hole.par, report);
        auto& score = *state.add_holes();
        score.set_strokes(Strokes(state));
        score.set_distance(PinDistance(*hole.map, report.strikes()));

        NotifyMatchWeeklyHoleEnd end;
        end.set_vsid(state.id());
        end.set_hole(state.hole());
        end.set_reason(HasHoledOut(state) ? NotifyMatchWeeklyHoleEnd::IN_HOLE : NotifyMatchWeeklyHoleEnd::MAX_STROKES);
        end.set_courseid(state.courseid());
        FillScores(state, end);
        if (state.hole() < std::ssize(HolesOf(state.courseid()))) {
            state.set_isbetween(true);
            transaction.Push(game->players[0], end);
            return;
        }
        End(transaction, game, end, Result(transaction, game));
    }

    void EndUnfinishedGame(Transaction& transaction, const std::shared_ptr<Game>& game) override {
        NotifyMatchWeeklyEnd end;
        end.set_vsid(game->state.id());
        end.set_courseid(game->state.courseid());
        end.set_rank(server_.TheRanks().PlaceOf(Board::Weekly, game->state.season(), game->players[0]->uid));
        FillScores(game->state, end);
        for (const int score : end.scores()) end.set_score(end.score() + score);
        End(transaction, game, end);
    }

    static void FillScores(const stored::Game& state, auto& end) {
        const auto holes = HolesOf(state.courseid());
        for (std::size_t i = 0; i < holes.size(); ++i) {
            const bool isPlayed = std::cmp_less(i, state.holes_size());
            const auto score = isPlayed ? state.holes(static_cast<int>(i)) : stored::HoleScore();
            end.add_strokes(score.strokes());
            end.add_pars(holes[i]->Par);
            end.add_scores(Points(holes[i]->Par, score));
        }
    }

    // Returns the result of the whole round, and puts it onto the leaderboard if it is the player's best.
    NotifyMatchWeeklyEnd Result(Transaction& transaction, const std::shared_ptr<Game>& game) {
        const stored::Game& state = game->state;
        const auto& player = game->players[0];
        NotifyMatchWeeklyEnd end;
        end.set_vsid(state.id());
        end.set_courseid(state.courseid());
        FillScores(state, end);
        WeeklyRecord round;
        for (const auto& hole : state.holes()) {
            round.strokes += hole.strokes();
            round.distance += hole.distance();
        }
        for (const int score : end.scores()) end.set_score(end.score() + score);

        Ranks& ranks = server_.TheRanks();
        const int before = ranks.PlaceOf(Board::Weekly, state.season(), player->uid);
        const auto best = ranks.RecordOf(Board::Weekly, state.season(), player->uid);
        end.set_rank(before);
        if (!best || round.Pack() > *best) {
            end.set_rank(ranks.PlaceWithRecord(Board::Weekly, state.season(), player->uid, round.Pack()));
            if (before) end.set_rankchange(before - end.rank());
            ranks.SaveResult(transaction, Board::Weekly, state.season(), player->uid, round.Pack());
            RoleMatchWeekly& record = Edit(transaction, player, state.season());
            record.set_strokes(static_cast<int>(round.strokes));
            record.set_score(static_cast<int>(round.distance));
            record.set_duration(static_cast<int>((server_.Now() - state.starttime()) / 1000));
            record.set_rewardtime(0);
        }
        RecordFinishedGame(server_, transaction, player, kind_, true);
        return end;
    }
};
}  // namespace

void AddWeekly(LeagueServer& server) {
    const auto weekly = std::make_shared<Weekly>(server);
    server.On<MatchWeeklyStartReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return weekly->Start(transaction, reply); });
    server.On<MatchWeeklyInfoReq>([=](Transaction& transaction, auto&, auto& reply) {
        weekly->FillSeasonInfo(*transaction.Sender(), reply.mutable_info());
        return SUCCESS;
    });
    server.On<MatchWeeklyGameInfoReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return weekly->Info(transaction, reply); });
    server.On<MatchWeeklyStrikeReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return weekly->Strike(transaction, request, reply);
    });
    server.On<MatchWeeklyLevelRewardReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return weekly->Claim(transaction, request.season(), reply);
    });
    server.On<GetMatchWeeklyRankReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return weekly->FillRanking(transaction, request.season(), reply);
    });
    server.OnLogin([=](Transaction& transaction, LoginResp& reply) { weekly->Login(transaction, reply); });
}
