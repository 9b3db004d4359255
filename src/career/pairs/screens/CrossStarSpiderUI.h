// The bracket of the celebrity cup. Here the player starts the rounds of their pair and gets the prize at the end.
#pragma once

#include <optional>

#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/flow/CelebrityCupData.h"
#include "engine/canvas/ScrollView.h"
#include "ui/framework/Screen.h"

// The three lines from a pair to the next round: out of its cell, up or down, and into the next cell. The final has
// only the second one, up to the champions.
class BracketLines final : public Component {
public:
    FieldList<Image> lines{this, "lines"};
    Value<Color> tint{this, "tint"};

    struct Geometry {
        float endY = 0;   // y of the next cell, in units from the middle of this match
        float width = 0;  // units between the two cells
        bool isFromRight = false, isFinal = false;
    };
    void ShapeLines(float startY, const Geometry& geometry);
    void SetLit(bool isLit);
    void AnimateLines(const Sequence& sequence, float startSeconds);  // draws one line after another
};

class CrossStarSpiderPlayerItem final : public Component {
public:
    Field<Node> plates{this, "plates"};  // holds both names
    FieldList<Image> typeImages{this, "typeImages"};
    FieldList<Text> nameTexts{this, "nameTexts"};
    Field<Image> unknowImage{this, "unknowImage"};
    Field<Image> winLightImage{this, "winLightImage"}, loseDarkImage{this, "loseDarkImage"};
    Value<Color> selfColor{this, "selfColor", {0, 1, 0, 1}}, othersColor{this, "othersColor", {0, 0, 0, 1}};

    void SetData(const CrossStarSpiderTeamData& team);
    void AnimateOutcome(const Sequence& sequence, float startSeconds);  // lights the winner or darkens the loser
    void RevealPair(const Sequence& sequence, float startSeconds,
                    bool hasWon);  // shows the pair in place of the empty ring
};

class CrossStarSpiderGroupItem final : public Component {
public:
    FieldList<BracketLines> darkWays{this, "darkWays"}, lightWays{this, "lightWays"};
    FieldList<CrossStarSpiderPlayerItem> pairs{this, "pairs"};
    Field<Node> scorePanel{this, "scorePanel"};
    Field<Text> scoreText{this, "scoreText"};
    Value<bool> isFromRight{this, "isFromRight", false}, isFinal{this, "isFinal", false};
    Value<float> next{this, "next", 0};  // y of the slot that the winners reach, in units from the middle of this match
    Value<float> reach{this, "reach", 48};  // units from this match to that slot

    void OnCreate() override;
    void SetData(const CrossStarSpiderGroupData& group);
    void AnimateOutcome(const Sequence& sequence);
    void RevealGolferPairs(const Sequence& sequence, float startSeconds);
};

class CrossStarSpiderUI final : public APanelController<CrossStarSpiderUIProperties> {
public:
    Field<BattleComTopInfoItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<ScrollView> scrollView{this, "scrollView"};
    FieldList<CrossStarSpiderGroupItem> crossStarSpiderGroupItemList{this, "crossStarSpiderGroupItemList"};
    Field<CrossStarSpiderPlayerItem> crossStarSpiderPlayerItemWinner{this, "crossStarSpiderPlayerItemWinner"};
    Field<Text> titleText{this, "titleText"}, timeText{this, "timeText"};
    Field<Button> nextButton{this, "nextButton"}, returnButton{this, "returnButton"};  // only one of them is visible

    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;
    void OnLateFrame() override;
    void OnLanguageChange() override {
        OnPropertiesSet();
        RefreshTitle();
    }

private:
    void SettleCupAndShowPrize();
    void PlayAfterFightAnim();
    float ViewWidth() const;
    void ScrollToMine();
    void RefreshTitle();
    void OnClickNextBtn();

    std::optional<CrossStarSpider> bracket_;  // the bracket as it was when the screen opened
    bool isCupOver_ = false;                  // the cup was over when the screen opened, and has been settled
    float viewWidth_ = 0;                     // of the scroll view, in units
    Sequence seq_;
};
