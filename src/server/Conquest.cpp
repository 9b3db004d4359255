#include "server/Conquest.h"

#include <algorithm>

#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/HoleRules.h"
#include "league/economy/ConquestRules.h"
#include "league/economy/Duels.h"
#include "protocol/RankRecords.h"
#include "server/Progress.h"
#include "server/SoloHoleGames.h"
#include "server/Times.h"

using namespace proto;

namespace {
constexpr int kSpeedUp = static_cast<int>(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD);
constexpr int kBadge = static_cast<int>(ConfPvpGoodsEnum::CONQUEST_BADGE);

const ConquestCourse& RecordOf(const Player& player, int courseId) {
    const ConquestCourse* found = &ConquestCourse::default_instance();
    for (const auto& record : player.lists.conquestcourse()) {
        if (record.courseid() == courseId && record.id() >= found->id()) found = &record;
    }
    return *found;
}
ConquestCourse& Edit(Transaction& transaction, const std::shared_ptr<Player>& player, int courseId) {
    const std::int64_t id = RecordOf(*player, courseId).id();
    auto& record = transaction.Edit(player, &UpdateListData::mutable_conquestcourse,
                                    [=](const auto& one) { return one.id() == id; });
    record.set_uid(player->uid);
    record.set_courseid(courseId);
    return record;
}

ConquestRules::Travel TravelOf(const ConquestCourse& record) {
    return {record.courseid(), record.hole(), record.turboendtime(), record.originturboendtime()};
}
bool IsOpen(const Player& player, int courseId) {
    return ConquestRules::IsOpen(courseId, [&](int course) { return RecordOf(player, course).hole(); });
}

// The result of a computer golfer: with more cups they have passed more holes, but never all of them.
double SimulateConquestResult(const ConfPvpMatch1vs1Npc& golfer, RandomSource& chance) {
    int all = 0;
    for (const auto* const course : ConquestRules::ShownCourses()) all += course->HoleCount;
    const double part = std::min(golfer.Trophy / Duels::kMaxOpponentCups, 1.0) * (0.6 + 0.35 * chance.NextFraction());
    ConquestRecord record{.holes = std::max<std::int64_t>(1, std::llround(part * all))};
    record.seconds = record.holes * chance.Range(2'000, 20'000);
    return record.Pack();
}

const ConfPvpConquestCourseMap* RowOf(int courseId, int hole) {
    return ConfTable<ConfPvpConquestCourseMap>().GetByIDS({courseId, hole, 0});
}

// Marks a hole as passed, and sends the player on the way to the next one, if there is one.
void Advance(Transaction& transaction, const std::shared_ptr<Player>& player, const ConfPvpConquestCourseMap& row) {
    const std::int64_t now = LeagueServer::Now();
    ConquestCourse& record = Edit(transaction, player, row.CourseId);
    if (!record.starttime()) record.set_starttime(now);
    record.set_hole(row.Hole);
    const bool isLast = ConquestRules::IsConquered(ConfTable<ConfPvpConquestCourse>().Need(row.CourseId), row.Hole);
    const std::int64_t arrival = isLast ? 0 : now + row.CdTime * kSecond;
    record.set_turboendtime(arrival);
    record.set_originturboendtime(arrival);
    if (isLast) record.set_endtime(now);
    transaction.ApplyChanges();
}

void Rank(LeagueServer& server, Transaction& transaction, const Player& player) {
    const std::int64_t now = LeagueServer::Now();
    ConquestRecord result;
    std::int64_t start = now;
    for (const auto* const course : ConquestRules::ShownCourses()) {
        const auto& held = RecordOf(player, course->Id);
        result.holes += std::clamp(held.hole(), 0, course->HoleCount);
        if (held.starttime()) start = std::min<std::int64_t>(start, held.starttime());
    }
    result.seconds = (now - start) / kSecond;
    server.TheRanks().SaveResult(transaction, Board::Conquest, 0, player.uid, result.Pack());
}

class Conquest : public SoloHoleGames {
public:
    explicit Conquest(LeagueServer& server) : SoloHoleGames(server, GameKind::Conquest) {
        server.TheRanks().AddComputerGolfers(Board::Conquest,
                                             [](int) { return Ranks::Rivals{0, 0, &SimulateConquestResult}; });
    }

