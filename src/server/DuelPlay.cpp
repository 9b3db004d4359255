/*
 * Runs golf matches between two sides, where a side without a player is a computer golfer. Begin
 * fills in the stored state of the game, and Strike later adds to it and hands it to Update, which
 * decides the match, makes the strokes that are due, pushes news to the players and returns the
 * next moment at which it has to run. Strokes hold their times relative to the start of the match,
 * while deadlines are absolute. A tie leads to a play-off with one stroke per side, and a nonzero
 * keptuntil marks a finished match.
 */
#include "server/DuelPlay.h"

#include <proto/proto_match_1v1.pb.h>

#include <algorithm>
#include <tuple>

#include "core/Numbers.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/AutoGolfer.h"
#include "league/economy/Duels.h"
#include "protocol/HoleReport.h"
#include "server/LeagueServer.h"
#include "server/Progress.h"
#include "server/Times.h"
#include "server/Verdict.h"

using namespace proto;

namespace {
constexpr std::int64_t kTeeArrivalMs = 6 * kSecond;         // from the start until both players stand on the tee
constexpr std::int64_t kPlayoffTeeArrivalMs = 4 * kSecond;  // the same for the tee of a play-off
// A finished match is kept at least this long: see Games::CanBeDeleted.
constexpr std::int64_t kFinishedDuelLifetimeMs = 60 * kSecond;
// In a match of two players the server strikes for one who is disconnected: kDisconnectGraceMs after the disconnect at
// the earliest, and kDisconnectedStrokeIntervalMs after their last stroke.
constexpr std::int64_t kDisconnectGraceMs = 30 * kSecond, kDisconnectedStrokeIntervalMs = 10 * kSecond;
// Granted only against a human opponent. Against a computer golfer the player gets a whole stroke
// time instead.
constexpr std::int64_t kMinStrokeTimeAfterReconnectMs = 10 * kSecond;
constexpr double kMinThinkingSeconds = 4, kMaxThinkingSeconds = 12;  // seconds before a computer golfer strikes
// How long a computer golfer's stroke takes once the player has finished.
constexpr double kMinUnwatchedStrokeSeconds = 2, kMaxUnwatchedStrokeSeconds = 4;

constexpr int kGuidedMatchCourseId = 2001;
constexpr double kMaxNormalWindSpeed = 6;
constexpr int kMatchesPerStorm = 10;  // one match in this many is stormy

const HoleReport::Strikes& StrikesOf(const stored::Game& state, int side) {
    return state.sides(side).report().strikes();
}
int StrokeCount(const stored::Game& state, int side) { return HoleReport::CountStrokes(StrikesOf(state, side)); }
bool HasHoledOut(const stored::Game& state, int side) { return HoleReport::HasHoledOut(StrikesOf(state, side)); }

// In a play-off each side has a single stroke, so its presence decides. Otherwise a side plays
// until it has holed out; running out of strokes is left to CanStrike.
bool IsStillPlaying(const stored::Game& state, int side) {
    if (state.keptuntil()) return false;
    return state.playoff() ? !HoleReport::PlayoffStroke(state.sides(side).report()) : !HasHoledOut(state, side);
}

// False once the player has used up all strokes, even while the last ball is still in flight.
bool CanStrike(const stored::Game& state, const HoleInPlay& hole, int side) {
    return IsStillPlaying(state, side) && (state.playoff() || StrokeCount(state, side) < hole.MaxStrokes());
}

// When the last ball of this side comes to rest.
std::int64_t BallRestTime(const stored::Game& state, int side) {
    // Strokes count from the start of the match: an ee of 45000 means 45 seconds after starttime.
    // Without a stroke the start itself is returned, so a ball still on the tee counts as resting.
    return state.starttime() + (StrikesOf(state, side).empty() ? 0 : StrikesOf(state, side).rbegin()->ee());
}
std::int64_t LastBallRestTime(const stored::Game& state) {
    return std::max(BallRestTime(state, 0), BallRestTime(state, 1));
}

double AverageClubStar(const Player& player) {
    double sum = 0;
    for (const auto club : PlayableClubs()) sum += PlayerRecords::GetClubStar(player.lists, static_cast<int>(club));
    return sum / static_cast<double>(PlayableClubs().size());
}

// Interpolates between the two limits: a fraction of 0.25 between 4 and 12 seconds gives 6
// seconds.
std::int64_t RandomMs(RandomSource& random, double minSeconds, double maxSeconds) {
    return static_cast<std::int64_t>((minSeconds + (maxSeconds - minSeconds) * random.NextFraction()) * kSecond);
}
std::int64_t RandomThinkingMs(RandomSource& random) {
    return RandomMs(random, kMinThinkingSeconds, kMaxThinkingSeconds);
}
}  // namespace

