// The courses of the career, all ways in which a hole can be played, and the cards that some of these ways bring.
#include <algorithm>
#include <cctype>
#include <map>

#include "World.h"
#include "core/FairwayType.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/Tables.h"

namespace {
// The courses of a class have these values in common.
struct CourseClass {
    int firstId, count;
    int difficulty;  // +1 makes bad holes worse: about 2 more strokes a round
    int green, hazard, slope, length;
    int stimpmeter, quicker;  // the greens of every second course are this much quicker
    FairwayType fairway;
    int save;
};
const CourseClass kCourseClasses[] = {
    {101, 6, 3, 2, 2, 2, 2, 9, 1, FairwayType::SOFT, 15},   // college
    {201, 6, 3, 3, 3, 3, 3, 10, 0, FairwayType::SOFT, 15},  // Copper Pin
    {301, 7, 3, 4, 4, 3, 4, 11, 0, FairwayType::HARD, 15},  // Silver Pin
    {401, 8, 3, 5, 4, 4, 5, 12, 0, FairwayType::HARD, 20},  // Golden Pin
    {501, 7, 4, 7, 6, 6, 7, 13, 0, FairwayType::HARD, 25},  // one course for each major and each invitation
    {601, 3, 2, 3, 3, 3, 3, 10, 0, FairwayType::SOFT, 15},  // with celebrities
};

struct Par {
    int par, minYards, maxYards;
    int firstType, typeCount;  // kinds of holes; each has its own picture and ways to play it
};
const Par kPars[] = {{3, 150, 230, 1, 3}, {4, 340, 490, 4, 4}, {5, 510, 620, 8, 3}};

// The ways to finish a hole in a number of strokes from `minStrokes` to `maxStrokes`: D driver, L long iron, S short
// iron, W wedge, P putter. The number after the colon is the weight of that way. "*" stands for all strokes that the
// other clubs don't take.
struct StrokeCombinations {
    int par, minStrokes, maxStrokes;
    const char* ways;
};
const StrokeCombinations kStrokeCombinations[] = {
    {3, 1, 1, "S:3 L:1"},
    {3, 2, 2, "S+P:60 L+P:25 S+W:8"},
    {3, 3, 3, "S+2P:60 L+2P:25 S+W+P:25"},
    {3, 4, 4, "S+W+2P:60 S+3P:15 L+W+2P:25"},
    {3, 5, 7, "S+*W+2P:1"},
    {4, 2, 2, "D+S:5 D+P:1"},
    {4, 3, 3, "D+S+P:50 D+W+P:35 D+S+W:4"},
    {4, 4, 4, "D+S+2P:50 D+W+2P:20 D+L+2P:15 D+S+W+P:25"},
    {4, 5, 5, "D+S+W+2P:60 D+L+W+2P:25 D+L+3P:15"},
    {4, 6, 9, "D+L+S+*W+2P:1"},
    {5, 2, 2, "D+L:1"},
    {5, 3, 3, "D+L+P:1"},
    {5, 4, 4, "D+L+W+P:50 D+L+2P:35 D+L+S+W:3"},
    {5, 5, 5, "D+L+W+2P:55 D+L+S+2P:30 D+L+2W+P:15"},
    {5, 6, 6, "D+L+S+W+2P:60 D+L+W+3P:20"},
    {5, 7, 10, "D+L+S+*W+2P:1"},
};

// MakeCardOffers picks two ways of playing each type of hole. This is the chance, in percent, that a hole played in one
// of them brings an offer of cards. A round has at most two offers.
constexpr int kCardOfferPercent = 30;
// What each card adds to the club gift, by its id: the bolder the stroke, the more.
constexpr int kCardPoints[] = {4, 2, 5, 2, 3, 4, 3, 3, 2, 4, 2, 5};

const Par& ParDetails(int par) { return kPars[par - 3]; }

// A row of content/world/lists/courses.csv. `More` and `Less` name the grades (Green, Hazard, Slope or Len) that are 1
// higher and 1 lower than usual in the course's class; its description mentions both. A difference of 1 is worth ten
// points of every ability, so more would be too much.
struct CourseText : ConfigBase {
    TABLE_ROW(CourseText);
    COLUMN(int, Id);
    COLUMN(std::string, More);
    COLUMN(std::string, Less);
    COLUMN(std::string, Name);
    COLUMN(std::string, Description);
    TABLE_KEY(Id);
};

// The pars of nine holes, with `par3Count` par 3s and as many par 5s. Neither comes twice in a row, and a par 3 is
// never the first or the last.
std::vector<int> PickParsOfNineHoles(Dice& dice, int par3Count) {
    for (;;) {
        std::vector<int> pars(9, 4);
        for (int i = 0; i < par3Count; ++i) pars[i] = 3, pars[8 - i] = 5;
        for (int i = 8; i > 0; --i) std::swap(pars[i], pars[dice.Below(i + 1)]);
        bool isValid = pars.front() != 3 && pars.back() != 3;
        for (int i = 1; i < 9; ++i) isValid &= pars[i] == 4 || pars[i] != pars[i - 1];
        if (isValid) return pars;
    }
}

void MakeCourse(World& world, const std::vector<CourseText>& texts, const CourseClass& courseClass, int number) {
    auto& row = world.Add<ConfCourse>(courseClass.firstId + number);
    Dice dice("course", row.Id);
    row.MapPic = "course_" + std::to_string(row.Id);
    row.Difficulty = courseClass.difficulty;
    row.Green = courseClass.green;
    row.Hazard = courseClass.hazard;
    row.Slope = courseClass.slope;
    row.Len = courseClass.length;
    const auto text = std::find_if(texts.begin(), texts.end(), [&](const CourseText& t) { return t.Id == row.Id; });
    if (text == texts.end()) {
        world.AddError("content/world/lists/courses.csv: has no row " + std::to_string(row.Id));
    } else {
        row.Name = TextKey(text->Name);
        row.Description = TextKey(text->Description);
        for (const auto& [name, change] : {std::pair(text->More, 1), std::pair(text->Less, -1)}) {
            const TableColumn* const grade = TableInfoOf<ConfCourse>().FindColumn(name);
            if (!grade || grade->kind != CellKind::Int) {
                world.AddError("content/world/lists/courses.csv: there is no grade \"" + name + "\"");
                continue;
            }
            CSVService::SetNumber(*grade, &row, CSVService::GetNumber(*grade, &row) + change);
        }
    }
    row.Stimpmeter = courseClass.stimpmeter + courseClass.quicker * (number % 2);
    row.Fairwary = courseClass.fairway;
    row.Save = courseClass.save;
    row.Type = static_cast<int>(&courseClass - kCourseClasses) + 1;

    const int par3sOnFrontNine = dice.Between(1, 2);
    row.Holes.Array = PickParsOfNineHoles(dice, par3sOnFrontNine);
    const auto backNine = PickParsOfNineHoles(dice, 3 - par3sOnFrontNine);
    row.Holes.Array.insert(row.Holes.Array.end(), backNine.begin(), backNine.end());
    for (const int par : row.Holes) {
        const Par& hole = ParDetails(par);
        int holeType = hole.firstType + dice.Below(hole.typeCount);
        if (!row.Bg.Array.empty() && row.Bg.Array.back() == holeType)
            holeType = hole.firstType + (holeType - hole.firstType + 1) % hole.typeCount;
        row.Bg.Array.push_back(holeType);
        // On a long course, the holes are in the upper part of the range.
        const double fraction = 0.25 + 0.07 * row.Len + (dice.Fraction() - 0.5) / 2;
        const int yards =
            hole.minYards + static_cast<int>(std::clamp(fraction, 0.0, 1.0) * (hole.maxYards - hole.minYards));
        row.Yards.Array.push_back(yards * 10);
        row.Length += yards * 10;
    }
}

void MakeStrokeCombinations(World& world) {
    auto& rows = world.Rows<ConfHoleShaft>();
    for (const Par& par : kPars) {
        for (int holeType = par.firstType; holeType < par.firstType + par.typeCount; ++holeType) {
            for (const StrokeCombinations& combinations : kStrokeCombinations) {
                for (int strokes = combinations.minStrokes;
                     combinations.par == par.par && strokes <= combinations.maxStrokes; ++strokes) {
                    for (const std::string& way : Split(combinations.ways, " ")) {
                        auto& row = world.Add<ConfHoleShaft>(static_cast<int>(rows.size()) + 1);
                        row.Par = par.par;
                        row.HoleType = holeType;
                        row.Strokes = strokes;
                        row.Weight = std::stoi(way.substr(way.find(':') + 1));
                        int* variableCount = nullptr;  // that of "*"
                        int fixedStrokes = 0;
                        for (const std::string& clubText : Split(way.substr(0, way.find(':')), "+")) {
                            int& club = clubText.back() == 'D'   ? row.Driver
                                        : clubText.back() == 'L' ? row.LongIron
                                        : clubText.back() == 'S' ? row.ShortIron
                                        : clubText.back() == 'W' ? row.Wedge
                                                                 : row.Putter;
                            if (clubText[0] == '*') {
                                variableCount = &club;
                            } else {
                                club = std::isdigit(clubText[0]) ? clubText[0] - '0' : 1;
                                fixedStrokes += club;
                            }
                        }
                        if (variableCount) *variableCount = strokes - fixedStrokes;
                    }
                }
            }
        }
    }
}

// In the celebrity cup, the two most frequent ways to make par may bring an offer of cards. Rare ways would hardly ever
// come up.
void MakeCardOffers(World& world) {
    const auto& cards = world.Rows<ConfMatchTalent>();
    if (cards.size() != std::size(kCardPoints)) {
        world.AddError("content/tables/conf_match_talent.csv: Courses.cpp needs points for each card, in kCardPoints");
        return;
    }
    std::map<int, int> offerCounts;  // by card; the card with the fewest is offered first
    for (const Par& par : kPars) {
        for (int holeType = par.firstType; holeType < par.firstType + par.typeCount; ++holeType) {
            std::vector<const ConfHoleShaft*> ways;
            for (const auto& way : world.Rows<ConfHoleShaft>()) {
                if (way.HoleType == holeType && way.Strokes == par.par) ways.push_back(&way);
            }
            std::stable_sort(ways.begin(), ways.end(), [](auto* a, auto* b) { return a->Weight > b->Weight; });
            for (int i = 0; i < 2; ++i) {
                auto& row = world.Add<ConfMatchTalentRandom>(holeType * 10 + i + 1);
                row.MatchId = ConfMatchEnum::Celebrity;
                row.TrigHoleShaftId = ways[i]->Id;
                row.TrigPercent = kCardOfferPercent;
                row.DescId = holeType;
                // Only cards for clubs that are used in this way of playing the hole.
                const int clubs[] = {ways[i]->Driver, ways[i]->LongIron, ways[i]->ShortIron, ways[i]->Wedge,
                                     ways[i]->Putter};
                std::vector<int> matchingCards;
                for (const auto& card : cards) {
                    if (card.Icon.size() == 1 && card.Icon[0] >= '1' && card.Icon[0] <= '5' &&
                        clubs[card.Icon[0] - '1']) {
                        matchingCards.push_back(card.Id);
                    }
                }
                Dice dice("offer", row.Id);
                for (int n = static_cast<int>(matchingCards.size()); n > 1; --n)
                    std::swap(matchingCards[dice.Below(n)], matchingCards[n - 1]);
                std::stable_sort(matchingCards.begin(), matchingCards.end(),
                                 [&](int a, int b) { return offerCounts[a] < offerCounts[b]; });
                const int count = std::min(static_cast<int>(matchingCards.size()), dice.Between(2, 3));
                int* const talents[] = {&row.Talent1, &row.Talent2, &row.Talent3};
                int* const results[] = {&row.Talent1Result, &row.Talent2Result, &row.Talent3Result};
                for (int n = 0; n < count; ++n) {
                    *talents[n] = matchingCards[n];
                    ++offerCounts[matchingCards[n]];
                    *results[n] = kCardPoints[matchingCards[n] - 1];
                }
            }
        }
    }
}

}  // namespace

void MakeCourses(World& world) {
    const auto texts = world.ReadList<CourseText>("courses.csv");
    for (const CourseClass& courseClass : kCourseClasses) {
        for (int i = 0; i < courseClass.count; ++i) MakeCourse(world, texts, courseClass, i);
    }
    // For each par: the fewest and the most strokes, the standard deviations of good and of bad holes, and the shortest
    // and longest hole in yards. Good holes must vary little: at 1.0, nearly every round would have an eagle, and +0.05
    // makes about -0.3 strokes a round. Par 5s should bring birdies, so their bad holes vary little, too.
    world.Rows<ConfSigleHoleRange>() = {{{}, 3, 1, 7, 0.505f, 2.05f, 150, 230},
                                        {{}, 4, 2, 9, 0.57f, 2.25f, 340, 490},
                                        {{}, 5, 2, 10, 0.84f, 1.05f, 510, 620}};
    MakeStrokeCombinations(world);
    MakeCardOffers(world);
}
