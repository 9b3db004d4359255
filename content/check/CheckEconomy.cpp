// Clubs, balls, shops, boxes and goals: what is bought, drawn and claimed.
#include <algorithm>
#include <map>

#include "Check.h"
#include "core/CodecUtils.h"
#include "core/Text.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/GoalRules.h"

namespace {
// The abilities in "ability:bonus:percent|..."; -1 for an entry that cannot be read.
std::vector<int> ParseRaisedAbilities(const std::string& cell) {
    std::vector<int> abilities;
    // An empty cell gives an empty list, not a -1, so a row that raises nothing passes both
    // callers without a report.
    if (cell.empty()) return abilities;
    for (const std::string& part : Split(cell, "|")) {
        const auto fields = Split(part, ":");
        int ability = 0, bonus = 0, percent = 0;
        // All three fields must be whole numbers and the ability must lie in 1 to 12: "3:5:10"
        // gives 3, while "13:5:10" and "3:5" give -1. The size is tested first because the other
        // tests index into the fields. Bad entries stay in the list, so a caller reports once for
        // each of them.
        const bool isValid = fields.size() == 3 && TryParse(fields[0], ability) && TryParse(fields[1], bonus) &&
                             TryParse(fields[2], percent) && ability >= 1 && ability <= 12;
        abilities.push_back(isValid ? ability : -1);
    }
    return abilities;
}

// Goes through each pair of club and star step and looks up the attribute row that belongs to it.
// The star table itself is checked only afterwards, then the balls, whose abilities use the same
// cell format as those of the clubs.
void CheckClubs(Report& report) {
    const auto& steps = ConfTable<ConfGolfShaftStar>().GetList();
    // The type of club that was first seen to raise each ability. It is kept across all clubs and
    // stars, because an ability may belong to one type only.
    std::map<int, int> kindByAbility;
    for (const ConfGolfShaftInfo& club : ConfTable<ConfGolfShaftInfo>().GetList()) {
        for (const ConfGolfShaftStar& step : steps) {
            // Club 3 at star 12 has row 312. The star has two digits, so ids of different clubs
            // stay apart only up to star 99.
            const int id = club.Id * 100 + step.Star;
            const auto* const row = ConfTable<ConfGolfShaftAttribute>().GetByID(id);
            if (!row) {
                report.Add(fmt::format("conf_golf_shaft_attribute: row {} is missing", id));
                // Everything below reads the row, so a missing one ends this step here. The report
                // names the table because there is no row to attach it to.
                continue;
            }
            if (row->ShaftId != club.Id || row->Star != step.Star)
                report.Add(*row, "Id", "should be ShaftId x 100 + Star");
            constexpr int kStepsPerStar = 5;
            // The row five steps earlier: for star 10 of club 3, row 310 is compared with row 305.
            // If there is no such row, as may be the case for star 5, the comparison is skipped.
            const auto* const lastStar = ConfTable<ConfGolfShaftAttribute>().GetByID(id - kStepsPerStar);
            if (step.Star % kStepsPerStar == 0 && lastStar && lastStar->Abilities == row->Abilities)
                report.Add(*row, "Abilities", "this star raises no ability");
            for (const int ability : ParseRaisedAbilities(row->Abilities)) {
                if (ability < 0) {
                    report.Add(*row, "Abilities", "should be ability:bonus:percent|...");
                } else if (const int kind = kindByAbility.emplace(ability, club.Type).first->second;
                           kind != club.Type) {
                    report.Add(*row, "Abilities",
                               fmt::format("kind {} lifts ability {} too: only the last would count", kind, ability));
                }
            }
        }
    }
    // Stars must count 1, 2, 3 in table order, so the row at index i must hold i + 1.
    for (std::size_t i = 0; i < steps.size(); ++i) {
        if (steps[i].Star != static_cast<int>(i) + 1)
            report.Add(steps[i], "Star", fmt::format("{} should follow here", i + 1));
    }
    for (const ConfGolfBall& ball : ConfTable<ConfGolfBall>().GetList()) {
        const bool normal = ball.Id == static_cast<int>(ConfGolfBallEnum::Normal);
        // The first half works both ways: the normal ball must have -1 and no other ball may. The
        // second half catches the remaining bad values of other balls, such as 0 or -2.
        if (normal != (ball.Durability == -1) || (!normal && ball.Durability < 1)) {
            report.Add(ball, "Durability", "only ball 7001 never wears out, with -1");
        }
        for (const int ability : ParseRaisedAbilities(ball.Abilities)) {
            if (ability < 0) report.Add(ball, "Abilities", "should be ability:bonus:percent|...");
        }
    }
}

void CheckShops(Report& report) {
    // Accepts "$0.99" but not "0.99" or "$0". The test for "$" must come first, because substr(1)
    // throws on an empty string.
    const auto isPrice = [](const std::string& price) {
        float amount = 0;
        return price.starts_with("$") && TryParse(price.substr(1), amount) && amount > 0;
    };
    // Store ids seen so far. The set is shared by the three shop tables checked below, so an id
    // may not come back in another table either.
    std::set<std::string> products;
    // Works for any row type with the columns GooglePlayId, LogStr and Price. The caller decides
    // what counts as a store product, since each table marks it in its own way.
    const auto checkProduct = [&](const auto& row, bool isStoreProduct) {
        // Equality catches two mistakes at once: a store product without an id, and another offer
        // that has one. Only ids of store products reach the set, so blank ids never count as
        // duplicates.
        if (isStoreProduct == row.GooglePlayId.empty()) {
            report.Add(row, "GooglePlayId",
                       isStoreProduct ? "a store product needs one" : "is no store product: should be blank");
        } else if (isStoreProduct && !products.insert(row.GooglePlayId).second) {
            report.Add(row, "GooglePlayId", "another product has it too");
        }
        if (row.LogStr.empty()) report.Add(row, "LogStr", "should be filled");
        if (isStoreProduct && !isPrice(row.Price)) report.Add(row, "Price", "should be \"$\" and a number");
    };
    int goodsCount = 0, ballCount = 0;
    for (const ConfShop& offer : ConfTable<ConfShop>().GetList()) {
        checkProduct(offer, offer.Type == 1);
        // The comparison turns true into 1 and false into 0, so the ad-free product needs exactly
        // 1 and all others exactly 0.
        if (offer.ProductType != (offer.Id == ConfConst::SHOP_ADFREE_ID)) {
            report.Add(offer, "ProductType", "1 is granted again at every start: for the ad-free product alone");
        }
        goodsCount += offer.Type == 2;
        ballCount += offer.Type == 3;
        // Type 1 is sold for real money and checkProduct has already read its price. The rules
        // below are for offers paid with game currency.
        if (offer.Type == 1) continue;
        const auto price = Split(offer.Price, ":");
        // "1:2:50" passes, "1:3:50" and "1:2" do not. The number of fields is tested before any of
        // them is read.
        if (price.size() != 3 || price[0] != "1" || (price[1] != "1" && price[1] != "2")) {
            report.Add(offer, "Price", "should be one entry of money or diamonds");
        }
        if (offer.Reward.empty() || offer.Reward.find('|') != offer.Reward.npos) {
            report.Add(offer, "Reward", "should be one entry");
        }
        if (offer.DailyLimit < 1) report.Add(offer, "DailyLimit", "should be 1 or more");
    }
    if (goodsCount < ConfConst::DAILY_SHOP_ITEM_COUNT) report.Add("conf_shop: the daily shop needs 3 offers of Type 2");
    if (ballCount < ConfConst::DAILY_BALL_SHOP_ITEM_COUNT)
        report.Add("conf_shop: the daily shop needs 2 offers of Type 3");
    for (const ConfTriggerShop& pack : ConfTable<ConfTriggerShop>().GetList()) {
        checkProduct(pack, pack.IsPurchase != 0);
        // SelfCount is how many entries the buyer picks from Reward: with three entries separated
        // by "|", it may be 3 at most.
        if (pack.SelfCount > static_cast<int>(Split(pack.Reward, "|").size())) {
            report.Add(pack, "SelfCount", "more than there is to choose from");
        }
    }
    // Only the product columns are checked here, against the same set of ids. Rewards and league
    // prices of this table are checked in CheckLeagueShop.
    for (const ConfPvpShop& offer : ConfTable<ConfPvpShop>().GetList()) checkProduct(offer, offer.Type == 1);
    for (const int id : ConfConst::SPONSOR_EXCHANGE_IDS) {
        if (!ConfTable<ConfExchange>().GetByID(id)) report.Add(fmt::format("conf_exchange: row {} is missing", id));
    }
    for (const int id : ConfConst::LUCKYBALL_EXCHANGE_IDS) {
        if (!ConfTable<ConfExchange>().GetByID(id)) report.Add(fmt::format("conf_exchange: row {} is missing", id));
    }
    // The price stands in the table twice, plain and encoded. Text that makes the decoder throw
    // counts as a mismatch, so one bad cell becomes a report and does not end the whole check.
    const auto isEncodingOf = [](int amount, const std::string& encoded) {
        try {
            return DecodeUtil::DecodeToInt(encoded) == amount;
        } catch (const std::exception&) {
            return false;
        }
    };
    for (const ConfShopBox& box : ConfTable<ConfShopBox>().GetList()) {
        if (!isEncodingOf(box.Diamond, box.DiamondEncode))
            report.Add(box, "DiamondEncode", "charges another price than is shown");
        if (!isEncodingOf(box.TenDiamond, box.TenDiamondEncode)) {
            report.Add(box, "TenDiamondEncode", "charges another price than is shown");
        }
    }
}

void CheckBoxes(Report& report) {
    std::set<int> boxes;
    for (const ConfBoxReward& row : ConfTable<ConfBoxReward>().GetList()) {
        // The box is noted even if its row has problems, so a box with only faulty rows is not
        // also reported as empty.
        boxes.insert(row.BoxId);
        if (row.Weight < 1) report.Add(row, "Weight", "should be above 0");
        if (row.Reward.empty()) report.Add(row, "Reward", "should be one entry");
    }
    for (const ConfShopBox& box : ConfTable<ConfShopBox>().GetList()) {
        if (!boxes.contains(box.BoxId)) report.Add(box, "BoxId", "the box is empty");
    }
    // This box is named by a constant and not by a row of conf_shop_box, so the loop above need
    // not cover it.
    if (!boxes.contains(ConfConst::BALL_SHOP_ADS_BOX_ID)) report.Add("conf_box_reward: the free ball box is empty");

    // At most two of the wheel's eight slots have the same item, and at most two (fragments: three) the same kind of
    // item.
    std::map<int, std::set<std::string>> kinds;
    int usableSlots = 0;
    for (const ConfLuckyWheel& slot : ConfTable<ConfLuckyWheel>().GetList()) {
        // The kind is the first character of the reward, read as a digit; an empty reward falls
        // under kind 0. The set keeps equal rewards once, so only different ones add to what a
        // kind can fill.
        kinds[slot.Reward.empty() ? 0 : slot.Reward[0] - '0'].insert(slot.Reward);
        if (slot.Weight < 1) report.Add(slot, "Weight", "should be above 0");
        if (slot.GeneralWeight < 1) report.Add(slot, "GeneralWeight", "weights are divided by it: should be above 0");
    }
    // Four different rewards of kind 1, one of kind 2 and four of kind 5 fill 2 + 1 + 3 = 6 slots,
    // which is too few.
    for (const auto& [kind, rewards] : kinds)
        usableSlots += std::min<int>(static_cast<int>(rewards.size()), kind == 5 ? 3 : 2);
    if (usableSlots < 8) report.Add(fmt::format("conf_lucky_wheel: fills only {} of 8 slots", usableSlots));
}

// The rules for achievements, their boxes and the pass are the same in the career and in the league.
template <class Award, class Box, class Trigger>
void CheckAchievements(Report& report, Trigger Award::* trigger) {
    std::map<Trigger, std::int64_t> steps;  // last threshold by counter
    int points = 0;
    for (const Award& achievement : ConfTable<Award>().GetList()) {
        const auto threshold = GoalRules::ParseThreshold(achievement.Condition);
        // A row whose condition gives no threshold is left out entirely, so its points do not
        // count towards the total that the boxes need.
        if (!threshold) continue;
        // A new counter starts at 0, so its first threshold must be above 0. Rows of one counter
        // may be mixed with others, but must rise among themselves: 10, 50, 50 reports the third.
        const auto [last, first] = steps.emplace(achievement.*trigger, 0);
        if (*threshold <= last->second) report.Add(achievement, "Condition", "should be above the step before");
        last->second = *threshold;
        if (achievement.CompareType != ">=") report.Add(achievement, "CompareType", "should be \">=\"");
        points += achievement.Points;
    }
    int previousPoints = 0, id = 0;
    for (const Box& box : ConfTable<Box>().GetList()) {
        if (box.Id != ++id) report.Add(box, "Id", fmt::format("box {} should follow here", id));
        if (box.NeedPoint < 1) report.Add(box, "NeedPoint", "a box claimed at 0 could be claimed again");
        if (box.NeedPoint <= previousPoints) report.Add(box, "NeedPoint", "should be above the box before");
        // Needs the sum from the loop above: if all achievements together give 300 points, a box
        // at 310 could never be opened.
        if (box.NeedPoint > points) report.Add(box, "NeedPoint", fmt::format("all achievements give {}", points));
        if (box.Reward.empty()) report.Add(box, "Reward", "gives nothing");
        previousPoints = box.NeedPoint;
    }
}

// Expects the rows of a round to stand together. When the round changes, levels start again at 1
// and points may fall, so rounds 1, 1, 2 with levels 1, 2, 1 pass.
template <class Level>
void CheckBattlePass(Report& report) {
    const Level* before = nullptr;
    for (const Level& level : ConfTable<Level>().GetList()) {
        const bool isSameRound = before && before->Round == level.Round;
        if (level.Level != (isSameRound ? before->Level + 1 : 1))
            report.Add(level, "Level", "levels rise by one, from 1");
        if (isSameRound && level.Point <= before->Point) report.Add(level, "Point", "should be above the level before");
        before = &level;
    }
}

void CheckGoals(Report& report) {
    // The two tables spell the column of the counter differently, so it is passed as a pointer to
    // the member.
    CheckAchievements<ConfAchv, ConfAchvPointReward>(report, &ConfAchv::TriggrId);
    CheckAchievements<ConfPvpAchv, ConfPvpAchvPointReward>(report, &ConfPvpAchv::TriggerId);
    CheckBattlePass<ConfBattlePassReward>(report);
    CheckBattlePass<ConfPvpBattlePassReward>(report);
    const auto& levels = ConfTable<ConfPvpBattlePassReward>().GetList();
    for (std::size_t i = 0; i < levels.size(); ++i) {
        // A row is the last of its round if the table ends or the next row has another round. The
        // test for the end comes first, so the next row is read only if it exists.
        const bool isLast = i + 1 == levels.size() || levels[i + 1].Round != levels[i].Round;
        if (isLast && !levels[i].Reward1.empty())
            report.Add(levels[i], "Reward1", "the last level's button claims for the premium side only");
    }
    constexpr std::size_t kMaxQuests = 6;  // their page has room for no more
    // Index 6 is the first row too many, and it exists because the size was just found to be above
    // 6.
    if (ConfTable<ConfPvpQuest>().GetList().size() > kMaxQuests)
        report.Add(ConfTable<ConfPvpQuest>().GetList()[kMaxQuests], "Id", "LGQuestUI shows six quests");
    for (const int id : {14, 15}) {
        const ConfHonor* const honor = ConfTable<ConfHonor>().GetByID(id);
        if (honor && honor->Repeat)
            report.Add(*honor, "Repeat", "is awarded after every event while the rank holds: should be 0");
    }
    int lamp = 0;
    for (const ConfXmasRewardPool& row : ConfTable<ConfXmasRewardPool>().GetList()) {
        if (row.Day != ++lamp) report.Add(row, "Day", fmt::format("lamp {} should follow here", lamp));
        // With MinCount 2 and MaxCount 4, at least 3 entries are needed. An empty cell is reported
        // whatever the counts are.
        if (row.MaxCount - row.MinCount + 1 > static_cast<int>(Split(row.Reward, "|").size()) || row.Reward.empty()) {
            report.Add(row, "Reward", "has fewer entries than are granted");
        }
    }
    // The counter rose once per row, so here it is the number of rows, even if some of their days
    // were wrong.
    if (lamp != ConfConst::XMAS_ONEDAY_LIGHT) report.Add(fmt::format("conf_xmas_reward_pool: {} lamps, not 13", lamp));
}
}  // namespace

// The four parts share no state but the report, so their order decides only the order of the
// findings.
void CheckEconomy(Report& report) {
    CheckClubs(report);
    CheckShops(report);
    CheckBoxes(report);
    CheckGoals(report);
}
