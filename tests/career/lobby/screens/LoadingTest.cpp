// The loading screen: its progress bar, the way into the career, the league's lock. See also ./test start and ./test
// league_lock.
#include "career/lobby/screens/LoadingUI.h"
#include "core/LoadManager.h"
#include "core/NetworkManager.h"
#include "core/i18nManager.h"
#include "data/save/Role.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "league/LGLoginManager.h"
#include "server/web/WebBackend.h"
#include "ui/common/screens/ForbidAccountUI.h"
#include "ui/common/screens/ScreensFixture.h"
#include "ui/common/screens/TipsUI.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
namespace StandIn {
// Notes the scene and the state of the loading screen at the moment its properties are set. Both
// have to be caught then, because the scene has already moved on when the click returns.
class CreateUI final : public APanelController<> {
public:
    void OnPropertiesSet() override {
        scene = LGLoginManager::Instance().nowScene();
        isLoadingScreenOpen = ui().IsPanelShow<LoadingUI>();
    }
    LGLoginManager::GameScene scene{};
    // Starts as true so that the test fails if the properties are never set.
    bool isLoadingScreenOpen = true;

private:
    static UIController& ui() { return UIController::Instance(); }
};
}  // namespace StandIn

// Both test suites below are other names for this fixture. It replaces the real loading steps by a
// wait of known length, so that tests can say what the screen shows at a given second.
class Loading : public ScreensTest {
protected:
    void SetUp() override {
        ScreensTest::SetUp();
        i18nManager::LoadTxtByLanguage();
        Templates::Add<LoadingUI>();
        // A step is over when it returns true. This one only starts the inner list of steps, which
        // ShowLoadingScreen fills.
        LoadManager::InitGameSteps = {{"LoadAllDatas", [] {
                                           LoadManager::Instance().LoadAllDatas();
                                           return true;
                                       }}};
    }
    // Steps, reachability and heartbeat are kept outside the fixture, so without this they would
    // carry over into the next test.
    void TearDown() override {
        NetworkManager::Instance().StopNetworkHeart();
        Device::Info().reachability = NetworkReachability::Local;
        LoadManager::InitGameSteps = LoadManager::LoadAllDatasSteps = {};
        ScreensTest::TearDown();
    }
    // Shows the screen; loading takes `loadSeconds`.
    LoadingUI* ShowLoadingScreen(float loadSeconds) {
        // The end is a fixed point on the clock, taken before the screen opens, so the wait has
        // the same length however often the step is asked.
        const double loadEndTime = Clock::Time() + loadSeconds;
        LoadManager::LoadAllDatasSteps = {{"Wait", [loadEndTime] { return Clock::Time() >= loadEndTime; }}};
        LoadManager::Instance();
        ui().ShowPanel<LoadingUI>();
        return FindScreen<LoadingUI>();
    }
    static void AddRole(int id, int age) {
        auto role = std::make_shared<RoleMiniData>();
        role->age = age;
        DataManager::Instance().roleMinDict[id] = role;
    }
    // Gives the text of the newest tip, which is the last child, or an empty string while no tips
    // are open. The pointer is used only after that check.
    static std::string LastTip() {
        const auto* tips = FindScreen<TipsUI>();
        return IsScreenOpen<TipsUI>() ? tips->tipParent->Children().back()->Get<TipItem>()->tipText->text.Get() : "";
    }
};
using LoadingScreen = Loading;
using LeagueLock = Loading;

// The bar runs ahead of the loading but stops at 90 percent until the loading is over. With 5
// seconds of loading it still stands there after 3.1 and 4.6 seconds, and is full after 5.6.
TEST_F(LoadingScreen, ProgressBarWaitsForSlowLoading) {
    const LoadingUI* loading = ShowLoadingScreen(5);
    const auto percent = [&] { return loading->progressText->text.Get(); };
    EXPECT_EQ(percent(), "0%");
    Run(1.5f);
    EXPECT_EQ(percent(), "67%");
    Run(1.6f);
    EXPECT_EQ(percent(), "90%");
    Run(1.5f);
    EXPECT_EQ(percent(), "90%");
    EXPECT_FALSE(loading->enterButton->GetNode()->IsActive());
    Run(1);
    EXPECT_EQ(percent(), "100%");
    EXPECT_TRUE(loading->enterButton->GetNode()->IsActive());
    EXPECT_FALSE(loading->progressSlider->GetNode()->IsActive());

    ui().HidePanel<LoadingUI>();
    Run(0.1f);
    ui().ShowPanel<LoadingUI>();
    EXPECT_TRUE(loading->enterButton->GetNode()->IsActive()) << "the bar runs once";
    EXPECT_THAT(log.TakeLines(), IsEmpty());
}

