// The loading screen: its progress bar, the way into the career, the league's lock. See also ./test start and ./test
// league_lock.
#include "career/lobby/screens/LoadingUI.h"
#include "core/LoadManager.h"
#include "core/NetworkManager.h"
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
class CreateUI final : public APanelController<> {
public:
    void OnPropertiesSet() override {
        scene = LGLoginManager::Instance().nowScene();
        othersSeen = ui().IsPanelShow<LoadingUI>();
    }
    LGLoginManager::GameScene scene{};
    bool othersSeen = true;

private:
    static UIController& ui() { return UIController::Instance(); }
};
}  // namespace StandIn

class Loading : public ScreensTest {
protected:
    void SetUp() override {
        ScreensTest::SetUp();
        Templates::Add<LoadingUI>();
        LoadManager::InitGameSteps = {{"LoadAllDatas", [] {
                                           LoadManager::Instance().LoadAllDatas();
                                           return true;
                                       }}};
    }
    void TearDown() override {
        NetworkManager::Instance().StopNetworkHeart();
        Device::Info().reachability = NetworkReachability::Local;
        LoadManager::InitGameSteps = LoadManager::LoadAllDatasSteps = {};
        ScreensTest::TearDown();
    }
    // Shows the screen; loading takes `seconds`.
    LoadingUI* Show(float seconds) {
        const double end = Clock::Time() + seconds;
        LoadManager::LoadAllDatasSteps = {{"Wait", [end] { return Clock::Time() >= end; }}};
        LoadManager::Instance();
        ui().ShowPanel<LoadingUI>();
        return Get<LoadingUI>();
    }
    static void AddRole(int id, int age) {
        auto role = std::make_shared<RoleMiniData>();
        role->age = age;
        DataManager::Instance().roleMinDict[id] = role;
    }
    static std::string Tip() {
        const auto* tips = Get<TipsUI>();
        return Seen<TipsUI>() ? tips->tipParent->Children().back()->Get<TipItem>()->tipText->text.Get() : "";
    }
};
using Start = Loading;
using LeagueLock = Loading;

TEST_F(Start, ProgressBarWaitsForSlowLoading) {
    const LoadingUI* loading = Show(5);
    const auto percent = [&] { return loading->progressText->text.Get(); };
    EXPECT_EQ(percent(), "0%");
    Run(1.5f);
    EXPECT_EQ(percent(), "67%");
    Run(1.6f);
    EXPECT_EQ(percent(), "90%");
    Run(1.5f);
    EXPECT_EQ(percent(), "90%");
    EXPECT_FALSE(loading->enterButton->GetNode()->Active());
    Run(1);
    EXPECT_EQ(percent(), "100%");
    EXPECT_TRUE(loading->enterButton->GetNode()->Active());
    EXPECT_FALSE(loading->progressSlider->GetNode()->Active());

    ui().HidePanel<LoadingUI>();
    Run(0.1f);
    ui().ShowPanel<LoadingUI>();
    EXPECT_TRUE(loading->enterButton->GetNode()->Active()) << "the bar runs once";
    EXPECT_THAT(log.Take(), IsEmpty());
}

TEST_F(Start, BannedPlayerIsStoppedOnTheFirstCareerScreen) {
    LoadingUI* loading = Show(0);
    Run(4);
    VantorHttpService::LocalBackend() = &WebBackend::Answer;
    TheLocalServiceBehavior().banned = true;
    Templates::Add<StandIn::CreateUI>();
    loading->enterButton->Click();
    ASSERT_TRUE(Seen<StandIn::CreateUI>());
    EXPECT_FALSE(Get<StandIn::CreateUI>()->othersSeen);
    EXPECT_EQ(Get<StandIn::CreateUI>()->scene, LGLoginManager::GameScene::Loading);
    EXPECT_EQ(LGLoginManager::Instance().nowScene(), LGLoginManager::GameScene::PVE);

    Run(1);
    auto* refusal = Get<ForbidAccountUI>();
    EXPECT_EQ(refusal->txtTip->text.Get(), "cs_forbid_account");
    refusal->confirmBtn->Click();
    EXPECT_TRUE(Application::Quitting());
}

TEST_F(LeagueLock, OpensForGoodOnceAGolferIsNineteen) {
    AddRole(1, 18);
    LoadingUI* loading = Show(0);
    Run(4);
    const auto locked = [&] { return loading->pvpEnterLockIcon->GetNode()->Active(); };
    EXPECT_TRUE(locked());
    loading->pvpEnterButton->Click();
    EXPECT_EQ(Tip(), "cs_main_change_mode_tip");

    AddRole(2, 19);
    ui().ShowPanel<LoadingUI>();
    EXPECT_FALSE(locked());
    DataManager::Instance().roleMinDict.clear();
    Preferences::Reload();  // simulates a restart
    EXPECT_TRUE(LoadingUI::IsPvpUnlocked());
    ui().ShowPanel<LoadingUI>();
    EXPECT_FALSE(locked());
}

TEST_F(LeagueLock, TheTapCodeWorksAfterWrongTaps) {
    for (const char* taps : {"cab", "ccab", "abccab", "cacab", "bbbcab"}) {
        LoadingUI* loading = Show(0);
        Run(4);
        for (const char* tap = taps; *tap; ++tap) {
            EXPECT_TRUE(loading->pvpEnterLockIcon->GetNode()->Active()) << taps;
            (*tap == 'a' ? loading->btn1 : *tap == 'b' ? loading->btn2 : loading->btn3)->Click();
        }
        EXPECT_FALSE(loading->pvpEnterLockIcon->GetNode()->Active()) << taps;
        EXPECT_FALSE(LoadingUI::IsPvpUnlocked()) << "for this run only";
        loading->GetNode()->Destroy();
        Run(0.1f);
    }
}

TEST_F(LeagueLock, LeagueDoesNotOpenWithoutNetwork) {
    Preferences::SetInt("PvpUnlocked", 1);
    LoadingUI* loading = Show(0);
    Run(4);
    Device::Info().reachability = NetworkReachability::None;
    loading->pvpEnterButton->Click();
    EXPECT_EQ(Tip(), "cs_network_check");
}
}  // namespace
