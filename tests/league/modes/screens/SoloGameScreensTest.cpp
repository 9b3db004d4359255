// The screens of the league's solo games, with the game's own templates and tables but without a server.
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "../../../ui/common/screens/ScreensFixture.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Files.h"
#include "league/LG.h"
#include "league/lobby/screens/LGLobbyScreens.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/modes/screens/LGBirdieMatchEndUI.h"
#include "league/modes/screens/LGBirdieMatchUI.h"
#include "league/modes/screens/LGConquestCourseMatchEndUI.h"
#include "league/modes/screens/LGConquestCourseMatchMapHoleUI.h"
#include "league/modes/screens/LGConquestCourseMatchMapListUI.h"
#include "league/modes/screens/LGConquestSpeedUpConfirmUI.h"
#include "league/modes/screens/LGModeScreens.h"
#include "league/modes/screens/LGWeeklyMatchEndUI.h"
#include "league/modes/screens/LGWeeklyMatchMidUI.h"
#include "league/modes/screens/LGWeeklyMatchUI.h"
#include "league/play/screens/LGFightUI.h"
#include "league/play/screens/PlayScreens.h"
#include "league/screens/LeagueScreens.h"
#include "league/screens/WeeklyLeaderboard.h"
#include "ui/common/screens/SecondaryConfirmUI.h"

using Weekly = proto::MatchWeeklyInfoData;
using Birdie = proto::MatchBirdieInfoData;

