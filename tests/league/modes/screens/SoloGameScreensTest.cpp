// The screens of the league's solo games, with the game's own templates and tables but without a server.
#include "../../../ui/common/screens/ScreensFixture.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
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
#include "league/screens/WeeklyBoard.h"
#include "ui/common/screens/SecondaryConfirmUI.h"

using Weekly = proto::MatchWeeklyInfoData;
using Birdie = proto::MatchBirdieInfoData;

namespace {
constexpr std::int64_t kHour = 3'600'000;
constexpr int kSeason = 7;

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
        Forget();
    }
    void TearDown() override {
        Forget();
        ScreensTest::TearDown();
    }
    static void Forget() {
        LG::Match().ClearAllCachedData();
        LG::Data().ClearAllCacheData();
        LG::Match().matchWeeklyInfoData = nullptr;
        LG::Match().matchBirdieInfoData = nullptr;
    }
    static std::int64_t Now() { return LG::Time().ServerTimeEx(); }
    static void Hold(ConfPvpGoodsEnum goods, int count) {
        proto::UpdateListData lists;
        lists.add_goods()->set_gid(static_cast<int>(goods));
        lists.mutable_goods(0)->set_id(static_cast<int>(goods));
        lists.mutable_goods(0)->set_count(count);
        LG::Data().DoRefreshUpdateListData(lists);
    }
    static void Conquest(int passed, std::int64_t travelEnd = 0) {
        proto::UpdateListData lists;
        auto& record = *lists.add_conquestcourse();
        record.set_id(1);
        record.set_courseid(1);
        record.set_hole(passed);
        record.set_turboendtime(travelEnd);
        record.set_originturboendtime(travelEnd);
        LG::Data().DoRefreshUpdateListData(lists);
    }
    // Returns what the press has opened: a tip, a question, or nothing.
    static std::string Press(Button* button) {
        ui().CloseAll();
        return Answer(button);
    }
    static std::string Answer(Button* button) {
        const std::string before = Tip();
        button->Click();
        Run(0.1f);
        const std::string question =
            Seen<SecondaryConfirmUI>() ? Get<SecondaryConfirmUI>()->contentText->text.Get() : "";
        return !question.empty() ? question : Tip() != before ? Tip() : "";
    }
};

template <class Game>
std::shared_ptr<Game> MakeGame(int courseId, int hole) {
    auto game = std::make_shared<Game>();
    game->set_vsid(1);
    game->set_courseid(courseId);
    game->set_hole(hole);
    game->set_hitendtime(LG::Time().ServerTimeEx() + 60'000);
    return game;
}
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
    const auto marker = [&](int hole) {
        return map.holeRoot->Children()[hole - 1]->GetOrThrow<LGConquestCourseMatchMapHoleItem>();
    };
    const auto tap = [&](int hole) {
        auto* const item = marker(hole);
        for (Button* face : {item->notOpenBgImage.Get(), item->notPassBgImage.Get(), item->hasPassBgImage.Get()}) {
            if (Shown(face)) return Answer(face);
        }
        return std::string("no face");
    };
    const auto carAbove = [&](int hole) {
        return map.carImage->GetNode()->Get<RectTransform>()->Position().x ==
               marker(hole)->GetNode()->Get<RectTransform>()->Position().x;
    };
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 1 of 18") << "never begun";
    EXPECT_EQ(map.bestParText->text.Get(), "Best: --");
    EXPECT_TRUE(Shown(map.fightButton) && carAbove(1));

    Conquest(1, Now() + 5000);
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 2 of 18");
    EXPECT_TRUE(Shown(map.speedUpButton) && !Shown(map.fightButton) && map.gotoPanel->Active());
    EXPECT_FALSE(carAbove(1) || carAbove(2)) << "the car is on its way";
    EXPECT_EQ(tap(2), "Still on the road.");
    EXPECT_EQ(tap(1), "Passed. Play it again once the course is yours.");
    EXPECT_EQ(tap(3), "One hole after the other.");
    EXPECT_EQ(Answer(map.speedUpButton), "You have none of these left.");
    Run(6);
    EXPECT_TRUE(Shown(map.fightButton) && carAbove(2)) << "arrived, without anybody touching the screen";
    EXPECT_EQ(tap(2), "You are standing on it.");

    Conquest(17);
    Conquest(18);
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 18 of 18");
    EXPECT_TRUE(Shown(map.retryButton));
    tap(5);
    Run(1);
    EXPECT_TRUE(carAbove(5));
    Conquest(18);  // the server sends the same record again
    EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 5 of 18") << "the player's choice outlives a refresh";
}

