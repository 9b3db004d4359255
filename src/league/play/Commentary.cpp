/*
 * Turns strokes into texts, sound names and score clips. The bubble comment on a stroke comes from
 * GetMessageText, which looks for a table row that fits the stroke's start and end ground, lets
 * PickVariant choose one of its texts and fills in the distance to the hole. PickVariant remembers
 * the latest texts between calls, and this history is shared by both players' comments. The sound
 * and clip functions work from their arguments alone.
 */
#include "league/play/Commentary.h"

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <ranges>

#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/Stroke.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kGreen = static_cast<int>(Ground::GREEN), kFairway = static_cast<int>(Ground::FAIRWAY);

// Returns the distance with one decimal.
std::string FormatYardsToHole(const MapInfo& map, const proto::StrikeData& strike) {
    return Utility::SafeFormat("{0:F1}", MetersToYards(MetersToHole(map, {strike.x(), strike.y()})));
}

template <class... Args>
std::string FormatLocalised(const char* key, const Args&... args) {
    return Utility::SafeFormat(i18nManager::i18n(key), args...);
}

// Checks a condition from the table: an empty text allows any ground, "1|2" one of these, "!4" any except this.
bool CheckGroundType(int ground, const std::string& condition) {
    if (IsBlank(condition)) return true;
    const std::string groundText = std::to_string(ground);
    // One fitting term is enough. So "!4|!5" allows any ground, because each ground differs from
    // at least one of the two. Whole terms are compared: "1" doesn't match ground 12.
    return std::ranges::any_of(Split(condition, "|"), [&](const std::string& term) {
        return term.find('!') == term.npos ? term == groundText : Replace(term, "!", "") != groundText;
    });
}

// Picks a text at random, but as long as there are others, none of the last three: they may still be visible in the two
// bubbles and in the feed.
std::string PickVariant(const std::vector<std::string>& variants) {
    constexpr std::size_t kVisibleTexts = 3;
    static std::deque<std::string> latest;  // the newest first
    std::vector<std::string> others;
    // Starts by avoiding all remembered texts and forgives the oldest first until something is
    // left. With C, B, A remembered and only A and B to choose from, avoiding three leaves
    // nothing, avoiding C and B leaves A. At zero nothing is avoided, so the loop ends as long as
    // `variants` is not empty.
    for (std::size_t avoided = latest.size(); others.empty(); --avoided) {
        std::ranges::copy_if(variants, std::back_inserter(others), [avoided](const std::string& variant) {
            return std::ranges::count(latest | std::views::take(avoided), variant) == 0;
        });
    }
    // It has to be alive during the draw below, so it stands before it.
    const RandUtil::ScopedSeparateSources separateRandom;
    const int chosen = Utility::GetRandomInt(0, static_cast<int>(others.size()) - 1);
    latest.push_front(others[static_cast<std::size_t>(chosen)]);
    if (latest.size() > kVisibleTexts) latest.pop_back();
    return latest.front();
}
}  // namespace

std::string FormatDistanceToHole(const MapInfo& map, const proto::StrikeData& strike) {
    return FormatLocalised("cs_lg_extra_distance_yards", FormatYardsToHole(map, strike));
}

std::string GetMessageText(const MapInfo& map, const HoleReport::Strikes& strikes, int index) {
    if (index < 0 || index >= strikes.size()) {
        GolfDebug::LogWarning("LGFightUI , GetMessageText , index < 0 || index >= strikeDatas.Count");
        return "";
    }
    const auto& strike = strikes[index];
    if (strike.error() == proto::StrikeData::TIMEOUT) return i18nManager::i18n("cs_lg_fight_time_limit_text_tip");
    // A stroke starts where the previous one ended, and the first one on the tee.
    const int start = index > 0 ? strikes[index - 1].m() : static_cast<int>(Ground::TEE_BOX);
    const std::string special = strikes.size() == 1 && HoleReport::HasHoledOut(strikes) ? "HOLE_IN_ONE" : "";
    // The table is read from its last row to its first, so when several rows fit, the lowest wins.
    // A row without a special condition also fits a hole in one, so a special row has to stand
    // below the general ones to be chosen.
    for (const auto& row : std::views::reverse(ConfTable<ConfPvpFightMessage1v1>().GetList())) {
        if ((IsBlank(row.SpecialConditon) || row.SpecialConditon == special) &&
            CheckGroundType(start, row.StartGroundType) && CheckGroundType(strike.m(), row.EndGroundType)) {
            // The distance is filled in after the pick, so the history holds the raw texts and
            // recognises a repeated one even when the yards differ.
            return Replace(PickVariant(Split(row.TextList.Text(), "|")), "{yards}", FormatYardsToHole(map, strike));
        }
    }
    GolfDebug::LogWarning("LGFightUI , GetMessageText , text = '' , specialNow = ", special,
                          " , startGroundTypeNow = ", start, " , endGroundTypeNow = ", strike.m(), " , index = ", index,
                          " , strikeDatas.Count = ", strikes.size());
    return "";
}

