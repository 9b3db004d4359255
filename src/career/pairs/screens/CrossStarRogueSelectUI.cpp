/*
 * Shows the offered cards and passes the chosen one to the battle. A click raises
 * OnSelectCrossStarRogueSelectItem with the clicked card. The enabled cards hear it and play their
 * chosen or rejected animation, while the panel hears the same event, submits the choice and
 * starts the coroutine that shows the points and closes the panel.
 */
#include "career/pairs/screens/CrossStarRogueSelectUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "data/conf/ConfCourses.h"
#include "facade/Seasons.h"
#include "services/BuglyLogManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"

// Also undoes what OnSelected left on the card: the highlight, the blocked button and the scale.
// The alpha of a faded card returns with the second step, from 0 to 1.
void CrossStarRogueSelectItem::SetData(const CrossStarRogueSelectData& data, float delay) {
    data_ = data;
    nameText->text = data.confMatchTalent->Name.Text();
    descText->text = data.confMatchTalent->Description.Text();
    iconImage->sprite = IconUtil::GetGolfShaftIconWhite(data.confMatchTalent->Icon);
    selectImage->SetActive(false);
    crossStarRogueSelectItem->interactable = true;
    moveNode->SetScale({1, 1, 1});
    PlayAnimationSteps(seq_, this,
                       {{moveNode, AnimatedProperty::Y, -120, 0, delay, 0.25f, Ease::OutBack},
                        {moveNode, AnimatedProperty::Alpha, 0, 1, delay, 0.2f}});
}

// OnDisable clears these listeners, so enabling the card again doesn't add them twice.
void CrossStarRogueSelectItem::OnEnable() {
    listeners_.Add(crossStarRogueSelectItem->onClick, [this] {
        AudioManager::Instance().PlaySound(SoundId::TRAINNING_CLICK);
        BuglyLogManager::LogButtonTrig("CrossStarRogueSelectUI",
                                       "OnClickCloseBtn " + std::to_string(data_.confMatchTalent->Id));
        ActionManager::CrossStar::OnSelectCrossStarRogueSelectItem.Raise(this);
    });
    listeners_.Add(ActionManager::CrossStar::OnSelectCrossStarRogueSelectItem,
                   [this](CrossStarRogueSelectItem* item) { OnSelected(item == this); });
}

void CrossStarRogueSelectItem::OnSelected(bool isThisCard) {
    // Blocks the rejected cards as well, so that no second choice can be clicked while the panel
    // is closing.
    crossStarRogueSelectItem->interactable = false;
    selectImage->SetActive(isThisCard);
    using enum AnimatedProperty;
    if (isThisCard) {
        // Down to 0.8 in 0.1 s, then back to 1 in 0.2 s. This ends at 0.3 s, just before the first
        // wait of ShowPointsAndClose is over.
        PlayAnimationSteps(seq_, this, {{moveNode, Scale, {}, 0.8f, 0, 0.1f}, {moveNode, Scale, {}, 1, 0.1f, 0.2f}});
    } else {
        PlayAnimationSteps(seq_, this, {{moveNode, Alpha, {}, 0, 0, 0.2f}});
    }
}

void CrossStarRogueSelectUI::OnPropertiesSet() {
    const CrossStarRogueSelectUIProperties& offer = Properties();
    holeNumText->text = std::to_string(offer.holeNum) + "#";
    descText->text = offer.Description;
    // Goes through the card slots, not the offer, so slots without a card are hidden.
    for (int i = 0; i < crossStarRogueSelectItemList.Count(); ++i) {
        CrossStarRogueSelectItem& card = *crossStarRogueSelectItemList[i];
        const bool isOffered = i < static_cast<int>(offer.cards.size());
        card.GetNode()->SetActive(isOffered);
        // The cards rise one after another: the third, i = 2, starts after 0.16 s.
        if (isOffered) card.SetData(offer.cards[static_cast<std::size_t>(i)], 0.08f * static_cast<float>(i));
    }
}

void CrossStarRogueSelectUI::AddListeners() {
    On(ActionManager::CrossStar::OnSelectCrossStarRogueSelectItem, [this](CrossStarRogueSelectItem* card) {
        const CrossStarRogueSelectUIProperties& offer = Properties();
        const bool isAccepted =
            GameLogic::Battle().SelectRoguelike(offer.matchSchedule.get(), offer.index, card->Data().choose);
        // A refused choice counts as 0 points: no tip is shown, but the panel still closes.
        StartCoroutine(ShowPointsAndClose(isAccepted ? card->Data().result : 0));
        ActionManager::Common::RefreshRedDot.Raise();
    });
}

Coroutine CrossStarRogueSelectUI::ShowPointsAndClose(int points) {
    co_await Wait::Seconds(0.31f);
    if (points > 0) UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_cross_star_talent_add_tip"), points));
    co_await Wait::Seconds(0.2f);
    UIController::Instance().HidePanel<CrossStarRogueSelectUI>();
    // Raised after the panel is hidden, about half a second after the choice.
    ActionManager::CrossStar::AfterRogueAnimEnd.Raise();
}
