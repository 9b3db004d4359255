// The people: golfers of every tier and of the individual tours, their chances to be invited to other tournaments,
// colleges, celebrities, the hall of fame, names and portraits for the player to choose, the league's computer golfers.
#include <fmt/format.h>

#include <algorithm>
#include <numeric>
#include <set>

#include "World.h"
#include "core/OrderedMap.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfPvpMatches.h"

namespace {
using Match = ConfMatchEnum;

// The mean abilities in this code are on the full scale, while the rows store them less
// kBaseAbility: an ability of 111 is stored as 41.
constexpr double kAbilityDeviation = 9;  // standard deviation of a golfer's twelve abilities
constexpr int kBaseAbility = 70;         // the game adds it to every ability
constexpr int kMinTeamAbility = 92, kMaxTeamAbility = 116;
// The offsets add up to zero, so a team's average stays at its college's level. Their number is
// also the size of a team.
constexpr int kTeammateAbilityOffsets[] = {6, 3, 0, -3, -6};
constexpr auto kHomeCountry = ConfCountryEnum::US;
constexpr int kHomePercent = 45;

// The mean ability falls from the first golfer of a group to the last: slowly among those who win titles, then faster,
// so that newcomers find golfers whom they can beat.
struct GolferGroup {
    Match match;
    int first, count;
    double strongest, weakest;
};
// Within a group the golfers run from strongest to weakest, and MakeInvitationWeights relies on
// that order. The ids of Tier_S begin at 104009 because the eight stars take 104001 to 104008; one
// more star would need this number and the count changed.
const GolferGroup kTierGolfers[] = {
    {Match::Tier_B, 102001, 80, 152, 106},
    {Match::Tier_A, 103001, 90, 188, 132},
    {Match::Tier_S, 104009, 92, 231, 172},
};
struct Star {
    int ability;
    float worldPoint;
};
// From strongest to weakest. The last world point, 3.2, lies just above the 3 at which worldPoint_
// starts, so the points go on falling from the stars to the other golfers of Tier_S.
const Star kStars[] = {{252, 8}, {249, 7}, {247, 6}, {245, 5}, {243, 4}, {241, 3.6f}, {239, 3.4f}, {237, 3.2f}};
constexpr int kFirstStarId = 104001;
constexpr int kRankedSilverGolferCount =
    30;  // the best golfers of the Silver Pin, who have points in the world ranking
constexpr int kTourGolferCount = 150, kFirstTourGolferId = 105001;
constexpr int kHallOfFameCount = 130, kFirstHallOfFameId = 170001;
constexpr int kNameSuggestionCount = 200, kPortraitCount = 12;
// Together the two lists hold each number from 1 to kPortraitCount once.
const std::vector<int> kMensPortraits = {1, 4, 6, 8, 10, 12}, kWomensPortraits = {2, 3, 5, 7, 9, 11};
constexpr int kLeagueGolferCount = 240, kFirstLeagueGolferNameId = 180001;

// The countries of golfers from abroad, with their weights.
const std::pair<const char*, int> kForeignCountryWeights[] = {
    {"GB", 14}, {"CA", 9}, {"AU", 9}, {"SE", 8}, {"ZA", 7}, {"KR", 7}, {"JP", 7}, {"ES", 6}, {"IE", 5},
    {"FR", 4},  {"DE", 4}, {"DK", 3}, {"NO", 3}, {"TH", 3}, {"NZ", 3}, {"AR", 3}, {"MX", 3}, {"CO", 3},
    {"CN", 3},  {"IT", 3}, {"BE", 2}, {"FI", 2}, {"TW", 2}, {"IN", 2}, {"CL", 2}, {"PH", 1}, {"AT", 1},
    {"ZW", 1},  {"PR", 1}, {"HK", 1}, {"PT", 1}, {"VE", 1}, {"PY", 1}, {"SK", 1}};

// ── rows of content/world/lists/*.csv ──
struct CountryNames : ConfigBase {
    TABLE_ROW(CountryNames);
    COLUMN(std::string, Country);
    // Separated by "|", with the men's names in the first half and the women's in the second:
    // NewPerson tells them apart by position alone. If the number is odd, the middle name counts
    // as a man's.
    COLUMN(std::string, Given);
    COLUMN(std::string, Surnames);
    TABLE_KEY(Country);
};
struct TakenName : ConfigBase {
    TABLE_ROW(TakenName);
    COLUMN(std::string, Name);
    TABLE_KEY(Name);
};
struct College : ConfigBase {
    TABLE_ROW(College);
    COLUMN(int, Id);
    COLUMN(int, AreaId);
    COLUMN(int, Level);
    COLUMN(std::string, Name);
    COLUMN(std::string, ShortName);
    TABLE_KEY(Id);
};
struct Celebrity : ConfigBase {
    TABLE_ROW(Celebrity);
    COLUMN(int, Id);
    COLUMN(std::string, Name);
    COLUMN(std::string, Country);
    COLUMN(int, Type);
    COLUMN(int, InitFavor);
    COLUMN(int, IsSuper);
    COLUMN(std::string, Description);
    TABLE_KEY(Id);
};

// The surname is empty for celebrities, whose whole name is in givenName. Only NewPerson works out
// isWoman; for celebrities it stays false.
struct Person {
    std::string givenName, surname;
    ConfCountryEnum country{};
    bool isWoman = false;
};

// Gives each name to one golfer only: if it is taken, the later golfer draws again. So new kinds of golfers must be
// created last; otherwise they would change the names of the others.
class NameRegistry {
public:
    explicit NameRegistry(World& world) : world_(world) {
        for (const CountryNames& row : world.ReadList<CountryNames>("names.csv")) {
            const auto country = EnumFromName<ConfCountryEnum>(row.Country);
            if (!country) {
                world.AddError("content/world/lists/names.csv: there is no country " + row.Country);
                continue;
            }
            // Appends instead of replacing, so that a country with several rows keeps the names of
            // each row as a separate pair of lists. Given names and surnames of different
            // languages are thus not mixed.
            names_[*country].push_back({Split(row.Given, "|"), Split(row.Surnames, "|")});
        }
        for (const TakenName& row : world.ReadList<TakenName>("taken.csv")) ReserveName(row.Name);
    }

