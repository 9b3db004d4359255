#include "league/play/screens/LandBall.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/Angles.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Brush.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/ball/ShotTimes.h"
#include "league/ball/Yards.h"
#include "league/screens/WidenToWindow.h"

namespace {
using GroundType = ConfPvpGroundTypeEnum;

constexpr float kFarSize = 11, kNearSize = 20;  // units; a ball of true size would be invisible
constexpr float kFallFromSkySeconds = ShotTimes::kPauseBeforeLandingSeconds;
constexpr float kTrailSeconds = 1, kTrailWidth = 9;
constexpr float kImpactSeconds = 1.1f;  // how long water, sand or leaves are in the air
constexpr float kMinBounce = 5, kMaxBounce = 46;
constexpr float kShortRoll = 2;  // metres; balls that come down in water or sand roll no farther
constexpr float kSkyDepth = 25;  // where high balls disappear: units from the upper edge, below the data of the flight
// How much of its way to the side a ball has made when it is highest. Seen from behind, it is nearly above its end
// then, as the land recedes.
constexpr float kSideShareOfRise = 0.85f;
// Balls that end beside the picture seem to fly no farther to the side than this share of the way to its edge.
constexpr float kFarthestAside = 0.8f;
constexpr Color kBallColor{1, 1, 1, 1}, kTrailColor{0.98f, 0.82f, 0.42f, 1}, kShadowColor{0.02f, 0.08f, 0.055f, 1};

float HalfWindowWidth() { return WidenToWindow({}).width / 2; }
bool IsBesidePicture(float x) {
    constexpr float kMargin = 30;
    return std::abs(x) > HalfWindowWidth() - kMargin;
}

Color Fade(Color color, float alpha) { return {color.r, color.g, color.b, color.a * alpha}; }

// `middle`: units from the middle of the upper edge, y down.
void DrawOval(Brush& brush, Vec2 middle, Vec2 radius, Color color) {
    std::array<Vec2, 20> corners;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const float angle = 2 * static_cast<float>(Angles::kPi) * static_cast<float>(i) / corners.size();
        corners[i] = {middle.x + radius.x * std::cos(angle), radius.y * std::sin(angle) - middle.y};
    }
    brush.DrawPolygon(corners, color);
}

// Three bounces, each lower and shorter than the one before. 0 to 1.
float BounceHeight(float fraction) {
    constexpr float kStarts[] = {0, 0.36f, 0.58f, 0.7f}, kHeights[] = {1, 0.37f, 0.12f};
    for (int i = 0; i < 3; ++i) {
        if (fraction >= kStarts[i + 1]) continue;
        const float part = (fraction - kStarts[i]) / (kStarts[i + 1] - kStarts[i]);
        return kHeights[i] * 4 * part * (1 - part);
    }
    return 0;
}
}  // namespace

bool LandBall::ReadLatestStroke(const FightState& fight) {
    if (!fight.mapInfo) return false;
    const MapInfo& map = *fight.mapInfo;
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    path_ = BuildBigMapLinePathData(map, strikes, true);
    steps_ = GetDrawingSteps(path_);
    view_.emplace(PositionOf(map, GetPreviousLie(map, strikes, fight.extraGame.HasStarted())), map.holePos,
                  Rect()->Size());
    return !steps_.empty();
}

Vec2 LandBall::ChooseTopOfFlight(const FightState& fight, Vec2 start, std::optional<int> lowHeightYards) {
    const float startX = Rect()->ToLocal(start).x;
    const bool isStrokeKnown = !fight.pendingStrike.IsInProgress() || fight.pendingStrike.HasReply();
    const bool isEndKnown = isStrokeKnown && ReadLatestStroke(fight);
    const float endX = isEndKnown ? GroundPositionAt(steps_.front(), 1).x : GuessEndX(fight);
    if (isEndKnown && lowHeightYards) {
        const Vec2 middle = BallOffsetAt(steps_.front(), 0.5f);
        const float height = static_cast<float>(YardsToMeters(*lowHeightYards)) * view_->UnitsPerMeter(middle.y);
        top_ = view_->ToPicture(middle) - Vec2{0, height};
    } else {
        top_ = {std::lerp(startX, endX, kSideShareOfRise), kSkyDepth};
    }
    if (IsBesidePicture(endX)) {
        top_.x = std::copysign(kSideShareOfRise * kFarthestAside * HalfWindowWidth(), endX);
    }
    sideWayOfFall_ = (top_.x - startX) * (1 / kSideShareOfRise - 1);
    const float size = isEndKnown ? SizeAt(GroundPositionAt(steps_.front(), 0.5f)) : kFarSize;
    return Rect()->ToWorld()({top_.x, size / 2 - top_.y});
}

