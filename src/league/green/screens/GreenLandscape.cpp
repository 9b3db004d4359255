/*
 * Build turns the outline and slope of the green into world shapes once, and Paint projects them
 * again for each picture without changing them. Build must come first, and again for another
 * green, since no link to the session is kept. Paint relies on order instead of a depth test: sky,
 * hills, land, bushes, bank and finally the bands of the green, each covering what lies behind it.
 */
#include "league/green/screens/GreenLandscape.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Rgb.h"
#include "league/screens/WidenToWindow.h"

namespace {
// kOverlapMeters are hidden under the next band or the green.
constexpr float kBandWidthMeters = 1.5f, kBankWidthMeters = 3, kOverlapMeters = 0.5f;
// The shading grows with the slope and with the distance from the middle, up to these values.
constexpr float kFullShadeSlope = 0.06f, kFullShadeMeters = 5;

constexpr Color kLightTurf = Rgb(0xA6EDB8), kTurf = Rgb(0x78C98D), kDarkTurf = Rgb(0x41935E);
constexpr Color kBankLight = Rgb(0x44A367), kBankDark = Rgb(0x2F7F52);
constexpr Color kLand = Rgb(0x1E4A41), kMownStripe = Rgb(0x235247), kHorizonLand = Rgb(0x2C5F55);
constexpr Color kSkyTop = Rgb(0x1A2B52), kSkyLow = Rgb(0x5E7FA0), kHills = Rgb(0x28505A), kFarHills = Rgb(0x3D6776);
constexpr Color kBush = Rgb(0x163A38), kBushLight = Rgb(0x1B443E);
}  // namespace

void GreenLandscape::Build(const GreenChallengeSession& session, const MapToWorld& world) {
    const auto& green = session.Green();
    std::vector<Vec2> polygon;
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (std::size_t i = 0; i < green.polyX.size(); ++i) {
        const Vec2 corner{static_cast<float>(green.polyX[i]), static_cast<float>(green.polyY[i])};
        polygon.push_back(corner);
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    // This is the middle of the bounding box, not the centre of mass. It gives the height of the
    // land and the point from which the bank and bushes spread outwards.
    const Vec2 middle = (low + high) * 0.5f;
    middle_ = world(middle);
    landHeight_ = middle_.y;

    Vec2 downhill = session.Downhill();
    // Without a downhill direction the bands still need one to be cut along.
    if (Dot(downhill, downhill) < 0.5f) downhill = {0, -1};
    const Vec2 across{downhill.y, -downhill.x};
    const float steepness = std::min(1.f, static_cast<float>(std::abs(green.slopeRate)) / kFullShadeSlope);

    // The left and right end of the green at `depth` metres down the slope.
    const auto endsAtDepth = [&](float depth) {
        // Each edge that crosses this depth widens the range. The two signs differ there, so the
        // division below cannot be by zero. A dent in the outline is bridged, as only the
        // outermost crossings count. If no edge crosses, the start values are returned.
        std::pair sides{1e9f, -1e9f};
        for (std::size_t i = 0; i < polygon.size(); ++i) {
            const Vec2 a = polygon[i], b = polygon[(i + 1) % polygon.size()];
            const float from = Dot(a, downhill) - depth, to = Dot(b, downhill) - depth;
            if ((from < 0) == (to < 0)) continue;
            const float acrossPosition = Dot(a + (b - a) * (from / (from - to)), across);
            sides = {std::min(sides.first, acrossPosition), std::max(sides.second, acrossPosition)};
        }
        return sides;
    };
    float top = 1e9f, bottom = -1e9f;
    for (const Vec2 corner : polygon) {
        top = std::min(top, Dot(corner, downhill));
        bottom = std::max(bottom, Dot(corner, downhill));
    }
    // The shading is neutral at the depth of the middle of the putt, so the contrast is centred on
    // the part being played.
    const float puttDepth = Dot((session.Start() + session.Hole()) * 0.5f, downhill);
    bands_.clear();
    int number = 0;
    for (float depth = top; depth < bottom; depth += kBandWidthMeters, ++number) {
        Band& band = bands_.emplace_back();
        const float end = std::min(depth + kBandWidthMeters + kOverlapMeters, bottom - 0.01f);
        for (int i = 0; i < 4; ++i) {
            // Exactly at the top no edge crosses, so the first corner is taken 1 cm further down.
            const float cornerDepth = std::max(depth + 0.01f, depth + (end - depth) * static_cast<float>(i) / 3);
            const auto [left, right] = endsAtDepth(cornerDepth);
            // The left corners run downhill and the right ones back uphill, so the outline goes
            // around the band without crossing itself.
            band.corners[i] = world(downhill * cornerDepth + across * left);
            band.corners[7 - i] = world(downhill * cornerDepth + across * right);
        }
        // On a slope of 0.03, a band with its middle 2.5 m below that of the putt gets 0.5 * 0.5 =
        // 0.25, a quarter of the way to the dark turf.
        const float shade =
            std::clamp((depth + kBandWidthMeters / 2 - puttDepth) / kFullShadeMeters, -1.f, 1.f) * steepness;
        band.color = MixColors(kTurf, shade < 0 ? kLightTurf : kDarkTurf, std::abs(shade));
        // The faint alternation keeps the bands visible even on a level green.
        if (number % 2) band.color = MixColors(band.color, kDarkTurf, 0.07f);
    }

    greenEdge_.clear();
    bankFoot_.clear();
    bushes_.clear();
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        // The bank starts half a metre inside the outline, where the bands will cover it, and ends
        // 3 m outside.
        const Vec2 outward = Normalized(polygon[i] - middle);
        greenEdge_.push_back(world(polygon[i] - outward * kOverlapMeters));
        Vec3 foot = world(polygon[i] + outward * kBankWidthMeters);
        // The feet all share the height of the land, although the edge of the green is higher on
        // one side than on the other.
        foot.y = landHeight_;
        bankFoot_.push_back(foot);
        if (i % 3) continue;
        // Remainders scatter the bushes 9 to 31 m beyond the bank, yet the same green gets the
        // same bushes each time. Corner 3 gives 9 + 19 = 28 m and a size of 1.1.
        const float distance = 9 + static_cast<float>(i * 37 % 23), size = 0.8f + static_cast<float>(i * 23 % 11) / 10;
        const Vec3 away = Normalized(Vec3{foot.x - middle_.x, 0, foot.z - middle_.z});
        bushes_.push_back({foot + away * distance, size});
    }
}

