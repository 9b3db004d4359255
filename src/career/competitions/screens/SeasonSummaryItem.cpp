/*
 * Turns the figures of a season into texts and keeps the old abilities for the button, which opens
 * their comparison later, long after the summary passed to SetData may be gone.
 */
#include "career/competitions/screens/SeasonSummaryItem.h"

#include "career/progression/screens/AbilityChangeUI.h"
#include "core/Utility.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void SeasonSummaryItem::SetData(const SeasonSummary& summary, const char* bonusKey) {
    bonusName->text = UIUtil::Local(bonusKey);
    bonusValue->text = Utility::SafeFormat("{0:N0}", summary.Bonus);
    dirveValue->text = Utility::SafeFormat("{0:N1}", summary.DriveAvg);
    // P1 multiplies by 100, so this must be a share: 0.655 reads as 65.5 percent.
    gIRValue->text = Utility::SafeFormat("{0:P1}", summary.GIRAvg);
    puttingValue->text = Utility::SafeFormat("{0:N3}", summary.PuttingAvg);
    const HoleResultCounts& holes = summary.Holes;
    // The first entry spells out std::pair so that the type of the bare ones can follow from it.
    // Holes in one are counted in the summary itself, not among the hole results.
    for (const auto& [text, count] : {std::pair(doubleEagleValue.Get(), holes.DoubleEagle),
                                      {holeInOneValue.Get(), summary.HoleInOne},
                                      {eagleValue.Get(), holes.Eagle},
                                      {birdieValue.Get(), holes.Birdie},
                                      {parValue.Get(), holes.Par},
                                      {bogeyValue.Get(), holes.Bogey}}) {
        text->text = std::to_string(count);
    }
    skillChangeNameText->text = summary.GrowthText();
    oldAbilityDic_ = summary.OldAbilityDic;
}

void SeasonSummaryItem::OnClickLookSkillChange() {
    UIUtil::PlayClick();
    UIController::Instance().ShowPanel<AbilityChangeUI>(std::make_shared<AbilityChangeUIProperties>(oldAbilityDic_));
}
