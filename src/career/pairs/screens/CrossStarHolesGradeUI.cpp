#include "career/pairs/screens/CrossStarHolesGradeUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "data/conf/ConfCourses.h"
#include "engine/canvas/Motion.h"
#include "facade/GameLogic.h"
#include "services/BuglyLogManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/Show.h"

class CrossStarSpiderUI;

namespace {
constexpr float kAside = 720;  // units that a hole comes from
UIController& Screens() { return UIController::Instance(); }

void ShowPair(const FieldList<PairPlayerText>& texts, const std::array<PairPlayer, 2>& pair) {
    for (int i = 0; i < texts.Count(); ++i) texts[i]->SetData(pair[static_cast<std::size_t>(i)]);
}
}  // namespace

void PairPlayerText::SetData(const PairPlayer& player) {
    nameText->text = player.Name;
    nameText->color = player.IsMe ? greenColor : normalColor;
    if (typeImage) typeImage->sprite = IconUtil::GetCrossStarType(player.Type);
}

// ── a hole ──

void CrossStarHoleGradeItem::SetData(int index, CrossStarHoleGradeData& data) {
    showSeq_.Kill();
    RectTransformExtensions::SetAnchoredPositionX(moveNode, data.isLast ? kAside : 0);
    Group::Of(moveNode->GetNode())->alpha = data.isLast ? 0 : 1;
    holeOrder->text = "#" + std::to_string(index + 1);
    parValue->text = UIUtil::Local("cs_card_par") + " " + std::to_string(data.par);
    yardsValue->text = std::to_string(data.yards);
    ShowPair(bluePlayers, data.bluePair);
    ShowPair(redPlayers, data.redPair);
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

// ── all of them ──

void CrossStarHolesGradeUI::OnPropertiesSet() {
    const VOCrossStarHolesGradeData& data = Properties();
    Stop(revealing_);
    nextBtn->GetNode()->SetActive(false);
    placeInfoItem->SetData(data.PlaceInfoData);
    ShowPair(bluePlayers, data.left);
    ShowPair(redPlayers, data.right);
    crossStarHoleGradeOSA->SetData({});
    nowIndex_ = 0;
}

void CrossStarHolesGradeUI::AfterActive() {
    Later::NextFrame([self = Ref<CrossStarHolesGradeUI>(this)] {
        if (self) self->GoNext();
    });
}

void CrossStarHolesGradeUI::AddListeners() {
    On(nextBtn, [] {
        UIUtil::PlayClick();
        Screens().HidePanel<CrossStarHolesGradeUI>();
        Screens().ShowPanel<CrossStarSpiderUI>(std::make_shared<CrossStarSpiderUIProperties>(true, true));
    });
    On(ActionManager::CrossStar::AfterRogueAnimEnd, [this] { GoNext(); });
}

void CrossStarHolesGradeUI::GoNext() {
    Stop(revealing_);
    revealing_ = Start(Reveal());
}

Steps CrossStarHolesGradeUI::Reveal() {
    const auto& holes = Properties().HoleDatas;
    while (nowIndex_ < static_cast<int>(holes.size())) {
        if (const auto offer = Properties().TakeOffer(nowIndex_ + 1)) {
            co_await Wait::Seconds(0.6f);
            AudioManager::Instance().PlaySound(SoundId::TIPS_POPUP);
            Screens().ShowPanel<CrossStarRogueSelectUI>(offer);
            co_return;  // the choice goes on
        }
        const int hole = nowIndex_++;
        holes[static_cast<std::size_t>(hole)]->isLast = true;
        crossStarHoleGradeOSA->SetData({holes.begin(), holes.begin() + nowIndex_});
        co_await Wait::Seconds(0.1f);
        OSAAnim::DOScrollToEnd(crossStarHoleGradeOSA, 0.1f);
        co_await Wait::Seconds(0.1f);
        holes[static_cast<std::size_t>(hole)]->isLast = false;  // from now on it is drawn in its place
        if (const auto* row = crossStarHoleGradeOSA->HolderOf(hole)) row->Item()->PlayShowAnim();
        AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
        co_await Wait::Seconds(0.2f);
    }
    AudioManager::Instance().PlaySound(SoundId::GLORY_SWITCH);
    nextBtn->GetNode()->SetActive(true);
    RectTransform* const rect = RectTransform::Of(nextBtn->GetNode());
    rect->SetScale({});
    Motion::Scale(rect, 1, 0.25f).SetEase(Ease::OutBack);
}

// ── a card ──

void CrossStarRogueSelectItem::SetData(const CrossStarRogueSelectData& data, float delay) {
    data_ = data;
    nameText->text = data.confMatchTalent->Name.Text();
    descText->text = data.confMatchTalent->Description.Text();
    iconImage->sprite = IconUtil::GetGolfShaftIconWhite(data.confMatchTalent->Icon);
    selectImage->SetActive(false);
    crossStarRogueSelectItem->interactable = true;
    moveNode->SetScale({1, 1, 1});
    PlayShow(seq_, this,
             {{moveNode, ShowProperty::Y, -120, 0, delay, 0.25f, Ease::OutBack},
              {moveNode, ShowProperty::Alpha, 0, 1, delay, 0.2f}});
}

void CrossStarRogueSelectItem::OnEnable() {
    listening_.Add(crossStarRogueSelectItem->onClick, [this] {
        AudioManager::Instance().PlaySound(SoundId::TRAINNING_CLICK);
        BuglyLogManager::LogButtonTrig("CrossStarRogueSelectUI",
                                       "OnClickCloseBtn " + std::to_string(data_.confMatchTalent->Id));
        ActionManager::CrossStar::OnSelectCrossStarRogueSelectItem.Raise(this);
    });
    listening_.Add(ActionManager::CrossStar::OnSelectCrossStarRogueSelectItem,
                   [this](CrossStarRogueSelectItem* item) { OnSelected(item == this); });
}

void CrossStarRogueSelectItem::OnSelected(bool isThis) {
    crossStarRogueSelectItem->interactable = false;
    selectImage->SetActive(isThis);
    using enum ShowProperty;
    if (isThis) {
        PlayShow(seq_, this, {{moveNode, Scale, {}, 0.8f, 0, 0.1f}, {moveNode, Scale, {}, 1, 0.1f, 0.2f}});
    } else {
        PlayShow(seq_, this, {{moveNode, Alpha, {}, 0, 0, 0.2f}});
    }
}

// ── an offer ──

void CrossStarRogueSelectUI::OnPropertiesSet() {
    const CrossStarRogueSelectUIProperties& offer = Properties();
    holeNumText->text = std::to_string(offer.holeNum) + "#";
    descText->text = offer.Description;
    for (int i = 0; i < crossStarRogueSelectItemList.Count(); ++i) {
        CrossStarRogueSelectItem& card = *crossStarRogueSelectItemList[i];
        const bool isThere = i < static_cast<int>(offer.cards.size());
        card.GetNode()->SetActive(isThere);
        if (isThere) card.SetData(offer.cards[static_cast<std::size_t>(i)], 0.08f * static_cast<float>(i));
    }
}

void CrossStarRogueSelectUI::AddListeners() {
    On(ActionManager::CrossStar::OnSelectCrossStarRogueSelectItem, [this](CrossStarRogueSelectItem* card) {
        const CrossStarRogueSelectUIProperties& offer = Properties();
        const bool isTaken =
            GameLogic::Battle().SelectRoguelike(offer.matchSchedule.get(), offer.index, card->Data().choose);
        Start(Close(isTaken ? card->Data().result : 0));
        ActionManager::Common::RefreshRedDot.Raise();
    });
}

Steps CrossStarRogueSelectUI::Close(int points) {
    co_await Wait::Seconds(0.31f);
    if (points > 0) UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_cross_star_talent_add_tip"), points));
    co_await Wait::Seconds(0.2f);
    Screens().HidePanel<CrossStarRogueSelectUI>();
    ActionManager::CrossStar::AfterRogueAnimEnd.Raise();
}
