// Every picture that a table row names exists, in the folder where the screens look for it.
#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "LogCapture.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Resources.h"
#include "engine/sdl/Platform.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/GolfBallistics.h"
#include "league/play/HoleLand.h"
#include "ui/common/IconUtil.h"

namespace {
// Loads all tables and asks for the pictures of their rows with the same IconUtil functions that
// the screens use. Most results are dropped: a picture that cannot be found is expected to show up
// in the captured log, which must be empty at the end. For holes, CheckLand also compares the
// drawn land with the ground that the ball physics finds. Callers name the row type themselves,
// since it cannot be deduced from a lambda passed as a std::function.
template <class Row>
void ForEachRow(const std::function<void(const Row&)>& handle) {
    for (const Row& row : ConfTable<Row>().GetList()) handle(row);
}

// What players see at this place of the land behind the ball: water, sand, short grass (as GREEN) or long grass.
ConfPvpGroundTypeEnum VisibleGround(const HoleLand& land, Vec2 place) {
    // Counts the edges to the right of the place; an odd number means inside. All outlines share
    // one count, so an outline within another cuts a hole into it.
    const auto isIn = [place](const std::vector<HoleLand::Outline>& outlines) {
        bool isInside = false;
        for (const HoleLand::Outline& outline : outlines) {
            for (std::size_t i = 0; i < outline.size(); ++i) {
                const Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
                // The first condition is false for horizontal edges, so the division never gets a
                // zero. For an edge from (0, 0) to (4, 4) and the place (1, 2), the crossing is at
                // x = 2, to the right, and flips the result.
                if ((a.y > place.y) != (b.y > place.y) && place.x < a.x + (place.y - a.y) * (b.x - a.x) / (b.y - a.y))
                    isInside = !isInside;
            }
        }
        return isInside;
    };
    // Goes from the last area to the first, so that where areas overlap, the later one wins. With
    // 5 areas and longGrassAreas = 2, it visits 4, 3 and 2; the areas before that are not looked
    // at, and a place found in none of the others is long grass.
    for (std::size_t i = land.areas.size(); i-- > land.longGrassAreas;) {
        const HoleLand::Area& area = land.areas[i];
        if (!isIn(area.outlines) || (!area.clip.empty() && !isIn(area.clip))) continue;
        return area.kind == HoleLand::Kind::Water  ? ConfPvpGroundTypeEnum::WATER
               : area.kind == HoleLand::Kind::Sand ? ConfPvpGroundTypeEnum::SAND
                                                   : ConfPvpGroundTypeEnum::GREEN;
    }
    return ConfPvpGroundTypeEnum::LONG_GRASS;
}

float DistanceToEdge(Vec2 place, const HoleLand::Outline& outline) {
    // An outline without points returns this value, which fails the limit for the posts.
    float nearest = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vec2 side = outline[(i + 1) % outline.size()] - outline[i], way = place - outline[i];
        // Two equal points in a row make a side of length 0; the minimum avoids a division by
        // zero.
        const float length = std::max(std::hypot(side.x, side.y), 0.01f);
        // How far along the side the nearest point lies. For a side (10, 0) and a way (3, 4) it is
        // 0.3, and the distance is 4. For a way (13, 4), 1.3 is cut to 1, so the distance is
        // measured to the end of the side: 5.
        const float share = std::clamp((way.x * side.x + way.y * side.y) / (length * length), 0.0f, 1.0f);
        nearest = std::min(nearest, std::hypot(way.x - side.x * share, way.y - side.y * share));
    }
    return nearest;
}

