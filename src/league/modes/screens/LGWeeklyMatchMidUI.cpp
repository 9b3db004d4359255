/*
 * Shows the scorecard between two holes with a countdown in seconds. It only displays the time:
 * nothing here closes the screen when the countdown ends.
 */
#include "league/modes/screens/LGWeeklyMatchMidUI.h"

#include <proto/proto_match_weekly.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "ui/common/UIUtil.h"

void LGWeeklyMatchMidUI::OnPropertiesSet() {
    scorecard->SetData(*Properties().Notify);
    leftTime_ = LGWeeklyMatchMidUIProperties::kScorecardSeconds;
    RefreshLeftTime();
}

void LGWeeklyMatchMidUI::AddListeners() {
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshLeftTime(); });
}

// The countdown stops at 1, because the screen may stay a little longer.
void LGWeeklyMatchMidUI::RefreshLeftTime() {
    // The text is set before the value is lowered, so the full time is seen first. From 3, the
    // calls show 3, 2, 1 and then 1 again.
    leftTimeText->text = Utility::SafeFormat(UIUtil::Local("cs_weekly_match_mid_left_time"), leftTime_);
    leftTime_ = std::max(leftTime_ - 1, 1);
}
