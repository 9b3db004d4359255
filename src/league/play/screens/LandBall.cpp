#include "league/play/screens/LandBall.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/Angles.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Brush.h"
#include "engine/canvas/Motion.h"
#include "engine/canvas/Sprites.h"
#include "league/LG.h"
#include "league/ball/ShotTimes.h"
#include "league/ball/Yards.h"
#include "league/screens/WidenToWindow.h"

namespace {
using GroundType = ConfPvpGroundTypeEnum;

// Seconds since the ball flew off.
constexpr float kTopSeconds = ShotTimes::kFlightSeconds,
                kTouchdownSeconds = kTopSeconds + static_cast<float>(ShotTimes::kPauseBeforeLandingSeconds);
constexpr float kTopFraction = kTopSeconds / kTouchdownSeconds;
constexpr float kStripTop = 278;                // of the strip while the ball flies: units from the lower edge
constexpr float kSkyDepth = 25;                 // where high balls are highest, below the data of the flight: units
constexpr float kFarSize = 11, kNearSize = 20;  // units; a ball of true size would be invisible
constexpr float kTrailSeconds = 2, kTrailWidth = 9;
constexpr float kImpactSeconds = 1.1f;      // how long water, sand or leaves are in the air
constexpr double kShortRoll = 2;            // metres; balls that come down in water or sand roll no farther
constexpr float kFirstBounceShare = 0.36f;  // of the time that the ball rolls
constexpr Color kTrailColor{0.98f, 0.82f, 0.42f, 1}, kShadowColor{0.02f, 0.08f, 0.055f, 1};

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
    constexpr float kStarts[] = {0, kFirstBounceShare, 0.58f, 0.7f}, kHeights[] = {1, 0.37f, 0.12f};
    for (int i = 0; i < 3; ++i) {
        if (fraction >= kStarts[i + 1]) continue;
        const float part = (fraction - kStarts[i]) / (kStarts[i + 1] - kStarts[i]);
        return kHeights[i] * 4 * part * (1 - part);
    }
    return 0;
}
}  // namespace

// A ball's way through the air: a parabola in perspective, so everything is divided by the distance, which grows
// steadily. Positions are in the picture, y down. `fraction`: of the time from the start to the end.
struct LandBall::Arc {
    Vec2 start, end;
    float recession = 0;  // how much farther away the end is than the start: 1 is twice as far
    float lift = 0;       // units
    bool isFar = false;   // so high up that the ball looks small there

    // The arc is highest at `topY`, at this fraction.
    static Arc WithTop(Vec2 start, Vec2 end, float topY, float topFraction) {
        const float lift = (start.y - topY) / (topFraction * topFraction);
        return {start, end, (start.y - end.y + lift * (1 - 2 * topFraction)) / (end.y - topY), lift, true};
    }
    float TopY() const {
        float top = end.y;
        for (float fraction = 0; fraction < 1; fraction += 0.02f)
            top = std::min(top, GroundAt(fraction).y - HeightAt(fraction));
        return top;
    }
    Vec2 GroundAt(float fraction) const {
        return start + (end - start) * (fraction * (1 + recession) / (1 + recession * fraction));
    }
    float HeightAt(float fraction) const { return lift * fraction * (1 - fraction) / (1 + recession * fraction); }
    float ImpactSpeed() const { return lift / (1 + recession); }  // units, in the time from the start to the end
};

void LandBall::FlyAway(const FightState& fight, Vec2 start, std::optional<int> heightYards) {
    Clear();
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    isLandingKnown_ = !strikes.empty() && fight.pendingStrike.IsResultKnown();
    const MapInfo& map = *fight.mapInfo;
    from_ = PositionOf(
        map, isLandingKnown_ ? GetPreviousLie(map, strikes, fight.extraGame.HasStarted()) : fight.CurrentLie());
    hole_ = map.holePos;
    start_ = Rect()->ToLocal(start) + Vec2{0, Rect()->Height()};
    heightYards_ = heightYards;
    landing_ = expectedLanding_ = isLandingKnown_ ? LandingOf(*strikes.rbegin(), fight) : ExpectLanding(fight);
    seconds_ = 0;
}