// The land must show the grounds on which the ball rolls. Only the edge at the posts is compared: others are rounder.
void CheckLand(const std::string& mapId) {
    const auto text = Resources::Text("PvpLand/" + mapId);
    CourseMaps maps;
    const MapInfo* const map = maps.GetMapInfo(mapId);
    // Leaves only this function, so the remaining maps are still checked and the caller still
    // restores the roots.
    ASSERT_TRUE(text && map) << mapId;
    const HoleLand land = ReadHoleLand(*text);
    std::map<ConfPvpGroundTypeEnum, std::pair<int, int>> counts;  // places, and those that the land shows
    constexpr double kStep = 6;                                   // metres
    GolfBallistics ball;
    ball.InitGround(*map);
    // Pixels divided by pixels per metre: the loops walk over the map in metres.
    for (double x = 0; x < MapInfo::kPixelsX / map->pixelPerMeter; x += kStep) {
        for (double y = 0; y < MapInfo::kPixelsY / map->pixelPerMeter; y += kStep) {
            using enum ConfPvpGroundTypeEnum;
            const GroundInfo* const ground = ball.FindGround(x, y);
            // Long grass is also what VisibleGround returns when it finds nothing, so counting it
            // would prove little.
            if (!ground || ground->type == LONG_GRASS) continue;
            auto& [places, shown] = counts[ground->type];
            ++places;
            // The land has the two axes swapped, so y comes first. It does not tell fairway from
            // green, so both are expected as GREEN. A match adds 1.
            shown += VisibleGround(land, {static_cast<float>(y), static_cast<float>(x)}) ==
                     (ground->type == FAIRWAY ? GREEN : ground->type);
        }
    }
    // Without this, a map on which no ground was found would pass, as the loop below would have
    // nothing to compare.
    EXPECT_GE(counts.size(), 2u) << mapId;
    // Allows for edges drawn rounder than the real ones: of 40 places with sand, at least 32 must
    // look like sand.
    for (const auto& [ground, count] : counts)
        EXPECT_GE(count.second, 0.8 * count.first) << mapId << " " << EnumName(ground);
    // With fewer than three areas, at() throws and the test fails, instead of reading past the
    // end.
    const HoleLand::Outline& bounds = land.areas.at(2).outlines.back();
    for (const Vec2 post : land.posts) EXPECT_LT(DistanceToEdge(post, bounds), 0.5f) << mapId;
}

