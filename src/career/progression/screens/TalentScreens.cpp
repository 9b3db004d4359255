// Registers the talent screens and their previews.
#include <algorithm>

#include "career/progression/screens/ProgressionScreens.h"
#include "career/progression/screens/TalentGroupBar.h"
#include "career/progression/screens/TalentGroupUI.h"
#include "career/progression/screens/TalentPad.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/template/Templates.h"
#include "facade/Belongings.h"
#include "facade/RewardUtil.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Makes a professional who has unlocked the first `count` talents.
void MakeGolferWithTalents(int count) {
    // The golfer has to be in place first, because the lines below write straight into the role
    // data.
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_B;
    RoleData& golfer = FastLink::RoleData();
    golfer.money = 1'234'567'890;
    GameLogic::Item().AddItem(RewardUtil::StrToRewardList("1:201:100000000"), ItemChangeReason::DevelopAdd, false);
    std::vector<const ConfTalent2*> talents = GameLogic::TalentMgr().GetAllConfTalent();
    // The order of GridIndex decides which talents count as the first ones. The sort works on a
    // local vector, so the manager's own order isn't touched.
    std::ranges::sort(talents, {}, &ConfTalent2::GridIndex);
    for (const ConfTalent2* talent : talents) {
        // With 18, the first 18 passes see 18 down to 1 and unlock a talent; later passes see 0 or
        // less and do nothing. If the table has fewer rows than `count`, all of them are unlocked.
        if (count-- > 0) GameLogic::TalentMgr().UnlockTalent(talent->Id);
    }
}
}  // namespace

void RegisterTalentScreens() {
    Classes::Add<TalentOSA>();
    Templates::Add<TalentPad>();
    Templates::Add<TalentItem>();
    Templates::Add<TalentSubItem>();
    Templates::Add<TalentGroupBar>();
    Templates::Add<TalentUIGroupItem>();
    Templates::Add<TalentUIUpgradePanel>();
    Templates::Add<TalentGroupUI>();
    Templates::Add<TalentGroupUpgradeItem>();

    ScreenPreviews::Add("TalentGroupUI", [] {
        // The talents are unlocked before the group is fetched, so the preview's group is read
        // from a golfer who already has them.
        MakeGolferWithTalents(18);
        return std::make_shared<TalentGroupUIProperties>(GameLogic::TalentMgr().GetTalentGroupByIndex(1));
    });
}