float LandBall::EaseSideways(float riseFraction) {
    // This share of the way is flown steadily, so that the ball is as fast at the top as when it begins to fall.
    constexpr float kSteadyShare = (1 / kSideShareOfRise - 1) * ShotTimes::kFlightSeconds / kFallFromSkySeconds;
    return std::lerp(EaseValue(Ease::OutCubic, riseFraction), riseFraction, kSteadyShare);
}

// A rough guess from aim and wind, as if the ball came down as far away as the hole.
float LandBall::GuessEndX(const FightState& fight) const {
    constexpr double kDegreesPerWind = 0.5;  // by which side wind of 1 m/s turns a flight
    constexpr double kScale = LGMatchManager::GameDataScale;
    const MapInfo& map = *fight.mapInfo;
    const Lie start = fight.CurrentLie();
    const double windAngle = LG::Match().WindAngle() / kScale - BearingToHole(map, start),
                 sideWind = LG::Match().WindSpeed() / kScale * std::sin(windAngle * Angles::kPi / 180);
    const auto angle = static_cast<float>((fight.startAim + kDegreesPerWind * sideWind) * Angles::kPi / 180),
               distance = static_cast<float>(MetersToHole(map, start));
    const LandView view(PositionOf(map, start), map.holePos, Rect()->Size());
    return view.ToPicture({distance * std::sin(angle), distance * std::cos(angle)}).x;
}

// Looks after a ball that would come to rest beside the picture. The land turns below the ball, which falls on as it
// has flown.
std::optional<Vector2Double> LandBall::TurnToRestingBall() {
    if (!IsBesidePicture(GroundPositionAt(steps_.back(), 1).x)) return std::nullopt;
    const std::vector<Vec2>& path = path_.LatestPath();
    const Vec2 start = path[path_.LatestStrikeStartCount - 1], way = path.back() - start;
    const auto lookAt = [this, start](Vec2 place) {
        view_.emplace(Vector2Double{start.x, start.y}, Vector2Double{place.x, place.y}, Rect()->Size());
    };
    lookAt(path.back());
    const float distance = std::hypot(way.x, way.y),
                angle = std::atan((top_.x + sideWayOfFall_) / (distance * view_->UnitsPerMeter(distance)));
    const Vec2 middle = start + Vec2{way.x * std::cos(angle) - way.y * std::sin(angle),
                                     way.x * std::sin(angle) + way.y * std::cos(angle)};
    lookAt(middle);
    return Vector2Double{middle.x, middle.y};
}

