/*
 * Places the guide, her text card and the button, plays the entrance, and reveals the button only
 * when that animation has finished. Pressing it hides the panel and then runs the caller's
 * callback.
 */
#include "league/screens/LGNpcUI.h"

#include "ui/common/UIUtil.h"

void LGNpcUI::OnPropertiesSet() {
    darkImage->SetActive(!Properties().HideDarkImage);
    enterBtn->GetNode()->SetActive(false);
    ApplyLayout();
}

void LGNpcUI::ApplyLayout() {
    struct Layout {
        float figureScale, figureX, figureAboveCard;  // the guide's scale, x, and height above the card
        float cardY, cardHeight;
        float buttonBelowCard;
    };
    const auto& smallGuideY = Properties().smallGuideY;
    // Heights follow the card: with `smallGuideY` at 100 the figure stands at 296 and the button
    // at -50.
    const Layout layout =
        smallGuideY ? Layout{0.36f, -210, 196, *smallGuideY, 176, 150} : Layout{1, 0, 400, -235, 270, 265};
    anim->women->SetScale({layout.figureScale, layout.figureScale, 1});
    anim->women->SetAnchoredPosition({layout.figureX, layout.cardY + layout.figureAboveCard});
    anim->bg->SetHeight(layout.cardHeight);
    anim->womenPosX = layout.figureX;
    anim->bgPosY = layout.cardY;
    anim->enterBtnPosY = layout.cardY - layout.buttonBelowCard;
}

void LGNpcUI::AfterActive() {
    anim->PlayShowAnim([this] { enterBtn->GetNode()->SetActive(true); }, Properties().Dialog);
}

void LGNpcUI::AddListeners() {
    On(enterBtn, [this] { OnClickEnterBtn(); });
}

void LGNpcUI::OnClickEnterBtn() {
    // Taken out before hiding, so it runs at most once and may itself open the guide with new
    // properties.
    const auto callback = std::exchange(Properties().callback, nullptr);
    UIUtil::PlayClickAndHidePanel<LGNpcUI>();
    if (callback) callback();
}
