// The result of a round on the green: strokes and time, or that the time ran out.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Text.h"
#include "league/green/screens/GreenEndProperties.h"

class LGGreenChallengeEndUI final : public AWindowController<LGGreenChallengeEndUIProperties> {
public:
    Field<ClipPlayer> bgBonva{this, "bgBonva"};
    // winTitle, successPanel: visible after a success. loseTitle, timeoutImage: visible after a timeout.
    FieldList<Node> winTitle{this, "winTitle"}, loseTitle{this, "loseTitle"};
    Field<Node> successPanel{this, "successPanel"}, timeoutImage{this, "timeoutImage"};
    Field<Text> strokesText{this, "strokesText"}, durationText{this, "durationText"};
    Field<Button> confirmButton{this, "confirmButton"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void AddListeners() override;

private:
    bool HasHoledOut() const;
    void OnConfirm();
};
