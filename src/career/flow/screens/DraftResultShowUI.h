// The draft on television: all who play, three tests that thin them out, and those who go on.
#pragma once

#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/Studio.h"

class DraftResultShowUI final : public CeremonyUI<VODraftData> {
public:
    Field<Studio> studio{this, "studio"};
    Field<DraftScreenOSA> draftScreenOSA{this, "draftScreenOSA"};
    Field<Node> mainBattlePanel{this, "mainBattlePanel"};
    Field<ClipPlayer> fightSkelo{this, "fightSkelo"};
    Field<Node> minePanel{this, "minePanel"};  // the own golfer, between two tests
    Field<Image> mineTeam{this, "mineTeam"};
    Field<Text> mineName{this, "mineName"}, mineCollege{this, "mineCollege"};
    Field<DarkLightItem> mineVerdict{this, "mineVerdict"};  // light: still in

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

    Node* Grid() const { return draftScreenOSA->GetNode(); }
    void ShowGrid(const DraftScreenOSA::Datas& golfers, int roundIndex);  // from its start, not yet seen
    Tween Scroll(float seconds);                                          // to its end
    void ShowMe(const Sequence& seq, int round);                          // nothing when the golfer is out already

    Commentary commentary_;
    DraftScreenOSA::Datas golfers_, advancers_;  // at random places
    std::shared_ptr<DraftScreenItemData> mine_;  // null when the user's golfer is not among them
};
