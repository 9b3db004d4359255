#include "ui/common/ScreenPreviews.h"

#include <map>

#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/scene/Classes.h"

namespace {
struct Preview {
    std::function<ScreenPropertiesPtr()> maker = [] { return nullptr; };
    float seconds = 2;
};

std::map<std::string, Preview>& All() {
    static std::map<std::string, Preview> all;
    return all;
}

const Preview& Find(const std::string& name) {
    static const Preview none;
    const auto found = All().find(name);
    return found == All().end() ? none : found->second;
}
}  // namespace

void ScreenPreviews::Add(const std::string& name, std::function<ScreenPropertiesPtr()> maker, float seconds) {
    All()[name] = {std::move(maker), seconds};
}

ScreenPropertiesPtr ScreenPreviews::Make(const std::string& name) { return Find(name).maker(); }
float ScreenPreviews::Seconds(const std::string& name) { return Find(name).seconds; }
bool ScreenPreviews::Has(const std::string& name) { return All().contains(name); }

std::vector<std::string> ScreenPreviews::Names() {
    std::vector<std::string> names;
    for (const auto& [name, sample] : All()) names.push_back(name);
    return names;
}

void ScreenPreviews::ForEachScreen(const std::function<void(const std::string&, const IUIScreenController&)>& look) {
    for (const std::string& name : Classes::Names()) {
        const auto made = Classes::Make(name);
        if (const auto* screen = dynamic_cast<const IUIScreenController*>(made.get())) look(name, *screen);
    }
}

void ScreenPreviews::CreateGolferIfMissing() {
    DataManager& data = DataManager::Instance();
    if (data.roleData) return;
    if (!data.gameData) data.gameData = std::make_shared<GameData>();
    data.gameData->SetDiamond(120);
    auto summary = std::make_shared<RoleMiniData>();
    summary->roleId = 1;
    summary->name = "Theo Marsh";
    summary->icon = "1";
    summary->age = 20;
    summary->style = ConfPlayStyleEnum::BALANCED;
    auto full = std::make_shared<RoleData>();
    full->money = 48200;
    data.AddRoleData(summary, full);
}
