// Reads the command line. Each command is one row of the table in Commands.cpp.
#pragma once

#include <cstdint>
#include <iosfwd>
#include <optional>
#include <string>
#include <vector>

struct Arguments {
    std::vector<std::string> words;  // all words after the program's name

    bool Has(const std::string& option) const;
    // The word after `option`; none when the option or that word is missing.
    std::optional<std::string> Value(const std::string& option) const;
    // The word after `option` as a whole number of 0 or more. Any other word prints an error and ends the program.
    std::optional<std::uint64_t> Number(const std::string& option) const;
    // The same for a number of players or processes: 1 to a million.
    std::optional<int> Count(const std::string& option) const;
    // The word after --language. Prints an error and ends the program when the game doesn't have that language.
    std::optional<std::string> Language() const;
    // All words after `option`, up to the next option.
    std::vector<std::string> Values(const std::string& option) const;
};

// Opens a text file in `file`, or the standard input for "-". Prints an error and returns null when the file can't be
// read.
std::istream* OpenFileOrStandardInput(const std::string& name, std::ifstream& file);

struct Command {
    const char* option;  // selects this command, such as "--table"; empty: runs when no other is selected
    const char* usage;   // for the help text; it must name all options that the command takes
    int (*run)(const Arguments&);
    bool opensGame = false;  // true: the command also takes the options in kGameOptions
};

extern const char* const kGameOptions;

const std::vector<Command>& Commands();

// Runs the selected command, or the game, and returns its exit code. Prints an error and returns 2 if an argument is
// unknown to the command, if an option is repeated, or if it lacks the value that the usage shows in brackets.
int RunProgram(const Arguments& arguments);
int PrintHelpHint();                   // prints how to get help, as the last line of an error message; returns 2
int Fail(const std::string& message);  // prints an error message and returns 1
