#include "app/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstdlib>

namespace {
bool IsOption(const std::string& word) { return word.size() > 2 && word.starts_with("--"); }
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
    // No folder would mean the player's own.
    if (arguments.Has("--data") && arguments.Value("--data").value_or("").empty()) {
        std::fputs("--data needs a folder\n", stderr);
        return PrintUsage();
    }
    for (const Command& command : Commands()) {
        if (!*command.option || arguments.Has(command.option)) return command.run(arguments);
    }
    return PrintUsage();
}
