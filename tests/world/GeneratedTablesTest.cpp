// The committed tables and texts: the generator makes exactly these, and they pass all checks.
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "Check.h"
#include "Generate.h"
#include "LogCapture.h"
#include "TempFolder.h"
#include "core/Csv.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Files.h"

namespace {
// Checks the tables and texts from both ends: the committed files are loaded, checked and compared
// with fresh output of the generator, and the generator itself runs on small broken or changed
// sources. The tests of the committed files use paths relative to the working directory, which
// must therefore be the root of the project. The tests that change sources do so in a temporary
// copy of content, whose path they pass to GenerateTables.
TEST(GeneratedTables, PassAllChecks) {
    LogCapture log;
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();
    // The capture began before both loads, so a complaint from either of them fails here, before
    // the checks of the loaded tables.
    EXPECT_THAT(log.TakeLines(), testing::IsEmpty());
    EXPECT_THAT(CheckAllTables(), testing::IsEmpty());
}

// Fails when somebody changed the sources and didn't run content/generate.
TEST(GeneratedTables, AreUpToDate) {
    const GeneratedFiles generated = GenerateTables(".");
    EXPECT_THAT(generated.errors, testing::IsEmpty());
    // The loop below goes through the generated files and can't notice a committed map that the
    // generator no longer makes. The count does: a leftover file in assets/PvpMap raises the
    // expected number.
    EXPECT_EQ(generated.files.size(), AllTables().size() + 2 + Files::TheDisk().List("assets/PvpMap").size());
    for (const auto& [path, text] : generated.files) {
        const std::string committed = Files::Read(path).value_or("");
        if (text == committed) continue;
        // Stops at the end of the shorter text, so a file that was merely cut off or extended is
        // reported where the shorter one ends.
        const auto at =
            std::mismatch(text.begin(), text.end(), committed.begin(), committed.end()).first - text.begin();
        const auto line = std::count(text.begin(), text.begin() + at, '\n') + 1;
        FAIL() << path << ":" << line << " differs: run content/generate";
    }
}

// Saves hold the ids of these rows, so each must stay about the same thing: a goal that changes in the middle of a
// season would be lost.
TEST(GeneratedTables, RowsInSavesKeepTheirMeaning) {
    // The columns that give a row its meaning, spelled exactly as in the header of the table. For
    // a name that isn't there, the search below ends past the last column and `at` throws.
    const std::pair<std::string, std::vector<std::string>> meaningfulColumns[] = {
        {"conf_target", {"Targets", "Schedules"}},
        {"conf_achv", {"TriggrId", "Condition"}},
        {"conf_pvp_achv", {"TriggerId", "Condition"}},
        {"conf_pvp_quest", {"TrigId", "TrigValue"}},
        {"conf_personal_trian", {"Type"}},
        {"conf_special_train", {"Ability"}},
        {"conf_talent2", {"EftType"}}};
    std::set<std::string> rows;
    for (const auto& [table, columns] : meaningfulColumns) {
        const std::string text = Files::Read("assets/Config/Auto/" + table + ".csv").value();
        const auto names = CSVService::ReadColumnNames(text);
        for (const std::string& line : Split(text.substr(text.find('\n') + 1), "\n")) {
            if (line.empty()) continue;
            const auto cells = CSVService::parseLine2(line);
            // A row becomes one line of table, id and meaningful cells: id 5 with EftType 2 in
            // conf_talent2 gives "conf_talent2 5 2".
            std::string row = table + " " + cells.at(0);
            for (const std::string& column : columns)
                row += " " + cells.at(std::ranges::find(names, column) - names.begin());
            rows.insert(row);
        }
    }
    for (const std::string& line : Split(Files::Read("tests/world/saved_rows.txt").value(), "\n")) {
        // Erasing gives 0 when the id is gone or its cells have changed, and also when the list
        // names a row twice.
        if (!line.starts_with("#") && !line.empty())
            EXPECT_EQ(rows.erase(line), 1u) << line << ": this id must keep its meaning. Give a new row a new id";
    }
    // What is left has no line in the list. A row whose meaning changed shows up twice: its old
    // line fails above, and its new one remains here.
    EXPECT_THAT(rows, testing::IsEmpty()) << "Add the new rows to tests/world/saved_rows.txt";
}

// An error in a source is reported by file, line and column.
TEST(TableGenerator, ReportsErrorsInItsSourcesByLine) {
    TempFolder folder;
    std::filesystem::copy("content", folder / "content", std::filesystem::copy_options::recursive);
    const std::string file = folder / "content/tables/conf_prestige.csv";
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"Id,Name,FansMin\n1,A,0\n2,B,x\n", "conf_prestige.csv:3: FansMin: ", "\"x\" is no whole number"},
        {"Id,Name,FansMin\n1,\"A,0\n", "conf_prestige.csv:2: ", "csv line format error"},
        {"Id,Name,Fans\n1,A,0\n", "conf_prestige.csv:1: ", "there is no column \"Fans\""},
        {"Id,FansMin,Name\n1,0,Hello, you\n", "conf_prestige.csv:2: Name: ", "followed by \"you\""},
        {"Id,Name\n1\n", "conf_prestige.csv:2: Name: ", "not enough fields"},
    };
    for (const auto& [text, location, message] : cases) {
        ASSERT_TRUE(Files::Replace(file, text));
        // Place and message must stand in the same error. Further errors beside it are allowed.
        EXPECT_THAT(GenerateTables(folder / "").errors,
                    testing::Contains(testing::AllOf(testing::HasSubstr(location), testing::HasSubstr(message))));
    }
}