void AddCups(Transaction& transaction, const std::shared_ptr<Player>& player, const ConfPvpMatch1vs1& level, int cups) {
    // A defeat comes through here as well, with a negative number of cups.
    transaction.Grant(player, {{ConfPvpResourceEnum::CUP, cups}});
    if (cups <= 0) return;
    // The record is found by its match id, which is written on every win so that the same search
    // finds it next time.
    auto& record = transaction.Edit(player, &UpdateListData::mutable_rolematch1v1,
                                    [&](const auto& candidate) { return candidate.matchid() == level.Id; });
    record.set_matchid(level.Id);
    record.set_cup(SumWithoutOverflow(record.cup(), cups));
}

DuelPlay::DuelPlay(LeagueServer& server) : server_(server) {
    // The handler holds a bare pointer to this object, which must therefore stay at its address
    // for as long as duels are updated.
    server.TheGames().OnUpdate(
        GameKind::Duel, [this](Transaction& transaction, const auto& game) { return Update(transaction, game); });
}

HoleInPlay DuelPlay::HoleOf(const stored::Game& state) const {
    // Looked up again from the stored ids on each call. An unknown course gives an empty result,
    // which is why Strike and Update test the map before they use the hole.
    const auto* const row = ConfTable<ConfPvpCourseMap>().GetByIDS({state.courseid(), state.hole()});
    if (!row) return {};
    return {server_.Maps().GetMapInfo(row->MapId), row->Par, row->ClubControlMoveTime, WindOf(state)};
}

// ── the beginning ──

void DuelPlay::Begin(Transaction& transaction, const ConfPvpMatch1vs1& level, bool isGuide,
                     std::vector<std::shared_ptr<Player>> players) {
    // Must be read before the resize, after which there are always two entries. The added one is
    // null, and a null player is how the rest of the code recognises a computer golfer.
    const bool isAlone = players.size() == 1;
    players.resize(2);
    const auto game = server_.TheGames().Begin(transaction, GameKind::Duel, std::move(players));
    stored::Game& state = game->state;
    state.set_level(level.Id);
    state.set_isguide(isGuide);
    // Needs isguide to be set already, because the guided match has its own course and no wind.
    PickCourseAndWeather(transaction, game, level);
    if (isAlone) AddComputerOpponent(transaction, game);
    for (auto& side : *state.mutable_sides()) {
        // The first stroke gets extra time on top of the usual limit, because the match has to
        // begin first.
        const int seconds = ConfPvpConst::MATCH_STRIKE_MAX_WAIT_SECONDS + ConfPvpConst::MATCH_BEGIN_MAX_WAIT_SECONDS;
        side.set_hitendtime(state.starttime() + seconds * kSecond);
    }
    // Comes after the steps above because the message carries the course and the opponent's role,
    // which they fill in.
    for (const auto& player : game->players) {
        if (player) NotifyMatchStart(transaction, *game, player);
    }
    server_.TheGames().Update(transaction, game);
}

