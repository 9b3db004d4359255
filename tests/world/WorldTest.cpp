// The world as it stands: what the generator makes is what is committed, and it holds together.
#include <gmock/gmock.h>

#include "Check.h"
#include "LogLines.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"

namespace {
TEST(World, HoldsTogether) {
    LogLines log;
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();
    EXPECT_THAT(log.Take(), testing::IsEmpty());
    EXPECT_THAT(CheckWorld(), testing::IsEmpty());
}
}  // namespace
