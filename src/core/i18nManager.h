// Texts in the player's language. A text is kept under a key ("cs_yes") and looked up each time it is shown.
//     i18nManager::i18n("cs_yes")
// Look-ups may come from any thread; loading and choosing a language belong to the main one.
#pragma once

#include <string>
#include <string_view>

class i18nManager {
public:
    // The stored choice, else the device's language.
    static void Initial();
    // Adds and replaces texts; none is removed.
    static void LoadTxtByLanguage();

    // The text in the present language; the key itself when there is none, "" for a blank key.
    static std::string i18n(std::string_view key);
    static std::string i18n(std::string_view key, std::string_view languageCode);
    static std::string GetLanguageType();
    // Stores the choice and has all shown texts drawn anew; "en" for an unknown code.
    static void SetLanguageType(std::string_view code);

    // A table of all languages, and the texts of one as lines "key=text".
    static void _LoadI18NTxt(std::string_view table);
    static void _LoadTxt(std::string_view langType, std::string_view lines);
};

enum class FairwayType : int;
enum class ConfCountryEnum : int;

// What needs tables stands with them.
namespace i18nEnumTool {
std::string Local(FairwayType type);
std::string GreenSpeedLocal(int speed);  // "12(Fast)"
std::string Place(int rank);             // "2nd"; "--" below 1
std::string GetPcupTeamName(ConfCountryEnum country);
}  // namespace i18nEnumTool