void DuelPlay::PickCourseAndWeather(Transaction& transaction, const std::shared_ptr<Game>& game,
                                    const ConfPvpMatch1vs1& level) {
    stored::Game& state = game->state;
    RandomSource& random = server_.Random();
    std::vector<int> courses(level.RandCourses.Array.begin(), level.RandCourses.Array.end());
    // Range leaves out its upper limit, so the draw is 0 to 9 and only 0 brings a storm.
    const bool isStormy = random.Range(0, kMatchesPerStorm) == 0;
    double wind = random.NextFraction() * (isStormy ? ConfPvpConst::RAND_MAX_WIND_SPEED : kMaxNormalWindSpeed),
           angle = random.NextFraction() * 360;
    int requestedCourse = state.isguide() ? kGuidedMatchCourseId : 0;
    for (const auto& player : game->players) {
        if (!player) continue;
        // Avoids the course each player had last, but never touches a list of one, since the draw
        // below needs an entry. With courses 3 and 5 and last courses 5 and 3, the first player
        // removes 5, and 3 is then kept although the second player had it last.
        if (courses.size() > 1) std::erase(courses, player->notes.lastcourse());
        // Reading an override also clears it, so it holds for one match. It beats the course of
        // the guided match, and if both players have one, the second player's counts.
        if (const int course = std::exchange(player->overrides.course, 0)) requestedCourse = course;
        if (const auto requestedWind = std::exchange(player->overrides.wind, {}))
            std::tie(wind, angle) = std::pair((*requestedWind)[0], (*requestedWind)[1]);
    }
    state.set_courseid(requestedCourse ? requestedCourse
                                       : courses[static_cast<std::size_t>(random.Range(0, std::ssize(courses)))]);
    state.set_hole(1);
    // Wind and angle are stored as whole thousandths: a speed of 5.25 becomes 5250. The guided
    // match is calm even if an override asked for wind.
    state.set_windspeed(state.isguide() ? 0 : RoundToInt(wind * 1000));
    state.set_windangle(RoundToInt(angle * 1000));
    // The added 1 makes the maximum temperature itself possible.
    state.set_temp(static_cast<int>(random.Range(ConfPvpConst::MIN_TEMPERATURE, ConfPvpConst::MAX_TEMPERATURE + 1)));
    // A second loop, because the course is known only after both players' last courses and
    // overrides have been looked at.
    for (const auto& player : game->players) {
        if (!player) continue;
        transaction.Change(player);
        player->notes.set_lastcourse(state.courseid());
    }
}

void DuelPlay::AddComputerOpponent(Transaction& transaction, const std::shared_ptr<Game>& game) {
    transaction.Change(game->players[0]);
    Player& player = *game->players[0];
    RandomSource& random = server_.Random();
    auto& recentOpponents = *player.notes.mutable_lastopponents();
    // The streak is positive after wins and negative after defeats, see End. The list of recent
    // opponents is passed as a view of its own memory, so it may be edited only after the pick.
    const auto& golfer =
        Duels::PickOpponent(player.records.role().cup(), AverageClubStar(player), player.notes.streak(),
                            {recentOpponents.data(), static_cast<std::size_t>(recentOpponents.size())}, random);
    // The oldest opponent stands first and makes room for the new one, which keeps the list at its
    // maximum length.
    if (recentOpponents.size() == Duels::kMaxRecentOpponents) recentOpponents.erase(recentOpponents.begin());
    recentOpponents.Add(golfer.Id);
    const auto strength = Duels::ComputerGolferStrength(golfer.Trophy);
    Ranks& ranks = server_.TheRanks();  // the opponent joins the leaderboard of cups
    // Only a golfer without a record gets one, so an existing result is not overwritten.
    if (!ranks.RecordOf(Leaderboard::Cups, 0, golfer.Id))
        ranks.SaveResult(transaction, Leaderboard::Cups, 0, golfer.Id, golfer.Trophy);
    auto& side = *game->state.mutable_sides(1);
    *side.mutable_role() = RoleOf(golfer);
    // Used for one match and then cleared; 0 means that the skill follows from the golfer's
    // trophies. The star is not affected.
    const int requestedSkill = std::exchange(player.overrides.opponentSkill, 0);
    side.set_skill(requestedSkill ? requestedSkill : strength.skill);
    side.set_star(RoundToInt(strength.star));
    // Six seconds to reach the tee plus 4 to 12 seconds of thinking put the first stroke 10 to 18
    // seconds after the start.
    side.set_strikesat(game->state.starttime() + kTeeArrivalMs + RandomThinkingMs(random));
}

