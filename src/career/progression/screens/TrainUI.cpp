/*
 * Runs the training page: the talent points, the current special training and the three personal
 * trainers. Each point tile changes the saved points itself and then redraws from them, while the
 * page follows through an event to update the number of free points. The trainer tiles read their
 * own records and open the hiring screen for their type. The special training is either an empty
 * slot that opens the list or a countdown that can be shortened once for a price. Setting the
 * properties fills everything; later changes arrive through ActionManager events.
 */
#include "career/progression/screens/TrainUI.h"

#include "career/progression/screens/TrainPersonalUI.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/CodecUtils.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "facade/RewardUtil.h"
#include "facade/Training.h"
#include "ui/common/IconUtil.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

// Declarations are enough here, since both classes serve just as template arguments when their
// screens are opened.
class SecondaryConfirmUI;
class TrainSpecialUI;

namespace {
std::string FormatLocalText(const char* key, const FormatValue& value) {
    return Utility::SafeFormat(UIUtil::Local(key), value);
}
int DaysUntil(const Date& end) { return TimeUtils::GetDays(FastLink::Today(), end); }

// Text keys for a kind of trainer: "nobody is hired", and what one would bring.
struct TrainerTexts {
    const char *nobodyHired, *benefit;
};

const TrainerTexts& TextsOf(PersonalTrainType type) {
    // Static, because the function returns a reference to one of them. A type other than
    // AdvancedExp or Ball gets the physical texts.
    static constexpr TrainerTexts kPhysical{"cs_no_phisical_trainer", "cs_train_brings_energy"},
        kBall{"cs_no_ballskill_trainer", "cs_train_brings_more"},
        kMental{"cs_no_advanced_exp_trainer", "cs_train_brings_exp"};
    return type == PersonalTrainType::AdvancedExp ? kMental : type == PersonalTrainType::Ball ? kBall : kPhysical;
}
}  // namespace

void TalentAddPointItem::SetData(ConfTalentEnum talent) {
    const ConfTalent* const row = ConfTable<ConfTalent>().GetByID(talent);
    // Without a row, the tile keeps its previous talent and points.
    if (!row) return GolfDebug::LogError("TalentAddPointItem SetData confTalent is null, talentEnum = ", talent);
    trainId_ = talent;
    greenPoint_ = GameLogic::Train().GetDefaultAddPoint(talent);
    yellowPoint_ = GameLogic::Train().GetUserAddPoint(talent);
    talentName->text = row->Name;
    trainedAbilities->text = UIUtil::Local("cs_train_" + std::to_string(row->Id));
    for (int i = 0; i < pointItems.Count(); ++i) {
        // Green lights come first, then yellow, then empty ones. With 2 green and 3 yellow points,
        // indexes 0 and 1 are green, 2 to 4 yellow, and the rest empty.
        ShowLight(i, i < greenPoint_                  ? LightType::GREEN_LIGHT
                     : i < greenPoint_ + yellowPoint_ ? LightType::YELLOW_LIGHT
                                                      : LightType::EMPTY);
    }
    RefreshButtons();
}

void TalentAddPointItem::OnEnable() {
    listeners_.Add(addBtn->onClick, [this] { ChangePointsBy(1); });
    listeners_.Add(subtractBtn->onClick, [this] { ChangePointsBy(-1); });
    // The grey buttons lie in wait for the presses that the normal ones can't accept, and explain
    // why nothing changes.
    listeners_.Add(addGaryBtn->onClick, [] {
        UIUtil::PlayClick();
        UIUtil::ShowTip(UIUtil::Local("cs_max_points"));
    });
    listeners_.Add(subtractGaryBtn->onClick, [] {
        UIUtil::PlayClick();
        UIUtil::ShowTip(UIUtil::Local("cs_no_talent_points_allot"));
    });
}

void TalentAddPointItem::OnDisable() {
    listeners_.Clear();
    // A flash still under way is ended here, so it doesn't run on after the tile is disabled.
    whiteFlashSeq_.Kill(true);
}

