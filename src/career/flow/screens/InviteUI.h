// Invitations: the card of a great event, that of a nations cup which the golfer only watches, and the letter to those
// who play in it. Whoever may play has been entered already; there is nothing to refuse.
#pragma once

#include "career/flow/InviteData.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class InviteCard : public APanelController<VOGInviteGameData>, public ICheckNextPop {
public:
    Field<Text> title{this, "title"}, dateText{this, "dateText"}, bounsText{this, "bounsText"},
        pointsText{this, "pointsText"}, avaiableText{this, "avaiableText"};
    Field<Button> helpBtn{this, "helpBtn"}, cancelBtn{this, "cancelBtn"};  // who may play; the way on

    void OnPropertiesSet() override;
    void AddListeners() override;

protected:
    void Leave();

private:
    void OnClickDescBtn();
};

class GInviteGameUI final : public InviteCard {
public:
    Field<Text> courseNameText{this, "courseNameText"};
    Field<Node> slamTitleBg{this, "slamTitleBg"}, slamMap{this, "slamMap"};  // of a major
    Field<Image> courseImage{this, "courseImage"}, championLogo{this, "championLogo"};
    Field<Node> noramlTitleBg{this, "noramlTitleBg"}, normalTrophyPanel{this, "normalTrophyPanel"};  // of the others
    Field<Image> normalTrophy{this, "normalTrophy"};
    Field<Button> registerBtn{this, "registerBtn"};  // alone, for who may play

    void OnPropertiesSet() override;
    void AddListeners() override;
};

class PresidentCupNoEnterInviteUI final : public InviteCard {
public:
    Field<Image> nationImage{this, "nationImage"};
    void OnPropertiesSet() override;
};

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
