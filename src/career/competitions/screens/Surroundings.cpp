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
    const Vec2 size = RectTransform::Of(GetNode())->Size();
    const float scale = std::min(size.y / placeImage->Rect()->Height(), 1.0f);
    placeImage->Rect()->SetScale({scale, scale, 1});
    const float landscapeScale = std::max(scale, size.x / landscape->Width());  // always reaches both edges
    landscape->SetScale({landscapeScale, landscapeScale, 1});
}