void TalentAddPointItem::ShowLight(int pointIndex, LightType type) {
    // EMPTY matches neither line, so it turns both lights off.
    pointItems[pointIndex]->FindOrThrow("GreenLight")->SetActive(type == LightType::GREEN_LIGHT);
    pointItems[pointIndex]->FindOrThrow("YellowLight")->SetActive(type == LightType::YELLOW_LIGHT);
}

void TalentAddPointItem::RefreshButtons() {
    // Only yellow points can be taken back; green ones are the talent's default. The limit counts
    // both: if it were 10, then 4 green and 6 yellow points would leave no room.
    const bool canSubtract = yellowPoint_ > 0;
    const bool canAdd = greenPoint_ + yellowPoint_ < GameConst::TALENT_MAX_POINT;
    addBtn->GetNode()->SetActive(canAdd);
    addGaryBtn->GetNode()->SetActive(!canAdd);
    subtractBtn->GetNode()->SetActive(canSubtract);
    subtractGaryBtn->GetNode()->SetActive(!canSubtract);
}

void TalentAddPointItem::ChangePointsBy(int points) {
    AudioManager::Instance().PlaySound(SoundId::TRAINNING_CLICK);
    // Counted before the change, because the light to animate depends on the old number. With 5
    // lit, adding a point lights index 5 and subtracting one puts out index 4.
    const int litCount = greenPoint_ + yellowPoint_;
    // On a refusal the lights and the numbers stay as they are; the click has been heard already.
    if (!GameLogic::Train().AddTalentPoint(trainId_, points)) {
        return UIUtil::ShowTip(UIUtil::Local("cs_no_talent_points_allot"));
    }
    PlayWhiteFlash();
    AnimateYellowLight(points > 0 ? litCount : litCount - 1, points > 0);
    // Read back from the training data and not counted along here, so the tile can't drift away
    // from what is saved. The buttons depend on this number and are refreshed after it.
    yellowPoint_ = GameLogic::Train().GetUserAddPoint(trainId_);
    RefreshButtons();
}

void TalentAddPointItem::PlayWhiteFlash() {
    std::vector<AnimationStep> steps;
    for (const auto& point : pointItems) {
        RectTransform* const light = RectTransform::Of(point->FindOrThrow("WhiteLight"));
        // All points flash together, from half opacity to nothing in a tenth of a second.
        steps.push_back({light, AnimatedProperty::GraphicAlpha, 0.5f, 0, 0, 0.1f});
    }
    PlayAnimationSteps(whiteFlashSeq_, this, steps);
}

void TalentAddPointItem::AnimateYellowLight(int pointIndex, bool isShown) {
    // The index comes from the number of points, not from the number of lights, so it may lie
    // outside the list. The points themselves have been changed by then; just the animation is
    // left out.
    if (pointIndex < 0 || pointIndex >= pointItems.Count()) return;
    ShowLight(pointIndex, isShown ? LightType::YELLOW_LIGHT : LightType::EMPTY);
    // The real light switches at once, and this separate image plays the change over it. For an
    // added point it shrinks from 1.2 to 1, for a removed one it grows from 1 to 1.2; both ways it
    // fades out.
    auto* const ghost = pointItems[pointIndex]->FindOrThrow("FakeYellowLight")->GetOrThrow<Image>();
    constexpr float kLarge = 1.2f, kTime = 0.2f;
    // The fade runs on the image and the scaling on its rectangle, so both targets are stopped.
    // Otherwise a quick second press would leave old and new tweens working against each other.
    Tweens::Kill(ghost);
    Tweens::Kill(ghost->Rect());
    ghost->SetAlpha(1);
    Motion::Alpha(ghost, 0, kTime);
    const float start = isShown ? kLarge : 1;
    ghost->Rect()->SetScale({start, start, 1});
    Motion::Scale(ghost->Rect(), isShown ? 1 : kLarge, kTime);
}

// ── the hired trainers ──

