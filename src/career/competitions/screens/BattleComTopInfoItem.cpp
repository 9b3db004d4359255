/*
 * Fills a header with the date, the competition and the stage, and slides and fades its bands in.
 * OnCreate must run before SetData, which places the date relative to the position remembered
 * there.
 */
#include "career/competitions/screens/BattleComTopInfoItem.h"

#include "ui/common/RectTransformExtensions.h"

using namespace RectTransformExtensions;

void BattleComTopInfoItem::OnCreate() { dateY_ = RectTransform::Of(dateItem->GetNode())->AnchoredPosition().y; }

void BattleComTopInfoItem::SetData(const ResultHeader& header) {
    const bool hasMatch = !header.MatchName.empty();
    dateItem->SetDate(header.Time);
    // Without a match name the date drops by the height of the hidden band, for example from y =
    // -20 to -70 with a band 50 high. Starting from dateY_ and not from the current y keeps
    // repeated calls from adding up.
    SetAnchoredPositionY(RectTransform::Of(dateItem->GetNode()), dateY_ - (hasMatch ? 0 : matchNameBg->Height()));
    matchNameBg->GetNode()->SetActive(hasMatch);
    matchNameText->text = header.MatchName;
    SetStageName(header.StageName, header.Round);
}

void BattleComTopInfoItem::SetStageName(const std::string& stageName, int round) {
    stageNameBg->GetNode()->SetActive(!stageName.empty());
    stageNameText->text =
        round == 0 ? stageName : stageName + "<color=#FFED52>  R" + std::to_string(round) + "</color>";
}

void BattleComTopInfoItem::PlayShowAnim(float delay) {
    using enum AnimatedProperty;
    PlayAnimationSteps(showSeq_, this,
                       {{matchNameBg, X, -matchNameBg->Width(), 0, delay, 0.8f, Ease::OutCubic},
                        {matchNameBg, Alpha, 0, 1, delay, 0.4f},
                        {stageNameBg, Width, stageBgAnimStartSize, stageNameBgAnimEndSize, delay, 0.6f},
                        {stageNameAlpha, Alpha, 0, 1, delay + 0.3f, 0.6f}});
}
