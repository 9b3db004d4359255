/*
 * Runs scripts of text commands on the loaded account and golfer, and shows after each command
 * which possessions it changed. Each script line is stripped of its comment, looked up by its
 * first word and run between two counts of the possessions. What a command prints is also stored,
 * so that later lines can refer to it. A wrong command or argument ends the script, while other
 * exceptions are only printed and the script continues.
 */
#include "career/console/Console.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <sstream>

#include "career/console/Commands.h"
#include "core/AppCallbacks.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Log.h"
#include "engine/base/MainThreadQueue.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"

// ── the arguments of a command ──

const std::string& CommandArguments::Text(std::size_t index) const {
    // Commands can ask for an argument without counting first: the error ends up in RunCommand,
    // which adds the usage text.
    if (index >= Count()) throw CommandError("an argument is missing");
    return words_[index];
}

int CommandArguments::Number(std::size_t index) const {
    int number = 0;
    if (!TryParse(Text(index), number)) throw CommandError("'" + Text(index) + "' is not a whole number");
    return number;
}

// Words are joined by single spaces, whatever stood between them in the script. An index past the
// end gives an empty text.
std::string CommandArguments::TextFrom(std::size_t index) const {
    std::string text;
    for (std::size_t i = index; i < Count(); ++i) text += (text.empty() ? "" : " ") + words_[i];
    return text;
}

std::string CommandArguments::UnknownValueMessage(const std::string& word, const std::vector<EnumEntry>& allowed) {
    std::string text = "'" + word + "' is not one of";
    for (const EnumEntry& entry : allowed) text.append(" ").append(entry.name);
    return text;
}

// ── counts ──

PossessionCounts CountPlayerPossessions() {
    PossessionCounts counts;
    // The order of these calls is the order of the printed changes. Counts of one group must be
    // added one after another, or the group is split over several lines.
    const auto add = [&counts](const std::string& name, std::int64_t count) { counts.emplace_back(name, count); };
    const auto addAll = [&add](const std::string& name, const auto& map, const auto& count) {
        // The name is the group, a dot and the id, such as "goods.12". PrintChangedCounts takes
        // the part up to the dot as the group.
        for (const auto& [id, value] : map) add(name + "." + std::to_string(static_cast<int>(id)), count(value));
    };
    const auto toCount = [](const auto& value) { return static_cast<std::int64_t>(value); };

    ::GameData* account = DataManager::Instance().gameData.get();
    // Either pointer may be null, for example before a golfer exists. Its counts are then missing
    // instead of 0.
    RoleData* role = DataManager::Instance().roleData.get();
    if (account) {
        add("diamonds", account->Diamond());
        add("pass", account->battlePassData.point);
    }
    if (role) {
        add("money", role->money);
        add("energy", GameLogic::Role().GetEnergy());
        add("status", role->status);
        add("fans", role->prestige);
        add("points", role->TalentPoint);
        add("boost", role->luckyBallData.LeftCount);
        add("free", role->trainData.talentFreePoint);
    }
    if (account) {
        addAll("fragments", account->golfShaft.shaftChip, toCount);
        addAll("club", account->golfShaft.allShaft, [](const GolfShaftData& club) { return club.starCount2; });
    }
    if (role) {
        addAll("goods", role->goods, toCount);
        for (const auto& [kind, points] : role->ballData.balls) {
            // The map only supplies the kinds. Their number comes from GetBallCount, as the mapped
            // value is points.
            add("ball." + std::to_string(static_cast<int>(kind)), GameLogic::Ball().GetBallCount(kind));
        }
        addAll("talent", role->_talentDict, toCount);
        addAll("exp", role->abilityDic, [](const UserAbility& ability) { return ability.CurExp; });
        addAll("level", role->abilityDic, [](const UserAbility& ability) { return ability.Level; });
    }
    return counts;
}

void Console::PrintItems(const std::vector<ItemData>& items) {
    for (const ItemData& item : items) {
        PrintLine({static_cast<int>(item.type), ":", item.id, ":", item.count, " ", item.ItemName()});
    }
}

// `after` is a copy because vanished names are appended to it. If money goes from 500 to 450 and
// two pieces of goods.3 are used up, this prints "money 500 -> 450" and, on a line of its own,
// "goods.3 2 -> 0".
void Console::PrintChangedCounts(const PossessionCounts& before, PossessionCounts after) {
    std::map<std::string, std::int64_t> oldCounts(before.begin(), before.end()), newCounts(after.begin(), after.end());
    for (const auto& [name, count] : before) {
        // A used-up item may be gone from its map altogether. Without this entry, its loss
        // wouldn't be shown.
        if (!newCounts.contains(name)) after.emplace_back(name, 0);
    }
    std::string line, group;
    for (const auto& [name, count] : after) {
        // A name that is new has an old count of 0 here. Storing the new count keeps a name that
        // occurs twice with the same count from being printed twice.
        const std::int64_t oldCount = std::exchange(oldCounts[name], count);
        if (oldCount == count) continue;
        // Without a dot, `find` returns npos, and adding 1 wraps it to 0. The prefix is then
        // empty, so all plain names form one group.
        const std::string prefix = name.substr(0, name.find('.') + 1);  // counts with the same prefix share a line
        if (prefix != group && !line.empty()) PrintLine({std::exchange(line, "")});
        group = prefix;
        line += (line.empty() ? "" : ", ") + name + " ";
        // With nothing to compare to, the bare counts are printed, which lists everything that
        // isn't 0.
        if (!before.empty()) line += std::to_string(oldCount) + " -> ";
        line += std::to_string(count);
    }
    if (!line.empty()) PrintLine({line});
}

