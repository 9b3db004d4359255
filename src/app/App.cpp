/*
 * Sets up the program and then runs it in one of two ways. Initialize registers the classes,
 * connects the callbacks and loads the language, and has to come first, as screens are later made
 * by name. StartGame then begins the normal start-up, while OpenScreen jumps straight to one
 * screen or page and, if the game isn't running, first prepares the little that this needs. Both
 * work through UIController, which acts in the next frame, so OpenScreen puts off its own work
 * until then.
 */
#include "app/App.h"

#include "app/StartUp.h"
#include "career/college/screens/CollegeScreens.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "career/mail/screens/MailScreens.h"
#include "career/pairs/screens/CelebrityCupScreens.h"
#include "career/pro/screens/ProScreens.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/tours/screens/TourScreens.h"
#include "core/ActionManager.h"
#include "core/UpdateManager.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "devtools/career/DevelopScreens.h"
#include "devtools/gallery/Gallery.h"
#include "devtools/league/LeagueDevelopScreens.h"
#include "engine/base/DiskQueue.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "facade/AdManager.h"
#include "league/clubhouse/screens/ClubhouseScreens.h"
#include "league/duel/screens/DuelScreens.h"
#include "league/green/screens/GreenScreens.h"
#include "league/lobby/screens/LGLobbyScreens.h"
#include "league/modes/screens/LGModeScreens.h"
#include "league/play/screens/PlayScreens.h"
#include "league/screens/LeagueScreens.h"
#include "shop/screens/ShopScreens.h"
#include "ui/common/CommonWidgets.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/screens/CommonScreens.h"
#include "ui/common/shows/CommonAnimations.h"
#include "ui/framework/FrameworkClasses.h"
#include "ui/framework/UIController.h"

namespace {
// Tells OpenScreen whether the normal start-up takes care of the tables and the first screen, or
// whether it has to do so itself.
bool isGameStarted = false;

void ApplyLanguage() {
    // The font language comes first, so that those who react to the event already find it set.
    Platform::SetFontLanguage(i18nManager::GetLanguageType());
    Templates::OnLanguageChanged().Raise();
}

// Shows a page: any template that is not a screen. It replaces the last page and is unknown to UIController.
bool OpenPage(const std::string& page) {
    static Ref<Node> currentPage;
    // The old page goes before the new one is made. If that fails, no page is left and the result
    // is false.
    if (currentPage) currentPage->Destroy();
    currentPage = Templates::Make(page, Canvas::Main().Content()->GetNode());
    // The first sibling is the lowest, so the page stays behind the screens and pop-ups.
    if (currentPage) currentPage->SetAsFirstSibling();
    return bool(currentPage);
}

bool IsScreen(const std::string& name) {
    // Makes a throwaway component just to learn its type. If there is no component of this name,
    // the cast of a null pointer gives null, and the template counts as a page.
    const auto component = Classes::Make(name);
    return dynamic_cast<const IUIScreenController*>(component.get()) != nullptr;
}
}  // namespace

void App::Initialize() {
    RegisterCanvasClasses();
    RegisterTemplateClasses();
    RegisterFrameworkClasses();
    RegisterCommonWidgets();
    RegisterCommonAnimations();
    RegisterCommonScreens();
    RegisterLobbyScreens();
    RegisterFlowScreens();
    RegisterCompetitionScreens();
    RegisterCollegeScreens();
    RegisterProScreens();
    RegisterTourScreens();
    RegisterCelebrityCupScreens();
    RegisterProgressionScreens();
    RegisterMailScreens();
    RegisterShopScreens();
    RegisterLeagueWidgets();
    RegisterLGLobbyScreens();
    RegisterLGPlayScreens();
    RegisterDuelScreens();
    RegisterLGModeScreens();
    RegisterClubhouseScreens();
    RegisterGreenChallengeScreens();
    RegisterDevelopScreens();
    RegisterLeagueDevelopScreens();
    RegisterGalleryScreens();
    StartUp::SetAppCallbacks();
    SetCommonScreenCallbacks();
    Gallery::OpenPageCallback() = [](const std::string& page) { OpenPage(page); };
    Templates::TranslateCallback() = [](const std::string& key) { return i18nManager::i18n(key); };
    // Attached before the texts are loaded below, so that no language change is missed. The direct
    // call to ApplyLanguage covers the start, whether or not loading raises this event.
    ActionManager::I18n::OnLoadLanguageI18nFile.Attach([] { ApplyLanguage(); });
    i18nManager::Initial();
    i18nManager::LoadTxtByLanguage();
    ApplyLanguage();
    Canvas::Main();
}

void App::StartGame() {
    isGameStarted = true;
    // Created first: in the next frame UIController opens the loading screen, which sets the start-up clock before
    // anything else asks for the time.
    UIController::Instance();
    StartUp::RegisterStartSteps();
    // Not in StartUp, which tests call, too: a program that they fork afterwards would wait for the missing thread.
    DiskQueue::StartThread();
    StartUp::CreateScene();
}

bool App::OpenScreen(const std::string& name) {
    // Text after a colon chooses a variant for ScreenPreviews: "Shop:2" opens the template "Shop".
    // Without a colon, find returns npos and the whole name is used.
    const std::string screen = name.substr(0, name.find(':'));
    if (!Templates::Has(screen)) return false;
    // The starting value is taken only once, in the first call that gets here. If the game had not
    // started by then, exchange returns false that one time and the tables are loaded; later calls
    // skip this.
    static bool hasTables = isGameStarted;
    if (!std::exchange(hasTables, true)) AutoLoadConf::LoadAll();
    if (!IsScreen(screen)) {
        if (!OpenPage(screen)) return false;
        // The name is captured by value, as the caller's string may be gone by the next frame.
        Later::NextFrame([name] { ScreenPreviews::MakeProperties(name); });  // fills the widget that was just opened
        return true;
    }
    if (!isGameStarted && !UIController::Instance().Frame()) {
        // Has to happen before UIController's next frame, in which it would otherwise open the
        // loading screen.
        UIController::Instance().defaultUISettings.firstScreen.clear();
        UpdateManager::Instance();  // runs countdowns
        AdManager::InitAd();        // lets videos bring rewards
        OpenPage("GalleryHome");    // a background for pop-ups
    }
    Later::NextFrame([name, screen] {  // by then UIController has created its frame
        // Closing everything first leaves the requested screen on its own. The full name goes to
        // MakeProperties, as the part after the colon matters there. The true returned below
        // therefore means that the screen has been requested, not that it is already open.
        UIController::Instance().CloseAll();
        UIController::Instance().ShowPanel(screen, ScreenPreviews::MakeProperties(name));
    });
    return true;
}