TEST_F(LoadingScreen, BannedPlayerIsStoppedOnTheFirstCareerScreen) {
    LoadingUI* loading = ShowLoadingScreen(0);
    // Even with nothing to wait for, the bar needs time to fill, and the enter button appears only
    // after that.
    Run(4);
    // Requests are answered inside the test from here on. The ban is set after loading, so it can
    // only be noticed on the way into the career.
    VantorHttpService::LocalBackend() = &WebBackend::AnswerRequest;
    TheLocalServiceBehavior().banned = true;
    Templates::Add<StandIn::CreateUI>();
    loading->enterButton->Click();
    // Stops the test here if the screen is missing, because the next lines use the pointer.
    ASSERT_TRUE(IsScreenOpen<StandIn::CreateUI>());
    EXPECT_FALSE(FindScreen<StandIn::CreateUI>()->isLoadingScreenOpen);
    // The order matters: the loading screen closes first, the next screen gets its properties, and
    // only then does the scene become PVE.
    EXPECT_EQ(FindScreen<StandIn::CreateUI>()->scene, LGLoginManager::GameScene::Loading);
    EXPECT_EQ(LGLoginManager::Instance().nowScene(), LGLoginManager::GameScene::PVE);

    Run(1);
    auto* banWindow = FindScreen<ForbidAccountUI>();
    EXPECT_THAT(banWindow->txtTip->text.Get(), testing::HasSubstr("has been banned"));
    banWindow->confirmBtn->Click();
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(LeagueLock, OpensForGoodOnceAGolferIsNineteen) {
    // One year below the limit, so the lock has to stay.
    AddRole(1, 18);
    LoadingUI* loading = ShowLoadingScreen(0);
    Run(4);
    const auto isLocked = [&] { return loading->pvpEnterLockIcon->GetNode()->IsActive(); };
    EXPECT_TRUE(isLocked());
    loading->pvpEnterButton->Click();
    EXPECT_EQ(LastTip(), UIUtil::Local("cs_main_change_mode_tip"));

    AddRole(2, 19);
    // The screen looks at the golfers' ages when it is shown, so it has to be shown again after
    // the new golfer is added.
    ui().ShowPanel<LoadingUI>();
    EXPECT_FALSE(isLocked());
    // With no golfers left, only the stored unlock can keep the league open.
    DataManager::Instance().roleMinDict.clear();
    Preferences::Reload();  // simulates a restart
    EXPECT_TRUE(LoadingUI::IsPvpUnlocked());
    ui().ShowPanel<LoadingUI>();
    EXPECT_FALSE(isLocked());
}

TEST_F(LeagueLock, TheTapCodeWorksAfterWrongTaps) {
    // The code is c, a, b, and each row ends with it. A wrong tap may itself be the start of the
    // code: in "ccab" the second c counts as the first tap, and in "cacab" the c after "ca" starts
    // again. The lock is checked before each tap, so opening too early fails as well.
    for (const char* taps : {"cab", "ccab", "abccab", "cacab", "bbbcab"}) {
        LoadingUI* loading = ShowLoadingScreen(0);
        Run(4);
        for (const char* tap = taps; *tap; ++tap) {
            EXPECT_TRUE(loading->pvpEnterLockIcon->GetNode()->IsActive()) << taps;
            (*tap == 'a' ? loading->btn1 : *tap == 'b' ? loading->btn2 : loading->btn3)->Click();
        }
        EXPECT_FALSE(loading->pvpEnterLockIcon->GetNode()->IsActive()) << taps;
        EXPECT_FALSE(LoadingUI::IsPvpUnlocked()) << "for this run only";
        // The next row needs a new screen without earlier taps. The lock is back then because the
        // code stores nothing.
        loading->GetNode()->Destroy();
        Run(0.1f);
    }
}

TEST_F(LeagueLock, TheTapCodeDoesNotOpenTheLeagueDuringLoading) {
    const LoadingUI* loading = ShowLoadingScreen(2);
    Run(1);
    // The code is complete after one of the two seconds of loading. It must not show the league
    // button early, but it is remembered: once loading ends the button appears without its lock.
    for (Button* button : {loading->btn3.Get(), loading->btn1.Get(), loading->btn2.Get()}) button->Click();
    EXPECT_FALSE(loading->pvpEnterButton->GetNode()->IsActive());
    Run(4);
    EXPECT_TRUE(loading->pvpEnterButton->GetNode()->IsActive());
    EXPECT_FALSE(loading->pvpEnterLockIcon->GetNode()->IsActive());
}

TEST_F(LeagueLock, LeagueDoesNotOpenWithoutNetwork) {
    // The league is already unlocked, so the lock cannot be what stops the press.
    Preferences::SetInt("PvpUnlocked", 1);
    LoadingUI* loading = ShowLoadingScreen(0);
    Run(4);
    // The network goes away only after loading, so just the press on the league button meets it.
    Device::Info().reachability = NetworkReachability::None;
    loading->pvpEnterButton->Click();
    EXPECT_EQ(LastTip(), UIUtil::Local("cs_network_check"));
}
}  // namespace
