// The lobby's card for the birdie challenge. It fetches the season from the server, and again after each phase of it.
#pragma once

#include <limits>

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

class BirdieLobbyCard final : public Component {
public:
    Field<Button> birdieMatchButton{this, "birdieMatchButton"};
    Field<Node> birdieMatchNotOpenPanel{this, "birdieMatchNotOpenPanel"},
        birdieMatchWaitOpenPanel{this, "birdieMatchWaitOpenPanel"},
        birdieMatchFightingPanel{this, "birdieMatchFightingPanel"};
    Field<Text> birdieMatchWaitOpenText{this, "birdieMatchWaitOpenText"},
        birdieMatchLeftText{this, "birdieMatchLeftText"};
    Field<Button> birdieMatchGoOnButton{this, "birdieMatchGoOnButton"};  // returns to an unfinished stage

    // The middle of the button when it was last pressed, in the lobby's coordinates. The wipe back from a stage ends
    // there.
    static inline std::optional<Vec3> buttonPosition;

    std::function<void()> seasonChanged;  // callback with which the lobby refreshes the leaderboard
    void RefreshBirdieMatchInfo();
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    static constexpr std::int64_t kNoEndTime = std::numeric_limits<std::int64_t>::min();
    void RefreshBirdieMatchButton();
    void OnSeasonChanged();
    void OnClick();
    void RememberButtonPosition() const;
    void ResumeBirdieStage();

    bool isRequestingBirdieMatchInfo_ = false;
    std::int64_t requestedBirdieMatchEndTime_ = kNoEndTime;  // the season was already fetched after this end time
    ScopedListeners listeners_;
};