void GreenLandscape::PaintSky(PerspectivePen& pen, float horizon) const {
    constexpr int kSteps = 10;
    const Box box = WidenToWindow(pen.box);
    const float skyHeight = box.Top() - horizon;
    if (skyHeight <= 0) return;
    for (int i = 0; i < kSteps; ++i) {
        const float from = horizon + skyHeight * static_cast<float>(i) / kSteps;
        // Each strip is one unit taller than its share, which hides the seam to the next.
        pen.Fill({box.x, from, box.width, skyHeight / kSteps + 1},
                 MixColors(kSkyLow, kSkyTop, (static_cast<float>(i) + 0.5f) / kSteps));
    }
    // Two ranges of hills, each a row of upright pieces. They move across the picture when the camera turns.
    const float heading = std::atan2(pen.camera.forward.x, pen.camera.forward.z);
    // The field of view is in degrees, and pi / 360 converts half of it to radians.
    const float halfViewWidth = pen.camera.aspect * std::tan(pen.camera.fieldOfView * 3.14159265f / 360);
    constexpr int kPieces = 16;
    const auto hillTop = [&](float acrossPosition, bool far) {
        // Turns a place across the picture, 0 to 1, into a compass direction, so the hills belong
        // to the surroundings and not to the screen. The middle, 0.5, gives the heading itself.
        const float direction =
            heading + std::atan((acrossPosition * 2 - 1) * halfViewWidth * box.width / pen.box.width);
        // The factors of the direction are whole numbers, so the skyline closes after a full turn.
        // The far range stays between 0.28 and 0.96 and the near one between 0.07 and 0.53, so
        // neither sinks below the horizon.
        const float hill = far ? 0.62f + 0.24f * std::sin(direction * 5 + 1) + 0.1f * std::sin(direction * 13)
                               : 0.3f + 0.16f * std::sin(direction * 7 + 4) + 0.07f * std::sin(direction * 17 + 2);
        return horizon + hill * 0.055f * box.height;
    };
    for (const bool far : {true, false}) {
        for (int i = 0; i < kPieces; ++i) {
            const float from = static_cast<float>(i) / kPieces, to = static_cast<float>(i + 1) / kPieces;
            const float left = box.x + from * box.width, right = box.x + to * box.width + 1.5f;
            const Vec2 corners[] = {
                {left, horizon - 1}, {left, hillTop(from, far)}, {right, hillTop(to, far)}, {right, horizon - 1}};
            pen.DrawPolygon2D(corners, far ? kFarHills : kHills);
        }
    }
}

