/*
 * Keeps, by name, how to open a screen for a picture and how long to wait before taking it.
 * Lookups go through FindOrDefault, so a screen without an entry gets null properties and 2
 * seconds. The file can also go through all registered screen classes, and create a golfer for
 * screens that show one.
 */
#include "ui/common/ScreenPreviews.h"

#include <map>

#include "data/conf/ConfPeopleEnums.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/scene/Classes.h"

namespace {
struct Preview {
    std::function<ScreenPropertiesPtr()> makeProperties = [] { return nullptr; };
    float seconds = 2;
};

std::map<std::string, Preview>& AllPreviews() {
    static std::map<std::string, Preview> previews;
    return previews;
}

// Doesn't insert unknown names, as operator[] would; otherwise Has and Names would report screens
// that were merely asked for.
const Preview& FindOrDefault(const std::string& name) {
    static const Preview defaultPreview;
    const auto found = AllPreviews().find(name);
    return found == AllPreviews().end() ? defaultPreview : found->second;
}
}  // namespace

void ScreenPreviews::Add(const std::string& name, std::function<ScreenPropertiesPtr()> makeProperties, float seconds) {
    // A second call with the same name replaces the first entry.
    AllPreviews()[name] = {std::move(makeProperties), seconds};
}

ScreenPropertiesPtr ScreenPreviews::MakeProperties(const std::string& name) {
    return FindOrDefault(name).makeProperties();
}
float ScreenPreviews::SecondsUntilPicture(const std::string& name) { return FindOrDefault(name).seconds; }
bool ScreenPreviews::Has(const std::string& name) { return AllPreviews().contains(name); }

std::vector<std::string> ScreenPreviews::Names() {
    std::vector<std::string> names;
    // The map keeps its keys sorted, so the names come out in alphabetical order.
    for (const auto& [name, preview] : AllPreviews()) names.push_back(name);
    return names;
}

void ScreenPreviews::ForEachScreen(
    const std::function<void(const std::string&, const IUIScreenController&)>& callback) {
    for (const std::string& name : Classes::Names()) {
        // The component lives only for this round of the loop, so the callback must not keep the
        // reference to the screen.
        const auto component = Classes::Make(name);
        if (const auto* screen = dynamic_cast<const IUIScreenController*>(component.get())) callback(name, *screen);
    }
}

void ScreenPreviews::CreateGolferIfMissing() {
    DataManager& data = DataManager::Instance();
    if (data.roleData) return;
    // SetDiamond needs game data. Existing data is kept, but its diamonds are overwritten.
    if (!data.gameData) data.gameData = std::make_shared<GameData>();
    data.gameData->SetDiamond(120);
    auto summary = std::make_shared<RoleMiniData>();
    summary->roleId = 1;
    summary->name = "Theo Marsh";
    summary->icon = "1";
    summary->age = 20;
    summary->style = ConfPlayStyleEnum::BALANCED;
    auto role = std::make_shared<RoleData>();
    role->money = 48200;
    data.AddRoleData(summary, role);
}
