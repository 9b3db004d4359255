// The league's panel: what it sends, what it shows without a server, and its putting green.
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "devtools/league/LGDevelopUI.h"
#include "devtools/league/LGFightGreenDevUI.h"
#include "devtools/league/LeagueDevelopScreens.h"
#include "league/duel/screens/DuelScreens.h"
#include "league/duel/screens/LGMatchEndUI.h"
#include "league/lobby/screens/LGLobbyScreens.h"
#include "league/play/screens/FightScreen.h"

namespace {
// Base for the league panel's tests. Commands are checked by reading them back from the log, so no
// server has to answer.
class LeagueDeveloperTools : public FightScreen {
protected:
    void SetUp() override {
        FightScreen::SetUp();
        RegisterLGLobbyScreens();
        RegisterDuelScreens();
        RegisterLeagueDevelopScreens();
        // Stands in for the server's first update: it gives the league data a role with uid 1
        // before a screen opens.
        proto::UpdateData data;
        data.mutable_role()->set_uid(1);
        LG::Data().DoRefreshUpdateData(data);
    }
    // The commands that were sent since the last call, each as "addItem 1:1:5".
    std::vector<std::string> TakeSentCommands() {
        // These two markers cut a log line into its parts: "SendDevelop , command = addItem,
        // paramStrs = 1:1:5" becomes "addItem 1:1:5". A command without parameters keeps the
        // joining space, which is why the table below expects "clearDaily " with a blank at its
        // end. A change to the wording of that log line must be repeated here.
        constexpr std::string_view kCommandPrefix = "SendDevelop , command = ", kText = ", paramStrs = ";
        std::vector<std::string> sent;
        for (const std::string& line : log.TakeLines(LogLevel::Information)) {
            const auto command = line.find(kCommandPrefix), text = line.find(kText);
            if (command == line.npos) continue;
            const auto from = command + kCommandPrefix.size();
            sent.push_back(line.substr(from, text - from) + " " + line.substr(text + kText.size()));
        }
        return sent;
    }
};

TEST_F(LeagueDeveloperTools, EachButtonSendsItsCommand) {
    using UI = LGDevelopUI;
    // A null input marks a button that takes no text, an empty `sent` means that no command may go
    // out, and an empty `tip` that no tip shows. The refusals differ: a blank or oversized money
    // text brings a tip but still sends an amount of 0, while a course ID that isn't in the
    // green's map table sends nothing. The goods text is passed on unchanged, with its "|" between
    // entries.
    const struct {
        Field<Button> UI::* button;
        Field<InputField> UI::* input;
        const char *typed, *sent, *tip;
    } cases[] = {
        {&UI::addMoneyBtn, &UI::moneyInput, "500", "addItem 1:1:500", ""},
        {&UI::addMoneyBtn, &UI::moneyInput, " ", "addItem 1:1:0", "请输入金币数，不能为空"},
        {&UI::addMoneyBtn, &UI::moneyInput, "2147483648", "addItem 1:1:0", "金币数错误，需要一个整数"},
        {&UI::addDiamondBtn, &UI::diamondInput, "-7", "addItem 1:2:-7", ""},
        {&UI::addExpBtn, &UI::expInput, "9", "addItem 1:4:9", ""},
        {&UI::addGoodsBtn, &UI::goodsInput, "2:300002:5|1:1:1", "addItem 2:300002:5|1:1:1", ""},
        {&UI::setLevelBtn, &UI::levelInput, "3", "setLevel 3", ""},
        {&UI::addCupBtn, &UI::cupInput, "20", "addLevelCup 20", ""},
        {&UI::clearDailyDataBtn, nullptr, "", "clearDaily ", ""},
        {&UI::weeklyCourseBtn, &UI::weeklyCourseInput, "2102", "setWeeklyCourse 2102", ""},
        {&UI::nextWeeklyMatchBtn, nullptr, "", "nextWeeklyMatch ", ""},
        {&UI::clearWeeklyMatchCountBtn, nullptr, "", "clearWeeklyMatchCount ", ""},
        {&UI::greenCourseBtn, &UI::greenCourseInput, "2801", "setGreenCourse 2801", ""},
        {&UI::greenCourseBtn, &UI::greenCourseInput, "2101", "", "请输入果岭地图配置表中有效的球场ID"},
        {&UI::nextGreenMatchBtn, nullptr, "", "nextGreenMatch ", ""},
        {&UI::finishAllConquestCourseBtn, nullptr, "", "finishAllConquestCourse ", ""},
    };
    UI& panel = ScreensTest::Open<UI>();
    for (const auto& [button, input, typed, sent, tip] : cases) {
        SCOPED_TRACE((panel.*button).Name());
        SCOPED_TRACE(typed);
        // Empties the log, so that only what this click sends is compared.
        TakeSentCommands();
        if (input) (panel.*input)->text = typed;
        (panel.*button)->Click();
        // An empty `sent` has to become an empty list; a list holding one empty string would not
        // match.
        EXPECT_EQ(TakeSentCommands(), *sent ? std::vector<std::string>{sent} : std::vector<std::string>());
        EXPECT_EQ(NewestTip(), tip);
        // Rows that expect no tip follow rows that show one, so the old tip needs time to go away.
        Run(3);
    }
    TakeSentCommands();
    panel.finishAllAchvBtn->Click();
    const auto sent = TakeSentCommands();
    const auto& achievements = ConfTable<ConfPvpAchv>().GetList();
    // This button sends one command for each row of the achievement table. The check is fatal
    // because sent[0] is read next.
    ASSERT_EQ(sent.size(), achievements.size());
    EXPECT_EQ(sent[0], "addAchvStats " + std::to_string(achievements[0].TriggerId) + ":" + achievements[0].Condition);
}

TEST_F(LeagueDeveloperTools, MatchEndPreviewsAlternateBetweenWinAndLoss) {
    // Supplies the pattern for distances, so that the rows below can be compared with texts such
    // as "95.6 yards" whatever language files are present.
    i18nManager::_LoadTxt("en", "cs_lg_extra_distance_yards={0} yards");
    ScreensTest::Open<LGDevelopUI>();
    // Clicks a preview button and returns the result screen. The panel has to be closed by then,
    // so it is looked up anew on each call instead of being kept in a variable.
    const auto openPreview = [](Field<Button> LGDevelopUI::* button) {
        (FindScreen<LGDevelopUI>()->*button)->Click();
        Run(0.5f);
        EXPECT_FALSE(IsScreenOpen<LGDevelopUI>());
        return FindScreen<LGMatchEndUI>();
    };
    // Closing the result must bring the panel back, since the next openPreview clicks on it.
    const auto closePreview = [] {
        FindScreen<LGMatchEndUI>()->closeBtn->Click();
        Run(0.5f);
        EXPECT_TRUE(IsScreenOpen<LGDevelopUI>());
    };
    // Four rounds show that the outcome flips with each click, and does not just turn to a loss
    // once and stay there.
    for (const bool won : {true, false, true, false}) {
        EXPECT_EQ(openPreview(&LGDevelopUI::normalMatchEndTestBtn)->myLGMatchEndItem->IsWin(), won);
        closePreview();
    }
    // After an even number of normal previews the extra-match preview begins with a win as well.
    // There the shorter distance wins: the winner's row shows 95.6 yards and the loser's 123.4, so
    // both texts swap with the outcome, while the opponent's name stays in its own row.
    for (const bool won : {true, false}) {
        const LGMatchEndUI* const result = openPreview(&LGDevelopUI::extraMatchEndTestBtn);
        const auto &playerRow = *result->myLGMatchEndItem, &opponentRow = *result->enemyLGMatchEndItem;
        EXPECT_EQ(playerRow.nameText->text.Get() == "测试对手", false);
        EXPECT_EQ(opponentRow.nameText->text.Get(), "测试对手");
        EXPECT_EQ(playerRow.strikesText->text.Get(), won ? "95.6 yards" : "123.4 yards");
        EXPECT_EQ(opponentRow.strikesText->text.Get(), won ? "123.4 yards" : "95.6 yards");
        closePreview();
    }
}

// Opens the putting green and plays it by touch alone. Positions in these tests are relative to
// the ball's panel, with smaller y meaning a farther pull.
class PuttingGreen : public LeagueDeveloperTools {
protected:
    void SetUp() override {
        LeagueDeveloperTools::SetUp();
        ScreensTest::Open<LGFightGreenDevUI>();
    }
    // Looked up on each use and dereferenced unchecked, so the screen must have been opened
    // before.
    static LGFightGreenDevUI& Green() { return *FindScreen<LGFightGreenDevUI>(); }
    // Touches are given in window coordinates, so the offset is added to the panel's world
    // position and sent through the canvas camera.
    static Vec2 ToWindowPosition(Vec2 position) {
        const Vec3 origin = Green().bigBallPanel->WorldPosition();
        return Canvas::Camera().WorldToWindow({origin.x + position.x, origin.y + position.y});
    }
    // Asks the simulation behind the preview, so the result is known while the finger is still
    // down.
    static bool IsPuttHoled() { return Green().puttPreview->Simulation().Ball().resultState == 1; }
    // Pulls the ball farther until `condition` returns true. Returns false when even a full pull doesn't suffice.
    static bool PullUntil(const std::function<bool()>& condition) {
        // Starts at 160 and goes down one unit at a time, checking after each move, so it stops at
        // the shortest pull that meets the condition. The finger is still down on return, whether
        // it succeeded or not: the caller can move on from there and has to release it.
        Touches::Press(0, ToWindowPosition({0, 160}));
        for (float y = 159; y >= 0; --y) {
            Touches::Move(0, ToWindowPosition({0, y}));
            if (condition()) return true;
        }
        return false;
    }
};

// The second round proves that the first left the green ready for another putt.
TEST_F(PuttingGreen, PuttCanBeRepeated) {
    for (int putt = 0; putt < 2; ++putt) {
        ASSERT_TRUE(PullUntil(&IsPuttHoled));
        EXPECT_TRUE(Green().puttPreview->splineRenderer2->IsActiveAndEnabled());
        Touches::Release(0, ToWindowPosition({0, 0}));
        // The checks follow the putt through time. At 0.4 after the release the rolling ball is
        // under way, above y 100, and the big ball is hidden; at 1.0 the roll is over and the par
        // animation plays; at 3.0 the big ball is back for the next pull.
        Run(0.4f);
        const RectTransform& ball = *Green().puttPreview->splineBallMoveRenderer->startImage;
        EXPECT_TRUE(ball.GetNode()->IsActive());
        EXPECT_GT(ball.LocalPosition().y, 100);
        EXPECT_EQ(Green().ballGroup->alpha, 0);
        Run(0.6f);
        EXPECT_FALSE(ball.GetNode()->IsActive());
        EXPECT_TRUE(Green().parAnim->IsPlaying());
        Run(2);
        EXPECT_EQ(Green().ballGroup->alpha, 1);
    }
}

TEST_F(PuttingGreen, WarnsOfTooFastPuttsAndLimitsTheAimTo45Degrees) {
    // The warning is nothing but a colour: the preview's first line turns to `hot`.
    const auto isWarningShown = [] { return Green().puttPreview->splineRenderer1->color == Green().puttPreview->hot; };
    EXPECT_TRUE(PullUntil(isWarningShown));
    // The finger is still down from PullUntil. It goes 900 to the side, far beyond the permitted
    // angle, yet the ball's image may follow only as far as x = 15.
    Touches::Move(0, ToWindowPosition({900, 100}));
    EXPECT_FLOAT_EQ(Green().bigBallImageRoot->LocalPosition().x, 15);
    EXPECT_FALSE(isWarningShown());
    Touches::Release(0,
                     ToWindowPosition({900, 100}));  // a miss: no ball rolls, but the word "par" appears all the same
    Run(0.4f);
    EXPECT_FALSE(Green().puttPreview->splineBallMoveRenderer->GetNode()->IsActive());
    Run(0.6f);
    EXPECT_TRUE(Green().parAnim->IsPlaying());
}

TEST_F(PuttingGreen, ClosesWhenMapIsMissing) {
    // The map is read when the panel is shown, so it is hidden first, given a name that has no
    // map, and shown again. The hidden screen can still be found, which lets Green() work in
    // between. It must then close itself rather than stay open empty.
    ui().HidePanel<LGFightGreenDevUI>();
    Run(0.5f);
    Green().mapName = "nowhere";
    ui().ShowPanel<LGFightGreenDevUI>();
    Run(1);
    EXPECT_FALSE(IsScreenOpen<LGFightGreenDevUI>());
}
}  // namespace