// ── the run ──

Console::Console(Print print)
    : print_(std::move(print)),
      previousShowTip_(TheAppCallbacks().ShowTip),
      previousShowNotice_(TheAppCallbacks().ShowNotice) {
    // Tips and notices go through PrintLine, so they become part of the command's stored output.
    // Both callbacks hold `this`, so the console must stay where it is until its destructor has
    // run.
    TheAppCallbacks().ShowTip = [this](const std::string& message) { PrintLine({"tip: ", message}); };
    TheAppCallbacks().ShowNotice = [this](const std::string& key) { PrintLine({"notice: ", i18nManager::i18n(key)}); };
}
Console::~Console() {
    // Puts back the callbacks found at construction, as the current ones point to this object.
    // Consoles that overlap must therefore end in reverse order.
    TheAppCallbacks().ShowTip = previousShowTip_;
    TheAppCallbacks().ShowNotice = previousShowNotice_;
}

void Console::PrintLine(std::initializer_list<FormatValue> parts) {
    std::string line = "  ";
    for (const FormatValue& part : parts) part.AppendTo(line);
    print_(line);
    // Comes after the printing, because the move leaves `line` without its text.
    output_.push_back(std::move(line));
}

// The text must contain at least one word, since words[0] is read unchecked. Run sees to that by
// skipping empty lines.
void Console::RunCommand(const std::string& commandText) {
    std::istringstream stream(commandText);
    std::vector<std::string> words{std::istream_iterator<std::string>(stream), {}};
    const auto& commands = ConsoleCommands();
    const auto command =
        std::find_if(commands.begin(), commands.end(), [&](const auto& row) { return row.keyword == words[0]; });
    if (command == commands.end()) {
        std::string allowed;
        for (const ConsoleCommand& row : commands) allowed.append(" ").append(row.keyword);
        throw CommandError("there is no command '" + words[0] + "'; the commands are" + allowed);
    }
    // From here on, index 0 is the first word after the keyword.
    words.erase(words.begin());

    const auto currentGolferId = [] { return DataManager::Instance().roleData ? FastLink::RoleId() : 0; };
    const int golferId = currentGolferId();
    // Has to be taken before the command runs, as the changes are measured against it.
    const PossessionCounts before = CountPlayerPossessions();
    try {
        command->run(*this, CommandArguments(std::move(words)));
    } catch (const CommandError& error) {
        // Thrown on with the usage added, so that Run can name the line and stop.
        throw CommandError(std::string(error.what()) + "; usage: " + command->keyword + " " + command->arguments);
    } catch (const std::exception& error) {  // the run goes on, like the game after a click that fails
        PrintLine({"error: ", error.what()});
    }
    // Runs before the second count, also after an error, so that changes made in this frame are
    // shown under the command that caused them.
    MainThreadQueue::RunFrame();
    if (currentGolferId() != golferId) return;  // the counts of two golfers cannot be compared
    PrintChangedCounts(before, CountPlayerPossessions());
}

bool Console::Run(std::istream& commands, const std::string& name) {
    std::string line;
    // Blank lines and comments are numbered too, so the number in an error message is that of the
    // line in the script.
    for (int number = 1; std::getline(commands, line); ++number) {
        // Without a '#', `find` returns npos and `substr` keeps the whole line.
        const std::string commandText(Trim(line.substr(0, line.find('#'))));
        if (commandText.empty()) continue;
        // Bypasses PrintLine, so the echoed command isn't part of the stored output.
        print_("> " + commandText);
        output_.clear();
        try {
            RunCommand(commandText);
        } catch (const CommandError& error) {
            print_(name + ":" + std::to_string(number) + ": " + error.what());
            return false;
        }
        // Lines that start with "expect" leave the stored output alone, so several in a row can
        // refer to the same earlier command.
        if (!commandText.starts_with("expect")) lastOutput_ = output_;
    }
    return true;
}

const std::vector<ConsoleCommand>& ConsoleCommands() {
    // Built once, at the first call. The returned reference stays valid, so callers may keep
    // pointers to its rows.
    static const std::vector<ConsoleCommand> commands = [] {
        std::vector<ConsoleCommand> all;
        for (const auto& group :
             {GeneralCommands(), EconomyCommands(), SimulationCommands(), SideCompetitionCommands()})
            all.insert(all.end(), group.begin(), group.end());
        return all;
    }();
    return commands;
}
