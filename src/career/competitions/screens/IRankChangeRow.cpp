/*
 * Controls how a row of the standings looks at rest and while it travels to a new place. Bind has
 * to come first: it stores the index, which decides the stripe, and the final place. SetRank can
 * then show other places on the way without changing the stored one. ShowMe, HideMe and BlinkRank
 * return their sequences, so the caller can fit them into a longer animation.
 */
#include "career/competitions/screens/IRankChangeRow.h"

#include "engine/canvas/Motion.h"
#include "engine/template/Theme.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"

void IRankChangeRow::Bind(int index, Place place, bool isMine) {
    index_ = index;
    place_ = place;
    ownBand->SetActive(isMine);
    rank->color = ThemeColor(isMine ? "white" : "ink");
    // Needs the new index_, because it also restores the stripe.
    ClearAnim();
    SetNowRank();
}

void IRankChangeRow::ClearAnim() {
    // Tweens are ended before the values are reset, or they would overwrite them in the next
    // frame. The fade of darkImage isn't listed here, as SetBgColorRight ends it below.
    for (const Object* moved : {static_cast<Object*>(meImage.Get()), static_cast<Object*>(shadowImage.Get()),
                                static_cast<Object*>(flyRoot.Get()), static_cast<Object*>(rankPanel.Get())}) {
        Tweens::Kill(moved);
    }
    meImage->GetNode()->SetActive(false);
    shadowImage->GetNode()->SetActive(false);
    flyRoot->SetScale({1, 1, 1});
    RectTransformExtensions::SetAnchoredPositionY(flyRoot, 0);
    SetBgColorRight(false, 0);
    upImagePanel->GetNode()->SetActive(false);
    rankPanel->SetScale({1, 1, 1});
}

void IRankChangeRow::SetRank(Place place) {
    // A medal replaces the number and with it the "T" of a tie. Without the optional rankIcon,
    // places 1 to 3 appear as numbers too, such as "T3".
    const bool hasMedal = rankIcon && place.rank >= 1 && place.rank <= 3;
    if (rankIcon) rankIcon->GetNode()->SetActive(hasMedal);
    rankNumBg->SetActive(!hasMedal);
    if (hasMedal) {
        rankIcon->sprite = IconUtil::GetRankIcon(place.rank);
    } else {
        rank->text = (place.tied ? "T" : "") + std::to_string(place.rank);
    }
}

Sequence IRankChangeRow::ShowMe(bool isUp, bool animated, float time) {
    Tweens::Kill(meImage);
    Tweens::Kill(shadowImage);
    meImage->GetNode()->SetActive(true);
    shadowImage->GetNode()->SetActive(true);
    upImagePanel->GetNode()->SetActive(isUp);
    // Without animation the row takes its final look at once: full images and the larger scale.
    // With it, the row starts from empty images at normal scale.
    const float startValue = animated ? 0 : 1, scale = animated ? 1 : rootScale.Get();
    meImage->fill = startValue;
    shadowImage->SetAlpha(startValue);
    flyRoot->SetScale({scale, scale, scale});
    if (!animated) return {};
    return Tweens::NewSequence(this)
        .Insert(0, Motion::Fill(meImage, 1, time))
        .Insert(0, Motion::Alpha(shadowImage, 1, time))
        .Insert(0, Motion::Scale(flyRoot, rootScale, time));
}

Sequence IRankChangeRow::HideMe(bool animated, float time) {
    Tweens::Kill(meImage);
    Tweens::Kill(shadowImage);
    // When animated, this runs only at the end, since the images have to stay active while they
    // fade.
    const auto hide = [this] {
        meImage->GetNode()->SetActive(false);
        shadowImage->GetNode()->SetActive(false);
        upImagePanel->GetNode()->SetActive(false);
    };
    if (!animated) {
        hide();
        flyRoot->SetScale({1, 1, 1});
        return {};
    }
    return Tweens::NewSequence(this)
        .Insert(0, Motion::Fill(meImage, 0, time))
        .Insert(0, Motion::Alpha(shadowImage, 0, time))
        .Insert(0, Motion::Scale(flyRoot, 1, time).SetEase(Ease::OutBack))
        .AppendCallback(hide);
}

Sequence IRankChangeRow::BlinkRank() {
    Tweens::Kill(rankPanel);
    // A pulse that was cut short may have left the panel enlarged.
    rankPanel->SetScale({1, 1, 1});
    return Tweens::NewSequence(this)
        .Append(Motion::Scale(rankPanel, 1.25f, 0.05f))
        .Append(Motion::Scale(rankPanel, 1, 0.1f));
}

void IRankChangeRow::ShowStripe(bool dark) {
    // Ends a running fade, which would otherwise go on changing the alpha set here.
    Tweens::Kill(darkImage);
    darkImage->GetNode()->SetActive(dark);
    darkImage->SetAlpha(dark ? 1 : 0);
    lightImage->GetNode()->SetActive(!dark);
}

void IRankChangeRow::SetBgColorOpposite() { ShowStripe(!HasDarkBackground()); }

// The dark stripe lies above the light one, so only the dark one has to fade.
void IRankChangeRow::SetBgColorRight(bool animated, float time) {
    if (!animated) return ShowStripe(HasDarkBackground());
    Tweens::Kill(darkImage);
    darkImage->GetNode()->SetActive(true);
    // Both stripes stay active during the fade, so that the light one shows through as the dark
    // one changes.
    lightImage->GetNode()->SetActive(true);
    // Once the fade is over, ShowStripe switches off the stripe that is no longer needed. Rows
    // with an even index are dark.
    Motion::Alpha(darkImage, HasDarkBackground() ? 1 : 0, time).OnComplete([this] { ShowStripe(HasDarkBackground()); });
}
