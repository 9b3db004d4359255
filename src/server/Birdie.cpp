// The birdie challenge: five holes, each of which must be birdied before the next one opens.
#include <fmt/ranges.h>

#include <algorithm>
#include <numeric>

#include "core/Text.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/HoleRules.h"
#include "protocol/RankRecords.h"
#include "server/Goals.h"
#include "server/Progress.h"
#include "server/SoloPlay.h"
#include "server/Times.h"

using namespace proto;

namespace {
constexpr double kPasses[] = {0.6, 0.51, 0.43, 0.34, 0.25};  // chance to pass each stage, as the holes were designed
constexpr int kMostCounted = 40;                             // seconds; a longer wait before a stroke counts as this

// One number per stage, joined by ":".
std::vector<int> Numbers(const std::string& text) {
    std::vector<int> numbers;
    if (text.empty()) return numbers;
    for (const std::string& part : Split(text, ":")) numbers.push_back(ParseInt(part));
    return numbers;
}
std::string Added(const std::string& text, int stage, int count) {
    auto numbers = Numbers(text);
    numbers.resize(std::max(numbers.size(), static_cast<std::size_t>(stage)));
    numbers[static_cast<std::size_t>(stage - 1)] += count;
    return fmt::format("{}", fmt::join(numbers, ":"));
}
int Sum(const std::string& text) {
    const auto numbers = Numbers(text);
    return std::accumulate(numbers.begin(), numbers.end(), 0);
}

// The time of play. Long pauses count only in part, as the player may have been away.
int SecondsOf(const Reports::Strikes& strikes) {
    std::int64_t time = 0, last = 0;
    for (const StrikeData& strike : strikes) {
        time += std::min(strike.e() - last, kMostCounted * kSecond) + strike.ee() - strike.e();
        last = strike.ee();
    }
    return static_cast<int>(time / kSecond);
}

double BirdieRival(RandomSource& chance) {
    BirdieRecord record;
    // Tries. A contest has no time for many more, as the player has to wait for twelve hours after each failure.
    const auto most = static_cast<int>(chance.Range(1, 12));
    while (record.tries < most && record.holes < std::ssize(kPasses)) {
        ++record.tries;
        record.seconds += static_cast<int>(chance.Range(25, 90));
        record.holes += chance.Unit() < kPasses[record.holes];
    }
    return record.Pack();
}

class Birdie : public SoloPlay {
public:
    explicit Birdie(LeagueServer& server) : SoloPlay(server, GameKind::Birdie) {
        server.TheSeasons().OnChange(kind_, [this](Turn& turn) {
            for (const auto& game : server_.TheGames().All(kind_)) server_.TheGames().GoOn(turn, game);
            for (const auto& player : server_.Here()) {
                NotifyMatchBirdieInfo notify;
                ShowSeason(*player, notify.mutable_info());
                turn.Push(player, notify);
            }
        });
        server.TheRanks().Invite(Board::Birdie, [this](int season) {
            const Seasons& seasons = server_.TheSeasons();
            return Ranks::Rivals{seasons.StartOf(kind_, season) + kHour, seasons.EndOf(kind_, season),
                                 [](auto&, auto& chance) { return BirdieRival(chance); }};
        });
    }

