/*
 * Builds the entrances of reward and result screens as lists of timed steps, each with a node, a
 * property, its start and end values, a start time and a duration in seconds, and hands each list
 * to PlayAnimationSteps. Staggering comes from the start times alone: loops add 0.1 s per element.
 * Methods that pass a Sequence member keep a handle on what they started; the others pass only the
 * component. Final positions come from constants or from values of the component, not from where a
 * node happens to be.
 */
#include "ui/common/shows/ResultAnimations.h"

#include "engine/canvas/Group.h"
#include "ui/common/AnimationExtensions.h"

using enum AnimatedProperty;

namespace {
void PlayIfPresent(AnimatedItem* item) {
    if (item) item->PlayShowAnim();
}
void ShowNextButton(Button* nextBtn) {
    if (nextBtn) UIAnimUtil::FadeShowBottomBtn(nextBtn, 0.3f, 0.5f);
}
}  // namespace

void ObtainItemsUIAnim::ShowAnim() {
    Tweens::Kill(panel->GetNode()->Get<Graphic>());
    Tweens::Kill(title);
    std::vector<AnimationStep> steps = {{panel, GraphicAlpha, 0, 1, 0, showTime / 2},
                                        {title, X, 856, -170.5f, 0, showTime}};
    if (itemsParent) {
        // Delays follow the child index, so a hidden child still uses up its slot: if the second
        // of three children is inactive, the first starts at 0.5 s and the third at 0.7 s.
        const auto& items = itemsParent->GetNode()->Children();
        for (std::size_t i = 0; i < items.size(); ++i) {
            if (!items[i]->IsActiveSelf()) continue;
            AnimationExtensions::DOKill(items[i]);
            steps.push_back({RectTransform::Of(items[i]), Alpha, 0, 1, 0.5f + 0.1f * static_cast<float>(i), showTime});
        }
    }
    PlayAnimationSteps(sequence_, this, steps);
}

void HonorGetUIAnim::PlayShowAnim() {
    // Most parts run together for 0.5 s; the text and the line join at 0.25 s, so the whole ends
    // at 0.75 s. InQuint makes the icon shrink slowly at first and then drop quickly into place.
    PlayAnimationSteps(showSeq_, this,
                       {
                           {lightBg, ScaleY, 0, 1, 0, 0.5f},
                           {bg, ScaleY, 0, 1, 0, 0.5f},
                           {trophyBg, Rotation, 60, 0, 0, 0.5f},
                           {trophyBg, Scale, 0.5f, 1, 0, 0.5f},
                           {title, X, 720, 6, 0, 0.5f},
                           {trophyIcon, Scale, 3, 1, 0, 0.5f, Ease::InQuint},
                           {trophyIcon, GraphicAlpha, 0.3f, 1, 0, 0.5f},
                           {content ? content->Rect() : nullptr, GraphicAlpha, 0, 1, 0.25f, 0.5f},
                           {lightLineBg, ScaleY, 0, 1, 0.25f, 0.5f},
                       });
}

void RandomChoseUIAnim::PlayShowAnim() {
    std::vector<AnimationStep> steps = {{panel, Scale, startSize, 1, 0, showTime}, {panel, Alpha, 0, 1, 0, showTime}};
    float start = 0;
    for (const auto& button : choseBtns) {
        if (!button || !button->GetNode()->IsActiveSelf()) continue;
        // Raised only for buttons that are shown, so hidden ones leave no gap. With three visible
        // buttons the starts are 0.1, 0.2 and 0.3 s, and with a showTime of 0.2 the last one
        // arrives at 0.5 s.
        start += 0.1f;
        steps.push_back({button.Get(), Y, btnPosY - 50, btnPosY, start, showTime});
        steps.push_back({button.Get(), Alpha, 0, 1, start, showTime});
    }
    PlayAnimationSteps(showSeq_, this, steps);
}

void BattleEighteenHolesUIAnim::ShowScoreboardAnim(float during, float delay) {
    for (RectTransform* part : {pointBg.Get(), resultParent.Get()}) {
        Tweens::Kill(part);
        PlayAnimationSteps(this, {{part, X, 720, 0, delay, during, Ease::OutCirc}});
        // The results follow the points background by 0.2 s, on top of the caller's delay.
        delay += 0.2f;
    }
}

