// The lobby's button of the birdie challenge. It asks the server how the season stands, once more whenever a phase has
// ended.
#pragma once

#include <limits>

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

class LGMainBirdie final : public Component {
public:
    Field<Button> birdieMatchButton{this, "birdieMatchButton"};
    Field<Node> birdieMatchNotOpenPanel{this, "birdieMatchNotOpenPanel"},
        birdieMatchWaitOpenPanel{this, "birdieMatchWaitOpenPanel"},
        birdieMatchFightingPanel{this, "birdieMatchFightingPanel"};
    Field<Text> birdieMatchWaitOpenText{this, "birdieMatchWaitOpenText"},
        birdieMatchLeftText{this, "birdieMatchLeftText"};
    Field<Button> birdieMatchGoOnButton{this, "birdieMatchGoOnButton"};  // straight back onto the hole that was left

    // The middle of the button in the lobby when it was pressed last: the way back from a stage ends there.
    static inline std::optional<Vec3> recordedPlace;

    std::function<void()> seasonChanged;  // for the board beside it
    void RefreshBirdieMatchInfo();
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    static constexpr std::int64_t kNone = std::numeric_limits<std::int64_t>::min();
    void RefreshBirdieMatchButton();
    void ChangeSeason();
    void OnClick();
    void RecordPlace() const;
    void GoOn();

    bool isRequestingBirdieMatchInfo_ = false;
    std::int64_t requestedBirdieMatchEndTime_ = kNone;  // the end that was already asked about
    Listening listening_;
};
