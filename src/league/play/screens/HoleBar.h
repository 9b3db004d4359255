// The bar at the top of the shot screen: the course and the weather, and in solo games also the hole's number, par and
// strokes.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Text.h"
#include "league/play/screens/FightPart.h"

class HoleBar final : public FightPart {
public:
    Field<Text> placeText{this, "placeText"}, tempText{this, "tempText"}, windText{this, "windText"};
    Field<RectTransform> windIcon{this, "windIcon"};
    Field<ClipPlayer> windAnim{this, "windAnim"};
    Field<Node> weeklyInfoPanel{this, "weeklyInfoPanel"};
    Field<Text> weeklyParText{this, "weeklyParText"}, weeklyShotsText{this, "weeklyShotsText"};

    void RefreshWeeklyShots();
    void OnHoleOpened() override;

private:
    void SetCourseData();
    void SetWind();
    void SetWeeklyData();
};
