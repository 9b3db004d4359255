/*
 * Adds, removes, swaps and upgrades the clubs kept in the account's golfShaft record, where
 * allShaft maps a dbId to its club. Each operation runs its checks first and returns false without
 * touching a club, although adding uses up an id even when it then fails. An upgrade finds the
 * next step, pays for it in fragments through Item() and only then raises the club's step. The
 * save flag decides whether the changed record is stored, but the fragment payment of an upgrade
 * is stored regardless.
 */
#include "career/progression/GolfShaftManager.h"

#include <algorithm>

#include "career/progression/AbilityManager.h"
#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/ScopedSave.h"

namespace GameLogic {
namespace {
// A true result also guarantees that InfoCfg() is not null and that the price is above zero,
// because the item check refuses counts of zero or less. UpgradeGolfShaft relies on the first when
// it reads ChipId.
bool HasEnoughFragments(const GolfShaftData& club, const ConfGolfShaftStar& step) {
    const ConfGolfShaftInfo* info = club.InfoCfg();
    return info && Item().CheckGolfShaftChipEnough(info->ChipId, step.StuffCost);
}
}  // namespace

const ConfGolfShaftStar* GolfShaftManager::NextUpgradeStep(const GolfShaftData& club) {
    const auto& rows = ConfTable<ConfGolfShaftStar>().GetList();
    // The row to buy is the one after the club's current step: a club at step 7 looks for Star 8.
    // Without such a row the club cannot go higher.
    const auto row = std::ranges::find(rows, club.starCount2 + 1, &ConfGolfShaftStar::Star);
    return row == rows.end() ? nullptr : &*row;
}

bool GolfShaftManager::AddNewGolfShaft(int shaftId, int starCount, bool save) {
    if (!ConfTable<ConfGolfShaftInfo>().GetByID(shaftId)) {
        GolfDebug::LogError("AddNewGolfShaft inforConf is null, shaftId = ", shaftId);
        return false;
    }
    ::GameData& account = FastLink::GameData();
    // The counter moves before the id is checked, so a failed attempt still consumes its number
    // and the next call tries the following one.
    const int dbId = ++account.golfShaft.incrId;
    if (account.golfShaft.allShaft.contains(dbId)) {
        GolfDebug::LogError("AddNewGolfShaft dbid is exist, dbid = ", dbId);
        return false;
    }
    account.golfShaft.allShaft[dbId] = GolfShaftData(dbId, shaftId, starCount, false);
    if (save) SaveData(account);
    return true;
}

bool GolfShaftManager::DeleteGolfShaft(int dbId, bool save) {
    ::GameData& account = FastLink::GameData();
    const GolfShaftData* club = account.golfShaft.allShaft.Find(dbId);
    if (!club) return false;
    // An equipped club has to be swapped out through ChangeGolfShaft first, or its kind would be
    // left with no equipped club.
    if (club->isEquiped) {
        GolfDebug::LogError("DeleteGolfShaft dbId is equiped, dbId = ", dbId);
        return false;
    }
    account.golfShaft.allShaft.Remove(dbId);
    if (save) SaveData(account);
    return true;
}

bool GolfShaftManager::ChangeGolfShaft(int wantEquipDbid, int oldEquipDbid, bool save) {
    ::GameData& account = FastLink::GameData();
    GolfShaftData* newClub = account.golfShaft.allShaft.Find(wantEquipDbid);
    if (!newClub) return false;
    if (newClub->isEquiped) {
        GolfDebug::LogError("ChangeGolfShaft data is equiped, dbId = ", wantEquipDbid);
        return false;
    }
    GolfShaftData* oldClub = account.golfShaft.allShaft.Find(oldEquipDbid);
    if (!oldClub) return false;
    if (!oldClub->isEquiped) {
        GolfDebug::LogError("ChangeGolfShaft oldData is not equiped, dbId = ", oldEquipDbid);
        return false;
    }
    // A club without a table row counts as kind 0, so it cannot be swapped with a club whose kind
    // is a different number.
    const auto kindOf = [](const GolfShaftData& club) { return club.InfoCfg() ? club.InfoCfg()->Type : 0; };
    if (kindOf(*newClub) != kindOf(*oldClub)) {
        GolfDebug::LogError("ChangeGolfShaft data type is not equal oldData type, type = ", kindOf(*newClub),
                            " old type = ", kindOf(*oldClub));
        return false;
    }
    // Both flags change together, after the last check, so a refused swap leaves the old club
    // equipped.
    oldClub->isEquiped = false;
    newClub->isEquiped = true;
    ActionManager::GolfShaft::Change.Raise();
    if (save) SaveData(account);
    return true;
}

bool GolfShaftManager::CheckGolfShaftChip(int dbId) {
    const GolfShaftData* club = FastLink::GameData().golfShaft.allShaft.Find(dbId);
    const ConfGolfShaftStar* step = club ? NextUpgradeStep(*club) : nullptr;
    return step && HasEnoughFragments(*club, *step);
}

bool GolfShaftManager::IsGolfShaftChipCanUpgradeAll() {
    for (const auto& [kind, club] : FastLink::GameData().golfShaft.EquipedShaft()) {
        if (CheckGolfShaftChip(club->dbId)) return true;
    }
    return false;
}

bool GolfShaftManager::UpgradeGolfShaft(int dbId, bool save) {
    ::GameData& account = FastLink::GameData();
    GolfShaftData* club = account.golfShaft.allShaft.Find(dbId);
    if (!club) return false;
    const ConfGolfShaftStar* step = NextUpgradeStep(*club);
    if (!step) {
        GolfDebug::LogError("UpgradeGolfShaft conf is null, dbId = ", dbId);
        return false;
    }
    if (!HasEnoughFragments(*club, *step)) return false;
    ::RoleMiniData& summary = FastLink::RoleMiniData();

    ScopedSave scopedSave;
    // This call stores the account even if save is false; the flag below concerns the summary
    // alone. It must stay behind the fragment check, which makes sure that there is a table row to
    // read.
    Item().AddGolfShaftChip(club->InfoCfg()->ChipId, -step->StuffCost, true);
    ++club->starCount2;
    ActionManager::GolfShaft::Upgrade.Raise(dbId);
    AbilityManager::Instance().UpdateMiniAbilityLevelData();
    if (save) SaveData(summary);
    ActionManager::Common::RefreshRedDot.RaiseLater();
    return true;
}
}  // namespace GameLogic
