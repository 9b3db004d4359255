// The invitation to a major, or to a competition of the type OTHER_MAJOR.
#pragma once

#include "career/flow/screens/InviteCard.h"
#include "engine/canvas/Image.h"

class GInviteGameUI final : public InviteCard {
public:
    Field<Text> courseNameText{this, "courseNameText"};
    Field<Node> slamTitleBg{this, "slamTitleBg"}, slamMap{this, "slamMap"};  // shown for a major
    Field<Image> courseImage{this, "courseImage"}, championLogo{this, "championLogo"};
    // Shown for other tournaments.
    Field<Node> noramlTitleBg{this, "noramlTitleBg"}, normalTrophyPanel{this, "normalTrophyPanel"};
    Field<Image> normalTrophy{this, "normalTrophy"};
    Field<Button> registerBtn{this, "registerBtn"};  // the only button when the golfer may play

    void OnPropertiesSet() override;
    void AddListeners() override;
};
