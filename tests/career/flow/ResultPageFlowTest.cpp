// The result pages that follow a career step, one after the other. A recorder takes the place of the screens.
#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "ScreenRecorder.h"
#include "career/flow/GuideManager.h"
#include "career/flow/PromptData.h"
#include "career/flow/RoundController.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Messages.h"
#include "core/DevelopManager.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "facade/DayResults.h"
#include "facade/Seasons.h"

namespace {
using testing::ElementsAre;
using Calls = std::vector<std::string>;

// The fixture runs RoundController against a ScreenRecorder, which notes the name of a page when
// it opens. A test fills in the step's results and the golfer's messages, starts the queue with
// GotoNextRound and imitates the player by calling CloseScreen, which makes the controller move on
// to the next page.
class ResultPageFlow : public testing::Test {
protected:
    ResultPageFlow() {
        // A new fixture is built for each test, so the count has to be static to survive. The
        // first test moves the clock by 1000 seconds and the second by 2000, a larger gap than the
        // 300 seconds between two prompts for bad form.
        static int tests = 0;
        Clock::Advance(1000 * ++tests);  // each test needs a later time, as RoundController remembers its last prompt
        RegisterGuideManager();
        i18nManager::LoadTxtByLanguage();
        FastLink::Result().Reset();
        career_.Role().messageList.clear();
    }
    // Three screens: the notice, the energy prompt and the prompt for bad form.
    void PrepareThreeScreens() {
        FastLink::Result().SafeAdd(std::make_shared<EventInfoResult>(ConfEventEnum::Retire, "A notice", ""));
        // The loop variable is a copy, because the elements of a braced list are const and the
        // date has to be set before the message is stored.
        for (MessageBase message : {Messages::HpNotEnough(), Messages::StatusBad()}) {
            message.Expiredtime = FastLink::Today();
            career_.Role().messageList.push_back(message);
        }
        career_.Role().energy = 0;
        career_.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        career_.Role().status = 0;
    }
    void CloseScreen() {
        RoundController::Instance().CheckPopQueue();
    }  // what each screen does when the player leaves it
    // Closes pages until a close adds no further call. With one page the recorder holds three
    // calls, "close all", "home" and the page; closing it leaves the count at three, so the loop
    // ends. TakeCalls also empties the recorder for the next use.
    Calls ShowAllResultPages() {
        RoundController::Instance().GotoNextRound();
        for (std::size_t callCount = 0; screens_.calls.size() > callCount;) {
            callCount = screens_.calls.size();
            CloseScreen();
        }
        return screens_.TakeCalls();
    }

