/*
 * Registers the lobby's screens, their rows and their helper components with the engine, in a
 * single call. The types are split over two registries, Classes and Templates, and none is in
 * both. The previews of the lobby and of the home page are registered last, in the same call.
 */
#include "career/lobby/screens/LobbyScreens.h"

#include "career/lobby/screens/CalendarUI.h"
#include "career/lobby/screens/CreateUI.h"
#include "career/lobby/screens/DataUI.h"
#include "career/lobby/screens/GrandSlamBadges.h"
#include "career/lobby/screens/GrandSlamUI.h"
#include "career/lobby/screens/LoadingUI.h"
#include "career/lobby/screens/MainUI.h"
#include "career/lobby/screens/MainUIGuide.h"
#include "career/lobby/screens/NavigationUI.h"
#include "career/lobby/screens/RecoverUI.h"
#include "career/lobby/screens/SelectRoleUI.h"
#include "career/lobby/screens/SettingUI.h"
#include "career/lobby/screens/TeamInviteUI.h"
#include "career/lobby/screens/TeamSelectUI.h"
#include "career/lobby/screens/UserRecordUI.h"
#include "career/lobby/screens/UserUI.h"
#include "engine/template/Templates.h"

void RegisterLobbyScreens() {
    // Mostly the lists that hold rows. The rows themselves, such as MainMessageItem for
    // MainMessageOSA, are among the templates below.
    Classes::Add<CreateCountryOSA>();
    Classes::Add<SelectCountryMoveItem>();
    Classes::Add<SelectRoleOSA>();
    Classes::Add<GrandSlamPanel>();
    Classes::Add<MainMessageOSA>();
    Classes::Add<MainUIGuide>();
    Classes::Add<RegGuideUI>();
    Classes::Add<DataSchedulesOSA>();
    Classes::Add<UserRecordOSA>();

    // Screens and rows share this registry. A new screen with its own kind of row needs an entry
    // for each.
    Templates::Add<LoadingUI>();
    Templates::Add<MainUI>();
    Templates::Add<MainMessageItem>();
    Templates::Add<BrassieItem>();
    Templates::Add<GolfShaftItem>();
    Templates::Add<NavigationUI>();
    Templates::Add<UserUI>();
    Templates::Add<DataUI>();
    Templates::Add<DataScheduleItem>();
    Templates::Add<UserRecordUI>();
    Templates::Add<UserRecordItem>();
    Templates::Add<CreateUI>();
    Templates::Add<CreateCountryItem>();
    Templates::Add<SelectCountryItem>();
    Templates::Add<SelectPlayerItem>();
    Templates::Add<SelectStrategyItem>();
    Templates::Add<TeamInviteUI>();
    Templates::Add<TeamSelectUI>();
    Templates::Add<TeamSelectItem>();
    Templates::Add<SelectRoleUI>();
    Templates::Add<SelectRoleItem>();
    Templates::Add<GrandSlamItem>();
    Templates::Add<GrandSlamUIItem>();
    Templates::Add<GrandSlamUI>();
    Templates::Add<CalendarUI>();
    Templates::Add<RecoverUI>();
    Templates::Add<SettingUI>();
    // Previews refer to their screens by strings such as "CalendarUI", which the compiler can't
    // check against the class names above.
    RegisterLobbyScreenPreviews();
    RegisterHomeScreenPreviews();
}
