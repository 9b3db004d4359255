#include "facade/NewFeatureManager.h"

#include <string>

#include "engine/base/Preferences.h"

namespace {
std::string Key(NewFeatureEnum feature) { return "new_" + std::string(EnumName(feature)); }
}  // namespace

void NewFeatureManager::NewFeatureTrigged(NewFeatureEnum feature) { Preferences::SetText(Key(feature), "1"); }
bool NewFeatureManager::IsFeatureTrigged(NewFeatureEnum feature) { return Preferences::GetText(Key(feature)) == "1"; }
