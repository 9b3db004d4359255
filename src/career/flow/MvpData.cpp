/*
 * Takes the winner and the nominees from a season's result and supplies the texts for the award.
 */
#include "career/flow/MvpData.h"

#include "career/sim/DayResultKinds.h"
#include "core/i18nManager.h"
#include "data/save/FastLink.h"

VOMvpData::VOMvpData(::MvpType mvpType, const SeasonSingleResult& result)
    : Player(result.Player), Candidates(result.Candidates), MvpType(mvpType) {}

std::string VOMvpData::MVPTitle() const {
    switch (MvpType) {
        case ::MvpType::Torvane: return i18nManager::i18n("cs_mvp_torvane");
        case ::MvpType::RookieMVP: return i18nManager::i18n("cs_mvp_rookie");
        case ::MvpType::SeasonMVP: return i18nManager::i18n("cs_mvp_season");
    }
    return "";
}

std::string VOMvpData::Season() {
    // Names the season that ends in the current year, so ask in that year: any day of 2028 gives
    // "2027-2028".
    const int year = FastLink::Today().Year();
    return std::to_string(year - 1) + "-" + std::to_string(year);
}
