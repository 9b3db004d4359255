/*
 * Checks how stored data stands up to damage: an id that is kept in two places, and settings that
 * are read from JSON text. The id test writes its files in one folder, damages the preferences and
 * copies both files to a second folder, where the same id must be found again. The settings test
 * reads several texts into one object, so a rejected text can be seen to leave the earlier values
 * alone.
 */
#include "services/Settings.h"

#include <gtest/gtest.h>

#include "TempFolder.h"
#include "services/PersistentId.h"

TEST(PersistentId, SurvivesDamagedPreferences) {
    for (const char* const damage : {"nothing", "empty", "cut", "changed", "gone"}) {
        TempFolder first;
        bool isNew = false;
        const std::string id = PersistentId("me", &isNew);
        EXPECT_TRUE(isNew);
        // The file is read directly below, so the preferences must be on the disk by then.
        Preferences::Flush();
        std::string text = *Files::Read(first / "preferences.txt");
        const std::string_view kind = damage;
        if (kind == "empty") text.clear();
        if (kind == "cut") text.resize(10);
        // Flips the lowest bit of the id's fourth character, which would turn a '6' into a '7':
        // the file stays readable but holds a wrong id.
        if (kind == "changed") text[text.find(id) + 3] ^= 1;

        TempFolder second;  // stands for the next start of the game
        ASSERT_TRUE(Files::Replace(second / "Services/me.id", *Files::Read(first / "Services/me.id")));
        if (kind != "gone") ASSERT_TRUE(Files::Replace(second / "preferences.txt", text));
        // Drops the values still in memory from the first folder; otherwise the damage would not
        // be noticed.
        Preferences::Reload();
        EXPECT_EQ(PersistentId("me", &isNew), id) << damage;
        EXPECT_FALSE(isNew);
        // The preferences have been repaired, too, not just the returned value.
        EXPECT_EQ(Preferences::GetText("me"), id);
    }
    TempFolder folder;  // a damaged copy changes nothing
    Preferences::SetText("me", "myself");
    ASSERT_TRUE(Files::Replace(folder / "Services/me.id", "mysekf " + std::string(32, '0')));
    EXPECT_EQ(PersistentId("me"), "myself");
}

TEST(Settings, InvalidTextIsReportedAndChangesNothing) {
    const struct {
        const char* text;
        const char* errorMessage;
    } cases[] = {
        {R"({"supportMail": "a@b", "feedbackHost": "https://x"})", ""},
        {R"({"supportMail": "lost", )", "the file must hold one JSON object"},
        {R"(["supportMail"])", "the file must hold one JSON object"},
        {R"({"feedbackHost": "lost", "supportMail": 7})", "\"supportMail\" must be a text"},
        {R"({"feedbackHost": "lost", "suportMail": "c@d"})", "unknown name \"suportMail\""},
    };
    // One object serves all cases: the first text fills it, and the others must not change it. Two
    // of them hold a valid "feedbackHost" before the faulty name, so nothing may be taken over
    // until the whole text has been checked.
    Settings settings;
    for (const auto& [text, expected] : cases) {
        std::string errorMessage;
        EXPECT_EQ(settings.ReadJson(text, errorMessage), !*expected) << text;
        EXPECT_EQ(errorMessage, expected);
        EXPECT_EQ(settings.supportMail + settings.feedbackHost, "a@bhttps://x");
    }
}
