// Shows new players around in a short chain of steps, once per account. Also remembers which welcomes to college and to
// the tiers have been shown (ResultPages.cpp).
#pragma once

#include <map>

#include "core/Singleton.h"
#include "facade/Guide.h"

// A step of the guide that a screen plays itself, once it is registered with RegGuideUI.
class UIGuideBase {
public:
    virtual ~UIGuideBase();  // unregisters itself
    virtual GameLogic::GuideType guideType() const = 0;
    virtual void PlayGuideStep() = 0;
};

namespace GameLogic {
class GuideManager : public Singleton<GuideManager>, public IGuideManager {
public:
    bool CheckTrigStarterGuide(GuideType guideType) override;  // starts this step if it is due; returns whether it did
    void FinishStarterGuide(GuideType guideType) override;     // also starts the next one if it is due
    void RegGuideUI(UIGuideBase* guideUI) override;
    void ForceTrigGuide(GuideType guideType) override;  // for developers: restarts the chain at this step
    bool IsTrigGuideFinished(GuideType guideType) override;
    void FinishTrigGuide(GuideType guideType) override;

    void ResumeStarterGuide();  // continues where the player left off; called after a golfer was selected or created
    bool IsGuideUIReged(GuideType guideType) const;
    bool IsGuideRunning() const { return runningGuide_ != GuideType::None; }
    GuideType NeedTrigStarterGuideType() const;  // None when the chain is over
    bool IsStarterGuideFinished() const;
    bool IsGuideFinished(GuideType guideType) const;
    void Unregister(const UIGuideBase* guideUI);

private:
    friend class Singleton<GuideManager>;
    GuideManager() = default;
    bool StartIfDue(GuideType guideType);
    void Start(GuideType guideType);

    std::map<GuideType, UIGuideBase*> guideScreens_;
    GuideType runningGuide_ = GuideType::None;
};
}  // namespace GameLogic

void RegisterGuideManager();  // adds it to GameLogic::TheManagers()
