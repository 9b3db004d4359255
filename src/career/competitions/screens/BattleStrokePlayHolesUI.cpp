/*
 * Presents a finished round as a line of all holes, a page of detailed cards and, outside a tour,
 * the experience and talent points gained. OnPropertiesSet chooses between the panels of a tour
 * and of a normal round; AfterActive then fills in the numbers and starts the animations. Paging
 * goes through ChangeTab, which keeps currentTab_, the two buttons, the cards and the position of
 * the line in step. Count-ups and coroutines belong to one showing of the screen, so
 * StopAnimations ends them both when it is disabled and before it is filled again.
 */
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"

#include <algorithm>

#include "career/flow/CareerScreens.h"
#include "career/progression/screens/LuckyBallUI.h"
#include "career/progression/screens/OfferUI.h"
#include "career/progression/screens/TrainPersonalUI.h"
#include "career/progression/screens/TrainUI.h"
#include "core/ActionManager.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "facade/NewFeatureManager.h"
#include "facade/RewardUtil.h"
#include "facade/Training.h"
#include "services/ReportLogManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
std::string Percent(double fraction) { return Utility::SafeFormat("{0:P0}", fraction); }

// The button needs both children, "EnableBg" and "DisableBg", of which exactly one is active after
// the call.
void SetBtnState(Button* button, bool enabled) {
    button->interactable = enabled;
    button->GetNode()->FindOrThrow("EnableBg")->SetActive(enabled);
    button->GetNode()->FindOrThrow("DisableBg")->SetActive(!enabled);
}
}  // namespace

// ── a hole ──

void HoleGrossItem::SetData(int, HoleGrossData& data) {
    holeItem->SetData(data.holeNum, data.par);
    grossItem->SetData(data.gross, data.gross - data.par);
}

void BattleStrokePlayHoleItem::SetData(int, BattleStrokePlayHoleData& data) {
    hostIndex->text = "#" + std::to_string(data.HoleOrder);
    yardsNum->text = Utility::SafeFormat("{0}", data.Yards);
    itemBg->sprite = IconUtil::GetStrokeHoleBg(data.BgType, isBigBg);
    ballType->sprite = IconUtil::GetStrokeBallTypeIcon(data.BallType());
    // Must follow the change of sprite, since the native size is that of the sprite set at the
    // time.
    ballType->SetNativeSize();
    strokesNum->text = std::to_string(data.Storkes);
    for (int i = 0; i < shaftList.Count(); ++i) {
        // Icons beyond the clubs played are hidden, because the card is reused for other holes and
        // may still show more clubs from the last one.
        const bool isUsed = i < static_cast<int>(data.Shafts.size());
        shaftList[i]->GetNode()->SetActive(isUsed);
        if (isUsed) shaftList[i]->sprite = IconUtil::GetGolfShaftIconBattle(data.Shafts[i]);
    }
}

void BattleStrokePlayHoleItem::PlayShowAnim(float duration, float delay) {
    using enum AnimatedProperty;
    RectTransform* const card = RectTransform::Of(GetNode());
    RectTransform* const score = ballType->Rect();
    PlayAnimationSteps(showSeq_, this,
                       {{card, X, 100, 0, delay, duration, Ease::OutCirc},
                        {card, Alpha, 0, 1, delay, duration, Ease::OutCirc},
                        {score, X, -100, 2, delay, duration},
                        {score, GraphicAlpha, 0, 1, delay, duration}});
}

// ── opening ──

void BattleStrokePlayHolesUI::OnPropertiesSet() {
    const VOBattleStrokePlayHolesData& round = Properties();
    roundText->text = "R" + std::to_string(round.Round);
    for (Node* node : {expPanel.Get(), expDotsItemPanel.Get(), fullScreenNextButtonPanel.Get()})
        node->SetActive(!round.IsTour);
    for (Node* node : {tourTipPanel.Get(), confirmButton->GetNode()}) node->SetActive(round.IsTour);
    tourTipTitleText->text =
        Utility::SafeFormat(UIUtil::Local("cs_battle_stroke_tour_tip_title"), round.PlaceInfoData.PlaceName());
    // The coach's line belongs to the experience panel, which a tour hides.
    if (!round.IsTour) SetCoachBonus();
    ReportLogManager::TrackStep(GameTrackStep::BattleStrokePlayHolesUI);
}

