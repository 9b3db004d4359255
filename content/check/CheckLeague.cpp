// The league: levels and opponents, clubs, balls, boxes, offers, quests, prizes, titles, commentary.
#include <algorithm>
#include <map>

#include "Check.h"
#include "core/Text.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfPvpProgress.h"
#include "league/economy/Prizes.h"

namespace {
// Added to the level number, so level 1 has the id 600001 and 600000 itself is not used.
constexpr int kFirstLevelId = 600000;
constexpr int kMaxCupsBetweenOpponents = 100;

// Reports rows whose `number` is not above that of the row before.
template <class Row>
void CheckRising(Report& report, int Row::* number, std::string_view column) {
    const Row* before = nullptr;
    for (const Row& row : ConfTable<Row>().GetList()) {
        // The first row has nothing to compare with. Each row is measured against its direct
        // predecessor, even a reported one: 10, 30, 20, 25 reports only the 20.
        if (before && row.*number <= before->*number) report.Add(row, column, "should be above the row before");
        before = &row;
    }
}

// Reports ids other than 1, 2, 3 and so on.
template <class Row>
void CheckConsecutiveIds(Report& report) {
    int id = 0;
    for (const Row& row : ConfTable<Row>().GetList()) {
        // The expected id counts rows, so after a gap all later rows are reported too: with 1, 2,
        // 4, 5 both 4 and 5 are out of place.
        if (row.Id != ++id) report.Add(row, "Id", fmt::format("{} should follow here", id));
    }
}

template <class Row>
void CheckRowsHaveRewards(Report& report) {
    for (const Row& row : ConfTable<Row>().GetList()) {
        bool hasNoReward = row.Reward.empty();
        // Only some of the tables have a RewardPool. Where there is one, a row passes if either of
        // the two columns is filled.
        if constexpr (requires { row.RewardPool; }) hasNoReward &= row.RewardPool.empty();
        if (hasNoReward) report.Add(row, "Reward", "gives nothing");
    }
}

bool IsColor(const std::string& text) {
    // Only capital letters are accepted: "#1A2B3C" passes, "#1a2b3c" does not. The search starts
    // at 1 to skip the "#".
    return text.size() == 7 && text[0] == '#' && text.find_first_not_of("0123456789ABCDEF", 1) == text.npos;
}

// Checks the levels one by one, then the order among them, then the opponents, whose cups must
// reach as far as the last level.
void CheckLevels(Report& report) {
    const auto& levels = ConfTable<ConfPvpMatch1vs1>().GetList();
    int number = 0;
    for (const ConfPvpMatch1vs1& level : levels) {
        if (level.Level != ++number) report.Add(level, "Level", fmt::format("{} should follow here", number));
        if (level.Id != kFirstLevelId + level.Level) report.Add(level, "Id", "should be 600000 and the level");
        // A player who wins every other match gains the difference: with 30 for a win and 20 for a
        // loss that is 10 cups in two matches, with equal numbers nothing.
        if (level.WinTrophy <= level.LoseTrophy) report.Add(level, "WinTrophy", "an even player would never climb");
        if (level.ReqTrophy < 1) report.Add(level, "ReqTrophy", "the box would be open at once");
        if (level.UpReward.empty()) report.Add(level, "UpReward", "should be one entry");
        if (!IsColor(level.EnterBgColor)) report.Add(level, "EnterBgColor", "should be #RRGGBB");
        if (level.RandCourses.Array.empty()) report.Add(level, "RandCourses", "has no course to play");
        for (const int course : level.RandCourses) {
            // Courses have a key of two parts, course and hole, so this asks for the first hole of
            // the course.
            if (!ConfTable<ConfPvpCourseMap>().GetByIDS({course, 1}))
                report.Add(level, "RandCourses", fmt::format("course {} has no hole 1", course));
        }
    }
    // The checks below read the first and the last level, so an empty table must end the function
    // here.
    if (levels.empty()) return report.Add("conf_pvp_match1vs1: has no level");
    if (levels.front().TotalTrophy != 0) report.Add(levels.front(), "TotalTrophy", "a new player has no cups");
    if (levels.front().Cost > ConfPvpConst::INIT_GOLD) report.Add(levels.front(), "Cost", "a new player can’t pay it");
    // Together with the first level at 0 cups, this gives each number of cups exactly one highest
    // level that it reaches.
    CheckRising(report, &ConfPvpMatch1vs1::TotalTrophy, "TotalTrophy");
    CheckRising(report, &ConfPvpMatch1vs1::Cost, "Cost");

    std::set<std::string> names;
    const ConfPvpMatch1vs1Npc* before = nullptr;
    for (const ConfPvpMatch1vs1Npc& golfer : ConfTable<ConfPvpMatch1vs1Npc>().GetList()) {
        if (!names.insert(golfer.Name).second) report.Add(golfer, "Name", "\"" + golfer.Name + "\" stands twice");
        // The first golfer is measured against 0 cups. With 80, 170 and 290 cups only the third is
        // reported, since the gap before it is 120.
        if (golfer.Trophy - (before ? before->Trophy : 0) > kMaxCupsBetweenOpponents)
            report.Add(golfer, "Trophy", "nobody is near those with fewer cups");
        before = &golfer;
    }
    // After the loop this is the last golfer of the table, who is taken for the one with the most
    // cups, so the table should be sorted by cups. It is null if the table is empty, which is
    // reported the same way.
    if (!before || before->Trophy < levels.back().TotalTrophy)
        report.Add("conf_pvp_match1vs1_npc: nobody has reached the last level");
}

void CheckClubStars(Report& report) {
    CheckConsecutiveIds<ConfPvpClubStar>(report);
    CheckRising(report, &ConfPvpClubStar::StuffCost, "StuffCost");
    CheckRising(report, &ConfPvpClubStar::GoldCost, "GoldCost");
    for (const ConfPvpClubStar& step : ConfTable<ConfPvpClubStar>().GetList()) {
        if (step.Star != step.Id) report.Add(step, "Star", "should be the id");
    }
    // The number of steps serves as the highest star, which is right only if the ids run from 1
    // without gaps, as checked above.
    const int maxStar = static_cast<int>(ConfTable<ConfPvpClubStar>().GetList().size());
    for (const ConfPvpClub& club : ConfTable<ConfPvpClub>().GetList()) {
        const bool isPutter = club.Id == static_cast<int>(ConfPvpClubEnum::PUTTER);
        // Works both ways: a putter with an angle is reported, and so is any other club without
        // one.
        if (isPutter != (club.HeadDeg == 0)) report.Add(club, "HeadDeg", "all clubs but the putter lift the ball");
        // Star 0 is the club before its first step, so there is one row more than there are steps:
        // with 10 steps, club 7 needs rows 700 to 710.
        for (int star = 0; star <= maxStar; ++star) {
            if (!ConfTable<ConfPvpClubAttribute>().GetByID(club.Id * 100 + star))
                report.Add(fmt::format("conf_pvp_club_attribute: row {} is missing", club.Id * 100 + star));
        }
    }
}

// With values beyond these limits, a ball would not fly at all, or would fly past every hole.
void CheckClubAndBallLimits(Report& report) {
    constexpr int maxStrength = 400, maxGaugeDelta = 1000;
    CheckRange(report, &ConfPvpClub::HeadDeg, "HeadDeg", 0, 60);
    CheckRange(report, &ConfPvpClubAttribute::Strength, "Strength", 1, maxStrength);
    // The two Accuracy columns have different scales, 0 to 1 for clubs and 0 to 100 for balls, so
    // a value cannot be carried over from one table to the other.
    CheckRange(report, &ConfPvpClubAttribute::Accuracy, "Accuracy", 0, 1);
    CheckRange(report, &ConfPvpClubAttribute::ClubControlMoveTimeDelta, "ClubControlMoveTimeDelta", 0, maxGaugeDelta);
    CheckRange(report, &ConfPvpBall::Strength, "Strength", 1, maxStrength);
    CheckRange(report, &ConfPvpBall::Accuracy, "Accuracy", 0, 100);
    CheckRange(report, &ConfPvpBall::WindResist, "WindResist", 0, 100);
}

void CheckLeagueShop(Report& report) {
    std::set<int> boxes;
    for (const ConfPvpBoxReward& row : ConfTable<ConfPvpBoxReward>().GetList()) {
        boxes.insert(row.BoxId);
        if (row.Weight < 1) report.Add(row, "Weight", "should be above 0");
        if (row.RewardCount < 1) report.Add(row, "RewardCount", "should be above 0");
        // Joins type and id to the form that prices have, such as "2:5", and lets the reader of
        // prices decide whether there is such an item.
        if (!Prizes::ReadPrice(fmt::format("{}:{}", row.RewardType, row.RewardId)))
            report.Add(row, "RewardId", fmt::format("there is no item {}:{}", row.RewardType, row.RewardId));
    }
    for (const ConfPvpBox& box : ConfTable<ConfPvpBox>().GetList()) {
        if (!boxes.contains(box.Id)) report.Add(box, "Id", "the box is empty");
        if (box.Diamond < 1) report.Add(box, "Diamond", "should be above 0");
        // If one box costs 50 diamonds, ten may cost 1 to 500; the same price as ten single boxes
        // is still allowed.
        if (box.TenDiamond < 1 || box.TenDiamond > 10 * box.Diamond)
            report.Add(box, "TenDiamond", "ten boxes cost more than one by one");
    }
    // Takes any list of ids, because it is used for both the diamond and the gold offers. An offer
    // must exist and hold a single reward, so no "|" may stand in it.
    const auto checkOffers = [&](const auto& ids) {
        for (const int id : ids) {
            const auto* const offer = ConfTable<ConfPvpShop>().GetByID(id);
            if (!offer) {
                report.Add(fmt::format("conf_pvp_shop: row {} is missing", id));
            } else if (offer->Reward.empty() || offer->Reward.find('|') != std::string::npos) {
                report.Add(*offer, "Reward", "should be one entry");
            }
        }
    };
    checkOffers(ConfPvpConst::SHOP_DIAMOND_ITEM_IDS);
    checkOffers(ConfPvpConst::SHOP_GOLD_ITEM_IDS);
    int passCount = 0;
    for (const ConfPvpShop& offer : ConfTable<ConfPvpShop>().GetList()) {
        // Counted over the whole table and compared after the loop, because having no pass is as
        // wrong as having two.
        passCount += offer.PurchaseType == 3;
        if (offer.ProductType != 0) report.Add(offer, "ProductType", "should be 0");
        // Offers with a store id are paid in the store, so only the others need a price that can
        // be read as league items.
        if (offer.GooglePlayId.empty() && !Prizes::ReadPrice(offer.Price))
            report.Add(offer, "Price", "\"" + offer.Price + "\" is no price in league items");
    }
    if (passCount != 1)
        report.Add(fmt::format("conf_pvp_shop: {} offers of PurchaseType 3, not the one pass", passCount));
    for (const auto id : {ConfPvpGoodsEnum::WEEK_TOUR_TICKETS, ConfPvpGoodsEnum::CONQUEST_TURBO_CARD,
                          ConfPvpGoodsEnum::PUTTER_GUIDE, ConfPvpGoodsEnum::MATCH_GREEN_TICKETS}) {
        const auto* const goods = ConfTable<ConfPvpGoods>().GetByID(id);
        // Goods without a row are passed over here and in the next loop; only rows that exist are
        // judged.
        if (goods && goods->Price.empty()) report.Add(*goods, "Price", "players may buy it: needs one");
    }
    for (const auto id : {ConfPvpGoodsEnum::CONQUEST_TURBO_CARD, ConfPvpGoodsEnum::PUTTER_GUIDE}) {
        const auto* const goods = ConfTable<ConfPvpGoods>().GetByID(id);
        if (goods && goods->Param1 < 1) report.Add(*goods, "Param1", "it would help nobody");
    }
}

void CheckGoalsAndRewards(Report& report) {
    CheckRange(report, &ConfPvpAchv::Points, "Points", 1, 1000);
    for (const ConfPvpQuest& quest : ConfTable<ConfPvpQuest>().GetList()) {
        if (quest.TrigValue < 1) report.Add(quest, "TrigValue", "should be above 0");
    }
    CheckRowsHaveRewards<ConfPvpQuest>(report);
    CheckConsecutiveIds<ConfPvpDailyReward>(report);
    CheckRowsHaveRewards<ConfPvpDailyReward>(report);
    const auto& titles = ConfTable<ConfPvpPrestige>().GetList();
    // The first title must need nothing, so that a player without experience already has one. An
    // empty table is let through, since there is no first row to read.
    if (!titles.empty() && titles.front().TotalExp != 0)
        report.Add(titles.front(), "TotalExp", "a new player has no experience");
    CheckRising(report, &ConfPvpPrestige::TotalExp, "TotalExp");
    // Ranks may have gaps, such as 1, 3, 10, but must rise from row to row, so no rank can stand
    // twice.
    CheckRising(report, &ConfPvPMatchWeeklyReward::Rank, "Rank");
    CheckRowsHaveRewards<ConfPvPMatchWeeklyReward>(report);
    CheckRising(report, &ConfPvPGreenReward::Rank, "Rank");
    CheckRowsHaveRewards<ConfPvPGreenReward>(report);
}

void CheckCommentary(Report& report) {
    const auto& lines = ConfTable<ConfPvpFightMessage1v1>().GetList();
    for (const ConfPvpFightMessage1v1& line : lines) {
        if (!line.SpecialConditon.empty() && line.SpecialConditon != "HOLE_IN_ONE")
            report.Add(line, "SpecialConditon", "should be blank or HOLE_IN_ONE");
        // The pairs refer to the strings of the row and do not copy them. The name of the column
        // goes along so that the report can point at the right cell.
        const std::pair<const char*, const std::string&> conditions[] = {{"StartGroundType", line.StartGroundType},
                                                                         {"EndGroundType", line.EndGroundType}};
        for (const auto& [column, condition] : conditions) {
            if (condition.empty()) continue;
            for (const std::string& part : Split(condition, "|")) {
                int ground = 0;
                // A part may start with "!". starts_with gives 1 or 0, which serves as the
                // position to start from, so "!3" and "3" both read as ground 3.
                if (!TryParse(part.substr(part.starts_with('!')), ground) ||
                    !ConfTable<ConfPvpGroundType>().GetByID(ground)) {
                    report.Add(line, column, "\"" + part + "\" is no ground");
                }
            }
        }
    }
    // The game shows the last line that fits a stroke.
    const bool isFirstUnconditional = !lines.empty() && lines.front().SpecialConditon.empty() &&
                                      lines.front().StartGroundType.empty() && lines.front().EndGroundType.empty();
    // As later lines win, a line without conditions is a fallback only at the top; further down it
    // would replace all lines above it.
    if (!isFirstUnconditional) report.Add("conf_pvp_fight_message1v1: the first line should fit every stroke");
}
}  // namespace

// An early return in CheckLevels ends only that part, so the other checks still run when there are
// no levels.
void CheckLeague(Report& report) {
    CheckLevels(report);
    CheckClubStars(report);
    CheckClubAndBallLimits(report);
    CheckLeagueShop(report);
    CheckGoalsAndRewards(report);
    CheckCommentary(report);
}
