// The college award on television: the nominees, lights that pick them at random, and the winner's card.
#pragma once

#include "career/flow/MvpData.h"
#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/Studio.h"

class TorvaneMVPUI final : public CeremonyUI<VOMvpData> {
public:
    Field<Studio> studio{this, "studio"};
    Field<Node> playerPanel{this, "playerPanel"};  // the nominees
    FieldList<TorvaneMvpPlayerItem> playerItemList{this, "playerItemList"};
    Field<Node> infoPanel{this, "infoPanel"};  // the winner
    Field<Text> dateText{this, "dateText"}, nameText{this, "nameText"};
    Field<Text> ageText{this, "ageText"}, universityText{this, "universityText"};
    Field<Image> nationalityLogo{this, "nationalityLogo"}, teamIcon{this, "teamIcon"};

private:
    std::vector<Timeline> Steps() override;
    void ProcessData() override;
    void SetData() override;

    void PlayEnterAnim(const Sequence& seq);
    void PlayHelloAnim(const Sequence& seq);
    void PlayBattleAnim(const Sequence& seq);
    void PlayAdvancerAnim(const Sequence& seq);
    void PlayOverAnim(const Sequence& seq);
    void SetLights(const std::function<bool(const PlayerData&)>& isLit);

    Commentary commentary_;
    std::vector<PlayerData> candidates_;  // in random order
    const PlayerData* MyNominee() const;  // null when the player's golfer is not among them
};
