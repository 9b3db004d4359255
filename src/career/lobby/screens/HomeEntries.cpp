// The buttons that lead from the career's home page to other screens, one row each, with their red dots.
#include "career/flow/CelebrityCupData.h"
#include "career/flow/RoundData.h"
#include "career/lobby/CompetitionGate.h"
#include "career/lobby/screens/LoadingUI.h"
#include "career/lobby/screens/MainUI.h"
#include "career/progression/LuckyWheelManager.h"
#include "career/progression/RedDotManager.h"
#include "career/progression/screens/LuckyBallUI.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/base/Log.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/SideCompetitions.h"
#include "services/ActivityManager.h"
#include "services/BuglyLogManager.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

// One row of the table below. Button and dot are pointers to members, so the table exists once and
// is applied to whichever MainUI handles the click or refresh. A row needs either `screen` or
// `open`, and a row with a dot also needs checkRedDot, which is called without a null check.
struct HomeEntry {
    Field<Button> MainUI::* button;
    // Must not be null, as its first character is read on each click.
    const char* logName;  // name in crash reports; empty: not logged
    const char* screen;   // opened without data; not used when `open` is set
    void (*open)(MainUI&) = nullptr;
    // The default value stands for no competition, and OnClickEntry then skips the check.
    ConfMatchEnum competition{};  // the competition that must be open, if any
    Field<Node> MainUI::* dot = nullptr;
    // Calls `show`, perhaps later, with whether the dot is visible.
    void (*checkRedDot)(std::function<void(bool)> show) = nullptr;
};

