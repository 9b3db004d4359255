/*
 * Turns the words after the program's name into a chosen command and the values it reads.
 * RunProgram picks a row of the command table, checks the words against that row's usage text, and
 * only then calls its function. The usage text is therefore help and grammar at once. The function
 * asks Arguments for its values: Has, Values and Value only look, while Number, Count and Language
 * end the process on bad input, so their callers see a good value or none.
 */
#include "app/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <ranges>

#include "core/GameConst.h"
#include "core/Text.h"

namespace {
// A lone "-" or "--" is no option, so "-" can be the value that stands for the standard input.
// "-5" counts as a value, too.
bool IsOption(const std::string& word) { return word.size() > 2 && word.starts_with("--"); }

// Returns the part of a command's usage text that shows the option with its value, such as "[--strokes FILE]". Empty if
// the usage has no such part.
std::string FindOptionUsage(const std::string& option, const std::string& usage) {
    // The space after the name limits this to options that show a value: "--seed" finds "[--seed
    // N]", while "[--offline]" is not found.
    const auto found = usage.find("[" + option + " ");
    return found == usage.npos ? "" : usage.substr(found, usage.find(']', found) + 1 - found);
}
}  // namespace

bool Arguments::Has(const std::string& option) const {
    return std::find(words.begin(), words.end(), option) != words.end();
}

std::vector<std::string> Arguments::Values(const std::string& option) const {
    auto optionPosition = std::find(words.begin(), words.end(), option);
    // Must come before the next line, which steps one past the option.
    if (optionPosition == words.end()) return {};
    // Stops at the next option, so "--table A B --seed 1" gives A and B for --table, and an option
    // directly followed by another gives an empty list.
    return {optionPosition + 1, std::find_if(optionPosition + 1, words.end(), IsOption)};
}

std::optional<std::string> Arguments::Value(const std::string& option) const {
    const auto values = Values(option);
    if (values.empty()) return std::nullopt;
    return values.front();
}

std::optional<std::uint64_t> Arguments::Number(const std::string& option) const {
    const auto text = Value(option);
    if (!text) return std::nullopt;
    std::uint64_t number = 0;
    const char* const textEnd = text->data() + text->size();
    const auto [end, error] = std::from_chars(text->data(), textEnd, number);
    // from_chars stops at the first character that doesn't fit, so the end is checked as well:
    // "12x" parses as 12 but is refused. Signs, empty words and numbers beyond 64 bits are
    // refused, too.
    if (error == std::errc() && end == textEnd) return number;
    std::fprintf(stderr, "%s needs a whole number, not \"%s\".\n", option.c_str(), text->c_str());
    std::exit(PrintHelpHint());
}

std::optional<int> Arguments::Count(const std::string& option) const {
    constexpr std::uint64_t kMaxCount = 1'000'000;
    const auto number = Number(option);
    if (!number) return std::nullopt;
    // The range is checked on the 64-bit number, so the cast to int can't overflow.
    if (*number >= 1 && *number <= kMaxCount) return static_cast<int>(*number);
    std::fprintf(stderr, "%s needs a number from 1 to %d.\n", option.c_str(), static_cast<int>(kMaxCount));
    std::exit(PrintHelpHint());
}

std::optional<std::string> Arguments::Language() const {
    const auto code = Value("--language");
    const auto& codes = GameConst::LanguageTypeList;
    // A missing option passes as none; only a code that is given and not in the list is an error.
    if (!code || std::ranges::find(codes, *code) != codes.end()) return code;
    std::fprintf(stderr, "There is no language \"%s\". Choose one of", code->c_str());
    for (const auto knownCode : codes) std::fprintf(stderr, " %s", std::string(knownCode).c_str());
    std::fputs("\n", stderr);
    std::exit(PrintHelpHint());
}

std::istream* OpenFileOrStandardInput(const std::string& name, std::ifstream& file) {
    if (name == "-") return &std::cin;
    // With an error code, is_directory returns false for a missing path instead of throwing, and
    // the failed open is then reported below.
    std::error_code none;
    if (!std::filesystem::is_directory(name, none)) file.open(name);  // a folder would open like an empty file
    if (file.is_open()) return &file;
    if (name.empty()) {
        std::fputs("Name a file, or - for the standard input.\n", stderr);
    } else {
        std::fprintf(stderr, "The file \"%s\" cannot be read.\n", name.c_str());
    }
    return nullptr;
}

int Fail(const std::string& message) {
    std::fprintf(stderr, "%s\n", message.c_str());
    return 1;
}

// Doesn't print the whole help, as that would push the error message out of sight.
int PrintHelpHint() {
    std::fputs("./play --help lists all commands and their options.\n", stderr);
    return 2;
}

int RunProgram(const Arguments& arguments) {
    if (arguments.Has("--help")) {
        std::puts("Usage: ./play [OPTIONS]\n");
        // The table ends with the game, so the reversed order puts the game at the top of the
        // help.
        for (const Command& row : std::views::reverse(Commands())) std::printf("  ./play %s\n", row.usage);
        std::printf("\n%s\n", kGameOptions);
        return 0;
    }
    const auto& commands = Commands();
    // The first matching row wins. The last row has an empty option and matches anything, so the
    // search always finds a row and may be dereferenced.
    const Command& command =
        *std::ranges::find_if(commands, [&](const Command& row) { return !*row.option || arguments.Has(row.option); });
    // The spaces at both ends let the first and last words be found as whole words, too.
    const std::string usage = std::string(" ") + command.usage + (command.opensGame ? kGameOptions : "") + " ";
    std::string acceptedWords = Replace(usage, "\n", " ");
    // Brackets and line breaks become spaces, so "[--offline]" is found as " --offline ". The
    // descriptions count as well: --drive accepts --window only because its description mentions
    // it as a separate word.
    std::ranges::replace_if(acceptedWords, [](char letter) { return letter == '[' || letter == ']'; }, ' ');
    bool valueMayFollow = false;  // whether a word without "--" may come next
    for (const std::string& word : arguments.words) {
        const bool isOption = IsOption(word);
        // An option must occur in the usage. Another word needs an option right before it, unless
        // the usage has "...": "--hole A B" is refused at B, while "--table A B C" passes.
        if (isOption ? acceptedWords.find(" " + word + " ") == acceptedWords.npos : !valueMayFollow) {
            std::fprintf(stderr, "%s does not take the argument \"%s\".\n",
                         *command.option ? command.option : "The game", word.c_str());
            return PrintHelpHint();
        }
        // Value reads only the first occurrence, so a second one would be ignored without notice.
        if (isOption && std::ranges::count(arguments.words, word) > 1) {
            std::fprintf(stderr, "%s is given twice.\n", word.c_str());
            return PrintHelpHint();
        }
        valueMayFollow = isOption || acceptedWords.find("...") != acceptedWords.npos;
    }
    // Refuse options whose value is missing. They would be ignored otherwise, so `--data` without a folder would play
    // with the player's own saves.
    for (const std::string& word : arguments.words) {
        // Searches the usage with its brackets still in place. For "--data" alone it finds
        // "[--data FOLDER]", and the message shows that without the brackets. An empty word counts
        // as missing, too.
        const std::string optionUsage = IsOption(word) ? FindOptionUsage(word, usage) : "";
        if (optionUsage.empty() || !arguments.Value(word).value_or("").empty()) continue;
        std::fprintf(stderr, "%s needs a value: %s\n", word.c_str(),
                     optionUsage.substr(1, optionUsage.size() - 2).c_str());
        return PrintHelpHint();
    }
    return command.run(arguments);
}
