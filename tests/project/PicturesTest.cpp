// Every picture that a table row names exists, in the folder where the screens look for it.
#include <gmock/gmock.h>

#include "LogLines.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfEnums.h"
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
#include "ui/common/IconUtil.h"

namespace {
template <class Row>
void Each(const std::function<void(const Row&)>& look) {
    for (const Row& row : ConfTable<Row>().GetList()) look(row);
}

TEST(Pictures, AreDrawnForEveryRowThatNamesOne) {
    LogLines log;
    const auto roots = Resources::Roots();
    Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
    Platform::StartHeadless();
    AutoLoadConf::LoadAll();
    using namespace IconUtil;

    Each<ConfResource>([](auto& row) { GetResIcon(row.Icon), GetItemBg(row.Tier); });
    Each<ConfGoods>([](auto& row) { GetGoodsIcon(row.Icon), GetItemBg(row.Tier); });
    Each<ConfShaftChip>([](auto& row) { GetResIcon(row.Icon), GetItemBg(row.Tier); });
    Each<ConfGolfBall>([](auto& row) {
        for (const char* prefix : {"", "white_", "green_"}) GetBallIcon(row.Id, prefix);
    });
    Each<ConfGolfShaftInfo>([](auto& row) {
        GetGolfShaftIconGold(row.Icon), GetGolfShaftIconWhite(row.Icon), GetGolfShaftIconBattle(row.Icon);
    });
    Each<ConfShop>([](auto& row) { GetShopDiamondIcon(row.Icon); });
    Each<ConfTriggerShop>([](auto& row) { GetShopDiamondIcon(row.Icon); });

    Each<ConfRoles>([](auto& row) { GetRoleIcon(row.Icon); });
    Each<ConfCountry>([](auto& row) {
        EXPECT_EQ(GetCountryIcon(row.Id)->name, Utility::SafeFormat("{0:000}", row.Id));
        if (row.Createsort > 0) GetCountrySelectIcon(row.Id);
    });
    Each<ConfTeam>([](auto& row) { GetNCAATeamIcon(row.Id); });
    Each<ConfHonor>([](auto& row) { GetHonorIcon(row.GainIcon); });
    Each<ConfCelebrityNpcType>([](auto& row) { GetCrossStarType(row.Id); });
    Each<ConfAchv>([](auto& row) { GetAchvIcon(row.Icon); });

    Each<ConfSpecialTrain>([](auto& row) { GetTrainSpecialIcon(row.Icon); });
    Each<ConfPersonalTrian>([](auto& row) { GetTrainPersonalIcon(row.Icon), GetTrainPersonalBg(row.IconBack); });
    Each<ConfTalent2>([](auto& row) { GetTalentIcon(row.Icon); });
    Each<ConfTalentGroup>([](auto& row) {
        GetTalentBall(row.Id), GetTalentDetailBg(row.Id);
        for (int shape = 1; shape <= 3; ++shape) GetTalentBigGridBg(row.Id, static_cast<TalentItemType>(shape));
    });

    Each<ConfMainMsg>([](auto& row) { GetMainMessageIcon(row.Icon); });
    Each<ConfGameEventUser>([](auto& row) { GetRandomChoseIcon(row.Pic); });
    Each<ConfCourse>([](auto& row) {
        GetCourseIcon(row.MapPic);
        for (const int hole : row.Bg.Array) GetStrokeHoleBg(std::to_string(hole), false);
    });
    Each<ConfMatch>([](auto& row) {
        if (row.MatchType < 5 && row.MatchType > 0) GetMainBtnIcon(row.Id);
        if (row.MatchType == 2 || row.MatchType == 4) GetGrandSlamChampionLogo(row.Id);
        if (row.MatchType == 2) GetGrandSlamMap(row.Id), GetChampionCup(row.Id);
        if (row.NextId > 0) GetPromoteRegLogo(row.Id);
    });

    Each<ConfPvpResource>([](auto& row) { GetPvpResIcon(row.Icon); });
    Each<ConfPvpGoods>([](auto& row) { GetPvpGoodsIcon(row.Icon); });
    Each<ConfPvpAchv>([](auto& row) { GetAchvIcon(row.Icon); });
    Each<ConfPvpMatch1vs1Npc>([](auto& row) { GetRoleIcon(row.Icon), GetCountryIcon(row.Country); });
    Each<ConfPvpBall>([](auto& row) { GetPvpBallIcon(row.Id, ""); });
    Each<ConfPvpClub>([](auto& row) { GetPvpBigShaftIcon(row.Id), GetLGClubIconWhite(row.Type); });
    Each<ConfPvpCourseMap>([](auto& row) { GetPvpMap(row.MapId), GetPvpMap("land/" + row.MapId); });
    Each<ConfPvpConquestCourseMap>([](auto& row) { GetPvpMap(row.MapId), GetPvpMap("land/" + row.MapId); });
    Each<ConfPvpConquestCourse>([](auto& row) {
        GetPvpCountryIcon(row.Country);
        GetLGConquestCourseHoleMap(row.Id), GetLGConquestCourseListMap(row.Id), GetLGConquestCourseMainMap(row.Id);
    });

    EXPECT_THAT(log.Take(), testing::IsEmpty());
    Resources::SetRoots(roots);
}
}  // namespace
