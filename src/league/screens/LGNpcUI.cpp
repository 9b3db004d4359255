#include "league/screens/LGNpcUI.h"

#include "ui/common/UIUtil.h"

void LGNpcUI::OnPropertiesSet() {
    darkImage->SetActive(!Properties().HideDarkImage);
    enterBtn->GetNode()->SetActive(false);
    Place();
}

void LGNpcUI::Place() {
    struct Layout {
        float figure, figureX, figureAbove;  // the guide's scale, x, and height above the card
        float card, cardHeight;
        float buttonBelow;
    };
    const auto& small = Properties().smallAt;
    const Layout at = small ? Layout{0.36f, -210, 196, *small, 176, 150} : Layout{1, 0, 400, -235, 270, 265};
    anim->women->SetScale({at.figure, at.figure, 1});
    anim->women->SetAnchoredPosition({at.figureX, at.card + at.figureAbove});
    anim->bg->SetHeight(at.cardHeight);
    anim->womenPosX = at.figureX;
    anim->bgPosY = at.card;
    anim->enterBtnPosY = at.card - at.buttonBelow;
}

void LGNpcUI::AfterActive() {
    anim->PlayShowAnim([this] { enterBtn->GetNode()->SetActive(true); }, Properties().Dialog);
}

void LGNpcUI::AddListeners() {
    On(enterBtn, [this] { OnClickEnterBtn(); });
}

void LGNpcUI::OnClickEnterBtn() {
    const auto callback = std::exchange(Properties().callback, nullptr);
    UIUtil::PlayClickAndHide<LGNpcUI>();
    if (callback) callback();
}
