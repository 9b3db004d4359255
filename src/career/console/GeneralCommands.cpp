// Console commands for golfers, saves and clocks, `help`, and `expect`, which checks the last answer.
#include <algorithm>
#include <cmath>

#include "career/console/Commands.h"
#include "career/console/Console.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/Clock.h"
#include "facade/Golfers.h"
#include "facade/Training.h"

namespace {
// Creates, switches, reloads and shows golfers, moves the clocks, and lets a script check its own
// results. Commands that take arguments check them before they change anything. Login, Restart and
// ShowGolfer share DataManager's records of the current golfer, which may be absent.
// CheckLastOutput reads the lines that the console kept from the last command other than `expect`.
template <class List>
auto RandomElement(const List& list) {
    // The list must not be empty: five elements give indices 0 to 4, but none would give the range
    // 0 to -1.
    return list[static_cast<std::size_t>(Utility::GetRandomInt(0, static_cast<int>(std::size(list)) - 1))];
}

// Unless the command names them, country and team are drawn from those that the game offers.
void CreateRole(Console&, const CommandArguments& arguments) {
    std::vector<ConfCountryEnum> countries;
    for (const ConfCountry& row : ConfTable<ConfCountry>().GetList()) {
        // Only rows with a positive Createsort take part in the draw. A country named in the
        // command is not held to this.
        if (row.Createsort > 0) countries.push_back(row.Id);
    }
    std::vector<std::string> icons;
    for (const ConfRoles& row : ConfTable<ConfRoles>().GetList()) icons.push_back(row.Icon);
    // Keeps RandomElement from getting an empty list. This is no CommandError, since the command
    // itself is not at fault.
    if (countries.empty() || icons.empty()) throw std::runtime_error("the tables are not loaded");

    const auto style = arguments.EnumValue<ConfPlayStyleEnum>(1);
    // A country is drawn only if the third argument is missing: `role Ann BALANCED` has two
    // arguments, so both country and team are drawn.
    const auto country = arguments.Count() > 2 ? arguments.EnumValue<ConfCountryEnum>(2) : RandomElement(countries);
    const int team = arguments.Count() > 3 ? arguments.Number(3) : RandomElement(ConfConst::INIT_TEAMS);
    // Checked before CreateRole, so an unknown team leaves no golfer behind. Drawn teams pass
    // through the same check.
    if (!ConfTable<ConfTeam>().GetByID(team)) throw CommandError("there is no team " + std::to_string(team));
    GameLogic::Role().CreateRole(arguments.Text(0), RandomElement(icons), style, country, team);
    FastLink::GameData().starterGuideStep = GameData::kFinishedGuideStep;  // skips the guide for new players
    // Has to come after the guide step is set, so that the saved record contains it.
    SaveData(FastLink::GameData());
}

void PrintHelp(Console& console, const CommandArguments&) {
    for (const ConsoleCommand& row : ConsoleCommands()) {
        std::string usage = std::string(row.keyword) + " " + row.arguments;
        // Pads short usages to 36 characters so that the help texts line up. A longer one keeps
        // its own length and is not cut.
        usage.resize(std::max<std::size_t>(usage.size(), 36), ' ');
        console.PrintLine({usage, " ", row.helpText});
    }
}

void Login(Console& console, const CommandArguments& arguments) {
    const int role = arguments.Number(0);
    // An unknown id is answered with a line, not a CommandError, so the run goes on and the
    // current golfer stays.
    if (!DataManager::Instance().roleMinDict.contains(role)) return console.PrintLine({"there is no golfer ", role});
    GameLogic::Role().LoginRole(role);
}

void Restart(Console&, const CommandArguments&) {
    DataManager& data = DataManager::Instance();
    // Both records of the golfer are dropped before loading, so that nothing held in them is
    // mistaken for loaded data.
    data.roleData.reset();
    data.roleMiniData.reset();
    data.LoadData();
    // Read after LoadData, so it is the loaded value that counts. With 0 no golfer is logged in.
    if (data.gameData->lastPlayed != 0) GameLogic::Role().LoginRole(data.gameData->lastPlayed);
}

void ShowGolfer(Console& console, const CommandArguments&) {
    // Without a current golfer this part is skipped and only the counts are printed.
    if (const auto* role = DataManager::Instance().roleMiniData.get()) {
        console.PrintLine({"golfer ", role->roleId, " ", role->name, ", ", role->age, ", ", role->matchId, ", ",
                           DataManager::Instance().roleData->today.ToShortChString()});
        std::string levels = "plays with";
        for (const auto& [id, level] : GameLogic::Ability().GetBattleAbilityLevelDic()) {
            levels += " " + std::to_string(level);
        }
        console.PrintLine({levels});
    }
    // The empty first list makes this print every count that is not 0, instead of changes.
    console.PrintChangedCounts({}, CountPlayerPossessions());
}

// Accepts times such as "+90s", "+5m", "+12h" and "+28d".
void MoveClocks(Console& console, const CommandArguments& arguments) {
    const std::string& text = arguments.Text(0);
    const std::string units = "smhd";
    // Tests for an empty text first, because back() needs at least one character.
    const auto unit = text.empty() ? units.npos : units.find(text.back());
    int count = 0;
    // The order protects substr: a lone "+" fails the unit test before its length of 1 - 2 is
    // used. In "+12h" the part between sign and unit is "12".
    if (text[0] != '+' || unit == units.npos || !TryParse(text.substr(1, text.size() - 2), count)) {
        throw CommandError("'" + text + "' is not a time such as +90s, +5m, +12h or +28d");
    }
    // In the same order as the letters in `units`, as one index serves both. "+12h" finds index 2
    // and gives 12 * 3600 = 43200 seconds.
    constexpr double kSeconds[] = {1, 60, 3600, 86400};
    const double seconds = count * kSeconds[unit];
    // The limit is 36500 days, so "+36500d" is accepted and "+36501d" is not. The test comes
    // before Advance, so a refused time moves no clock.
    if (std::abs(seconds) > 100 * 365 * kSeconds[3]) throw CommandError("'" + text + "' is more than 100 years");
    Clock::Advance(seconds);
    console.PrintLine({TimeUtils::UTCNowByStartup().ToString(), " UTC"});
}

void CheckLastOutput(Console& console, const CommandArguments& arguments) {
    // A leading "no" reverses the test and is not part of the text sought: `expect no refused`
    // looks for "refused".
    const bool isExpected = arguments.Text(0) != "no";
    const std::string text = arguments.TextFrom(isExpected ? 0 : 1);
    const auto& lines = console.LastOutput();
    const auto containsText = [&text](const std::string& line) { return line.find(text) != line.npos; };
    // The text must lie within a single line. An answer without lines contains nothing, so a plain
    // `expect` fails on it and one with "no" passes.
    if (std::any_of(lines.begin(), lines.end(), containsText) != isExpected)
        throw CommandError(isExpected ? "the last answer does not contain this" : "the last answer contains this");
}
}  // namespace

// PrintHelp shows the argument texts as they stand here, so a change to what a handler accepts
// needs a change to its row too.
std::vector<ConsoleCommand> GeneralCommands() {
    return {
        {"role", "NAME STYLE [COUNTRY TEAM]", "creates a golfer and plays with them", CreateRole},
        {"login", "ID", "switches to another golfer", Login},
        {"restart", "", "reads all records from the save files again", Restart},
        {"show", "", "prints the golfer and everything they own", ShowGolfer},
        {"clock", "+TIME", "moves all clocks forward: +90s, +5m, +12h, +28d", MoveClocks},
        {"help", "", "lists all commands", PrintHelp},
        {"expect", "[no] TEXT", "stops the run unless the last answer contains the text or, with \"no\", if it does",
         CheckLastOutput},
    };
}