    RetCode Start(Turn& turn, const MatchBirdieStartReq& request, MatchBirdieStartResp& reply) {
        auto game = Running(*turn.Me());
        if (game && game->state.hole() == request.hole()) {
            Open(turn, game);
        } else {
            const Season season = Now();
            const RoleMatchBirdie record = RecordOf(*turn.Me(), season.number);
            const int ball = request.ballid();
            const bool isOwn = ball != ConfPvpConst::NORMAL_BALL_ID;
            if (season.phase != Season::Live || request.hole() != record.finishhole() + 1 ||
                !RowOf(season.courseId, request.hole()) || server_.Now() < record.nextchallengetime() ||
                (isOwn && PlayerRecords::GetBallCount(turn.Me()->lists, ball) < 1)) {
                return FAIL;
            }
            if (game) BreakOff(turn, game);
            if (isOwn) turn.Grant({{ConfPvpItemTypeEnum::BALL, ball, -1}});
            const auto& row = *RowOf(season.courseId, request.hole());
            kept::Game scene;
            scene.set_season(season.number);
            scene.set_courseid(season.courseId);
            scene.set_hole(request.hole());
            scene.set_ballid(ball);
            scene.set_windspeed(row.WindSpeed * 1000);
            scene.set_windangle(row.WindAngle * 1000);
            scene.set_temp(row.Temp);
            game = Begin(turn, scene);
        }
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Info(Turn& turn, MatchBirdieGameInfoResp& reply) {
        const auto game = server_.TheGames().Of(*turn.Me(), kind_);
        if (!game) return FAIL;
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Places(Turn& turn, int season, GetMatchBirdieRankResp& reply) {
        return SoloGames::Places(Board::Birdie, *turn.Me(), season, reply);
    }
    void ShowSeason(const Player& player, MatchBirdieInfoData* info) {
        SoloGames::ShowSeason(Board::Birdie, player, info);
        // As soon as this season is over, the lobby counts down to the start of the next one.
        if (info->status() == MatchBirdieInfoData::SETTLE)
            info->set_endtime(server_.TheSeasons().StartOf(kind_, info->season() + 1));
    }

    void Login(Turn& turn, LoginResp& reply) {
        if (const auto waiting = Running(*turn.Me())) {
            reply.set_waitingbirdie(waiting->state.id());
            reply.set_waitingbirdieball(waiting->state.ballid());
            reply.set_waitingbirdiehole(waiting->state.hole());
        }
        Resume(turn, &LoginResp::mutable_matchbirdie, reply);
    }

    using SoloPlay::Strike;

private:
    static const ConfPvpBirdieCourseMap* RowOf(int courseId, int hole) {
        return ConfTable<ConfPvpBirdieCourseMap>().GetByIDS({courseId, hole, 0});
    }
    static RoleMatchBirdie RecordOf(const Player& player, int season) {
        for (const auto& record : player.lists.rolematchbirdie()) {
            if (record.season() == season) return record;
        }
        return {};
    }

    // Each stage has its own tee and friction on the map.
    HoleInPlay HoleOf(const kept::Game& state) override {
        const auto* const row = RowOf(state.courseid(), state.hole());
        const auto* const map = row ? server_.Maps().GetMapInfo(row->MapId) : nullptr;
        if (!map) return {};
        const auto own = maps_.try_emplace({state.courseid(), state.hole()}, CreateBirdieOverriddenMapInfo(*map, *row));
        return {&own.first->second, row->Par, row->ClubControlMoveTime, WindOf(state), state.ballid()};
    }
    int MostStrokes(const HoleInPlay& hole) const override { return std::max(hole.par - 1, 1); }
    void TellStrike(Turn& turn, const Game& game, const StrikeData& strike, std::int64_t next) override {
        turn.Push(game.players[0], Told<NotifyMatchBirdieStrike>(game, strike, next));
    }
    bool HasClosed(const kept::Game& state) const override { return IsPast(state); }

    // The season has ended before the game. A special ball that was not struck yet goes back to the player.
    void BreakOff(Turn& turn, const std::shared_ptr<Game>& game) override {
        const int ball = game->state.ballid();
        const bool isStruck = std::ranges::any_of(game->state.sides(0).report().strikes(), &StrikeData::v);
        if (ball != ConfPvpConst::NORMAL_BALL_ID && !isStruck)
            Unclaimed::Pay(turn, game->players[0], {{ConfPvpItemTypeEnum::BALL, ball, 1}});
        const auto* const row = RowOf(game->state.courseid(), game->state.hole());
        End(turn, game, Result(*game, row ? row->Par : 0));
    }
    static NotifyMatchBirdieEnd Result(const Game& game, int par) {
        NotifyMatchBirdieEnd end;
        end.set_vsid(game.state.id());
        end.set_courseid(game.state.courseid());
        end.set_hole(game.state.hole());
        end.set_stroke(Strokes(game.state));
        end.set_par(par);
        return end;
    }

    void Finish(Turn& turn, const std::shared_ptr<Game>& game, const HoleInPlay& hole) override {
        const kept::Game& state = game->state;
        const auto& player = game->players[0];
        const auto& report = state.sides(0).report();
        const bool isPass = IsIn(state);  // a player has only as many strokes as a birdie takes
        NotifyMatchBirdieEnd end = Result(*game, hole.par);
        end.set_ispass(isPass);

        RoleMatchBirdie& record = turn.Edit(player, &UpdateListData::mutable_rolematchbirdie,
                                            [&](const auto& one) { return one.season() == state.season(); });
        record.set_season(state.season());
        record.set_trycount(Added(record.trycount(), state.hole(), 1));
        record.set_trytime(Added(record.trytime(), state.hole(), SecondsOf(report.strikes())));
        if (isPass) {
            record.set_finishhole(state.hole());
            const BirdieRecord result{state.hole(), Sum(record.trycount()), Sum(record.trytime())};
            server_.TheRanks().Keep(turn, Board::Birdie, state.season(), player->uid, result.Pack());
            turn.Grant(player, ReadItems(RowOf(state.courseid(), state.hole())->Reward), end.mutable_rewards());
        } else {
            record.set_nextchallengetime(server_.Now() + ConfPvpConst::MATCH_BIRDIE_CHALLENGE_CD * kSecond);
        }
        HoleOver(server_, turn, player, kind_, *hole.map, hole.par, report);
        MatchOver(server_, turn, player, kind_, isPass);
        End(turn, game, end);
    }

    std::map<std::pair<int, int>, GolfBallistics::MapInfo> maps_;  // by course and stage
};
}  // namespace

void AddBirdie(LeagueServer& server) {
    const auto birdie = std::make_shared<Birdie>(server);
    server.On<MatchBirdieStartReq>(
        [=](Turn& turn, auto& request, auto& reply) { return birdie->Start(turn, request, reply); });
    server.On<MatchBirdieInfoReq>([=](Turn& turn, auto&, auto& reply) {
        birdie->ShowSeason(*turn.Me(), reply.mutable_info());
        return SUCCESS;
    });
    server.On<MatchBirdieGameInfoReq>([=](Turn& turn, auto&, auto& reply) { return birdie->Info(turn, reply); });
    server.On<MatchBirdieStrikeReq>(
        [=](Turn& turn, auto& request, auto& reply) { return birdie->Strike(turn, request, reply); });
    server.On<GetMatchBirdieRankReq>(
        [=](Turn& turn, auto& request, auto& reply) { return birdie->Places(turn, request.season(), reply); });
    server.OnLogin([=](Turn& turn, LoginResp& reply) { birdie->Login(turn, reply); });
}
