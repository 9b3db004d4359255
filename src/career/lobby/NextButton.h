// What a press of the career's Next does, without its looks: the gate, the career step, and which screen its result
// leads to. The home screen has one and lends it what only a screen can do:
//     class MainUI : public APanelController<VOMainUIData>, public INextHome { NextButton next_{*this}; ... };
//     On(nextBtn, [this] { next_.OnClickNextBtn(Properties().MatchSchedule()); });
//     void Refresh() { if (next_.IsNexting()) return; ... }
#pragma once

#include <memory>

#include "core/ActionEvent.h"
#include "core/Date.h"

class VOScheduleData;
enum class GameState : int;

class INextHome {
public:
    virtual ~INextHome() = default;
    // The button bounces; with `withWipe` the wipe into a round grows from it afterwards.
    virtual void PlayNextButtonAnim(bool withWipe) = 0;
    virtual bool IsPlayingBattleAnim() const = 0;   // a wipe that was closed early has ended, too
    virtual void SetNextEnabled(bool enabled) = 0;  // Next and the developers' Next
};

class NextButton {
public:
    explicit NextButton(INextHome& home) : home_(std::make_shared<INextHome*>(&home)) {}

    void OnClickNextBtn(const VOScheduleData& nextSchedule);       // a press while a step runs is dropped
    void OnClickDebugNextBtn(const VOScheduleData& nextSchedule);  // plays the days and their walk without saving
    bool IsNexting() const { return isNexting_; }  // the career belongs to the step: the home's refreshes skip
    static bool IsNextHasBattle(const VOScheduleData& nextSchedule);

private:
    void Press(const VOScheduleData& nextSchedule, bool saves);
    void OnUpdate();
    void Dispatch(GameState result);
    void ShowDays();
    void Enable();

    std::shared_ptr<INextHome*> home_;  // shared with the calendar, which may outlive the home
    bool isNexting_ = false;
    Date startDate_;
    double startTime_ = 0;  // seconds
    Listening polling_;
};