std::string GetCommentOnLastStrike(const MapInfo& map, const HoleReport::Strikes& strikes) {
    if (!strikes.empty() && strikes.rbegin()->v() == 0) return i18nManager::i18n("cs_lg_fight_time_limit_text_tip");
    // Without strokes the index is -1, for which GetMessageText logs a warning and returns an
    // empty text.
    return GetMessageText(map, strikes, strikes.size() - 1);
}

std::string GetBlueExtraGameMessage(const MapInfo& map, const proto::StrikeData& playersStrike) {
    const auto* const ground = ConfTable<ConfPvpGroundType>().GetByID(playersStrike.m());
    // A ground that is not in the table leaves its name empty; the distance is still shown.
    return FormatLocalised("cs_lg_fight_extra_self_in_tip", ground ? ground->Name.Text() : "",
                           FormatYardsToHole(map, playersStrike));
}

std::string GetRedExtraGameMessage(const MapInfo& map, const proto::StrikeData& opponentsStrike) {
    return FormatLocalised("cs_lg_fight_extra_enemy_in_tip", FormatYardsToHole(map, opponentsStrike));
}

std::string GetMatchEndTip(const MapInfo& map, bool won, const proto::StrikeData* opponentPlayoffStrike) {
    if (won) return i18nManager::i18n("cs_lg_fight_self_win_tip");
    if (!opponentPlayoffStrike) return i18nManager::i18n("cs_lg_fight_enemy_win_normal_tip");
    return FormatLocalised("cs_lg_fight_enemy_win_extra_tip", FormatYardsToHole(map, *opponentPlayoffStrike));
}

const char* GetShotAnnouncementSound(int strength) {
    // Being over or under 100 percent counts alike. A strength of 98,600,000 rounds to 99, 1 off,
    // and is perfect; 91,000,000 is 9 off and still nice; 90,000,000 is 10 off and gets no sound.
    const int percentOff = std::abs(RoundToInt(strength / 1'000'000.0) - 100);
    return percentOff < 2 ? "pvp_perfect_shot" : percentOff <= 9 ? "pvp_nice_shot" : "";
}

const char* GetGreenAnnouncementSound(const HoleReport::Strikes& strikes, int par) {
    // The strokes left to make par decide first. On a par 4 after two strokes, 2 are left, and
    // holing the next one makes a birdie. With none left, the code goes on to the approach and the
    // first arrival.
    switch (const int strokesToPar = par - strikes.size()) {
        case 1: return "pvp_for_par";
        case 2: return "pvp_birdie_try";
        case 3: return "pvp_eagle_chance";
        default:
            if (strokesToPar >= 4) return "pvp_albatrosses_chance";
    }
    // The stroke before the last must have ended on the fairway; the size check keeps the index
    // valid after a single stroke.
    if (strikes.size() > 1 && strikes[strikes.size() - 2].m() == kFairway) return "pvp_nice_approach";
    // Counts the strokes that ended on the green, so a second putt is not announced as an arrival.
    const auto onGreen = std::ranges::count(strikes, kGreen, [](const auto& strike) { return strike.m(); });
    return onGreen == 1 ? "pvp_on_the_green" : "";
}

// Results outside -3 to 4 get the default clip, for example a hole in one on a par 5, which is -4.
const char* GetScoreAnimation(int overPar) {
    switch (overPar) {
        case -3:
        case -2: return "eagle";
        case -1: return "birdie";
        case 0: return "par";
        case 1: return "bogey";
        case 2: return "double bogey";
        case 3: return "par+3";
        case 4: return "par+4";
        default: return "finishd";
    }
}
