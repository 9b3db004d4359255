/*
 * Handles a player's golf clubs, daily free ticket and diamonds. A club holds a shaftId and looks
 * up its name, icon and type in the config tables on each call, so the tables must be loaded by
 * then. The ticket flag renews itself when it is used, and the diamonds are kept as encoded text.
 */
#include "data/save/Account.h"

#include <stdexcept>

#include "core/AppCallbacks.h"
#include "core/CodecUtils.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"

namespace {
void LogMissingClub(int shaftId) { GolfDebug::LogError("GolfShaftData not found, shaftId = ", shaftId); }
}  // namespace

GolfShaftData::GolfShaftData(int dbId, int shaftId, int starCount2, bool isEquiped)
    : dbId(dbId), shaftId(shaftId), isEquiped(isEquiped), starCount2(starCount2) {
    // Called for its log line alone: an unknown shaftId is reported at once, yet the club is still
    // made.
    InfoCfg();
}

GolfShaftData::GolfShaftData(int dbId, const ConfGolfShaftInfo* conf, int starCount2, bool isEquiped)
    : dbId(dbId), shaftId(conf ? conf->Id : 0), isEquiped(isEquiped), starCount2(starCount2) {
    if (!conf) LogMissingClub(shaftId);
}

const ConfGolfShaftInfo* GolfShaftData::InfoCfg() const {
    const ConfGolfShaftInfo* const row = ConfTable<ConfGolfShaftInfo>().GetByID(shaftId);
    if (!row) LogMissingClub(shaftId);
    return row;
}

// Takes two steps, from the club's own row to the row of its Type, and returns null if either is
// missing.
const ConfGolfShaft* GolfShaftData::TypeCfg() const {
    const ConfGolfShaftInfo* const info = InfoCfg();
    return info ? ConfTable<ConfGolfShaft>().GetByID(info->Type) : nullptr;
}

std::string GolfShaftData::ShaftName() const {
    const ConfGolfShaftInfo* const info = InfoCfg();
    return info ? info->Name.Text() : "";
}

std::string GolfShaftData::Icon() const {
    const ConfGolfShaftInfo* const info = InfoCfg();
    return info ? info->Icon : "";
}

std::string GolfShaftData::ShaftTypeName() const {
    const ConfGolfShaft* const type = TypeCfg();
    return type ? type->Name.Text() : "";
}

GolfShaft::GolfShaft() {
    for (const int club : {GolfClubId::DriveClub, GolfClubId::LongIronClub, GolfClubId::ShortIronClub,
                           GolfClubId::WedgeClub, GolfClubId::PutterClub}) {
        // Taken before allShaft[id] inserts the entry. Starting from an empty map, the five clubs
        // get 1 to 5.
        const int id = static_cast<int>(allShaft.size()) + 1;
        // The constructors that take a club can't be used: they need the tables, which may not be loaded yet.
        GolfShaftData& data = allShaft[id];
        data.dbId = id;
        data.shaftId = club;
        data.starCount2 = 1;
        data.isEquiped = true;
    }
}

// The keys are club types, not ids. The pointers lead to the entries of allShaft itself, so
// changes made through them reach the account.
OrderedMap<int, GolfShaftData*> GolfShaft::EquipedShaft() {
    OrderedMap<int, GolfShaftData*> clubs;
    for (auto& [id, club] : allShaft) {
        const ConfGolfShaftInfo* const info = club.isEquiped ? club.InfoCfg() : nullptr;
        if (!info) continue;
        // The first equipped club of a Type wins; later ones are logged and left out.
        if (clubs.contains(info->Type)) {
            GolfDebug::LogError("GolfShaft EquipedShaft has same key, Type = ", info->Type);
        } else {
            clubs[info->Type] = &club;
        }
    }
    if (clubs.size() < 5) GolfDebug::LogError("GolfShaft EquipedShaft is not enough, count = ", clubs.size());
    return clubs;
}

void DailyData::CheckDataExpired() {
    if (!TimeUtils::IsDayOver(expiredTime)) return;
    expiredTime = TimeUtils::TomorrowZeroByStartup();
    isTourTicketFree = true;
}

bool DailyData::IsTourTicketFree() {
    CheckDataExpired();
    return isTourTicketFree;
}

void DailyData::SetTourTicketFree(bool free) {
    // Must come before the assignment: on a new day, a false stored first would be turned back to
    // true by the next check.
    CheckDataExpired();
    isTourTicketFree = free;
}

int GameData::Diamond() {
    if (IsBlank(diamondEncode)) return 0;
    try {
        return DecodeUtil::DecodeToInt(diamondEncode);
    } catch (const std::invalid_argument& error) {
        TheAppCallbacks().AddCrashException(error);
        // With the text cleared, later calls return 0 without reporting the same error again.
        diamondEncode.clear();
        return 0;
    }
}

void GameData::SetDiamond(int diamond) { diamondEncode = DecodeUtil::EncodeToStr(diamond); }
