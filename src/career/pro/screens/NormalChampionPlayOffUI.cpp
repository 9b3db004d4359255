/*
 * Shows one row per golfer of the play-off, with a score for each time the hole was played. The
 * panel writes the hole's number and par, then gives the golfers to the list, which is initialised
 * first.
 */
#include "career/pro/screens/NormalChampionPlayOffUI.h"

#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"

void NormalChampionPlayOffItem::SetData(int index, PlayOffGolfer& data) {
    stripes->SetLight(index % 2 == 0);
    ownBand->SetActive(data.IsMine);
    nationImage->sprite = IconUtil::GetCountryIcon(data.Country);
    nameText->text = data.Name;
    nameText->color = data.IsMine ? meColor : otherColor;
    for (int i = 0; i < grossItemList.Count(); ++i) {
        // Holes holds strokes relative to par: on a par 4, -1 becomes a score of 3. Cells beyond
        // the holes played are emptied.
        if (i < static_cast<int>(data.Holes.size())) {
            grossItemList[i]->SetData(data.Par + data.Holes[i], data.Holes[i]);
        } else {
            grossItemList[i]->SetEmpty();
        }
        if (data.IsMine) grossItemList[i]->num->color = meColor;  // the default colours are hard to see on green
    }
}

void NormalChampionPlayOffUI::AfterActive() {
    const NormalChampionPlayOffUIProperties& data = Properties();
    hole->text = Utility::SafeFormat(UIUtil::Local("cs_play_off_hole"), data.Hole, data.Par);
    golfers->InitIfNeeded();
    golfers->SetData(data.Golfers);
    OSAAnim::MoveToStart(golfers.Get());
    golfers->PlayReverseAnim();
}
