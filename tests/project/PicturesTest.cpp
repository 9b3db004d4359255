// Every picture that a table row names exists, in the folder where the screens look for it.
#include <gmock/gmock.h>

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
#include "ui/common/IconUtil.h"

namespace {
template <class Row>
void ForEachRow(const std::function<void(const Row&)>& handle) {
    for (const Row& row : ConfTable<Row>().GetList()) handle(row);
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

    ForEachRow<ConfRoles>([](auto& row) { GetRoleIcon(row.Icon); });
    ForEachRow<ConfCountry>([](auto& row) {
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
        if (row.MatchType >= TOUR && row.MatchType <= OTHER_MAJOR) GetMainBtnIcon(row.Id);
        if (row.MatchType == SLAM || row.MatchType == OTHER_MAJOR) GetGrandSlamChampionLogo(row.Id);
        if (row.MatchType == SLAM) GetGrandSlamMap(row.Id), GetChampionCup(static_cast<int>(row.Id));
        if (row.NextId != ConfMatchEnum{}) GetPromoteRegLogo(row.Id);
    });

    ForEachRow<ConfPvpResource>([](auto& row) { GetPvpResIcon(row.Icon); });
    ForEachRow<ConfPvpGoods>([](auto& row) { GetPvpGoodsIcon(row.Icon); });
    ForEachRow<ConfPvpAchv>([](auto& row) { GetAchvIcon(row.Icon); });
    ForEachRow<ConfPvpMatch1vs1Npc>([](auto& row) { GetRoleIcon(row.Icon), GetPvpCountryIcon(row.Country); });
    ForEachRow<ConfPvpBall>([](auto& row) { GetPvpBallIcon(row.Id, ""); });
    ForEachRow<ConfPvpClub>([](auto& row) { GetPvpBigShaftIcon(row.Id), GetLGClubIconWhite(row.Type); });
    const auto getHolePictures = [](auto& row) {
        GetPvpMap(row.MapId), GetPvpMap("land/" + row.MapId), GetPvpView(row.MapId);
        EXPECT_TRUE(Resources::Text("PvpLand/" + row.MapId)) << row.MapId;
    };
    ForEachRow<ConfPvpCourseMap>(getHolePictures);
    ForEachRow<ConfPvpConquestCourseMap>(getHolePictures);
    ForEachRow<ConfPvpConquestCourse>([](auto& row) {
        GetPvpCountryIcon(row.Country);
        GetLGConquestCourseHoleMap(row.Id), GetLGConquestCourseListMap(row.Id), GetLGConquestCourseMainMap(row.Id);
    });

    EXPECT_THAT(log.TakeLines(), testing::IsEmpty());
    Resources::SetRoots(roots);
}
}  // namespace
