/*
 * Fills the level introduction from the configuration row in its properties and closes on a click.
 */
#include "league/duel/screens/LG1VS1IntroUI.h"

#include "league/LGItemData.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

void LG1VS1IntroUI::OnPropertiesSet() {
    const ConfPvpMatch1vs1* const level = Properties().ConfMatch;
    // Without a level, the texts stay as they were.
    if (!level) return;
    const auto formatCount = [](std::int64_t count) { return "x" + std::to_string(count); };
    const auto reward = LGRewardUtil::StrToReward(level->UpReward);
    titleText->text = Utility::SafeFormat(UIUtil::Local("cs_lg_1vs1_intro_ui_reward_title_prefab"), level->Level);
    trophyText->text = formatCount(level->WinTrophy);
    coinText->text = formatCount(level->Cost);
    // The number of diamonds is the count of the parsed `UpReward`, or 0 if parsing yields no
    // reward.
    diamondText->text = formatCount(reward ? reward->count : 0);
}

void LG1VS1IntroUI::AddListeners() {
    On(closeBtn, [] {
        BuglyLogManager::LogButtonTrig("LG1VS1IntroUI", "OnClickCloseBtn");
        UIUtil::PlayClickAndHidePanel<LG1VS1IntroUI>();
    });
}
