#include "ui/common/shows/ResultAnimations.h"

#include "engine/canvas/Group.h"
#include "ui/common/AnimationExtensions.h"

using enum AnimatedProperty;

namespace {
void Show(AnimatedItem* item) {
    if (item) item->PlayShowAnim();
}
void ShowNext(Button* nextBtn) {
    if (nextBtn) UIAnimUtil::FadeShowBottomBtn(nextBtn, 0.3f, 0.5f);
}
}  // namespace

void ObtainItemsUIAnim::ShowAnim() {
    Tweens::Kill(panel->GetNode()->Get<Graphic>());
    Tweens::Kill(title);
    std::vector<AnimationStep> steps = {{panel, Tint, 0, 1, 0, showTime / 2}, {title, X, 856, -170.5f, 0, showTime}};
    if (itemsParent) {
        const auto& items = itemsParent->GetNode()->Children();
        for (std::size_t i = 0; i < items.size(); ++i) {
            if (!items[i]->ActiveSelf()) continue;
            AnimationExtensions::DOKill(items[i]);
            steps.push_back({RectTransform::Of(items[i]), Alpha, 0, 1, 0.5f + 0.1f * static_cast<float>(i), showTime});
        }
    }
    PlayAnimationSteps(sequence_, this, steps);
}

void HonorGetUIAnim::PlayShowAnim() {
    PlayAnimationSteps(showSeq_, this,
                       {
                           {lightBg, ScaleY, 0, 1, 0, 0.5f},
                           {bg, ScaleY, 0, 1, 0, 0.5f},
                           {trophyBg, Turn, 60, 0, 0, 0.5f},
                           {trophyBg, Scale, 0.5f, 1, 0, 0.5f},
                           {title, X, 720, 6, 0, 0.5f},
                           {trophyIcon, Scale, 3, 1, 0, 0.5f, Ease::InQuint},
                           {trophyIcon, Tint, 0.3f, 1, 0, 0.5f},
                           {content ? content->Rect() : nullptr, Tint, 0, 1, 0.25f, 0.5f},
                           {lightLineBg, ScaleY, 0, 1, 0.25f, 0.5f},
                       });
}

void RandomChoseUIAnim::PlayShowAnim() {
    std::vector<AnimationStep> steps = {{panel, Scale, startSize, 1, 0, showTime}, {panel, Alpha, 0, 1, 0, showTime}};
    float start = 0;
    for (const auto& button : choseBtns) {
        if (!button || !button->GetNode()->ActiveSelf()) continue;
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
        delay += 0.2f;
    }
}

void BattleEighteenHolesUIAnim::ShowResultPersonalItemAnim(RectTransform* tf, float during, float delay) {
    Tweens::Kill(tf);
    Tweens::Kill(Group::Of(tf->GetNode()));
    tf->SetAnchoredPosition({0, -100});
    PlayAnimationSteps(this, {{tf, Y, {}, 0, delay, during, Ease::OutCirc}, {tf, Alpha, 0, 1, delay, 2 * during / 3}});
}

void LGDailyRewardUIAnim::PlayAnim(const std::vector<Node*>& todayRewards, const std::vector<Node*>& nextDayRewards) {
    std::vector<AnimationStep> steps;
    const auto add = [&steps](Node* node, float to, float start) {
        if (!node) return;
        steps.push_back({RectTransform::Of(node), Scale, 0, to, start, 0.3f, Ease::OutBack});
    };
    add(panel, 1, 0);
    int shown = 0;
    for (Node* reward : todayRewards) {
        if (reward->ActiveSelf()) add(reward, 0.93f, 0.1f * static_cast<float>(++shown + 1));
    }
    for (std::size_t i = 0; i < nextDayRewards.size() && nextDayRewards[i]->ActiveSelf(); ++i, ++shown) {
        add(nextDayRewards[i], 0.86f, 0.1f * static_cast<float>(i + 2));
    }
    claimBtn->GetNode()->SetActive(true);
    add(claimBtn->GetNode(), 1, 0.1f * static_cast<float>(shown));
    PlayAnimationSteps(this, steps);
}

// ── college ──
void CGLChampionUIAnim::PlayShowAnim() { Show(battleComTopInfoItem); }

void CGLPersonlChampionUIAnim::PlayShowAnim() {
    Show(battleComTopInfoItem);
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
    ShowNext(nextBtn);
    Show(topInfoItem);
}

void CGLSpiderChartUIAnim::PlayShowAnim() {
    Show(topInfoItem);
    ShowNext(nextBtn);
}

void CGLPromotionUIAnim::PlayShowAnim() {
    ShowNext(nextBtn);
    Show(topInfoItem);
    PlayPromotionPlayersShowAnim();
    PlayPromotionTeamsShowAnim();
}

static std::vector<AnimationStep> PopInOneByOne(const Node* parent) {
    std::vector<AnimationStep> steps;
    for (Node* child : parent->Children()) {
        const float start = 0.1f * static_cast<float>(steps.size());
        steps.push_back({RectTransform::Of(child), Scale, 0, 1, start, 0.3f, Ease::OutCubic});
    }
    return steps;
}
void CGLPromotionUIAnim::PlayPromotionPlayersShowAnim() {
    PlayAnimationSteps(playersSeq_, this, PopInOneByOne(promotionPlayers->GetNode()));
}
void CGLPromotionUIAnim::PlayPromotionTeamsShowAnim() {
    PlayAnimationSteps(teamsSeq_, this, PopInOneByOne(promotionTeams->GetNode()));
}