std::optional<Vector2Double> LandBall::ComeDown(const FightState& fight) {
    const HoleReport::Strikes strikes = MyStrikesOnCurrentHole();
    if (!seconds_ || strikes.empty()) return std::nullopt;
    isLandingKnown_ = true;
    landing_ = LandingOf(*strikes.rbegin(), fight);
    seconds_ = std::max(*seconds_, kTopSeconds);
    return landing_.turnedTo;
}

void LandBall::OnLateFrame() {
    if (!seconds_) return;
    *seconds_ += Clock::DeltaTime();
    if (!isLandingKnown_) seconds_ = std::min(*seconds_, kTopSeconds);
}

void LandBall::FadeOut(float seconds) {
    Motion::Alpha(this, 0, seconds).OnComplete([this] { Clear(); });
}

void LandBall::Clear() {
    Tweens::Kill(this);
    SetAlpha(1);
    seconds_.reset();
}

// ── where it lands ──

LandBall::Landing LandBall::LandingOf(const proto::StrikeData& strike, const FightState& fight) const {
    Landing landing;
    landing.ground = static_cast<GroundType>(strike.m());
    landing.rest = PositionOf(*fight.mapInfo, {strike.x(), strike.y()});
    // A putt that the server has made is shown like a drive.
    const bool isPutt = fight.startClub == ConfPvpClubEnum::PUTTER;
    landing.touchdown = isPutt ? landing.rest : PositionOf(*fight.mapInfo, {strike.lx(), strike.ly()});
    const double rollMeters = Vector2Double::Distance(landing.touchdown, landing.rest);
    if (landing.ground == GroundType::HOLE) {  // drops when its sound plays
        constexpr auto kLanding = ShotTimes::LandingAnimationOn(GroundType::TEE_BOX, GroundType::HOLE, false);
        landing.rollSeconds = static_cast<float>(kLanding.soundAt - ShotTimes::kFallSeconds);
    } else if (rollMeters < kShortRoll && (landing.ground == GroundType::WATER || landing.ground == GroundType::SAND)) {
        landing.rest = landing.touchdown;
    } else {
        const double maxSeconds = landing.ground == GroundType::OUT_OF_BOUNDS ? 0.6 : 1.1;  // players soon turn back
        landing.rollSeconds = static_cast<float>(std::clamp(0.5 + rollMeters * 0.03, 0.6, maxSeconds));
    }
    return TurnToRest(landing);
}

// Where the ball should land. Only the server knows how far it has started off its line.
LandBall::Landing LandBall::ExpectLanding(const FightState& fight) const {
    constexpr double kScale = LGMatchManager::GameDataScale;
    const Swing swing = fight.startSwing.ToSwing(fight.startClub, GetClubStar(fight.startClub));
    const Wind wind{LG::Match().WindSpeed() / kScale, LG::Match().WindAngle() / kScale};
    Stroke stroke(*fight.mapInfo);
    const StrokeResult& end = stroke.Play(fight.CurrentLie(), swing, wind, 0);
    return TurnToRest({.touchdown = end.touchdown, .rest = end.restPosition});
}

// Looks after a ball that would come to rest beside the picture: the land turns until it rests near the edge.
LandBall::Landing LandBall::TurnToRest(Landing landing) const {
    constexpr float kMargin = 30, kFarthestAside = 0.8f;  // units; share of the way from the middle to the edge
    const float halfWidth = WidenToWindow({}).width / 2, x = ToPicture(landing, landing.rest).x;
    if (std::abs(x) < halfWidth - kMargin) return landing;
    landing.turnedTo = landing.rest;
    const Vector2Double way = landing.rest - from_;
    const auto meters = static_cast<float>(way.magnitude());
    const double angle =
        std::atan(std::copysign(kFarthestAside * halfWidth, x) / (meters * ViewOf(landing).UnitsPerMeter(meters)));
    landing.turnedTo = Vector2Double{from_.x + way.x * std::cos(angle) - way.y * std::sin(angle),
                                     from_.y + way.x * std::sin(angle) + way.y * std::cos(angle)};
    return landing;
}

LandView LandBall::ViewOf(const Landing& landing) const {
    return {from_, landing.turnedTo.value_or(hole_), Rect()->Size()};
}

Vec2 LandBall::ToPicture(const Landing& landing, Vector2Double place) const {
    const LandView view = ViewOf(landing);
    return view.ToPicture(view.OffsetFromBall({static_cast<float>(place.y), static_cast<float>(place.x)}));
}

