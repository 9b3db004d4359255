// Plays a career from a text file, without a window. Each line is a command: a keyword and its arguments. "#" begins a
// comment. The console lets the career's managers carry out the command and prints the answer, the tips that a player
// would see, and every count that has changed.
//     role Ann BALANCED
//     grant 1:2:50
//     expect diamonds 0 -> 50
//
// To add a command, add a row to the table at the end of EconomyCommands.cpp or a similar file (see Commands.h).
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <istream>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "core/Format.h"
#include "engine/base/NamedEnum.h"

class ItemData;

// Thrown when a command cannot be understood or an expectation fails. It ends the run, and its text is printed with the
// command's line number.
struct CommandError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The arguments of a command.
class CommandArguments {
public:
    explicit CommandArguments(std::vector<std::string> words) : words_(std::move(words)) {}

    std::size_t Count() const { return words_.size(); }
    // These throw CommandError when the argument is of the wrong kind, or missing and without a `defaultValue`.
    const std::string& Text(std::size_t index) const;
    int Number(std::size_t index) const;
    int Number(std::size_t index, int defaultValue) const { return index < Count() ? Number(index) : defaultValue; }
    template <class Enum>
    Enum EnumValue(std::size_t index) const {
        const auto value = EnumFromName<Enum>(Text(index));
        if (!value) throw CommandError(UnknownValueMessage(Text(index), EnumList<Enum>()));
        return *value;
    }
    // All arguments from this index on, joined by single spaces.
    std::string TextFrom(std::size_t index) const;

private:
    static std::string UnknownValueMessage(const std::string& word, const std::vector<EnumEntry>& allowed);
    std::vector<std::string> words_;
};

// What the golfer and the account have, as counts with names: "money", "goods.300001", "club.1".
using PossessionCounts = std::vector<std::pair<std::string, std::int64_t>>;
PossessionCounts CountPlayerPossessions();

class Console;
struct ConsoleCommand {
    const char* keyword;
    const char* arguments;  // "NAME STYLE [COUNTRY]"
    const char* helpText;
    std::function<void(Console&, const CommandArguments&)> run;
};

class Console {
public:
    using Print = std::function<void(const std::string& line)>;
    explicit Console(Print print);
    ~Console();

    // Carries out the commands one by one. At a CommandError it stops, prints `name`, the line number and what is
    // wrong, and returns false.
    bool Run(std::istream& commands, const std::string& name);

    // Prints a line of the command's answer: all parts, without spaces between them.
    void PrintLine(std::initializer_list<FormatValue> parts);
    void PrintItems(const std::vector<ItemData>& items);
    // Prints the counts that have changed. If `before` is empty, prints all that are not 0.
    void PrintChangedCounts(const PossessionCounts& before, PossessionCounts after);
    // The output of the last command that was not `expect`.
    const std::vector<std::string>& LastOutput() const { return lastOutput_; }

private:
    void RunCommand(const std::string& commandText);

    Print print_;
    std::vector<std::string> output_, lastOutput_;
    std::function<void(const std::string&)> previousShowTip_,
        previousShowNotice_;  // the callbacks that the destructor restores
};

const std::vector<ConsoleCommand>& ConsoleCommands();
