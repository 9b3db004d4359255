/*
 * Turns the text that describes a hole's land into a HoleLand, and computes how that land looks
 * from behind the ball. The reader keeps state between lines, as outlines go to the latest area
 * and trees use colours of an earlier line, so the order of lines matters. LandView works out its
 * two cameras once, in the constructor. OffsetFromBall then leads from the map to metres around
 * the ball, ToPicture from there into the picture, and MetersAhead back from a picture height to a
 * distance.
 */
#include "league/play/HoleLand.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

#include "engine/base/Rgb.h"

// Each line has a word, then colours such as #1C5138 and numbers.
HoleLand ReadHoleLand(std::string_view text) {
    HoleLand land;
    // Without an area, size() - 1 wraps to the largest index and at() throws, so an outline or
    // clip before the first area is an error.
    const auto latestArea = [&land]() -> HoleLand::Area& { return land.areas.at(land.areas.size() - 1); };
    std::vector<Color> colors, lights;
    std::vector<float> numbers;
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        const std::string_view word = line.substr(0, line.find(' '));
        colors.clear();
        numbers.clear();
        for (const char *next = line.data() + word.size(), *end = line.data() + line.size(); next < end;) {
            // Where from_chars can read nothing, it returns the place it was given, so this step
            // also keeps the loop from standing still. An unreadable number counts as 0.
            ++next;  // the space
            if (*next == '#') {
                int rgb = 0;
                next = std::from_chars(next + 1, end, rgb, 16).ptr;
                colors.push_back(Rgb(rgb));
            } else {
                next = std::from_chars(next, end, numbers.emplace_back()).ptr;
            }
        }
        const auto toOutline = [&numbers] {
            HoleLand::Outline outline{{numbers.at(0), numbers.at(1)}};
            for (std::size_t i = 2; i + 1 < numbers.size(); i += 2) outline.push_back({numbers[i], numbers[i + 1]});
            return outline;
        };
        using enum HoleLand::Kind;
        if (word == "haze") {
            land.haze = colors.at(0);
        } else if (word == "area" || word == "foot" || word == "sand" || word == "water") {
            const auto kind = word == "area" ? Level : word == "foot" ? Foot : word == "sand" ? Sand : Water;
            land.areas.push_back({kind, colors.at(0), {}, {}});
        } else if (word == "outline") {
            latestArea().outlines.push_back(toOutline());
        } else if (word == "clip") {
            latestArea().clip.push_back(toOutline());
        } else if (word == "blades") {
            land.bladeColors = {colors.at(0), colors.at(1)};
            // The areas read so far have the long grass: after two of them this is 2, and the
            // blades are painted before the area with index 2.
            land.longGrassAreas = land.areas.size();
        } else if (word == "ripple") {
            land.ripples.push_back({{numbers.at(0), numbers.at(1)}, numbers.at(2)});
        } else if (word == "post") {
            land.posts.push_back({numbers.at(0), numbers.at(1)});
        } else if (word == "trees") {
            land.wood = colors.at(0);
            land.shade = colors.at(1);
            lights.assign(colors.begin() + 2, colors.end());
        } else if (word == "tree") {
            // The fourth number picks a light of the `trees` line, counted from 0, so that line
            // must come first. After at(3), the first three numbers need no check.
            const Color light = lights.at(static_cast<std::size_t>(numbers.at(3)));
            land.trees.push_back({{numbers[0], numbers[1]}, numbers[2], MixColors(light, land.shade, numbers.at(4))});
        }
    }
    if (land.areas.empty()) throw std::invalid_argument("a land without areas");
    return land;
}

