// The days that a press of Next went by, counted on a calendar sheet. Then the walk through their results begins.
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
    std::shared_ptr<void> step_;  // whose days these are: what waits for its end waits for the calendar's
};
