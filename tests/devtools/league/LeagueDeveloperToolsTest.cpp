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
class LeagueDeveloperTools : public FightScreen {
protected:
    void SetUp() override {
        FightScreen::SetUp();
        RegisterLGLobbyScreens();
        RegisterDuelScreens();
        RegisterLeagueDevelopScreens();
        proto::UpdateData data;
        data.mutable_role()->set_uid(1);
        LG::Data().DoRefreshUpdateData(data);
    }
    // The commands that were sent since the last call, each as "addItem 1:1:5".
    std::vector<std::string> TakeSentCommands() {
        constexpr std::string_view kCommandPrefix = "SendDevelop , command = ", kText = ", paramStrs = ";
        std::vector<std::string> sent;
        for (const std::string& line : log.Take(LogLevel::Information)) {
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
        TakeSentCommands();
        if (input) (panel.*input)->text = typed;
        (panel.*button)->Click();
        EXPECT_EQ(TakeSentCommands(), *sent ? std::vector<std::string>{sent} : std::vector<std::string>());
        EXPECT_EQ(Tip(), tip);
        Run(3);
    }
    TakeSentCommands();
    panel.finishAllAchvBtn->Click();
    const auto sent = TakeSentCommands();
    const auto& awards = ConfTable<ConfPvpAchv>().GetList();
    ASSERT_EQ(sent.size(), awards.size());
    EXPECT_EQ(sent[0], "addAchvStats " + std::to_string(awards[0].TriggerId) + ":" + awards[0].Condition);
}

TEST_F(LeagueDeveloperTools, MatchEndPreviewsAlternateBetweenWinAndLoss) {
    i18nManager::_LoadTxt("en", "cs_lg_extra_distance_yards={0} yards");
    ScreensTest::Open<LGDevelopUI>();
    const auto press = [](Field<Button> LGDevelopUI::* button) {
        (Get<LGDevelopUI>()->*button)->Click();
        Run(0.5f);
        EXPECT_FALSE(Seen<LGDevelopUI>());
        return Get<LGMatchEndUI>();
    };
    const auto leave = [] {
        Get<LGMatchEndUI>()->closeBtn->Click();
        Run(0.5f);
        EXPECT_TRUE(Seen<LGDevelopUI>());
    };
    for (const bool won : {true, false, true, false}) {
        EXPECT_EQ(press(&LGDevelopUI::normalMatchEndTestBtn)->myLGMatchEndItem->IsWin(), won);
        leave();
    }
    for (const bool won : {true, false}) {
        const LGMatchEndUI* const end = press(&LGDevelopUI::extraMatchEndTestBtn);
        const auto &mine = *end->myLGMatchEndItem, &other = *end->enemyLGMatchEndItem;
        EXPECT_EQ(mine.nameText->text.Get() == "测试对手", false);
        EXPECT_EQ(other.nameText->text.Get(), "测试对手");
        EXPECT_EQ(mine.strikesText->text.Get(), won ? "95.6 yards" : "123.4 yards");
        EXPECT_EQ(other.strikesText->text.Get(), won ? "123.4 yards" : "95.6 yards");
        leave();
    }
}

class PuttingGreen : public LeagueDeveloperTools {
protected:
    void SetUp() override {
        LeagueDeveloperTools::SetUp();
        ScreensTest::Open<LGFightGreenDevUI>();
    }
    static LGFightGreenDevUI& Green() { return *Get<LGFightGreenDevUI>(); }
    static Vec2 At(Vec2 place) {
        const Vec3 origin = Green().bigBallPanel->Position();
        return Canvas::Camera().WorldToWindow({origin.x + place.x, origin.y + place.y});
    }
    static bool IsPuttHoled() { return Green().puttPreview->Putt().Ball().resultState == 1; }
    // Pulls the ball farther until `wanted` returns true. Returns false when even a full pull doesn't suffice.
    static bool Pull(const std::function<bool()>& wanted) {
        Touches::Press(0, At({0, 160}));
        for (float y = 159; y >= 0; --y) {
            Touches::Move(0, At({0, y}));
            if (wanted()) return true;
        }
        return false;
    }
};

TEST_F(PuttingGreen, PuttCanBeRepeated) {
    for (int putt = 0; putt < 2; ++putt) {
        ASSERT_TRUE(Pull(&IsPuttHoled));
        EXPECT_TRUE(Green().puttPreview->splineRenderer2->ActiveAndEnabled());
        Touches::Release(0, At({0, 0}));
        Run(0.4f);
        const RectTransform& ball = *Green().puttPreview->splineBallMoveRenderer->startImage;
        EXPECT_TRUE(ball.GetNode()->Active());
        EXPECT_GT(ball.LocalPosition().y, 100);
        EXPECT_EQ(Green().ballGroup->alpha, 0);
        Run(0.6f);
        EXPECT_FALSE(ball.GetNode()->Active());
        EXPECT_TRUE(Green().parAnim->Playing());
        Run(2);
        EXPECT_EQ(Green().ballGroup->alpha, 1);
    }
}

TEST_F(PuttingGreen, WarnsOfTooFastPuttsAndLimitsTheAim) {
    const auto hot = [] { return Green().puttPreview->splineRenderer1->color == Green().puttPreview->hot; };
    EXPECT_TRUE(Pull(hot));
    Touches::Move(0, At({900, 100}));
    EXPECT_FLOAT_EQ(Green().bigBallImageRoot->LocalPosition().x, 15);
    EXPECT_FALSE(hot());
    Touches::Release(0, At({900, 100}));  // a miss: no ball rolls, but the word "par" appears all the same
    Run(0.4f);
    EXPECT_FALSE(Green().puttPreview->splineBallMoveRenderer->GetNode()->Active());
    Run(0.6f);
    EXPECT_TRUE(Green().parAnim->Playing());
}

TEST_F(PuttingGreen, ClosesWithoutAMap) {
    ui().HidePanel<LGFightGreenDevUI>();
    Run(0.5f);
    Green().mapName = "nowhere";
    ui().ShowPanel<LGFightGreenDevUI>();
    Run(1);
    EXPECT_FALSE(Seen<LGFightGreenDevUI>());
}
}  // namespace
