// The account's clubs: five kinds, one of each equipped. Fragments take a club up step by step; five steps show as a
// star.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

struct ConfGolfShaftStar;
struct GolfShaftData;

namespace GameLogic {
class GolfShaftManager : public Singleton<GolfShaftManager>, public IGolfShaftManager {
public:
    bool DeleteGolfShaft(int dbId, bool save) override;
    bool UpgradeGolfShaft(int dbId, bool save) override;
    bool CheckGolfShaftChip(int dbId) override;  // the next step can be taken now
    bool ChangeGolfShaft(int wantEquipDbid, int oldEquipDbid, bool save) override;
    bool IsGolfShaftChipCanUpgradeAll() override;

    // What the club's next step costs; null at the top.
    static const ConfGolfShaftStar* NextStep(const GolfShaftData& club);
    // A new club, not equipped, at the given step.
    bool AddNewGolfShaft(int shaftId, int starCount, bool save);
};
}  // namespace GameLogic
