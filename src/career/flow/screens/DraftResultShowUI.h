// The draft as a television show: all golfers, three rounds in which some are knocked out, and those who go on.
#pragma once

#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/Studio.h"

class DraftResultShowUI final : public CeremonyUI<VODraftData> {
public:
    Field<Studio> studio{this, "studio"};
    Field<DraftScreenOSA> draftScreenOSA{this, "draftScreenOSA"};
    Field<Node> mainBattlePanel{this, "mainBattlePanel"};
    Field<ClipPlayer> fightSkelo{this, "fightSkelo"};
    Field<Node> minePanel{this, "minePanel"};  // the player's golfer, shown after a round
    Field<Image> mineTeam{this, "mineTeam"};
    Field<Text> mineName{this, "mineName"}, mineCollege{this, "mineCollege"};
    Field<DarkLightItem> mineVerdict{this, "mineVerdict"};  // lit while the golfer is still in the draft

private:
    std::vector<Timeline> Steps() override;
    void ProcessData() override;
    void SetData() override;
    void OnQuickPlay(bool isQuick) override;

    void PlayEnterAnim(const Sequence& seq);
    void PlayHelloAnim(const Sequence& seq);
    void PlayBattleAnim(const Sequence& seq);
    void PlayAdvancerAnim(const Sequence& seq);
    void PlayOverAnim(const Sequence& seq);

    Node* GridNode() const { return draftScreenOSA->GetNode(); }
    void ShowGrid(const DraftScreenOSA::Datas& golfers, int roundIndex);  // the grid starts transparent and at the top
    Tween ScrollGridToEnd(float seconds);
    // Shows how the player's golfer did in this round, from 1. Does nothing when they are absent or were already out.
    void ShowMe(const Sequence& seq, int round);

    Commentary commentary_;
    DraftScreenOSA::Datas golfers_, advancers_;      // in random order
    std::shared_ptr<DraftScreenItemData> myGolfer_;  // null when the player's golfer is not among them
};