    // Takes effect only for people drawn afterwards, so names must be reserved before the first
    // call of NewPerson. The text must have the form "given surname", with one space, to match
    // what NewPerson looks up.
    void ReserveName(const std::string& name) { takenNames_.insert(name); }

    Person NewPerson(int id) {
        Dice dice("country", id);
        ConfCountryEnum country = kHomeCountry;
        if (!dice.Percent(kHomePercent)) {
            int totalWeight = 0;
            for (const auto& [code, weight] : kForeignCountryWeights) totalWeight += weight;
            // Walks through the weights until the draw is used up. A draw of 20, for example,
            // leaves 6 after GB (14) and falls below zero at CA (9), so the golfer is Canadian. A
            // larger weight covers more draws; the order of the countries matters only for which
            // draws they get.
            int remainingWeight = dice.Below(totalWeight);
            for (const auto& [code, weight] : kForeignCountryWeights) {
                if ((remainingWeight -= weight) >= 0) continue;
                // The result is used without a check, so each code in the table must be the name
                // of a ConfCountryEnum value.
                country = *EnumFromName<ConfCountryEnum>(code);
                break;
            }
        }
        return NewPerson(id, country);
    }

    // Without names for the country it reports an error and returns an empty person, so that the
    // callers can still fill their rows and further errors come to light in the same run.
    Person NewPerson(int id, ConfCountryEnum country) {
        const auto* const lists = names_.Find(country);
        if (!lists) {
            world_.AddError(
                fmt::format("content/world/lists/names.csv: has no names for country {}", EnumName(country)));
            return {};
        }
        Dice dice("language", id);
        const auto& [givens, surnames] = dice.PickFrom(*lists);
        // The attempt number goes into both draws, so a taken name leads to a new given name and a
        // new surname.
        for (int attempt = 0;; ++attempt) {
            const std::string& given = PickText(givens, "given", id, attempt);
            const std::string& surname = PickText(surnames, "surname", id, attempt);
            // The position comes from the address, so `given` must refer to the element of the
            // list itself, not to a copy. Of 10 names, positions 0 to 4 are men's and 5 to 9
            // women's.
            const bool isWoman = 2 * (&given - givens.data()) >= std::ssize(givens);
            // The insertion comes first in the condition because it both tests and reserves the
            // name. After 1000 repeated draws a duplicate is accepted; otherwise a country with
            // too few names would keep the loop running forever.
            if (takenNames_.insert(given + " " + surname).second || attempt == 1000)
                return {given, surname, country, isWoman};
        }
    }