namespace {
void ShowRecoverUI(MessageKind kind) {
    UIController::Instance().ShowPanel("RecoverUI", std::make_shared<VORecoverData>(kind));
}

// For screens that read the golfer's records when they open: waits until no career step is running.
void ShowScreenWhenIdle(const char* screen) {
    // The action may run after this function has returned and holds only the pointer, so `screen`
    // has to be a string that stays alive, such as a literal.
    CareerStep::RunWhenIdle([screen] { UIController::Instance().ShowPanel(screen); });
}

// Needs static lifetime, because the click listeners keep references to its rows. A new button
// needs just a row here: listeners, logging, the check of the competition and the red dot follow
// from it.
const HomeEntry kEntries[] = {
    // ── the golfer and the next tournament ──
    {&MainUI::addEnergyBtn, "OnClickAddEngrgyBtn", "", [](MainUI&) { ShowRecoverUI(MessageKind::HpNotEnoughMessage); }},
    {&MainUI::stateItem, "OnClickStateBtn", "", [](MainUI& home) { home.OnClickStateBtn(); }},
    {&MainUI::courseInfoBtn, "OnClickCourseInfoBtn", "", [](MainUI& home) { home.OnClickCourseInfoBtn(); }},
    {&MainUI::windSpeedBtn, "OnClickWindSpeedBtn", "",
     [](MainUI&) { UIUtil::ShowHelpTip(UIUtil::Local("cs_wind"), UIUtil::Local("cs_wind_tip")); }},
    {&MainUI::tempBtn, "OnClickTempBtn", "",
     [](MainUI&) { UIUtil::ShowHelpTip(UIUtil::Local("cs_temp"), UIUtil::Local("cs_temp_tip")); }},

    // ── at the top and on the right ──
    {&MainUI::settingBtn, "OnClickSettingBtn", "SettingUI"},
    {&MainUI::mailBtn, "OnClickEmailBtn", "",
     [](MainUI&) { UIController::Instance().ShowPanel("EmailUI", std::make_shared<EmailUIProperties>(true)); }},
    {&MainUI::cheeringBtn, "", "", [](MainUI&) { ShowLuckyBall(); }},
    {&MainUI::sponsorBtn, "", "SponsorUI"},
    {&MainUI::adFreeBtn, "OnClickAdFreeBtn", "AdFreeUI"},
    {&MainUI::changeModeBtn, "", "", [](MainUI& home) { home.OnClickChangeModeBtn(); }},
    {.button = &MainUI::xmasBtn,
     .logName = "OnClickXmasBtn",
     .screen = "ChristmasTreeUI",
     .dot = &MainUI::xmasBtnRedDot,
     .checkRedDot = [](auto show) { show(RedDotManager::Instance().IsHaveChristmasTreeRedDot()); }},

    // ── next to the Next button ──
    {.button = &MainUI::shopButton,
     .logName = "OnClickShopBtn",
     .screen = "ShopUI",
     .dot = &MainUI::shopRedDot,
     // IsHaveFreeBallBox must be called first, as it also picks the day's random offers. Otherwise they would only be
     // picked when the shop is opened.
     .checkRedDot = [](auto show) { show(GameLogic::Game().IsHaveFreeBallBox() && GameLogic::Ball().IsBallUnlock()); }},
    {.button = &MainUI::battlePassButton,
     .logName = "OnClickBattlePassBtn",
     .open = [](MainUI&) { ShowScreenWhenIdle("BattlePassUI"); },
     .dot = &MainUI::battlePassRedDot,
     .checkRedDot = [](auto show) { GameLogic::BattlePass().IsBattlePassAllCanGet(show, true, nullptr); }},
    {.button = &MainUI::tourBtn,
     .logName = "OnClickTourBtn",
     .open = [](MainUI&) { ShowScreenWhenIdle("TourUI"); },
     .competition = ConfMatchEnum::Individual_Tour,
     .dot = &MainUI::tourRedDot,
     .checkRedDot =
         [](auto show) {
             // The answer comes through a callback, so `show` is copied into it. A closed
             // competition hides the dot even if there is something to collect or the ticket is
             // free.
             GameLogic::IndividualTour().IsTourAllCanGet([show](bool canGet) {
                 show(CompetitionGate::IsMatchOpen(ConfMatchEnum::Individual_Tour) &&
                      (canGet || FastLink::GameData().dailyData.IsTourTicketFree()));
             });
         }},
    {.button = &MainUI::achvBtn,
     .logName = "OnClickAchvBtn",
     .open =
         [](MainUI&) {
             // Closes the home page too, unlike the entries that open their screen on top of it.
             UIController::Instance().CloseAll();
             UIController::Instance().ShowPanel("AchvUI");
         },
     .dot = &MainUI::achvRedDot,
     .checkRedDot =
         [](auto show) {
             show(GameLogic::Achv().IsAchvPointAllCanGet() || GameLogic::Achv().IsAchvRewardAllCanGet());
         }},
    {.button = &MainUI::crossStarBtn,
     .logName = "OnClickCrossStarBtn",
     .open =
         [](MainUI&) {
             // The screen is opened from InitMatch's callback rather than right after the call, so
             // it can rely on the match having been set up.
             GameLogic::Celebrity().InitMatch(
                 [] { UIController::Instance().ShowPanel("CrossStarUI", std::make_shared<CrossStarUIProperties>()); });
         },
     .competition = ConfMatchEnum::Celebrity,
     .dot = &MainUI::crossStarRedDot,
     .checkRedDot =
         [](auto show) {
             // The same condition as for opening the screen comes first, so no dot invites the
             // player to a competition that would only show a tip.
             show(CompetitionGate::IsMatchOpen(ConfMatchEnum::Celebrity) &&
                  (GameLogic::Celebrity().IsCanGetFightReward() || GameLogic::Celebrity().IsCanGetShaftGift()));
         }},
    {&MainUI::slamBtn, "OnClickSlamBtn", "GrandSlamUI"},
    {.button = &MainUI::luckyWheelBtn,
     .logName = "LuckyWheel",
     .screen = "LuckyWheelUI",
     .dot = &MainUI::luckyWheelBtnRedDot,
     .checkRedDot =
         [](auto show) {
             // Either reason is enough: a spin that is free or about to be, or a milestone that
             // can be collected.
             const auto& wheel = LuckyWheelManager::Instance();
             show(wheel.IsFreeOrWillFree() || wheel.IsMilestoneAvailable());
         }},
    {.button = &MainUI::golfShaftBtn,
     .logName = "OnClickGolfShaftBtn",
     .open =
         [](MainUI&) {
             UIController::Instance().ShowPanel("GolfShaftUpgradeUI",
                                                std::make_shared<VOGolfShaftUpgradeData>(ConfGolfShaftEnum::Driver));
         },
     .dot = &MainUI::shaftUpgradeRedDot,
     .checkRedDot = [](auto show) { show(GameLogic::GolfShaft().IsGolfShaftChipCanUpgradeAll()); }},
    {&MainUI::ballEntryBtn, "OnClickBallEntryBtn", "",
     [](MainUI&) {
         // Balls aren't a competition, so the `competition` field can't express this lock, and the
         // entry checks it itself.
         if (!GameLogic::Ball().IsBallUnlock()) return UIUtil::ShowTip(UIUtil::Local("cs_main_ball_lock"));
         UIController::Instance().ShowPanel("ChangeBallUI");
     }},

    // ── for developers ──
    {&MainUI::developBtn, "OnClickDevelopBtn", "DevelopUI"},
    {&MainUI::devForUITextBtn, "OnClickDevForUITestBtn", "DevForUITestUI"},
};
}  // namespace

