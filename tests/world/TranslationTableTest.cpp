// Every text key in the code and the templates has a line in the translation table, and every line is used.
#include <gmock/gmock.h>

#include <filesystem>
#include <regex>
#include <set>

#include "core/Text.h"
#include "engine/base/Files.h"

namespace {
// The pattern's matches in code (without comments), templates and, if `inTables`, tables; each with its file.
std::map<std::string, std::string> FindMatches(const std::string& pattern, bool inTables) {
    const std::regex comment("//[^\n]*"), regex(pattern);
    std::map<std::string, std::string> matches;
    for (const char* folder : {"src", "assets"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            const auto ending = entry.path().extension();
            const bool table = inTables && entry.path().parent_path().filename() == "Auto";
            if (ending != ".cpp" && ending != ".h" && ending != ".xml" && !table) continue;
            std::string text = Files::Read(entry.path().string()).value_or("");
            if (ending != ".xml") text = std::regex_replace(text, comment, "");
            for (std::sregex_iterator it(text.begin(), text.end(), regex), end; it != end; ++it) {
                matches.emplace((*it)[1], entry.path().string());
            }
        }
    }
    return matches;
}

std::set<std::string> ReadTranslationKeys() {
    std::set<std::string> keys;
    for (const std::string& line : Split(Files::Read("assets/Config/I18N/I18N.csv").value_or(""), "\n")) {
        if (line.starts_with("cs_")) keys.insert(line.substr(0, line.find(',')));
    }
    return keys;
}

TEST(TranslationTable, HasATextForEachKeyInTheCode) {
    const auto keys = ReadTranslationKeys();
    for (const auto& [key, file] : FindMatches("\"(cs_[a-zA-Z0-9_]+)\"", false)) {
        if (key.ends_with('_')) continue;  // the code adds the rest of the key
        EXPECT_TRUE(keys.contains(key)) << file << " asks for " << key;
    }
}

// Code also builds keys: from a text that ends in _, followed by another text or a number.
TEST(TranslationTable, HasNoUnusedKeys) {
    const auto literalKeys = FindMatches("(cs_[a-zA-Z0-9_-]+)", true), literals = FindMatches("\"([a-z0-9_]+)", false);
    const auto isKnownEnding = [&](const std::string& ending) {
        if (ending.find_first_not_of("-0123456789") == ending.npos) return true;
        for (std::size_t end = ending.find('_');; end = ending.find('_', end + 1)) {
            if (literals.contains(ending.substr(0, end))) return true;
            if (end == ending.npos) return false;
        }
    };
    std::vector<std::string> unusedKeys;
    for (const std::string& key : ReadTranslationKeys()) {
        bool isUsed = literalKeys.contains(key);
        for (std::size_t end = key.find('_'); !isUsed && end != key.npos; end = key.find('_', end + 1))
            isUsed = literalKeys.contains(key.substr(0, end + 1)) && isKnownEnding(key.substr(end + 1));
        if (!isUsed) unusedKeys.push_back(key);
    }
    EXPECT_THAT(unusedKeys, testing::IsEmpty());
}
}  // namespace
