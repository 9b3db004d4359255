// Choosing a language, looking up texts, and checks of the translation table itself.
#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <set>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/ActionManager.h"
#include "core/Csv.h"
#include "core/FairwayType.h"
#include "core/GameConst.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Resources.h"

using Strings = std::vector<std::string>;

namespace {
class Translations : public testing::Test {
protected:
    // Initial comes last, as it chooses the language from the device and the saved preference, and
    // both have to be back to their defaults by then.
    void TearDown() override {
        Device::Info() = DeviceInfo();
        Preferences::Delete("LanguageType");
        i18nManager::Initial();
    }
    TempFolder folder_;
    LogCapture log_;
};

TEST_F(Translations, SystemLanguageSelectsTheGameLanguage) {
    // Languages without a translation fall back to English, and so do "Chinese" and
    // "ChineseSimplified". Only the traditional form selects zh-TW.
    const std::pair<const char*, const char*> rows[] = {{"Chinese", "en"},
                                                        {"ChineseSimplified", "en"},
                                                        {"ChineseTraditional", "zh-TW"},
                                                        {"French", "fr"},
                                                        {"German", "de"},
                                                        {"Italian", "it"},
                                                        {"Japanese", "jp"},
                                                        {"Korean", "kr"},
                                                        {"Thai", "th"},
                                                        {"Portuguese", "pt"},
                                                        {"Spanish", "es"},
                                                        {"Russian", "en"},
                                                        {"Unknown", "en"}};
    for (const auto& [system, code] : rows) {
        Device::Info().language = system;
        i18nManager::Initial();
        EXPECT_EQ(i18nManager::GetLanguageType(), code) << system;
    }
    // A language taken from the system isn't saved, so the game keeps following the device until
    // the player chooses one.
    EXPECT_FALSE(Preferences::Has("LanguageType"));
}

TEST_F(Translations, ChosenLanguageIsRestoredAfterRestart) {
    int languageChanges = 0;
    ScopedListeners listeners;
    listeners.Add(ActionManager::I18n::OnLoadLanguageI18nFile, [&] { ++languageChanges; });
    i18nManager::SetLanguageType("de");
    EXPECT_EQ(languageChanges, 1);
    // Reads the preferences back from storage, as after a restart. The device now reports French,
    // which shows that the saved choice takes precedence.
    Preferences::Reload();
    Device::Info().language = "French";
    i18nManager::Initial();
    EXPECT_EQ(i18nManager::GetLanguageType(), "de");
    // An unsupported code is replaced before it is saved, so "en" is stored instead of "ru".
    i18nManager::SetLanguageType("ru");
    EXPECT_EQ(Preferences::GetText("LanguageType"), "en");
    // Codes that are already in storage but not supported must be replaced on loading too.
    for (const char* stored : {"zh-CN", "ru"}) {
        Preferences::SetText("LanguageType", stored);
        i18nManager::Initial();
        EXPECT_EQ(i18nManager::GetLanguageType(), "en") << stored;
    }
}

TEST_F(Translations, LoadedTextsAreFoundAndInvalidLinesAreLogged) {
    i18nManager::_LoadI18NTxt(
        "key,en,ru\n\nt_a,one\\ntwo,x\r\nt_b,\"three, {{n}}four\",x\nt_short,five\n\r\nt_a,new\\n,y\n");
    EXPECT_EQ(i18nManager::i18n("t_a"), "new\n");
    EXPECT_EQ(i18nManager::i18n("t_b"), "three, \nfour");
    EXPECT_EQ(log_.TakeLines(),
              (Strings{"GOLF: i18n配置文件格式错误:line3 t_short,five : 2", "GOLF: i18n配置文件格式错误:line4  : 0"}));
    // A blank key gives an empty text and no log entry, whereas an unknown key is shown as it is
    // and logged.
    EXPECT_EQ(i18nManager::i18n(" "), "");
    EXPECT_EQ(i18nManager::i18n("t_none"), "t_none");
    EXPECT_EQ(log_.TakeLines(), Strings{"GOLF: i18n key not fount , LanguageType = en , key = t_none"});
    // No table has this language: keys are shown, and nothing is logged.
    EXPECT_EQ(i18nManager::i18n("t_a", "new"), "t_a");
    i18nManager::_LoadTxt("new", "# note\n\nt_a=하나=둘\nbad\n");
    EXPECT_EQ(i18nManager::i18n("t_a", "new"), "하나=둘");
    EXPECT_EQ(log_.TakeLines(), Strings{"GOLF: i18n配置文件格式错误:line4 bad"});
}

TEST_F(Translations, GroundAndGreenSpeedAreTranslated) {
    i18nManager::LoadTxtByLanguage();
    i18nManager::SetLanguageType("en");
    // The values lie at the edges of the speed classes: 8 is slow, 9 and 10 are medium, 11 and 13
    // are fast, and 14 is very fast.
    const std::pair<int, const char*> speeds[] = {{8, "8(Slow)"},   {9, "9(Medium)"}, {10, "10(Medium)"},
                                                  {11, "11(Fast)"}, {13, "13(Fast)"}, {14, "14(Very fast)"}};
    for (const auto& [speed, text] : speeds) EXPECT_EQ(i18nEnumTool::GreenSpeedLocal(speed), text);
    EXPECT_EQ(i18nEnumTool::Local(FairwayType::SOFT), "Soft");
    // A number outside the enum gives an empty text, and the check at the end shows that it isn't
    // logged either.
    EXPECT_EQ(i18nEnumTool::Local(static_cast<FairwayType>(7)), "");
    EXPECT_NE(i18nEnumTool::GetPcupTeamName(static_cast<ConfCountryEnum>(840)),
              i18nEnumTool::GetPcupTeamName(static_cast<ConfCountryEnum>(826)));
    EXPECT_EQ(log_.TakeLines(), Strings());
}

// Placeholders like {0}, sorted, as a translation may put them in another order.
Strings Placeholders(const std::string& text) {
    Strings found;
    // "{1} of {0}" gives "{0}" and "{1}". A placeholder used twice is listed twice, so a
    // translation that repeats or drops one is noticed.
    for (auto open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
        found.push_back(text.substr(open, text.find('}', open) - open + 1));
    }
    std::sort(found.begin(), found.end());
    return found;
}

// Looks for common characters that only simplified Chinese has. Almost every sentence has at least one of them.
bool IsSimplifiedChinese(const std::string& chinese) {
    const std::u16string_view letters =
        u"这个们来时会对说过还没给让请谁问间开关门见现觉认识设检络连败赛结场击数点钱买卖"
        u"东车马鸟鱼长书写读学习头发电话视频级练终获奖励页续输赢经验费";
    // A single hit is enough. The search works on UTF-16, where each of these characters is one
    // unit. In UTF-8 it would compare single bytes and match unrelated characters.
    return ToUtf16(chinese).find_first_of(letters) != std::u16string::npos;
}

// Translations that are the same as the English text on purpose.
class AllowedEnglishTexts {
public:
    // Reads lines such as "de: Bonus, Tour", which gives the entries ("de", "Bonus") and ("de",
    // "Tour"). Lines that start with "#" or have no ": " are skipped. As ", " separates the
    // entries, a text that contains it can't be listed.
    AllowedEnglishTexts() {
        for (const std::string& line : Split(*Files::Read("tests/core/same.txt"), "\n")) {
            const auto colon = line.find(": ");
            if (line.starts_with("#") || colon == line.npos) continue;
            for (const std::string& entry : Split(line.substr(colon + 2), ", "))
                entries_.emplace(line.substr(0, colon), entry);
        }
    }
    // `language` is an index into GameConst::LanguageTypeList. A text passes if it has no letters
    // outside its placeholders, such as "{0}/{1}", or if it is listed for its language or under
    // "all". Entries under "keys" are compared with the key instead of the text.
    bool IsUntranslatedOnPurpose(const std::string& key, const std::string& text, std::size_t language) const {
        const std::string code(GameConst::LanguageTypeList[language]);
        const bool hasWords =
            std::ranges::any_of(WithoutPlaceholders(text), [](unsigned char c) { return std::isalpha(c); });
        return !hasWords || entries_.contains({code, text}) || entries_.contains({"all", text}) ||
               std::ranges::any_of(entries_, [&](const auto& entry) {
                   const auto& [kind, pattern] = entry;
                   // One star stands for any characters: "a_*_b" matches keys that start with "a_"
                   // and end with "_b". Without a star, the pattern has to be the whole key.
                   const auto star = pattern.find('*');
                   return kind == "keys" && key.starts_with(pattern.substr(0, star)) &&
                          (star == pattern.npos ? key == pattern : key.ends_with(pattern.substr(star + 1)));
               });
    }

private:
    static std::string WithoutPlaceholders(std::string text) {
        // Each search starts at the beginning again, as erasing moves the rest of the text
        // forward.
        for (auto open = text.find('{'); open != text.npos; open = text.find('{'))
            text.erase(open, text.find('}', open) - open + 1);
        return text;
    }
    std::set<std::pair<std::string, std::string>> entries_;
};

TEST_F(Translations, TranslationFileIsCompleteAndWellFormed) {
    const auto table = Resources::Text("Config/I18N/I18N");
    // An ASSERT, as the table is dereferenced from here on.
    ASSERT_TRUE(table);
    EXPECT_TRUE(table->ends_with("\n"));
    const AllowedEnglishTexts allowedEnglishTexts;
    Strings untranslated;
    std::string previousKey;
    int number = 0;
    // The final line break is left out, as it ends the last line and doesn't start another one.
    for (const std::string& line : Split(std::string_view(*table).substr(0, table->size() - 1), "\n")) {
        const auto cells = CSVService::parseLine2(line);
        const std::string location = "line " + std::to_string(++number) + ": " + line;
        // The key and ten languages. The test stops here if the number is wrong, as the code below
        // reads cells and language codes by position.
        ASSERT_EQ(cells.size(), 11u) << location;
        if (number == 1) {
            EXPECT_EQ(cells[0], "key");
            // The columns must have the order of LanguageTypeList, as the checks below take
            // LanguageTypeList[c - 1] as the language of cells[c].
            EXPECT_TRUE(std::equal(cells.begin() + 1, cells.end(), GameConst::LanguageTypeList.begin())) << location;
            continue;
        }
        // The strict comparison finds both a wrong order and a repeated key, since equal keys fail
        // too.
        EXPECT_LT(previousKey, cells[0]) << "not sorted, or twice; " << location;
        previousKey = cells[0];
        EXPECT_FALSE(IsSimplifiedChinese(cells[2])) << location;
        // Written again, the cells must give the same line. Misplaced quotes, for example, would get lost.
        std::string rewritten = cells[0];
        // Column 1 is the English text that the other columns are measured against: they need the
        // same placeholders and the same number of "|" separators.
        for (std::size_t c = 1; c < cells.size(); ++c) {
            EXPECT_FALSE(IsBlank(cells[c])) << "no text for " << GameConst::LanguageTypeList[c - 1] << "; " << location;
            EXPECT_EQ(Placeholders(cells[c]), Placeholders(cells[1]))
                << GameConst::LanguageTypeList[c - 1] << "; " << location;
            EXPECT_EQ(std::ranges::count(cells[c], '|'), std::ranges::count(cells[1], '|'))
                << "another number of variants in " << GameConst::LanguageTypeList[c - 1] << "; " << location;
            // Untranslated texts are collected and reported in one list at the end, which shows in
            // a single run what is left to translate or to add to same.txt.
            if (c > 1 && cells[c] == cells[1] &&
                !allowedEnglishTexts.IsUntranslatedOnPurpose(cells[0], cells[c], c - 1))
                untranslated.push_back(std::string(GameConst::LanguageTypeList[c - 1]) + ": " + cells[0]);
            // Parsing turned {{n}} into line breaks and removed the quotes, so both steps are
            // reversed before the comparison.
            rewritten += "," + CSVService::QuoteIfNeeded(Replace(cells[c], "\n", "{{n}}"));
        }
        EXPECT_EQ(rewritten, line) << "the generator would write this line differently";
    }
    EXPECT_TRUE(untranslated.empty()) << untranslated.size()
                                      << " texts are still English, and not in tests/core/same.txt:\n"
                                      << fmt::format("{}", fmt::join(untranslated, "\n"));
    // Splitting the table's lines into cells must not have logged a problem.
    EXPECT_EQ(log_.TakeLines(), Strings());
}
}  // namespace
