/*
 * Lets a player work through courses of golf holes one at a time, with a travel time between
 * holes, and ranks players by holes passed and time taken. Start checks progress and begins or
 * reopens a game; when its hole ends, FinishHole judges the strikes and, on a first pass, advances
 * the course record, the leaderboard and the rewards. Progress lives in the player's
 * ConquestCourse records, read through RecordOf and written through EditRecord. PassHole must run
 * before SaveRankingResult, because the ranking is summed from those records. AddConquest connects
 * the requests and the login to one shared Conquest object.
 */
#include "server/Conquest.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "data/conf/ConfPvpEnums.h"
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
constexpr int kSpeedUpCardId = static_cast<int>(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD);
constexpr int kBadgeId = static_cast<int>(ConfPvpGoodsEnum::CONQUEST_BADGE);

// Picks the record with the highest id when a course has several; on equal ids the later one in
// the list wins. Without a record the result is the default instance, so callers read hole 0 and
// zero times instead of testing for null.
const ConquestCourse& RecordOf(const Player& player, int courseId) {
    const ConquestCourse* found = &ConquestCourse::default_instance();
    for (const auto& record : player.lists.conquestcourse()) {
        if (record.courseid() == courseId && record.id() >= found->id()) found = &record;
    }
    return *found;
}
// Edits the same record that RecordOf would return, found again by its id. The uid and course id
// are written each time, so the entry carries them even if the course had no record before.
ConquestCourse& EditRecord(Transaction& transaction, const std::shared_ptr<Player>& player, int courseId) {
    const std::int64_t id = RecordOf(*player, courseId).id();
    auto& record = transaction.Edit(player, &UpdateListData::mutable_conquestcourse,
                                    [=](const auto& candidate) { return candidate.id() == id; });
    record.set_uid(player->uid);
    record.set_courseid(courseId);
    return record;
}

// The initializer is positional: course, passed hole, current arrival time, then the arrival time
// before any speed-up.
ConquestRules::Travel TravelOf(const ConquestCourse& record) {
    return {record.courseid(), record.hole(), record.turboendtime(), record.originturboendtime()};
}
// The rules get a lookup instead of a single number, so they can ask for this player's progress on
// whichever courses they need.
bool IsOpen(const Player& player, int courseId) {
    return ConquestRules::IsOpen(courseId, [&](int course) { return RecordOf(player, course).hole(); });
}

// The result of a computer golfer: with more cups they have passed more holes, but never all of them.
double SimulateConquestResult(const ConfPvpMatch1vs1Npc& golfer, RandomSource& random) {
    // Example with 18 holes in total: a golfer with half of kMaxOpponentCups and a random fraction
    // of 0.5 gets 0.5 * (0.6 + 0.175) = 0.3875, so 6.975 holes, rounded to 7. The minimum of 1
    // keeps golfers without cups from having an empty result. At 2,000 to 20,000 seconds per hole,
    // those 7 holes take 14,000 to 140,000 seconds.
    int allHoles = 0;
    for (const auto* const course : ConquestRules::ShownCourses()) allHoles += course->HoleCount;
    const double passedShare =
        std::min(golfer.Trophy / Duels::kMaxOpponentCups, 1.0) * (0.6 + 0.35 * random.NextFraction());
    ConquestRecord record{.holes = std::max<std::int64_t>(1, std::llround(passedShare * allHoles))};
    record.seconds = record.holes * random.Range(2'000, 20'000);
    return record.Pack();
}

// The table key has three parts, and the last one is 0 for the holes used here. Start and HoleOf
// test the result for null, which stands for a hole that is not configured.
const ConfPvpConquestCourseMap* HoleRow(int courseId, int hole) {
    return ConfTable<ConfPvpConquestCourseMap>().GetByIDS({courseId, hole, 0});
}

// Marks a hole as passed, and sends the player on the way to the next one, if there is one.
void PassHole(Transaction& transaction, const std::shared_ptr<Player>& player, const ConfPvpConquestCourseMap& row) {
    const std::int64_t now = LeagueServer::Now();
    ConquestCourse& record = EditRecord(transaction, player, row.CourseId);
    // Only the first pass sets the start time, since the ranking measures from it. Start normally
    // has set it already, but PassAllConquestHoles comes here without a game.
    if (!record.starttime()) record.set_starttime(now);
    record.set_hole(row.Hole);
    const bool isLast =
        ConquestRules::IsConquered(ConfTable<ConfPvpConquestCourse>().GetOrThrow(row.CourseId), row.Hole);
    // Both times begin equal, for example now plus 600 seconds for a CdTime of 600. A speed-up
    // card later lowers only turboendtime, so originturboendtime still tells the full journey.
    // After the last hole both are 0, because there is nowhere to travel.
    const std::int64_t arrival = isLast ? 0 : now + row.CdTime * kSecond;
    record.set_turboendtime(arrival);
    record.set_originturboendtime(arrival);
    if (isLast) record.set_endtime(now);
    // Callers read the progress again through RecordOf right after this method, so the new hole
    // has to be applied before it returns.
    transaction.ApplyChanges();
}

