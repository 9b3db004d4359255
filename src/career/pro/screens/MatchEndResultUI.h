// The end of a professional's season: what it paid, and what the golfer made of it.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/SeasonSummaryItem.h"
#include "career/flow/ChampionData.h"
#include "ui/common/WidgetAnimations.h"

class BonusPoolUI final : public ResultScreen<APanelController<VOBonusPoolData>> {
public:
    Field<Button> helpButton{this, "helpButton"};
    Field<RankOSA> bonusChampionOSA{this, "bonusChampionOSA"};
    void AddListeners() override;
    void AfterActive() override;
};

// A major or an invited event: how the latest one went.
class MatchEndResultSmallMatchItem final : public MyOSAItemBase<MatchEndResultSmallMatchData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> matchName{this, "matchName"};
    Field<Node> normalPanel{this, "normalPanel"}, emptyPanel{this, "emptyPanel"};
    Field<Text> bonus{this, "bonus"}, fans{this, "fans"}, strokes{this, "strokes"}, rank{this, "rank"};
    // Of the name: a major, another one.
    Value<Color> orangeColor{this, "orangeColor", {1, 0.92156863f, 0.015686275f, 1}},
        blueColr{this, "blueColr", {0, 0, 1, 1}};
    void SetData(int index, MatchEndResultSmallMatchData& data) override;
};

class MatchEndResultSmallMatchOSA final
    : public MyItemOSABase<MatchEndResultSmallMatchItem, MatchEndResultSmallMatchData> {};

class MatchEndResultUI final : public ResultScreen<APanelController<VOMatchEndData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<ShowItemAnim> animList{this, "animList"};  // the blocks enter one by one
    Field<Text> matchCountValue{this, "matchCountValue"}, seasonRankValue{this, "seasonRankValue"},
        averageStrokesValue{this, "averageStrokesValue"}, worldRankValue{this, "worldRankValue"},
        matchFansValue{this, "matchFansValue"};
    Field<SeasonSummaryItem> seasonSummaryItem{this, "seasonSummaryItem"};
    Field<MatchEndResultSmallMatchOSA> matchEndResultSmallMatchOSA{this, "matchEndResultSmallMatchOSA"};
    void AfterActive() override;
};