    // Only countries that have names, each once, so a person can be drawn for whichever of them is
    // picked.
    std::vector<ConfCountryEnum> Countries() const {
        std::vector<ConfCountryEnum> countries;
        for (const auto& [country, lists] : names_) countries.push_back(country);
        return countries;
    }

private:
    struct NameLists {
        std::vector<std::string> given, surnames;
    };
    World& world_;
    OrderedMap<ConfCountryEnum, std::vector<NameLists>> names_;  // by country, one for each language
    std::set<std::string> takenNames_;
};

class GolferGenerator {
public:
    explicit GolferGenerator(World& world)
        : world_(world), registry_(world), colleges_(world.ReadList<College>("colleges.csv")) {
        for (const College& college : colleges_) collegeNames_.push_back(college.Name);
    }

    // The order matters. Celebrities' names are reserved before anybody draws one, although their
    // golfers are made much later. The invitations need the finished golfers of Tier_S and Tier_A
    // with their world points. The league's golfers come last, so that they take no name from the
    // others.
    void MakeAll() {
        const auto celebrities = world_.ReadList<Celebrity>("celebrities.csv");
        for (const Celebrity& celebrity : celebrities) registry_.ReserveName(celebrity.Name);
        MakeColleges();
        for (const GolferGroup& group : kTierGolfers) {
            // The stars must come directly before the rest of their tier, so that the rows of
            // Tier_S run from strongest to weakest.
            if (group.match == Match::Tier_S) MakeStars();
            for (int i = 0; i < group.count; ++i) {
                // Runs from 0 for the first golfer to 1 for the last, so a group needs at least
                // two golfers.
                const double fraction = static_cast<double>(i) / (group.count - 1);
                // Squaring the fraction keeps the fall small at first. In Tier_S, which goes from
                // 231 to 172, a golfer halfway down has lost only a quarter of the 59 points and
                // is at about 216.
                const double meanAbility = group.strongest - (group.strongest - group.weakest) * fraction * fraction;
                ConfNpc& golfer = MakeGolfer(group.first + i, group.match, meanAbility);
                if (group.match == Match::Tier_A && i < kRankedSilverGolferCount) golfer.WorldPoint = 0.3f;
                // The first golfer keeps the starting value of 3, and each later one gets 3 % less
                // than the one before: 2.91, 2.82 and so on, down to about 0.19 for the last.
                if (group.match == Match::Tier_S) golfer.WorldPoint = worldPoint_ *= i ? 0.97f : 1;
            }
        }
        for (int i = 0; i < kTourGolferCount; ++i) {
            // Spreads the scores 1 to 100 evenly over the 150 golfers. Adding half the divisor
            // rounds to the nearest score: golfer 0 gets 1, golfers 1 and 2 both get 2, and golfer
            // 149 gets 100. The mean ability then runs from 86.5 to 235.
            const int score = 1 + (99 * i + (kTourGolferCount - 1) / 2) / (kTourGolferCount - 1);
            MakeGolfer(kFirstTourGolferId + i, Match::Individual_Tour, 85 + 1.5 * score).Score = score;
        }
        for (const Celebrity& celebrity : celebrities) MakeCelebrity(celebrity);
        MakeHallOfFame();
        MakeNameSuggestions();
        MakeInvitationWeights();
        MakeLeagueGolfers();
    }

private:
    // Adds the row and fills in what all kinds of golfers share. The callers complete it through
    // the returned reference, with a score, world point or team.
    ConfNpc& MakeGolfer(int id, Match match, double meanAbility, const Person& person, int minAge = 18,
                        int maxAge = 27) {
        Dice dice("golfer", id);
        auto& row = world_.Add<ConfNpc>(id);
        row.Name = person.givenName + (person.surname.empty() ? "" : " " + person.surname);
        row.Country = person.country;
        row.MatchId = match;
        row.Age = dice.Between(minAge, maxAge);
        for (int i = 0; i < 12; ++i) {
            // The cast cuts off the fraction, so 0.5 is added to round. With a mean of 100 and a
            // deviate of 1.2, the sum is 111.3, the ability 111 and the stored value 41.
            row.Ability.Array.push_back(static_cast<int>(meanAbility + kAbilityDeviation * dice.Gaussian() + 0.5) -
                                        kBaseAbility);
        }
        row.CollegeName = PickText(collegeNames_, "college", id);
        return row;
    }
    ConfNpc& MakeGolfer(int id, Match match, double meanAbility) {
        return MakeGolfer(id, match, meanAbility, registry_.NewPerson(id));
    }