// ── where it is ──

std::optional<LandBall::Moment> LandBall::Now() const {
    return seconds_ ? std::optional(MomentAt(*seconds_)) : std::nullopt;
}

LandBall::Moment LandBall::MomentAt(float seconds) const {
    return seconds < kTouchdownSeconds ? FlightAt(seconds) : RollAt(seconds - kTouchdownSeconds);
}

// Nearest to the player the strip hides the land, and shows the ball itself.
float LandBall::SizeOnGround(Vec2 ground) const {
    const float height = Rect()->Height(), farEnd = LandView::kFarEnd * height, nearEnd = LandView::kNearEnd * height,
                aboveStrip = height - kStripTop - ground.y;
    return std::lerp(kFarSize, kNearSize, std::clamp((ground.y - farEnd) / (nearEnd - farEnd), 0.0f, 1.0f)) *
           std::clamp(aboveStrip / kNearSize, 0.0f, 1.0f);
}

LandBall::Arc LandBall::ArcTo(Vec2 touchdown) const {
    const Vec2 start{start_.x, Rect()->Height() - start_.y}, end = touchdown - Vec2{0, SizeOnGround(touchdown) / 2};
    const Arc highest = Arc::WithTop(start, end, kSkyDepth, kTopFraction);
    if (!heightYards_) return highest;
    const LandView view = ViewOf(landing_);
    const auto carry = static_cast<float>(Vector2Double::Distance(from_, landing_.touchdown)),
               height = static_cast<float>(YardsToMeters(*heightYards_));
    const Arc real{start, end, view.UnitsPerMeter(0) / view.UnitsPerMeter(carry) - 1,
                   4 * height * view.UnitsPerMeter(0)};
    return real.TopY() < kSkyDepth ? highest : real;
}

LandBall::Moment LandBall::FlightAt(float seconds) const {
    // It comes out of the strip towards the player, then shrinks.
    constexpr float kStartSize = 45, kLargestSize = 67, kSmallestSize = 8.4f, kGrowingSeconds = 0.1f;
    const float fallen = std::clamp((seconds - kTopSeconds) / (kTouchdownSeconds - kTopSeconds), 0.0f, 1.0f);
    // A reply that came late corrects the fall little by little.
    const Vec2 touchdown = Tweens::Lerp(ToPicture(expectedLanding_, expectedLanding_.touchdown),
                                        ToPicture(landing_, landing_.touchdown), EaseValue(Ease::InOutQuad, fallen));
    const Arc arc = ArcTo(touchdown);
    const float lastSize = SizeOnGround(touchdown), sizeAtTop = arc.isFar ? kSmallestSize : lastSize;
    const float size =
        seconds < kGrowingSeconds ? std::lerp(kStartSize, kLargestSize, seconds / kGrowingSeconds)
        : seconds < kTopSeconds
            ? std::lerp(kLargestSize, sizeAtTop, (seconds - kGrowingSeconds) / (kTopSeconds - kGrowingSeconds))
            : std::lerp(sizeAtTop, lastSize, fallen);
    const float fraction = seconds / kTouchdownSeconds;
    const Vec2 below = arc.GroundAt(fraction);
    return {below + Vec2{0, lastSize / 2}, below - Vec2{0, arc.HeightAt(fraction)}, size};
}

LandBall::Moment LandBall::RollAt(float seconds) const {
    constexpr float kLivelyRoll = 22, kMinBounce = 0.1f, kMaxBounce = 0.8f;  // metres; shares of the speed before
    const float fraction = landing_.rollSeconds > 0 ? std::min(seconds / landing_.rollSeconds, 1.0f) : 1;
    const Vec2 touchdown = ToPicture(landing_, landing_.touchdown), rest = ToPicture(landing_, landing_.rest),
               ground = Tweens::Lerp(touchdown, rest, EaseValue(Ease::OutQuad, fraction));
    const auto rollMeters = static_cast<float>(Vector2Double::Distance(landing_.touchdown, landing_.rest));
    const float speed = std::clamp(rollMeters / kLivelyRoll, kMinBounce, kMaxBounce) * ArcTo(touchdown).ImpactSpeed() /
                        kTouchdownSeconds,
                bounce = speed * kFirstBounceShare * landing_.rollSeconds / 4, size = SizeOnGround(ground);
    return {ground, ground - Vec2{0, size / 2 + bounce * BounceHeight(fraction)}, size};
}

