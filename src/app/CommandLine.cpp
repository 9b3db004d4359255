#include "app/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>

namespace {
bool IsOption(const std::string& word) { return word.size() > 2 && word.starts_with("--"); }

// "[--strokes FILE]", when a usage shows the option with a word behind it.
std::string WithItsWord(const std::string& option) {
    for (const Command& command : Commands()) {
        const std::string usage = command.usage;
        const auto found = usage.find("[" + option + " ");
        if (found != usage.npos) return usage.substr(found, usage.find(']', found) + 1 - found);
    }
    return {};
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

std::istream* OpenLines(const std::string& name, std::ifstream& file) {
    if (name == "-") return &std::cin;
    std::error_code none;
    if (!std::filesystem::is_directory(name, none)) file.open(name);  // a folder would open, too, and be empty
    if (file.is_open()) return &file;
    std::fprintf(stderr, "There is no file \"%s\".\n", name.c_str());
    return nullptr;
}

int PrintUsage() {
    std::fputs("Usage: ./play [words]\n", stderr);
    for (const Command& command : Commands()) std::fprintf(stderr, "  %s\n", command.usage);
    return 2;
}

int RunProgram(const Arguments& arguments) {
    if (arguments.Has("--help")) {
        PrintUsage();
        return 0;
    }
    std::string known;
    for (const Command& command : Commands()) known += std::string(command.usage) + " ";
    std::replace_if(
        known.begin(), known.end(), [](char letter) { return letter == '[' || letter == ']'; }, ' ');
    for (const std::string& word : arguments.words) {
        const bool first = &word == &arguments.words.front();
        if (IsOption(word) ? known.find(" " + word + " ") != known.npos || known.starts_with(word + " ") : !first)
            continue;
        std::fprintf(stderr, "Nobody knows the word %s\n", word.c_str());
        return PrintUsage();
    }
    // Without its word an option would do nothing; without a folder --data would mean the player's own.
    for (const std::string& word : arguments.words) {
        const std::string whole = IsOption(word) ? WithItsWord(word) : "";
        if (whole.empty() || !arguments.Value(word).value_or("").empty()) continue;
        std::fprintf(stderr, "%s lacks its word: %s\n", word.c_str(), whole.c_str());
        return PrintUsage();
    }
    for (const Command& command : Commands()) {
        if (!*command.option || arguments.Has(command.option)) return command.run(arguments);
    }
    return PrintUsage();
}
