// The account's clubs: five kinds, with one club of each kind equipped. Fragments upgrade a club step by step; every
// five steps are shown as one star.
#pragma once

#include "core/Singleton.h"
#include "facade/Belongings.h"

struct ConfGolfShaftStar;
struct GolfShaftData;

namespace GameLogic {
class GolfShaftManager : public Singleton<GolfShaftManager>, public IGolfShaftManager {
public:
    static constexpr int kStepsPerStar = 5;

    bool DeleteGolfShaft(int dbId, bool save) override;
    bool UpgradeGolfShaft(int dbId, bool save) override;
    bool CheckGolfShaftChip(int dbId) override;  // whether there are enough fragments for the next step
    bool ChangeGolfShaft(int wantEquipDbid, int oldEquipDbid, bool save) override;
    bool IsGolfShaftChipCanUpgradeAll() override;  // whether any equipped club can be upgraded now

    // The club's next step, with its price; null at the highest one.
    static const ConfGolfShaftStar* NextUpgradeStep(const GolfShaftData& club);
    // Adds a club at the given step, not equipped.
    bool AddNewGolfShaft(int shaftId, int starCount, bool save);
};
}  // namespace GameLogic
