/*
 * Writes values into small widgets: texts, stars, a wind icon and the marks of a duel. Each
 * SetData call overwrites what the last one showed. The course row alone keeps a copy of its data,
 * because its button needs the course later, when it is clicked.
 */
#include "career/competitions/screens/RoundWidgets.h"

#include <cstdlib>

#include "career/sim/RunAndLogMissingData.h"
#include "career/sim/Schedules.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

class CourseInfoUI;

// ── the course ──

void PlaceInfoItem::OnEnable() { detailBtn->onClick.Attach(this, &PlaceInfoItem::OnClickDetailBtn); }
void PlaceInfoItem::OnDisable() { detailBtn->onClick.Detach(this, &PlaceInfoItem::OnClickDetailBtn); }

void PlaceInfoItem::SetData(const PlaceInfoItemData& data) {
    data_ = data;
    dateItem->SetDate(data.time);
    SetPlaceInfor(data.PlaceName(), data.tempNum, data.windNum, data.difficultyStars,
                  static_cast<float>(data.windAngle));
    SetAudiences(data.audiences);
}

void PlaceInfoItem::SetPlaceInfor(const std::string& placeName, float temp, float wind, int stars, float windRot) {
    placeNameText->text = placeName;
    tempText->text = Utility::SafeFormat("{0:N1}℃", temp);
    windText->text = Utility::SafeFormat("{0:N1}M/S", wind);
    windIcon->Rect()->SetRotation(windRot);
    SetStar(stars);
}

void PlaceInfoItem::SetAudiences(int count) { audiencesText->text = std::to_string(count); }

void PlaceInfoItem::SetStar(int num) {
    // The count drops by one per child: with 3, the first three stars are on and the rest off.
    // Zero or less turns all of them off.
    for (Node* star : stars->Children()) star->SetActive(num-- > 0);
}

void PlaceInfoItem::OnClickDetailBtn() {
    UIUtil::PlayClick();
    // Without data, or with data that have no course, the click makes its sound but opens nothing.
    if (!data_ || !data_->course) return;
    UIController::Instance().ShowPanel<CourseInfoUI>(std::make_shared<CourseInfoUIProperties>(*data_->course));
}

void CourseStars::SetCount(int count) {
    for (const auto& star : starFgImageList) star->SetActive(count-- > 0);
}

void CourseCard::SetData(const MatchSchedule& tournament) {
    for (Text* const text : {courseNameText.Get(), windNumText.Get(), courseDetailText.Get()}) {
        if (text) text->text = std::string();  // stays empty when the table row is missing
    }
    // Both table rows are looked up before any text is set, so a missing one leaves all three
    // texts blank, not half filled.
    RunAndLogMissingData("CourseCard , event", tournament.scheduleId, [&] {
        const ConfCourse& course = Course(tournament);
        const ListInt& winds = Cfg(tournament).Winds;
        courseNameText->text = course.Name.Text();
        stars->SetCount(course.Difficulty);
        if (courseImage) courseImage->sprite = IconUtil::GetCourseIcon(course.MapPic);
        if (courseDetailText) courseDetailText->text = course.Description.Text();
        // Winds holds hundredths and needs two entries, the weaker first: 150 and 420 read
        // 1.5-4.2M/S.
        windNumText->text = Utility::SafeFormat("{0:F1}-{1:F1}M/S", winds[0] / 100.0, winds[1] / 100.0);
    });
}

void HoleItem::SetData(int holeNum, int holePar) {
    num->text = std::to_string(holeNum);
    par->text = std::to_string(holePar);
}

// ── a duel ──

void UpNumItem::SetData(int upNum) {
    // Exactly one of the three marks is on. The text drops the sign, as the mark already tells the
    // side: -2 lights red and reads 2UP.
    blueWin->SetActive(upNum > 0);
    redWin->SetActive(upNum < 0);
    halved->SetActive(upNum == 0);
    countText->text = upNum == 0 ? "" : Utility::SafeFormat("{0}UP", std::abs(upNum));
}