bool LandBall::IsLost() const {
    return seconds_ >= kTouchdownSeconds + landing_.rollSeconds &&
           (landing_.ground == GroundType::HOLE || landing_.ground == GroundType::OUT_OF_BOUNDS ||
            landing_.ground == GroundType::WATER);
}

// ── the picture ──

void LandBall::Draw(Brush& brush) {
    if (!seconds_) return;
    DrawTrail(brush);
    const Moment now = MomentAt(*seconds_);
    if (!IsLost()) {
        const float nearness = std::clamp((*seconds_ - kTopSeconds) / (kTouchdownSeconds - kTopSeconds), 0.0f, 1.0f);
        DrawOval(brush, now.ground, Vec2{0.7f, 0.25f} * now.size, Fade(kShadowColor, 0.5f * nearness));
        const SpritePtr picture = FindSprite("ball/item_300001");
        brush.DrawPicture(picture->texture, picture->source,
                          {now.ball.x - now.size / 2, -now.ball.y - now.size / 2, now.size, now.size});
    }
    DrawImpact(brush);
}

void LandBall::DrawTrail(Brush& brush) const {
    constexpr float kStep = 1 / 60.0f, kStepInStrip = kStep / 8;  // seconds
    const auto glowAt = [this](float seconds) { return 1 - (*seconds_ - seconds) / kTrailSeconds; };
    // When the strip has become small, it shows the ball from the side. The trail then begins at its upper edge.
    const float stripTop = Rect()->Height() - kStripTop,
                glowInStrip = std::max(1 - *seconds_ / kStripShrinkSeconds, 0.0f);
    float time = std::max(*seconds_ - kTrailSeconds, 0.0f);
    for (Moment from = MomentAt(time); time < *seconds_;) {
        const bool isInStrip = from.ball.y > stripTop;
        const float next = std::min(time + (isInStrip ? kStepInStrip : kStep), *seconds_);
        const Moment to = MomentAt(next);
        const Vec2 way = to.ball - from.ball;
        const float length = std::hypot(way.x, way.y);
        if (length > 0.1f) {
            const auto edge = [&](const Moment& moment, float seconds, float side) {
                const float halfWidth = side * glowAt(seconds) * std::min(kTrailWidth, moment.size) / 2;
                return Vec2{moment.ball.x + way.y / length * halfWidth, -moment.ball.y + way.x / length * halfWidth};
            };
            brush.DrawPolygon(
                std::array{edge(from, time, 1), edge(from, time, -1), edge(to, next, -1), edge(to, next, 1)},
                Fade(kTrailColor, glowAt(next) * (isInStrip ? glowInStrip : 1)));
            from = to;
        }
        time = next;
    }
}

void LandBall::DrawImpact(Brush& brush) const {
    struct Look {
        Color drops, ring;
        float height;  // in balls
    };
    const auto look = [this]() -> std::optional<Look> {
        switch (landing_.ground) {
            case GroundType::WATER: return Look{{0.87f, 0.95f, 0.98f, 1}, {0.87f, 0.95f, 0.98f, 0.5f}, 4.2f};
            case GroundType::SAND: return Look{{0.93f, 0.83f, 0.62f, 1}, {0.72f, 0.58f, 0.36f, 0.6f}, 3.2f};
            case GroundType::OUT_OF_BOUNDS: return Look{{0.72f, 0.5f, 0.24f, 1}, {0, 0, 0, 0}, 3.4f};
            case GroundType::HOLE: return Look{{0.9f, 0.7f, 0.26f, 1}, {1, 0.93f, 0.72f, 0.6f}, 6};
            default: return std::nullopt;
        }
    }();
    const float restSeconds = kTouchdownSeconds + landing_.rollSeconds,
                fraction = (*seconds_ - restSeconds) / kImpactSeconds;
    if (!look || fraction < 0 || fraction >= 1) return;
    const auto [ground, ball, size] = MomentAt(restSeconds);
    const float fading = 1 - fraction * fraction;
    const float spread = EaseValue(Ease::OutCubic, fraction);
    DrawOval(brush, ground, Vec2{4, 1.3f} * (spread * size), Fade(look->ring, 1 - fraction));
    if (landing_.ground == GroundType::WATER) {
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