void DuelPlay::NotifyMatchStart(Transaction& transaction, const Game& game,
                                const std::shared_ptr<Player>& player) const {
    NotifyMatch1V1Start start;
    start.set_vsid(game.state.id());
    start.set_matchid(game.state.level());
    start.set_courseid(game.state.courseid());
    *start.mutable_opponent() = game.state.sides(1 - game.SideOf(*player)).role();
    transaction.Push(player, start);
}

std::shared_ptr<Game> DuelPlay::RunningMatch(const Player& player) const {
    const auto game = server_.TheGames().FindLatest(player, GameKind::Duel);
    // Each side has its own flag, so a match can be over for one player and still count as running
    // for the other.
    return game && !game->state.sides(game->SideOf(player)).knowsend() ? game : nullptr;
}

void DuelPlay::FillGameInfo(Transaction& transaction, const std::shared_ptr<Game>& game, Match1V1GameInfoData* info) {
    stored::Game& state = transaction.Change(game);
    // The comparison gives 1 for the second player and 0 otherwise, so the sender must be one of
    // the two players.
    const int side = game->players[1] == transaction.Sender();
    info->set_vsid(state.id());
    info->set_starttime(state.starttime());
    info->set_matchid(state.level());
    info->set_courseid(state.courseid());
    info->set_windspeed(state.windspeed());
    info->set_windangle(state.windangle());
    info->set_temp(state.temp());
    info->set_isguide(state.isguide());
    info->set_hitendtime(state.sides(side).hitendtime());
    *info->mutable_role1() = state.sides(0).role();
    *info->mutable_role2() = state.sides(1).role();
    *info->mutable_report1() = state.sides(0).report();
    *info->mutable_report2() = state.sides(1).report();
    // Points into the message, not into the state, so strokes left out below remain part of the
    // match.
    auto& opponentReport = *(side ? info->mutable_report1() : info->mutable_report2());
    if (!state.keptuntil()) {  // not for a finished match: the player only sees how it ended
        // Leave out a stroke that is not over yet: the client would treat it as finished.
        *opponentReport.mutable_strikes() = HoleReport::EndedStrokes(opponentReport, server_.Now() - state.starttime());
        BallInPlay::OnHoleOpened(*state.mutable_sides(side), server_.Now());
        server_.TheGames().StopOtherGameClocks(transaction, game);
    }
    // SendFinishedStrokes continues from this count. If the opponent has made three strokes and
    // the third is still rolling, two are included here and the third is pushed when it ends.
    state.mutable_sides(side)->set_knownopponentstrokes(opponentReport.strikes_size());
    // Opening a finished match again makes the update below push its end once more to a connected
    // player.
    state.mutable_sides(side)->set_knowsend(false);
    server_.TheGames().Update(transaction, game);
}

void DuelPlay::GiveTimeAfterReconnect(Transaction& transaction, const std::shared_ptr<Game>& game) {
    stored::Game& state = transaction.Change(game);
    const int playerIndex = game->players[1] == transaction.Sender();
    auto &side = *state.mutable_sides(playerIndex), &opponentSide = *state.mutable_sides(1 - playerIndex);
    const std::int64_t now = server_.Now();
    // Both times can only move later, so a golfer or a deadline that already leaves more time is
    // not hurried.
    if (!game->players[static_cast<std::size_t>(1 -
                                                playerIndex)]) {  // a computer golfer, who has waited for the player
        opponentSide.set_strikesat(std::max(opponentSide.strikesat(), now + RandomThinkingMs(server_.Random())));
        side.set_hitendtime(
            std::max(side.hitendtime(), now + std::int64_t{ConfPvpConst::MATCH_STRIKE_MAX_WAIT_SECONDS} * kSecond));
    } else if (side.hitendtime() < now + kMinStrokeTimeAfterReconnectMs && !side.wasgiventime()) {
        // With 3 seconds left the player now has 10; with 15 left nothing changes and the flag
        // stays unset. The flag keeps repeated reconnecting from holding up a human opponent again
        // and again.
        side.set_hitendtime(now + kMinStrokeTimeAfterReconnectMs);
        side.set_wasgiventime(true);
    }
}

