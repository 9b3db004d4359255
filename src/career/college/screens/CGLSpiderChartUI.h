// The bracket of the college playoffs: sixteen teams, four rounds, folded in two around the final. Each round comes to
// life after the one before it.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/flow/CollegeBracket.h"
#include "engine/canvas/Image.h"
#include "ui/common/shows/ResultShows.h"

// A team in a round, or a free place. The finalists have no number, and instead of a dark frame a paler name.
class SpiderChartItem final : public Component {
public:
    Field<Image> icon{this, "icon"}, emptyIcon{this, "emptyIcon"};
    Field<Text> nameText{this, "nameText"}, rankText{this, "rankText", kOptional};
    Field<Node> selectFrame{this, "selectFrame"};         // of a winner
    Field<Node> darkFrame{this, "darkFrame", kOptional};  // over who is out
    Value<float> iconWay{this, "iconWay", 66};            // units, from the side
    Value<Color> normalColor{this, "normalColor", {1, 1, 1, 1}}, greenColor{this, "greenColor", {0, 1, 0, 1}},
        loseColor{this, "loseColor", {0.5f, 0.5f, 0.5f, 1}};

    void SetData(const VOTeamBattleData* data, float delay);  // null: a free place

private:
    Sequence sequence_;
};

// The way from a pairing to the next round: down from the winner, across, and down again.
class SpiderChartLinesItem final : public Component {
public:
    Field<RectTransform> lightLeftVertical{this, "lightLeftVertical"}, lightRightVertical{this, "lightRightVertical"};
    Field<RectTransform> lightLeftHorizontal{this, "lightLeftHorizontal"},
        lightRightHorizontal{this, "lightRightHorizontal"};
    Field<RectTransform> lightMidVertical{this, "lightMidVertical"};
    Field<Node> greyLines{this, "greyLines"};  // until it is known who goes on
    Value<float> verticalHeight{this, "verticalHeight", 19};

    void SetLight(bool isLeft, float delay);
    void SetGray();

private:
    void Show(bool left, bool right);
    Sequence sequence_;
};

class SpiderChartGroupItem final : public Component {
public:
    Field<SpiderChartItem> leftTeam{this, "leftTeam"}, rightTeam{this, "rightTeam"};
    Field<SpiderChartLinesItem> spiderChartLinesItem{this, "spiderChartLinesItem", kOptional};
    Field<Text> pointText{this, "pointText"};
    Field<Node> championIcon{this, "championIcon", kOptional};  // in place of the score until there is one
    Value<bool> fromBelow{this, "fromBelow", false};            // the next round lies above
    Value<float> pointAside{this, "pointAside", 0};             // units to the loser's side, where no line runs
    Value<Color> winColor{this, "winColor", {1, 0.92f, 0.016f, 1}}, loseColor{this, "loseColor", {0.5f, 0.5f, 0.5f, 1}};

    void OnCreate() override;
    void SetData(const VOTeamBattleDataGroup* data, float delay);  // null: nobody has come so far
};

class CGLSpiderChartUI final : public ResultScreen<APanelController<VOCGLSpiderChartData>> {
public:
    Field<BattleComTopInfoItem> topInfoItem{this, "topInfoItem"};
    Field<CGLSpiderChartUIAnim> anim{this, "anim"};
    FieldList<SpiderChartGroupItem> roundOneTeams{this, "roundOneTeams"}, roundTwoTeams{this, "roundTwoTeams"},
        roundThreeTeams{this, "roundThreeTeams"}, finalTeams{this, "finalTeams"};
    void AfterActive() override;
};
