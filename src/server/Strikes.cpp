/*
 * Checks a requested swing, simulates it on the hole's map and appends the result to the side's
 * report. Strokes by players and by the computer golfer as well as missed deadlines all pass
 * through AddStrike, which stamps their times and sets the next deadline. The ball's position has
 * no field of its own: CurrentLie works it out from the report, so a method must ask for it before
 * it adds a stroke. Times in a stroke count from the start of the game, those in the side follow
 * the server's clock.
 */
#include "server/Strikes.h"

#include <algorithm>
#include <cmath>

#include "core/Numbers.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/AutoGolfer.h"
#include "league/ball/ShotTimes.h"
#include "protocol/HoleReport.h"
#include "server/LeagueServer.h"

using namespace proto;
using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kFullPower = 100'000'000;   // millionths of a percent
constexpr double kMaxAimDegrees = 45.01;  // degrees to either side of the hole
// The range is wider than one turn, so a direction just below zero may come as -10 or as 350
// degrees.
constexpr int kMinAngleMicrodegrees = -45'000'000, kMaxAngleMicrodegrees = 360'000'000;

int ToThousandths(double value) { return RoundToInt(value * 1000); }

// Reads the final ground and the error from the strike, so both must be set before the call.
double StrikeSeconds(const StrikeData& strike, Ground start) {
    return ShotTimes::SecondsToNextStroke(start, static_cast<Ground>(strike.m()),
                                          strike.error() == StrikeData::PUTTER_LARGE);
}
}  // namespace

Wind WindOf(const stored::Game& game) { return {game.windspeed() / 1000.0, game.windangle() / 1000.0}; }

BallInPlay::BallInPlay(LeagueServer& server, const HoleInPlay& hole, stored::Game& game, int side, bool isPlayoff)
    : server_(server), hole_(hole), game_(game), side_(*game.mutable_sides(side)), isPlayoff_(isPlayoff) {}

// In a play-off the ball lies on the play-off tee, whatever the report holds.
Lie BallInPlay::CurrentLie() const {
    if (isPlayoff_) return PlayoffTeeOf(*hole_.map);
    const StrikeData* const last = HoleReport::LastStrokeWithPlayableLie(side_.report().strikes());
    return last ? Lie{last->x(), last->y(), static_cast<Ground>(last->m())} : TeeOf(*hole_.map);
}

bool BallInPlay::IsInHole() const { return HoleReport::HasHoledOut(side_.report().strikes()); }

std::int64_t BallInPlay::MillisecondsSinceGameStart() const { return server_.Now() - game_.starttime(); }

// With restsat at 10000, requests are accepted from 8000 on.
bool BallInPlay::IsRolling() const { return server_.Now() < side_.restsat() - kRequestToleranceMs; }

void BallInPlay::OnHoleOpened(stored::Side& side, std::int64_t now) {
    side.set_opened(now);
    side.set_restsat(0);
}

std::optional<Swing> BallInPlay::ReadSwing(const StrikeRequest& request, const Player& player) const {
    if (IsRolling()) return {};
    const Lie lie = CurrentLie();
    const ConfPvpClubEnum club = GetBestClub(*hole_.map, lie, isPlayoff_);
    // Dividing first keeps the product small: 100'000'000 times a percentage above 21 would
    // overflow an int.
    const int maxStrength =
        club == ConfPvpClubEnum::PUTTER ? kFullPower : kFullPower / 100 * ConfPvpConst::MAX_STRIKE_STRENGTH_PERCENT;
    // The remainder lies between -180 and 180: an angle of 350 degrees with the hole at 10 gives
    // 340, which becomes -20 and passes.
    const double aimDegrees = std::remainder(request.angle / 1e6 - BearingToHole(*hole_.map, lie), 360);
    if (request.club != static_cast<int>(club) || request.ball != hole_.ball || request.strength < 0 ||
        request.strength > maxStrength || request.angle < kMinAngleMicrodegrees ||
        request.angle >= kMaxAngleMicrodegrees || std::abs(aimDegrees) > kMaxAimDegrees) {
        return {};
    }
    const int star = PlayerRecords::GetClubStar(player.lists, request.club);
    return SentSwing{request.strength, request.angle}.ToSwing(club, star, request.ball);
}

