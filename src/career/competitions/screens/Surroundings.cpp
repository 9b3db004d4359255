/*
 * Picks the pictures for a place and a season, decides which garden ornaments are out, and fits it
 * all to the room there is. Show does the choosing and runs again whenever the component is
 * enabled, so the season and the honours are read afresh. The scaling is separate and follows the
 * current size in every late frame.
 */
#include "career/competitions/screens/Surroundings.h"

#include <algorithm>
#include <initializer_list>

#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/IconUtil.h"

namespace {
const char* HomePicture(ConfMatchEnum tier) {
    // Tiers without a case of their own share the villa.
    switch (tier) {
        case ConfMatchEnum::CGL: return "college";
        case ConfMatchEnum::Tier_B: return "caravan";
        case ConfMatchEnum::Tier_A: return "house";
        default: return "villa";
    }
}

// How many of these honours the golfer has won at least once.
int CountHonours(std::initializer_list<ConfHonorEnum> honours) {
    const auto& timesWon = FastLink::RoleData().honorData.dataDic;
    return static_cast<int>(
        std::ranges::count_if(honours, [&](auto honour) { return timesWon.Get(static_cast<int>(honour)) > 0; }));
}
}  // namespace

void Surroundings::Show(GolferPlace place) {
    // Remembered for OnEnable, which shows the same place again.
    place_ = place;
    const bool isAtHome = place == GolferPlace::Home;
    const ConfMatchEnum tier = FastLink::RoleMiniData().matchId;
    constexpr const char* kSeasons[] = {"winter", "spring", "summer", "autumn"};
    // The remainder moves December to the front: 12 gives 0, winter, as do January and February;
    // March gives 1 and November 3.
    const int season = FastLink::Today().Month() % 12 / 3;
    for (const auto& image : landscapeImages) image->sprite = IconUtil::GetSurroundings(kSeasons[season]);
    const std::string picture = isAtHome ? HomePicture(tier) : "course";
    // Winter has its own picture of each place, such as courseSnow; the other three seasons share
    // one.
    placeImage->sprite = IconUtil::GetSurroundings(picture + (season == 0 ? "Snow" : ""));
    ShowGarden(isAtHome && tier != ConfMatchEnum::CGL);
}

void Surroundings::ShowGarden(bool isVisible) {
    using enum ConfHonorEnum;
    const RoleMiniData& golfer = FastLink::RoleMiniData();
    // Each row lights its first `count` images. At 37 the golfer has (37 - 25) / 5 = 2 gnomes;
    // below 30 the result is 0 or negative, which shows none. A count above the number of images
    // simply lights them all.
    const struct {
        const FieldList<Node>& images;
        int count;
    } rows[] = {
        {gnomes, (golfer.age - 25) / 5},  // the first at 30, the fifth for the last season
        {cup, CountHonours({PROFESSIONAL_CHAMPION})},
        {bunting, CountHonours({CHAMPION_MATCH_B, CHAMPION_MATCH_A, CHAMPION_MATCH_S})},
        {geese, CountHonours({CHAMPOIN_US_MASTERS, CHAMPOIN_US_OPEN, CHAMPOIN_UK_OPEN, CHAMPOIN_BGA})},
        {statue, CountHonours({HOF_PLAYER})},
        {deckchair, golfer.isRetire},
    };
    for (const auto& row : rows) {
        for (int i = 0; i < row.images.Count(); ++i) row.images[i]->SetActive(isVisible && i < row.count);
    }
}

void Surroundings::OnLateFrame() {
    const Vec2 size = RectTransform::Of(GetNode())->Size();
    // Shrinks but never enlarges: a place 800 high gets 0.75 in a room of 600, and stays at 1 in a
    // room of 1000.
    const float scale = std::min(size.y / place->Height(), 1.0f);
    place->SetScale({scale, scale, 1});
    // Follows the scale of the place unless that leaves gaps at the sides: at 0.75, a landscape
    // 1000 wide in a room of 900 is raised to 0.9.
    const float landscapeScale = std::max(scale, size.x / landscape->Width());  // always reaches both edges
    landscape->SetScale({landscapeScale, landscapeScale, 1});
}
