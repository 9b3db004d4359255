// The world as it stands: what the generator makes is what is committed, and it holds together.
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>

#include "Check.h"
#include "Generate.h"
#include "LogLines.h"
#include "TempFolder.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Files.h"

namespace {
// Checks that the world loads with nothing in the log and passes CheckWorld, that Generate makes
// the committed files again from their sources, and that it names the place of a fault in a
// source. The log is set up before loading and read before CheckWorld, so that expectation covers
// loading alone. Paths are relative, so the tests must run in the folder that holds content.
TEST(World, HoldsTogether) {
    LogLines log;
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();
    EXPECT_THAT(log.Take(), testing::IsEmpty());
    EXPECT_THAT(CheckWorld(), testing::IsEmpty());
}

// content/generate was run after the last change of its sources.
TEST(World, IsWhatTheGeneratorMakes) {
    const Generated made = Generate(".");
    EXPECT_THAT(made.faults, testing::IsEmpty());
    EXPECT_EQ(made.files.size(), AllTables().size() + 1);
    for (const auto& [path, text] : made.files) {
        const std::string present = Files::Read(path).value_or("");
        if (text == present) continue;
        const auto at = std::mismatch(text.begin(), text.end(), present.begin(), present.end()).first - text.begin();
        const auto line = std::count(text.begin(), text.begin() + at, '\n') + 1;
        FAIL() << path << ":" << line << " differs: run content/generate";
    }
}

// A fault in a source is named by file, line and column.
TEST(World, IsNotMadeOfFaultySources) {
    TempFolder folder;
    std::filesystem::copy("content", folder / "content", std::filesystem::copy_options::recursive);
    const std::string file = folder / "content/tables/conf_prestige.csv";
    const std::tuple<const char*, const char*, const char*> faults[] = {
        {"Id,Name,FansMin\n1,A,0\n2,B,x\n", "conf_prestige.csv:3: FansMin: ", "\"x\" is no whole number"},
        {"Id,Name,FansMin\n1,\"A,0\n", "conf_prestige.csv:2: ", "csv line format error"},
        {"Id,Name,Fans\n1,A,0\n", "conf_prestige.csv:1: ", "there is no column \"Fans\""},
        {"Id,Name\n1\n", "conf_prestige.csv:2: Name: ", "not enough fields"},
    };
    for (const auto& [text, place, what] : faults) {
        // Overwrites the whole file, so nothing of the previous fault remains. If that fails the
        // test ends, as Generate would read the old text.
        ASSERT_TRUE(Files::Replace(file, text));
        EXPECT_THAT(Generate(folder / "").faults,
                    testing::Contains(testing::AllOf(testing::HasSubstr(place), testing::HasSubstr(what))));
    }
}
}  // namespace
