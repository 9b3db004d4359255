#include "league/screens/ConquestTrack.h"

#include <algorithm>
#include <cmath>

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "engine/canvas/Layout.h"

int ConquestTrack::Lit(const ConquestProgress& progress) const { return std::clamp(progress.Passed(), 0, Count()); }

void ConquestTrack::Show(const ConquestProgress& progress) {
    const int lit = Lit(progress);
    for (int i = 0; i < Count(); ++i) holeItems[i]->SetLight(i < lit);
    Layout::Now(holeItems[0]->GetNode()->Parent());  // MoveCar reads where the holes are
    MoveCar(progress);
}

void ConquestTrack::MoveCar(const ConquestProgress& progress) {
    const Vec3 now = carImage->Position();
    carImage->SetPosition({CarPlace(progress), now.y, now.z});
}

float ConquestTrack::CarPlace(const ConquestProgress& progress) {
    const auto place = [this](int hole) { return RectTransform::Of(holeItems[hole]->GetNode())->Position().x; };
    const int lit = Lit(progress);
    if (lit == 0) return place(0);
    if (lit == Count() || progress.Conquered()) return place(Count() - 1);
    return std::lerp(place(lit - 1), place(lit), TravelShare(progress));
}

float ConquestTrack::TravelShare(const ConquestProgress& progress) {
    std::string fault;
    const float share = progress.TravelShare(&fault);
    if (fault.empty()) {
        loggedFault_.clear();
        return share;
    }
    fault += Utility::SafeFormat(" , courseId = {0} , hole = {1}", progress.course->Id, progress.Passed());
    if (fault != loggedFault_) GolfDebug::LogError(logPlace.Get(), " , ", fault);
    loggedFault_ = std::move(fault);
    return share;
}
