/*
 * Keeps one preference text per feature: "1" means its hint was triggered, and anything else
 * counts as not yet triggered.
 */
#include "facade/NewFeatureManager.h"

#include <string>

#include "engine/base/Preferences.h"

namespace {
std::string FeatureKey(NewFeatureEnum feature) { return "new_" + std::string(EnumName(feature)); }
}  // namespace

void NewFeatureManager::NewFeatureTrigged(NewFeatureEnum feature) { Preferences::SetText(FeatureKey(feature), "1"); }
bool NewFeatureManager::IsFeatureTrigged(NewFeatureEnum feature) {
    return Preferences::GetText(FeatureKey(feature)) == "1";
}
