// Hints about new features, each shown once on this device.
#pragma once

#include "core/Singleton.h"
#include "engine/base/NamedEnum.h"

NAMED_ENUM(NewFeatureEnum, TalentSystem = 0);

class NewFeatureManager : public Singleton<NewFeatureManager> {
public:
    void NewFeatureTrigged(NewFeatureEnum feature);
    bool IsFeatureTrigged(NewFeatureEnum feature);
};