std::int64_t DuelPlay::StrokeDeadline(const Game& game, const Player& player) {
    const int side = game.SideOf(player);
    return IsStillPlaying(game.state, side) && !game.state.isguide() ? game.state.sides(side).hitendtime() : 0;
}

// ── strokes ──

RetCode DuelPlay::Strike(Transaction& transaction, const Match1V1StrikeReq& request, Match1V1StrikeResp& reply) {
    const auto game = server_.TheGames().FindLatest(*transaction.Sender(), GameKind::Duel);
    // A request that names any match but the sender's latest is refused.
    if (!game || game->state.id() != request.vsid()) return FAIL;
    const int side = game->SideOf(*transaction.Sender());
    const HoleInPlay hole = HoleOf(game->state);
    if (!hole.map || !CanStrike(game->state, hole, side)) return FAIL;
    // Marked as changed only after the checks above, so a request they refuse leaves the match
    // untouched.
    stored::Game& state = transaction.Change(game);
    BallInPlay ball(server_, hole, state, side, state.playoff() > 0);
    const StrikeData* strike = nullptr;
    // A normal request is played by BallInPlay, which returns null if it refuses. In the guided
    // match the swing is first read, then adjusted and played exactly, so that it ends as the
    // guide has promised.
    if (!state.isguide()) {
        strike = ball.Strike(request, *transaction.Sender());
    } else if (const auto swing = ball.ReadSwing(BallInPlay::ToStrikeRequest(request), *transaction.Sender())) {
        strike = &ball.StrikeExactly(AdjustSwingForGuide(hole, ball.CurrentLie(), *swing));
    }
    if (!strike) return FAIL;
    *reply.mutable_strike() = *strike;
    reply.set_hitendtime(state.sides(side).hitendtime());
    // The earlier time set below matters only for a computer golfer: NextAutomaticStrikeTime does
    // not look at strikesat for a human.
    auto& opponentSide = *state.mutable_sides(1 - side);
    // A player who has finished only waits for the computer golfer, who therefore strikes immediately.
    if (!IsStillPlaying(state, side)) opponentSide.set_strikesat(std::min(opponentSide.strikesat(), server_.Now()));
    server_.TheGames().Update(transaction, game);
    return SUCCESS;
}

std::int64_t DuelPlay::NextAutomaticStrikeTime(const Game& game, const HoleInPlay& hole, int side) const {
    const stored::Game& state = game.state;
    if (!CanStrike(state, hole, side)) return 0;
    const auto &player = game.players[static_cast<std::size_t>(side)],
               &opponent = game.players[static_cast<std::size_t>(1 - side)];
    // A side without a player always faces a person, so the opponent can be used here without a
    // test for null.
    if (!player) {
        // In the guided match, and when a tie is wanted, the golfer follows the player: at 2
        // strokes against 1 it may strike, at 2 against 2 it waits. In a play-off this does not
        // apply.
        const bool strikesAfterPlayer = !state.playoff() && (state.isguide() || opponent->overrides.endsInTie);
        const bool waits =
            !opponent->connection || (strikesAfterPlayer && StrokeCount(state, side) >= StrokeCount(state, 1 - side));
        return waits ? 0 : state.sides(side).strikesat();
    }
    // The tolerance leaves room for a request that was sent just before the deadline. The guided
    // match has no deadline, so nothing is struck for a connected player there.
    if (player->connection)
        return state.isguide() ? 0 : state.sides(side).hitendtime() + BallInPlay::kRequestToleranceMs;
    // Alone against a computer golfer, a disconnected player holds nobody up, and the match simply
    // waits.
    if (!opponent) return 0;
    // The later moment counts. After a disconnect at second 100 and a ball at rest at second 125,
    // the grace ends at 130 and the interval at 135, so the server strikes at 135.
    return std::max(player->disconnectedAt + kDisconnectGraceMs,
                    BallRestTime(state, side) + kDisconnectedStrokeIntervalMs);
}

