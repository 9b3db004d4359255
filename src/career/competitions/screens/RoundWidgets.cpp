#include "career/competitions/screens/RoundWidgets.h"

#include <cstdlib>

#include "core/Utility.h"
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
    for (Node* star : stars->Children()) star->SetActive(num-- > 0);
}

void PlaceInfoItem::OnClickDetailBtn() {
    UIUtil::PlayClick();
    if (!data_ || !data_->course) return;
    UIController::Instance().ShowPanel<CourseInfoUI>(std::make_shared<CourseInfoUIProperties>(*data_->course));
}

void HoleItem::SetData(int holeNum, int holePar) {
    num->text = std::to_string(holeNum);
    par->text = std::to_string(holePar);
}

// ── a duel ──

void UpNumItem::SetData(int upNum) {
    blueWin->SetActive(upNum > 0);
    redWin->SetActive(upNum < 0);
    halved->SetActive(upNum == 0);
    countText->text = upNum == 0 ? "" : Utility::SafeFormat("{0}UP", std::abs(upNum));
}
