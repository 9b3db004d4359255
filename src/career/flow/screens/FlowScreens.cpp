/*
 * Connects this folder's screens to the rest of the game. RegisterFlowScreens makes the classes
 * known by type, installs the object through which career code reaches the home screen, and sets
 * the callback that opens the next result page. HomeScreens then passes such calls on to
 * UIController, which holds the panels, windows and parts that the wipes need.
 */
#include "career/flow/screens/FlowScreens.h"

#include "career/flow/CareerScreens.h"
#include "career/flow/RoundController.h"
#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/DraftResultShowUI.h"
#include "career/flow/screens/GInviteGameUI.h"
#include "career/flow/screens/HOFUI.h"
#include "career/flow/screens/HonorGetUI.h"
#include "career/flow/screens/HonorUI.h"
#include "career/flow/screens/LeaguePromoteRegUI.h"
#include "career/flow/screens/MatchCdListUI.h"
#include "career/flow/screens/MatchCdUI.h"
#include "career/flow/screens/MatchStartBannerUI.h"
#include "career/flow/screens/PresidentCupInviteUI.h"
#include "career/flow/screens/PresidentCupNoEnterInviteUI.h"
#include "career/flow/screens/ProSeasonMvpUI.h"
#include "career/flow/screens/RandomChoseUI.h"
#include "career/flow/screens/RetireUI.h"
#include "career/flow/screens/SeasonTargetUI.h"
#include "career/flow/screens/TorvaneMVPUI.h"
#include "career/lobby/screens/NavigationUIProperties.h"
#include "engine/template/Templates.h"
#include "ui/common/PopUpData.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/UIController.h"

// Declarations are enough here, as these classes are named just as template arguments.
class BattleBgAnimUI;
class BattleBgOppositeAnimUI;
class NavigationUI;

namespace {
// The overrides are private, so they can be reached solely through the ICareerScreens interface.
class HomeScreens final : public ICareerScreens {
    void ShowHome() override {
        UIController::Instance().ShowPanel<NavigationUI>(std::make_shared<NavigationUIProperties>());
    }

    // Ask this before PlayWipeToHome, which takes the screenshot and both parts of the main screen
    // without checking them.
    bool CanPlayWipeToHome() override {
        return UIController::Instance().ScreenshotToMain && UIController::Instance().FitPanelMain &&
               UIController::Instance().NextBtnMain;
    }
    void PlayWipeToHome() override {
        UIController::Instance().OpenWindow<BattleBgOppositeAnimUI>(std::make_shared<BattleBgOppositeAnimData>(
            UIController::Instance().FitPanelMain.Get(), UIController::Instance().NextBtnMain.Get(),
            UIController::Instance().ScreenshotToMain, true, nullptr));
    }
    void EndWipeToRound() override {
        // Without an open window there is nothing to close, so this may be called when no wipe was
        // played.
        if (UIController::Instance().IsWindowOpen<BattleBgAnimUI>())
            UIController::Instance().CloseWindow<BattleBgAnimUI>();
    }
    // `this` identifies who blocks the input, so the same object has to lift the block again.
    // Without a frame the call does nothing.
    void BlockInput(bool block) override {
        UIFrame* const frame = UIController::Instance().Frame();
        if (frame) block ? frame->BlockInput(this) : frame->UnblockInput(this);
    }
};
}  // namespace

// Must run before any of these screens is opened or a career asks for the home screen.
void RegisterFlowScreens() {
    Classes::Add<MatchCdOSA>();
    Templates::Add<MatchCdItem>();
    Templates::Add<MatchCdUI>();
    Templates::Add<MatchCdListUI>();
    Templates::Add<LeaguePromoteRegUI>();
    Templates::Add<GInviteGameUI>();
    Templates::Add<PresidentCupNoEnterInviteUI>();
    Templates::Add<PresidentCupInviteUI>();
    Templates::Add<MatchStartBannerUI>();
    Templates::Add<SeasonTargetUI>();
    Templates::Add<RandomChoseUI>();
    Templates::Add<HonorGetUI>();
    Classes::Add<HonorRoomOSA>();
    Templates::Add<HonorItem>();
    Templates::Add<HonorUI>();
    Classes::Add<HOFOSA>();
    Classes::Add<DraftOSA>();
    Classes::Add<DraftScreenOSA>();
    Templates::Add<HOFItem>();
    Templates::Add<HofFlyPlayerItem>();
    Templates::Add<ProSeasonMvpPlayerItem>();
    Templates::Add<TorvaneMvpPlayerItem>();
    Templates::Add<DraftItem>();
    Templates::Add<DraftScreenItem>();
    Templates::Add<QuickPlayPanel>();
    Templates::Add<Studio>();
    Templates::Add<DraftResultShowUI>();
    Templates::Add<TorvaneMVPUI>();
    Templates::Add<ProSeasonMvpUI>();
    Templates::Add<HOFUI>();

    Templates::Add<RetireUI>();

    // Static, because SetCareerScreens receives the address and the object has to outlive this
    // function.
    static HomeScreens screens;
    SetCareerScreens(&screens);
    // The callback looks up RoundController when it is called, not when it is registered.
    ICheckNextPop::OpenNextScreenCallback() = [] { RoundController::Instance().CheckPopQueue(); };
    RegisterFlowScreenPreviews();
}