void DuelPlay::MakeServerStrike(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole,
                                int side) {
    const auto& player = game->players[static_cast<std::size_t>(side)];
    if (!player) return StrikeForComputerGolfer(*game, hole, side);
    stored::Game& state = game->state;
    BallInPlay ball(server_, hole, state, side, state.playoff() > 0);
    // A connected player has let the time run out and is penalized, while for a disconnected one a
    // stroke is made. This message goes to the owner of the ball; the opponent hears of the stroke
    // through SendFinishedStrokes.
    NotifyMatch1V1Strike notify;
    *notify.mutable_strike() = player->connection ? ball.PenalizeTimeout(*player) : ball.StrikeInsteadOfPlayer(*player);
    notify.set_vsid(state.id());
    notify.set_uid(player->uid);
    notify.set_hitendtime(state.sides(side).hitendtime());
    transaction.Push(player, notify);
}

void DuelPlay::StrikeForComputerGolfer(Game& game, const HoleInPlay& hole, int side) {
    stored::Game& state = game.state;
    auto& golferSide = *state.mutable_sides(side);
    RandomSource& random = server_.Random();
    const bool isPlayoff = state.playoff() > 0,
               shouldTie = game.players[static_cast<std::size_t>(1 - side)]->overrides.endsInTie;
    // Counted before the golfer's stroke is added, so 1 means that this stroke draws level.
    const int strokesBehind =
        StrokeCount(state, 1 - side) - StrokeCount(state, side);  // how many more strokes the player has made
    BallInPlay ball(server_, hole, state, side, isPlayoff);
    const GolferSettings settings{
        .skill = golferSide.skill(), .star = golferSide.star(), .gaugeTime = hole.gaugeTimeMs};
    AutoGolfer golfer(*hole.map, settings, random.Next());
    Swing swing = golfer.MakeSwing(ball.CurrentLie(), hole.wind, isPlayoff);
    ball.Strike(swing);
    if (!isPlayoff && (shouldTie || state.isguide())) {
        // The player has holed out with, say, 4 strokes and the golfer had 3, so this fourth one
        // has to go in for the tie.
        if (shouldTie && strokesBehind == 1 && HasHoledOut(state, 1 - side)) {
            ball.HoleOutLastStroke();
        } else {
            for (; ball.IsInHole(); ball.Strike(swing)) {  // holed out too early: strike again with less power
                // The stroke is taken back before the next attempt, so the number of strokes stays
                // right. A power of 0.8 falls to 0.56, then to 0.392, until the ball stays out of
                // the hole.
                golferSide.mutable_report()->mutable_strikes()->RemoveLast();
                swing.power *= 0.7;
            }
        }
    }
    // Fetched only now, because the loop above may have replaced the last stroke.
    StrikeData& strike = *golferSide.mutable_report()->mutable_strikes()->rbegin();
    std::int64_t thinkingMs = state.isguide() ? kSecond : RandomThinkingMs(random);
    if (!IsStillPlaying(state, 1 - side)) {  // the player has finished, and sees only marks on the map
        // Replaces the real end of the stroke by one 2 to 4 seconds after e. Without thinking time
        // the next stroke follows at once, so the player does not wait long for the result.
        strike.set_ee(strike.e() + RandomMs(random, kMinUnwatchedStrokeSeconds, kMaxUnwatchedStrokeSeconds));
        thinkingMs = 0;
    }
    // The next stroke never starts before this ball is at rest: an end at second 30 and 5 seconds
    // of thinking give second 35 of the match.
    golferSide.set_strikesat(state.starttime() + strike.ee() + thinkingMs);
}

// ── the course of the match ──

