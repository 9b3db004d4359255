/*
 * Lights the passed holes and places the car among them. Show sets up the whole row, while MoveCar
 * repeats just the car's part as time passes. Both limit the passed holes to the length of the
 * row, so that the indexes stay valid.
 */
#include "league/screens/ConquestTrack.h"

#include <algorithm>
#include <cmath>

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "engine/canvas/Layout.h"

int ConquestTrack::PassedHoles(const ConquestProgress& progress) const {
    return std::clamp(progress.PassedHoles(), 0, Count());
}

void ConquestTrack::Show(const ConquestProgress& progress) {
    const int passedHoles = PassedHoles(progress);
    for (int i = 0; i < Count(); ++i) holeItems[i]->SetLight(i < passedHoles);
    Layout::RunNow(holeItems[0]->GetNode()->Parent());  // MoveCar needs the holes' final positions
    MoveCar(progress);
}

void ConquestTrack::MoveCar(const ConquestProgress& progress) {
    const Vec3 position = carImage->WorldPosition();
    carImage->SetWorldPosition({CarPositionX(progress), position.y, position.z});
}

float ConquestTrack::CarPositionX(const ConquestProgress& progress) {
    const auto holeX = [this](int hole) { return RectTransform::Of(holeItems[hole]->GetNode())->WorldPosition().x; };
    const int passedHoles = PassedHoles(progress);
    if (passedHoles == 0) return holeX(0);
    // Also keeps the line below from asking for a hole beyond the last.
    if (passedHoles == Count() || progress.IsConquered()) return holeX(Count() - 1);
    // With 3 holes passed and a progress of 0.25, the car is a quarter of the way from the third
    // hole to the fourth.
    return std::lerp(holeX(passedHoles - 1), holeX(passedHoles), TravelProgress(progress));
}

float ConquestTrack::TravelProgress(const ConquestProgress& progress) {
    std::string error;
    const float travelled = progress.TravelProgress(&error);
    if (error.empty()) {
        // Once progress is fine again, a return of the same error is logged anew.
        lastLoggedError_.clear();
        return travelled;
    }
    error += Utility::SafeFormat(" , courseId = {0} , hole = {1}", progress.course->Id, progress.PassedHoles());
    if (error != lastLoggedError_) GolfDebug::LogError(logPlace.Get(), " , ", error);
    lastLoggedError_ = std::move(error);
    return travelled;
}
