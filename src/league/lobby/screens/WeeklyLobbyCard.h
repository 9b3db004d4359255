// The lobby's card for the weekly round. It shows when the round opens or closes, the player's rank or unfinished
// round, and whether a reward can be claimed.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

// Binds the card's widgets to named fields and declares the handlers that drive them. Refresh
// alone decides which widgets are visible, while OnClick and OnClickPlay turn a press into a
// panel, a tip or a request. The listeners connected in OnEnable are dropped in OnDisable, so a
// disabled card neither refreshes itself nor reacts to presses.
class WeeklyLobbyCard final : public Component {
public:
    Field<Button> weeklyMatchButton{this, "weeklyMatchButton"}, weeklyMatchLogoButton{this, "weeklyMatchLogoButton"},
        weeklyMatchRewardButton{this, "weeklyMatchRewardButton"}, weeklyMatchPlayButton{this, "weeklyMatchPlayButton"};
    Field<Node> weeklyMatchPlayButtonRedDot{this, "weeklyMatchPlayButtonRedDot"};
    Field<Node> weeklyMatchUpTitleImage{this, "weeklyMatchUpTitleImage"},
        weeklyMatchMidTitleImage{this, "weeklyMatchMidTitleImage"},
        weeklyMatchTimeBgImage{this, "weeklyMatchTimeBgImage"};
    // The open title belongs to the time before the round is live, the close title to a live
    // round.
    Field<Node> weeklyMatchTimeLeftOpenTitle{this, "weeklyMatchTimeLeftOpenTitle"},
        weeklyMatchTimeLeftCloseTitle{this, "weeklyMatchTimeLeftCloseTitle"};
    Field<Text> weeklyMatchTimeLeftText{this, "weeklyMatchTimeLeftText"},
        weeklyMatchMyRankText{this, "weeklyMatchMyRankText"}, weeklyMatchLeftText{this, "weeklyMatchLeftText"};
    // Refresh shows at most one of these five; a live round with an unfinished game shows none.
    Field<Node> weeklyMatchRankPanel{this, "weeklyMatchRankPanel"},
        weeklyMatchOpenSoonPanel{this, "weeklyMatchOpenSoonPanel"},
        weeklyMatchNotOpenPanel{this, "weeklyMatchNotOpenPanel"}, weeklyMatchClaimPanel{this, "weeklyMatchClaimPanel"},
        weeklyMatchEndPanel{this, "weeklyMatchEndPanel"};

    void Refresh();
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void OnClick();
    void OnClickPlay();
    void ClaimReward(int season);
    ScopedListeners listeners_;
};
