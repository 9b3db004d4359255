// Texts that are typed character by character: what counts as one character, and what is visible meanwhile.
#include "engine/canvas/CanvasFixture.h"
#include "ui/common/Typewriter.h"

using namespace AnimationExtensions;
using testing::ElementsAre;

using TypewriterMotionTest = CanvasTest;

TEST_F(TypewriterMotionTest, EmojisAndAccentedLettersCountAsOneCharacter) {
    struct Row {
        std::string_view text;
        int tagged, plain;
    };
    const Row rows[] = {
        {"", 0, 0},
        {"<b>Hi</b> all", 6, 13},
        {"<quad size=20 x=0.1 />!", 2, 23},
        {"<quad size=99999999999999/><quad size=inf/>", 17, 43},
        {"<color=#12>", 11, 11},
        {"<size=-2>", 9, 9},
        {"<size=12.5>", 11, 11},
        {"<COLOR=#FF0000>", 0, 15},
        {"<color=\"#FF0000\">", 0, 17},
        {"<color=lime>a</color><material=3>", 1, 33},
        {"e\u0301", 1, 1},                                     // a letter and its accent
        {"\r\n", 1, 1},                                        // a line break
        {"\r\r\n", 2, 2},                                      // two line breaks
        {"\U0001F44D\U0001F3FD", 1, 1},                        // a thumb with a skin tone
        {"\U0001F1EB\U0001F1F7\U0001F1E9", 2, 2},              // a flag and a half
        {"\U0001F468\u200D\U0001F469\u200D\U0001F467", 1, 1},  // a family
        {"\u2764\uFE0F", 1, 1},                                // a red heart
        {"\U0001F3F4\U000E0067\U000E0062\U000E007F", 1, 1},    // a flag made of several code points
        {"a\u200D", 1, 1},                                     // a joiner that joins nothing
        {"a\u200D<b>b</b>", 2, 8},                             // no character reaches across a tag
        {"\xFF\xC3", 2, 2},                                    // invalid UTF-8
    };
    for (const Row& row : rows) {
        EXPECT_EQ(GetTypewriterCharacterCount(row.text, true), row.tagged) << row.text;
        EXPECT_EQ(GetTypewriterCharacterCount(row.text, false), row.plain) << row.text;
    }
}

TEST_F(TypewriterMotionTest, UntypedTextIsTransparent) {
    TypewriterContent bold("<b>Hi</b> all", true);
    EXPECT_EQ(bold.GetText(0), "<b><color=#00000000>Hi</color></b><color=#00000000> all</color>");
    EXPECT_EQ(bold.GetText(1), "<b>H<color=#00000000>i</color></b><color=#00000000> all</color>");
    EXPECT_EQ(bold.GetText(6), "<b>Hi</b> all");
    EXPECT_EQ(TypewriterContent("a<quad size=9/>", true).GetText(1), "a<color=#00000000><quad size=9/></color>");
    EXPECT_EQ(TypewriterContent("<b>e\u0301a", false).GetText(4), "<b>e\u0301");
}

TEST_F(TypewriterMotionTest, TextIsTypedWithinTheGivenTime) {
    Text* text = page->GetNode()->Add<Text>();
    text->tags = false;
    text->text = "before";
    for (const bool isSingleFrame : {false, true}) {
        const std::string oldText = text->text;
        DOTypewriter(text, "birdie", 1);
        EXPECT_EQ(text->text.Get(), oldText) << "the call itself writes nothing yet";
        Scene::RunFrame(0);
        EXPECT_EQ(text->text.Get(), "");
        if (!isSingleFrame) {
            std::vector<std::string> shownTexts;
            for (int i = 0; i < 4; ++i) {
                Scene::RunFrame(0.2);
                shownTexts.push_back(text->text);
            }
            EXPECT_THAT(shownTexts, ElementsAre("b", "bi", "bir", "bird"));
        }
        Scene::RunFrame(3);
        EXPECT_EQ(text->text.Get(), "birdie");
    }
    EXPECT_THROW(DOTypewriter(nullptr, "a", 1), std::invalid_argument);
}
