// The green challenge: one sloped green a week, ninety seconds to hole out, and a board on which strokes come before
// seconds.
#include <algorithm>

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
constexpr std::int64_t kOpening = 4 * kSecond;  // the client's countdown, before the clock starts
constexpr int kGreenTicket = static_cast<int>(ConfPvpGoodsEnum::MATCH_GREEN_TICKETS);
constexpr int kGuide = static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE);
constexpr int kFullStrength = 100'000'000, kFullCircle = 360'000'000;

bool IsOwnPutter(const Player& player, int clubId) {
    const auto* const club = ConfTable<ConfPvpClub>().GetByID(clubId);
    return club && club->Type == static_cast<int>(ConfPvpClubTypeEnum::PUTTER) &&
           PlayerRecords::HasClub(player.lists, clubId);
}
bool HasPutter(const Player& player) {
    return std::ranges::any_of(ConfTable<ConfPvpClub>().GetList(),
                               [&](const auto& club) { return IsOwnPutter(player, club.Id); });
}

int PuttThousandths(double number) { return static_cast<int>(std::lround(number * 1000)); }

// The result of a computer golfer: the best of five rounds.
double GreenRival(const ConfPvpMatch1vs1Npc& golfer, RandomSource& chance) {
    const double skill = Duels::StrengthAt(golfer.Trophy).skill / 100.0;
    const double oneStroke = skill < 0.5 ? 0.31 + 0.42 * skill : 0.52 + 0.76 * (skill - 0.5);
    double best = -1e18;
    for (int round = 0; round < 5; ++round) {
        const std::int64_t strokes = chance.Unit() < oneStroke ? 1 : 2;
        best =
            std::max(best, GreenScore::EncodeScore({strokes, std::lround(6 + 19 * chance.Unit() * (1 - skill / 2))}));
    }
    return best;
}

class Green : public SoloGames {
public:
    explicit Green(LeagueServer& server) : SoloGames(server, GameKind::Green) {
        server.TheSeasons().OnChange(kind_, [this](Turn& turn) {
            for (const auto& game : server_.TheGames().All(kind_)) server_.TheGames().GoOn(turn, game);
            for (const auto& player : server_.Here()) {
                OfferRewards(turn, player);
                NotifyMatchGreenInfo notify;
                ShowSeason(*player, notify.mutable_info());
                turn.Push(player, notify);
            }
        });
        server.TheRanks().Invite(Board::Green, [this](int season) {
            const Seasons& seasons = server_.TheSeasons();
            return Ranks::Rivals{seasons.StartOf(kind_, season), seasons.EndOf(kind_, season), &GreenRival};
        });
    }

