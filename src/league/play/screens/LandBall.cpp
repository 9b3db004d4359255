#include "league/play/screens/LandBall.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/Angles.h"
#include "engine/canvas/Brush.h"

namespace {
constexpr float kFarSize = 10, kNearSize = 18;  // units; a ball of true size would be invisible
constexpr float kHeightFactor = 3.5f;           // seen from high above, true heights look flat
constexpr float kUnseenFlight = 0.4f;           // the part of the flight before the ball falls out of the sky
constexpr float kHighestBounce = 20;            // units
constexpr float kShortRoll = 2;                 // metres; balls that come down in water or sand roll no farther
constexpr float kTrailSeconds = 0.13f, kSplashSeconds = 0.6f;
constexpr Color kBallColor{1, 1, 1, 1}, kShadowColor{0.02f, 0.08f, 0.055f, 1}, kWaterColor{0.87f, 0.95f, 0.98f, 1},
    kSandColor{0.82f, 0.69f, 0.47f, 1};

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
}  // namespace

void LandBall::Fall(const FightState& fight) {
    Clear();
    if (!fight.mapInfo || fight.startClub == ConfPvpClubEnum::PUTTER) return;
    const MapInfo& map = *fight.mapInfo;
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    path_ = BuildBigMapLinePathData(map, strikes, true);
    steps_ = GetDrawingSteps(path_);
    if (steps_.empty()) return;
    view_.emplace(PositionOf(map, GetPreviousLie(map, strikes, fight.extraGame.HasStarted())), map.holePos,
                  Rect()->Size());
    const proto::StrikeData& strike = *strikes.rbegin();
    end_ = static_cast<ConfPvpGroundTypeEnum>(strike.m());
    apex_ = static_cast<float>(strike.hz() / 1000.0 / map.pixelPerMeter);
    const Vec2 roll = path_.LatestPath().back() - path_.LatestPath()[path_.LatestStrikeFlightEndCount - 1];
    roll_ = std::hypot(roll.x, roll.y);
    seconds_ = secondsToEnd_ = 0;
    for (const DrawingStep& step : steps_) secondsToEnd_ += step.seconds;
    secondsToSplash_ = roll_ < kShortRoll ? steps_.front().seconds : secondsToEnd_;
    const bool isBeyondHorizon = MomentAt(secondsToEnd_).ground.y < LandView::kFarEnd * view_->Size().y;
    if (isBeyondHorizon) return Clear();
    const float duration = secondsToEnd_ + kSplashSeconds;
    time_ = Tweens::Make(this, duration, [] {}, [this, duration](float fraction) { seconds_ = fraction * duration; });
}

void LandBall::Clear() {
    time_.Kill();
    view_.reset();
}

std::optional<Vec2> LandBall::Ground() const { return view_ ? std::optional(MomentAt(seconds_).ground) : std::nullopt; }

LandBall::Moment LandBall::MomentAt(float seconds) const {
    const DrawingStep& flight = steps_.front();
    const bool isFlying = seconds < flight.seconds || steps_.size() == 1;
    const DrawingStep& step = isFlying ? flight : steps_.back();
    const float fraction = std::clamp((isFlying ? seconds : seconds - flight.seconds) / step.seconds, 0.0f, 1.0f);
    const Vec2 position = PartOfLine(path_.LatestPath(), step, fraction).back(),
               fromBall = view_->FromBall({position.y, position.x});
    Moment moment{view_->ToPicture(fromBall)};
    if (isFlying) {
        moment.fallen = std::max(fraction - kUnseenFlight, 0.0f) / (1 - kUnseenFlight);
        const float apex = std::min(apex_ * kHeightFactor * view_->UnitsPerMeter(fromBall.y), moment.ground.y);
        moment.height = apex * (1 - moment.fallen * moment.fallen);
    } else {
        const float bounce = std::abs(std::sin(2 * static_cast<float>(Angles::kPi) * fraction));
        moment.height = std::min(2 * roll_, kHighestBounce) * bounce * (1 - fraction);
    }
    return moment;
}

void LandBall::Draw(Brush& brush) {
    if (!view_) return;
    using enum ConfPvpGroundTypeEnum;
    const Moment now = MomentAt(seconds_);
    const float farEnd = LandView::kFarEnd * view_->Size().y, nearEnd = LandView::kNearEnd * view_->Size().y,
                nearness = std::clamp((now.ground.y - farEnd) / (nearEnd - farEnd), 0.0f, 1.0f),
                size = std::lerp(kFarSize, kNearSize, nearness);
    const bool isSplashing = (end_ == WATER || end_ == SAND) && seconds_ >= secondsToSplash_;
    if (isSplashing) DrawSplash(brush, now.ground, size);
    const bool isLost =
        end_ == HOLE || end_ == OUT_OF_BOUNDS ? seconds_ >= secondsToEnd_ : isSplashing && end_ == WATER;
    if (now.fallen == 0 || isLost) return;

    const auto middleOf = [size](const Moment& moment) { return moment.ground - Vec2{0, moment.height + size / 2}; };
    const Vec2 ball = middleOf(now);
    DrawOval(brush, now.ground, Vec2{0.7f, 0.25f} * size, Fade(kShadowColor, 0.5f * now.fallen));
    if (now.fallen < 1) {
        const Vec2 tail = middleOf(MomentAt(seconds_ - kTrailSeconds));
        brush.DrawPolygon(
            std::array{Vec2{ball.x - size / 2, -ball.y}, Vec2{ball.x + size / 2, -ball.y}, Vec2{tail.x, -tail.y}},
            Fade(kBallColor, 0.6f * now.fallen));
    }
    DrawOval(brush, ball, Vec2{0.5f, 0.5f} * size, Fade(kBallColor, std::min(5 * now.fallen, 1.0f)));
}

// Water shoots up in a jet, sand in a cloud. Drops fly aside and fall back.
void LandBall::DrawSplash(Brush& brush, Vec2 ground, float ballSize) const {
    constexpr Vec2 kDrops[]{{-3, 1.4f}, {-1.8f, 2.6f}, {-0.7f, 3.4f}, {0.8f, 2.9f}, {1.9f, 2.2f}, {3.1f, 1.6f}};
    const float fraction = (seconds_ - secondsToSplash_) / kSplashSeconds;
    if (fraction >= 1) return;
    const bool isWater = end_ == ConfPvpGroundTypeEnum::WATER;
    const Color color = Fade(isWater ? kWaterColor : kSandColor, 1 - fraction * fraction);
    const float rise = 4 * fraction * (1 - fraction), spread = std::sqrt(fraction);
    if (isWater) {
        DrawOval(brush, ground, Vec2{3, 0.9f} * (spread * ballSize), Fade(color, 0.4f));
        DrawOval(brush, ground - Vec2{0, 1.3f * rise * ballSize}, Vec2{0.45f, 1.3f * rise} * ballSize, color);
    } else {
        DrawOval(brush, ground - Vec2{0, spread * ballSize}, Vec2{1.7f, 1.2f} * (spread * ballSize), Fade(color, 0.5f));
    }
    for (const Vec2 drop : kDrops) {
        DrawOval(brush, ground + Vec2{drop.x * spread, -drop.y * rise} * ballSize, Vec2{0.22f, 0.22f} * ballSize,
                 color);
    }
}
