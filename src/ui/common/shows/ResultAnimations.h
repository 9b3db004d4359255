// Entrance animations for rewards, results and life events.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/common/shows/AnimationSteps.h"

// For reward pop-ups. The title stops at x = -170.5: this centres a title that is 341 units wide and has its pivot on
// the left.
class ObtainItemsUIAnim final : public Component {
public:
    // Seconds for the title's slide and each item's fade; the panel fades in half of it, 0.1 s by
    // default.
    Value<float> showTime{this, "showTime", 0.2f};
    // Without itemsParent only the panel and the title are animated. Its direct children are the
    // items.
    Field<RectTransform> panel{this, "panel"}, title{this, "title"}, itemsParent{this, "itemsParent", kOptional};

    void ShowAnim();

private:
    Sequence sequence_;
};

// Shows a trophy: the backgrounds unfold, the trophy shrinks from three times its size onto its
// turning background, then the text fades in.
class HonorGetUIAnim final : public Component {
public:
    Field<RectTransform> lightBg{this, "lightBg"}, bg{this, "bg"}, trophyBg{this, "trophyBg"}, title{this, "title"},
        trophyIcon{this, "trophyIcon"}, lightLineBg{this, "lightLineBg"};
    Field<Text> content{this, "content"};

    void PlayShowAnim();

private:
    Sequence showSeq_;
};

// For the career's life events: the card, then its answers.
class RandomChoseUIAnim final : public Component {
public:
    // startSize is the scale from which the card grows to 1. showTime applies to the card and to
    // each answer separately.
    Value<float> startSize{this, "startSize", 0.5f}, showTime{this, "showTime", 0.2f};
    FieldList<RectTransform> choseBtns{this, "choseBtns"};
    Field<RectTransform> panel{this, "panel"};
    // Final anchored y, shared by all the answers, so they have to differ in x. Each rises to it
    // from 50 units below.
    Value<float> btnPosY{this, "btnPosY", 0};

    void PlayShowAnim();

private:
    Sequence showSeq_;
};

// The scorecard of 18 holes.
class BattleEighteenHolesUIAnim final : public Component {
public:
    Field<RectTransform> pointBg{this, "pointBg"}, resultParent{this, "resultParent"};

    // Both parts slide in from x = 720 to 0. The second starts 0.2 s later, so with the defaults
    // the whole takes 1 s.
    void ShowScoreboardAnim(float during = 0.8f, float delay = 0);
    // `tf` ends at anchored y = 0 and is put at x = 0, so it needs an anchor or parent of its own
    // that gives it its place.
    void ShowResultPersonalItemAnim(RectTransform* tf, float during, float delay);
};

// Pops in the panel, the rewards of two days side by side in time, and then the claim button.
class LGDailyRewardUIAnim final : public Component {
public:
    Field<Node> panel{this, "panel"};
    Field<Button> claimBtn{this, "claimBtn"};

    void PlayAnim(const std::vector<Node*>& todayRewards, const std::vector<Node*>& nextDayRewards);
};

// ── college ──
class CGLChampionUIAnim final : public Component {
public:
    Field<AnimatedItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    void PlayShowAnim();
};

class CGLPersonlChampionUIAnim final : public Component {
public:
    Field<AnimatedItem> battleComTopInfoItem{this, "battleComTopInfoItem"};
    Field<RectTransform> championNode{this, "championNode"}, myGrade{this, "myGrade"};
    // Final anchored heights. They must match the layout, since the entrance moves the nodes there
    // whatever the template says.
    Value<float> championPosY{this, "championPosY", -383}, myGradePosY{this, "myGradePosY", -687};
    void PlayShowAnim();

private:
    Sequence showSeq_;
};

class CGLPlayerRankUIAnim final : public Component {
public:
    Field<AnimatedItem> topInfoItem{this, "topInfoItem"};
    Field<Button> nextBtn{this, "nextBtn"};
    void PlayShowAnim();
};

class CGLSpiderChartUIAnim final : public Component {
public:
    Field<AnimatedItem> topInfoItem{this, "topInfoItem"};
    Field<Button> nextBtn{this, "nextBtn"};
    void PlayShowAnim();
};

class CGLPromotionUIAnim final : public Component {
public:
    Field<AnimatedItem> topInfoItem{this, "topInfoItem"};
    Field<Button> nextBtn{this, "nextBtn"};
    Field<RectTransform> promotionPlayers{this, "promotionPlayers"}, promotionTeams{this, "promotionTeams"};
    void PlayShowAnim();
    void PlayPromotionPlayersShowAnim();
    void PlayPromotionTeamsShowAnim();

private:
    // Two sequences, so that players and teams play at the same time and either can be started
    // again alone.
    Sequence playersSeq_, teamsSeq_;
};
