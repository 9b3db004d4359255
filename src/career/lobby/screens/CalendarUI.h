// On a calendar sheet, counts the days that a career step has played. Then the walk through their results begins
// (RoundController.h).
#pragma once

#include "career/lobby/LobbyData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

class CalendarUI final : public APanelController<CalendarUIProperties> {
public:
    Field<RectTransform> calendarRT{this, "calendarRT"};  // the sheet: an image, texts below it
    Field<Text> monthText{this, "monthText"}, dayText{this, "dayText"};

    void OnPropertiesSet() override;
    void OnDisable() override;

private:
    void PlayCalendarAnim(Date startDate, Date endDate, std::function<void()> callback);
    void ShowDate(Date date);

    std::vector<std::string> monthNames_;
    Sequence calendarSeq_;
    // Keeps the career step shown: work that waits in CareerStep::WhenIdle starts only after the calendar.
    std::shared_ptr<void> step_;
};