    RetCode Start(Transaction& transaction, const ConquestCourseStartReq& request, ConquestCourseStartResp& reply) {
        auto game = Running(*transaction.Sender());
        if (game && game->state.courseid() == request.courseid() && game->state.hole() == request.hole()) {
            Open(transaction, game);
        } else {
            const auto* const course = ConfTable<ConfPvpConquestCourse>().GetByID(request.courseid());
            const auto& record = RecordOf(*transaction.Sender(), request.courseid());
            if (!course || !RowOf(request.courseid(), request.hole()) || !IsOpen(*transaction.Sender(), course->Id))
                return FAIL;
            const bool isNext = request.hole() == record.hole() + 1 &&
                                !ConquestRules::IsTravelling(*course, TravelOf(record), server_.Now());
            if (!ConquestRules::IsConquered(*course, record.hole()) && !isNext) return FAIL;
            // The player has given up this hole for another one, so it does not count.
            if (game) transaction.Change(game).Clear();
            if (!record.starttime()) Edit(transaction, transaction.Sender(), course->Id).set_starttime(server_.Now());
            stored::Game scene;
            scene.set_courseid(course->Id);
            scene.set_hole(request.hole());
            scene.set_windspeed(course->WindSpeed * 1000);
            scene.set_windangle(course->WindAngle * 1000);
            scene.set_temp(course->Temp);
            game = Begin(transaction, scene);
        }
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Info(Transaction& transaction, ConquestCourseGameInfoResp& reply) {
        const auto game = server_.TheGames().Of(*transaction.Sender(), kind_);
        if (!game) return FAIL;
        Show(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode Claim(Transaction& transaction, int courseId, ConquestCourseRewardResp& reply) {
        const auto* const course = ConfTable<ConfPvpConquestCourse>().GetByID(courseId);
        const auto& record = RecordOf(*transaction.Sender(), courseId);
        if (!course || !ConquestRules::IsConquered(*course, record.hole()) || record.rewardtime()) return FAIL;
        Edit(transaction, transaction.Sender(), courseId).set_rewardtime(server_.Now());
        transaction.Grant(course->Reward, reply.mutable_rewards());
        transaction.Grant({{ConfPvpItemTypeEnum::GOODS, kBadge, 1}}, reply.mutable_rewards());
        return SUCCESS;
    }

    RetCode SpeedUpTravel(Transaction& transaction) {
        const std::int64_t now = server_.Now();
        if (PlayerRecords::GetGoodsCount(transaction.Sender()->lists, kSpeedUp) < 1) return FAIL;
        for (const auto* const course : ConquestRules::ShownCourses()) {
            const std::int64_t end = RecordOf(*transaction.Sender(), course->Id).turboendtime();
            if (!ConquestRules::IsTravelling(*course, TravelOf(RecordOf(*transaction.Sender(), course->Id)), now))
                continue;
            const std::int64_t saved = ConfTable<ConfPvpGoods>().Need(kSpeedUp).Param1 * kSecond;
            Edit(transaction, transaction.Sender(), course->Id).set_turboendtime(std::max(end - saved, now));
            transaction.Grant({{ConfPvpItemTypeEnum::GOODS, kSpeedUp, -1}});
            return SUCCESS;
        }
        return FAIL;
    }

    RetCode FillRanking(Transaction& transaction, GetConquestCourseRankResp& reply) {
        Ranks& ranks = server_.TheRanks();
        ranks.Show(Board::Conquest, 0, 1, Ranks::kMaxShownRows, reply.mutable_ranks());
        ranks.FillPlayersRow(Board::Conquest, 0, transaction.Sender()->uid, reply);
        return SUCCESS;
    }

    void Login(Transaction& transaction, LoginResp& reply) {
        if (const auto waiting = Running(*transaction.Sender())) {
            reply.set_waitingconquest(waiting->state.id());
            reply.set_waitingconquestcourse(waiting->state.courseid());
            reply.set_waitingconquesthole(waiting->state.hole());
        }
        Resume(transaction, &LoginResp::mutable_conquestcoursegame, reply);
    }

    using SoloHoleGames::Strike;

private:
    HoleInPlay HoleOf(const stored::Game& state) override {
        const auto* const row = RowOf(state.courseid(), state.hole());
        if (!row) return {};
        return {server_.Maps().GetMapInfo(row->MapId), row->Par, row->ClubControlMoveTime, WindOf(state)};
    }
    void NotifyStrike(Transaction& transaction, const Game& game, const StrikeData& strike,
                      std::int64_t next) override {
        transaction.Push(game.players[0], StrikeNotification<NotifyConquestCourseStrike>(game, strike, next));
    }

    void Finish(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole) override {
        const stored::Game& state = game->state;
        const auto& player = game->players[0];
        const auto& row = *RowOf(state.courseid(), state.hole());
        const auto& report = state.sides(0).report();
        std::vector<ConfPvpGroundTypeEnum> ends;
        for (const StrikeData& strike : report.strikes())
            ends.push_back(static_cast<ConfPvpGroundTypeEnum>(strike.m()));
        const bool isPass = MeetsTarget(row.Pass, row.Par, ends);

        NotifyConquestCourseEnd end;
        end.set_vsid(state.id());
        end.set_courseid(state.courseid());
        end.set_hole(state.hole());
        end.set_stroke(Strokes(state));
        end.set_par(row.Par);
        end.set_ispass(isPass);
        if (isPass && state.hole() == RecordOf(*player, state.courseid()).hole() + 1) {
            Advance(transaction, player, row);
            Rank(server_, transaction, *player);
            transaction.Grant(player, ReadItems(row.Reward), end.mutable_rewards());
        }
        auto& best = transaction.Edit(player, &UpdateListData::mutable_conquestcoursemap, [&](const auto& one) {
            return one.courseid() == state.courseid() && one.hole() == state.hole();
        });
        best.set_uid(player->uid);
        best.set_courseid(state.courseid());
        best.set_hole(state.hole());
        best.set_matchcount(best.matchcount() + 1);
        if (HasHoledOut(state) && (best.strokes() < 1 || Strokes(state) < best.strokes()))
            best.set_strokes(Strokes(state));
        RecordFinishedHole(server_, transaction, player, kind_, *hole.map, hole.par, report);
        RecordFinishedGame(server_, transaction, player, kind_, isPass);
        End(transaction, game, end);
    }
};
}  // namespace

void SetPassedConquestHoles(Transaction& transaction, const std::shared_ptr<Player>& player, int holes) {
    for (const auto* const course : ConquestRules::ShownCourses()) {
        if (ConquestRules::IsConquered(*course, RecordOf(*player, course->Id).hole())) continue;
        ConquestCourse& record = Edit(transaction, player, course->Id);
        record.set_hole(std::clamp(holes, 0, course->HoleCount));
        record.set_turboendtime(0);
        record.set_originturboendtime(0);
        return;
    }
}

void PassAllConquestHoles(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player) {
    for (const auto* const course : ConquestRules::ShownCourses()) {
        for (const auto* const hole : ConquestRules::HolesOf(course->Id)) {
            if (hole->Hole <= RecordOf(*player, course->Id).hole()) continue;
            Advance(transaction, player, *hole);
            transaction.Grant(player, ReadItems(hole->Reward));
        }
    }
    Rank(server, transaction, *player);
}

void AddConquest(LeagueServer& server) {
    const auto conquest = std::make_shared<Conquest>(server);
    server.On<ConquestCourseStartReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return conquest->Start(transaction, request, reply);
    });
    server.On<ConquestCourseGameInfoReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return conquest->Info(transaction, reply); });
    server.On<ConquestCourseStrikeReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return conquest->Strike(transaction, request, reply);
    });
    server.On<ConquestCourseRewardReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return conquest->Claim(transaction, request.courseid(), reply);
    });
    server.On<ConquestCourseSpeedupReq>(
        [=](Transaction& transaction, auto&&...) { return conquest->SpeedUpTravel(transaction); });
    server.On<GetConquestCourseRankReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return conquest->FillRanking(transaction, reply); });
    server.OnLogin([=](Transaction& transaction, LoginResp& reply) { conquest->Login(transaction, reply); });
}