TEST(Pictures, ExistForAllTableRows) {
    LogCapture log;
    const auto roots = Resources::Roots();
    Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
    Platform::StartHeadless();
    AutoLoadConf::LoadAll();
    using namespace IconUtil;

    ForEachRow<ConfResource>([](auto& row) { GetResIcon(row.Icon), GetItemBg(row.Tier); });
    ForEachRow<ConfGoods>([](auto& row) { GetGoodsIcon(row.Icon), GetItemBg(row.Tier); });
    ForEachRow<ConfShaftChip>([](auto& row) { GetResIcon(row.Icon), GetItemBg(row.Tier); });
    ForEachRow<ConfGolfBall>([](auto& row) {
        for (const char* prefix : {"", "white_", "green_"}) GetBallIcon(row.Id, prefix);
    });
    ForEachRow<ConfGolfShaftInfo>([](auto& row) {
        GetGolfShaftIconGold(row.Icon), GetGolfShaftIconWhite(row.Icon), GetGolfShaftIconBattle(row.Icon);
    });
    ForEachRow<ConfShop>([](auto& row) { GetShopDiamondIcon(row.Icon); });
    ForEachRow<ConfTriggerShop>([](auto& row) { GetShopDiamondIcon(row.Icon); });

    ForEachRow<ConfRoles>([](auto& row) { GetRoleIcon(row.Icon), GetRetiringGolfer(row.Icon); });
    ForEachRow<ConfCountry>([](auto& row) {
        // The name is the id with at least three digits, such as "007" for 7. Comparing it also
        // catches a picture that exists but belongs to another country.
        EXPECT_EQ(GetCountryIcon(row.Id)->name, Utility::SafeFormat("{0:000}", static_cast<int>(row.Id)));
        if (row.Createsort > 0) GetCountrySelectIcon(row.Id);
    });
    ForEachRow<ConfTeam>([](auto& row) { GetNCAATeamIcon(row.Id); });
    ForEachRow<ConfHonor>([](auto& row) { GetHonorIcon(row.GainIcon); });
    ForEachRow<ConfCelebrityNpcType>([](auto& row) { GetCrossStarType(row.Id); });
    ForEachRow<ConfAchv>([](auto& row) { GetAchvIcon(row.Icon); });

    ForEachRow<ConfSpecialTrain>([](auto& row) { GetTrainSpecialIcon(row.Icon); });
    ForEachRow<ConfPersonalTrian>([](auto& row) { GetTrainPersonalIcon(row.Icon), GetTrainPersonalBg(row.IconBack); });
    ForEachRow<ConfTalent2>([](auto& row) { GetTalentIcon(row.Icon); });
    ForEachRow<ConfTalentGroup>([](auto& row) {
        GetTalentBall(row.Id), GetTalentDetailBg(row.Id);
        for (int shape = 1; shape <= 3; ++shape) GetTalentBigGridBg(row.Id, static_cast<TalentItemType>(shape));
    });

    ForEachRow<ConfMainMsg>([](auto& row) { GetMainMessageIcon(row.Icon); });
    ForEachRow<ConfGameEventUser>([](auto& row) { GetRandomChoseIcon(row.Pic); });
    ForEachRow<ConfCourse>([](auto& row) {
        GetCourseIcon(row.MapPic);
        for (const int hole : row.Bg.Array) GetStrokeHoleBg(std::to_string(hole), false);
    });
    ForEachRow<ConfMatch>([](auto& row) {
        using enum ConfMatchTypeEnum;
        // Relies on the order of the enum: a type inserted between TOUR and OTHER_MAJOR would need
        // a button picture, too.
        if (row.MatchType >= TOUR && row.MatchType <= OTHER_MAJOR) GetMainBtnIcon(row.Id);
        if (row.MatchType == SLAM || row.MatchType == OTHER_MAJOR) GetGrandSlamChampionLogo(row.Id);
        if (row.MatchType == SLAM) GetGrandSlamMap(row.Id), GetChampionCup(static_cast<int>(row.Id));
        // A zero NextId means that no match follows, so those rows need no logo.
        if (row.NextId != ConfMatchEnum{}) GetPromoteRegLogo(row.Id);
    });

    ForEachRow<ConfPvpResource>([](auto& row) { GetPvpResIcon(row.Icon); });
    ForEachRow<ConfPvpGoods>([](auto& row) { GetPvpGoodsIcon(row.Icon); });
    ForEachRow<ConfPvpAchv>([](auto& row) { GetAchvIcon(row.Icon); });
    ForEachRow<ConfPvpMatch1vs1Npc>([](auto& row) { GetRoleIcon(row.Icon), GetPvpCountryIcon(row.Country); });
    ForEachRow<ConfPvpBall>([](auto& row) { GetPvpBallIcon(row.Id, ""); });
    ForEachRow<ConfPvpClub>([](auto& row) { GetPvpBigShaftIcon(row.Id), GetLGClubIconWhite(row.Type); });
    // One generic lambda serves both tables of holes, because it uses nothing of a row but its
    // MapId.
    const auto getHolePictures = [](auto& row) {
        GetPvpMap(row.MapId), GetPvpMap("land/" + row.MapId);
        CheckLand(row.MapId);
    };
    ForEachRow<ConfPvpCourseMap>(getHolePictures);
    ForEachRow<ConfPvpConquestCourseMap>(getHolePictures);
    ForEachRow<ConfPvpConquestCourse>([](auto& row) {
        GetPvpCountryIcon(row.Country);
        GetLGConquestCourseHoleMap(row.Id), GetLGConquestCourseListMap(row.Id), GetLGConquestCourseMainMap(row.Id);
    });

    // The check for all the lookups above. It does not stop the test, so the roots are restored
    // even if pictures are missing.
    EXPECT_THAT(log.TakeLines(), testing::IsEmpty());
    Resources::SetRoots(roots);
}
}  // namespace