// Adds up the passed holes of the shown courses and measures the time from the earliest start
// among them until now. With 9 and 4 holes passed, starts at seconds 1000 and 5000, and now at
// 9000, the result is 13 holes in 8000 seconds. Clamping keeps a record from counting more holes
// than its course has. If no course was started, the time is 0.
void SaveRankingResult(LeagueServer& server, Transaction& transaction, const Player& player) {
    const std::int64_t now = LeagueServer::Now();
    ConquestRecord result;
    std::int64_t start = now;
    for (const auto* const course : ConquestRules::ShownCourses()) {
        const auto& record = RecordOf(player, course->Id);
        result.holes += std::clamp(record.hole(), 0, course->HoleCount);
        if (record.starttime()) start = std::min<std::int64_t>(start, record.starttime());
    }
    result.seconds = (now - start) / kSecond;
    server.TheRanks().SaveResult(transaction, Leaderboard::Conquest, 0, player.uid, result.Pack());
}

// SoloHoleGames runs the game itself and calls back through HoleOf, NotifyStrike and FinishHole
// for what is particular to a conquest. The public methods answer the requests that AddConquest
// registers.
class Conquest : public SoloHoleGames {
public:
    explicit Conquest(LeagueServer& server) : SoloHoleGames(server, GameKind::Conquest) {
        server.TheRanks().AddComputerGolfers(Leaderboard::Conquest,
                                             [](int) { return Ranks::ComputerGolfers{0, 0, &SimulateConquestResult}; });
    }

