// A calendar sheet that counts the days of a career step. Then the result pages follow (RoundController.h).
#pragma once

#include "career/lobby/LobbyData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

class CalendarUI final : public APanelController<CalendarUIProperties> {
public:
    Field<RectTransform> calendarRT{this, "calendarRT"};  // the sheet: an image with texts as its children
    Field<Text> monthText{this, "monthText"}, dayText{this, "dayText"};

    void OnPropertiesSet() override;
    void OnDisable() override;

private:
    void PlayCalendarAnim(Date startDate, Date endDate, std::function<void()> callback);
    void ShowDate(Date date);

    std::vector<std::string> monthNames_;
    Sequence calendarSeq_;
    // While this is set, the career step is still being shown, so work that waits in CareerStep::RunWhenIdle only
    // starts after the calendar.
    std::shared_ptr<void> stepHold_;
};
