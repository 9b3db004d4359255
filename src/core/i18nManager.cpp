/*
 * Keeps the texts of the languages in tables that don't change once published, and answers lookups
 * from the newest one. A loader copies the current table, edits the copy and publishes it through
 * an atomic pointer, so a lookup on another thread needs no lock and sees either the old texts or
 * the new ones. The current language is an index held apart from the tables, so changing it loads
 * nothing. Until a table is published, a lookup returns its key.
 */
#include "core/i18nManager.h"

#include <algorithm>
#include <atomic>
#include <iterator>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "core/ActionManager.h"
#include "core/Csv.h"
#include "core/FairwayType.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/TextKey.h"
#include "core/Utility.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "engine/base/Resources.h"

namespace {
// Together with std::equal_to<>, is_transparent lets `indices` be searched with a string_view,
// without building a std::string for each lookup.
struct KeyHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
};

// The texts of all languages. `indices` maps a key to its index in the `texts` of every language.
struct Texts {
    struct Language {
        std::string code;
        // An empty optional marks a key that this language lacks. The vector can also be shorter
        // than `indices`, so check the size before indexing.
        std::vector<std::optional<std::string>> texts;
    };
    std::unordered_map<std::string, std::size_t, KeyHash, std::equal_to<>> indices;
    std::vector<Language> languages;

    // Null for an unknown language. The pointer holds until Set adds a language, which can move
    // the elements of the vector.
    const Language* Find(std::string_view code) const {
        for (const Language& language : languages) {
            if (language.code == code) return &language;
        }
        return nullptr;
    }
    void Set(std::string_view code, const std::string& key, std::string_view text) {
        auto* language = const_cast<Language*>(Find(code));
        if (!language) language = &languages.emplace_back(Language{std::string(code), {}});
        // A known key keeps its index and a new one gets the next: with two keys stored, the third
        // gets index 2, and the language's vector grows to 3.
        const std::size_t index = indices.try_emplace(key, indices.size()).first->second;
        if (language->texts.size() <= index) language->texts.resize(index + 1);
        // The table writes a line break as a backslash and an n, because a real one would end the
        // row.
        language->texts[index] = Replace(text, "\\n", "\n");
    }
};

// Other threads read texts while the main thread loads new ones, so a table in use is never changed or freed.
struct LanguageState {
    std::vector<std::unique_ptr<const Texts>> tables;
    std::size_t loadedHash = 0;  // hash of the text of the last table that was loaded
    std::atomic<const Texts*> texts = nullptr;
    std::atomic<std::size_t> languageIndex = 0;  // index in GameConst::LanguageTypeList
};

// The state is allocated and never deleted, so threads that still look up texts while the program
// exits don't touch a destroyed object.
LanguageState& TheLanguageState() {
    static LanguageState& state = *new LanguageState;
    return state;
}

void PublishTexts(std::unique_ptr<Texts> texts) {
    for (auto& language : texts->languages) language.texts.shrink_to_fit();
    LanguageState& state = TheLanguageState();
    state.tables.push_back(std::move(texts));
    // Store the pointer only after the table is complete and owned by `tables`: from here on other
    // threads read it. Growth of `tables` moves the owning pointers, not the tables.
    state.texts = state.tables.back().get();
}

std::unique_ptr<Texts> CopyTexts() {
    const Texts* const texts = TheLanguageState().texts;
    return texts ? std::make_unique<Texts>(*texts) : std::make_unique<Texts>();
}

// An unknown code gives index 0, so the result is a valid index as long as the list isn't empty.
std::size_t LanguageIndex(std::string_view code) {
    const auto& list = GameConst::LanguageTypeList;
    const auto found = std::find(list.begin(), list.end(), code);
    return found == list.end() ? 0 : static_cast<std::size_t>(found - list.begin());
}

std::string_view DeviceLanguageCode() {
    static constexpr std::pair<std::string_view, std::string_view> codes[] = {
        {"English", "en"},    {"ChineseTraditional", "zh-TW"},
        {"French", "fr"},     {"German", "de"},
        {"Italian", "it"},    {"Japanese", "jp"},
        {"Korean", "kr"},     {"Thai", "th"},
        {"Portuguese", "pt"}, {"Spanish", "es"}};
    // The main language comes first, so a further language counts only when those before it aren't
    // in `codes`: "Russian", then "French", gives "fr".
    std::vector<std::string> languages{Device::Info().language};
    std::ranges::copy(Device::Info().furtherLanguages, std::back_inserter(languages));
    for (const std::string& language : languages) {
        for (const auto& [name, code] : codes) {
            if (name == language) return code;
        }
    }
    return "en";
}
}  // namespace

void i18nManager::Initial() {
    std::string code = Preferences::GetText("LanguageType");
    if (code.empty()) code = DeviceLanguageCode();
    TheLanguageState().languageIndex = LanguageIndex(code);
}

void i18nManager::LoadTxtByLanguage() {
    GolfDebug::Log("i18nManager , LoadTxtByLanguage , systemLanguage = ", Device::Info().language);
    const auto table = Resources::Text("Config/I18N/I18N");
    if (!table) {
        GolfDebug::Log("Config/I18N/I18N is null ,can not load");
        return;
    }
    const std::size_t hash = std::hash<std::string>()(*table);
    // Each load adds a table that stays in memory, so an unchanged text isn't loaded again.
    if (hash == TheLanguageState().loadedHash) return;
    _LoadI18NTxt(*table);
    TheLanguageState().loadedHash = hash;
}