// The generator keeps a translation as long as its English text stays the same.
TEST(TableGenerator, KeepsTranslationsOfUnchangedTexts) {
    TempFolder folder;
    std::filesystem::copy("content", folder / "content", std::filesystem::copy_options::recursive);
    const std::string texts = folder / "assets/Config/I18N/I18N.csv";
    std::filesystem::create_directories(std::filesystem::path(texts).parent_path());
    // Row 1 keeps its text, row 2 changes from Old to New, and row 3 gives a key instead of a
    // text.
    ASSERT_TRUE(Files::Replace(folder / "content/tables/conf_prestige.csv",
                               "Id,Name,FansMin\n1,\"Hello, you\",0\n2,New,5\n3,cs_prestige_1_name,9\n"));
    // The earlier translations. Row 7 no longer exists, so its key must go, while cs_a and
    // cs_prestige_title belong to no row and must stay.
    ASSERT_TRUE(Files::Replace(texts,
                               "key,en,de\n"
                               "cs_a,\"x, y\",z\n"
                               "cs_prestige_1_name,\"Hello, you\",Hallo\n"
                               "cs_prestige_2_name,Old,Alt\n"
                               "cs_prestige_7_name,Gone,Weg\n"
                               "cs_prestige_title,No table’s,Von keiner\n"));
    const GeneratedFiles generated = GenerateTables(folder / "");
    std::vector<std::string> lines;
    for (const std::string& line : Split(generated.files.at("assets/Config/I18N/I18N.csv"), "\n")) {
        if (line.starts_with("cs_a,") || line.starts_with("cs_prestige")) lines.push_back(line);
    }
    // Since Old became New, the German Alt no longer fits, and the English text takes its place.
    EXPECT_THAT(lines, testing::ElementsAre("cs_a,\"x, y\",z", "cs_prestige_1_name,\"Hello, you\",Hallo",
                                            "cs_prestige_2_name,New,New", "cs_prestige_title,No table’s,Von keiner"));
    // A key in the source passes into the table unchanged, and no cs_prestige_3_name is made for
    // it.
    EXPECT_THAT(generated.files.at("assets/Config/Auto/conf_prestige.csv"),
                testing::HasSubstr("3,cs_prestige_1_name,9"));
}
}  // namespace