void BattleStrokePlayHolesUI::SetCoachBonus() {
    const bool isUnlocked = UnlockUtil::IsAdvancedExpCoachUnlock();
    leftPanelBg2->SetActive(!isUnlocked);
    leftPanelBg3->SetActive(isUnlocked);
    expCoachLine->SetActive(isUnlocked);
    if (!isUnlocked) return;
    const PersonalTrainData* const coach = GameLogic::Train().GetPersonalTrainData(PersonalTrainType::AdvancedExp);
    coachBonusAddBtn->GetNode()->SetActive(!coach || !coach->IsWork());
    // The bonus that this round got. A trainer hired now only counts from the next round on.
    const double bonus = Properties().CoachNum;
    // Only a real bonus gets a plus sign: 0.2 is shown as plus 20 percent, and 0 as plain 0
    // percent.
    coachBonusText->text = (bonus > 0 ? "+" : "") + Percent(bonus);
}

void BattleStrokePlayHolesUI::AddListeners() {
    for (Button* button : {nextBtn.Get(), confirmButton.Get()}) On(button, [this] { OnClickNextBtn(); });
    const int cardsPerPage = holeDataItems.Count();
    On(leftBtn, [this, cardsPerPage] {
        UIUtil::PlayClick();
        // Tabs are indexes of holes, so a click moves by a whole page and is clamped to the ends.
        // With 18 holes and 9 cards, right goes from 0 to min(9, 9) = 9, and left goes back to
        // max(0, 0) = 0.
        ChangeTab(std::max(0, currentTab_ - cardsPerPage), false);
    });
    On(rightBtn, [this, cardsPerPage] {
        UIUtil::PlayClick();
        ChangeTab(std::min(HoleCount() - cardsPerPage, currentTab_ + cardsPerPage), false);
    });
    On(luckyBallButton, [this] { OnClickLuckyBallButton(); });
    On(coachBonusAddBtn, [this] { OnClickBonusAddBtn(); });
    On(coachBonusHelpBtn, [this] { OnClickBonusHelpBtn(); });
    On(ActionManager::Train::LearnPersonalTrain, [this] {
        // A trainer can be hired while the screen is open, so the line is refreshed to update the
        // add button.
        if (!Properties().IsTour) SetCoachBonus();
    });
}

void BattleStrokePlayHolesUI::AfterActive() {
    const VOBattleStrokePlayHolesData& round = Properties();
    // Comes first, because the calls below start new count-ups and a new coroutine that must not
    // run beside the old ones.
    StopAnimations();
    newFeatureItem->GetNode()->SetActive(false);
    slideBtns->SetActive(holeDataItems.Count() < HoleCount());
    placeInfoItem->SetData(round.PlaceInfoData);
    SetTalentPointAndExp();
    InitHoleGrossOSA();
    SetSummary();
    if (!round.IsTour) {
        performNum->text = Percent(round.PerformNum);
        luckyBallNum->text = Percent(round.LuckyBallNum);
        baseExpNum->text = std::to_string(round.BaseExp);
        endExpNum->text = std::to_string(round.EndExp);
    }
    ChangeTab(0, true);
    anim->ShowScoreboardAnim(0.8f, 0);
    Group* const group = Group::Of(fitPanel->GetNode());
    Tweens::Kill(group);
    group->alpha = 0;
    Motion::Alpha(group, 1, 0.3f);
    CareerScreens().EndWipeToRound();
    // The screen is passed as a parameter and not captured: captures live in the lambda object,
    // which is gone once this statement ends, while the coroutine still waits for the next frame.
    // Parameters are kept in the coroutine itself.
    StartCoroutine([](BattleStrokePlayHolesUI* self) -> Coroutine {
        co_await Wait::NextFrame();
        self->holeGrossOSA->ScrollTo(self->currentTab_, 0.1f);
    }(this));
}

// If the screen is closed early, the numbers stop counting up and the hint about a new feature is not shown.
void BattleStrokePlayHolesUI::StopAnimations() {
    StopAllCoroutines();
    // exchange empties the list while its sequences are killed, so a second call finds nothing to
    // kill.
    for (const Sequence& countUp : std::exchange(countUps_, {})) countUp.Kill();
}

// ── rewards of the round ──

void BattleStrokePlayHolesUI::SetTalentPointAndExp() {
    const VOBattleStrokePlayHolesData& round = Properties();
    rewardPanel->SetActive(!round.IsTour);
    if (round.IsTour) return;
    CountUp(expAddPanel, expAddText, round.FreeExp(), {});
    // The hint about talents waits until the points have been counted up. A round without talent
    // points therefore never shows it.
    CountUp(talentAddPanel, talentAddText, round.TalentPoint, [this] { SetNewFeature(); });
}