    // Asking for the hole that is already being played reopens that game, so a client can come
    // back to it. Any other hole goes through the checks below and replaces the running game.
    RetCode Start(Transaction& transaction, const ConquestCourseStartReq& request, ConquestCourseStartResp& reply) {
        auto game = RunningGame(*transaction.Sender());
        if (game && game->state.courseid() == request.courseid() && game->state.hole() == request.hole()) {
            Open(transaction, game);
        } else {
            const auto* const course = ConfTable<ConfPvpConquestCourse>().GetByID(request.courseid());
            const auto& record = RecordOf(*transaction.Sender(), request.courseid());
            // The null test of the course must come first, because IsOpen uses its id. These
            // checks and the next one fail before the running game is cleared, so a refused
            // request leaves that game as it was.
            if (!course || !HoleRow(request.courseid(), request.hole()) || !IsOpen(*transaction.Sender(), course->Id))
                return FAIL;
            // With 4 holes passed, only hole 5 counts as next, and only once the journey to it is
            // over. A conquered course has no such limit: each of its configured holes can be
            // played again.
            const bool isNext = request.hole() == record.hole() + 1 &&
                                !ConquestRules::IsTravelling(*course, TravelOf(record), server_.Now());
            if (!ConquestRules::IsConquered(*course, record.hole()) && !isNext) return FAIL;
            // The player has given up this hole for another one, so it does not count.
            if (game) transaction.Change(game).Clear();
            // The first hole started on a course sets its start time, so the ranking time includes
            // the play before the first pass.
            if (!record.starttime())
                EditRecord(transaction, transaction.Sender(), course->Id).set_starttime(server_.Now());
            stored::Game scene;
            scene.set_courseid(course->Id);
            scene.set_hole(request.hole());
            // Wind speed and angle are stored at 1000 times their configured values, so a speed of
            // 3 becomes 3000. The temperature is stored unscaled.
            scene.set_windspeed(course->WindSpeed * 1000);
            scene.set_windangle(course->WindAngle * 1000);
            scene.set_temp(course->Temp);
            game = Begin(transaction, scene);
        }
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode GetGameInfo(Transaction& transaction, ConquestCourseGameInfoResp& reply) {
        const auto game = server_.TheGames().FindLatest(*transaction.Sender(), kind_);
        if (!game) return FAIL;
        FillGameInfo(*game, reply.mutable_info());
        return SUCCESS;
    }

    RetCode ClaimReward(Transaction& transaction, int courseId, ConquestCourseRewardResp& reply) {
        const auto* const course = ConfTable<ConfPvpConquestCourse>().GetByID(courseId);
        const auto& record = RecordOf(*transaction.Sender(), courseId);
        // A reward time other than 0 means that the reward was claimed, which limits it to one
        // claim per course record. An unknown course id fails here too, before the course is used.
        if (!course || !ConquestRules::IsConquered(*course, record.hole()) || record.rewardtime()) return FAIL;
        EditRecord(transaction, transaction.Sender(), courseId).set_rewardtime(server_.Now());
        transaction.Grant(course->Reward, reply.mutable_rewards());
        // The badge comes on top of the configured course reward, and both go into the same reply
        // list.
        transaction.Grant({{ConfPvpItemTypeEnum::GOODS, kBadgeId, 1}}, reply.mutable_rewards());
        return SUCCESS;
    }

    // Uses one card on the first shown course where the player is travelling. If there is no
    // journey to shorten, the request fails and the card is kept.
    RetCode SpeedUpTravel(Transaction& transaction) {
        const std::int64_t now = server_.Now();
        if (PlayerRecords::GetGoodsCount(transaction.Sender()->lists, kSpeedUpCardId) < 1) return FAIL;
        for (const auto* const course : ConquestRules::ShownCourses()) {
            const std::int64_t end = RecordOf(*transaction.Sender(), course->Id).turboendtime();
            if (!ConquestRules::IsTravelling(*course, TravelOf(RecordOf(*transaction.Sender(), course->Id)), now))
                continue;
            const std::int64_t savedTime = ConfTable<ConfPvpGoods>().GetOrThrow(kSpeedUpCardId).Param1 * kSecond;
            // The arrival never moves before now. If a card saves one hour, a journey with two
            // hours left keeps one, and a journey with 30 minutes left ends immediately.
            EditRecord(transaction, transaction.Sender(), course->Id).set_turboendtime(std::max(end - savedTime, now));
            transaction.Grant({{ConfPvpItemTypeEnum::GOODS, kSpeedUpCardId, -1}});
            return SUCCESS;
        }
        return FAIL;
    }

    RetCode FillRanking(Transaction& transaction, GetConquestCourseRankResp& reply) {
        Ranks& ranks = server_.TheRanks();
        ranks.FillRows(Leaderboard::Conquest, 0, 1, Ranks::kMaxShownRows, reply.mutable_ranks());
        ranks.FillPlayerRow(Leaderboard::Conquest, 0, transaction.Sender()->uid, reply);
        return SUCCESS;
    }

    // The waiting fields tell the client which hole was left unfinished. They stay unset when no
    // game is running.
    void FillLoginReply(Transaction& transaction, LoginResp& reply) {
        if (const auto unfinishedGame = RunningGame(*transaction.Sender())) {
            reply.set_waitingconquest(unfinishedGame->state.id());
            reply.set_waitingconquestcourse(unfinishedGame->state.courseid());
            reply.set_waitingconquesthole(unfinishedGame->state.hole());
        }
        ResumeAtLogin(transaction, &LoginResp::mutable_conquestcoursegame, reply);
    }

    using SoloHoleGames::Strike;

private:
    HoleInPlay HoleOf(const stored::Game& state) override {
        const auto* const row = HoleRow(state.courseid(), state.hole());
        // An empty result tells the caller that the stored course and hole have no row in the
        // table.
        if (!row) return {};
        return {server_.Maps().GetMapInfo(row->MapId), row->Par, row->ClubControlMoveTime, WindOf(state)};
    }
    void NotifyStrike(Transaction& transaction, const Game& game, const StrikeData& strike,
                      std::int64_t nextDeadline) override {
        transaction.Push(game.players[0], StrikeNotification<NotifyConquestCourseStrike>(game, strike, nextDeadline));
    }

    // Decides whether the hole was passed, from the ground on which each strike ended, and then
    // updates progress, the record of this hole and the statistics. The play is counted whether or
    // not it was a pass.
    void FinishHole(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole) override {
        const stored::Game& state = game->state;
        const auto& player = game->players[0];
        const auto& row = *HoleRow(state.courseid(), state.hole());
        const auto& report = state.sides(0).report();
        std::vector<ConfPvpGroundTypeEnum> ends;
        for (const StrikeData& strike : report.strikes())
            ends.push_back(static_cast<ConfPvpGroundTypeEnum>(strike.m()));
        const bool hasPassed = MeetsConquestTarget(row.Pass, row.Par, ends);

        NotifyConquestCourseEnd end;
        end.set_vsid(state.id());
        end.set_courseid(state.courseid());
        end.set_hole(state.hole());
        end.set_stroke(StrokeCount(state));
        end.set_par(row.Par);
        end.set_ispass(hasPassed);
        // Only a pass of the hole directly after the recorded one brings progress and a reward.
        // With 9 holes passed, passing hole 3 again still reports a pass but grants nothing and
        // leaves the ranking alone.
        if (hasPassed && state.hole() == RecordOf(*player, state.courseid()).hole() + 1) {
            PassHole(transaction, player, row);
            SaveRankingResult(server_, transaction, *player);
            transaction.Grant(player, ParseItems(row.Reward), end.mutable_rewards());
        }
        // This record belongs to a single hole and is separate from the course progress. The
        // course id and the hole together identify it.
        auto& holeRecord =
            transaction.Edit(player, &UpdateListData::mutable_conquestcoursemap, [&](const auto& candidate) {
                return candidate.courseid() == state.courseid() && candidate.hole() == state.hole();
            });
        holeRecord.set_uid(player->uid);
        holeRecord.set_courseid(state.courseid());
        holeRecord.set_hole(state.hole());
        holeRecord.set_matchcount(holeRecord.matchcount() + 1);
        // Keeps the fewest strokes, and only from plays in which the ball was holed. A value below
        // 1 means that there is no best yet. After a best of 4, a 5 changes nothing and a 3
        // replaces it.
        if (HasHoledOut(state) && (holeRecord.strokes() < 1 || StrokeCount(state) < holeRecord.strokes()))
            holeRecord.set_strokes(StrokeCount(state));
        RecordFinishedHole(server_, transaction, player, kind_, *hole.map, hole.par, report);
        RecordFinishedGame(server_, transaction, player, kind_, hasPassed);
        // Ending the game comes last, because state and report are references into it.
        End(transaction, game, end);
    }
};
}  // namespace