    Career career_;
    ScreenRecorder screens_;
};

TEST_F(ResultPageFlow, ShowsTheRoundsOfAYearOneScreenAtATime) {
    const Calls quiet = {"close all", "home"};
    const Calls round = {"close all", "BattleStrokePlayHolesUI", "AllotExpUI", "CGLBattleTeamsDataUI", "home"};
    const Calls lastRound = {"close all",     "BattleStrokePlayHolesUI", "AllotExpUI", "CGLBattleTeamsDataUI",
                             "CGLChampionUI", "CGLTeamRankUI",           "home"};
    // The whole list of calls is the key, so a step with one page more or less counts separately.
    // The minimum counts below add up to 36 of the 44 steps after the first, which leaves eight
    // for other combinations.
    std::map<Calls, int> timesShown;
    for (int step = 0; step < 45; ++step) {
        // Refilled before each step, so that the prompt for low energy does not join the lists.
        career_.Role().energy = 200;
        GameLogic::Round().Next(true);
        ASSERT_EQ(GameLogic::Round().NextResult(), GameState::COMMON);
        if (step == 0) {
            EXPECT_THAT(ShowAllResultPages(),
                        ElementsAre("close all", "home", "MatchStartBannerUI", "WelcomeStarterUI", "SeasonTargetUI"));
        } else {
            Calls shownPages = ShowAllResultPages();
            std::erase(shownPages, "RandomChoseUI");  // may appear on any day
            ++timesShown[shownPages];
        }
    }
    EXPECT_GE(timesShown[quiet], 15);
    EXPECT_GE(timesShown[round], 14);
    EXPECT_GE(timesShown[lastRound], 7);
    EXPECT_THAT(career_.log.TakeLines(), testing::IsEmpty());
}

TEST_F(ResultPageFlow, FindsDataForEveryScreenInALongCareer) {
    // Relies on the recorder storing a page's data before it runs the onShow hook: the last entry
    // then belongs to the page that is opening.
    const auto signUp = [this] {
        std::dynamic_pointer_cast<LeaguePromoteRegUIProperties>(screens_.shownData.back())->Register();
    };
    screens_.onShow["LeaguePromoteRegUI"] = signUp;
    // The flag is static and would outlive this test, so it is set back after the loop.
    DebugConst::SKIP_SEASON_CD_CHECK = true;
    std::set<std::string> shownScreens;
    for (int step = 0; step < 1500; ++step) {
        career_.Role().energy = 200;
        career_.Role().status = 100;
        for (auto& [id, ability] : career_.Role().abilityDic) ability.AddExp(60);
        GameLogic::Round().Next(false);
        for (const std::string& call : ShowAllResultPages()) shownScreens.insert(call);
        // The sign-up hook reads just the newest entry, so older data need not pile up over 1500
        // steps.
        screens_.shownData.clear();
        // Checked inside the loop, so that a failure stops at the first bad step and prints its
        // date.
        ASSERT_THAT(career_.log.TakeLines(), testing::IsEmpty()) << FastLink::Today().ToString();
    }
    DebugConst::SKIP_SEASON_CD_CHECK = false;
    EXPECT_EQ(career_.Summary().matchId, ConfMatchEnum::Tier_S);
    EXPECT_THAT(shownScreens,
                testing::IsSupersetOf({"BattlePlayersDataUI", "BattleTeamResultUI", "BonusPoolUI", "GInviteGameUI",
                                       "NMatchPlayersUI", "NBattleHolesGradeUI", "NScheduleResultUI", "ProSeasonMvpUI",
                                       "NormalDraftRankStartUI", "NormalDraftRankUI"}));
}

TEST_F(ResultPageFlow, ShowsEveryInvitationOfAStep) {
    const auto invite = [](ConfMatchEnum matchId, std::vector<int> metConditions) {
        FastLink::Result().SafeAdd(
            std::make_shared<MatchInviteResult>(ConfEventEnum::MatchInvite, matchId, metConditions));
    };
    // The order of adding does not decide the order of the pages: The_Masters is added first, but
    // its GInviteGameUI follows the page of P_CUP. For P_CUP the list of met conditions matters
    // too: {2} leads to the invitation, an empty list to PresidentCupNoEnterInviteUI.
    invite(ConfMatchEnum::The_Masters, {});
    invite(ConfMatchEnum::P_CUP, {2});
    FastLink::Result().SafeAdd(std::make_shared<HonorResult>(ConfEventEnum::Honor, ConfHonorEnum::HOLE_IN_ONE));
    EXPECT_THAT(ShowAllResultPages(),
                ElementsAre("close all", "home", "PresidentCupInviteUI", "GInviteGameUI", "HonorGetUI"));
    FastLink::Result().Reset();
    invite(ConfMatchEnum::P_CUP, {});
    EXPECT_THAT(ShowAllResultPages(), ElementsAre("close all", "home", "PresidentCupNoEnterInviteUI"));
}

TEST_F(ResultPageFlow, WaitsUntilEachScreenIsClosed) {
    PrepareThreeScreens();
    RoundController::Instance().GotoNextRound();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("close all", "home", "RecoverUI"));
    CloseScreen();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("RecoverUI"));  // the same screen for the second prompt
    CloseScreen();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("EventInformUI"));
    DevelopManager::Instance().clickDebugNext.value = true;  // saving is off until the last page is closed
    CloseScreen();
    EXPECT_FALSE(DevelopManager::Instance().clickDebugNext.value);
    // One close more than there are pages must open nothing.
    CloseScreen();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre());
}

