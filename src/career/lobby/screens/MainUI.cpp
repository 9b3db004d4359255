/*
 * Fills the home page from its properties and the golfer's records, and keeps it current while it
 * is open. OnPropertiesSet resets the Next button, AddListeners ties events to the small refresh
 * methods, and AfterActive redraws everything and starts the entrance animations. Presses of Next
 * go to nextButton_, which steers the button's look through the INextButtonHost overrides. While
 * it reports a running step, the refresh methods return early, so the page keeps its old contents
 * until a later refresh. Answers that may come late are received through a Ref to the page.
 */
#include "career/lobby/screens/MainUI.h"

#include <algorithm>

#include "career/sim/RoleManager.h"
#include "core/ActionManager.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "services/ActivityManager.h"
#include "services/BuglyLogManager.h"
#include "services/ServerValidator.h"
#include "shop/PurchaseManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

class BattleBgAnimUI;

using enum AnimatedProperty;

namespace {
constexpr int kTiredEnergy = 15;         // below this, the energy bar changes its colour
constexpr int kInternationalTeamId = 0;  // team for golfers from outside the United States
constexpr float kRightLayerDistance = 125, kRightLayerSeconds = 0.5f;

RectTransform* RectOf(const Component* component) { return RectTransform::Of(component->GetNode()); }
}  // namespace

void MainUI::OnPropertiesSet() {
    UIController::Instance().SetClosePanelToMainAnim(fitPanel, RectOf(nextBtn));
    BuglyLogManager::LogUserInfo();
    // Shown for the matches from Tier_B to Tier_S, both included. The comparison relies on the
    // order of the values in ConfMatchEnum.
    slamBtn->GetNode()->SetActive(FastLink::RoleMiniData().matchId >= ConfMatchEnum::Tier_B &&
                                  FastLink::RoleMiniData().matchId <= ConfMatchEnum::Tier_S);
    ClearNextButtonAnim();
    // NextButton enables the button after the calendar, but not if the calendar was closed early.
    if (!CareerStep::IsRunning()) SetNextButtonEnabled(true);
    RefreshRedDot();
    // The answer may come after the page is gone, so the callback checks a Ref instead of using
    // this directly.
    ServerValidator::CheckEmail([self = Ref<MainUI>(this)](bool hasMail) {
        if (self) self->CheckEmailShow(hasMail);
    });
}

