#include "career/competitions/screens/Surroundings.h"

#include <algorithm>

#include "data/save/FastLink.h"
#include "ui/common/IconUtil.h"

void Surroundings::Show(GolferPlace place) {
    place_ = place;
    constexpr const char* kSeasons[] = {"winter", "spring", "summer", "autumn"};
    constexpr const char* kPlaces[] = {"college", "house", "course"};
    const int season = FastLink::Today().Month() % 12 / 3;
    for (const auto& image : landscapeImages) image->sprite = IconUtil::GetSurroundings(kSeasons[season]);
    const std::string snow = season == 0 ? "Snow" : "";
    placeImage->sprite = IconUtil::GetSurroundings(kPlaces[static_cast<int>(place)] + snow);
}

void Surroundings::OnLateFrame() {
    const float scale = std::min(RectTransform::Of(GetNode())->Height() / placeImage->Rect()->Height(), 1.0f);
    if (scenery->Scale().x != scale) scenery->SetScale({scale, scale, 1});
}
