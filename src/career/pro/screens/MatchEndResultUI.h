// The summary of a professional season for the player's golfer.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/SeasonSummaryItem.h"
#include "ui/common/WidgetAnimations.h"
#include "ui/framework/MyItemOSABase.h"

// How the player's golfer did when a major, or a competition of the type OTHER_MAJOR, was last played.
class MatchEndResultSmallMatchItem final : public MyOSAItemBase<MatchEndResultSmallMatchData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> matchName{this, "matchName"};
    Field<Node> normalPanel{this, "normalPanel"}, emptyPanel{this, "emptyPanel"};
    Field<Text> bonus{this, "bonus"}, fans{this, "fans"}, strokes{this, "strokes"}, rank{this, "rank"};
    // Colours of the tournament's name: orange for majors, blue for others.
    Value<Color> orangeColor{this, "orangeColor", {1, 0.92156863f, 0.015686275f, 1}},
        blueColr{this, "blueColr", {0, 0, 1, 1}};
    void SetData(int index, MatchEndResultSmallMatchData& data) override;
};

class MatchEndResultSmallMatchOSA final
    : public MyItemOSABase<MatchEndResultSmallMatchItem, MatchEndResultSmallMatchData> {};

class MatchEndResultUI final : public ResultScreen<APanelController<VOMatchEndData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<ShowItemAnim> animList{this, "animList"};  // shows the parts of the screen one after another
    Field<Text> matchCountValue{this, "matchCountValue"}, seasonRankValue{this, "seasonRankValue"},
        averageStrokesValue{this, "averageStrokesValue"}, worldRankValue{this, "worldRankValue"},
        matchFansValue{this, "matchFansValue"};
    Field<SeasonSummaryItem> seasonSummaryItem{this, "seasonSummaryItem"};
    Field<MatchEndResultSmallMatchOSA> matchEndResultSmallMatchOSA{this, "matchEndResultSmallMatchOSA"};
    void AfterActive() override;
};
