// The words of the command line. Each command stands in a file of its own and is one row of the table in Commands.cpp.
#pragma once

#include <cstdint>
#include <cstdio>
#include <iosfwd>
#include <optional>
#include <string>
#include <vector>

struct Arguments {
    std::vector<std::string> words;  // all words after the program's name

    bool Has(const std::string& option) const;
    // The word behind `option`; nothing when the option is missing.
    std::optional<std::string> Value(const std::string& option) const;
    // The same as a number from 0 on. Any other word ends the program as wrong words do.
    std::optional<std::uint64_t> Number(const std::string& option) const;
    // The code behind --language, one of the game's own; any other ends the program as well.
    std::optional<std::string> Language() const;
    // All words behind `option` up to the next option.
    std::vector<std::string> Values(const std::string& option) const;
};

// The lines of a text file, opened in `file`, or for "-" those of the standard input. Null, once the player was told,
// when there is no such file.
std::istream* OpenLines(const std::string& name, std::ifstream& file);

struct Command {
    const char* option;  // "--table": the word that chooses this command; blank: no word needed
    const char* usage;   // one line for the help text; it names all options that belong to the command
    int (*run)(const Arguments&);
    bool opensGame = false;  // it takes kGameWords, too
};

extern const char* const kGameWords;

const std::vector<Command>& Commands();

// Runs the command that the words name, or the game; the result is the exit code. Wrong words: usage and 2.
int RunProgram(const Arguments& arguments);
int PrintUsage(std::FILE* to = stderr);  // 2
int Fail(const std::string& why);        // says so; 1
