/*
 * Registers the lobby's screens, cards, lists and row items, and adds previews that open some of
 * the screens with sample data. A preview pairs a name with a function that makes the screen's
 * properties. Several of these functions also write a sample player into LG::Data() through
 * FillPlayerRecords. That state is shared, so a preview sees what was written last unless it fills
 * the records itself.
 */
#include "league/lobby/screens/LGLobbyScreens.h"

#include "data/conf/ConfPeopleEnums.h"
#include "engine/template/Templates.h"
#include "league/LG.h"
#include "league/lobby/screens/LGCupRankWindow.h"
#include "league/lobby/screens/LGDailyRewardUI.h"
#include "league/lobby/screens/LGMainUI.h"
#include "league/lobby/screens/LGNavigationUI.h"
#include "league/lobby/screens/LGSettingUI.h"
#include "league/screens/LGNpcUI.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/UIUtil.h"

// The list classes, whose names end in OSA, go through Classes, and everything else through
// Templates. A new list with its own row type gets one entry of each kind, as LGMainRankOSA and
// LGMainRankItem have.
void RegisterLGLobbyScreens() {
    Templates::Add<LGNavigationUI>();
    Templates::Add<WeeklyLobbyCard>();
    Templates::Add<ConquestLobbyCard>();
    Templates::Add<BirdieLobbyCard>();
    Templates::Add<SoloGameLobbyCards>();
    Templates::Add<LGMainUI>();
    Classes::Add<LGMainMatchOSA>();
    Templates::Add<MainMatchItem>();
    Classes::Add<LGMainRankOSA>();
    Classes::Add<LGConquestCourseRankOSA>();
    Classes::Add<LGBirdieMatchRankOSA>();
    Classes::Add<LGCupRankWindowOSA>();
    Templates::Add<LGMainRankItem>();
    Templates::Add<LGConquestCourseMatchRankUIItem>();
    Templates::Add<LGMainBirdieMatchRankItem>();
    Templates::Add<LGCupRankWindowItem>();
    Templates::Add<LGMainRankBox>();
    Templates::Add<LGCupRankWindow>();
    Templates::Add<LGDailyRewardUI>();
    Templates::Add<LGCoinFlyItem>();
    Templates::Add<LGMainCoins>();
    Classes::Add<LGSettingAvartaOSA>();
    Classes::Add<LGSettingCountryOSA>();
    Templates::Add<LGSettingAvartaItem>();
    Templates::Add<LGSettingCountryItem>();
    Templates::Add<LGSettingUI>();
    RegisterLGLobbyScreenPreviews();
}

namespace {
// Serves screens that read the player from LG::Data() and not from their properties. `level` also
// sets the number of match records: level 6 makes six, with match IDs 600001 to 600006.
void FillPlayerRecords(const char* name, std::int64_t gold, int cups, int level) {
    proto::UpdateData data;
    data.mutable_user()->set_gold(gold);
    data.mutable_user()->set_diamond(120);
    data.mutable_role()->set_name(name);
    data.mutable_role()->set_icon("2");
    data.mutable_role()->set_country(static_cast<int>(ConfCountryEnum::GB));
    data.mutable_role()->set_cup(cups);
    data.mutable_role()->set_level(level);
    // The preview "LGNavigationUI:guide" sets this back to 0 afterwards.
    data.mutable_role()->set_guidebattle(1);
    LG::Data().DoRefreshUpdateData(data);
    proto::UpdateListData lists;
    for (int matchLevel = 1; matchLevel <= level; ++matchLevel) {
        auto* const record = lists.add_rolematch1v1();
        record->set_id(matchLevel);
        record->set_matchid(600000 + matchLevel);
        // Integer division: 1284 cups put 256 into each record.
        record->set_cup(cups / 5);
        // All but the last two records get 1. At level 6 those are records 1 to 4, while 5 and 6
        // get 0; at level 1 or 2 every record gets 0.
        record->set_reward(matchLevel < level - 1 ? 1 : 0);
    }
    LG::Data().DoRefreshUpdateListData(lists);
}
}  // namespace

void RegisterLGLobbyScreenPreviews() {
    ScreenPreviews::Add("LGNpcUI", [] { return std::make_shared<LGNpcUIProperties>(UIUtil::Local("cs_lg_guide1")); });
    ScreenPreviews::Add("LGNavigationUI", [] {
        FillPlayerRecords("Theo Marsh", 48'200, 1284, 6);
        return std::make_shared<LGNavigationUIProperties>();
    });
    // Wide letters and long numbers show whether the texts still fit.
    ScreenPreviews::Add("LGNavigationUI:wide", [] {
        FillPlayerRecords("WWWWWWWWWWWWWWWW", 1'234'567'890, 123'456, 9);
        return std::make_shared<LGNavigationUIProperties>();
    });
    ScreenPreviews::Add("LGNavigationUI:guide", [] {
        FillPlayerRecords("Golfer 1", 300, 0, 1);
        proto::UpdateData newPlayer;
        newPlayer.mutable_role()->set_guidebattle(0);
        // Must follow FillPlayerRecords, which sets guidebattle to 1.
        LG::Data().DoRefreshUpdateData(newPlayer);
        return std::make_shared<LGNavigationUIProperties>();
    });
    ScreenPreviews::Add("LGDailyRewardUI", [] {
        return std::make_shared<LGDailyRewardUIProperties>(
            LGRewardUtil::StrToRewardList("1:1:1234567890|2:303001:15|1:2:100"),
            LGRewardUtil::StrToRewardList("2:300003:1|4:300002:3"));
    });
    ScreenPreviews::Add("LGCupRankWindow", [] {
        const auto properties = std::make_shared<LGCupRankWindowProperties>();
        // The 0 marks the place of the gap row between the top ranks and those around the player.
        for (const int rank : {1, 2, 3, 4, 49, 50, 0, 1200, 1201}) {
            auto row = std::make_shared<LGMainRankData>();
            if (rank == 0) {
                // The gap is the difference of the ranks beside it, 1200 - 50 = 1150, as
                // LGMainRankBox::MakeCupFiller computes it.
                row->rankChangeNum = 1150;
            } else {
                row->rankData.set_rank(rank);
                row->rankData.mutable_role()->set_name(rank % 2 ? "WWWWWWWWWWWWWWWW" : "Theo Marsh");
                // Cups fall as the rank number grows: rank 4 has 4996 and rank 1200 has 3800. Rank
                // 1 gets a very long number instead.
                row->rankData.mutable_role()->set_cup(rank == 1 ? 1'234'567'890 : 5000 - rank);
                row->rankData.mutable_role()->set_uid(rank);
            }
            properties->lGMainRankDataList.push_back(std::move(row));
        }
        return properties;
    });
    ScreenPreviews::Add("LGSettingUI", []() -> ScreenPropertiesPtr {
        FillPlayerRecords("WWWWWWWWWWWWWWWW", 1'234'567'890, 123'456, 9);
        // This screen gets no properties here; the player records written above are its sample
        // data.
        return nullptr;
    });
}