// Map and picture have swapped axes: the map's y becomes x here, and its x becomes y. The same
// goes for ahead_.
LandView::LandView(Vector2Double ball, Vector2Double hole, Vec2 size)
    : ball_{static_cast<float>(ball.y), static_cast<float>(ball.x)}, size_(size) {
    constexpr float kMinCameraDistance = 60, kFarLens = 1430;
    // Where the ball touches the ground: units from the lower edge (assets/Widgets/ShotControls.xml), and the scale
    // there.
    constexpr float kBallHeight = 235, kBallUnitsPerMeter = 34;
    const Vector2Double way = (hole - ball).normalized();
    ahead_ = {static_cast<float>(way.y), static_cast<float>(way.x)};
    const float distance = std::max(static_cast<float>(Vector2Double::Distance(ball, hole)), 1.0f);
    far_ = {std::max(distance - std::min(0.16f * distance, 40.0f), kMinCameraDistance), kFarLens, 0};
    near_.distance = 6;
    // The near camera adds what the far one lacks, so that a metre at the ball measures 34 units.
    // At 200 m, the far one gives 1430 / 168 = 8.5, which leaves 25.5.
    near_.lens = (kBallUnitsPerMeter - kFarLens / far_.distance) * near_.distance;
    const float ballY = size.y - kBallHeight;
    near_.height = (ballY - kNearEnd * size.y) * near_.distance;
    // With this height, ball and hole are where they should be.
    const auto nearShare = [this](float ahead) { return near_.height / (ahead + near_.distance); };
    // The difference between ToPicture at the ball and at the hole, solved for far_.height. It
    // would divide by zero if the distance were 0, hence the minimum of 1 m above.
    far_.height = (ballY - nearShare(0) - kHole * size.y + nearShare(distance)) /
                  (1 / far_.distance - 1 / (distance + far_.distance));
    endlessY_ = kNearEnd * size.y - far_.height / far_.distance;
    holeDistance_ = distance;
    const auto slope = [distance](const Camera& camera) {
        return camera.height / (distance + camera.distance) / (distance + camera.distance);
    };
    // Lets the land behind the hole start with the slope that it has in front of it, so there is
    // no kink.
    metersBehindHole_ = (kHole - kFarEnd) * size.y / (slope(far_) + slope(near_));
}

Vec2 LandView::OffsetFromBall(Vec2 place) const {
    const Vec2 offset = place - ball_;
    return {offset.y * ahead_.x - offset.x * ahead_.y, offset.x * ahead_.x + offset.y * ahead_.y};
}

// What lies behind the near camera ends up far below the picture.
float LandView::UnitsPerMeter(float ahead) const {
    return far_.lens / std::max(ahead + far_.distance, 1.0f) + near_.lens / std::max(ahead + near_.distance, 0.1f);
}

Vec2 LandView::ToPicture(Vec2 fromBall) const {
    const float x = fromBall.x * UnitsPerMeter(fromBall.y);
    if (fromBall.y > holeDistance_) {
        const float fromHorizon = metersBehindHole_ / (metersBehindHole_ + fromBall.y - holeDistance_);
        return {x, std::lerp(kFarEnd, kHole, fromHorizon) * size_.y};
    }
    return {x, endlessY_ + far_.height / std::max(fromBall.y + far_.distance, 1.0f) +
                   near_.height / std::max(fromBall.y + near_.distance, 0.1f)};
}

// Solves the equations of ToPicture for the distance. Floats would not be exact enough.
float LandView::MetersAhead(float pictureY) const {
    const float fromHorizon = (pictureY / size_.y - kFarEnd) / (kHole - kFarEnd);
    // LandPainter's first line can lie slightly above the horizon, where the share is negative.
    // The limit of 0.01 puts it 99 times metersBehindHole_ past the hole.
    if (fromHorizon < 1) return holeDistance_ + metersBehindHole_ * (1 / std::max(fromHorizon, 0.01f) - 1);
    const double y = pictureY - endlessY_, a = far_.distance, b = near_.distance,
                 linear = y * (a + b) - far_.height - near_.height,
                 constant = y * a * b - far_.height * b - near_.height * a;
    // The larger root is the place in front of both cameras; the other one lies between them.
    return static_cast<float>((std::sqrt(linear * linear - 4 * y * constant) - linear) / (2 * y));
}

float LandView::TreeScale() const { return std::min(far_.distance / 230, 1.0f); }
