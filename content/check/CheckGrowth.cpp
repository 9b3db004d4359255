// Ages, abilities, talents, trainings and trainers.
#include <algorithm>
#include <map>
#include <numeric>

#include "Check.h"
#include "core/Text.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfPeople.h"

namespace {
constexpr int kLastAge = 60;
constexpr int kExpPerTalentLevel =
    20;  // experience that a group gains when one of its talents is unlocked or rises by a level

void CheckAges(Report& report) {
    // Both ends are included, so each of the two tables needs 43 rows, one for each age from 18 to
    // 60.
    for (int age = 18; age <= kLastAge; ++age) {
        if (!ConfTable<ConfAge>().GetByID(age)) report.Add(fmt::format("conf_age: row {} is missing", age));
        if (!ConfTable<ConfMatchCD>().GetByID(age)) report.Add(fmt::format("conf_match_c_d: row {} is missing", age));
    }
    // A missing row for age 18 was already reported by the loop, so here it is simply passed over.
    if (const auto* first = ConfTable<ConfMatchCD>().GetByID(18); first && first->CdTime) {
        report.Add(*first, "CdTime", "the very first Next would be refused");
    }
}

void CheckAbilities(Report& report) {
    // Percentages summed by core ability over all rows of the table. Each row spreads its cores
    // over one ability, but the rule of 100 percent holds for a core across all abilities, so it
    // can only be tested after the loop.
    std::map<int, int> shares;
    for (const ConfAbility& ability : ConfTable<ConfAbility>().GetList()) {
        const auto parts = Split(ability.HexAttrs, "|");
        if (parts.size() != 5) report.Add(ability, "HexAttrs", "all five core abilities must stand there");
        for (const std::string& part : parts) {
            int core = 0, percent = 0;
            const auto colon = part.find(':');
            // The colon is looked for first, since the two substr calls rely on its position. A
            // part that cannot be read adds nothing and can show up only through a sum that misses
            // 100.
            if (colon != part.npos && TryParse(part.substr(0, colon), core) &&
                TryParse(part.substr(colon + 1), percent)) {
                shares[core] += percent;
            }
        }
    }
    for (const auto& [core, percent] : shares) {
        if (percent != 100)
            report.Add(fmt::format("conf_ability: {} has {} percent of abilities, not 100", core, percent));
    }
    int total = 0;
    for (const ConfAbilityLevel& level : ConfTable<ConfAbilityLevel>().GetList()) {
        total += level.UpgradeExp;
        if (level.TotalExp != total) report.Add(level, "TotalExp", fmt::format("the levels so far need {}", total));
        // Continues from the value in the table and not from the computed one, so a wrong total is
        // reported once and not again on each later row. With steps of 10, 20 and 30 and totals of
        // 10, 35 and 65, only the second row is reported.
        total = level.TotalExp;
    }
    std::map<int, int> talentCounts;
    for (const ConfTalent& talent : ConfTable<ConfTalent>().GetList()) {
        for (const std::string& part : Split(talent.Ability, "|")) {
            int id = 0;
            if (!TryParse(part, id) || !ConfTable<ConfAbility>().GetByID(id)) {
                report.Add(talent, "Ability", "\"" + part + "\" is no ability");
            } else if (++talentCounts[id] > 1) {
                report.Add(talent, "Ability", fmt::format("ability {} stands under two talents", id));
            }
        }
    }
    for (const ConfPlayStyle& style : ConfTable<ConfPlayStyle>().GetList()) {
        if (style.BaseAbilityLevel.Length() != 12) report.Add(style, "BaseAbilityLevel", "should have 12 numbers");
        if (style.AbilityRatio.Length() != 12) report.Add(style, "AbilityRatio", "should have 12 numbers");
        // Single values may differ from style to style; only their sum is fixed.
        if (std::accumulate(style.TalentBuff.begin(), style.TalentBuff.end(), 0) != 8) {
            report.Add(style, "TalentBuff", "should sum up to 8");
        }
    }
    for (const ConfBaseProp& start : ConfTable<ConfBaseProp>().GetList()) {
        if (start.AbilityLv.Length() != 12) report.Add(start, "AbilityLv", "should have 12 numbers");
    }
}

void CheckTrainings(Report& report) {
    for (const ConfSpecialTrain& training : ConfTable<ConfSpecialTrain>().GetList()) {
        if (Split(training.Requires, "|").size() != 1) report.Add(training, "Requires", "should hold one pair");
    }
    for (const ConfPersonalTrian& trainer : ConfTable<ConfPersonalTrian>().GetList()) {
        // Trainers of type AdvancedExp are exempt and may stay for any number of days.
        if (trainer.Type != PersonalTrainType::AdvancedExp && trainer.LastDays != 7) {
            report.Add(trainer, "LastDays", "a refund is a seventh of the price a day: should be 7");
        }
    }
}

// The cells around a talent, as the game counts them: four to a row, from 1.
std::set<int> NeighbourCells(const ConfTalent2& talent) {
    // Cells 6 and 7 of one talent give 2, 3, 5, 8, 10 and 11. Cells above the first or below the
    // last row of the grid, such as -3, may be in the result; CheckTalents drops them because its
    // grid does not have them.
    std::set<int> cells;
    for (const int cell : talent.GridOcuupy) {
        cells.insert({cell - 4, cell + 4});
        // Cells 1, 5, 9 start a row and have no left neighbour; cells 4, 8, 12 end one and have no
        // right neighbour.
        if (cell % 4 != 1) cells.insert(cell - 1);
        if (cell % 4 != 0) cells.insert(cell + 1);
    }
    // In a talent of two cells each is a neighbour of the other, so its own cells are taken out at
    // the end.
    for (const int cell : talent.GridOcuupy) cells.erase(cell);
    return cells;
}

void CheckTalents(Report& report) {
    const auto& talents = ConfTable<ConfTalent2>().GetList();
    // Which talent covers each cell. If two claim the same cell, the first keeps it and the second
    // is reported.
    std::map<int, const ConfTalent2*> grid;
    std::map<std::string, int> groupExp;
    for (const ConfTalent2& talent : talents) {
        if (!EnumFromName<ConfTalentEffectEnum>(talent.EftType))
            report.Add(talent, "EftType", "there is no such effect");
        if (!EnumFromName<ConfTalentGroupEnum>(talent.Group)) report.Add(talent, "Group", "there is no such group");
        const ListInt& cells = talent.GridOcuupy;
        if (cells.Length() == 0 || cells[0] != talent.GridIndex) {
            report.Add(talent, "GridIndex", "should be the first cell of GridOcuupy");
        }
        // A pair must be listed with its smaller cell first. Cells 3 and 4 lie side by side, but 4
        // and 5 do not: 4 ends a row, which the test of cells[0] % 4 rules out.
        const bool isValidShape =
            cells.Length() == 1 ||
            (cells.Length() == 2 && (cells[1] == cells[0] + 4 || (cells[1] == cells[0] + 1 && cells[0] % 4)));
        if (!isValidShape)
            report.Add(talent, "GridOcuupy", "should be a cell, or two side by side or one above the other");
        for (const int cell : cells) {
            if (!grid.emplace(cell, &talent).second)
                report.Add(talent, "GridOcuupy", fmt::format("cell {} is taken", cell));
        }
        // The experience for unlocking the talent. What its further levels give is added below,
        // before the needs of the groups are compared.
        groupExp[talent.Group] += kExpPerTalentLevel;
    }
    // The grid has 48 cells, which makes 12 rows of four.
    for (int cell = 1; cell <= 48; ++cell) {
        if (!grid.contains(cell)) report.Add(fmt::format("conf_talent2: cell {} of the grid is empty", cell));
    }
    // Unlock whatever can be unlocked until nothing more can.
    std::set<int> unlocked;
    // A talent may depend on one that stands later in the table, so passes are repeated until one
    // adds nothing. Unlocked talents never lock again, so this must end.
    for (bool hasChanged = true; hasChanged;) {
        hasChanged = false;
        for (const ConfTalent2& talent : talents) {
            if (unlocked.contains(talent.Id)) continue;
            int unlockedNeighbours = 0, neighbours = 0;
            for (const int cell : NeighbourCells(talent)) {
                const auto neighbour = grid.find(cell);
                if (neighbour == grid.end()) continue;
                ++neighbours;
                // Counts cells, not talents: a neighbour that touches with two cells adds two to
                // both counters, so the comparison for big talents still holds.
                unlockedNeighbours += unlocked.contains(neighbour->second->Id);
            }
            const bool isBig = talent.GridOcuupy.Length() > 1;
            // A single cell needs one unlocked neighbour, a big talent needs all of them. The
            // insert always adds something here, because unlocked talents were skipped above, so
            // hasChanged cannot fall back to false within a pass.
            if (talent.IsFirst || (isBig ? unlockedNeighbours == neighbours : unlockedNeighbours > 0))
                hasChanged = unlocked.insert(talent.Id).second;
        }
    }
    for (const ConfTalent2& talent : talents) {
        if (!unlocked.contains(talent.Id)) report.Add(talent, "GridOcuupy", "can never be unlocked");
    }
    for (const ConfTalentLevelUp& level : ConfTable<ConfTalentLevelUp>().GetList()) {
        const ConfTalent2* const talent = ConfTable<ConfTalent2>().GetByID(level.TalentId);
        // Level 1 comes with unlocking, which was already counted, so three rows for levels 1 to 3
        // add 40 and not 60.
        if (talent && level.Level > 1) groupExp[talent->Group] += kExpPerTalentLevel;
    }
    for (const ConfTalentGroupLevelUp& star : ConfTable<ConfTalentGroupLevelUp>().GetList()) {
        // The sums are kept by group name but this table has numbers, so the number is turned into
        // its name. A group without talents counts as 0.
        const auto name = EnumName(static_cast<ConfTalentGroupEnum>(star.GroupId));
        if (groupExp[std::string(name)] < star.ExpNeedTotal) {
            report.Add(star, "ExpNeedTotal",
                       fmt::format("all talents of the group give {}", groupExp[std::string(name)]));
        }
    }
}
}  // namespace

void CheckGrowth(Report& report) {
    CheckAges(report);
    CheckAbilities(report);
    CheckTrainings(report);
    CheckTalents(report);
}