    RetCode Start(Turn& turn, MatchGreenStartResp& reply) {
        auto game = Running(*turn.Me());
        if (game) {
            Open(turn, game);
        } else {
            const Season season = Now();
            const auto* const row = RowOf(season.courseId);
            if (season.phase != Season::Live || !row || !SessionOf(*row) || !HasPutter(*turn.Me()) ||
                PlayerRecords::GetGoodsCount(turn.Me()->lists, kGreenTicket) < 1) {
                return FAIL;
            }
            turn.Grant({{ConfPvpItemTypeEnum::GOODS, kGreenTicket, -1}});
            RoleMatchGreen& record = Edit(turn, turn.Me(), season.number);
            record.set_matchcount(record.matchcount() + 1);
            kept::Game scene;
            scene.set_season(season.number);
            scene.set_courseid(season.courseId);
            game = Begin(turn, scene);
        }
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Info(Turn& turn, MatchGreenGameInfoResp& reply) {
        const auto game = server_.TheGames().Of(*turn.Me(), kind_);
        if (!game) return FAIL;
        ComeBack(turn, game);
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Strike(Turn& turn, const MatchGreenStrikeReq& request, MatchGreenStrikeResp& reply) {
        const auto game = Running(*turn.Me());
        if (!game || game->state.id() != request.vsid()) return FAIL;
        const auto* const row = RowOf(game->state.courseid());
        GreenChallengeSession* const session = row ? SessionOf(*row) : nullptr;
        if (!session || !IsSound(*turn.Me(), game->state, request)) return FAIL;
        const std::int64_t end = game->state.sides(0).hitendtime() + BallInPlay::kGrace;
        if (game->state.starttime() + NextStroke(game->state) >= end) return FAIL;

        const int star = std::max(PlayerRecords::GetClubStar(turn.Me()->lists, request.clubid()), 1);
        session->ConfigureClub(ConfTable<ConfPvpClub>().Need(request.clubid()),
                               ConfTable<ConfPvpClubAttribute>().Need(request.clubid() * 100 + star),
                               ConfTable<ConfPvpBall>().Need(request.ballid()));
        session->Restore(&game->state.sides(0).report());
        const bool goesIn = std::exchange(turn.Me()->wishes.in, false);
        const GreenShot shot = goesIn ? session->AutomaticShot() : session->Strike(request);

        kept::Game& state = turn.Change(game);
        if (request.useputterguide()) state.set_guides(state.guides() + 1);
        const std::int64_t begin = NextStroke(state);
        StrikeData& strike = *state.mutable_sides(0)->mutable_report()->add_strikes();
        const double scale = session->Map().pixelPerMeter;
        strike.set_e(begin);
        strike.set_ee(begin + std::llround(shot.Duration() * kSecond));
        strike.set_v(std::max(PuttThousandths(shot.Samples.front().Speed), 1));  // 0 would say that nobody struck
        strike.set_a(request.angle() / 1000);
        strike.set_x(PuttThousandths(shot.End().x * scale));
        strike.set_y(PuttThousandths(shot.End().y * scale));
        strike.set_m(static_cast<int>(shot.InHole ? Ground::HOLE : Ground::GREEN));
        if (!shot.InHole && shot.PassedTooFast) strike.set_error(StrikeData::PUTTER_LARGE);
        *reply.mutable_strike() = strike;
        reply.set_hitendtime(state.sides(0).hitendtime());
        if (shot.InHole) Finish(turn, game);
        server_.TheGames().GoOn(turn, game);
        return SUCCESS;
    }

    RetCode Claim(Turn& turn, int season, MatchGreenRewardResp& reply) {
        const auto& records = turn.Me()->lists.rolematchgreen();
        const auto record = std::ranges::find(records, season, &RoleMatchGreen::season);
        if (record == records.end() || !record->hasreward() || record->rewardtime()) return FAIL;
        const int place = server_.TheRanks().PlaceOf(Board::Green, season, turn.Me()->uid);
        Edit(turn, turn.Me(), season).set_rewardtime(server_.Now());
        turn.Grant(turn.Me(), ReadItems(Prizes::ForGreenRank(place, season)), reply.mutable_rewards());
        return SUCCESS;
    }

    RetCode Places(Turn& turn, int season, GetMatchGreenRankResp& reply) {
        return SoloGames::Places(Board::Green, *turn.Me(), season, reply);
    }
    void ShowSeason(const Player& player, MatchGreenInfoData* info) {
        SoloGames::ShowSeason(Board::Green, player, info);
    }

    void Login(Turn& turn, LoginResp& reply) {
        OfferRewards(turn, turn.Me());
        Resume(turn, &LoginResp::mutable_matchgreen, reply);
    }

private:
    static RoleMatchGreen& Edit(Turn& turn, const std::shared_ptr<Player>& player, int season) {
        auto& record = turn.Edit(player, &UpdateListData::mutable_rolematchgreen,
                                 [=](const auto& one) { return one.season() == season; });
        record.set_season(season);
        return record;
    }

    static const ConfPvpGreenCourseMap* RowOf(int courseId) {
        const auto& rows = ConfTable<ConfPvpGreenCourseMap>().GetList();
        const auto row = std::ranges::find(rows, courseId, &ConfPvpGreenCourseMap::CourseId);
        return row == rows.end() ? nullptr : &*row;
    }
    // Null if the map cannot be loaded.
    GreenChallengeSession* SessionOf(const ConfPvpGreenCourseMap& row) {
        auto& session = sessions_[row.CourseId];
        const auto* const map = session ? nullptr : server_.Maps().GetMapInfo(row.MapId);
        if (map) session = std::make_unique<GreenChallengeSession>(*map, &row);
        return session.get();
    }

    static bool IsSound(const Player& player, const kept::Game& state, const MatchGreenStrikeReq& request) {
        return IsOwnPutter(player, request.clubid()) && request.ballid() == ConfPvpConst::NORMAL_BALL_ID &&
               request.strength() > 0 && request.strength() <= kFullStrength && request.angle() >= 0 &&
               request.angle() <= kFullCircle &&
               (!request.useputterguide() || PlayerRecords::GetGoodsCount(player.lists, kGuide) > state.guides());
    }
    // When the next stroke begins, in milliseconds since the start. Skipping the animation of a roll saves no time.
    std::int64_t NextStroke(const kept::Game& state) const {
        const auto& strikes = state.sides(0).report().strikes();
        return std::max(
            {server_.Now() - state.starttime(), kOpening, strikes.empty() ? 0 : strikes.rbegin()->ee() + 1});
    }

    // ── the clock, which runs on while the player is offline ──
    void Open(Turn& turn, const std::shared_ptr<Game>& game) override {
        kept::Game& state = turn.Change(game);
        auto& side = *state.mutable_sides(0);
        side.set_opened(server_.Now());
        if (!side.hitendtime())
            side.set_hitendtime(state.starttime() + kOpening + RowOf(state.courseid())->Time * kSecond);
        server_.TheGames().GoOn(turn, game);
    }
    std::int64_t Live(Turn& turn, const std::shared_ptr<Game>& game) override {
        const kept::Game& state = game->state;
        const auto& strikes = state.sides(0).report().strikes();
        const std::int64_t rest = strikes.empty() ? 0 : state.starttime() + strikes.rbegin()->ee();
        const std::int64_t due = std::max(state.sides(0).hitendtime() + BallInPlay::kGrace, rest);
        const Season season = Now();
        const bool hasMoved = season.number == state.season() && season.courseId != state.courseid();
        if (due > server_.Now() && !hasMoved) return due;
        Finish(turn, game);
        return state.keptuntil();
    }

    void Finish(Turn& turn, const std::shared_ptr<Game>& game) {
        const kept::Game& state = game->state;
        const auto& player = game->players[0];
        const auto* const row = RowOf(state.courseid());
        const bool isIn = IsIn(state);
        NotifyMatchGreenEnd end;
        end.set_vsid(state.id());
        end.set_courseid(state.courseid());
        end.add_strokes(Strokes(state));
        end.add_pars(row ? row->Par : 0);
        end.set_duration(row ? row->Time : 0);
        if (isIn) {
            const std::int64_t time = state.sides(0).report().strikes().rbegin()->ee() - kOpening;
            end.set_duration(static_cast<int>((time + kSecond - 1) / kSecond));
            Rank(turn, player, state.season(), end);
        }
        const int guides = std::min(state.guides(), PlayerRecords::GetGoodsCount(player->lists, kGuide));
        if (guides > 0) turn.Grant(player, {{ConfPvpItemTypeEnum::GOODS, kGuide, -guides}});
        MatchOver(server_, turn, player, kind_, isIn);
        End(turn, game, end);
        OfferRewards(turn, player);
    }

    // The best round of the week counts.
    void Rank(Turn& turn, const std::shared_ptr<Player>& player, int season, NotifyMatchGreenEnd& end) {
        Ranks& ranks = server_.TheRanks();
        const double result = GreenScore::EncodeScore({end.strokes(0), end.duration()});
        const int before = ranks.PlaceOf(Board::Green, season, player->uid);
        const auto best = ranks.RecordOf(Board::Green, season, player->uid);
        end.set_rank(before);
        if (best && result <= *best) return;
        end.set_rank(ranks.PlaceWith(Board::Green, season, player->uid, result));
        if (before) end.set_rankchange(before - end.rank());
        ranks.Keep(turn, Board::Green, season, player->uid, result);
        RoleMatchGreen& record = Edit(turn, player, season);
        record.set_strokes(end.strokes(0));
        record.set_duration(end.duration());
    }

    // Offers the rewards of past seasons. If a round of such a season is still running, its reward waits, because the
    // round may improve the place.
    void OfferRewards(Turn& turn, const std::shared_ptr<Player>& player) {
        turn.Settle();
        const auto game = Running(*player);
        const auto records = player->lists.rolematchgreen();
        for (const RoleMatchGreen& record : records) {
            const int season = record.season();
            if (season >= Now().number || record.strokes() < 1 || record.hasreward() || record.rewardtime() ||
                (game && game->state.season() == season)) {
                continue;
            }
            const int place = server_.TheRanks().PlaceOf(Board::Green, season, player->uid);
            if (place && !Prizes::ForGreenRank(place, season).empty()) {
                Edit(turn, player, season).set_hasreward(1);
            } else {
                Edit(turn, player, season).set_rewardtime(server_.Now());  // looked at, and nothing to claim
            }
        }
    }

    std::map<int, std::unique_ptr<GreenChallengeSession>> sessions_;  // by course
};
}  // namespace

void AddGreen(LeagueServer& server) {
    const auto green = std::make_shared<Green>(server);
    server.On<MatchGreenStartReq>([=](Turn& turn, auto&, auto& reply) { return green->Start(turn, reply); });
    server.On<MatchGreenInfoReq>([=](Turn& turn, auto&, auto& reply) {
        green->ShowSeason(*turn.Me(), reply.mutable_info());
        return SUCCESS;
    });
    server.On<MatchGreenGameInfoReq>([=](Turn& turn, auto&, auto& reply) { return green->Info(turn, reply); });
    server.On<MatchGreenStrikeReq>(
        [=](Turn& turn, auto& request, auto& reply) { return green->Strike(turn, request, reply); });
    server.On<MatchGreenRewardReq>(
        [=](Turn& turn, auto& request, auto& reply) { return green->Claim(turn, request.season(), reply); });
    server.On<GetMatchGreenRankReq>(
        [=](Turn& turn, auto& request, auto& reply) { return green->Places(turn, request.season(), reply); });
    server.OnLogin([=](Turn& turn, LoginResp& reply) { green->Login(turn, reply); });
}