std::optional<Vector2Double> LandBall::PlayFallAnim(const FightState& fight) {
    if (fight.startClub == ConfPvpClubEnum::PUTTER || !ReadLatestStroke(fight)) return std::nullopt;
    const std::optional<Vector2Double> turnedTo = TurnToRestingBall();
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    const proto::StrikeData& strike = *strikes.rbegin();
    end_ = static_cast<GroundType>(strike.m());
    const std::vector<Vec2>& path = path_.LatestPath();
    const Vec2 roll = path.back() - path[path_.LatestStrikeFlightEndCount - 1];
    const float rollMeters = std::hypot(roll.x, roll.y);
    const bool isCaught = (end_ == GroundType::WATER || end_ == GroundType::SAND) && rollMeters < kShortRoll;
    if (end_ == GroundType::HOLE) {  // drops when its sound plays
        constexpr auto kLanding = ShotTimes::LandingAnimationOn(GroundType::TEE_BOX, GroundType::HOLE, false);
        rollSeconds_ = static_cast<float>(kLanding.soundAt - ShotTimes::kFallSeconds);
    } else {
        const float maxSeconds = end_ == GroundType::OUT_OF_BOUNDS ? 0.6f : 1.1f;  // players soon turn back
        rollSeconds_ = isCaught ? 0 : std::clamp(0.5f + rollMeters * 0.03f, 0.6f, maxSeconds);
    }
    bounce_ =
        std::clamp(2.5f * rollMeters, kMinBounce, kMaxBounce) * SizeAt(GroundPositionAt(steps_.back(), 1)) / kNearSize;
    secondsToImpact_ = kFallFromSkySeconds + rollSeconds_;
    seconds_ = 0;
    const float duration = secondsToImpact_ + kImpactSeconds;
    time_ = Tweens::Make(this, duration, [] {}, [this, duration](float fraction) { seconds_ = fraction * duration; });
    time_.SetEase(Ease::Linear);
    return turnedTo;
}

void LandBall::FadeOut(float seconds) {
    Motion::Alpha(this, 0, seconds).OnComplete([this] { Clear(); });
}

void LandBall::Clear() {
    Tweens::Kill(this);
    SetAlpha(1);
    time_.Kill();
    seconds_.reset();
    trail_.clear();
}

std::optional<Vec2> LandBall::Ground() const {
    return seconds_ ? std::optional(MomentAt(*seconds_).ground) : std::nullopt;
}

Vec2 LandBall::BallOffsetAt(const DrawingStep& step, float fraction) const {
    const Vec2 position = PartOfLine(path_.LatestPath(), step, fraction).back();
    return view_->OffsetFromBall({position.y, position.x});
}

Vec2 LandBall::GroundPositionAt(const DrawingStep& step, float fraction) const {
    return view_->ToPicture(BallOffsetAt(step, fraction));
}

float LandBall::SizeAt(Vec2 ground) const {
    const float farEnd = LandView::kFarEnd * view_->Size().y, nearEnd = LandView::kNearEnd * view_->Size().y;
    return std::lerp(kFarSize, kNearSize, std::clamp((ground.y - farEnd) / (nearEnd - farEnd), 0.0f, 1.0f));
}

LandBall::Moment LandBall::MomentAt(float seconds) const {
    if (seconds < kFallFromSkySeconds) {
        const float fallen = std::max(seconds, 0.0f) / kFallFromSkySeconds;
        const Vec2 end = GroundPositionAt(steps_.front(), 1);
        // The ball goes on sideways as it has risen, and bends to its end.
        const Vec2 drift{sideWayOfFall_, 0};
        return {GroundPositionAt(steps_.front(), std::lerp(0.5f, 1.0f, fallen)),
                top_ + drift * fallen + (end - top_ - drift) * (fallen * fallen), fallen};
    }
    const float fraction = rollSeconds_ > 0 ? std::min((seconds - kFallFromSkySeconds) / rollSeconds_, 1.0f) : 1;
    const Vec2 ground = GroundPositionAt(steps_.back(), steps_.size() > 1 ? EaseValue(Ease::OutQuad, fraction) : 1);
    return {ground, ground - Vec2{0, bounce_ * BounceHeight(fraction)}};
}

bool LandBall::IsLost() const {
    return seconds_ >= secondsToImpact_ &&
           (end_ == GroundType::HOLE || end_ == GroundType::OUT_OF_BOUNDS || end_ == GroundType::WATER);
}

void LandBall::Draw(Brush& brush) {
    DrawTrail(brush);
    if (!seconds_) return;
    const Moment now = MomentAt(*seconds_);
    const float size = SizeAt(now.ground);
    if (!IsLost()) {
        DrawOval(brush, now.ground, Vec2{0.7f, 0.25f} * size, Fade(kShadowColor, 0.5f * now.fallen));
        DrawOval(brush, now.ball - Vec2{0, size / 2}, Vec2{0.5f, 0.5f} * size, kBallColor);
    }
    if (seconds_ >= secondsToImpact_) DrawImpact(brush);
}