NextUpdateTime DuelPlay::Update(Transaction& transaction, const std::shared_ptr<Game>& game) {
    stored::Game& state = transaction.Change(game);
    const HoleInPlay hole = HoleOf(state);
    const std::int64_t now = server_.Now();
    // The state is emptied if the course is unknown or the game has been kept long enough, and 0
    // asks for no further update.
    if (!hole.map || server_.TheGames().CanBeDeleted(*game)) {
        state.Clear();
        return 0;
    }
    // Comes first so that no stroke is made in a match that is already decided.
    EndIfDecided(transaction, game, hole);
    for (const int side : {0, 1}) {
        const std::int64_t strikeTime = NextAutomaticStrikeTime(*game, hole, side);
        if (!strikeTime || strikeTime > now) continue;
        MakeServerStrike(transaction, game, hole, side);
        // Checked after each stroke: if the first side's stroke ends the match, the loop finds no
        // strike time for the second.
        EndIfDecided(transaction, game, hole);
    }
    // Runs after the decisions, so that the end can go out in the same update.
    std::int64_t next = SendFinishedStrokes(transaction, *game);
    const auto includeTime = [&](std::int64_t moment) {
        // Keeps the earliest moment; 0 stands for none on both sides and must not win the
        // comparison.
        if (moment && (!next || moment < next)) next = moment;
    };
    includeTime(NextAutomaticStrikeTime(*game, hole, 0));
    includeTime(NextAutomaticStrikeTime(*game, hole, 1));
    if (state.keptuntil() > now) includeTime(state.keptuntil());
    // Ensures an update when the last ball stops, since EndIfDecided may be waiting for exactly
    // that.
    if (!state.keptuntil() && LastBallRestTime(state) > now) includeTime(LastBallRestTime(state));
    return next;
}

void DuelPlay::EndIfDecided(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole) {
    stored::Game& state = game->state;
    // Guards against ending a match twice, which would grant the rewards again.
    if (state.keptuntil()) return;
    // Wait while a player may still strike and the opponent's last ball is rolling, because a stroke made now still
    // counts.
    for (const int side : {0, 1}) {
        // Only people are waited for; a computer golfer who could still strike does not delay the
        // decision.
        const bool hasPlayer = bool(game->players[static_cast<std::size_t>(side)]);
        if (hasPlayer && CanStrike(state, hole, side) && BallRestTime(state, 1 - side) > server_.Now()) return;
    }
    const Lie holeLie = LieAt(*hole.map, hole.map->holePos, ConfPvpGroundTypeEnum::HOLE);
    switch (DecideWinner(state.sides(0).report(), state.sides(1).report(), hole.MaxStrokes(), holeLie.x, holeLie.y)) {
        case Verdict::FirstWins: return End(transaction, *game, hole, 0);
        case Verdict::SecondWins: return End(transaction, *game, hole, 1);
        case Verdict::Tie:
            // The play-off starts once both balls are at rest. A tie found during a play-off
            // starts no second one.
            if (!state.playoff() && LastBallRestTime(state) <= server_.Now()) BeginPlayoff(transaction, *game);
            return;
        case Verdict::GoOn: return;
    }
}

void DuelPlay::BeginPlayoff(Transaction& transaction, Game& game) {
    stored::Game& state = game.state;
    const std::int64_t now = server_.Now();
    SendFinishedStrokes(transaction, game);  // report the strokes that led to the play-off first
    // Holds the moment of the start, but is tested as a flag. From now on CanStrike ignores the
    // number of strokes and allows each side one.
    state.set_playoff(now);
    for (std::size_t side = 0; side < 2; ++side) {
        auto& playerSide = *state.mutable_sides(static_cast<int>(side));
        const int seconds = ConfPvpConst::MATCH_STRIKE_MAX_WAIT_SECONDS + ConfPvpConst::MATCH_BEGIN_MAX_WAIT_SECONDS;
        // The new deadline is always later than the old one, by at least a millisecond.
        playerSide.set_hitendtime(std::max(playerSide.hitendtime() + 1, now + seconds * kSecond));
        playerSide.set_strikesat(now + kPlayoffTeeArrivalMs + RandomThinkingMs(server_.Random()));
        if (!game.players[side]) continue;
        NotifyMatch1V1Playoff notify;
        notify.set_hitendtime(playerSide.hitendtime());
        transaction.Push(game.players[side], notify);
    }
}

