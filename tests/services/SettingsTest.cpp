#include "services/Settings.h"

#include <gtest/gtest.h>

TEST(Settings, AFaultNamesItselfAndChangesNothing) {
    const struct {
        const char* text;
        const char* fault;
    } cases[] = {
        {R"({"supportMail": "a@b", "feedbackHost": "https://x"})", ""},
        {R"({"supportMail": "lost", )", "no JSON object"},
        {R"(["supportMail"])", "no JSON object"},
        {R"({"feedbackHost": "lost", "supportMail": 7})", "\"supportMail\" is no text"},
        {R"({"feedbackHost": "lost", "suportMail": "c@d"})", "unknown name \"suportMail\""},
    };
    Settings settings;
    for (const auto& [text, expected] : cases) {
        std::string fault;
        EXPECT_EQ(settings.Read(text, fault), !*expected) << text;
        EXPECT_EQ(fault, expected);
        EXPECT_EQ(settings.supportMail + settings.feedbackHost, "a@bhttps://x");
    }
}