void BattleEighteenHolesUIAnim::ShowResultPersonalItemAnim(RectTransform* tf, float during, float delay) {
    Tweens::Kill(tf);
    Tweens::Kill(Group::Of(tf->GetNode()));
    // The Y step below names no start value, so the row rises from the place set here. Its fade
    // takes two thirds of the movement: 0.4 s when `during` is 0.6.
    tf->SetAnchoredPosition({0, -100});
    PlayAnimationSteps(this, {{tf, Y, {}, 0, delay, during, Ease::OutCirc}, {tf, Alpha, 0, 1, delay, 2 * during / 3}});
}

// Both lists must hold non-null nodes, because their active state is read before addPopIn checks
// for null.
void LGDailyRewardUIAnim::PlayAnim(const std::vector<Node*>& todayRewards, const std::vector<Node*>& nextDayRewards) {
    std::vector<AnimationStep> steps;
    const auto addPopIn = [&steps](Node* node, float to, float start) {
        if (!node) return;
        steps.push_back({RectTransform::Of(node), Scale, 0, to, start, 0.3f, Ease::OutBack});
    };
    addPopIn(panel, 1, 0);
    int shownCount = 0;
    for (Node* reward : todayRewards) {
        // The count is raised before use, so the first visible reward starts at 0.2 s, after the
        // panel's 0 s, and the second at 0.3 s.
        if (reward->IsActiveSelf()) addPopIn(reward, 0.93f, 0.1f * static_cast<float>(++shownCount + 1));
    }
    // Stops at the first inactive node, so the visible ones must come first in the list. This row
    // also starts at 0.2 s and runs alongside today's.
    for (std::size_t i = 0; i < nextDayRewards.size() && nextDayRewards[i]->IsActiveSelf(); ++i, ++shownCount) {
        addPopIn(nextDayRewards[i], 0.86f, 0.1f * static_cast<float>(i + 2));
    }
    claimBtn->GetNode()->SetActive(true);
    // shownCount now covers both rows: three rewards today and two for the next day start the
    // button at 0.5 s.
    addPopIn(claimBtn->GetNode(), 1, 0.1f * static_cast<float>(shownCount));
    PlayAnimationSteps(this, steps);
}

// ── college ──
void CGLChampionUIAnim::PlayShowAnim() { PlayIfPresent(battleComTopInfoItem); }

void CGLPersonlChampionUIAnim::PlayShowAnim() {
    PlayIfPresent(battleComTopInfoItem);
    // Both nodes start 100 units below their final height, and each fade ends 0.3 s before its
    // movement does.
    championNode->SetAnchoredPosition({0, championPosY - 100});
    myGrade->SetAnchoredPosition({0, myGradePosY - 100});
    PlayAnimationSteps(showSeq_, this,
                       {
                           {championNode, Y, {}, championPosY, 0, 1, Ease::OutBack},
                           {championNode, Alpha, 0, 1, 0, 0.7f},
                           {myGrade, Y, {}, myGradePosY, 0.2f, 1, Ease::OutBack},
                           {myGrade, Alpha, 0, 1, 0.2f, 0.7f},
                       });
}

void CGLPlayerRankUIAnim::PlayShowAnim() {
    ShowNextButton(nextBtn);
    PlayIfPresent(topInfoItem);
}

void CGLSpiderChartUIAnim::PlayShowAnim() {
    PlayIfPresent(topInfoItem);
    ShowNextButton(nextBtn);
}

void CGLPromotionUIAnim::PlayShowAnim() {
    ShowNextButton(nextBtn);
    PlayIfPresent(topInfoItem);
    PlayPromotionPlayersShowAnim();
    PlayPromotionTeamsShowAnim();
}

static std::vector<AnimationStep> MakePopInSteps(const Node* parent) {
    std::vector<AnimationStep> steps;
    for (Node* child : parent->Children()) {
        // The size before the push is the child's index: starts are 0, 0.1, 0.2 s and so on.
        // Inactive children are included and take a slot too.
        const float start = 0.1f * static_cast<float>(steps.size());
        steps.push_back({RectTransform::Of(child), Scale, 0, 1, start, 0.3f, Ease::OutCubic});
    }
    return steps;
}
void CGLPromotionUIAnim::PlayPromotionPlayersShowAnim() {
    PlayAnimationSteps(playersSeq_, this, MakePopInSteps(promotionPlayers->GetNode()));
}
void CGLPromotionUIAnim::PlayPromotionTeamsShowAnim() {
    PlayAnimationSteps(teamsSeq_, this, MakePopInSteps(promotionTeams->GetNode()));
}