void DuelPlay::End(Transaction& transaction, Game& game, const HoleInPlay& hole, int winner) {
    stored::Game& state = game.state;
    const auto& level = ConfTable<ConfPvpMatch1vs1>().GetOrThrow(state.level());
    state.set_winner(state.sides(winner).role().uid());
    state.set_wincup(Duels::OutcomeOf(level, true).cups);
    const int losersCups = state.sides(1 - winner).role().cup();
    // With an outcome of -20 and 12 cups the larger value, -12, is stored.
    state.set_losecup(std::max(Duels::OutcomeOf(level, false).cups, -losersCups));  // nobody can have fewer than 0 cups
    // From here on IsStillPlaying is false for both sides. If the last ball rolls for 5 more
    // seconds, the match is kept for 65.
    state.set_keptuntil(std::max(LastBallRestTime(state), server_.Now()) + kFinishedDuelLifetimeMs);
    for (const int side : {0, 1}) {
        const auto& player = game.players[static_cast<std::size_t>(side)];
        if (!player) continue;
        const bool won = side == winner;
        const auto [gold, cups, exp] = Duels::OutcomeOf(level, won);
        // A copy from before the rewards, because wins and defeats are written below as new
        // totals: 5 wins become 6.
        const Role previousRole = player->records.role();
        transaction.Grant(player, {{ConfPvpResourceEnum::GOLD, gold}, {ConfPvpResourceEnum::EXP, exp}});
        AddCups(transaction, player, level, cups);
        Role& role = *transaction.Change(player).mutable_updatedata()->mutable_role();
        role.set_win(previousRole.win() + won);
        role.set_lose(previousRole.lose() + !won);
        if (state.isguide()) role.set_guidebattle(server_.Now());
        const int streak = player->notes.streak();
        // The sign tells wins from defeats, and a change of luck starts again at one: 3 becomes 4
        // after a win and -1 after a defeat.
        player->notes.set_streak(won ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1);
        // The wish for a tie holds for one match only.
        player->overrides.endsInTie = false;
        RecordFinishedHole(server_, transaction, player, GameKind::Duel, *hole.map, hole.par,
                           state.sides(side).report());
        RecordFinishedGame(server_, transaction, player, GameKind::Duel, won);
    }
}

// Reports to both players each other's strokes as soon as these are over, and the end once they know all strokes.
NextUpdateTime DuelPlay::SendFinishedStrokes(Transaction& transaction, Game& game) {
    stored::Game& state = game.state;
    const std::int64_t now = server_.Now();
    std::int64_t next = 0;
    for (int side = 0; side < 2; ++side) {
        const auto& player = game.players[static_cast<std::size_t>(side)];
        if (!player) continue;
        auto& playerSide = *state.mutable_sides(side);
        const auto& opponentSide = state.sides(1 - side);
        // A player who ran out of strokes must learn immediately how the match has ended: otherwise the client would
        // offer them another stroke. The result needs all strokes, so the opponent's last one is sent with it, even if
        // that ball is still in flight.
        const bool isOutOfStrokes = state.keptuntil() && !HasHoledOut(state, side);
        bool hasAllStrokes = true;
        // Goes on after the last stroke this player was told about and stops at the first one
        // still in flight, which keeps the strokes in order.
        for (int i = playerSide.knownopponentstrokes(); i < opponentSide.report().strikes_size(); ++i) {
            const StrikeData& strike = opponentSide.report().strikes(i);
            const std::int64_t strokeEnd = state.starttime() + strike.ee();
            if (strokeEnd > now && !isOutOfStrokes) {
                hasAllStrokes = false;
                next = next ? std::min(next, strokeEnd) : strokeEnd;
                break;
            }
            NotifyMatch1V1Strike notify;
            notify.set_vsid(state.id());
            notify.set_uid(opponentSide.role().uid());
            *notify.mutable_strike() = strike;
            notify.set_hitendtime(playerSide.hitendtime());
            transaction.Push(player, notify);
            // Counted at once so that no later update sends the stroke again. FillGameInfo sets
            // the count anew when the player opens the match.
            playerSide.set_knownopponentstrokes(i + 1);
        }
        // A disconnected player is not marked as knowing the end, so RunningMatch still finds the
        // match when they return.
        if (!state.keptuntil() || !hasAllStrokes || playerSide.knowsend() || !player->connection) continue;
        NotifyMatch1V1End notify;
        notify.set_vsid(state.id());
        notify.set_winner(state.winner());
        notify.set_wincup(state.wincup());
        notify.set_losecup(state.losecup());
        transaction.Push(player, notify);
        playerSide.set_knowsend(true);
    }
    return next;
}
