// The lobby's card for the conquest courses: the player's current course, and the car on it.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "league/screens/ConquestTrack.h"

class ConquestLobbyCard final : public Component {
public:
    Field<Button> conquestCourseMatchButton{this, "conquestCourseMatchButton"};
    Field<Image> conquestCourseMatchMapImage{this, "conquestCourseMatchMapImage"};
    Field<Text> conquestCourseMatchMapCountText{this, "conquestCourseMatchMapCountText"},
        conquestCourseMatchPositionText{this, "conquestCourseMatchPositionText"};
    // SetCourseVisible keeps these two opposite: one is active exactly when the other is not.
    Field<Node> conquestCourseMatchPositionPanel{this, "conquestCourseMatchPositionPanel"},
        conquestCourseMatchNotOpenPanel{this, "conquestCourseMatchNotOpenPanel"};
    // Returns to an unfinished hole.
    Field<Button> conquestCourseMatchGoOnButton{this, "conquestCourseMatchGoOnButton"};
    Field<Text> conquestCourseMatchLeftText{this, "conquestCourseMatchLeftText"};
    Field<ConquestTrack> conquestCourseMatchHolePanel{this, "conquestCourseMatchHolePanel"};

    void Refresh();
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void SetCourseVisible(bool isVisible);
    void RefreshUnfinishedHole();
    void ResumeHole();
    // The configuration row of the course on show, or null when there is none. Refresh alone sets
    // it; the handler that runs each second only reads it.
    const ConfPvpConquestCourse* course_ = nullptr;
    // Holds what OnEnable subscribed. OnDisable clears it, so a disabled card does not follow
    // events, and enabling it again does not register the handlers twice.
    ScopedListeners listeners_;
};
