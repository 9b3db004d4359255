// The bracket of the college playoffs: sixteen teams, four rounds. The first round is at the top and at the bottom, the
// final in the middle. The rounds are animated one after another.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/CollegeBracket.h"
#include "engine/canvas/Image.h"
#include "ui/common/shows/ResultAnimations.h"

// A team in one round, or an empty slot. In the final, teams have no number, and the loser gets a paler name instead of
// a dark frame.
class SpiderChartItem final : public Component {
public:
    Field<Image> icon{this, "icon"}, emptyIcon{this, "emptyIcon"};
    Field<Text> nameText{this, "nameText"}, rankText{this, "rankText", kOptional};
    Field<Node> selectFrame{this, "selectFrame"};         // marks the winner
    Field<Node> darkFrame{this, "darkFrame", kOptional};  // darkens a team that is out
    Value<float> iconWay{this, "iconWay", 66};            // units by which the team's crest slides in
    Value<Color> normalColor{this, "normalColor", {1, 1, 1, 1}}, greenColor{this, "greenColor", {0, 1, 0, 1}},
        loseColor{this, "loseColor", {0.5f, 0.5f, 0.5f, 1}};

    void SetData(const VOTeamBattleData* data, float delay);  // null: an empty slot

private:
    Sequence sequence_;
};

// The lines from a pairing to the next round: down from the winner, across to the middle, and down again.
class SpiderChartLinesItem final : public Component {
public:
    Field<RectTransform> lightLeftVertical{this, "lightLeftVertical"}, lightRightVertical{this, "lightRightVertical"};
    Field<RectTransform> lightLeftHorizontal{this, "lightLeftHorizontal"},
        lightRightHorizontal{this, "lightRightHorizontal"};
    Field<RectTransform> lightMidVertical{this, "lightMidVertical"};
    Field<Node> greyLines{this, "greyLines"};  // shown until there is a winner
    Value<float> verticalHeight{this, "verticalHeight", 19};

    void SetLight(bool isLeft, float delay);
    void SetGray();

private:
    void ShowLines(bool left, bool right);
    Sequence sequence_;
};

class SpiderChartGroupItem final : public Component {
public:
    Field<SpiderChartItem> leftTeam{this, "leftTeam"}, rightTeam{this, "rightTeam"};
    Field<SpiderChartLinesItem> spiderChartLinesItem{this, "spiderChartLinesItem", kOptional};
    Field<Text> pointText{this, "pointText"};
    Field<Node> championIcon{this, "championIcon", kOptional};  // shown until there is a score
    Value<bool> fromBelow{this, "fromBelow", false};            // true in the lower half, where the lines lead up
    // Distance in units between the middle and the score, which moves to the loser's side so that no line crosses it.
    Value<float> pointAside{this, "pointAside", 0};
    Value<Color> winColor{this, "winColor", {1, 0.92f, 0.016f, 1}}, loseColor{this, "loseColor", {0.5f, 0.5f, 0.5f, 1}};

    void OnCreate() override;
    void SetData(const VOTeamBattleDataGroup* data, float delay);  // null: no team has reached this round
};

class CGLSpiderChartUI final : public ResultScreen<APanelController<VOCGLSpiderChartData>> {
public:
    Field<BattleComTopInfoItem> topInfoItem{this, "topInfoItem"};
    Field<CGLSpiderChartUIAnim> anim{this, "anim"};
    FieldList<SpiderChartGroupItem> roundOneTeams{this, "roundOneTeams"}, roundTwoTeams{this, "roundTwoTeams"},
        roundThreeTeams{this, "roundThreeTeams"}, finalTeams{this, "finalTeams"};
    void AfterActive() override;
};
