// Tests the rules of CheckAllTables: breaks a cell in the loaded tables, removes rows or breaks a text, one at a time.
#include <gmock/gmock.h>

#include "Check.h"
#include "LogCapture.h"
#include "SetTable.h"
#include "core/Csv.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Resources.h"

namespace {
// Proves that CheckAllTables reports the faults it is meant to find: one table or text at a time
// is broken, the check runs, and one of its messages must contain the expected words.
// MakeBrokenTable reads the table's file, changes or drops the rows that a BrokenCell names and
// returns new CSV text, which SetTable puts in place of the loaded table. The breaks go into
// shared loaded data, so each one is undone before the next. Both tests end with a check that must
// give no message, which shows that nothing is reported without a break.
struct BrokenCell {
    const char* table;
    const char* key;     // like "1004" or "4,1"; empty: every row
    const char* column;  // empty: the row is removed
    const char* cell;
    const char* expectedMessage;  // part of the message that the check must give
};

// The table's file with the broken cell in it, or without the row.
std::string MakeBrokenTable(const BrokenCell& brokenCell, const TableInfo& info) {
    // Starts from the table's file and not from the loaded table, so an earlier break can't get
    // into this one. The test puts the same file's text back afterwards.
    const auto text = Resources::Text("Config/Auto/" + info.name);
    std::string broken;
    bool found = false;
    for (const std::string& line : Split(*text, "\n")) {
        // A blank line, such as the piece behind a last newline, has no cells to change or write
        // back. With an empty key in the entry it could also count as a found row.
        if (line.empty()) continue;
        auto cells = CSVService::parseLine2(line);
        std::string key;
        // info.key holds the positions of the key columns, and their cells are joined with commas.
        // With positions 0 and 1, a row that starts with 2,3 gets the key "2,3", the form used in
        // the entries. The whole key is compared, so "2" alone would not find that row.
        for (std::size_t i = 0; i < info.key.size() && i < cells.size(); ++i) {
            key += (i ? "," : "") + cells[static_cast<std::size_t>(info.key[i])];
        }
        // The first line with text holds the column names. Until it is written, broken is empty;
        // each later row finds text in it. This has to be read before the current line is added
        // below.
        const bool header = broken.empty();
        // An empty key takes every row but the header, without which the columns would have no
        // names. So conf_game_event_user, with neither key nor column, keeps its header and loses
        // all rows, while conf_talent2 gets "false" as IsFirst in every row.
        if (key == brokenCell.key || (!*brokenCell.key && !header)) {
            found = true;
            // Without a column the row is not written at all. An empty cell with a column is
            // another case: conf_special_train 101 keeps its row and has nothing in Requires. As
            // found is set before this, a removed row counts as found too.
            if (!*brokenCell.column) continue;
            // FindColumn gives a pointer into info.columns, so its distance from the first column
            // is the index, and cells stand in the same order. The entry must name a column that
            // the table has, and the row must reach that far.
            cells[static_cast<std::size_t>(info.FindColumn(brokenCell.column) - info.columns.data())] = brokenCell.cell;
        }
        // The line was taken apart into plain cells, so quotes must be added again where a cell
        // needs them. A bare comma would split its cell in two and move the columns behind it, and
        // the check would then see another fault than the one that was meant.
        for (std::size_t i = 0; i < cells.size(); ++i) broken += (i ? "," : "") + CSVService::QuoteIfNeeded(cells[i]);
        broken += "\n";
    }
    // If the key is not in the table, the text comes back unbroken and the expected message can't
    // appear, which would look like a fault of the check. This names the real cause. It does not
    // end the test, so the text is still returned.
    EXPECT_TRUE(found) << info.name << " has no row " << brokenCell.key;
    return broken;
}

// Breaks, checks and restores for each entry of the list, then checks once more with nothing
// broken. A further rule can be covered with one more entry, without other code.
TEST(TableChecks, ReportEachInvalidCell) {
    LogCapture log;
    // Texts are needed besides the tables, as some checks look from a cell to its text: conf_honor
    // 5 with the name cs_honor_none must be reported because there is no such text.
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();
    // The message can name another place than the broken one: without row 2,3 of conf_rank_point
    // it is about row 2,4, and with golfer 100003 moved to team 300002 it says that conf_team
    // 300001 has 4 golfers, not 5. A value should keep to the other rules as far as possible: the
    // second Bg of conf_course 101 has all 18 values, since a wrong number of them has its own
    // message, and breaks its rule with 7 at both hole 1 and hole 2. Expected words must match
    // exactly, down to the curved apostrophe in "player’s".
    const BrokenCell brokenCells[] = {
        // cells
        {"conf_schedule", "101", "Courses", "999", "conf_schedule 101 Courses: there is no conf_course 999"},
        {"conf_match", "2001", "Eligibility", "1|99", "Eligibility: there is no conf_match_eligibility 99"},
        {"conf_schedule", "102", "Id", "101", "conf_schedule 101: the key stands twice"},
        {"conf_event", "303", "", "", "conf_event: row 303 HOF is missing"},
        {"conf_honor", "5", "Code", "X", "conf_honor 5 Code: should be PROFESSIONAL_CHAMPION"},
        {"conf_exchange", "1001", "Reward", "1:1", "\"1:1\" is no type:id:count"},
        {"conf_exchange", "1001", "Reward", "3:5:1", "there is no conf_goods 5"},
        {"conf_exchange", "1001", "Reward", "9:5:1", "there is no item type 9"},
        {"conf_exchange", "1001", "Reward", "1:1:0", "gives nothing"},
        {"conf_exchange", "1001", "Reward", "1:1:5|1:2:5", "more than 1 entries"},
        {"conf_exchange", "1001", "Reward", "2:1:50", "has the picture of money"},
        {"conf_event_content", "900002", "Rewards", "4:400001:1|4:400001:1", "a club twice"},
        {"conf_talent_level_up", "1051", "UpgradeNeed", "7:7002:1", "cannot be paid with"},
        {"conf_talent_level_up", "1051", "UpgradeNeed", "1:1:5|1:1:5", "is taken twice"},
        {"conf_exchange", "1001", "Diamond", "10", "\"10\" is no encoded amount"},
        {"conf_special_train", "101", "Requires", "", "is no pair of numbers"},
        {"conf_achv", "101011", "Condition", "x", "\"x\" is no whole number"},
        {"conf_course", "101", "MapPic", "Course 101", "is no picture’s name"},
        {"conf_honor", "5", "Name", "cs_honor_none", "there is no text for cs_honor_none"},
        {"conf_team", "300001", "ShortName", "QHCXY", "has 5 letters, 4 at most"},
        {"conf_npc", "100002", "Name", "Quillhaven College", "\"Quillhaven College\" stands twice"},
        // calendar
        {"conf_schedule", "123", "Month", "8", "a draft on 08-27"},
        {"conf_timeline", "100104", "Day", "31", "a sign-up behind a draft"},
        {"conf_timeline", "100206", "Day", "26", "the highest tier drafts first"},
        {"conf_timeline", "900012", "Day", "30", "there is no 02-30"},
        {"conf_timeline", "100102", "Month", "5", "stage 2 starts on 05-12"},
        {"conf_timeline", "100103", "Month", "6", "an award on 06-30"},
        {"conf_timeline", "400202", "Month", "9", "only the first is shown"},
        {"conf_timeline", "900021", "Day", "30", "the career should end on 31 August at 50"},
        {"conf_timeline", "900001", "Day", "20", "no quiet day"},
        {"conf_timeline", "100101", "Month", "0", "there is no 00-08"},
        {"conf_event_content", "100105", "ExtraParam", "21|80", "3 numbers are read"},
        {"conf_event_content", "100103", "EventId", "301", "a season ends itself"},
        {"conf_event_content", "900011", "ExtraParam", "40|2|14|23", "cannot be opened"},
        {"conf_event", "306", "Pause", "0", "conf_event 306 Pause"},
        {"conf_schedule", "107", "Day", "5", "two rounds on 02-05"},
        {"conf_schedule", "101", "Day", "8", "begins on its season’s first day"},
        {"conf_schedule", "101", "Day", "7", "played a year late"},
        {"conf_schedule", "214", "Day", "12", "behind the last major"},
        {"conf_schedule", "323", "MatchDays", "20", "the season is not over by 1 September"},
        // golfers, teams and numbers of entrants
        {"conf_npc", "100001", "Id", "99", "is a player’s own golfer"},
        {"conf_npc", "100001", "Ability", "1|2", "should have 12 numbers"},
        {"conf_npc", "102001", "TeamId", "300001", "it would take them in"},
        {"conf_npc", "100005", "Ability", "90|90|90|90|90|90|90|90|90|90|90|90", "the weakest"},
        {"conf_team", "300001", "AreaId", "2", "has 7 teams, not 8"},
        {"conf_team", "300090", "", "", "start team 300090 is missing"},
        {"conf_n_c_a_a_area", "6", "", "", "the playoffs need 6 areas, not 5"},
        {"conf_npc", "100003", "TeamId", "300002", "conf_team 300001: has 4 golfers, not 5"},
        {"conf_schedule", "34", "Day", "1", "team days stand in the order of their dates"},
        {"conf_schedule", "33", "Person", "50", "40 are left by then"},
        {"conf_event_content", "100105", "ExtraParam", "21|81|10", "3 days halve a field of 80"},
        {"conf_event_content", "100206", "ExtraParam", "99|160|20", "more entrants than the tier has golfers"},
        {"conf_schedule", "51", "Person", "62", "each side needs 31 golfers"},
        {"conf_schedule", "411", "Person", "60", "only 50 golfers may play"},
        {"conf_individual_tour_rule", "101", "MaxNpcScore", "3", "golfers have such a score"},
        {"conf_rank_point", "2,3", "", "", "conf_rank_point 2,4 Order: 3 should follow here"},
        {"conf_rank_point", "2,3", "Rank", "1", "should be above the one before"},
        {"conf_match", "1004", "Purse", "200000000", "more than an amount can hold"},
        {"conf_rank_erning", "1,1", "PursePercent", "19", "the prizes are 101 percent of the purse"},
        {"conf_schedule", "31", "RankErningId", "1", "every college would win the first prize"},
        {"conf_schedule", "31", "Winds", "400|100", "lowest and highest"},
        // courses
        {"conf_course", "101", "Bg", "8|6|5", "has 3 values, not 18"},
        {"conf_course", "101", "Bg", "7|7|7|1|10|2|5|4|10|5|2|6|8|7|3|5|6|9", "hole 2 looks like the one before"},
        {"conf_course", "101", "Holes", "3|4|4|4|4|4|4|4|4|4|4|4|4|4|4|4|4|3", "no par 3"},
        {"conf_course", "101", "Green", "13", "a grade from 1 to 12"},
        {"conf_hole_shaft", "12", "", "", "no way to play hole type 1 in 5"},
        {"conf_hole_shaft", "3", "Putter", "2", "the clubs add up to 3"},
        {"conf_hole_shaft", "1", "Par", "4", "hole 3 is a par 3, its type is none"},
        {"conf_hole_shaft", "148", "Strokes", "11", "more than ten are never played"},
        // ages, abilities, talents
        {"conf_age", "44", "", "", "conf_age: row 44 is missing"},
        {"conf_match_c_d", "18", "CdTime", "5", "the very first Next would be refused"},
        {"conf_ability", "1", "HexAttrs", "200001:60|200002:0|200003:0|200004:0|200005:0", "110 percent"},
        {"conf_ability_level", "7", "UpgradeExp", "99", "the levels so far need"},
        {"conf_talent", "300001", "Ability", "1|2", "stands under two talents"},
        {"conf_personal_trian", "101", "LastDays", "30", "should be 7"},
        {"conf_talent2", "101", "GridIndex", "2", "the first cell of GridOcuupy"},
        {"conf_talent2", "101", "GridOcuupy", "2", "cell 2 is taken"},
        {"conf_talent_group_level_up", "33", "ExpNeedTotal", "400", "all talents of the group give"},
        {"conf_talent2", "205", "GridOcuupy", "8|13", "side by side"},
        {"conf_talent2", "", "IsFirst", "false", "conf_talent2 101 GridOcuupy: can never be unlocked"},
        // clubs, shops, goals
        {"conf_golf_shaft_attribute", "40000107", "", "", "row 40000107 is missing"},
        {"conf_golf_shaft_attribute", "40000107", "Abilities", "12:5:0", "lifts ability 12 too"},
        {"conf_golf_shaft_attribute", "40000110", "Abilities", "1:2:0|2:2:0", "this star raises no ability"},
        {"conf_golf_ball", "7002", "Durability", "-1", "only ball 7001 never wears out"},
        {"conf_shop", "2", "GooglePlayId", "puttora.diamonds.60", "another product has it too"},
        {"conf_shop", "2", "ProductType", "1", "granted again at every start"},
        {"conf_shop", "2", "Price", "5 EUR", "should be \"$\" and a number"},
        {"conf_shop", "2001", "GooglePlayId", "x", "is no store product"},
        {"conf_shop", "", "Type", "3", "the daily shop needs 3 offers of Type 2"},
        {"conf_shop", "", "Type", "2", "the daily shop needs 2 offers of Type 3"},
        {"conf_shop_box", "1", "Diamond", "31", "another price than is shown"},
        {"conf_box_reward", "101", "Weight", "0", "conf_box_reward 101 Weight: should be above 0"},
        {"conf_achv", "101012", "Condition", "290", "above the step before"},
        {"conf_achv_point_reward", "1", "NeedPoint", "0", "could be claimed again"},
        {"conf_battle_pass_reward", "107", "", "", "levels rise by one"},
        {"conf_honor", "14", "Repeat", "1", "conf_honor 14 Repeat"},
        {"conf_xmas_reward_pool", "5", "Day", "6", "lamp 5 should follow here"},
        // league
        {"conf_pvp_daily_reward", "1", "Reward", "9:nonsense", "\"9:nonsense\" is no type:id:count"},
        {"conf_pvp_daily_reward", "1", "Reward", "5:1:1", "there is no item type 5"},
        {"conf_pvp_daily_reward", "1", "Reward", "2:300009:1", "there is no conf_pvp_goods 300009"},
        {"conf_pvp_daily_reward", "1", "Reward", "", "conf_pvp_daily_reward 1 Reward: gives nothing"},
        {"conf_pvp_daily_reward", "3", "", "", "conf_pvp_daily_reward 4 Id: 3 should follow here"},
        {"conf_pvp_quest", "4", "RewardPool", "1:1:5;1:1", "\"1:1\" is no type:id:count"},
        {"conf_pvp_quest", "4", "TrigId", "7", "there is no conf_pvp_quest_trigger 7"},
        {"conf_pvp_quest", "4", "TrigValue", "0", "conf_pvp_quest 4 TrigValue"},
        {"conf_pvp_quest_trigger", "1005", "Id", "1006", "conf_pvp_quest_trigger 1006 Id: nothing counts it"},
        {"conf_pvp_goods", "300005", "Price", "3:100001:1", "is no price in league items"},
        {"conf_pvp_goods", "300005", "Price", "1:2:21691754|1:2", "is no price in league items"},
        {"conf_pvp_goods", "300005", "Price", "", "players may buy it"},
        {"conf_pvp_achv", "200011", "Condition", "1|x", "ends with no whole number"},
        {"conf_pvp_achv", "200012", "Condition", "9|1000", "above the step before"},
        {"conf_pvp_achv_point_reward", "15", "NeedPoint", "99999", "all achievements give"},
        {"conf_pvp_battle_pass_reward", "107", "", "", "conf_pvp_battle_pass_reward 108 Level: levels rise by one"},
        {"conf_pvp_match1vs1", "600002", "Level", "3", "conf_pvp_match1vs1 600002 Level: 2 should follow here"},
        {"conf_pvp_match1vs1", "600002", "LoseTrophy", "22", "an even player would never climb"},
        {"conf_pvp_match1vs1", "600002", "RandCourses", "2002|999", "there is no conf_pvp_course 999"},
        {"conf_pvp_match1vs1", "600002", "EnterBgColor", "green", "should be #RRGGBB"},
        {"conf_pvp_match1vs1", "600002", "Cost", "50",
         "conf_pvp_match1vs1 600002 Cost: should be above the row before"},
        {"conf_pvp_match1vs1", "600001", "Cost", "500", "a new player can’t pay it"},
        {"conf_pvp_course_map", "2003,1", "", "", "course 2003 has no hole 1"},
        {"conf_pvp_course_map", "2003,1", "ClubControlMoveTime", "0", "0 is not between 300 and 1000"},
        {"conf_pvp_course_map", "2003,1", "Yard", "260", "the hole is 160 yards away"},
        {"conf_pvp_birdie_course_map", "2904,5,0", "GroundFrictionBonus", "3-50", "is no ground:percent"},
        {"conf_pvp_conquest_course", "2", "HoleCount", "20", "the course has 18 holes"},
        {"conf_pvp_conquest_course", "2", "Country", "999", "there is no conf_country 999"},
        {"conf_pvp_conquest_course_map", "1,5,0", "Pass", "5:1", "not even an ace meets \"5:1\""},
        {"conf_pvp_conquest_course_map", "1,5,0", "Desc", "cs_lg_target_no_sand", "the target 1:-1"},
        {"conf_pvp_match1vs1_npc", "100", "Trophy", "3000", "nobody is near those with fewer cups"},
        {"conf_pvp_match1vs1_npc", "", "Name", "Jo", "\"Jo\" stands twice"},
        {"conf_pvp_club_attribute", "10001100", "", "", "row 10001100 is missing"},
        {"conf_pvp_club", "100004", "HeadDeg", "0", "all clubs but the putter lift the ball"},
        {"conf_pvp_goods", "300003", "Param1", "0", "it would help nobody"},
        {"conf_pvp_club_star", "4", "", "", "conf_pvp_club_star 5 Id: 4 should follow here"},
        {"conf_pvp_box_reward", "101", "RewardId", "7", "there is no item 2:7"},
        {"conf_pvp_box_reward", "101", "Weight", "0", "conf_pvp_box_reward 101 Weight"},
        {"conf_pvp_box_reward", "", "BoxId", "1", "conf_pvp_box 2 Id: the box is empty"},
        {"conf_pvp_box", "1", "TenDiamond", "101", "ten boxes cost more than one by one"},
        {"conf_pvp_shop", "2001", "Price", "10 diamonds", "is no price in league items"},
        {"conf_pvp_shop", "2", "GooglePlayId", "puttora.diamonds.60", "another product has it too"},
        {"conf_pvp_shop", "3", "", "", "conf_pvp_shop: row 3 is missing"},
        {"conf_pvp_shop", "3001", "PurchaseType", "1", "not the one pass"},
        {"conf_pvp_prestige", "1", "TotalExp", "5", "a new player has no experience"},
        {"conf_pv_p_match_weekly_reward", "3", "Rank", "2", "conf_pv_p_match_weekly_reward 3 Rank"},
        {"conf_pv_p_green_reward", "3", "RewardPool", "", "conf_pv_p_green_reward 3 Reward: gives nothing"},
        {"conf_pvp_fight_message1v1", "5", "EndGroundType", "!7", "\"!7\" is no ground"},
        {"conf_pvp_fight_message1v1", "1", "", "", "the first line should fit every stroke"},
        // story
        {"conf_game_event_user", "", "", "", "only 0 events at 50"},
        {"conf_game_event_user_choose", "10011", "Reward", "", "a message names what was given"},
        {"conf_live_t_v_dialog", "2", "Round", "1", "show 1 needs 4 opening lines"},
        {"conf_target", "100101", "Targets", "4:1", "kind 4 is not used"},
    };
    // Each round must leave the tables as it found them. Entries can share their expected words:
    // "another product has it too" is asked of conf_shop and later of conf_pvp_shop, so a break
    // left over from the first could make the second pass without being found.
    for (const BrokenCell& brokenCell : brokenCells) {
        // The name must be one that FindTable knows, as its result is used at once without a test
        // for null.
        const TableInfo& info = *FindTable(brokenCell.table);
        SetTable(info, MakeBrokenTable(brokenCell, info));
        // One fitting message is enough and others may stand beside it, because a single break can
        // upset several rules. EXPECT lets the loop go on after a failure; an ASSERT would leave
        // the test here, with the table still broken and the remaining entries untried.
        EXPECT_THAT(CheckAllTables(), testing::Contains(testing::HasSubstr(brokenCell.expectedMessage)))
            << brokenCell.table << " " << brokenCell.key << " " << brokenCell.column << " = " << brokenCell.cell;
        // Takes the text from the same file that MakeBrokenTable started from, so no copy of the
        // loaded table has to be kept.
        SetTable(info, *Resources::Text("Config/Auto/" + info.name));
    }
    // Gives the loop its meaning: if a message came up without any break, an entry could pass
    // because of it. It also fails if a table was not fully restored.
    EXPECT_THAT(CheckAllTables(), testing::IsEmpty());
}

// Does the same for texts, but changes a single key instead of a whole table. The tables are
// loaded as well, since the messages depend on where a text is used, like "conf_main_msg 2
// Content".
TEST(TableChecks, ReportEachInvalidText) {
    LogCapture log;
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();
    struct Text {
        const char* key;
        const char* text;
        const char* expectedMessage;
    };
    // A bar separates variants. In "{0} is done.|{1} is not." the second one asks for {1}, which
    // nothing fills, and "Done.||Over." has nothing between its two bars. "One|Two" is refused for
    // a name, where only one text is shown. "Champion of very nearly everything" has 34 characters
    // where 24 are allowed. These texts go into a CSV line without quotes, so a new one must not
    // contain a comma or a quote.
    const Text texts[] = {
        {"cs_honor_5_name", "Champion of very nearly everything", "24 at most"},
        {"cs_main_msg_2_content", "{0} is done.|{1} is not.", "conf_main_msg 2 Content: nothing fills {1}"},
        {"cs_main_msg_7_content", "Done.||Over.", "has an empty variant"},
        {"cs_honor_5_name", "One|Two", "only one text is shown"},
        {"cs_match_type_1_name", "Tours {", "nothing fills {"},
        {"cs_main_msg_2_content", "Done: {0.", "nothing fills {0."},
    };
    // Two keys, cs_honor_5_name and cs_main_msg_2_content, come up twice. Without the restoring at
    // the end of the round, their second turn would take the broken text for the original.
    for (const Text& text : texts) {
        // Kept as a string of its own, because the next line loads another text under the same
        // key.
        const std::string originalText = i18nManager::i18n(text.key);
        // A small table with a header and one row, so no other key is named in it. Braces such as
        // {0} or a lone { arrive unchanged, since fmt looks for placeholders in its format string
        // and not in the arguments.
        i18nManager::_LoadI18NTxt(fmt::format("key,en\n{},{}\n", text.key, text.text));
        // Does not stop at a failure, so the original text is put back in any case and the other
        // texts are still tried.
        EXPECT_THAT(CheckAllTables(), testing::Contains(testing::HasSubstr(text.expectedMessage))) << text.key;
        // Unlike the texts in the list, the original may contain commas or quotes. Without
        // QuoteIfNeeded, a text like "Well done, champion" would come back cut off at the comma.
        i18nManager::_LoadI18NTxt(fmt::format("key,en\n{},{}\n", text.key, CSVService::QuoteIfNeeded(originalText)));
    }
    // Shows that every text was restored in full and that the messages above came from the broken
    // texts alone.
    EXPECT_THAT(CheckAllTables(), testing::IsEmpty());
}
}  // namespace
