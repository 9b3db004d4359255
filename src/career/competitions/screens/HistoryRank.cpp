/*
 * Fills the cells of past seasons and reveals them by widening their masks. The list starts this
 * only after the base class has accepted the data, as the animation runs over the rows that are
 * visible by then.
 */
#include "career/competitions/screens/HistoryRank.h"

#include "core/i18nManager.h"
#include "ui/common/AnimationExtensions.h"

void HistoryRankItem::SetData(int, HistoryRankData& data) {
    yearText->text = std::to_string(data.year);
    rankText->text = i18nEnumTool::RankText(data.rank);
    leagueName->text = data.leagueName;
    rankIcon->color = data.rank == 1   ? firstColor
                      : data.rank == 2 ? secondColor
                      : data.rank == 3 ? thirdColor
                                       : otherColor;
    rankIcon->GetNode()->SetActive(data.rank < 3);  // so thirdColor is never visible
}

void HistoryRankItem::PlayShowAnim(float delay) {
    // A reused cell may still be widening. The width becomes 0 at once, so that the cell stays
    // covered during its delay.
    Tweens::Kill(mask);
    mask->SetWidth(0);
    AnimationExtensions::DoWidth(mask, maskWidth, 0.3f).SetDelay(delay);
}

bool HistoryRankOSA::SetData(Datas datas) {
    const bool filled = MyItemOSABase::SetData(std::move(datas));
    if (filled) PlayShowAnim();
    return filled;
}

void HistoryRankOSA::PlayShowAnim() {
    float delay = 0;
    // The first cell starts at once, the third after 0.2 s.
    for (const ListRow* const row : VisibleRows()) {
        row->root->GetOrThrow<HistoryRankItem>()->PlayShowAnim(delay);
        delay += 0.1f;
    }
}
