#include "career/college/screens/CGLSpiderChartUI.h"

#include "core/Utility.h"
#include "core/i18nManager.h"
#include "engine/canvas/Motion.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/Typewriter.h"

namespace {
constexpr float kStepSeconds = 0.3f;  // seconds of each step of the animation, and between the starts of two rounds
}

// ── a team ──

void SpiderChartItem::SetData(const VOTeamBattleData* data, float delay) {
    using enum SpiderChartAnimState;
    RectTransform* const rect = RectTransform::Of(GetNode());
    const SpiderChartAnimState state = data ? data->AnimState : None;
    const std::string rank = data ? i18nEnumTool::RankText(data->Rank) : "";
    const bool isArriving = state == Rise;
    sequence_.Kill();
    rect->SetScale({1, 1, 1});
    selectFrame->SetActive(false);
    if (darkFrame) Group::Of(darkFrame)->alpha = 0;
    icon->GetNode()->SetActive(data);
    emptyIcon->GetNode()->SetActive(!data || isArriving);
    RectTransformExtensions::SetAnchoredPositionX(emptyIcon->Rect(), 0);
    RectTransformExtensions::SetAnchoredPositionX(icon->Rect(), isArriving ? iconWay : 0);
    nameText->text = data && !isArriving ? data->ShortName : "";
    if (rankText) rankText->text = isArriving ? "" : rank;
    if (!data) return;
    icon->sprite = IconUtil::GetNCAATeamIcon(data->TeamId);
    nameText->color = data->IsMine ? greenColor : normalColor;

    sequence_ = Tweens::NewSequence(this);
    if (isArriving) {
        sequence_.Insert(delay, Motion::AnchoredX(emptyIcon->Rect(), -iconWay, kStepSeconds));
        sequence_.Insert(delay, Motion::AnchoredX(icon->Rect(), 0, kStepSeconds));
        sequence_.Insert(delay, AnimationExtensions::DOTypewriter(nameText, data->ShortName, kStepSeconds));
        if (rankText) sequence_.Insert(delay, AnimationExtensions::DOTypewriter(rankText, rank, kStepSeconds));
    } else if (state == Promotion) {
        sequence_.Insert(delay, Motion::Scale(rect, 1.1f, kStepSeconds));
        sequence_.Insert(delay + kStepSeconds, Motion::Scale(rect, 1, 0.2f));
        sequence_.InsertCallback(delay + kStepSeconds, [this] { selectFrame->SetActive(true); });
    } else if (darkFrame) {
        sequence_.Insert(delay, Motion::Alpha(Group::Of(darkFrame), 1, kStepSeconds));
    } else {
        sequence_.Insert(delay, Motion::Tint(nameText, loseColor, kStepSeconds));
    }
}

// ── the lines to the next round ──

void SpiderChartLinesItem::ShowLines(bool left, bool right) {
    sequence_.Kill();
    for (const RectTransform* line : {lightLeftVertical.Get(), lightLeftHorizontal.Get()}) {
        line->GetNode()->SetActive(left);
    }
    for (const RectTransform* line : {lightRightVertical.Get(), lightRightHorizontal.Get()}) {
        line->GetNode()->SetActive(right);
    }
    lightMidVertical->GetNode()->SetActive(left || right);
    greyLines->SetActive(!left && !right);
}

void SpiderChartLinesItem::SetGray() { ShowLines(false, false); }

void SpiderChartLinesItem::SetLight(bool isLeft, float delay) {
    ShowLines(isLeft, !isLeft);
    RectTransform* const vertical = isLeft ? lightLeftVertical : lightRightVertical;
    RectTransform* const horizontal = isLeft ? lightLeftHorizontal : lightRightHorizontal;
    vertical->SetHeight(0);
    horizontal->SetWidth(0);
    lightMidVertical->SetHeight(0);
    sequence_ = Tweens::NewSequence(this);
    sequence_.Insert(delay, Motion::Height(vertical, verticalHeight, kStepSeconds));
    sequence_.Insert(delay + kStepSeconds,
                     Motion::Width(horizontal, RectTransform::Of(GetNode())->Width() / 2, kStepSeconds));
    sequence_.Insert(delay + 2 * kStepSeconds, Motion::Height(lightMidVertical, verticalHeight, kStepSeconds));
}

// ── a pairing ──

void SpiderChartGroupItem::OnCreate() {
    if (!fromBelow) return;
    RectTransform::Of(spiderChartLinesItem->GetNode())->SetScale({1, -1, 1});
    RectTransformExtensions::SetAnchoredPositionY(pointText->Rect(), -pointText->Rect()->AnchoredPosition().y);
}

void SpiderChartGroupItem::SetData(const VOTeamBattleDataGroup* data, float delay) {
    leftTeam->SetData(data ? &data->BlueTeam : nullptr, delay);
    rightTeam->SetData(data ? &data->RedTeam : nullptr, delay);
    const bool isPlayed = data && data->IsPlayed();
    if (championIcon) championIcon->SetActive(!isPlayed);
    pointText->text = "";
    if (!isPlayed) {
        if (spiderChartLinesItem) spiderChartLinesItem->SetGray();
        return;
    }
    const bool blueWins = data->HasBlueWon();
    if (spiderChartLinesItem) spiderChartLinesItem->SetLight(blueWins, delay);
    // The dash has the colour of the winner's score.
    const std::string winHex = Utility::ColorToHex(winColor), loseHex = Utility::ColorToHex(loseColor);
    pointText->text = Utility::SafeFormat(blueWins ? "<color=#{0}>{2}-</color><color=#{1}>{3}</color>"
                                                   : "<color=#{1}>{2}</color><color=#{0}>-{3}</color>",
                                          winHex, loseHex, Utility::ToFloatStr1(data->BlueTeam.Score),
                                          Utility::ToFloatStr1(data->RedTeam.Score));
    RectTransformExtensions::SetAnchoredPositionX(pointText->Rect(), blueWins ? pointAside : -pointAside);
}

// ── the screen ──

void CGLSpiderChartUI::AfterActive() {
    const VOCGLSpiderChartData& data = Properties();
    topInfoItem->SetData(data);
    int round = 0;
    for (const auto* items : {&roundOneTeams, &roundTwoTeams, &roundThreeTeams, &finalTeams}) {
        const auto groups = data.VORoundGroups.find(++round);
        const int count = groups == data.VORoundGroups.end() ? 0 : static_cast<int>(groups->second.size());
        for (int i = 0; i < items->Count(); ++i) {
            (*items)[i]->SetData(i < count ? &groups->second[i] : nullptr, kStepSeconds * static_cast<float>(round));
        }
    }
    anim->PlayShowAnim();
}
