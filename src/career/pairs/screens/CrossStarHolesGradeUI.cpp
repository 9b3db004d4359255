/*
 * Reveals the holes of a finished round one at a time. OnPropertiesSet empties the list, and
 * AfterActive starts the coroutine RevealHoles, which adds a row, scrolls to it and slides it in.
 * When a hole has a card offer, the coroutine opens the card screen and ends; AfterRogueAnimEnd
 * later starts it again, and revealedHoleCount_ remembers where to continue. The button to the
 * bracket appears after the last hole.
 */
#include "career/pairs/screens/CrossStarHolesGradeUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"

class CrossStarRogueSelectUI;
class CrossStarSpiderUI;

namespace {
constexpr float kSlideInDistance = 720;  // units by which a new hole slides in

void ShowPair(const FieldList<PairPlayerText>& texts, const std::array<PairPlayer, 2>& pair) {
    // The count comes from the template, which must hold no more than two texts per pair.
    for (int i = 0; i < texts.Count(); ++i) texts[i]->SetData(pair[static_cast<std::size_t>(i)]);
}
}  // namespace

void PairPlayerText::SetData(const PairPlayer& player) {
    nameText->text = player.Name;
    nameText->color = player.IsMe ? greenColor : normalColor;
    // The image is optional, so some uses of this component show just the name.
    if (typeImage) typeImage->sprite = IconUtil::GetCrossStarType(player.Type);
}

// ── a row ──

void CrossStarHoleGradeItem::SetData(int index, CrossStarHoleGradeData& data) {
    // A row can be given new data while it is still sliding, and the old animation would then move
    // it away from the position set here.
    showSeq_.Kill();
    // The newest row starts 720 units to the side and transparent, and waits for PlayShowAnim.
    // Other rows appear in place at once.
    RectTransformExtensions::SetAnchoredPositionX(moveNode, data.isLast ? kSlideInDistance : 0);
    Group::Of(moveNode->GetNode())->alpha = data.isLast ? 0 : 1;
    holeOrder->text = "#" + std::to_string(index + 1);
    parValue->text = UIUtil::Local("cs_card_par") + " " + std::to_string(data.par);
    yardsValue->text = std::to_string(data.yards);
    ShowPair(bluePlayers, data.bluePair);
    ShowPair(redPlayers, data.redPair);
    // Two golfers play for each side, so the total is compared with twice the par: 7 strokes on a
    // par 4 give 7 - 8 = -1.
    blueGrossItem->SetData(data.blue, data.blue - 2 * data.par);
    redGrossItem->SetData(data.red, data.red - 2 * data.par);
    upNumItem->SetData(data.upNum);
}

void CrossStarHoleGradeItem::PlayShowAnim() {
    showSeq_.Kill();
    showSeq_ = Tweens::NewSequence(this);
    showSeq_.Append(Motion::AnchoredX(moveNode, 0, 0.2f));
    showSeq_.Join(Motion::Alpha(Group::Of(moveNode->GetNode()), 1, 0.2f));
}

// ── the screen ──

void CrossStarHolesGradeUI::OnPropertiesSet() {
    const VOCrossStarHolesGradeData& data = Properties();
    // A reveal left over from earlier properties would go on adding rows to the list that is
    // emptied here.
    StopCoroutine(revealing_);
    nextBtn->GetNode()->SetActive(false);
    placeInfoItem->SetData(data.PlaceInfoData);
    ShowPair(bluePlayers, data.left);
    ShowPair(redPlayers, data.right);
    crossStarHoleGradeOSA->SetData({});
    revealedHoleCount_ = 0;
}

void CrossStarHolesGradeUI::AfterActive() {
    // The panel may be gone by the next frame, hence the Ref.
    Later::NextFrame([self = Ref<CrossStarHolesGradeUI>(this)] {
        if (self) self->GoNext();
    });
}

void CrossStarHolesGradeUI::AddListeners() {
    On(nextBtn, [] {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<CrossStarHolesGradeUI>();
        UIController::Instance().ShowPanel<CrossStarSpiderUI>(
            std::make_shared<CrossStarSpiderUIProperties>(true, true));
    });
    On(ActionManager::CrossStar::AfterRogueAnimEnd, [this] { GoNext(); });
}

void CrossStarHolesGradeUI::GoNext() {
    // Stopping the old coroutine first ensures that two of them never advance revealedHoleCount_
    // together.
    StopCoroutine(revealing_);
    revealing_ = StartCoroutine(RevealHoles());
}

Coroutine CrossStarHolesGradeUI::RevealHoles() {
    const auto& holes = Properties().HoleDatas;
    while (revealedHoleCount_ < static_cast<int>(holes.size())) {
        // Offers count holes from 1, so with 3 holes revealed this asks for hole 4. The hole is
        // not counted yet, so the next run asks for it again and relies on the offer having been
        // taken.
        if (const auto offer = Properties().TakeCardOffer(revealedHoleCount_ + 1)) {
            co_await Wait::Seconds(0.6f);
            AudioManager::Instance().PlaySound(SoundId::TIPS_POPUP);
            UIController::Instance().ShowPanel<CrossStarRogueSelectUI>(offer);
            co_return;  // after the player's choice, GoNext starts RevealHoles again
        }
        const int holeIndex = revealedHoleCount_++;
        // The flag must be set before SetData, so that the new row is laid out hidden and ready to
        // slide in.
        holes[static_cast<std::size_t>(holeIndex)]->isLast = true;
        crossStarHoleGradeOSA->SetData({holes.begin(), holes.begin() + revealedHoleCount_});
        co_await Wait::Seconds(0.1f);
        OSAAnim::DOScrollToEnd(crossStarHoleGradeOSA, 0.1f);
        co_await Wait::Seconds(0.1f);
        // Otherwise the row would slide in again when scrolled into view.
        holes[static_cast<std::size_t>(holeIndex)]->isLast = false;
        // The list has a view for the row only if it is on screen, and without one the animation
        // is skipped.
        if (const auto* row = crossStarHoleGradeOSA->FindViewsHolder(holeIndex)) row->Item()->PlayShowAnim();
        AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
        co_await Wait::Seconds(0.2f);
    }
    AudioManager::Instance().PlaySound(SoundId::GLORY_SWITCH);
    nextBtn->GetNode()->SetActive(true);
    RectTransform* const rect = RectTransform::Of(nextBtn->GetNode());
    // The scale is reset first, so that the button grows to full size and overshoots slightly on
    // the way.
    rect->SetScale({});
    Motion::Scale(rect, 1, 0.25f).SetEase(Ease::OutBack);
}
