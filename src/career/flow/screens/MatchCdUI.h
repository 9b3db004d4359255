// The cooldown before a season, in real time.
#pragma once

#include "core/Date.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

struct ConfMatchCD;

class MatchCdUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, cdListBtn{this, "cdListBtn"};
    Field<Text> desc{this, "desc"};                // the countdown
    Field<Button> diamondBtn{this, "diamondBtn"};  // this or adBtn ends the cooldown, depending on the table row
    Field<VideoBtn> adBtn{this, "adBtn"};
    Field<Text> diamondNum{this, "diamondNum"};
    // Colours of the price: red when the player has too few diamonds.
    Value<Color> red{this, "red", {1, 0, 0, 1}}, normal{this, "normal", {0, 0, 1, 1}};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;
    void AfterActive() override;

private:
    void TimeProgressSec();
    void ShowRemainingTime();
    void RefreshCost();
    void EndCooldown(bool isAd);
    std::int64_t RemainingSeconds() const;
    bool IsReady() const { return config_ && cdEndTime_ != DateTime(); }

    const ConfMatchCD* config_ = nullptr;
    DateTime cdEndTime_;
};