TEST_F(SoloGameScreens, SpeedUpAnimationPlaysOnlyOnce) {
    Conquest(1, Now() + 200'000);
    Hold(ConfPvpGoodsEnum::CONQUEST_TURBO_CARD, 1);
    auto& map = Open<LGConquestCourseMatchMapHoleUI>(std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(1));
    const auto scale = [&] { return map.carImage->GetNode()->Get<RectTransform>()->Scale().x; };
    EXPECT_EQ(Answer(map.speedUpButton), "");
    Run(1);
    auto& question = *Get<LGConquestSpeedUpConfirmUI>();
    question.confirmBtn->Click();
    EXPECT_FALSE(map.speedUpButton->interactable) << "one at a time";
    Run(0.5f);
    EXPECT_EQ(scale(), 1);
    Conquest(1, Now() + 100'000);
    EXPECT_LT(scale(), 0.1f);
    Run(0.2f);
    Conquest(1, Now() + 100'000);  // a refresh must not restart the animation
    EXPECT_GT(scale(), 0.1f);
    Run(1);
    EXPECT_EQ(scale(), 1);
}

// Whatever interrupts an animation, everything must end up in its place.
TEST_F(SoloGameScreens, InterruptedAnimationsStillEndCorrectly) {
    const std::function<void()> interruptions[] = {
        [] {},
        [] { ActionManager::I18n::OnLoadLanguageI18nFile.Raise(); },
        [] { LG::Data().DoRefreshUpdateListData(proto::UpdateListData(LG::Data().UpdateListData())); },  // a push
        [] { Canvas::SetWindowSize(720, 1560); },
        [] { Canvas::SetWindowSize(720, 1280); },
    };
    for (const auto& interrupt : interruptions) {
        SCOPED_TRACE(&interrupt - interruptions);
        Forget();
        Conquest(18);
        // The rows are still sliding up.
        auto& list = *Open<LGConquestCourseMatchMapListUI>().lGConquestCourseMatchMapListOSA;
        interrupt();
        Run(2);
        float below = 0;
        for (const ListRow* row : list.VisibleRows()) {
            const RectTransform& rect = *RectTransform::Of(row->root.Get());
            EXPECT_EQ(Group::Of(row->root.Get())->alpha, 1);
            if (row->index > 0) EXPECT_FLOAT_EQ(rect.AnchoredPosition().y, below - rect.Height() - 20);
            below = rect.AnchoredPosition().y;
        }
        ui().CloseAll();

        auto& map = Open<LGConquestCourseMatchMapHoleUI>(std::make_shared<LGConquestCourseMatchMapHoleUIProperties>(1));
        const auto press = [&](int hole) {
            map.holeRoot->Children()[hole - 1]->GetOrThrow<LGConquestCourseMatchMapHoleItem>()->hasPassBgImage->Click();
        };
        RectTransform* const car = RectTransform::Of(map.carImage->GetNode());
        for (const int hole : {5, 9}) {  // the second press comes while the car still moves to the first hole
            press(hole);
            Run(0.2f);
        }
        interrupt();
        Run(1);
        EXPECT_EQ(car->Scale().x, 1);
        EXPECT_EQ(car->Position().x, map.BattleAnimTarget()->Position().x);
        EXPECT_EQ(map.selectHoleText->text.Get(), "Hole 9 of 18");
        Conquest(2, Now() + 1000);
        while (!Shown(map.fightButton)) Run(0.1f);  // wait until the button begins to appear
        interrupt();
        Run(1);
        EXPECT_EQ(RectTransform::Of(map.fightButton->GetNode())->Scale().x, 1);
        ui().CloseAll();

        ui().OpenWindow<LGBirdieMatchEndUI>(
            std::make_shared<LGBirdieMatchEndUIProperties>(MakeGameEnd<proto::NotifyMatchBirdieEnd>(2904, 2, true)));
        Run(1.2f);
        const auto& stages = Get<LGBirdieMatchEndUI>()->stageItemList;
        stages[2]->lockPanel->Click();
        interrupt();
        Run(3);
        EXPECT_TRUE(Shown(stages[1]->passPanel) && Shown(stages[2]->nowPanel));
        EXPECT_EQ(stages[2]->PanelTransform(StageState::Current)->Scale().x, 1);
        EXPECT_EQ(stages[2]->lightLineImage->fill, 1);
        ui().CloseAll();
    }
}

TEST_F(SoloGameScreens, WeeklyStartButtonExplainsItsRefusal) {
    const struct {
        int status, plays, tickets;
        std::int64_t left;  // milliseconds
        const char* answer;
    } rows[] = {
        {Weekly::SETTLE, 0, 1, kHour, "The week is over."},
        {Weekly::PREVIEW, 0, 1, kHour, "Not open yet."},
        {Weekly::LIVE, 5, 1, kHour, "Five rounds a day. The greenkeeper insists."},
        {Weekly::LIVE, 4, 0, kHour, "You have none of these left."},
        {Weekly::LIVE, 4, 1, 300'000, "The week ends in a few minutes. Three holes may take longer. Start anyway?"},
        {Weekly::LIVE, 4, 1, 303'000, ""},
    };
    for (const auto& row : rows) {
        Forget();
        auto info = std::make_shared<Weekly>();
        info->set_courseid(2101);
        info->set_season(kSeason);
        info->set_status(static_cast<Weekly::Status>(row.status));
        info->set_endtime(TimeUtils::UTCTimeStampByStartup() + row.left);
        LG::Match().matchWeeklyInfoData = info;
        proto::UpdateListData lists;
        auto& record = *lists.add_rolematchweekly();
        record.set_id(1);
        record.set_season(kSeason);
        record.set_matchcount(row.plays);
        record.set_expiredtime(Now() + kHour);
        LG::Data().DoRefreshUpdateListData(lists);
        Hold(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS, row.tickets);

        auto& screen = Open<LGWeeklyMatchUI>();
        EXPECT_EQ(screen.scoreText->text.Get(), "0") << "nothing finished, no points";
        EXPECT_EQ(Answer(screen.startBtn), row.answer);
        ui().CloseAll();
        Run(3);
    }
}

TEST_F(SoloGameScreens, SwipesAndArrowsTurnWeeklyHolePages) {
    auto info = std::make_shared<Weekly>();
    info->set_courseid(2101);
    info->set_status(Weekly::LIVE);
    info->set_endtime(TimeUtils::UTCTimeStampByStartup() + 3500);
    LG::Match().matchWeeklyInfoData = info;
    auto& screen = Open<LGWeeklyMatchUI>();
    const auto swipe = [&](float x, float y) {
        auto& drag = *screen.pages->mapImage->GetNode()->GetOrThrow<DragActionComponent>();
        Touch touch;
        drag.OnDragBegin(touch);
        touch.window = {x, y};
        drag.OnDragEnd(touch);
        Run(0.4f);
        return screen.holeText->text.Get();
    };
    EXPECT_EQ(swipe(99, 0), "Hole 1");
    EXPECT_EQ(swipe(-100, 20), "Hole 2");
    EXPECT_EQ(swipe(-150, 160), "Hole 2") << "more up than sideways";
    screen.pages->rightButton->Click();
    screen.pages->rightButton->Click();  // pressed while the page is still turning
    Run(0.4f);
    EXPECT_EQ(screen.holeText->text.Get(), "Hole 3");
    EXPECT_EQ(screen.pages->mapImage->Alpha(), 1);
    EXPECT_FALSE(Shown(screen.pages->rightButton));
    Run(3);
    EXPECT_FALSE(Seen<LGWeeklyMatchUI>()) << "the week has ended";
}

TEST_F(SoloGameScreens, BirdieScreenShowsNextStageAndCooldown) {
    const auto open = [](int passed, std::int64_t coolDown, int status = Birdie::LIVE) -> LGBirdieMatchUI& {
        Forget();
        auto info = std::make_shared<Birdie>();
        info->set_courseid(2904);
        info->set_season(kSeason);
        info->set_status(static_cast<Birdie::Status>(status));
        info->set_endtime(Now() + kHour);
        LG::Match().matchBirdieInfoData = info;
        proto::UpdateListData lists;
        auto& record = *lists.add_rolematchbirdie();
        record.set_id(1);
        record.set_season(kSeason);
        record.set_finishhole(passed);
        record.set_trycount("2:x:1000");
        record.set_nextchallengetime(Now() + coolDown);
        LG::Data().DoRefreshUpdateListData(lists);
        return Open<LGBirdieMatchUI>();
    };
    {
        auto& screen = open(2, 3000);
        EXPECT_EQ(screen.holeText->text.Get(), "Hole 3");
        EXPECT_EQ(screen.challengeCountNumText->text.Get(), "1,002");
        EXPECT_TRUE(screen.sandPunishment->lockPanel->Active());
        EXPECT_TRUE(Shown(screen.coolDownBtn) && !Shown(screen.startBtn));
        Run(4);
        EXPECT_TRUE(Shown(screen.startBtn)) << "the wait after a failed try is over";
        EXPECT_EQ(Answer(screen.lGBirdieMatchUISelectBallItemList[1]->button),
                  "None of these in your bag. Have a look in the shop?");
        ui().CloseAll();
    }
    EXPECT_EQ(open(3, 0).sandPunishment->numText->text.Get(), "+20%");
    ui().CloseAll();
    EXPECT_EQ(Answer(open(0, 0, Birdie::PREVIEW).startBtn), "The tees are not out yet.");
    ui().CloseAll();
    EXPECT_TRUE(Shown(open(5, 0).finishAllBtn));
}

TEST_F(SoloGameScreens, LobbyShowsStateOfWeeklyRound) {
    auto& lobby = Open<LGMainUI>();
    LGMainWeekly& weekly = *lobby.modes->weekly;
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
        Forget();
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
        Run(1.1f);
        for (const auto* panel :
             {&weekly.weeklyMatchNotOpenPanel, &weekly.weeklyMatchOpenSoonPanel, &weekly.weeklyMatchRankPanel,
              &weekly.weeklyMatchEndPanel, &weekly.weeklyMatchClaimPanel})
            EXPECT_EQ((*panel)->Active(), panel == row.panel) << row.status;
        if (row.panel) EXPECT_EQ(Shown(weekly.weeklyMatchPlayButton), row.canPlay) << row.status;
    }
    const auto season = std::make_shared<Weekly>();
    season->set_myrank(5);
    StorePlayersRank(proto::GetMatchWeeklyRankResp(), season);
    EXPECT_EQ(season->myrank(), 5) << "a board may come without the player's own row";
}

// ── on the hole ──

TEST_F(SoloGameScreens, AConquestHoleLeadsBackToItsMap) {
    Conquest(0);
    LG::Match().conquestCourseGameInfoData = MakeGame<proto::ConquestCourseGameInfoData>(1, 1);
    Open<LGFightUI>();
    Run(1);
    LG::Match().OnNotifyConquestCourseEnd(MakeGameEnd<proto::NotifyConquestCourseEnd>(1, 1, true));
    Run(1);
    ASSERT_TRUE(Seen<LGConquestCourseMatchEndUI>());
    auto& end = *Get<LGConquestCourseMatchEndUI>();
    EXPECT_EQ(end.myScoreNumText->text.Get(), "My score: <color=#D56900>3(-1)</color>");
    Conquest(1, Now() + kHour);
    end.closeBtn->Click();
    EXPECT_FALSE(end.closeBtn->interactable);
    Run(2);
    EXPECT_FALSE(Seen<LGConquestCourseMatchEndUI>() || Seen<LGFightUI>());
    ASSERT_TRUE(Seen<LGConquestCourseMatchMapHoleUI>());
    EXPECT_EQ(Get<LGConquestCourseMatchMapHoleUI>()->selectHoleText->text.Get(), "Hole 2 of 18");
    EXPECT_FALSE(LG::Match().HasCurrentGame());
}

TEST_F(SoloGameScreens, BirdieAdvancesToNextStage) {
    Open<LGMainUI>();
    LG::Match().matchBirdieGameInfoData = MakeGame<proto::MatchBirdieGameInfoData>(2904, 2);
    Open<LGFightUI>();
    Run(1);
    LG::Match().OnNotifyMatchBirdieEnd(MakeGameEnd<proto::NotifyMatchBirdieEnd>(2904, 2, true));
    Run(0.1f);
    ASSERT_TRUE(Seen<LGBirdieMatchEndUI>());
    auto& end = *Get<LGBirdieMatchEndUI>();
    EXPECT_TRUE(Shown(end.stageItemList[1]->nowPanel) && Shown(end.stageItemList[2]->lockPanel));
    Run(3);
    EXPECT_TRUE(Shown(end.stageItemList[1]->passPanel) && Shown(end.stageItemList[2]->nowPanel));
    EXPECT_EQ(end.stageItemList[2]->PanelTransform(StageState::Current)->Scale().x, 1);
    end.closeBtn->Click();
    Run(2);
    EXPECT_FALSE(Seen<LGBirdieMatchEndUI>() || Seen<LGFightUI>());
    EXPECT_TRUE(Seen<LGMainUI>());
}

TEST_F(SoloGameScreens, TheLastWeeklyHoleShowsTheResult) {
    Open<LGMainUI>();
    LG::Match().matchWeeklyGameInfoData = MakeGame<proto::MatchWeeklyGameInfoData>(2101, 3);
    Open<LGFightUI>();
    Run(1);
    auto hole = std::make_shared<proto::NotifyMatchWeeklyHoleEnd>();
    hole->set_vsid(1);
    hole->set_hole(3);
    LG::Match().OnNotifyMatchWeeklyHoleEnd(hole);
    Run(1);
    EXPECT_TRUE(Seen<LGWeeklyMatchMidUI>());
    auto round = std::make_shared<proto::NotifyMatchWeeklyEnd>();
    round->set_vsid(1);
    for (const int strokes : {2, 4, 6}) round->add_strokes(strokes);
    LG::Match().OnNotifyMatchWeeklyEnd(round);
    Run(1);
    EXPECT_FALSE(Seen<LGWeeklyMatchMidUI>()) << "the end does not wait for the scorecard between two holes";
    ASSERT_TRUE(Seen<LGWeeklyMatchEndUI>());
    EXPECT_EQ(Get<LGWeeklyMatchEndUI>()->strokesText->text.Get(), "12");
    Get<LGWeeklyMatchEndUI>()->closeButton->Click();
    Run(2);
    EXPECT_FALSE(Seen<LGWeeklyMatchEndUI>() || Seen<LGFightUI>());
}
