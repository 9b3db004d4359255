// What a press of the career's Next button does, apart from its looks: the checks, the career step, and the result
// pages (RoundController.h) or the screen that is shown instead. The home page owns a NextButton and implements
// INextButtonHost, with which the NextButton animates and disables the button on the screen:
//     class MainUI : public APanelController<VOMainUIData>, public INextButtonHost { NextButton next_{*this}; ... };
//     On(nextBtn, [this] { next_.OnClickNextBtn(Properties().MatchSchedule()); });
//     void Refresh() { if (next_.IsStepRunning()) return; ... }
#pragma once

#include <memory>

#include "core/Date.h"
#include "facade/Seasons.h"

class VOScheduleData;
enum class GameState : int;

class INextButtonHost {
public:
    virtual ~INextButtonHost() = default;
    // Makes the button bounce. With `withWipe`, the transition into a round then grows from the button. Keep the
    // pointer from CareerStep::DelayEndWhileHeld() until the transition has ended.
    virtual void PlayNextButtonAnim(bool withWipe) = 0;
    virtual void SetNextButtonEnabled(bool enabled) = 0;  // for Next and the developers' Next
};

class NextButton {
public:
    explicit NextButton(INextButtonHost& home) : home_(std::make_shared<INextButtonHost*>(&home)) {}

    void OnClickNextBtn(const VOScheduleData& nextSchedule);       // ignored while a step is running
    void OnClickDebugNextBtn(const VOScheduleData& nextSchedule);  // does the same without saving
    // While this is true, the career belongs to the running step, and the home page must not refresh.
    bool IsStepRunning() const { return isNexting_; }
    static bool IsNextHasBattle(const VOScheduleData& nextSchedule);

private:
    void HandlePress(const VOScheduleData& nextSchedule, bool withSaving);
    void End();
    void ShowStepResult(GameState result);
    void ShowCalendarAndResults();
    void EnableNextAndSaving();

    std::shared_ptr<INextButtonHost*> home_;  // callbacks hold it weakly, as they may outlive the home page
    bool isNexting_ = false;
    Date startDate_;
    double startTime_ = 0;  // seconds
};