TEST_F(ResultPageFlow, ContinuesWhenAScreenClosesWhileOpening) {
    PrepareThreeScreens();
    // The hook closes the page from inside its own opening. In the expected calls "opened" stands
    // before the second "RecoverUI", so the next page must wait until the hook has returned
    // instead of opening within it.
    screens_.onShow["RecoverUI"] = [this] {
        CloseScreen();
        CloseScreen();  // has no effect, because the screen was already left
        screens_.calls.push_back("opened");
    };
    RoundController::Instance().GotoNextRound();
    EXPECT_THAT(screens_.TakeCalls(),
                ElementsAre("close all", "home", "RecoverUI", "opened", "RecoverUI", "opened", "EventInformUI"));
}

TEST_F(ResultPageFlow, SkipsScreensThatFail) {
    PrepareThreeScreens();
    // The check for this result fails, as its competition is in no table.
    FastLink::Result().SafeAdd(
        std::make_shared<MatchInviteResult>(ConfEventEnum::MatchInvite, ConfMatchEnum{99}, std::vector<int>()));
    screens_.onShow["RecoverUI"] = [] { throw std::runtime_error("no portrait"); };
    // Drops the lines logged so far, so that the counts below cover just this run of pages.
    career_.log.TakeLines();
    RoundController::Instance().GotoNextRound();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("close all", "home", "RecoverUI", "-RecoverUI", "RecoverUI",
                                                  "-RecoverUI", "EventInformUI"));
    // RecoverUI throws twice, once for energy and once for form, hence two lines. The invitation
    // fails earlier, while the controller checks whether it applies, so it leaves a log line but
    // no call.
    EXPECT_THAT(career_.log.TakeLines(),
                testing::AllOf(testing::Contains("GOLF: CheckPopQueue Error : no portrait").Times(2),
                               testing::Contains(testing::HasSubstr("CheckPop Error : "))));
}

TEST_F(ResultPageFlow, PlaysWipeToHomeWhenLeaderboardTookAScreenshot) {
    screens_.hasWipePicture = true;
    RoundController::Instance().GotoNextRound();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("close all", "home", "wipe home"));
}

TEST_F(ResultPageFlow, ShowsThePromptForBadFormEveryFiveMinutes) {
    MessageBase message = Messages::StatusBad();
    message.Expiredtime = FastLink::Today();
    career_.Role().messageList.push_back(message);
    career_.Role().status = 0;
    EXPECT_EQ(ShowAllResultPages().back(), "RecoverUI");
    // The message and the status of 0 stay in place, so time alone decides: after 299 seconds the
    // prompt is held back, and after exactly 300 it appears again.
    Clock::Advance(299);
    EXPECT_EQ(ShowAllResultPages().back(), "home");
    Clock::Advance(1);
    EXPECT_EQ(ShowAllResultPages().back(), "RecoverUI");
}

TEST_F(ResultPageFlow, DropsRemainingScreensForANewStepOrGolfer) {
    PrepareThreeScreens();
    RoundController::Instance().GotoNextRound();
    screens_.TakeCalls();
    // Two pages are still waiting here. The new start discards them and builds the queue again, so
    // the first prompt returns instead of the second.
    RoundController::Instance().GotoNextRound();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre("close all", "home", "RecoverUI"));
    // The waiting pages belong to the previous golfer, so closing the current one must not open
    // them for the new golfer.
    career_.NewRole();
    CloseScreen();
    EXPECT_THAT(screens_.TakeCalls(), ElementsAre());
}
}  // namespace
