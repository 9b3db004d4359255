/*
 * Shows the state of the putter guides, while the challenge controller keeps the count and decides
 * when one may be used. ShowIcon has to run first, because it creates the item that Refresh, the
 * tip and the messages then use. A successful use goes through the controller, then refreshes the
 * cell and starts a short effect on a copy of the icon.
 */
#include "league/green/screens/GreenGuideCell.h"

#include "core/AudioManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/green/screens/GreenChallengeController.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void GreenGuideCell::ShowIcon() {
    StopEffect();
    goods_ = LGItemData(ConfPvpItemTypeEnum::GOODS, static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE), 1);
    pathGoodsBgImage->sprite = IconUtil::GetItemBg(goods_.tier);
    pathGoodsIconImage->sprite = IconUtil::GetItemIcon(goods_);
}

void GreenGuideCell::Refresh(const GreenChallengeController& challenge) {
    GetNode()->SetActive(!challenge.NearHole());
    goods_.count = challenge.RemainingPutterGuides();
    pathGoodsCountText->text = Utility::SafeFormat("x{0:N0}", goods_.count);
    const bool isActive = challenge.IsPutterGuideActive();
    pathGoodsUsingTip->SetActive(isActive);
    pathGoodsUseButton->GetNode()->SetActive(!isActive);
    const bool isUsable = challenge.CanClickPutterGuide();
    pathGoodsUseButton->interactable = isUsable;
    pathGoodsUseButton->GetNode()->Get<Image>()->grey =
        isUsable ? 0.0f : 1.0f;  // faded gold looks muddy on the dark tile
}

void GreenGuideCell::ShowTip() {
    UIUtil::PlayClick();
    UIUtil::ShowGoodsTip(&goods_);
}

void GreenGuideCell::UsePutterGuide(GreenChallengeController& challenge) {
    if (!challenge.CanClickPutterGuide()) return;
    // A click with no guides left is answered with a message that names the item, and nothing is
    // spent.
    if (challenge.RemainingPutterGuides() < 1) {
        UIUtil::PlayClick();
        return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_xmas_no_goods"), goods_.ItemName()));
    }
    if (!challenge.TryUsePutterGuide()) return;
    AudioManager::Instance().PlaySound("upgrade");
    Refresh(challenge);
    PlayEffect();
}

void GreenGuideCell::PlayEffect() {
    // Removes a copy that is still growing, so that two quick uses never leave one behind.
    StopEffect();
    Node* const icon = pathGoodsIconImage->GetNode();
    ghost_ = icon->Copy(icon->Parent());
    auto* const picture = ghost_->Get<Image>();
    // The copy lies over the cell and must not catch its touches.
    picture->takesTouches = false;
    const float alpha = picture->Alpha() * 0.75f;
    const Vec3 scale = picture->Rect()->Scale();
    // The copy grows to 1.8 times its size while its opacity falls from 75% of the icon's to 0.
    // Unscaled time keeps it running when the game time is slowed or stopped.
    Tweens::Make(
        picture, 0.4f, [] {},
        [picture, alpha, scale](float fraction) {
            picture->Rect()->SetScale(scale * (1 + 0.8f * fraction));
            picture->SetAlpha(alpha * (1 - fraction));
        })
        .SetEase(Ease::OutQuad)
        .SetUnscaledTime()
        .OnComplete([this] { StopEffect(); });
}

void GreenGuideCell::StopEffect() {
    if (ghost_) ghost_->Destroy();
    ghost_ = nullptr;
}