void PersonalTrainItem::SetData() {
    const PersonalTrainData* const record = GameLogic::Train().GetPersonalTrainData(type);
    // A record with Id 0 counts as nobody hired, just like a missing record.
    const bool isHired = record && record->Id != 0, isMental = type == PersonalTrainType::AdvancedExp;
    // A hired trainer overrides the lock, so the plus sign, the lock and the trainer's picture
    // exclude each other.
    const bool isLocked = !isHired && IsLocked();
    addIcon->SetActive(!isHired && !isLocked);
    lockIcon->SetActive(isLocked);
    emptyDesc->GetNode()->SetActive(!isHired);
    trainIcon->GetNode()->SetActive(isHired);
    buffNode->SetActive(isHired);
    // An AdvancedExp trainer shows the days left, the other two types their weekly salary.
    costNode->SetActive(isHired && !isMental);
    lastDaysNode->SetActive(isHired && isMental);
    if (!isHired) {
        trainBg->sprite = IconUtil::GetTrainPersonalBg("1");
        desc->text = UIUtil::Local(TextsOf(type).nobodyHired);
        emptyDesc->text = UIUtil::Local(TextsOf(type).benefit);
        // The remaining texts belong to nodes that were hidden above, so an empty slot doesn't
        // need them.
        return;
    }
    const ConfPersonalTrian* const row = record->Cfg();
    if (!row) return GolfDebug::LogError("SetData conf is null, id:", record->Id);
    trainBg->sprite = IconUtil::GetTrainPersonalBg(row->IconBack);
    trainIcon->sprite = IconUtil::GetTrainPersonalIcon(row->Icon);
    desc->text = row->Name;
    // Ratio is in percent, while P0 expects a fraction: 15 becomes 0.15 and is shown as 15
    // percent.
    buffValue->text = Utility::SafeFormat("+{0:P0}", row->Ratio / 100.0);
    buff->text = row->Desc;
    costValue->text = FormatLocalText("cs_weekly_salary", Utility::ChangeThousandsSeparator(row->WeekCost));
    lastDays->text = FormatLocalText("cs_remaining_days", DaysUntil(record->EndTime));
}

bool PersonalTrainItem::IsLocked() const {
    // The other two types have no lock.
    return type == PersonalTrainType::AdvancedExp && !UnlockUtil::IsAdvancedExpCoachUnlock();
}

void PersonalTrainItem::PlayShowAnim(float delay) {
    RectTransform* const card = RectTransform::Of(GetNode());
    // The contents start to fade in 0.2 seconds after the card starts to grow, so the two overlap.
    // With a delay of 0.1, the card grows from 0.1 to 0.4 and the contents fade in from 0.3 to
    // 0.6.
    PlayAnimationSteps(showSeq_, this,
                       {{card, AnimatedProperty::Scale, 0, 1, delay, 0.3f},
                        {RectTransform::Of(views->GetNode()), AnimatedProperty::Alpha, 0, 1, delay + 0.2f, 0.3f}});
}

void PersonalTrainItem::OnEnable() {
    listeners_.Add(addTrainBtn->onClick, this, &PersonalTrainItem::OnClickAddTrainBtn);
    // SetData takes no arguments and reads the record anew, so it can serve as the handler as it
    // stands.
    listeners_.Add(ActionManager::Train::LearnPersonalTrain, this, &PersonalTrainItem::SetData);
}

void PersonalTrainItem::OnClickAddTrainBtn() {
    // Goes by the lock that SetData last showed, so the response matches what the player sees.
    if (lockIcon->IsActiveSelf()) return UIUtil::ShowTip(UIUtil::Local("cs_advanced_exp_trainer_not_avaiable"));
    UIUtil::PlayClick();
    UIController::Instance().ShowPanel<TrainPersonalUI>(std::make_shared<TrainPersonalUIProperties>(type));
}

// ── the page ──

void TrainUI::OnPropertiesSet() {
    playStyleText->text = i18nEnumTool::Local(Properties().Style());
    InitTalentAddPointItems();
    RefreshRemainingPoints();
    RefreshSpecialTrain();
    for (PersonalTrainItem* item : {personalTrain_1.Get(), personalTrain_2.Get(), personalTrain_3.Get()})
        item->SetData();
    // Position 1 is the top of the scroll view, so the page doesn't open where it was last left.
    scrollView->SetVerticalNormalizedPosition(1);
    RefreshRedDot();
}

