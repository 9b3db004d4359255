/*
 * Shows a celebrity's type and name, and fills the heart from empty up to the player's favour as a
 * share of the maximum.
 */
#include "career/pairs/screens/CelebrityCard.h"

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeople.h"
#include "engine/canvas/Motion.h"
#include "facade/SideCompetitions.h"
#include "ui/common/IconUtil.h"

using GameLogic::Celebrity;

void CelebrityCard::SetData(const ConfCelebrityNpc& celebrity) {
    typeImage->sprite = IconUtil::GetCrossStarType(celebrity.Type);
    starNameText->text = celebrity.Name;
    const auto favor = static_cast<float>(Celebrity().GetPlayerFavor(celebrity.Id));
    // A fill still running from an earlier call would otherwise compete with the new one.
    Tweens::Kill(heartFgImage.Get());
    heartFgImage->fill = 0;
    Motion::Fill(heartFgImage, favor / ConfConst::CELEBRITY_FAVOR_MAX, 0.6f).SetEase(Ease::OutQuad);
}
