#include "app/CommandLine.h"

#include <algorithm>
#include <cstdio>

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

int RunProgram(const Arguments& arguments) {
    for (const Command& command : Commands()) {
        if (arguments.Has(command.option)) return command.run(arguments);
    }
    std::fputs("Usage: ./play [words]\n", stderr);
    for (const Command& command : Commands()) std::fprintf(stderr, "  %s\n", command.usage);
    return 2;
}
