// Up to three golfers enter the hall of fame: the earlier ones scroll by, then the new ones fly across the stage.
#pragma once

#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/CeremonyUI.h"
#include "engine/canvas/Confetti.h"

class HOFUI final : public CeremonyUI<VOHOFData> {
public:
    Field<HOFOSA> preOSA{this, "preOSA"};
    Field<Text> titleText{this, "titleText"};
    Field<Confetti> paperParticle{this, "paperParticle"};  // only shown for the player's golfer
    Field<Node> playerParent{this, "playerParent"};
    Field<HofFlyPlayerItem> playerItem{this, "playerItem"};
    FieldList<RectTransform> beamLightList{this, "beamLightList"};

    void OnCreate() override;

private:
    std::vector<Timeline> Steps() override;
    void ProcessData() override;
    void SetData() override;
    void ClearAllAnim() override;
    void OnQuickPlay(bool isQuick) override;

    void PlayEnterAnim(const Sequence& seq);
    void PlayBattleAnim(const Sequence& seq);
    void PlayOverAnim(const Sequence& seq);
    void ShowInductees(int newcomerCount);  // shows all years, but only `newcomerCount` golfers of the latest

    // ── the beams swing at their own speed, outside of the timeline ──
    void SetMoveBeamLight(float degrees);
    void DoMoveBeamLight(float seconds, float degrees);
    void SetBeamLightStartIdle();

    std::vector<HOFItemData> golfersByYear_;
    FlyingRowPool<HofFlyPlayerItem> playerItemPool_;
};
