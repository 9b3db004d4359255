// The awards for the golfer of the year and for the best newcomer: a stage, the names of all nominees, and at last a
// board with the winner.
#pragma once

#include "career/flow/MvpData.h"
#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/CeremonyUI.h"
#include "engine/canvas/Confetti.h"

class ProSeasonMvpUI final : public CeremonyUI<VOMvpData> {
public:
    Field<RectTransform> screenBgImage{this, "screenBgImage"};  // the stage
    Field<RectTransform> leftSpeakerImage{this, "leftSpeakerImage"}, rightSpeakerImage{this, "rightSpeakerImage"};
    Field<RectTransform> signPanel{this, "signPanel"};
    Field<Text> signText{this, "signText"};  // name of the award

    // The board: two halves that slide together inside a mask.
    Field<Node> mask{this, "mask"};
    Field<RectTransform> leftImage{this, "leftImage"}, rightImage{this, "rightImage"};
    Field<RectTransform> mvpLogoEnter{this, "mvpLogoEnter"};  // covers the board until the nominees are shown
    Field<Node> enterPanel{this, "enterPanel"};               // replaces the winner's texts until they are shown

    Field<Node> playerPanel{this, "playerPanel"};  // the nominees
    Field<RectTransform> titleBgImage{this, "titleBgImage"};
    Field<Node> playerParent{this, "playerParent"};
    Field<ProSeasonMvpPlayerItem> playerItem{this, "playerItem"};

    // The winner: the texts slide in with the left half, the cup on its own, and the seal appears last.
    Field<Node> mvpPanel{this, "mvpPanel"};
    Field<RectTransform> mvpMovePanel{this, "mvpMovePanel"}, mvpLogo{this, "mvpLogo"};
    Field<Text> dateText{this, "dateText"}, playerNameText{this, "playerNameText"}, ageText{this, "ageText"},
        universityText{this, "universityText"};
    Field<Image> nationalityLogo{this, "nationalityLogo"};
    Field<Confetti> paperParticle{this, "paperParticle"};

    void OnCreate() override { playerItemPool_.Init(playerItem, 10, playerParent); }

private:
    std::vector<Timeline> Steps() override;
    void ProcessData() override;
    void SetData() override;
    void ClearAllAnim() override;
    void OnQuickPlay(bool isQuick) override;

    void PlayEnterAnim(const Sequence& seq);
    void PlayBattleAnim(const Sequence& seq);
    void PlayAdvancerAnim(const Sequence& seq);
    void PlayOverAnim(const Sequence& seq);
    void MoveBoardHalvesApart();  // moves both halves just outside of the mask
    void JoinBoardHalves(const Sequence& seq, float seconds);

    std::vector<PlayerData> candidates_;  // in random order
    FlyingRowPool<ProSeasonMvpPlayerItem> playerItemPool_;
};
