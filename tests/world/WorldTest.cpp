// The world as it stands: what the generator makes is what is committed, and it holds together.
#include <gmock/gmock.h>

#include <algorithm>

#include "Check.h"
#include "Generate.h"
#include "LogLines.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Files.h"

namespace {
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

}  // namespace
