// The guide for new players: GameLogic::Guide().
#pragma once

#include "engine/base/NamedEnum.h"
#include "facade/GameLogic.h"

class UIGuideBase;

namespace GameLogic {
// The steps below 9999 are the tutorial for new players; the others are notices that are shown once.
NAMED_ENUM(GuideType, None = 0, WelcomeWindow = 2001, GuideNextButton = 2002, FirstInCGLWelcome = 20011,
           FirstInTierAWelcome = 20021, FirstInTierBWelcome = 20031, FirstInTierSWelcome = 20041);

class IGuideManager {
public:
    virtual ~IGuideManager() = default;
    virtual bool CheckTrigStarterGuide(GuideType) { return false; }
    virtual void FinishStarterGuide(GuideType) {}
    virtual void RegGuideUI(UIGuideBase*) {}
    virtual void ForceTrigGuide(GuideType) {}
    virtual bool IsTrigGuideFinished(GuideType) { return false; }
    virtual void FinishTrigGuide(GuideType) {}
};
}  // namespace GameLogic
