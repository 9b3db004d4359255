// A radar chart of a golfer's abilities, in two parts: grid and shape. The template "Radar" has both:
//     <Radar field="regularPolygonDraw propertyGraph" box="20 80 240 240"/>
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Shapes.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

// The grid: nested polygons and spokes, made of copies of one thin line.
class RegularPolygonDraw final : public Component {
public:
    Field<RectTransform> lineTemplate{this, "lineTemplate"}, lineContainer{this, "lineContainer"};
    Field<Polygon> polygonBg{this, "polygonBg"};
    Value<int> sides{this, "sides", 5}, count{this, "count", 4};  // corners; number of polygons
    Value<float> radius{this, "radius", 100};  // units, from the centre to a corner of the largest polygon
    Value<bool> changeOnEditor{this, "changeOnEditor", false};  // draws the grid whenever one of these values changes

    int Sides() const { return sides; }
    void DrawPolygonWithRadarLine(int newSides);
    void DrawPolygonWithRadarLine(float radius, int sides, int radarCount);

    void OnCreate() override;
    void OnFrame() override;

private:
    RectTransform* GetUnusedLine();
    void AddLine(float angle, float distance, Vec2 size);
    RectTransform* CreateLine();
    int oldSides_ = 0, oldCount_ = 0;
    float oldRadius_ = 0;
};

// The shape: a polygon with a corner for each ability. The first is at the top, the others follow counter-clockwise. A
// value of 1 reaches the edge of the grid.
class PropertyGraph final : public Component {
public:
    Field<Polygon> polygon{this, "polygon"};
    FieldList<Text> PropertyNameTexts{this, "PropertyNameTexts", kOptional};
    FieldList<RectTransform> dots{this, "dots", kOptional};
    Value<int> sideCount{this, "sideCount", 5};
    Value<float> propertyMin{this, "propertyMin", 0.05f};  // with `useScale`, a value of 0 is drawn as this

    void SetPropertyNames(const std::vector<std::string>& propertyNames);
    void DrawPolygon(const std::vector<float>& propertys, bool useScale);
    void PlayAni(const std::vector<float>& propertys, bool useScale);  // lets the shape grow from the middle
    void ClearAni() { moveTween_.Kill(); }                             // stops the growth; the shape stays as it is
    void OnDisable() override { ClearAni(); }

private:
    std::vector<float> PrepareCornerValues(const std::vector<float>& propertys, bool useScale) const;
    void ShowValues(const std::vector<float>& values);
    Tween moveTween_;
};
