// The letter that invites the golfer to play in the nations cup.
#pragma once

#include "career/flow/InviteData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class PresidentCupInviteUI final : public APanelController<VOGInviteGameData>, public ICheckNextPop {
public:
    Field<ClipPlayer> letter{this, "letter"};
    Field<Button> openLetterBtn{this, "openLetterBtn"}, acceptBtn{this, "acceptBtn"};
    Field<Node> hidePanel{this, "hidePanel"};  // what is written on the sheet
    Field<Image> nationalityImage{this, "nationalityImage"};
    Field<Text> contentText{this, "contentText"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void WhileHiding() override { showSeq_.Kill(); }

private:
    void OnClickOpenLetterBtn();
    Sequence showSeq_;
};
