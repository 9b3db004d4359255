// The play-off: when both players have holed out with the same number of strokes, each plays one more, from a special
// tee. The ball nearer to the flag wins. The opponent's distance is shown after a while, however early it was known.
#pragma once

#include "engine/canvas/Group.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/FightPart.h"

class ExtraGamePanel final : public FightPart {
public:
    Field<Node> extraDetailPanel{this, "extraDetailPanel"};
    Field<Text> myExtraYardText{this, "myExtraYardText"}, enemyExtraYardText{this, "enemyExtraYardText"};
    Field<RectTransform> extraFlyPanel{this, "extraFlyPanel"};
    // The play-off's rule and the wide background behind it. Both fade before the tip shrinks, the rule first: without
    // the background it could not be read.
    Field<Group> extraRuleText{this, "extraRuleText"}, extraTipBgImage{this, "extraTipBgImage"};

    void CheckExtraGame();  // starts the play-off if the players are tied
    void RevealMyExtraYard(bool animate);
    void TryRevealEnemyExtraYard();
    void RefreshExtraWaitPanel();
    void Clear() override;

private:
    void PlayExtraDetailEnterAnim();
    void PlayExtraTeeEnterAnim();
    void RevealExtraYard(Text* text, const proto::StrikeData& strike, bool animate);
    bool HasPlayedPlayoffStroke() const;

    Sequence extraFlySeq_, extraTeeEnterSeq_, enemyExtraRevealSeq_;
};