void MainUI::AddListeners() {
    AddEntryButtonListeners();
    On(arrowBtn->onClick, [this] { OnClickArrowBtn(); });
    // The schedule is read at the time of the press, not when the listener is added, so Next gets
    // the current one.
    On(nextBtn->onClick, [this] {
        BuglyLogManager::LogButtonTrig("MainUI", "OnClickNextBtn");
        nextButton_.OnClickNextBtn(Properties().MatchSchedule());
    });
    On(debugNext->onClick, [this] {
        UIUtil::PlayClick();
        BuglyLogManager::LogButtonTrig("MainUI", "OnClickDebugNextBtn");
        nextButton_.OnClickDebugNextBtn(Properties().MatchSchedule());
    });

    On(ActionManager::Common::EnergyChanged, [this] {
        RefreshEnergy();
        SetMessageList();  // the reminder of low energy may have to go
    });
    On(ActionManager::Common::RefreshMainUI, [this] { Refresh(); });
    On(ActionManager::Common::RefreshMainMessage, [this] { SetMessageList(); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
    On(ActionManager::Common::RefreshEmail, [this](bool hasMail) { CheckEmailShow(hasMail); });
    On(ActionManager::Common::RefreshActivity, [this] { RefreshXmasBtn(); });
    On(ActionManager::GolfShaft::Upgrade, [this](int) { SetGolfShaftInfo(); });
    // Energy recovers with time, so the page compares its state before and after a redraw once a
    // second. During a career step RefreshEnergy changes nothing, both states are equal, and
    // neither follow-up below runs.
    On(ActionManager::Update::OnSecondUpdate, [this] {
        const bool isChristmas = ActivityManager::IsActivityOpen(ActivityID::christmas);
        // No event is raised when the activity ends.
        if (isChristmas != xmasBtn->GetNode()->IsActiveSelf()) RefreshXmasBtn();
        // Reads the bar as drawn, not the golfer's record. Before RefreshEnergy it therefore still
        // tells the state of the previous redraw, and afterwards the new one.
        const auto isLow = [this] { return progressBar->fill < GameLogic::RoleManager::kLowEnergy; };
        const bool wasRecovering = addEnergyBtn->GetNode()->IsActive(), wasLow = isLow();
        RefreshEnergy();
        if (wasLow && !isLow()) SetMessageList();  // removes the reminder of low energy
        // The button for more energy is hidden when the energy is full, so its disappearance marks
        // the moment of filling up.
        if (wasRecovering && !addEnergyBtn->GetNode()->IsActive()) RefreshRedDotOf(&MainUI::battlePassButton);
    });
    On(ActionManager::ChangeBallUI::ChangeUseBall, [this] { RefreshBall(); });
    On(ActionManager::BattlePass::OnPointChange, [this] {
        RefreshBattlePassLevel();
        RefreshRedDotOf(&MainUI::battlePassButton);
    });
    On(ActionManager::BattlePass::AfterGetReward, [this] { RefreshRedDotOf(&MainUI::battlePassButton); });
}

void MainUI::AfterActive() {
    // Killing the sequence leaves the flying points wherever they were, so they are hidden by a
    // scale of zero.
    expFlySeq_.Kill();
    for (const auto& image : battlePassExpImageList) image->SetScale({});
    Refresh();
    SetDevelopBtn();
    PurchaseManager::InitPurchase();
    AnimateTopButtons();
    ShowNewBattlePassPoints();
}

// ── Next ──

void MainUI::PlayNextButtonAnim(bool withWipe) {
    // A second press must not leave two sequences scaling the same button.
    nextSeq_.Kill();
    nextSeq_ = Tweens::NewSequence(this);
    nextSeq_.Append(Motion::Scale(RectOf(nextBtn), 0.7f, 0.1f)).Append(Motion::Scale(RectOf(nextBtn), 1, 0.1f));
    if (!withWipe) return;
    // The hold is taken at once, not in the callback, which only runs after the 0.2 seconds of
    // scaling. Otherwise the step could end before the transition has opened.
    stepHold_ = CareerStep::DelayEndWhileHeld();
    nextSeq_.AppendCallback([this] {
        // The empty lambda exists for its capture: it takes the hold over from stepHold_, and the
        // step is released when the lambda is destroyed. From here on ClearNextButtonAnim can't
        // release it, as stepHold_ is null.
        UIController::Instance().OpenWindow<BattleBgAnimUI>(std::make_shared<BattleBgAnimData>(
            fitPanel, RectOf(nextBtn), [wipe = std::exchange(stepHold_, nullptr)] {}));
    });
}

void MainUI::SetNextButtonEnabled(bool enabled) {
    for (Button* button : {nextBtn.Get(), debugNext.Get()}) {
        button->interactable = enabled;
        button->SetStaysPressed(!enabled);
        ImageExtensions::SetGrey(button->GetNode()->Get<Image>(), !enabled);
    }
}

// Killing the sequence midway would leave the button smaller than normal, so its scale is
// restored. Dropping the hold matters if the transition hasn't opened yet: its callback will no
// longer run, and the step would be kept waiting.
void MainUI::ClearNextButtonAnim() {
    nextSeq_.Kill();
    RectOf(nextBtn)->SetScale({1, 1, 1});
    stepHold_ = nullptr;
}

// ── contents ──

void MainUI::Refresh() {
    // Also covers the methods called below that have no such check, for example SetBattleInfo and
    // ChangeNextBtnIcon.
    if (nextButton_.IsStepRunning()) return;
    dateItem->SetDate(FastLink::Today());
    adFreeBtn->GetNode()->SetActive(!GameLogic::Game().IsAdFree());
    ShowGolferInfo();
    SetBattleInfo();
    message->text = Properties().WorldMessage();
    anim->PlayGlobalMessageAnim();
    surroundings->Show(Properties().MatchSchedule().IsEmptySchedule() ? GolferPlace::Home : GolferPlace::Course);
    SetMessageList();
    RefreshBall();
    RefreshBattlePassLevel();
    ChangeNextBtnIcon();
    RefreshXmasBtn();
}

void MainUI::ShowGolferInfo() {
    const VOMainUIData& data = Properties();
    const RoleMiniData& role = FastLink::RoleMiniData();
    nationalIcon->sprite = IconUtil::GetCountryIcon(role.country);
    playerName->text = data.PlayerName();
    playerIcon->sprite = IconUtil::GetRoleIcon(role.icon);
    ageText->text = std::to_string(role.age);
    universityText->text = data.ClubName();
    stateIcon->sprite = IconUtil::GetStatusIcon(data.playerStateType());
    rankName->text = UIUtil::Local(data.RankNameKey());
    rankText->text = UIUtil::NumberOrDashes(data.Rank());
    pointsText->text = std::to_string(data.Points());
    UIUtil::DrawPolygon(role.abilityDic, regularPolygonDraw, propertyGraph);
    SetGolfShaftInfo();
    RefreshEnergy();
}

void MainUI::SetGolfShaftInfo() {
    if (nextButton_.IsStepRunning()) return;
    // The first call pairs the kinds of club with brassieItems, in the order of the enum list.
    // Later calls reuse the pairs.
    if (golfShaftDict_.empty()) {
        for (const auto& [name, kind] : EnumList<ConfGolfShaftEnum>()) {
            // The size of the map serves as the next free index. With three items and five kinds,
            // the kinds get 0, 1 and 2; then the size stays at 3 and the last two kinds are logged
            // as errors.
            const int index = static_cast<int>(golfShaftDict_.size());
            if (index < brassieItems.Count()) {
                golfShaftDict_[ConfGolfShaftEnum(kind)] = brassieItems[index];
            } else {
                GolfDebug::LogError("golfShaftItem is null, confGolfShaftEnum = ", static_cast<int>(kind));
            }
        }
    }
    // Only equipped clubs are drawn. One without an item is logged and skipped, and the others
    // still appear.
    for (const auto& [type, club] : FastLink::GameData().golfShaft.EquipedShaft()) {
        const auto item = golfShaftDict_.find(static_cast<ConfGolfShaftEnum>(type));
        if (item != golfShaftDict_.end() && item->second) {
            item->second->SetClubInMain(club);
        } else {
            GolfDebug::LogError("brassieItem is null, shaftId = ", type);
        }
    }
}

void MainUI::RefreshEnergy() {
    if (nextButton_.IsStepRunning()) return;
    const VOMainUIData& data = Properties();
    const bool isFull = GameLogic::Role().IsEnergyFull();
    addEnergyBtn->GetNode()->SetActive(!isFull);
    cdTimePanel->SetActive(!isFull);
    if (!isFull) cdTimeText->text = Utility::FormatLeftTime(GameLogic::Role().EnergyCD());
    progressBar->fill = data.EnergyFillAmount();
    // Energy 15 still has the normal colour, 14 has the other one.
    progressBar->color = data.Energy() >= kTiredEnergy ? EnergyProgressNormalColor : EnergyProgressEmptyColor;
    // P0 multiplies by 100 when it prints, hence the division: 45 becomes 0.45 and is shown as 45
    // percent.
    progressText->text = Utility::SafeFormat("{0:P0}", data.EnergyPercent() / 100.0);
}

void MainUI::SetBattleInfo() {
    const VOMainUIData& data = Properties();
    const VOScheduleData& tournament = data.MatchSchedule();
    eventInfo->SetActive(!tournament.IsEmptySchedule());
    restInfo->SetActive(tournament.IsEmptySchedule());
    // A retired golfer has no next event to wait for, so the text names the settings entry for
    // changing the golfer instead.
    restText->text = FastLink::RoleMiniData().isRetire
                         ? Utility::SafeFormat(UIUtil::Local("cs_new_golfer_begins"), UIUtil::Local("cs_home_settings"),
                                               UIUtil::Local("cs_set_change_role"))
                         : UIUtil::Local("cs_home_no_event");
    if (!tournament.IsEmptySchedule()) {
        // A positive developer value replaces the speed and is given in hundredths: 250 shows 2.5
        // M / S. The angle still comes from the tournament's data.
        const float developerWind = DebugConst::WINDY_SPEED;
        windSpeedValue->text =
            Utility::SafeFormat("{0:0.0} M / S", developerWind > 0 ? developerWind / 100 : data.WindSpeed());
        windIcon->SetRotation(static_cast<float>(data.WindAngle()));

        // The text shows the limited value too, so -3 degrees appears as 5.0.
        const float temp = std::clamp(data.Temp(), 5.0f, 40.0f);
        // Runs from 1 at 5 degrees to 0 at 40. As it sets green and blue, the bar goes from white
        // to pure red; 22.5 degrees gives 0.5, a light red.
        const float coldness = (40 - temp) / 35;
        tempValue->text = Utility::SafeFormat("{0:0.0}°C", temp);
        tempProgress->color = Color{1, coldness, coldness, 1};
        // Uses only the upper half of the fill range: 40 degrees fills the bar to 1, 22.5 to about
        // 0.78, and 5 to about 0.56.
        tempProgress->fill = temp * 0.5f / 40 + 0.5f;

        const ConfCourse* course = tournament.ConfCourse();
        courseName->text = course ? course->Name.Text() : "";
    }
    // Called without a tournament too, because the golfer's own team is shown even then.
    ShowMatchTeams();
}

void MainUI::ShowMatchTeams() {
    const VOMainUIData& data = Properties();
    const VOScheduleData& tournament = data.MatchSchedule();
    // Both sides start hidden, as ShowTeam only ever switches a side on. Matches other than P_CUP
    // and CGL thus show no teams.
    leftInfor->SetActive(false);
    rightInfor->SetActive(false);
    if (data.MatchId() == ConfMatchEnum::P_CUP) {
        const bool isAmerican = data.MyConfCountryEnum() == ConfCountryEnum::US;
        const auto showCupTeam = [&](bool left) {
            // Puts the golfer's own team on the left. For an American, left is the United States
            // and right the international team; for others left == isAmerican is false on the left
            // and true on the right, which swaps them.
            const auto team =
                left == isAmerican ? ConfCountryEnum::US : static_cast<ConfCountryEnum>(kInternationalTeamId);
            ShowTeam(left, IconUtil::GetCountryIcon(team), i18nEnumTool::GetPcupTeamName(team));
        };
        showCupTeam(true);
        if (!tournament.IsEmptySchedule()) showCupTeam(false);
    } else if (data.MatchId() == ConfMatchEnum::CGL) {
        ShowTeam(true, IconUtil::GetNCAATeamIcon(data.ClubIcon()), data.ClubName());
        const auto teams = data.BattleTeamData();
        // The opponent appears only while the golfer's side is still in and the stage isn't 1. The
        // order of the checks matters: the first two keep blueData and ConfSchedule() from being
        // used when there is nothing behind them.
        if (!tournament.IsEmptySchedule() && !teams.IsEmpty() && !teams.blueData->eliminated &&
            tournament.ConfSchedule()->Stage != 1) {
            ShowTeam(false, IconUtil::GetNCAATeamIcon(teams.redData->teamId), data.RedTeamName());
        }
    }
    // The right side is never shown without the left, so the left alone decides about the frame
    // around both.
    sides->SetActive(leftInfor->IsActiveSelf());
}

void MainUI::ShowTeam(bool left, SpritePtr icon, const std::string& name) {
    (left ? leftInfor : rightInfor)->SetActive(true);
    (left ? leftCountryIcon : rightCountryIcon)->sprite = std::move(icon);
    (left ? leftCountryName : rightCountryName)->text = name;
}

void MainUI::SetMessageList() {
    if (!nextButton_.IsStepRunning()) mainMessageOSA->SetData(Properties().MessageList());
}

// Doesn't check for a running step itself but relies on the check in Refresh.
void MainUI::ChangeNextBtnIcon() {
    mainBtnIcon->sprite = IconUtil::GetMainBtnIcon(Properties().MatchId());
    mainBtnName->text = Properties().MatchName();
}

void MainUI::RefreshBall() {
    if (nextButton_.IsStepRunning()) return;
    ballIconImage->sprite = IconUtil::GetBallIcon(GameLogic::Ball().GetUsingBallId(), "white_");
    ballLockImage->GetNode()->SetActive(!GameLogic::Ball().IsBallUnlock());
}

void MainUI::CheckEmailShow(bool isShow) {
    if (!nextButton_.IsStepRunning()) mailBtn->GetNode()->SetActive(isShow);
}

// ── the battle pass ──

void MainUI::RefreshBattlePassLevel() {
    if (nextButton_.IsStepRunning()) return;
    GameLogic::BattlePass().GetBattlePass([self = Ref<MainUI>(this)](BattlePassData&) {
        const ConfBattlePassReward* level = GameLogic::BattlePass().GetNowLevelConfig();
        // Without a level entry, LV.0 is shown.
        if (self) self->battlePassLevelText->text = Utility::SafeFormat("LV.{0}", level ? level->Level : 0);
    });
}

// Battle pass points that were earned since the home page was last shown fly to the pass. The first points of a pass
// don't, because 0 also means that the home page hasn't been shown yet.
void MainUI::ShowNewBattlePassPoints() {
    GameLogic::BattlePass().GetBattlePass([self = Ref<MainUI>(this)](BattlePassData& pass) {
        if (!self) return;
        // Stores the new points whether or not anything is animated, so the same gain flies only
        // once. From 0 to 40 nothing flies, from 40 to 70 the points do, and a drop to 10 in a new
        // pass is only remembered.
        const int previousPoints = std::exchange(self->oldPoint_, pass.point);
        if (previousPoints > 0 && previousPoints < pass.point) self->PlayBattlePassPointsAnim();
    });
}

// Each point pops up, shrinks a little and flies to the pass, which dips as it lands. The first
// appears at 0.7 seconds, flies from 1.1 to 1.5, and the pass has its size back at 1.65. The
// second lands at 1.7, so the dips don't overlap. Changing one of these times can break that.
void MainUI::PlayBattlePassPointsAnim() {
    RectTransform* const passButton = RectOf(battlePassButton);
    expFlySeq_.Kill();
    expFlySeq_ = Tweens::NewSequence(this);
    for (int i = 0; i < battlePassExpImageList.Count(); ++i) {
        RectTransform* const pointImage = battlePassExpImageList[i];
        const float appearTime = 0.7f + 0.1f * static_cast<float>(i), flyTime = 1.1f + 0.2f * static_cast<float>(i);
        pointImage->SetLocalPosition({});
        expFlySeq_.Insert(appearTime, Motion::Scale(pointImage, 0.5f, 0.2f));
        expFlySeq_.Insert(appearTime + 0.2f, Motion::Scale(pointImage, 0.3f, 0.1f));
        // The flight moves the point in the coordinates of its parent, so the centre of the pass
        // button is converted into those first.
        const Vec3 end = Utility::ConvertLocalPosition(passButton, {}, pointImage->ParentRect());
        expFlySeq_.Insert(flyTime, AnimationExtensions::DOBezier2LocalMove(pointImage, end, 0.4f));
        expFlySeq_.InsertCallback(flyTime + 0.4f, [=] {
            pointImage->SetScale({});
            passButton->SetScale({0.7f, 0.7f, 0.7f});
        });
        expFlySeq_.Insert(flyTime + 0.45f, Motion::Scale(passButton, 1, 0.1f));
    }
}

void MainUI::AnimateTopButtons() {
    for (const auto& [button, delay] : {std::pair(battlePassButton.Get(), 0.5f), std::pair(shopButton.Get(), 0.7f)}) {
        // A tween left from the last time the page was shown would compete with the new one for
        // the scale.
        Tweens::Kill(RectOf(button));
        RectOf(button)->SetScale({});
        // The buttons reach full size after 1.0 and 1.2 seconds, before the first battle pass
        // point lands at 1.5.
        Motion::Scale(RectOf(button), 1, 0.5f).SetEase(Ease::OutBack).SetDelay(delay);
    }
}

// ── the column on the right ──

void MainUI::OnClickArrowBtn() {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("MainUI", "OnClickArrowBtn");
    // The target is relative to the current position, so a press during the slide would start from
    // a point in between and leave the column out of place. The arrow is locked until the slide
    // ends.
    arrowBtn->interactable = false;
    // An expanded column moves right by 125, a collapsed one back left by the same amount: from x
    // = 300 to 425 and back. The flag changes only on completion, so here it still tells the state
    // before the press.
    const float distance = isRightButtonExpand_ ? kRightLayerDistance : -kRightLayerDistance;
    Motion::RotateTo(arrowBtnArrow, isRightButtonExpand_ ? 180 : 0, kRightLayerSeconds);
    Motion::LocalX(rightLayer, rightLayer->LocalPosition().x + distance, kRightLayerSeconds).OnComplete([this] {
        isRightButtonExpand_ = !isRightButtonExpand_;
        arrowBtn->interactable = true;
    });
}
