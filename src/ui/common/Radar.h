// What a golfer can do, as a shape on a web. The template "Radar" carries both:
//     <Radar field="regularPolygonDraw propertyGraph" box="20 80 240 240"/>
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Shapes.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

// The web: polygons inside each other, and spokes, made of copies of one thin line.
class RegularPolygonDraw final : public Component {
public:
    Field<RectTransform> lineTemplate{this, "lineTemplate"}, lineContainer{this, "lineContainer"};
    Field<Polygon> polygonBg{this, "polygonBg"};
    Value<int> sides{this, "sides", 5}, count{this, "count", 4};  // corners, and polygons
    Value<float> radius{this, "radius", 100};                     // from the middle to a corner of the largest
    Value<bool> changeOnEditor{this, "changeOnEditor", false};    // drawn anew when one of these changes

    int Sides() const { return sides; }
    void DrawPolygonWithRadarLine(int newSides);
    void DrawPolygonWithRadarLine(float radius, int sides, int radarCount);

    void OnCreate() override;
    void OnFrame() override;

private:
    RectTransform* TakeLine();
    void PutLine(float angle, float distance, Vec2 size);
    RectTransform* NewLine();
    int oldSides_ = 0, oldCount_ = 0;
    float oldRadius_ = 0;
};

// The shape. Value 0 is straight up, the others follow counter-clockwise; 1 reaches the edge.
class PropertyGraph final : public Component {
public:
    Field<Polygon> polygon{this, "polygon"};
    FieldList<Text> PropertyNameTexts{this, "PropertyNameTexts", kOptional};
    FieldList<RectTransform> dots{this, "dots", kOptional};
    Value<int> sideCount{this, "sideCount", 5};
    Value<float> propertyMin{this, "propertyMin", 0.05f};  // with `useScale`, what a value of 0 is drawn as

    void SetPropertyNames(const std::vector<std::string>& propertyNames);
    void DrawPolygon(const std::vector<float>& propertys, bool useScale);
    void PlayAni(const std::vector<float>& propertys, bool useScale);  // grows from the middle
    void ClearAni() { moveTween_.Kill(); }                             // stays as it is
    void OnDisable() override { ClearAni(); }

private:
    std::vector<float> Closed(const std::vector<float>& propertys, bool useScale) const;
    void Show(const std::vector<float>& values);
    Tween moveTween_;
};
