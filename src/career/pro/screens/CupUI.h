// The nations cup: the squads as it begins, the own match hole by hole, and all matches after each day.
#pragma once

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/RankItem.h"
#include "career/competitions/screens/ResultScreen.h"
#include "career/competitions/screens/RoundWidgets.h"
#include "career/flow/CupData.h"
#include "career/progression/screens/ExpDotsItem.h"

// Flag and name of each side.
class CupSides final : public Component {
public:
    Field<Image> blueNationIcon{this, "blueNationIcon"}, redNationIcon{this, "redNationIcon"};
    Field<Text> blueNationName{this, "blueNationName"}, redNationName{this, "redNationName"};
    void SetData(const VOBlueAndRedData<ConfCountryEnum>& countrys);
};

// The names of a match: the blue pair, then the red one. The user's is bold and has a colour of its own.
class CupNames final : public Component {
public:
    FieldList<Text> playerNames{this, "playerNames"};
    Value<Color> normalColor{this, "normalColor", {0, 0, 0, 1}}, greenColor{this, "greenColor", {0, 1, 0, 1}};
    void SetData(const CupGolfers& players);
};

class NMatchPlayersUI final : public ResultScreen<APanelController<VONMatchPlayersData>> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<CupSides> sides{this, "sides"};
    Field<RankOSA> blueNMatchPlayerOSA{this, "blueNMatchPlayerOSA"}, redNMatchPlayerOSA{this, "redNMatchPlayerOSA"};
    void AfterActive() override;
};

// ── the own match ──

class NBattleHoleGradeItem final : public MyOSAItemBase<NBattleHoleGradeData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> holeOrder{this, "holeOrder"}, parValue{this, "parValue"}, yardsValue{this, "yardsValue"};
    Field<CupNames> players{this, "players"};
    FieldList<GrossItem> grossItems{this, "grossItems"};  // in the order of the names; only scores that counted
    Field<UpNumItem> upNumItem{this, "upNumItem"};
    Field<Node> notUseHoleImage{this, "notUseHoleImage"};  // the match was decided before
    void SetData(int index, NBattleHoleGradeData& data) override;
};
class NBattleHoleGradeOSA final : public MyItemOSABase<NBattleHoleGradeItem, NBattleHoleGradeData> {};

class NBattleHolesGradeUI final : public ResultScreen<APanelController<VONBattleHolesGradeData>> {
public:
    Field<PlaceInfoItem> placeInfoItem{this, "placeInfoItem"};
    Field<ExpDotsItem> expDotsItem{this, "expDotsItem"};
    Field<CupSides> sides{this, "sides"};
    Field<Text> bluePlayerCount{this, "bluePlayerCount"}, redPlayerCount{this, "redPlayerCount"};
    Field<NBattleHoleGradeOSA> nBattleHoleGradeOSA{this, "nBattleHoleGradeOSA"};
    void AfterActive() override;
};

// ── all matches ──

class NScheduleResultItem final : public MyOSAItemBase<NScheduleResultData> {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<CupNames> players{this, "players"};
    Field<Text> round{this, "round"}, pointResult{this, "pointResult"};
    Field<Image> pointResultBg{this, "pointResultBg"};  // in the winner's colour
    Field<Image> blueWinOrLoseIcon{this, "blueWinOrLoseIcon"}, redWinOrLoseIcon{this, "redWinOrLoseIcon"};
    void SetData(int index, NScheduleResultData& data) override;
};
class NScheduleResultOSA final : public MyItemOSABase<NScheduleResultItem, NScheduleResultData> {};

class NScheduleResultUI final : public ResultScreen<APanelController<VONScheduleResultData>> {
public:
    Field<PlaceInfoItem> placeInfoItem{this, "placeInfoItem"};
    Field<CupSides> sides{this, "sides"};
    Field<Text> bluePoint{this, "bluePoint"}, redPoint{this, "redPoint"};
    Field<NScheduleResultOSA> nScheduleResultOSA{this, "nScheduleResultOSA"};
    void AfterActive() override;
};

// The golfers of an event with what they earned.
class NScheduleChampionUI final : public ResultScreen<APanelController<VONScheduleChampionData>> {
public:
    Field<PlaceInfoItem> placeInfoPanel{this, "placeInfoPanel"};
    Field<Text> bonusNum{this, "bonusNum"}, playerCount{this, "playerCount"};
    Field<RankOSA> battleEndRankOSA{this, "battleEndRankOSA"};
    void AfterActive() override;
};
