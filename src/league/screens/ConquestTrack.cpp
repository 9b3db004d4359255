#include "league/screens/ConquestTrack.h"

#include <algorithm>
#include <cmath>

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "engine/canvas/Layout.h"

int ConquestTrack::PassedHoles(const ConquestProgress& progress) const {
    return std::clamp(progress.Passed(), 0, Count());
}

void ConquestTrack::Show(const ConquestProgress& progress) {
    const int lit = PassedHoles(progress);
    for (int i = 0; i < Count(); ++i) holeItems[i]->SetLight(i < lit);
    Layout::Now(holeItems[0]->GetNode()->Parent());  // MoveCar needs the holes' final positions
    MoveCar(progress);
}

void ConquestTrack::MoveCar(const ConquestProgress& progress) {
    const Vec3 now = carImage->Position();
    carImage->SetPosition({CarPositionX(progress), now.y, now.z});
}

float ConquestTrack::CarPositionX(const ConquestProgress& progress) {
    const auto place = [this](int hole) { return RectTransform::Of(holeItems[hole]->GetNode())->Position().x; };
    const int lit = PassedHoles(progress);
    if (lit == 0) return place(0);
    if (lit == Count() || progress.Conquered()) return place(Count() - 1);
    return std::lerp(place(lit - 1), place(lit), TravelProgress(progress));
}

float ConquestTrack::TravelProgress(const ConquestProgress& progress) {
    std::string fault;
    const float share = progress.TravelProgress(&fault);
    if (fault.empty()) {
        loggedFault_.clear();
        return share;
    }
    fault += Utility::SafeFormat(" , courseId = {0} , hole = {1}", progress.course->Id, progress.Passed());
    if (fault != loggedFault_) GolfDebug::LogError(logPlace.Get(), " , ", fault);
    loggedFault_ = std::move(fault);
    return share;
}