void LandBall::AddToTrail(Vec2 worldPosition) { trail_.push_back({Rect()->ToLocal(worldPosition), Clock::Time()}); }

void LandBall::OnLateFrame() {
    if (seconds_ && !IsLost()) {
        const Moment now = MomentAt(*seconds_);
        AddToTrail(Rect()->ToWorld()({now.ball.x, SizeAt(now.ground) / 2 - now.ball.y}));
    }
    std::erase_if(trail_, [](const TrailPoint& point) { return Clock::Time() - point.time > kTrailSeconds; });
}

void LandBall::DrawTrail(Brush& brush) const {
    const auto glowOf = [](const TrailPoint& point) {
        return 1 - static_cast<float>(Clock::Time() - point.time) / kTrailSeconds;
    };
    for (std::size_t i = 1; i < trail_.size(); ++i) {
        const TrailPoint &from = trail_[i - 1], &to = trail_[i];
        const Vec2 way = to.position - from.position;
        const float length = std::hypot(way.x, way.y), glow = glowOf(to);
        if (length < 0.1f) continue;
        const Vec2 aside = Vec2{way.y, -way.x} * (kTrailWidth / 2 / length);
        const Vec2 start = aside * glowOf(from), end = aside * glow;
        brush.DrawPolygon(
            std::array{from.position + start, from.position - start, to.position - end, to.position + end},
            Fade(kTrailColor, glow));
    }
}

void LandBall::DrawImpact(Brush& brush) const {
    struct Look {
        Color drops, ring;
        float height;  // in balls
    };
    const auto look = [this]() -> std::optional<Look> {
        switch (end_) {
            case GroundType::WATER: return Look{{0.87f, 0.95f, 0.98f, 1}, {0.87f, 0.95f, 0.98f, 0.5f}, 4.2f};
            case GroundType::SAND: return Look{{0.93f, 0.83f, 0.62f, 1}, {0.72f, 0.58f, 0.36f, 0.6f}, 3.2f};
            case GroundType::OUT_OF_BOUNDS: return Look{{0.72f, 0.5f, 0.24f, 1}, {0, 0, 0, 0}, 3.4f};
            case GroundType::HOLE: return Look{{0.9f, 0.7f, 0.26f, 1}, {1, 0.93f, 0.72f, 0.6f}, 6};
            default: return std::nullopt;
        }
    }();
    const float fraction = (*seconds_ - secondsToImpact_) / kImpactSeconds;
    if (!look || fraction >= 1) return;
    const Vec2 ground = MomentAt(secondsToImpact_).ground;
    const float size = SizeAt(ground), fading = 1 - fraction * fraction;
    const float spread = EaseValue(Ease::OutCubic, fraction);
    DrawOval(brush, ground, Vec2{4, 1.3f} * (spread * size), Fade(look->ring, 1 - fraction));
    if (end_ == GroundType::WATER) {
        DrawOval(brush, ground, Vec2{2, 0.6f} * (spread * size), Fade(look->ring, 1 - fraction));
        const float jet = 4 * std::min(1.4f * fraction, 1.0f) * (1 - std::min(1.4f * fraction, 1.0f));
        DrawOval(brush, ground - Vec2{0, 1.6f * jet * size}, Vec2{0.5f, 1.6f * jet} * size, Fade(look->drops, fading));
    }
    constexpr int kDrops = 14;
    for (int i = 0; i < kDrops; ++i) {
        const float side = 2 * static_cast<float>(i) / (kDrops - 1) - 1, unevenness = static_cast<float>(i * 7 % 5) / 5;
        const float life = std::min(fraction * (1.15f + 0.5f * unevenness), 1.0f);
        const float up = look->height * (1 - 0.6f * side * side) * (0.6f + 0.4f * unevenness) * 4 * life * (1 - life);
        DrawOval(brush, ground + Vec2{side * 3.4f * life, -up} * size, Vec2{0.2f, 0.2f} * (size * (1 - 0.4f * life)),
                 Fade(look->drops, life < 1 ? fading : 0));
    }
}