void TrainUI::AddListeners() {
    // Just the number is refreshed: the tile that was pressed has updated its own lights and
    // buttons.
    On(ActionManager::Train::AddTrainPoint, [this](ConfTalentEnum) { RefreshRemainingPoints(); });
    On(ActionManager::Train::LearnSpecialTrain, [this] { RefreshSpecialTrain(); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
    On(specialTrainAddBtn, [] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<TrainSpecialUI>();
    });
    On(speedUpBtn, [this] { OnClickSpeedUpBtn(); });
    On(playStyleButton, [this] { OnClickPlayStyleButton(); });
}

void TrainUI::InitTalentAddPointItems() {
    int index = 0;
    for (const auto& [name, id] : EnumList<ConfTalentEnum>()) {
        // Talents are assigned to tiles in the order of the enum. If there are more talents than
        // tiles, the first one without a tile is logged and the loop ends.
        if (index >= talentAddPointItems.Count())
            return GolfDebug::LogError("InitTalentAddPointItems index is out of range, index:", index);
        talentAddPointItems[index++]->SetData(static_cast<ConfTalentEnum>(id));
    }
}

void TrainUI::RefreshRemainingPoints() { leftpPointText->text = std::to_string(Properties().TalentFreePoint()); }

void TrainUI::RefreshRedDot() { specialTrainRedDot->SetActive(GameLogic::Train().IsNeedTrainSpecialRedDot()); }

void TrainUI::RefreshSpecialTrain() {
    const SpecialTrainData* const training = Properties().TrainingSpecialData();
    const ConfSpecialTrain* const row = training ? training->Cfg() : nullptr;
    // The slot is judged by the training record and not by its table row. A training whose row is
    // missing still counts as running, but has an empty title and keeps the old icon.
    specialTrainAddBtn->GetNode()->SetActive(!training);
    sepcialTrainIconBg->SetActive(training);
    leftDays->SetActive(training);
    specialTrainTitle->text = !training ? UIUtil::Local("cs_no_train") : row ? row->Name.Text() : "";
    specialTrainDesc->text = training ? "" : UIUtil::Local("cs_has_slot_train");
    // What follows reads the record, so it has to stop here when the slot is empty.
    if (!training) return;
    // A training can be sped up once, so the button disappears after that.
    speedUpBtn->GetNode()->SetActive(training->SpeedUpCount == 0);
    if (row) specialTrainIcon->sprite = IconUtil::GetTrainSpecialIcon(row->Icon);
    specialTrainLeftDay->text = FormatLocalText("cs_left_days", DaysUntil(training->EndTime));
    specialTrainEndDay->text = training->EndTime.ToString();
}

void TrainUI::OnClickSpeedUpBtn() {
    UIUtil::PlayClick();
    const SpecialTrainData* const training = Properties().TrainingSpecialData();
    // The button may be pressed when the page is out of date, so the conditions are checked again:
    // a training is running, it ends after today, and it hasn't been sped up yet.
    if (!training || training->EndTime <= Properties().GameToday() || training->SpeedUpCount > 0) return;
    const int price = DecodeUtilExtension::Decode(ConfConst::SKILL_HALF_TIME_DIAMOND);
    const std::string question =
        Utility::SafeFormat(UIUtil::Local("cs_train_reduce_day"), price, DaysUntil(training->EndTime) / 2);
    // The page may be gone when the player confirms. The speed-up doesn't need it and goes ahead;
    // the reference just guards the refresh.
    const auto speedUp = [self = Ref<TrainUI>(this)] {
        const std::string refusal = GameLogic::Train().SpeedUpSpecialTrainCD();
        // The state may have changed while the question was open, so the speed-up can still be
        // refused here and then shows its reason.
        if (!refusal.empty()) return UIUtil::ShowTip(refusal);
        if (self) self->RefreshSpecialTrain();
    };
    UIController::Instance().OpenWindow<SecondaryConfirmUI>(std::make_shared<SecondaryConfirmUIProperties>(
        UIUtil::Local("cs_speedup_train"), question, speedUp, nullptr, false, false, true));
}

void TrainUI::OnClickPlayStyleButton() {
    UIUtil::PlayClick();
    const ConfPlayStyle* const style = ConfTable<ConfPlayStyle>().GetByID(Properties().Style());
    // A style without a row shows no help; the press is just heard.
    if (style) UIUtil::ShowHelpTip(style->Name, style->SelectTip);
}