const StrikeData* BallInPlay::Strike(const StrikeRequest& request, Player& player) {
    const auto swing = ReadSwing(request, player);
    if (!swing) return nullptr;
    Strike(*swing);
    // The override is tested first and cleared in the same step, so it serves one valid stroke. A
    // refused request has returned before this and leaves it set.
    if (std::exchange(player.overrides.holesOut, false) || (request.holesOut && player.notes.isdeveloper()))
        HoleOutLastStroke();
    return &*side_.report().strikes().rbegin();
}

const StrikeData& BallInPlay::Strike(const Swing& swing, StrikeData::ErrorCode error) {
    return Strike(swing, error, 2 * server_.Random().NextFraction() - 1);
}
const StrikeData& BallInPlay::StrikeExactly(const Swing& swing) { return Strike(swing, StrikeData::NONE, 0); }

const StrikeData& BallInPlay::Strike(const Swing& swing, StrikeData::ErrorCode error, double randomError) {
    const Lie lie = CurrentLie();
    Stroke stroke(*hole_.map);
    const StrokeResult& end = stroke.Play(lie, swing, hole_.wind, randomError);
    // The simulation's points are in metres and become thousandths of a pixel: at 10 pixels per
    // metre, 2.5 is stored as 25000. A lie already has the strike's unit and is copied as it is.
    const double scale = hole_.map->pixelPerMeter;
    StrikeData strike;
    strike.set_v(std::max(ToThousandths(end.speed), 1));  // 0 would mean that nobody struck
    // Brings the bearing into one turn: for -90 the floor is -1, so 270 degrees are stored as
    // 270000.
    strike.set_a(ToThousandths(end.bearing - 360 * std::floor(end.bearing / 360)));
    strike.set_r(ToThousandths(end.spinRpm));
    strike.set_x(end.lie.x);
    strike.set_y(end.lie.y);
    strike.set_m(static_cast<int>(end.lie.ground));
    strike.set_hx(ToThousandths(end.apex.x * scale));
    strike.set_hy(ToThousandths(end.apex.y * scale));
    strike.set_hz(ToThousandths(end.apex.z * scale));
    strike.set_lx(ToThousandths(end.touchdown.x * scale));
    strike.set_ly(ToThousandths(end.touchdown.y * scale));
    // An error given by the caller wins over a putt that is too fast, so a substitute's stroke
    // keeps TIMEOUT_AUTO, by which PenalizeTimeout recognises it.
    strike.set_error(error == StrikeData::NONE && end.isPuttTooFast ? StrikeData::PUTTER_LARGE : error);
    if (swing.club != ConfPvpClubEnum::PUTTER) {
        for (const auto& point : end.path) {
            auto& pathPoint = *strike.add_paths();
            pathPoint.set_x(ToThousandths(point.x * scale));
            pathPoint.set_y(ToThousandths(point.y * scale));
            pathPoint.set_z(ToThousandths(point.z * scale));
        }
    }
    // Clients show a stroke that the server has made for a player like a stroke from the tee, so it takes as long as
    // that.
    const double seconds = StrikeSeconds(strike, error == StrikeData::TIMEOUT_AUTO ? Ground::TEE_BOX : lie.ground);
    return AddStrike(std::move(strike), seconds);
}

