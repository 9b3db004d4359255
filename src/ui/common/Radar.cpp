/*
 * Draws a radar chart with two components that don't know each other. The grid hides all its lines
 * before a draw, then takes them back one by one and copies the template only when none is left.
 * The shape turns values into the corners of a polygon with dots on them, at once or growing from
 * the centre. Both put corner 0 at the top, but they match only if the caller gives them the same
 * number of corners.
 */
#include "ui/common/Radar.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/GolfDebug.h"

namespace {
constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kLineThickness = 2;      // units
constexpr float kTopAngleDegrees = 270;  // puts corner 0 at the top
constexpr int kInitialLineCount = 5;
}  // namespace

RectTransform* RegularPolygonDraw::CreateLine() {
    return RectTransform::Of(lineTemplate->GetNode()->Copy(lineContainer->GetNode()));
}

// Prepares a few lines, unless the container already has some. A grid needs sides * (count + 1),
// which is 25 with the defaults; GetUnusedLine creates the rest on demand.
void RegularPolygonDraw::OnCreate() {
    if (!lineContainer->GetNode()->Children().empty()) return;
    for (int i = 0; i < kInitialLineCount; ++i) CreateLine();
}

// The values are remembered even if the draw rejects them, so its warning is logged once per
// change and not in each frame.
void RegularPolygonDraw::OnFrame() {
    if (!changeOnEditor || (sides == oldSides_ && count == oldCount_ && radius == oldRadius_)) return;
    DrawPolygonWithRadarLine(radius, sides, count);
    oldSides_ = sides;
    oldCount_ = count;
    oldRadius_ = radius;
}

RectTransform* RegularPolygonDraw::GetUnusedLine() {
    const auto& lines = lineContainer->GetNode()->Children();
    const auto unusedLine =
        std::find_if(lines.begin(), lines.end(), [](const Node* line) { return !line->IsActiveSelf(); });
    RectTransform* const line = unusedLine == lines.end() ? CreateLine() : RectTransform::Of(*unusedLine);
    // Marks the line as taken; otherwise the next call would find the same one.
    line->GetNode()->SetActive(true);
    return line;
}

// Puts the middle of a line at this distance from the centre and rotates the line by `angle`: radians, clockwise from
// the top.
void RegularPolygonDraw::AddLine(float angle, float distance, Vec2 size) {
    RectTransform* const line = GetUnusedLine();
    line->SetAnchoredPosition({std::sin(angle) * distance, std::cos(angle) * distance});
    line->SetSizeDelta(size);
    line->SetRotation(-angle * 180 / kPi);
}

void RegularPolygonDraw::DrawPolygonWithRadarLine(int newSides) { DrawPolygonWithRadarLine(radius, newSides, count); }

void RegularPolygonDraw::DrawPolygonWithRadarLine(float radius, int sides, int radarCount) {
    // Comes before the check, so invalid arguments clear the lines, while the background keeps its
    // last shape.
    for (Node* line : lineContainer->GetNode()->Children()) line->SetActive(false);
    if (radius <= 0 || sides <= 2 || radarCount <= 0) {
        return GolfDebug::LogWarning("RegularPolygonDraw 参数不合法,请检查参数,半径:", radius, ",边数:", sides,
                                     "雷达图个数:", radarCount);
    }
    const float halfCornerAngle = kPi / static_cast<float>(sides);  // half the angle between two corners
    for (int ring = 1; ring <= radarCount; ++ring) {
        const float ringRadius = radius * static_cast<float>(ring) / static_cast<float>(count);
        // The middle of a side lies between two corners, at an odd multiple of the half angle.
        // With 5 sides and a ringRadius of 100, the half angle is 36°, the distance 100 * cos 36°
        // = 80.9 and the length 2 * 100 * sin 36° = 117.6.
        for (int side = 0; side < sides; ++side) {
            AddLine(halfCornerAngle * static_cast<float>(2 * side + 1), ringRadius * std::cos(halfCornerAngle),
                    {2 * ringRadius * std::sin(halfCornerAngle), kLineThickness});
        }
    }
    for (int spoke = 0; spoke < sides; ++spoke) {
        // Even multiples point at the corners. The middle of a spoke is at half the radius, so it
        // runs from the centre to the outermost corner.
        AddLine(halfCornerAngle * static_cast<float>(2 * spoke), radius / 2, {kLineThickness, radius});
    }
    polygonBg->Rect()->SetSizeDelta({2 * radius, 2 * radius});
    polygonBg->SetShape(sides, {}, kTopAngleDegrees);
}

void PropertyGraph::SetPropertyNames(const std::vector<std::string>& propertyNames) {
    // Surplus names are ignored, and surplus texts keep what they show.
    const int count = std::min(static_cast<int>(propertyNames.size()), PropertyNameTexts.Count());
    for (int i = 0; i < count; ++i) PropertyNameTexts[i]->text = propertyNames[i];
}

// Repeats the first value at the end, which closes the shape. If the number of values is wrong, all become 0.
std::vector<float> PropertyGraph::PrepareCornerValues(const std::vector<float>& propertys, bool useScale) const {
    const std::size_t expectedCount = sideCount + 1;
    std::vector<float> values = propertys;
    // A list that already ends with the closing value has the expected length and is taken as it
    // is.
    if (values.size() + 1 == expectedCount && !values.empty()) values.push_back(values.front());
    if (values.size() != expectedCount) {
        GolfDebug::LogWarning("PropertyGraph , CheckPropertyCount , propertys.Length = ", propertys.size());
        values.assign(expectedCount, 0);
    }
    if (useScale) {
        // Maps 0..1 to propertyMin..1: with 0.05, a value of 0.5 becomes 0.525. Values replaced by
        // 0 above are raised to propertyMin, too. Without `useScale` nothing is clamped.
        for (float& value : values) value = propertyMin + (1 - propertyMin) * std::clamp(value, 0.0f, 1.0f);
    }
    return values;
}

void PropertyGraph::ShowValues(const std::vector<float>& values) {
    polygon->SetShape(sideCount, values, kTopAngleDegrees);
    const float radius = polygon->Rect()->Width() / 2;
    for (int i = 0; i < std::min(dots.Count(), static_cast<int>(values.size())); ++i) {
        const float angle =
            (kTopAngleDegrees + static_cast<float>(i) * 360 / static_cast<float>(sideCount)) * kPi / 180;
        // The minus signs turn 270° into straight up. With 5 corners, dot 1 has 342° and the
        // direction (-0.95, 0.31), up and to the left.
        dots[i]->SetAnchoredPosition(Vec2{-std::cos(angle), -std::sin(angle)} * (values[i] * radius));
    }
}

void PropertyGraph::DrawPolygon(const std::vector<float>& propertys, bool useScale) {
    ShowValues(PrepareCornerValues(propertys, useScale));
}

void PropertyGraph::PlayAni(const std::vector<float>& propertys, bool useScale) {
    const std::vector<float> target = PrepareCornerValues(propertys, useScale);
    // A growth still running would go on drawing its own target over the new one.
    ClearAni();
    const auto showAtProgress = [this, target](float progress) {
        std::vector<float> currentValues = target;
        for (float& value : currentValues) value *= std::clamp(progress, 0.0f, 1.0f);
        ShowValues(currentValues);
    };
    // Collapses the shape at once, so that the old one doesn't stay until the tween's first step.
    showAtProgress(0);
    moveTween_ = Tweens::Make(this, 0.5f, [] {}, showAtProgress);
}
