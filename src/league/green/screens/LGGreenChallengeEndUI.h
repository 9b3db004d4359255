// How a round on the green ended: strokes and time, or time over.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Text.h"
#include "league/green/screens/GreenEndProperties.h"

class LGGreenChallengeEndUI final : public AWindowController<LGGreenChallengeEndUIProperties> {
public:
    Field<ClipPlayer> bgBonva{this, "bgBonva"};
    FieldList<Node> winTitle{this, "winTitle"}, loseTitle{this, "loseTitle"};  // all that belongs to either end
    Field<Node> successPanel{this, "successPanel"}, timeoutImage{this, "timeoutImage"};
    Field<Text> strokesText{this, "strokesText"}, durationText{this, "durationText"};
    Field<Button> confirmButton{this, "confirmButton"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void AddListeners() override;

private:
    bool IsIn() const { return Properties().Result && Properties().Result->rank() > 0; }
    void OnConfirm();
};
