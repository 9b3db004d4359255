// What a press of the career's Next button does, apart from its looks: the checks, the career step, and the walk
// through its results (RoundController.h) or the screen that is shown instead. The home screen owns a NextButton and
// does for it what only a screen can do:
//     class MainUI : public APanelController<VOMainUIData>, public INextHome { NextButton next_{*this}; ... };
//     On(nextBtn, [this] { next_.OnClickNextBtn(Properties().MatchSchedule()); });
//     void Refresh() { if (next_.IsNexting()) return; ... }
#pragma once

#include <memory>

#include "core/Date.h"

class VOScheduleData;
enum class GameState : int;

class INextHome {
public:
    virtual ~INextHome() = default;
    // Makes the button bounce. With `withWipe`, the wipe into a round then grows from the button. Hold
    // CareerStep::Shown() until the wipe has ended.
    virtual void PlayNextButtonAnim(bool withWipe) = 0;
    virtual void SetNextEnabled(bool enabled) = 0;  // Next and the developers' Next
};

class NextButton {
public:
    explicit NextButton(INextHome& home) : home_(std::make_shared<INextHome*>(&home)) {}

    void OnClickNextBtn(const VOScheduleData& nextSchedule);       // ignored while a step is running
    void OnClickDebugNextBtn(const VOScheduleData& nextSchedule);  // plays and shows the days without saving
    // While this is true, the career belongs to the running step, and the home must not refresh.
    bool IsNexting() const { return isNexting_; }
    static bool IsNextHasBattle(const VOScheduleData& nextSchedule);

private:
    void Press(const VOScheduleData& nextSchedule, bool saves);
    void End();
    void Dispatch(GameState result);
    void ShowDays();
    void Enable();

    std::shared_ptr<INextHome*> home_;  // callbacks hold it weakly, as they may outlive the home
    bool isNexting_ = false;
    Date startDate_;
    double startTime_ = 0;  // seconds
};