namespace {
constexpr std::int64_t kHour = 3'600'000;
// Infos and progress records share this season, so the progress counts for the current one. The
// lobby test uses 7 - 3 = 4 as a past season.
constexpr int kSeason = 7;

// Stands in for the server: the tests write seasons and games straight into LG::Match and pass
// records to LG::Data as an update from the server would. They then let time pass with Run and
// read the open screens. LG::Match and LG::Data outlive a single test, so the player's data is
// cleared before and after each one.
class SoloGameScreens : public ScreensTest {
protected:
    void SetUp() override {
        ScreensTest::SetUp();
        AutoLoadConf::LoadAll();
        i18nManager::Initial();
        i18nManager::LoadTxtByLanguage();
        RegisterLeagueWidgets();
        RegisterLGLobbyScreens();
        RegisterLGModeScreens();
        RegisterLGPlayScreens();
        UpdateManager::Instance();
        ClearPlayerData();
    }
    void TearDown() override {
        ClearPlayerData();
        ScreensTest::TearDown();
    }
    // Sets both seasons to null as well, which the screens take as having no season. Tests with
    // several cases call this between them, so that no case inherits data from the one before.
    static void ClearPlayerData() {
        LG::Match().ClearAllCachedData();
        LG::Data().ClearAllCacheData();
        LG::Match().matchWeeklyInfoData = nullptr;
        LG::Match().matchBirdieInfoData = nullptr;
    }
    // Server time in milliseconds. Records, games and the birdie season are timed by this clock,
    // while the end of a weekly season is set from UTCTimeStampByStartup.
    static std::int64_t Now() { return LG::Time().ServerTimeEx(); }
    static void SetGoodsCount(ConfPvpGoodsEnum goods, int count) {
        proto::UpdateListData lists;
        lists.add_goods()->set_gid(static_cast<int>(goods));
        lists.mutable_goods(0)->set_id(static_cast<int>(goods));
        lists.mutable_goods(0)->set_count(count);
        LG::Data().DoRefreshUpdateListData(lists);
    }
    // The hole to play next is the one after passedHoles. A travelEnd in the future keeps the car
    // on the road until then, and 0 means that it has arrived. The record keeps id 1, so a later
    // call updates the same progress.
    static void SetConquestProgress(int passedHoles, std::int64_t travelEnd = 0) {
        proto::UpdateListData lists;
        auto& record = *lists.add_conquestcourse();
        record.set_id(1);
        record.set_courseid(1);
        record.set_hole(passedHoles);
        record.set_turboendtime(travelEnd);
        record.set_originturboendtime(travelEnd);
        LG::Data().DoRefreshUpdateListData(lists);
    }
    // Returns what the press has opened: a tip, a question, or nothing.
    static std::string CloseAllAndPress(Button* button) {
        ui().CloseAll();
        return PressAndReadMessage(button);
    }
    // Recognises a new tip by its text alone, so two presses in a row must not expect the same
    // tip: the second would read as an empty string.
    static std::string PressAndReadMessage(Button* button) {
        const std::string previousTip = NewestTip();
        button->Click();
        Run(0.1f);
        // Looks for the question first, because an open question takes precedence over a tip. The
        // check for an open screen keeps the search result from being dereferenced when there is
        // none.
        const std::string question =
            IsScreenOpen<SecondaryConfirmUI>() ? FindScreen<SecondaryConfirmUI>()->contentText->text.Get() : "";
        return !question.empty() ? question : NewestTip() != previousTip ? NewestTip() : "";
    }
};

// A template because the generated message types have the same setters but no common base that
// declares them. The id 1 matches the one in MakeGameEnd, so an end made there belongs to this
// game.
template <class Game>
std::shared_ptr<Game> MakeGame(int courseId, int hole) {
    auto game = std::make_shared<Game>();
    game->set_vsid(1);
    game->set_courseid(courseId);
    game->set_hole(hole);
    // A minute is longer than the tests run, so the time for the stroke does not expire during
    // them.
    game->set_hitendtime(LG::Time().ServerTimeEx() + 60'000);
    return game;
}
// Three strokes on a par of four make the result one under par, which the result window shows as
// -1. Course and hole should be those given to MakeGame.
template <class Push>
std::shared_ptr<Push> MakeGameEnd(int courseId, int hole, bool isPass) {
    auto push = std::make_shared<Push>();
    push->set_vsid(1);
    push->set_courseid(courseId);
    push->set_hole(hole);
    push->set_stroke(3);
    push->set_par(4);
    push->set_ispass(isPass);
    return push;
}
}  // namespace

TEST_F(SoloGameScreens, ConquestMapShowsCurrentHoleAndCar) {
    auto& map = Open<LGConquestCourseMatchMapHoleUI>(std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(1));
    // Holes count from 1 and children from 0, so hole 5 is child 4.
    const auto marker = [&](int hole) {
        return map.holeRoot->Children()[hole - 1]->GetOrThrow<LGConquestCourseMatchMapHoleItem>();
    };
    // A marker has three faces, for a hole not yet open, not yet passed and passed. The press goes
    // to the one now visible, as a finger's would, and a marker without a visible face gives a
    // text that no expectation contains.
    const auto tapHole = [&](int hole) {
        auto* const item = marker(hole);
        for (Button* faceButton :
             {item->notOpenBgImage.Get(), item->notPassBgImage.Get(), item->hasPassBgImage.Get()}) {
            if (IsActive(faceButton)) return PressAndReadMessage(faceButton);
        }
        return std::string("no face");
    };
    // Compares x alone and without tolerance, so it holds once the car stands exactly at the
    // marker, not while it is moving.
    const auto isCarAbove = [&](int hole) {
        return map.carImage->GetNode()->Get<RectTransform>()->WorldPosition().x ==
               marker(hole)->GetNode()->Get<RectTransform>()->WorldPosition().x;
    };
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 1 of 18") << "never begun";
    EXPECT_EQ(map.bestParText->text.Get(), "Best: --");
    EXPECT_TRUE(IsActive(map.fightButton) && isCarAbove(1));

    // One hole passed makes hole 2 the current one, and the car needs five more seconds to get
    // there.
    SetConquestProgress(1, Now() + 5000);
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 2 of 18");
    EXPECT_TRUE(IsActive(map.speedUpButton) && !IsActive(map.fightButton) && map.gotoPanel->IsActive());
    EXPECT_FALSE(isCarAbove(1) || isCarAbove(2)) << "the car is on its way";
    EXPECT_EQ(tapHole(2), "Still on the road.");
    EXPECT_EQ(tapHole(1), "Passed. Play it again once the course is yours.");
    EXPECT_EQ(tapHole(3), "One hole after the other.");
    // The player was given no speed-up cards in this test, so the press must explain that instead
    // of asking.
    EXPECT_EQ(PressAndReadMessage(map.speedUpButton), "You have none of these left.");
    // One second more than the journey takes. No new data arrives meanwhile, so the map must
    // notice the arrival by itself.
    Run(6);
    EXPECT_TRUE(IsActive(map.fightButton) && isCarAbove(2)) << "arrived, without anybody touching the screen";
    EXPECT_EQ(tapHole(2), "You are standing on it.");

    // Finishes the course while the map is open. With 17 passed the next hole is 17 + 1 = 18; with
    // 18 passed the number must stay at 18 and not become 19.
    SetConquestProgress(17);
    SetConquestProgress(18);
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 18 of 18");
    EXPECT_TRUE(IsActive(map.retryButton));
    // The returned message is ignored, since on a finished course the tap chooses a hole and sends
    // the car there.
    tapHole(5);
    Run(1);
    EXPECT_TRUE(isCarAbove(5));
    SetConquestProgress(18);  // the server sends the same record again
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 5 of 18") << "the player's choice outlives a refresh";
}

TEST_F(SoloGameScreens, SpeedUpAnimationPlaysOnlyOnce) {
    SetConquestProgress(1, Now() + 200'000);
    SetGoodsCount(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD, 1);
    auto& map = Open<LGConquestCourseMatchMapHoleUI>(std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(1));
    const auto scale = [&] { return map.carImage->GetNode()->Get<RectTransform>()->Scale().x; };
    // An empty result means that there was no tip and no SecondaryConfirmUI. The question for the
    // card has a screen of its own, which is looked up below.
    EXPECT_EQ(PressAndReadMessage(map.speedUpButton), "");
    Run(1);
    auto& question = *FindScreen<LGConquestSpeedUpConfirmUI>();
    question.confirmBtn->Click();
    // Checked before any time passes: the button must be blocked by the press itself, not by the
    // answer.
    EXPECT_FALSE(map.speedUpButton->interactable) << "one at a time";
    Run(0.5f);
    // Without an answer from the server the car keeps its full size, because the animation waits
    // for the new arrival time.
    EXPECT_EQ(scale(), 1);
    // The answer: 100 of the 200 seconds are gone. The animation begins within this call, with the
    // car almost shrunk to nothing.
    SetConquestProgress(1, Now() + 100'000);
    EXPECT_LT(scale(), 0.1f);
    Run(0.2f);
    // After 0.2 seconds the car has grown past 0.1, and a restart would put it back below that.
    SetConquestProgress(1, Now() + 100'000);  // a refresh must not restart the animation
    EXPECT_GT(scale(), 0.1f);
    Run(1);
    EXPECT_EQ(scale(), 1);
}

// Whatever interrupts an animation, everything must end up in its place.
TEST_F(SoloGameScreens, InterruptedAnimationsStillEndCorrectly) {
    // The first entry does nothing and shows that the undisturbed animations end correctly too.
    // The last two belong together in this order: one makes the window taller, the other brings
    // back the height of 1280, so both really change the size.
    const std::function<void()> interruptions[] = {
        [] {},
        [] { ActionManager::I18n::OnLoadLanguageI18nFile.Raise(); },
        [] { LG::Data().DoRefreshUpdateListData(proto::UpdateListData(LG::Data().UpdateListData())); },  // a push
        [] { Canvas::SetWindowSize(720, 1560); },
        [] { Canvas::SetWindowSize(720, 1280); },
    };
    for (const auto& interrupt : interruptions) {
        // The difference of the two addresses is the index of the interruption, which then appears
        // in failure messages.
        SCOPED_TRACE(&interrupt - interruptions);
        ClearPlayerData();
        // With 18 holes passed the markers show their passed face, the one that pressHole clicks
        // further down.
        SetConquestProgress(18);
        // The rows are still sliding up.
        auto& list = *Open<LGConquestCourseMatchMapListUI>().lGConquestCourseMatchMapListOSA;
        interrupt();
        Run(2);
        float previousY = 0;
        for (const ListRow* row : list.VisibleRows()) {
            const RectTransform& rect = *RectTransform::Of(row->root.Get());
            EXPECT_EQ(Group::Of(row->root.Get())->alpha, 1);
            // Rows lie below each other with a gap of 20. With rows 100 high and the first at 0,
            // the next ones must be at -120 and -240. Row 0 has nothing above it and just provides
            // the starting point.
            if (row->index > 0) EXPECT_FLOAT_EQ(rect.AnchoredPosition().y, previousY - rect.Height() - 20);
            previousY = rect.AnchoredPosition().y;
        }
        ui().CloseAll();

        auto& map = Open<LGConquestCourseMatchMapHoleUI>(std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(1));
        const auto pressHole = [&](int hole) {
            map.holeRoot->Children()[hole - 1]->GetOrThrow<LGConquestCourseMatchMapHoleItem>()->hasPassBgImage->Click();
        };
        RectTransform* const car = RectTransform::Of(map.carImage->GetNode());
        for (const int hole : {5, 9}) {  // the second press comes while the car still moves to the first hole
            pressHole(hole);
            Run(0.2f);
        }
        interrupt();
        Run(1);
        EXPECT_EQ(car->Scale().x, 1);
        // The target is asked for again after the interruption, since a new window size may have
        // moved it. The car must stand there and not at the place it was heading for before.
        EXPECT_EQ(car->WorldPosition().x, map.BattleAnimTarget()->WorldPosition().x);
        EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 9 of 18");
        // Goes back to two passed holes and a journey of one second, because the button to play
        // appears on arrival. The loop below looks every 0.1 seconds, so the interruption comes
        // while the button is still growing.
        SetConquestProgress(2, Now() + 1000);
        while (!IsActive(map.fightButton)) Run(0.1f);  // wait until the button begins to appear
        interrupt();
        Run(1);
        EXPECT_EQ(RectTransform::Of(map.fightButton->GetNode())->Scale().x, 1);
        ui().CloseAll();

        ui().OpenWindow<LGBirdieMatchEndUI>(
            std::make_shared<LGBirdieMatchEndUIProperties>(MakeGameEnd<proto::NotifyMatchBirdieEnd>(2904, 2, true)));
        // Stops in the middle of the change from stage 2 to stage 3, so that both the press on the
        // lock and the interruption hit a running animation.
        Run(1.2f);
        const auto& stages = FindScreen<LGBirdieMatchEndUI>()->stageItemList;
        stages[2]->lockPanel->Click();
        interrupt();
        Run(3);
        // Stages count from 1 and the list from 0: stage 2 must now look passed and stage 3
        // current. Full scale and a filled line are the final values of the animation.
        EXPECT_TRUE(IsActive(stages[1]->passPanel) && IsActive(stages[2]->nowPanel));
        EXPECT_EQ(stages[2]->PanelTransform(StageState::Current)->Scale().x, 1);
        EXPECT_EQ(stages[2]->lightLineImage->fill, 1);
        ui().CloseAll();
    }
}

TEST_F(SoloGameScreens, WeeklyStartButtonExplainsWhyRoundCannotStart) {
    // Each row leaves one reason not to start, or none, and an empty message means that the press
    // went through. Five plays are the daily limit, so 4 still allow one. With 300 seconds left
    // the player is asked first. The row without a question has 303, because some time passes
    // before the press.
    const struct {
        int status, plays, tickets;
        std::int64_t remainingMilliseconds;  // milliseconds
        const char* message;
        bool hasRoundJustEnded = false;  // while its button leads back into it
    } rows[] = {
        {Weekly::SETTLE, 0, 1, kHour, "The week is over."},
        {Weekly::PREVIEW, 0, 1, kHour, "Not open yet."},
        {Weekly::LIVE, 5, 1, kHour, "Five rounds a day. The greenkeeper insists."},
        {Weekly::LIVE, 4, 0, kHour, "You have none of these left."},
        {Weekly::LIVE, 4, 1, 300'000, "The week ends in a few minutes. Three holes may take longer. Start anyway?"},
        {Weekly::LIVE, 4, 1, 303'000, ""},
        {Weekly::LIVE, 4, 1, 300'000, "", true},
    };
    for (const auto& row : rows) {
        // Removes the season, the record and any round of the previous row.
        ClearPlayerData();
        auto info = std::make_shared<Weekly>();
        info->set_courseid(2101);
        info->set_season(kSeason);
        info->set_status(static_cast<Weekly::Status>(row.status));
        info->set_endtime(TimeUtils::UTCTimeStampByStartup() + row.remainingMilliseconds);
        LG::Match().matchWeeklyInfoData = info;
        proto::UpdateListData lists;
        auto& record = *lists.add_rolematchweekly();
        record.set_id(1);
        record.set_season(kSeason);
        record.set_matchcount(row.plays);
        record.set_expiredtime(Now() + kHour);
        LG::Data().DoRefreshUpdateListData(lists);
        SetGoodsCount(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS, row.tickets);
        if (row.hasRoundJustEnded) {
            // Clearing the cache with a game in progress leaves an unfinished round behind, so the
            // screen opens with a button that leads back into it.
            LG::Match().matchWeeklyGameInfoData = MakeGame<proto::MatchWeeklyGameInfoData>(2101, 3);
            LG::Match().ClearAllCachedData();  // the player leaves the round
        }

        auto& screen = Open<LGWeeklyMatchUI>();
        // Must come after opening: the button already offers the way back when the round turns out
        // to be over. The press must then stay silent, although the same 300 seconds raise the
        // question in the fifth row. In the other rows there is no round to forget.
        LG::Match().ForgetUnfinishedWeeklyRound();
        EXPECT_EQ(screen.scoreText->text.Get(), "0") << "nothing finished, no points";
        EXPECT_EQ(PressAndReadMessage(screen.startBtn), row.message);
        ui().CloseAll();
        Run(3);
    }
}

TEST_F(SoloGameScreens, SwipesAndArrowsTurnWeeklyHolePages) {
    auto info = std::make_shared<Weekly>();
    info->set_courseid(2101);
    info->set_status(Weekly::LIVE);
    // The end comes during the last step of the test. Three swipes and the arrows take 4 * 0.4 =
    // 1.6 seconds, and the final three lead to 4.6, past these 3.5.
    info->set_endtime(TimeUtils::UTCTimeStampByStartup() + 3500);
    LG::Match().matchWeeklyInfoData = info;
    auto& screen = Open<LGWeeklyMatchUI>();
    // The touch begins at its default position and gets just its end set, so x and y act as the
    // distance swiped. The 0.4 seconds let the page finish turning before the title is read.
    const auto swipe = [&](float x, float y) {
        auto& drag = *screen.pages->mapImage->GetNode()->GetOrThrow<DragActionComponent>();
        Touch touch;
        drag.OnDragBegin(touch);
        touch.windowPosition = {x, y};
        drag.OnDragEnd(touch);
        Run(0.4f);
        return screen.holeText->text.Get();
    };
    EXPECT_EQ(swipe(99, 0), "Hole 1");
    // A distance of 100 to the left is enough to turn the page, and a little movement up or down
    // does not matter.
    EXPECT_EQ(swipe(-100, 20), "Hole 2");
    EXPECT_EQ(swipe(-150, 160), "Hole 2") << "more up than sideways";
    // The first press leads from hole 2 to hole 3, the last one. The second must neither go
    // further nor leave the page half faded, which the full alpha below confirms.
    screen.pages->rightButton->Click();
    screen.pages->rightButton->Click();  // pressed while the page is still turning
    Run(0.4f);
    EXPECT_EQ(screen.holeText->text.Get(), "Hole 3");
    EXPECT_EQ(screen.pages->mapImage->Alpha(), 1);
    EXPECT_FALSE(IsActive(screen.pages->rightButton));
    // The screen is still open at this point, so the arrow and the countdown have to cope with a
    // missing season.
    LG::Match().matchWeeklyInfoData = nullptr;  // as after a reconnect to a server without a season
    screen.pages->leftButton->Click();
    Run(3);
    EXPECT_FALSE(IsScreenOpen<LGWeeklyMatchUI>()) << "the week has ended";
}

TEST_F(SoloGameScreens, BirdieScreenShowsNextStageAndCooldown) {
    // Replaces the player's data and opens the screen for it. The returned reference belongs to
    // the open screen, so callers read from it before they close everything for the next case.
    const auto openScreen = [](int passedStages, std::int64_t coolDown, int status = Birdie::LIVE) -> LGBirdieMatchUI& {
        ClearPlayerData();
        auto info = std::make_shared<Birdie>();
        info->set_courseid(2904);
        info->set_season(kSeason);
        info->set_status(static_cast<Birdie::Status>(status));
        // The contest began 143 hours ago and lasts one more, 144 in total. The countdown expected
        // further down depends on these numbers.
        info->set_starttime(Now() - 143 * kHour);
        info->set_endtime(Now() + kHour);
        LG::Match().matchBirdieInfoData = info;
        proto::UpdateListData lists;
        auto& record = *lists.add_rolematchbirdie();
        record.set_id(1);
        record.set_season(kSeason);
        record.set_finishhole(passedStages);
        // The screen shows the sum of the two numbers in this text, 2 + 1000 = 1,002.
        record.set_trycount("2:x:1000");
        record.set_nextchallengetime(Now() + coolDown);
        LG::Data().DoRefreshUpdateListData(lists);
        return Open<LGBirdieMatchUI>();
    };
    {
        // Two stages passed make the third the next one, and its wait of three seconds ends within
        // the Run(4) below.
        auto& screen = openScreen(2, 3000);
        EXPECT_EQ(screen.holeText->text.Get(), "Hole 3");
        EXPECT_EQ(screen.challengeCountNumText->text.Get(), "1,002");
        EXPECT_TRUE(screen.sandPunishment->lockPanel->IsActive());
        EXPECT_TRUE(IsActive(screen.coolDownBtn) && !IsActive(screen.startBtn));
        Run(4);
        EXPECT_TRUE(IsActive(screen.startBtn)) << "the wait after a failed try is over";
        EXPECT_EQ(PressAndReadMessage(screen.lGBirdieMatchUISelectBallItemList[1]->button),
                  "None of these in your bag. Have a look in the shop?");
        ui().CloseAll();
    }
    // The wait of 12 hours outlasts the one hour left, so the countdown runs to the next contest.
    // That starts a week after this one did: 168 - 143 = 25 hours, or one day and one hour.
    EXPECT_EQ(openScreen(2, 12 * kHour).coolDownTimeText->text.Get(), "1d 01:00:00") << "in the next contest";
    // Uses the data of the case before, where the contest ends before the wait does. A failed
    // third stage must therefore be explained with its own text, whose key is compared instead of
    // the translation.
    ui().OpenWindow<LGBirdieMatchEndUI>(
        std::make_shared<LGBirdieMatchEndUIProperties>(MakeGameEnd<proto::NotifyMatchBirdieEnd>(2904, 3, false)));
    EXPECT_EQ(FindScreen<LGBirdieMatchEndUI>()->failPanel->i18nKeyStr.Get(),
              "cs_birdie_match_ui_start_challenge_cooldown_tip")
        << "the stage will not wait";
    ui().CloseAll();
    EXPECT_EQ(openScreen(3, 0).sandPunishment->numText->text.Get(), "+20%");
    ui().CloseAll();
    EXPECT_EQ(PressAndReadMessage(openScreen(0, 0, Birdie::PREVIEW).startBtn), "The tees are not out yet.");
    ui().CloseAll();
    // Five passed stages are the whole course, so there is no next stage to offer.
    EXPECT_TRUE(IsActive(openScreen(5, 0).finishAllBtn));
}

TEST_F(SoloGameScreens, LobbyShowsStateOfWeeklyRound) {
    // Opened once, before there is any data. The rows change the data underneath, so the lobby
    // must follow without being opened again.
    auto& lobby = Open<LGMainUI>();
    WeeklyLobbyCard& weekly = *lobby.modes->weekly;
    // A status of -1 means that there is no season at all, and a null panel that none of the five
    // may be visible. A reward left from an earlier season hides a live round until it is claimed.
    const struct {
        int status;
        bool hasReward;
        const Field<Node>* panel;
        bool canPlay;
    } rows[] = {
        {-1, false, &weekly.weeklyMatchNotOpenPanel, false},
        {Weekly::PREVIEW, false, &weekly.weeklyMatchOpenSoonPanel, false},
        {Weekly::LIVE, false, &weekly.weeklyMatchRankPanel, true},
        {Weekly::SETTLE, false, &weekly.weeklyMatchEndPanel, false},
        {Weekly::LIVE, true, &weekly.weeklyMatchClaimPanel, false},
        {Weekly::UNKNOWN, false, nullptr, false},
    };
    for (const auto& row : rows) {
        ClearPlayerData();
        // Otherwise the season stays null, as ClearPlayerData left it.
        if (row.status >= 0) {
            auto info = std::make_shared<Weekly>();
            info->set_season(kSeason);
            info->set_status(static_cast<Weekly::Status>(row.status));
            info->set_endtime(TimeUtils::UTCTimeStampByStartup() + kHour);
            LG::Match().matchWeeklyInfoData = info;
        }
        proto::UpdateListData lists;
        lists.add_rolematchweekly()->set_id(1);
        lists.mutable_rolematchweekly(0)->set_season(row.hasReward ? kSeason - 3 : kSeason);
        LG::Data().DoRefreshUpdateListData(lists);
        // Time for the open lobby to notice the new season, which was stored directly and not
        // announced by a message.
        Run(1.1f);
        // Looks at all five panels, so one left over from the previous row fails as well. Panels
        // are told apart by the address of their field.
        for (const auto* panel :
             {&weekly.weeklyMatchNotOpenPanel, &weekly.weeklyMatchOpenSoonPanel, &weekly.weeklyMatchRankPanel,
              &weekly.weeklyMatchEndPanel, &weekly.weeklyMatchClaimPanel})
            EXPECT_EQ((*panel)->IsActive(), panel == row.panel) << row.status;
        if (row.panel) EXPECT_EQ(IsActive(weekly.weeklyMatchPlayButton), row.canPlay) << row.status;
    }
    const auto season = std::make_shared<Weekly>();
    season->set_myrank(5);
    // The response has no row for the player, so the rank known before must not be overwritten
    // with 0.
    StorePlayerRank(proto::GetMatchWeeklyRankResp(), season);
    EXPECT_EQ(season->myrank(), 5) << "a board may come without the player's own row";
}

// ── on the hole ──

TEST_F(SoloGameScreens, ClosingConquestResultOpensMap) {
    SetConquestProgress(0);
    // The game must be in place before the fight screen opens, because that screen shows the
    // current game.
    LG::Match().conquestCourseGameInfoData = MakeGame<proto::ConquestCourseGameInfoData>(1, 1);
    Open<LGFightUI>();
    Run(1);
    LG::Match().OnNotifyConquestCourseEnd(MakeGameEnd<proto::NotifyConquestCourseEnd>(1, 1, true));
    Run(1);
    ASSERT_TRUE(IsScreenOpen<LGConquestCourseMatchEndUI>());
    auto& resultWindow = *FindScreen<LGConquestCourseMatchEndUI>();
    // Three strokes minus a par of four give the -1 in brackets.
    EXPECT_EQ(resultWindow.myScoreNumText->text.Get(), "My score: <color=#D56900>3(-1)</color>");
    // The new progress arrives while the result is still open. The map that opens on closing must
    // already use it and show hole 1 + 1 = 2.
    SetConquestProgress(1, Now() + kHour);
    resultWindow.closeBtn->Click();
    // Checked right after the press: the button is blocked while the window closes, so a second
    // press cannot open the map again.
    EXPECT_FALSE(resultWindow.closeBtn->interactable);
    Run(2);
    EXPECT_FALSE(IsScreenOpen<LGConquestCourseMatchEndUI>() || IsScreenOpen<LGFightUI>());
    ASSERT_TRUE(IsScreenOpen<LGConquestCourseMatchMapHoleUI>());
    EXPECT_EQ(FindScreen<LGConquestCourseMatchMapHoleUI>()->selectHoleText->text.Get(), "Hole 2 of 18");
    EXPECT_FALSE(LG::Match().HasCurrentGame());
}

TEST_F(SoloGameScreens, BirdieAdvancesToNextStage) {
    // The lobby lies beneath the fight screen, and the player must be back there once the result
    // is closed.
    Open<LGMainUI>();
    LG::Match().matchBirdieGameInfoData = MakeGame<proto::MatchBirdieGameInfoData>(2904, 2);
    Open<LGFightUI>();
    Run(1);
    LG::Match().OnNotifyMatchBirdieEnd(MakeGameEnd<proto::NotifyMatchBirdieEnd>(2904, 2, true));
    // Long enough for the result to open, too short for the stages to change: the passed stage 2
    // still looks current and stage 3 locked. The change is checked after three more seconds.
    Run(0.1f);
    ASSERT_TRUE(IsScreenOpen<LGBirdieMatchEndUI>());
    auto& resultWindow = *FindScreen<LGBirdieMatchEndUI>();
    EXPECT_TRUE(IsActive(resultWindow.stageItemList[1]->nowPanel) &&
                IsActive(resultWindow.stageItemList[2]->lockPanel));
    Run(3);
    EXPECT_TRUE(IsActive(resultWindow.stageItemList[1]->passPanel) &&
                IsActive(resultWindow.stageItemList[2]->nowPanel));
    EXPECT_EQ(resultWindow.stageItemList[2]->PanelTransform(StageState::Current)->Scale().x, 1);
    resultWindow.closeBtn->Click();
    Run(2);
    EXPECT_FALSE(IsScreenOpen<LGBirdieMatchEndUI>() || IsScreenOpen<LGFightUI>());
    EXPECT_TRUE(IsScreenOpen<LGMainUI>());
}

TEST_F(SoloGameScreens, LastWeeklyHoleShowsResult) {
    Open<LGMainUI>();
    // Hole 3 is the last of the round, so the end of the hole is followed by the end of the round.
    LG::Match().matchWeeklyGameInfoData = MakeGame<proto::MatchWeeklyGameInfoData>(2101, 3);
    Open<LGFightUI>();
    Run(1);
    auto hole = std::make_shared<proto::NotifyMatchWeeklyHoleEnd>();
    hole->set_vsid(1);
    hole->set_hole(3);
    LG::Match().OnNotifyMatchWeeklyHoleEnd(hole);
    Run(1);
    EXPECT_TRUE(IsScreenOpen<LGWeeklyMatchMidUI>());
    auto round = std::make_shared<proto::NotifyMatchWeeklyEnd>();
    round->set_vsid(1);
    // The result adds up the strokes of the three holes: 2 + 4 + 6 = 12.
    for (const int strokes : {2, 4, 6}) round->add_strokes(strokes);
    // Arrives while the scorecard of the hole is still open and has to replace it without a press
    // by the player.
    LG::Match().OnNotifyMatchWeeklyEnd(round);
    Run(1);
    EXPECT_FALSE(IsScreenOpen<LGWeeklyMatchMidUI>()) << "the end does not wait for the scorecard between two holes";
    ASSERT_TRUE(IsScreenOpen<LGWeeklyMatchEndUI>());
    EXPECT_EQ(FindScreen<LGWeeklyMatchEndUI>()->strokesText->text.Get(), "12");
    FindScreen<LGWeeklyMatchEndUI>()->closeButton->Click();
    Run(2);
    EXPECT_FALSE(IsScreenOpen<LGWeeklyMatchEndUI>() || IsScreenOpen<LGFightUI>());
}
