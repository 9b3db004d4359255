/*
 * Plays one animation per showing: the sheet pops in, counts from the start date to the end date,
 * rests and fades out, then the callback runs and the screen hides itself. OnPropertiesSet takes a
 * hold on the career step before the animation starts, and OnDisable releases it, whether the
 * animation finished or was cut short.
 */
#include "career/lobby/screens/CalendarUI.h"

#include <cmath>

#include "core/AudioManager.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "engine/base/Log.h"
#include "engine/canvas/Motion.h"
#include "facade/CareerStep.h"
#include "ui/common/UIUtil.h"

void CalendarUI::OnPropertiesSet() {
    stepHold_ = CareerStep::DelayEndWhileHeld();
    AudioManager::Instance().PlaySound(SoundId::SCORE_TABLE_LIST);
    PlayCalendarAnim(Properties().startDate, Properties().endDate, Properties().callback);
}

void CalendarUI::OnDisable() {
    calendarSeq_.Kill();  // if the screen is closed early, the callback is not called
    stepHold_ = nullptr;
}

void CalendarUI::PlayCalendarAnim(Date startDate, Date endDate, std::function<void()> callback) {
    calendarSeq_.Kill();
    monthNames_ = Split(UIUtil::Local("cs_months_name"), "|");
    Node* const sheet = calendarRT->GetNode();
    Image* const image = sheet->Get<Image>();
    const std::vector<Text*> texts =
        sheet->GetAllInChildren<Text>(true);  // even hidden texts, because the last animation has hidden the sheet
    sheet->SetActive(true);
    calendarRT->SetScale({0.5f, 0.5f, 1});
    image->SetAlpha(0);
    // The previous run left the texts at alpha 0, so they are restored before the new one.
    for (Text* text : texts) text->SetAlpha(1);
    ShowDate(startDate);

    // The tween's two functions run after this method has returned, so they share the counter on
    // the heap.
    const auto daysPassed = std::make_shared<float>(0.0f);
    const auto totalDays = static_cast<float>((endDate - startDate).Days());
    const Tween count = Tweens::To(
        this, [daysPassed] { return *daysPassed; },
        [this, daysPassed, startDate](float day) {
            *daysPassed = day;
            // Only whole days count: at day = 2.9, a start on the 3rd shows the 5th.
            ShowDate(startDate.AddDays(static_cast<int>(std::floor(day))));
        },
        totalDays, 0.4f);
    calendarSeq_ = Tweens::NewSequence(this);
    // The sheet is in place at 0.66 s, the count ends at 1.06 s, the end date rests until 1.46 s,
    // and the fade is over at 1.96 s.
    calendarSeq_.Append(Motion::Scale(calendarRT, 1, 0.66f).SetEase(Ease::OutElastic))
        .Join(Motion::Alpha(image, 1, 0.66f))
        .Append(count.SetEase(Ease::Linear))
        .AppendCallback([this, endDate] { ShowDate(endDate); })
        .AppendInterval(0.4f)
        .Append(Motion::Scale(calendarRT, 2, 0.5f))
        .Join(Motion::Alpha(image, 0, 0.5f).SetEase(Ease::InOutQuint));
    // These fades join the last appended tween, the sheet's growth to 2, so they must be added
    // before the next Append call.
    for (Text* text : texts) calendarSeq_.Join(Motion::Alpha(text, 0, 0.5f).SetEase(Ease::InOutQuint));
    calendarSeq_.AppendCallback([sheet = Ref<Node>(sheet), callback = std::move(callback)] {
        sheet->SetActive(false);
        // Catches exceptions. Otherwise the empty screen would stay open.
        if (callback) RunAndLogErrors("what follows the calendar", callback);
        UIController::Instance().HidePanel<CalendarUI>();
    });
}

void CalendarUI::ShowDate(Date date) {
    const auto month = static_cast<std::size_t>(date.Month());
    // Months count from 1, so March reads index 2. If the translated list is too short, a text
    // with the month's number is used.
    monthText->text = month <= monthNames_.size() ? monthNames_[month - 1]
                                                  : Utility::SafeFormat(UIUtil::Local("cs_month"), date.Month());
    dayText->text = std::to_string(date.Day());
}