void GreenLandscape::PaintLand(PerspectivePen& pen, float horizon) const {
    const Box box = WidenToWindow(pen.box);
    pen.Fill({box.x, box.y, box.width, horizon - box.y}, kLand);
    pen.Fill({box.x, horizon - 0.012f * box.height, box.width, 0.012f * box.height}, kHorizonLand);
    // Slanted stripes of mown grass. They are only painted beyond the green, as it would hide most of the nearer ones.
    PerspectiveCamera cameraBeyondGreen = pen.camera;
    // Moves the near clip out to the farthest edge corner within the width of the picture. With
    // corners at depths 8, 14 and 20, stripes begin at 20. Only the copied camera changes, so the
    // bushes are still drawn with the original one.
    for (const Vec3 corner : greenEdge_) {
        const Vec3 projected = pen.camera.Project(corner);
        if (projected.z > 0 && projected.x > 0 && projected.x < 1)
            cameraBeyondGreen.nearClip = std::max(cameraBeyondGreen.nearClip, projected.z);
    }
    PerspectivePen farPen = pen.WithCamera(cameraBeyondGreen);
    constexpr float kStripeWidth = 5, kHalfStripeLength = 70;
    const Vec3 along = Normalized(Vec3{0.5f, 0, 0.87f}), sideways{along.z, 0, -along.x};
    // Thirteen stripes of 5 m with gaps of 5 m: number 1 covers 10 to 15 m from the middle.
    for (int i = -6; i <= 6; ++i) {
        const Vec3 from = middle_ + sideways * (static_cast<float>(i) * 2 * kStripeWidth);
        farPen.DrawPolygon(
            {from - along * kHalfStripeLength, from + sideways * kStripeWidth - along * kHalfStripeLength,
             from + sideways * kStripeWidth + along * kHalfStripeLength, from + along * kHalfStripeLength},
            kMownStripe);
    }
    for (const Bush& bush : bushes_) {
        // Skips bushes behind the camera or less than 5 m ahead, which could fill the picture.
        if (Dot(bush.position - pen.camera.position, pen.camera.forward) < 5) continue;
        // The discs are built from the camera's right direction, so a bush shows its broad side
        // from wherever it is seen.
        const Vec3 right = pen.camera.Right() * bush.size, up = Vec3{0, 1, 0} * bush.size;
        pen.DrawDisc(bush.position + up * 0.5f - right * 0.9f, right * 0.6f, up * 0.5f, kBush);
        pen.DrawDisc(bush.position + up * 0.4f + right * 0.9f, right * 0.6f, up * 0.4f, kBush);
        pen.DrawDisc(bush.position + up * 0.8f, right * 0.9f, up * 0.8f, kBush, 30);
        pen.DrawDisc(bush.position + up * 1.1f - right * 0.2f, right * 0.5f, up * 0.4f, kBushLight);
    }
}

void GreenLandscape::Paint(PerspectivePen& pen) const {
    const Vec3 ahead = pen.camera.forward;
    // A point 10 km ahead at the camera's own height projects practically onto the horizon. The
    // clamp below keeps it in the picture when the camera tilts far up or down.
    const Vec3 far = pen.camera.position + Vec3{ahead.x, 0, ahead.z} * 10'000;
    const float horizon = std::clamp(pen.ToBrushPosition({0, pen.camera.Project(far).y}).y, pen.box.y, pen.box.Top());
    PaintSky(pen, horizon);
    PaintLand(pen, horizon);
    const std::size_t count = greenEdge_.size();
    for (std::size_t i = 0; i < count; ++i) {
        // Each piece reaches under the next one, so that there are no gaps.
        const std::size_t next = (i + 1) % count, afterNext = (i + 2) % count;
        const Vec3 away = Normalized(bankFoot_[i] - greenEdge_[i]);
        // The light comes from the negative x side: a bank facing that way gets 1, one facing the
        // other way 0, and a steeper fall makes it darker.
        const float brightness = std::clamp(0.5f - 0.5f * away.x + 2 * away.y, 0.f, 1.f);
        pen.DrawPolygon({greenEdge_[i], greenEdge_[next], greenEdge_[afterNext], bankFoot_[afterNext], bankFoot_[next],
                         bankFoot_[i]},
                        MixColors(kBankDark, kBankLight, brightness));
    }
    // The order of the bands matters, because each one hides the overlap of the band above it.
    for (const Band& band : bands_) pen.DrawPolygon(band.corners, band.color);
}
