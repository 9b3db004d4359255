/*
 * Fills one player's row and animates the winner's stamp and glow. `SetData` comes first, because
 * it stores the victory that the preparation reads; preparing then sets the start state from which
 * the entrance plays.
 */
#include "league/duel/screens/LGMatchEndItem.h"

#include "core/Utility.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void LGMatchEndItem::SetData(const proto::Role& role, const LGMatchEndData& data, const MapInfo* mapInfo) {
    // An unknown level leaves this null, and the gold below then shows as 0.
    level_ = ConfTable<ConfPvpMatch1vs1>().GetByID(data.MatchInfo.matchid());
    isWin_ = role.uid() == data.Result.winner();
    winLightImage->GetNode()->SetActive(isWin_);
    winImage->GetNode()->SetActive(isWin_);
    cupText->text = Utility::ChangeThousandsSeparator(role.cup());
    icon->sprite = IconUtil::GetRoleIcon(role.icon());
    nationalIcon->sprite = IconUtil::GetPvpCountryIcon(role.country());
    nameText->text = role.name();
    nameText->color = role.uid() == data.MyUid ? greenColor : normalColor;
    strikesText->text = StrokesOrDistanceText(role, data, mapInfo);
    // The plus sign is a separate node, so the text holds just the number; a loser's negative
    // number brings its own sign.
    cupChangeText->text = std::to_string(isWin_ ? data.Result.wincup() : data.Result.losecup());
    plusText->SetActive(isWin_);
    coinChangePanel->SetActive(isWin_);
    // The winner gets the fees of both players. The guided match is free, but pays the same.
    coinChangeText->text = "+" + Utility::ChangeThousandsSeparator(level_ ? 2 * level_->Cost : 0);
}

void LGMatchEndItem::PrepareEntranceAnimation() {
    // This stops an earlier run, which would otherwise keep changing the scales set below.
    ResetEntranceAnimation();
    winImage->GetNode()->SetActive(false);
    // The winner's stamp starts at 1.5 and shrinks to 1 as it appears.
    const float stampScale = isWin_ ? 1.5f : 1;
    winImage->SetScale({stampScale, stampScale, 1});
    winLightImage->GetNode()->SetActive(isWin_);
    winLightImage->SetScale({0, 0, 1});
}

// Meant for the winner's row after preparation, since the stamp is shown without a look at
// `isWin_`. The steps take 0.5 + 0.5 + 0.5 + 1.5 = 3 seconds.
void LGMatchEndItem::PlayEntranceAnimation() {
    entrance_ = Tweens::NewSequence(this);
    // Unscaled time keeps the animation running at normal speed even if game time is slowed or
    // paused.
    entrance_.SetUnscaledTime();
    entrance_.AppendInterval(0.5f)
        .AppendCallback([this] { winImage->GetNode()->SetActive(true); })
        .Append(Motion::Scale(winImage, 1, 0.5f).SetEase(Ease::OutBack))
        .Append(Motion::Scale(winLightImage, 1.5f, 0.5f).SetEase(Ease::OutQuad))
        .Append(Motion::Scale(winLightImage, 1, 1.5f).SetEase(Ease::InOutSine));
}

// Restores only the scales, including that of the row itself; what is visible stays as it is.
void LGMatchEndItem::ResetEntranceAnimation() {
    StopEntranceAnimation();
    for (RectTransform* part : {RectTransform::Of(GetNode()), winImage.Get(), winLightImage.Get()})
        part->SetScale({1, 1, 1});
}
