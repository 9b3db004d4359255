/*
 * Registers the classes that templates can name, connects the layers through callbacks, loads the
 * texts, and swaps screens. Start has to run before Begin or Open, as Open only finds registered
 * classes. Begin shows the loading screen first and then sets up the steps and the scene behind
 * it.
 */
#include "app/Game.h"

#include "app/LoadingStandIn.h"
#include "app/StartUp.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "core/ActionManager.h"
#include "core/i18nManager.h"
#include "devtools/gallery/Gallery.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasClasses.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "ui/common/CommonWidgets.h"
#include "ui/common/shows/CommonAnimations.h"
#include "ui/framework/FrameworkClasses.h"

namespace {
// Sets the font's language before listeners hear of the change, so what they redraw can use the
// right font.
void ShowLanguage() {
    Platform::SetFontLanguage(i18nManager::GetLanguageType());
    Templates::OnLanguage().Raise();
}
}  // namespace

void Game::Start() {
    RegisterCanvasClasses();
    RegisterTemplateClasses();
    RegisterFrameworkClasses();
    RegisterCommonWidgets();
    RegisterCommonAnimations();
    RegisterLobbyScreens();
    RegisterGallery();
    Templates::Add<LoadingStandIn>();
    StartUp::FillPorts();
    Gallery::Open() = [](const std::string& page) { Open(page); };
    Templates::Translate() = [](const std::string& key) { return i18nManager::i18n(key); };
    ActionManager::I18n::OnLoadLanguageI18nFile.Attach([] { ShowLanguage(); });
    i18nManager::Initial();
    i18nManager::LoadTxtByLanguage();
    ShowLanguage();
    Canvas::Main();
}

void Game::Begin() {
    Open("LoadingStandIn");  // anchors the clock before anything asks for the time
    StartUp::FillSteps();
    StartUp::CreateScene();
}

bool Game::Open(const std::string& screen) {
    // Keeps the current screen between calls, so that the next call can destroy it.
    static Ref<Node> shown;
    // An unknown name returns before anything is destroyed, so the current screen stays.
    if (!Templates::Has(screen)) return false;
    if (shown) shown->Destroy();
    shown = Templates::Make(screen, Canvas::Main().Content()->GetNode());
    return bool(shown);
}
