// Shows a new player around: a short chain of steps, once an account, and the welcomes to each tier.
#pragma once

#include <map>

#include "core/Singleton.h"
#include "facade/GameLogic.h"

// A step that a screen plays itself. It must outlive its registration, or register again.
class UIGuideBase {
public:
    virtual ~UIGuideBase();  // takes itself off
    virtual GameLogic::GuideType guideType() const = 0;
    virtual void PlayGuideStep() = 0;
};

namespace GameLogic {
class GuideManager : public Singleton<GuideManager>, public IGuideManager {
public:
    bool CheckTrigStarterGuide(GuideType guideType) override;  // starts the step when it is the one due
    void FinishStarterGuide(GuideType guideType) override;     // the next one starts at once
    void RegGuideUI(UIGuideBase* guideUI) override;
    void ForceTrigGuide(GuideType guideType) override;  // for developers: the chain again, from this step
    bool IsTrigGuideFinished(GuideType guideType) override;
    void FinishTrigGuide(GuideType guideType) override;

    void ResumeStarterGuide();  // for a golfer who was chosen: it goes on where the game was left
    bool IsGuideUIReged(GuideType guideType) const;
    bool IsGuideRunning() const { return runningGuide_ != GuideType::None; }
    GuideType NeedTrigStarterGuideType() const;  // None when the chain is over
    bool IsStarterGuideFinished() const;
    bool IsGuideFinished(GuideType guideType) const;
    void Unregister(const UIGuideBase* guideUI);

private:
    friend class Singleton<GuideManager>;
    GuideManager() = default;
    bool StartWhenDue(GuideType guideType);
    void Start(GuideType guideType);

    std::map<GuideType, UIGuideBase*> guideUIDic_;
    GuideType runningGuide_ = GuideType::None;
};
}  // namespace GameLogic

void InstallGuides();  // into the career's facade
