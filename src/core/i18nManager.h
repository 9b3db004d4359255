// Texts in the player's language. Each text has a key ("cs_yes") and is looked up whenever it is shown.
//     i18nManager::i18n("cs_yes")
// Any thread may look up texts. Only the main thread may load them or change the language.
#pragma once

#include <string>
#include <string_view>

class i18nManager {
public:
    // Selects the stored language, or the device's when none is stored.
    static void Initial();
    // Loads the texts of all languages. It adds and replaces texts, but removes none.
    static void LoadTxtByLanguage();

    // The text in the current language; the key itself when there is no text, "" for a blank key.
    static std::string i18n(std::string_view key);
    static std::string i18n(std::string_view key, std::string_view languageCode);
    static std::string GetLanguageType();
    // Changes and stores the language ("en" for an unknown code) and makes screens update their texts.
    static void SetLanguageType(std::string_view code);

    // Load a CSV table of all languages, or the texts of one language as lines of "key=text".
    static void _LoadI18NTxt(std::string_view table);
    static void _LoadTxt(std::string_view langType, std::string_view lines);
};

enum class FairwayType : int;
enum class ConfCountryEnum : int;

// The functions that need tables are in data/conf/ConfUtil.h.
namespace i18nEnumTool {
std::string Local(FairwayType type);
std::string GreenSpeedLocal(int speed);  // "12(Fast)"
std::string RankText(int rank);          // "2nd"; "--" below 1
std::string GetPcupTeamName(ConfCountryEnum country);
}  // namespace i18nEnumTool