void BattleStrokePlayHolesUI::CountUp(Node* panel, Text* text, int count, std::function<void()> onComplete) {
    panel->SetActive(count > 0);
    if (count <= 0) return;
    text->text = "+0";
    Sequence countUp = Tweens::NewSequence(this);
    countUp.AppendInterval(1.1f).Append(AnimationExtensions::DOChangeNumber(text, count, 0.5f, 0, "+{0}"));
    if (onComplete) countUp.AppendCallback(std::move(onComplete));
    countUps_.push_back(countUp);
}

void BattleStrokePlayHolesUI::SetNewFeature() {
    constexpr auto kFeature = NewFeatureEnum::TalentSystem;
    // The hint appears only if the talent system is open and the feature has not been triggered
    // yet.
    if (!GameLogic::TalentMgr().IsTalentSystemOpen()) return;
    if (NewFeatureManager::Instance().IsFeatureTrigged(kFeature)) return;
    newFeatureItem->SetTip(kFeature, UIUtil::Local("cs_new_feature_talent_system"), NewFeatureItemDirection::DownLeft);
}

// ── the holes ──

void BattleStrokePlayHolesUI::InitHoleGrossOSA() {
    HoleGrossOSA::Datas holes;
    for (const auto& hole : Properties().HoleDatas)
        holes.push_back(std::make_shared<HoleGrossData>(hole->HoleOrder, hole->Storkes, hole->Par));
    holeGrossOSA->SetData(std::move(holes));
}

void BattleStrokePlayHolesUI::SetSummary() {
    const VOBattleStrokePlayHolesData& round = Properties();
    parTotle->text = std::to_string(round.GetParsTotal(1, HoleCount()));
    strokeTotle->text = std::to_string(round.GetStorkesTotal(1, HoleCount()));
    bestHitNum->text = Percent(round.BestHit);
    preferGreenNum->text = Percent(round.PreferGreen);
    laneRate->text = Percent(round.LaneRate);
}

// `tab` is the index of the first hole on the page, not a page number. With 18 holes and 9 cards
// it is 0 or 9: at 0 the left button is off, and at 9 the right one is, since 9 < 18 - 9 fails. On
// the first call the line of holes is not scrolled here; AfterActive does that one frame later.
void BattleStrokePlayHolesUI::ChangeTab(int tab, bool isInit) {
    currentTab_ = tab;
    tabText->text = UIUtil::Local(tab == 0 ? "cs_pre_9holes" : "cs_next_9holes");
    SetBtnState(leftBtn, tab > 0);
    SetBtnState(rightBtn, tab < HoleCount() - holeDataItems.Count());
    SetPlayerDataList();
    if (!isInit) holeGrossOSA->ScrollTo(tab, 0.1f);
}

void BattleStrokePlayHolesUI::SetPlayerDataList() {
    for (int i = 0; i < holeDataItems.Count(); ++i) {
        BattleStrokePlayHoleItem* const card = holeDataItems[i];
        // Card i shows the hole i places after the page's first: on the page starting at 9, card 2
        // shows index 11. Cards past the last hole are hidden.
        const int hole = currentTab_ + i;
        card->GetNode()->SetActive(hole < HoleCount());
        if (hole >= HoleCount()) continue;
        card->SetData(i, *Properties().HoleDatas[hole]);
        // Each card starts 0.1 seconds after the one before, so the ninth begins at 0.8 seconds.
        card->PlayShowAnim(0.5f, 0.1f * static_cast<float>(i));
    }
}

// ── buttons ──

void BattleStrokePlayHolesUI::OnClickNextBtn() {
    UIUtil::PlayClick();
    // Read before the panel is hidden, so that the check at the end does not depend on the
    // properties of a closed screen. Listeners of the tour hear of the closing last, after
    // CheckNextPop.
    const bool isTour = Properties().IsTour;
    UIController::Instance().HidePanel<BattleStrokePlayHolesUI>();
    CheckNextPop();
    if (isTour) ActionManager::Tour::OnBattleStrokePlayHolesUIClose.Raise();
}

void BattleStrokePlayHolesUI::OnClickLuckyBallButton() {
    UIUtil::PlayClick();
    ShowLuckyBall();
}

void BattleStrokePlayHolesUI::OnClickBonusAddBtn() {
    UIUtil::PlayClick();
    UIController::Instance().ShowPanel<TrainPersonalUI>(
        std::make_shared<TrainPersonalUIProperties>(PersonalTrainType::AdvancedExp));
}

void BattleStrokePlayHolesUI::OnClickBonusHelpBtn() {
    UIUtil::PlayClick();
    UIUtil::ShowHelpTip(UIUtil::Local("cs_advanced_exp_help_title"), UIUtil::Local("cs_advanced_exp_help_content"));
}
