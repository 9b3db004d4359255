// Registers the achievements page and its previews.
#include "career/progression/screens/AchvUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/template/Templates.h"
#include "ui/common/ScreenPreviews.h"

void RegisterAchievementScreens() {
    Classes::Add<AchvRewardScrollView>();
    Templates::Add<AchvPointRewardItem>();
    Templates::Add<AchvUI>();

    // Gives all triggers this value and claims every third achievement.
    const auto setAchievements = [](int value) {
        ScreenPreviews::CreateGolferIfMissing();
        AchievementData& data = FastLink::GameData().achievementData;
        // Starts from empty data, so that progress from a preview opened earlier does not leak
        // into this one.
        data = {};
        for (const ConfAchv& row : ConfTable<ConfAchv>().GetList()) {
            // Rows that share a trigger simply write the same value again.
            data.dataDic[row.TriggrId] = value;
            // Ids 3, 6, 9 and so on count as claimed, which leaves a mix of claimed and unclaimed
            // rows.
            if (row.Id % 3 == 0) data.pointGetDict[row.Id] = row.Points;
        }
    };
    // Captures the helper by value, since the callback outlives this function.
    ScreenPreviews::Add("AchvUI", [setAchievements] {
        setAchievements(20);
        FastLink::GameData().achievementData.pointRewardGetDic[1] = 50;
        return nullptr;
    });
    ScreenPreviews::Add("AchvUI:new", [] {
        ScreenPreviews::CreateGolferIfMissing();
        FastLink::GameData().achievementData = {};
        return nullptr;
    });
    ScreenPreviews::Add("AchvUI:rich", [setAchievements] {
        setAchievements(1'234'567'890);
        // Id 1 is not a multiple of 3, so the helper left it unclaimed; this adds a ten-digit
        // amount for it.
        FastLink::GameData().achievementData.pointGetDict[1] = 1'234'567'890;
        return nullptr;
    });
}