// The first line that isn't empty is the header, which names the language of each column after the
// first. With the header "key,en,fr", the row "cs_yes,Yes,Oui" sets "Yes" for en and "Oui" for fr.
// A row with another number of cells is logged and skipped.
void i18nManager::_LoadI18NTxt(std::string_view table) {
    auto texts = CopyTexts();
    std::vector<std::string> header;
    int lineNumber = -1;
    for (const std::string& line : Split(table, "\n")) {
        if (line.empty()) continue;
        const std::string_view trimmed = Trim(line);
        const auto cells = CSVService::parseLine2(trimmed);
        if (++lineNumber == 0) {
            header = cells;
        } else if (cells.size() != header.size()) {
            GolfDebug::LogError("i18n配置文件格式错误:line", lineNumber, " ", trimmed, " : ", cells.size());
        } else {
            for (std::size_t c = 1; c < cells.size(); ++c) texts->Set(header[c], cells[0], cells[c]);
        }
    }
    if (lineNumber >= 0) PublishTexts(std::move(texts));
}

// Unlike the CSV loader, this one counts empty lines too, so a logged number is the line's place
// in the text, starting at 1.
void i18nManager::_LoadTxt(std::string_view langType, std::string_view lines) {
    auto texts = CopyTexts();
    int lineNumber = 0;
    for (const std::string& line : Split(lines, "\n")) {
        ++lineNumber;
        if (IsBlank(line) || line.starts_with("#") || line.starts_with("//")) continue;
        const auto equalsSign = line.find('=');
        if (equalsSign == line.npos) {
            GolfDebug::LogError("i18n配置文件格式错误:line", lineNumber, " ", line);
        } else {
            // Only the first '=' separates, so "a=b=c" gives the key "a" and the text "b=c".
            // Spaces around the '=' are kept.
            texts->Set(langType, line.substr(0, equalsSign), line.substr(equalsSign + 1));
        }
    }
    PublishTexts(std::move(texts));
}

std::string i18nManager::i18n(std::string_view key) {
    return i18n(key, GameConst::LanguageTypeList[TheLanguageState().languageIndex]);
}

std::string i18nManager::i18n(std::string_view key, std::string_view code) {
    if (IsBlank(key)) return {};
    // The acquire pairs with the store in PublishTexts, so the whole table is visible here. Load
    // the pointer once per lookup: an index from one table must not be used with another.
    const Texts* const texts = TheLanguageState().texts.load(std::memory_order_acquire);
    const auto* const language = texts ? texts->Find(code) : nullptr;
    if (!language) return std::string(key);
    const auto found = texts->indices.find(key);
    if (found != texts->indices.end() && found->second < language->texts.size() && language->texts[found->second]) {
        return *language->texts[found->second];
    }
    GolfDebug::LogWarning("i18n key not fount , LanguageType = ", code, " , key = ", key);
    return std::string(key);
}

std::string i18nManager::GetLanguageType() {
    return std::string(GameConst::LanguageTypeList[TheLanguageState().languageIndex]);
}

// The index is set first, so GetLanguageType returns the accepted code rather than the argument,
// and the listeners of the event already get texts in the new language.
void i18nManager::SetLanguageType(std::string_view code) {
    TheLanguageState().languageIndex = LanguageIndex(code);
    Preferences::SetText("LanguageType", GetLanguageType());
    Preferences::Flush();
    ActionManager::I18n::OnLoadLanguageI18nFile.Raise();
}

std::string TextKey::Text() const { return i18nManager::i18n(key_); }

std::string i18nEnumTool::Local(FairwayType type) {
    return type == FairwayType::SOFT   ? i18nManager::i18n("cs_soft")
           : type == FairwayType::HARD ? i18nManager::i18n("cs_hard")
                                       : "";
}

// The limits are exclusive: 8 takes cs_speed1, 9 and 10 cs_speed2, 11 to 13 cs_speed3, and 14 or
// more cs_speed4.
std::string i18nEnumTool::GreenSpeedLocal(int speed) {
    const char* const key = speed < 9 ? "cs_speed1" : speed < 11 ? "cs_speed2" : speed < 14 ? "cs_speed3" : "cs_speed4";
    return Utility::SafeFormat("{0}({1})", speed, i18nManager::i18n(key));
}

std::string i18nEnumTool::RankText(int rank) {
    const std::string english = Utility::ToTH(rank, false);
    // Index 0 uses the English ordinal as it is. Other languages put the number into their own
    // pattern, except below 1, where there is no rank to show.
    if (rank < 1 || TheLanguageState().languageIndex == 0) return english;
    return Utility::SafeFormat(i18nManager::i18n("cs_place"), rank);
}

std::string i18nEnumTool::GetPcupTeamName(ConfCountryEnum country) {
    constexpr auto kUnitedStates = static_cast<ConfCountryEnum>(840);
    return i18nManager::i18n(country == kUnitedStates ? "cs_us_team" : "cs_int_team");
}
