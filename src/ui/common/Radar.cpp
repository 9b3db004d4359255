#include "ui/common/Radar.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/GolfDebug.h"

namespace {
constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kLine = 2;               // units
constexpr float kTopAngleDegrees = 270;  // puts corner 0 at the top
constexpr int kInitialLineCount = 5;
}  // namespace

RectTransform* RegularPolygonDraw::CreateLine() {
    return RectTransform::Of(lineTemplate->GetNode()->Copy(lineContainer->GetNode()));
}

void RegularPolygonDraw::OnCreate() {
    if (!lineContainer->GetNode()->Children().empty()) return;
    for (int i = 0; i < kInitialLineCount; ++i) CreateLine();
}

void RegularPolygonDraw::OnFrame() {
    if (!changeOnEditor || (sides == oldSides_ && count == oldCount_ && radius == oldRadius_)) return;
    DrawPolygonWithRadarLine(radius, sides, count);
    oldSides_ = sides;
    oldCount_ = count;
    oldRadius_ = radius;
}

RectTransform* RegularPolygonDraw::GetUnusedLine() {
    const auto& lines = lineContainer->GetNode()->Children();
    const auto free = std::find_if(lines.begin(), lines.end(), [](const Node* line) { return !line->ActiveSelf(); });
    RectTransform* const line = free == lines.end() ? CreateLine() : RectTransform::Of(*free);
    line->GetNode()->SetActive(true);
    return line;
}

// Puts the middle of a line at this distance from the centre and rotates the line by `angle`: radians, clockwise from
// the top.
void RegularPolygonDraw::PutLine(float angle, float distance, Vec2 size) {
    RectTransform* const line = GetUnusedLine();
    line->SetAnchoredPosition({std::sin(angle) * distance, std::cos(angle) * distance});
    line->SetSizeDelta(size);
    line->SetRotation(-angle * 180 / kPi);
}

void RegularPolygonDraw::DrawPolygonWithRadarLine(int newSides) { DrawPolygonWithRadarLine(radius, newSides, count); }

void RegularPolygonDraw::DrawPolygonWithRadarLine(float radius, int sides, int radarCount) {
    for (Node* line : lineContainer->GetNode()->Children()) line->SetActive(false);
    if (radius <= 0 || sides <= 2 || radarCount <= 0) {
        return GolfDebug::LogWarning("RegularPolygonDraw 参数不合法,请检查参数,半径:", radius, ",边数:", sides,
                                     "雷达图个数:", radarCount);
    }
    const float corner = kPi / static_cast<float>(sides);  // half the angle between two corners
    for (int ring = 1; ring <= radarCount; ++ring) {
        const float size = radius * static_cast<float>(ring) / static_cast<float>(count);
        for (int side = 0; side < sides; ++side) {
            PutLine(corner * static_cast<float>(2 * side + 1), size * std::cos(corner),
                    {2 * size * std::sin(corner), kLine});
        }
    }
    for (int spoke = 0; spoke < sides; ++spoke) {
        PutLine(corner * static_cast<float>(2 * spoke), radius / 2, {kLine, radius});
    }
    polygonBg->Rect()->SetSizeDelta({2 * radius, 2 * radius});
    polygonBg->Show(sides, {}, kTopAngleDegrees);
}

void PropertyGraph::SetPropertyNames(const std::vector<std::string>& propertyNames) {
    const int count = std::min(static_cast<int>(propertyNames.size()), PropertyNameTexts.Count());
    for (int i = 0; i < count; ++i) PropertyNameTexts[i]->text = propertyNames[i];
}

// Repeats the first value at the end, which closes the shape. If the number of values is wrong, all become 0.
std::vector<float> PropertyGraph::Closed(const std::vector<float>& propertys, bool useScale) const {
    const std::size_t wanted = sideCount + 1;
    std::vector<float> values = propertys;
    if (values.size() + 1 == wanted && !values.empty()) values.push_back(values.front());
    if (values.size() != wanted) {
        GolfDebug::LogWarning("PropertyGraph , CheckPropertyCount , propertys.Length = ", propertys.size());
        values.assign(wanted, 0);
    }
    if (useScale) {
        for (float& value : values) value = propertyMin + (1 - propertyMin) * std::clamp(value, 0.0f, 1.0f);
    }
    return values;
}

void PropertyGraph::Show(const std::vector<float>& values) {
    polygon->Show(sideCount, values, kTopAngleDegrees);
    const float radius = polygon->Rect()->Width() / 2;
    for (int i = 0; i < std::min(dots.Count(), static_cast<int>(values.size())); ++i) {
        const float angle =
            (kTopAngleDegrees + static_cast<float>(i) * 360 / static_cast<float>(sideCount)) * kPi / 180;
        dots[i]->SetAnchoredPosition(Vec2{-std::cos(angle), -std::sin(angle)} * (values[i] * radius));
    }
}

void PropertyGraph::DrawPolygon(const std::vector<float>& propertys, bool useScale) {
    Show(Closed(propertys, useScale));
}

void PropertyGraph::PlayAni(const std::vector<float>& propertys, bool useScale) {
    const std::vector<float> target = Closed(propertys, useScale);
    ClearAni();
    const auto show = [this, target](float progress) {
        std::vector<float> now = target;
        for (float& value : now) value *= std::clamp(progress, 0.0f, 1.0f);
        Show(now);
    };
    show(0);
    moveTween_ = Tweens::Make(this, 0.5f, [] {}, show);
}