// Needs at least one stroke in the report. It takes the last one out, moves its end to the hole
// and adds it again, so that its times and the deadline fit the new end.
const StrikeData& BallInPlay::HoleOutLastStroke() {
    StrikeData strike = *side_.report().strikes().rbegin();
    // Must come before CurrentLie, which then gives the place where the stroke began, and before
    // AddStrike, which would otherwise let the stroke begin after its own end.
    side_.mutable_report()->mutable_strikes()->RemoveLast();
    const Lie start = CurrentLie(), holeLie = LieAt(*hole_.map, hole_.map->holePos, Ground::HOLE);
    strike.set_x(holeLie.x);
    strike.set_y(holeLie.y);
    strike.set_m(static_cast<int>(holeLie.ground));
    // StrikeSeconds reads this error, so it is cleared before the duration is worked out.
    if (strike.error() == StrikeData::PUTTER_LARGE) strike.set_error(StrikeData::NONE);
    if (!strike.paths().empty()) {
        auto& lastPoint = *strike.mutable_paths()->rbegin();
        lastPoint.set_x(holeLie.x);
        lastPoint.set_y(holeLie.y);
    }
    const double seconds =
        StrikeSeconds(strike, strike.error() == StrikeData::TIMEOUT_AUTO ? Ground::TEE_BOX : start.ground);
    return AddStrike(std::move(strike), seconds);
}

const StrikeData& BallInPlay::PenalizeTimeout(Player& player) {
    const auto& strikes = side_.report().strikes();
    const auto error = strikes.empty() ? StrikeData::NONE : strikes.rbegin()->error();
    // Only the last stroke counts: one that the player makes in time breaks the row, and the next
    // missed deadline costs just a stroke again.
    if (isPlayoff_ || error == StrikeData::TIMEOUT || error == StrikeData::TIMEOUT_AUTO)
        return StrikeInsteadOfPlayer(player);
    const Lie lie = CurrentLie();
    // The ball stays where it is, and v stays unset because nobody struck.
    StrikeData strike;
    strike.set_x(lie.x);
    strike.set_y(lie.y);
    strike.set_lx(lie.x);
    strike.set_ly(lie.y);
    strike.set_m(static_cast<int>(lie.ground));
    strike.set_error(StrikeData::TIMEOUT);
    return AddStrike(std::move(strike), 0);
}

// Plays without ReadSwing, so neither the resting time nor the limits of a request are checked
// here.
const StrikeData& BallInPlay::StrikeInsteadOfPlayer(Player& player) {
    const Lie lie = CurrentLie();
    const auto club = static_cast<int>(GetBestClub(*hole_.map, lie, isPlayoff_));
    const GolferSettings settings{.skill = kSubstituteSkill,
                                  .star = PlayerRecords::GetClubStar(player.lists, club),
                                  .ball = hole_.ball,
                                  .gaugeTime = hole_.gaugeTimeMs};
    AutoGolfer golfer(*hole_.map, settings, server_.Random().Next());
    Strike(golfer.MakeSwing(lie, hole_.wind, isPlayoff_), StrikeData::TIMEOUT_AUTO);
    if (std::exchange(player.overrides.holesOut, false)) HoleOutLastStroke();
    return *side_.report().strikes().rbegin();
}

// A stroke never begins before the last one has ended, even if the player skips the animation.
const StrikeData& BallInPlay::AddStrike(StrikeData strike, double durationSeconds) {
    auto& strikes = *side_.mutable_report()->mutable_strikes();
    const std::int64_t milliseconds = std::llround(durationSeconds * 1000);
    // A request may come a little early. If the last stroke ends at 12000 and this one arrives at
    // 11000, it begins at 12000, and with a duration of 3 seconds it ends at 15000.
    strike.set_e(std::max(MillisecondsSinceGameStart(), strikes.empty() ? 0 : strikes.rbegin()->ee()));
    strike.set_ee(strike.e() + milliseconds);
    side_.set_restsat(server_.Now() + milliseconds);
    const std::int64_t nextDeadline =
        game_.starttime() + strike.ee() + std::int64_t{ConfPvpConst::MATCH_STRIKE_MAX_WAIT_SECONDS} * 1000;
    side_.set_wasgiventime(false);
    // The client uses the greatest deadline that it has received, so each new one must be later than the last.
    side_.set_hitendtime(std::max(side_.hitendtime() + 1, nextDeadline));
    // The reference points into the report and holds until HoleOutLastStroke removes the stroke.
    return *strikes.Add() = std::move(strike);
}
