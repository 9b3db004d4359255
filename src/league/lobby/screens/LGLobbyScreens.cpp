#include "league/lobby/screens/LGLobbyScreens.h"

#include "engine/template/Templates.h"
#include "league/LG.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/lobby/screens/LGNavigationUI.h"
#include "league/lobby/screens/LGSettingUI.h"
#include "ui/common/Samples.h"

void RegisterLGLobbyScreens() {
    Templates::Add<LGNavigationUI>();
    Templates::Add<LGMainWeekly>();
    Templates::Add<LGMainConquest>();
    Templates::Add<LGMainBirdie>();
    Templates::Add<LGMainModes>();
    Templates::Add<LGMainUI>();
    Classes::Add<LGSettingAvartaOSA>();
    Classes::Add<LGSettingCountryOSA>();
    Templates::Add<LGSettingAvartaItem>();
    Templates::Add<LGSettingCountryItem>();
    Templates::Add<LGSettingUI>();
}

namespace {
void FillRecords(const char* name, std::int64_t gold, int cups) {
    proto::UpdateData data;
    data.mutable_user()->set_gold(gold);
    data.mutable_user()->set_diamond(120);
    data.mutable_role()->set_name(name);
    data.mutable_role()->set_icon("2");
    data.mutable_role()->set_country(static_cast<int>(ConfCountryEnum::GB));
    data.mutable_role()->set_cup(cups);
    LG::Data().DoRefreshUpdateData(data);
}
}  // namespace

void RegisterLGLobbySamples() {
    Samples::Add("LGNavigationUI", [] {
        FillRecords("Theo Marsh", 48'200, 1284);
        return std::make_shared<LGNavigationUIProperties>();
    });
    Samples::Add("LGNavigationUI:wide", [] {
        FillRecords("WWWWWWWWWWWWWWWW", 1'234'567'890, 123'456);
        return std::make_shared<LGNavigationUIProperties>();
    });
    Samples::Add("LGSettingUI", []() -> ScreenPropertiesPtr {
        FillRecords("WWWWWWWWWWWWWWWW", 1'234'567'890, 123'456);
        return nullptr;
    });
}
