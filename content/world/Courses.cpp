// The courses of the career, all ways in which a hole can be played, and the cards that some of these ways bring.
#include <algorithm>
#include <cctype>
#include <map>

#include "World.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/Tables.h"

namespace {
// The courses of a class have these values in common.
struct Class {
    int first, count;
    int difficulty;  // +1 makes bad holes worse: about 2 more strokes a round
    int green, hazard, slope, length;
    int stimpmeter, quicker;  // the greens of every second course are this much quicker
    int fairway, save;
};
const Class kCourseClasses[] = {
    {101, 6, 3, 2, 2, 2, 2, 9, 1, 2, 15},   // college
    {201, 6, 3, 3, 3, 3, 3, 10, 0, 2, 15},  // Copper Pin
    {301, 7, 3, 4, 4, 3, 4, 11, 0, 1, 15},  // Silver Pin
    {401, 8, 3, 5, 4, 4, 5, 12, 0, 1, 20},  // Golden Pin
    {501, 7, 4, 7, 6, 6, 7, 13, 0, 1, 25},  // one course for each major and each invitation
    {601, 3, 2, 3, 3, 3, 3, 10, 0, 2, 15},  // with celebrities
};

struct Par {
    int par, shortest, longest;
    int firstType, types;  // kinds of holes; each has its own picture and ways to play it
};
const Par kPars[] = {{3, 150, 230, 1, 3}, {4, 340, 490, 4, 4}, {5, 510, 620, 8, 3}};

// The ways to finish a hole in a number of strokes from `fewest` to `most`: D driver, L long iron, S short iron,
// W wedge, P putter. The number after the colon is the weight of that way. "*" stands for all strokes that the other
// clubs don't take.
struct StrokeCombinations {
    int par, fewest, most;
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

// The pars of nine holes, with `each` par 3s and as many par 5s. Neither comes twice in a row, and a par 3 is never the
// first or the last.
std::vector<int> PickParsOfNineHoles(Dice& dice, int each) {
    for (;;) {
        std::vector<int> pars(9, 4);
        for (int i = 0; i < each; ++i) pars[i] = 3, pars[8 - i] = 5;
        for (int i = 8; i > 0; --i) std::swap(pars[i], pars[dice.Below(i + 1)]);
        bool good = pars.front() != 3 && pars.back() != 3;
        for (int i = 1; i < 9; ++i) good &= pars[i] == 4 || pars[i] != pars[i - 1];
        if (good) return pars;
    }
}

void MakeCourse(World& world, const std::vector<CourseText>& texts, const Class& type, int number) {
    auto& row = world.Add<ConfCourse>(type.first + number);
    Dice dice("course", row.Id);
    row.MapPic = "course_" + std::to_string(row.Id);
    row.Difficulty = type.difficulty;
    row.Green = type.green;
    row.Hazard = type.hazard;
    row.Slope = type.slope;
    row.Len = type.length;
    const auto text = std::find_if(texts.begin(), texts.end(), [&](const CourseText& t) { return t.Id == row.Id; });
    if (text == texts.end()) {
        world.AddError("content/world/lists/courses.csv: has no row " + std::to_string(row.Id));
    } else {
        row.Name = TextKey(text->Name);
        row.Description = TextKey(text->Description);
        for (const auto& [name, change] : {std::pair(text->More, 1), std::pair(text->Less, -1)}) {
            const TableColumn* const grade = TableOf<ConfCourse>().Find(name);
            if (!grade || grade->kind != CellKind::Int) {
                world.AddError("content/world/lists/courses.csv: there is no grade \"" + name + "\"");
                continue;
            }
            *reinterpret_cast<int*>(reinterpret_cast<char*>(&row) + grade->offset) += change;
        }
    }
    row.Stimpmeter = type.stimpmeter + type.quicker * (number % 2);
    row.Fairwary = type.fairway;
    row.Save = type.save;
    row.Type = static_cast<int>(&type - kCourseClasses) + 1;

    const int front = dice.Between(1, 2);
    row.Holes.Array = PickParsOfNineHoles(dice, front);
    const auto back = PickParsOfNineHoles(dice, 3 - front);
    row.Holes.Array.insert(row.Holes.Array.end(), back.begin(), back.end());
    for (const int par : row.Holes) {
        const Par& hole = ParDetails(par);
        int kind = hole.firstType + dice.Below(hole.types);
        if (!row.Bg.Array.empty() && row.Bg.Array.back() == kind)
            kind = hole.firstType + (kind - hole.firstType + 1) % hole.types;
        row.Bg.Array.push_back(kind);
        // On a long course, the holes are in the upper part of the range.
        const double part = 0.25 + 0.07 * row.Len + (dice.Part() - 0.5) / 2;
        const int yards = hole.shortest + static_cast<int>(std::clamp(part, 0.0, 1.0) * (hole.longest - hole.shortest));
        row.Yards.Array.push_back(yards * 10);
        row.Length += yards * 10;
    }
}

void MakeStrokeCombinations(World& world) {
    auto& rows = world.Rows<ConfHoleShaft>();
    for (const Par& par : kPars) {
        for (int kind = par.firstType; kind < par.firstType + par.types; ++kind) {
            for (const StrokeCombinations& ways : kStrokeCombinations) {
                for (int strokes = ways.fewest; ways.par == par.par && strokes <= ways.most; ++strokes) {
                    for (const std::string& way : Split(ways.ways, " ")) {
                        auto& row = world.Add<ConfHoleShaft>(static_cast<int>(rows.size()) + 1);
                        row.Par = par.par;
                        row.HoleType = kind;
                        row.Strokes = strokes;
                        row.Weight = std::stoi(way.substr(way.find(':') + 1));
                        int* open = nullptr;  // that of "*"
                        int shots = 0;
                        for (const std::string& part : Split(way.substr(0, way.find(':')), "+")) {
                            int& club = part.back() == 'D'   ? row.Driver
                                        : part.back() == 'L' ? row.LongIron
                                        : part.back() == 'S' ? row.ShortIron
                                        : part.back() == 'W' ? row.Wedge
                                                             : row.Putter;
                            if (part[0] == '*') {
                                open = &club;
                            } else {
                                club = std::isdigit(part[0]) ? part[0] - '0' : 1;
                                shots += club;
                            }
                        }
                        if (open) *open = strokes - shots;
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
    std::map<int, int> offers;  // by card; the card with the fewest is offered first
    for (const Par& par : kPars) {
        for (int kind = par.firstType; kind < par.firstType + par.types; ++kind) {
            std::vector<const ConfHoleShaft*> plays;
            for (const auto& play : world.Rows<ConfHoleShaft>()) {
                if (play.HoleType == kind && play.Strokes == par.par) plays.push_back(&play);
            }
            std::stable_sort(plays.begin(), plays.end(), [](auto* a, auto* b) { return a->Weight > b->Weight; });
            for (int i = 0; i < 2; ++i) {
                auto& row = world.Add<ConfMatchTalentRandom>(kind * 10 + i + 1);
                row.MatchId = 6001;
                row.TrigHoleShaftId = plays[i]->Id;
                row.TrigPercent = kCardOfferPercent;
                row.DescId = kind;
                // Only cards for clubs that are used in this way of playing the hole.
                const int clubs[] = {plays[i]->Driver, plays[i]->LongIron, plays[i]->ShortIron, plays[i]->Wedge,
                                     plays[i]->Putter};
                std::vector<int> fitting;
                for (const auto& card : cards) {
                    if (card.Icon.size() == 1 && card.Icon[0] >= '1' && card.Icon[0] <= '5' &&
                        clubs[card.Icon[0] - '1']) {
                        fitting.push_back(card.Id);
                    }
                }
                Dice dice("offer", row.Id);
                for (int n = static_cast<int>(fitting.size()); n > 1; --n)
                    std::swap(fitting[dice.Below(n)], fitting[n - 1]);
                std::stable_sort(fitting.begin(), fitting.end(), [&](int a, int b) { return offers[a] < offers[b]; });
                const int count = std::min(static_cast<int>(fitting.size()), dice.Between(2, 3));
                int* const talents[] = {&row.Talent1, &row.Talent2, &row.Talent3};
                int* const results[] = {&row.Talent1Result, &row.Talent2Result, &row.Talent3Result};
                for (int n = 0; n < count; ++n) {
                    *talents[n] = fitting[n];
                    ++offers[fitting[n]];
                    *results[n] = dice.Between(2, 6);
                }
            }
        }
    }
}

}  // namespace

void MakeCourses(World& world) {
    const auto texts = world.List<CourseText>("courses.csv");
    for (const Class& type : kCourseClasses) {
        for (int i = 0; i < type.count; ++i) MakeCourse(world, texts, type, i);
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