// Changes only the first shown course that is not conquered yet, and nothing if there is none. On
// a course with 9 holes, a count of 12 becomes 9 and a negative count becomes 0. Zero travel times
// mean that the player is not on the way.
void SetPassedHoleCount(Transaction& transaction, const std::shared_ptr<Player>& player, int holeCount) {
    for (const auto* const course : ConquestRules::ShownCourses()) {
        if (ConquestRules::IsConquered(*course, RecordOf(*player, course->Id).hole())) continue;
        ConquestCourse& record = EditRecord(transaction, player, course->Id);
        record.set_hole(std::clamp(holeCount, 0, course->HoleCount));
        record.set_turboendtime(0);
        record.set_originturboendtime(0);
        return;
    }
}

// The progress is read again for each hole, because PassHole has just moved it. This relies on
// HolesOf listing the holes in ascending order: a higher hole first would make the lower ones look
// passed, and their rewards would be skipped. The ranking needs only the final state, so it is
// saved once at the end.
void PassAllConquestHoles(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player) {
    for (const auto* const course : ConquestRules::ShownCourses()) {
        for (const auto* const hole : ConquestRules::HolesOf(course->Id)) {
            if (hole->Hole <= RecordOf(*player, course->Id).hole()) continue;
            PassHole(transaction, player, *hole);
            transaction.Grant(player, ParseItems(hole->Reward));
        }
    }
    SaveRankingResult(server, transaction, *player);
}

// The handlers capture the shared pointer by value, so the Conquest object lives as long as they
// do. Creating it also puts the computer golfers on the leaderboard.
void AddConquest(LeagueServer& server) {
    const auto conquest = std::make_shared<Conquest>(server);
    server.On<ConquestCourseStartReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return conquest->Start(transaction, request, reply);
    });
    server.On<ConquestCourseGameInfoReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return conquest->GetGameInfo(transaction, reply); });
    server.On<ConquestCourseStrikeReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return conquest->Strike(transaction, request, reply);
    });
    server.On<ConquestCourseRewardReq>([=](Transaction& transaction, auto& request, auto& reply) {
        return conquest->ClaimReward(transaction, request.courseid(), reply);
    });
    server.On<ConquestCourseSpeedupReq>(
        [=](Transaction& transaction, auto&&...) { return conquest->SpeedUpTravel(transaction); });
    server.On<GetConquestCourseRankReq>(
        [=](Transaction& transaction, auto&, auto& reply) { return conquest->FillRanking(transaction, reply); });
    server.OnLogin([=](Transaction& transaction, LoginResp& reply) { conquest->FillLoginReply(transaction, reply); });
}
