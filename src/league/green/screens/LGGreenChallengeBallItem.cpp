/*
 * Fills the cell of one ball from the player's stock. The normal ball is free, so it needs no
 * stock and shows no count; another ball must be owned and allowed in this mode. A ball that is
 * not available is shown as locked, even if it was passed as selected.
 */
#include "league/green/screens/LGGreenChallengeBallItem.h"

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "ui/common/IconUtil.h"

void LGGreenChallengeBallItem::Refresh(int ballId, bool selected, bool availableInMode) {
    const bool isFree = ballId == ConfPvpConst::NORMAL_BALL_ID;
    const int count = PlayerRecords::GetBallCount(LG::Data().UpdateListData(), ballId);
    const bool isAvailable = availableInMode && (isFree || count > 0);
    iconImage->sprite = IconUtil::GetPvpBallIcon(ballId, "");
    // An unknown id leaves the previous name in place.
    if (const auto* const ball = ConfTable<ConfPvpBall>().GetByID(ballId)) nameText->text = ball->Name;
    lockImage->SetActive(!isAvailable);
    unavailableImage->SetActive(!isAvailable);
    selectedImage->SetActive(selected && isAvailable);
    countText->GetNode()->SetActive(isAvailable && !isFree);
    countText->text = "x" + Utility::ChangeThousandsSeparator(count);
}