// Capturing `entry` by reference is fine here, as it refers to a row of the static table and not
// to a copy made by the loop.
void MainUI::AddEntryButtonListeners() {
    for (const HomeEntry& entry : kEntries) {
        On((this->*entry.button)->onClick, [this, &entry] { OnClickEntry(entry); });
    }
}

// Handles the click on any entry: sound, log, check of the competition, then the action. Logging
// comes before the check, so clicks on a closed competition are recorded as well.
void MainUI::OnClickEntry(const HomeEntry& entry) {
    UIUtil::PlayClick();
    if (*entry.logName) BuglyLogManager::LogButtonTrig("MainUI", entry.logName);
    if (entry.competition != ConfMatchEnum{} && !CompetitionGate::IsMatchOpen(entry.competition)) {
        return UIUtil::ShowTip(CompetitionGate::TipForClosedCompetition(entry.competition));
    }
    // Both sides of the conditional need the same type. `open` returns nothing, so the result of
    // ShowPanel is cast to void.
    entry.open ? entry.open(*this) : static_cast<void>(UIController::Instance().ShowPanel(entry.screen));
}

// ── entries that check something first ──

void MainUI::OnClickCourseInfoBtn() {
    // Without a course for the scheduled match, the click has no effect beyond its sound and log
    // entry.
    const ConfCourse* course = Properties().MatchSchedule().ConfCourse();
    if (course) UIController::Instance().ShowPanel("CourseInfoUI", std::make_shared<CourseInfoUIProperties>(*course));
}

// A golfer in top form has nothing to recover, so a tip is shown instead of the recovery screen.
void MainUI::OnClickStateBtn() {
    if (Properties().playerStateType() == PlayerStateType::UP) {
        return UIUtil::ShowTip(UIUtil::Local("cs_your_state_good"));
    }
    ShowRecoverUI(MessageKind::StatusBadMessage);
}

void MainUI::OnClickChangeModeBtn() {
    if (!LoadingUI::IsPvpUnlocked()) return UIUtil::ShowTip(UIUtil::Local("cs_main_change_mode_tip"));
    // The career's screens are closed only once the player confirms, and the loading screen opens
    // after that.
    UIUtil::ShowSecondaryConfirm(
        UIUtil::Local("cs_main_change_mode_confirm_to_league"),
        [] {
            UIController::Instance().CloseAll();
            UIController::Instance().ShowPanel<LoadingUI>();
        },
        nullptr);
}

// ── red dots ──

void MainUI::RefreshRedDot() {
    for (const HomeEntry& entry : kEntries) RefreshRedDotOf(entry.button);
}

// If the check throws, the dot stays hidden.
void MainUI::RefreshRedDotOf(const Field<Button> MainUI::* button) {
    // While a step of the Next button runs, the dots keep their state. The callback below tests
    // this again, because a step may have started between the request and its answer.
    if (nextButton_.IsStepRunning()) return;
    for (const HomeEntry& entry : kEntries) {
        // Finds the row by its button, so callers don't depend on the order of the table. Buttons
        // without a dot are passed over.
        if (entry.button != button || !entry.dot) continue;
        (this->*entry.dot)->SetActive(false);
        RunAndLogErrors(std::string("red dot of ") + entry.logName, [&] {
            // The answer may arrive when the home page is already gone. The callback therefore
            // holds a Ref, which is tested before use, and its own copy of the dot's member
            // pointer.
            entry.checkRedDot([self = Ref<MainUI>(this), dot = entry.dot](bool isVisible) {
                if (self && !self->nextButton_.IsStepRunning()) (self.Get()->*dot)->SetActive(isVisible);
            });
        });
    }
}

// The dot is refreshed along with the button's visibility, as the activity can begin or end
// between two visits.
void MainUI::RefreshXmasBtn() {
    xmasBtn->GetNode()->SetActive(ActivityManager::IsActivityOpen(ActivityID::christmas));
    RefreshRedDotOf(&MainUI::xmasBtn);
}

void MainUI::SetDevelopBtn() {
    // The three buttons are hidden unconditionally. Two of them still have rows in the table, but
    // a hidden button can't be clicked.
    for (const Button* button : {developBtn.Get(), debugNext.Get(), devForUITextBtn.Get()}) {
        button->GetNode()->SetActive(false);
    }
}