    // Ids are handed out in the order of colleges.csv, five to a team, and the draws depend on the
    // id. A college inserted in the middle therefore changes the golfers of all colleges after it.
    // Up to 400 colleges fit before the ids of Tier_B begin at 102001.
    void MakeColleges() {
        int id = 100001;
        for (const College& college : colleges_) {
            auto& team = world_.Add<ConfTeam>(college.Id);
            team.Name = college.Name;
            team.ShortName = college.ShortName;
            team.MatchId = Match::CGL;
            team.AreaId = college.AreaId;
            team.Grade = college.Level;
            // Levels run from 1 to 8: level 1 gives 92, level 4 about 102.3 and level 8 gives 116.
            // Dividing by 7.0 keeps the fraction.
            const double level = kMinTeamAbility + (kMaxTeamAbility - kMinTeamAbility) * (college.Level - 1) / 7.0;
            for (const int offset : kTeammateAbilityOffsets) {
                auto& golfer = MakeGolfer(id, Match::CGL, level + offset, registry_.NewPerson(id), 18, 19);
                golfer.TeamId = college.Id;
                golfer.CollegeName = college.Name;
                ++id;
            }
            // The player's golfer replaces the last golfer of a team, who must therefore be the weakest.
            const auto last = world_.Rows<ConfNpc>().end() - 1,
                       first = last - (std::ssize(kTeammateAbilityOffsets) - 1);
            const auto sum = [](const ConfNpc& golfer) {
                return std::accumulate(golfer.Ability.begin(), golfer.Ability.end(), 0);
            };
            // The lowest offset does not settle who is weakest, because the random deviations can
            // outweigh it, so the sums of the twelve abilities are compared. This works on the
            // last five rows of the table, so it must run before the next team's golfers are
            // added.
            const auto weakest = std::min_element(first, last + 1, [&](auto& a, auto& b) { return sum(a) < sum(b); });
            // Only the abilities change places; ids, names and ages stay with their golfers.
            if (weakest != last) std::swap(weakest->Ability, last->Ability);
        }
    }

    void MakeStars() {
        int id = kFirstStarId;
        for (const Star& star : kStars) MakeGolfer(id++, Match::Tier_S, star.ability).WorldPoint = star.worldPoint;
    }

    // Makes two rows with the same id: one that describes the celebrity and one for the golfer,
    // with a mean ability from 110 to 175. An unknown country is reported, and the golfer then
    // gets the US.
    void MakeCelebrity(const Celebrity& celebrity) {
        auto& row = world_.Add<ConfCelebrityNpc>(celebrity.Id);
        row.Name = celebrity.Name;
        row.Description = TextKey(celebrity.Description);
        row.Type = celebrity.Type;
        row.InitFavor = celebrity.InitFavor;
        row.IsSuper = celebrity.IsSuper;
        const auto country = EnumFromName<ConfCountryEnum>(celebrity.Country);
        if (!country) world_.AddError("content/world/lists/celebrities.csv: there is no country " + celebrity.Country);
        const double meanAbility = 110 + Dice("celebrity", celebrity.Id).Fraction() * 65;
        MakeGolfer(celebrity.Id, Match::Celebrity, meanAbility,
                   {celebrity.Name, "", country.value_or(ConfCountryEnum::US)});
    }

    // These people get no row in ConfNpc, hence no abilities, but their names still count as
    // taken.
    void MakeHallOfFame() {
        for (int i = 0; i < kHallOfFameCount; ++i) {
            const Person person = registry_.NewPerson(kFirstHallOfFameId + i);
            auto& row = world_.Add<ConfHofNpc>(kFirstHallOfFameId + i);
            row.Name = person.givenName + " " + person.surname;
            row.Country = person.country;
            row.CollegeName = PickText(collegeNames_, "college", row.Id);
        }
    }

