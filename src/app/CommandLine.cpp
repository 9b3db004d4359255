#include "app/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "core/GameConst.h"

namespace {
bool IsOption(const std::string& word) { return word.size() > 2 && word.starts_with("--"); }

// "[--strokes FILE]", when a usage shows the option with a word behind it.
std::string WithItsWord(const std::string& option, const std::string& usage) {
    const auto found = usage.find("[" + option + " ");
    return found == usage.npos ? "" : usage.substr(found, usage.find(']', found) + 1 - found);
}
}  // namespace

bool Arguments::Has(const std::string& option) const {
    return std::find(words.begin(), words.end(), option) != words.end();
}

std::vector<std::string> Arguments::Values(const std::string& option) const {
    auto from = std::find(words.begin(), words.end(), option);
    if (from == words.end()) return {};
    return {from + 1, std::find_if(from + 1, words.end(), IsOption)};
}

std::optional<std::string> Arguments::Value(const std::string& option) const {
    const auto values = Values(option);
    if (values.empty()) return std::nullopt;
    return values.front();
}

std::optional<std::uint64_t> Arguments::Number(const std::string& option) const {
    const auto word = Value(option);
    if (!word) return std::nullopt;
    std::uint64_t number = 0;
    const char* const last = word->data() + word->size();
    const auto [end, error] = std::from_chars(word->data(), last, number);
    if (error == std::errc() && end == last) return number;
    std::fprintf(stderr, "%s is no number for %s\n", word->c_str(), option.c_str());
    std::exit(PrintUsage());
}

std::optional<std::string> Arguments::Language() const {
    const auto code = Value("--language");
    const auto& codes = GameConst::LanguageTypeList;
    if (!code || std::ranges::find(codes, *code) != codes.end()) return code;
    std::fprintf(stderr, "There is no language %s; there are", code->c_str());
    for (const auto other : codes) std::fprintf(stderr, " %s", std::string(other).c_str());
    std::fputs("\n", stderr);
    std::exit(PrintUsage());
}

std::istream* OpenLines(const std::string& name, std::ifstream& file) {
    if (name == "-") return &std::cin;
    std::error_code none;
    if (!std::filesystem::is_directory(name, none)) file.open(name);  // a folder would open, too, and be empty
    if (file.is_open()) return &file;
    std::fprintf(stderr, "There is no file \"%s\".\n", name.c_str());
    return nullptr;
}

int Fail(const std::string& why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    return 1;
}

int PrintUsage(std::FILE* to) {
    std::fputs("Usage: ./play [words]\n", to);
    for (const Command& command : Commands()) std::fprintf(to, "  %s\n", command.usage);
    std::fprintf(to, "  %s\n", kGameWords);
    return 2;
}

int RunProgram(const Arguments& arguments) {
    if (arguments.Has("--help")) {
        PrintUsage(stdout);
        return 0;
    }
    const auto& commands = Commands();
    const Command& command =
        *std::ranges::find_if(commands, [&](const Command& row) { return !*row.option || arguments.Has(row.option); });
    const std::string usage = std::string(" ") + command.usage + (command.opensGame ? kGameWords : "") + " ";
    std::string known = usage;
    std::ranges::replace_if(known, [](char letter) { return letter == '[' || letter == ']'; }, ' ');
    bool mayFollow = false;  // a word that is no option, behind the one before
    for (const std::string& word : arguments.words) {
        const bool isOption = IsOption(word);
        if (isOption ? known.find(" " + word + " ") == known.npos : !mayFollow) {
            std::fprintf(stderr, "%s does not know the word %s\n", *command.option ? command.option : "The game",
                         word.c_str());
            return PrintUsage();
        }
        if (isOption && std::ranges::count(arguments.words, word) > 1) {
            std::fprintf(stderr, "%s stands there twice\n", word.c_str());
            return PrintUsage();
        }
        mayFollow = isOption || known.find("...") != known.npos;
    }
    // Without its word an option would do nothing; without a folder --data would mean the player's own.
    for (const std::string& word : arguments.words) {
        const std::string whole = IsOption(word) ? WithItsWord(word, usage) : "";
        if (whole.empty() || !arguments.Value(word).value_or("").empty()) continue;
        std::fprintf(stderr, "%s lacks its word: %s\n", word.c_str(), whole.c_str());
        return PrintUsage();
    }
    return command.run(arguments);
}
