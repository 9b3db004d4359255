/*
 * Counts down the cooldown for the golfer's current age and lets the player end it early by video
 * or diamonds. OnPropertiesSet loads the table row and the end time; IsReady is true only when
 * both are there, and the display, the tick and the buttons check it first. A tick each second
 * updates the text and price and hides the panel when time is up.
 */
#include "career/flow/screens/MatchCdUI.h"

#include "career/flow/screens/MatchCdListUI.h"
#include "core/ActionManager.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/AdManager.h"
#include "facade/Belongings.h"
#include "facade/Seasons.h"
#include "ui/common/UIUtil.h"

namespace {
// A CanClear of 0 means the video button; 1 or more means the diamond button.
bool IsEndedByVideo(const ConfMatchCD& row) { return row.CanClear < 1; }
}  // namespace

void MatchCdUI::OnPropertiesSet() {
    const int age = FastLink::RoleMiniData().age;
    cdEndTime_ = DateTime();  // the old value may belong to another golfer
    config_ = ConfTable<ConfMatchCD>().GetByID(age);
    if (!config_) return GolfDebug::LogError("ConfMatchCD not found, age = ", age);
    if (const DateTime* endTime = FastLink::RoleData().cdTime.Find(age)) {
        // Without an entry the end time stays at its default, which IsReady takes as no cooldown.
        cdEndTime_ = *endTime;
    } else {
        GolfDebug::LogError("cdTime not found, age = ", age);
    }
}

void MatchCdUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<MatchCdUI>);
    On(cdListBtn, [] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<MatchCdListUI>();
    });
    On(diamondBtn, [this] { EndCooldown(false); });
    adBtn->InitCallback(VideoId::MATCH_CD, [this] { EndCooldown(true); });
    On(ActionManager::Update::OnSecondUpdate, [this] { TimeProgressSec(); });
}

// The video button got its callback through InitCallback and not through On, so it is released
// here explicitly.
void MatchCdUI::RemoveListeners() { adBtn->RemoveListener(); }

void MatchCdUI::AfterActive() {
    const bool hasCooldown = IsReady();
    adBtn->GetNode()->SetActive(hasCooldown && IsEndedByVideo(*config_));
    diamondBtn->GetNode()->SetActive(hasCooldown && !IsEndedByVideo(*config_));
    // Cleared first, so that an old countdown doesn't remain when there is no cooldown to show.
    desc->text = "";
    if (!hasCooldown) return;
    RefreshCost();
    ShowRemainingTime();
}

void MatchCdUI::TimeProgressSec() {
    if (!IsReady()) return;
    // The panel closes once less than one whole second is left, so neither zero nor a negative
    // time is shown by a tick.
    if (RemainingSeconds() < 1) return UIController::Instance().HidePanel<MatchCdUI>();
    ShowRemainingTime();
    RefreshCost();
}

std::int64_t MatchCdUI::RemainingSeconds() const { return (cdEndTime_ - TimeUtils::UTCNowByStartup()).WholeSeconds(); }

void MatchCdUI::ShowRemainingTime() {
    desc->text = Utility::SafeFormat(UIUtil::Local("cs_season_cdtime"), TimeUtils::GetTimeString(RemainingSeconds()));
}

void MatchCdUI::RefreshCost() {
    const std::string price = GameLogic::MatchCd().GetMatchCdDiamondCost();
    // The price travels as an encoded string. It is decoded just for display, while the diamond
    // check receives it unchanged.
    diamondNum->text = "-" + std::to_string(DecodeUtilExtension::Decode(price));
    diamondNum->color = GameLogic::Item().CheckDiamondEnough(price) ? normal : red;
}

void MatchCdUI::EndCooldown(bool isAd) {
    if (!IsReady()) {
        if (isAd) GolfDebug::LogError("cdTime not found, age = ", FastLink::RoleMiniData().age);
        return;
    }
    UIUtil::PlayClick();
    // ClearMatchCd answers with the reason for a refusal. An empty string means success, and only
    // then does the panel close.
    const std::string refusal = GameLogic::MatchCd().ClearMatchCd(isAd);
    if (!refusal.empty()) return UIUtil::ShowTip(refusal);
    UIController::Instance().HidePanel<MatchCdUI>();
}