    void MakeNameSuggestions() {
        for (int id = 1; id <= kPortraitCount; ++id) world_.Add<ConfRoles>(id).Icon = std::to_string(id);
        const auto countries = registry_.Countries();
        // If names.csv gave no usable country, there is nothing to pick from and no suggestions
        // are made. Otherwise each country is equally likely, without the weights used for
        // golfers.
        for (int id = 1; id <= kNameSuggestionCount && !countries.empty(); ++id) {
            const Person person = registry_.NewPerson(id, Dice("offered", id).PickFrom(countries));
            auto& row = world_.Add<ConfName>(id);
            row.FirstName = person.givenName;
            // The no-break space belongs to the stored surname only; the registry keeps the name
            // with an ordinary space.
            row.LastName = "\u00a0" + person.surname;
        }
    }

    // The league's computer golfers. Their ids are also their player ids on the league's server.
    void MakeLeagueGolfers() {
        for (int id = 1; id <= kLeagueGolferCount; ++id) {
            // The names are drawn with ids of their own, because the row ids from 1 up are already
            // used for the draws of the name suggestions.
            const Person person = registry_.NewPerson(kFirstLeagueGolferNameId + id - 1);
            auto& row = world_.Add<ConfPvpMatch1vs1Npc>(id);
            row.Name = person.givenName + " " + person.surname;
            row.Icon =
                std::to_string(Dice("portrait", id).PickFrom(person.isWoman ? kWomensPortraits : kMensPortraits));
            row.Country = static_cast<int>(person.country);
        }
    }

    // The golfers who may be invited to each tournament. The stronger they are, the likelier an invitation is.
    void MakeInvitationWeights() {
        // The pointers stay usable because only rows of ConfMatchNPCWeight are added while they
        // are in use, and no golfers.
        std::vector<const ConfNpc*> golden, silver;
        for (const ConfNpc& golfer : world_.Rows<ConfNpc>()) {
            if (golfer.MatchId == Match::Tier_S) golden.push_back(&golfer);
            if (golfer.MatchId == Match::Tier_A && golfer.WorldPoint > 0) silver.push_back(&golfer);
        }
        const auto addInvitation = [&](Match match, const ConfNpc* golfer, int weight) {
            const auto& rows = world_.Rows<ConfMatchNPCWeight>();
            // The number of rows that the tournament already has gives the next id: its fifth
            // golfer gets the tournament's number times 1000, plus 5. This leaves room for 999
            // golfers; at most 130 are added here.
            const auto invitedCount =
                std::count_if(rows.begin(), rows.end(), [&](const auto& row) { return row.MatchId == match; });
            auto& row =
                world_.Add<ConfMatchNPCWeight>(static_cast<int>(match) * 1000 + static_cast<int>(invitedCount) + 1);
            row.MatchId = match;
            row.NpcId = golfer->Id;
            row.Weight = weight;
        };
        // Also the divisor of the weights below, so Tier_S must have at least two golfers.
        const int last = static_cast<int>(golden.size()) - 1;
        for (const Match match : {Match::Open_Champions, Match::Open_Classic, Match::The_Masters, Match::BGA,
                                  Match::P_CUP, Match::Hero_Challenge, Match::The_Players}) {
            int homeCount = 0, abroadCount = 0;
            for (int i = 0; i <= last; ++i) {
                if (match == Match::Hero_Challenge && i >= 50) continue;
                // Admits the 30 strongest golfers from the home country and the 30 strongest from
                // abroad. The counters go up only for this tournament, because the first condition
                // is tested before them.
                if (match == Match::P_CUP && ++(golden[i]->Country == kHomeCountry ? homeCount : abroadCount) > 30)
                    continue;
                // The weight falls evenly from 100 for the strongest to 40 for the weakest; with
                // 100 golfers, the one at index 50 gets 70.
                addInvitation(match, golden[i], 100 - 60 * i / last);
            }
            if (match == Match::P_CUP || match == Match::Hero_Challenge) continue;
            // Even the weakest golfer of Tier_S, with 40, is four times as likely to be drawn as
            // one of these.
            for (const ConfNpc* golfer : silver) addInvitation(match, golfer, 10);
        }
    }

    World& world_;
    NameRegistry registry_;
    std::vector<College> colleges_;
    std::vector<std::string> collegeNames_;
    // Carries the world point from one golfer of Tier_S to the next, so MakeAll can run only once
    // per generator.
    float worldPoint_ = 3;
};
}  // namespace

// The generator, and with it the list of taken names, lasts for this one call, so everybody whose
// name must be unique has to be made within MakeAll.
void MakeGolfers(World& world) { GolferGenerator(world).MakeAll(); }
