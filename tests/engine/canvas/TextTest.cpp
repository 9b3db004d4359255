/*
 * Sets words on one Text of 100 by 100 units, draws the canvas and reads back what reached a fake
 * painter, which keeps the lines and the runs of equal style. Letter widths follow the size in a
 * fixed ratio, so the expected breaks, sizes and ellipses can be counted by hand. DrawnLines does
 * the drawing, so `painter->runs` is up to date only after it has been called.
 */
#include "CanvasFixture.h"
#include "FakePainter.h"
#include "engine/canvas/TextTags.h"

namespace {
using testing::ElementsAre;

class TextTest : public CanvasTest {
protected:
    void SetUp() override {
        CanvasTest::SetUp();
        painter = std::make_shared<FakePainter>();
        CanvasBackend::Set(std::shared_ptr<Painter>(painter));
        text = RectTransform::Create("text", page->GetNode(), {100, 100})->GetNode()->Add<Text>();
        text->size = 20;  // letters are 10 wide, lines 25 high
    }
    void TearDown() override {
        // The type of the empty pointer tells which part of the backend is taken away. Here it is
        // the painter, in the last test the metrics.
        CanvasBackend::Set(std::shared_ptr<Painter>());
        CanvasTest::TearDown();
    }
    std::vector<std::string> DrawnLines() {
        Canvas::Draw();
        std::vector<std::string> lines;
        for (const auto& line : painter->lines) lines.push_back(line.text);
        return lines;
    }
    std::shared_ptr<FakePainter> painter;
    Text* text = nullptr;
};

// There is room for four lines of ten letters.
TEST_F(TextTest, LinesBreakWhereEachLanguageAllows) {
    // Blanks at a break stay in the drawn line, so the expected lines end with them. Zero-width
    // spaces only mark possible breaks and are not drawn.
    const struct {
        const char* language;
        const char* words;
        std::vector<std::string> lines;
    } rows[] = {
        {"en", "Closest to the pin", {"Closest to ", "the pin"}},
        {"en, a blank at the edge takes no room", "Ten letter s", {"Ten letter ", "s"}},
        {"en, own breaks", "one\n\ntwo", {"one", "two"}},
        {"en, a label and its number", "New goal: 10", {"New ", "goal: 10"}},
        {"de, a long word shrinks", "Am Übungsgrüns", {"Am ", "Übungsgrüns"}},
        {"fr, after a hyphen", "Un Centre-Sud 10-2", {"Un Centre-", "Sud 10-2"}},
        {"fr, a blank that may not break", "Trou\u00A0no\u00A04 par", {"Trou\u00A0no\u00A04 ", "par"}},
        {"fr, marks stay with their words", "Il dit « Oui » !", {"Il dit ", "« Oui » !"}},
        {"de, a number and its sign", "Chance 25 %", {"Chance ", "25 %"}},
        {"es", "¿Listo para jugar?", {"¿Listo ", "para ", "jugar?"}},
        {"pt", "Próximo torneio", {"Próximo ", "torneio"}},
        {"it", "Più vicino", {"Più vicino"}},
        {"kr, only at blanks", "가나다라 마바사아자차", {"가나다라 ", "마바사아자차"}},
        {"jp, not before a closing mark", "ゴルフの大会へようこ。そ", {"ゴルフの大会へよう", "こ。そ"}},
        {"jp, not within a foreign word", "あの次の公式ゴルフコース", {"あの次の公式", "ゴルフコース"}},
        {"jp, not after an opening one", "あいうえおかきくけ「こ」", {"あいうえおかきくけ", "「こ」"}},
        {"zh-TW, mixed", "第3回合 Golf 高爾夫球", {"第3回合 Golf ", "高爾夫球"}},
        {"th, between its words", "ยินดี\u200Bต้อนรับ\u200Bสู่สนาม", {"ยินดี", "ต้อนรับ", "สู่สนาม"}},
    };
    text->fit = TextFit::Wrap;
    for (const auto& row : rows) {
        SCOPED_TRACE(row.language);
        text->text = row.words;
        EXPECT_EQ(DrawnLines(), row.lines);
        EXPECT_EQ(text->LayoutProblem(), "");
    }
    // Centred text breaks between Chinese phrases, unless that takes more lines.
    text->align = Align::Middle;
    text->text = "Copper 高爾夫球季";
    EXPECT_THAT(DrawnLines(), ElementsAre("Copper ", "高爾夫球季"));
    text->text = "我的高爾夫球季，和你的一樣好";
    EXPECT_THAT(DrawnLines(), ElementsAre("我的高爾夫球季，", "和你的一樣好"));
    // Centred text avoids a very short last line, too.
    text->text = "a bird or 2";
    EXPECT_THAT(DrawnLines(), ElementsAre("a bird ", "or 2"));
    text->align = Align::Start;
    EXPECT_THAT(DrawnLines(), ElementsAre("a bird or ", "2"));
    // A word that is too long for a line even at the smallest size is broken between two letters. Marks stay with their
    // letter.
    text->text = "Ja Qualifikationsrunde";
    // The word has 19 letters. Even at size 16, with letters 8 wide, it needs 152 units, so it is
    // broken at full size after ten letters.
    EXPECT_THAT(DrawnLines(), ElementsAre("Ja ", "Qualifikat", "ionsrunde"));
    EXPECT_EQ(text->LayoutProblem(), "breaks within a word");
    text->text = "กกกกกกกกกกกกกี้ก";
    EXPECT_THAT(DrawnLines(), ElementsAre("กกกกกกกกกก", "กกกี้ก"));
    text->text = "one two three four five six seven eight nine ten eleven twelve";
    // At size 16 there is room for five lines of twelve letters: "one two", "three four", "five
    // six", "seven eight" and this one. "nine ten eleven" would have 15.
    EXPECT_EQ(DrawnLines().back(), "nine ten…");
    EXPECT_EQ(text->LayoutProblem(), "was cut short");
}

TEST_F(TextTest, LongLineShrinksAndThenEndsInEllipsis) {
    const struct {
        const char* words;
        float size;
        const char* shown;
    } rows[] = {
        {"ten letter", 20, "ten letter"},
        {"twelve lette", 16, "twelve lette"},   // 12 letters of 8 units fit into 100
        {"thirteen lett", 16, "thirteen le…"},  // letters don't shrink below 80 %
        {"Mittagessen, Kuchen", 16, "Mittagessen…"},
        {"日本語の長い文章はここで", 16, "日本語の長い文章はここで"},
        {"日本語の長い文章はここで切れる", 16, "日本語の長い文章はここ…"},
        {"กกกกกกกกกก\u0E35\u0E49กกก", 16, "กกกกกกกกก…"},  // a letter is cut off together with its marks
    };
    for (const auto& row : rows) {
        text->text = row.words;
        EXPECT_THAT(DrawnLines(), ElementsAre(row.shown));
        EXPECT_EQ(painter->runs[0].size, row.size) << row.words;
    }
    // The text is still that of the last row.
    text->fit = TextFit::RunOver;
    EXPECT_THAT(DrawnLines(), ElementsAre(rows[6].words));
}

TEST_F(TextTest, ValidTagsChangeStyleAndInvalidOnesAreShown) {
    // The painter puts a bar between two runs. Names of tags may be in either case, and a tag that
    // isn't understood stays in the text as it was written.
    const struct {
        const char* words;
        const char* shown;
    } rows[] = {
        {"a<b>b</b>c", "a|b|c"},
        {"<B><i>x</I></b>", "x"},
        {"<color=#FF0000>r</color>g", "r|g"},
        {"<COLOR=\"#FF0000\">r</color>", "r"},
        {"<color=orange>o</color>", "o"},
        {"<size=12.5>", "<size=12.5>"},
        {"<color=#12>", "<color=#12>"},
        {"<size=-2>", "<size=-2>"},
        {"<u>x", "<u>x"},
        {"1<2>0", "1<2>0"},
        {"a<quad size=20 x=0.1 />b", "a|b"},
        {"a<material=2>b", "ab"},
    };
    for (const auto& row : rows) {
        text->text = row.words;
        EXPECT_THAT(DrawnLines(), ElementsAre(row.shown)) << row.words;
    }
    text->text = "<b>Hi</b><size=40>!<color=#00000000>a</color></size>";
    // Only called to draw, so that the runs below belong to the new text.
    DrawnLines();
    ASSERT_EQ(painter->runs.size(), 2u) << "a transparent letter is not drawn";
    EXPECT_TRUE(painter->runs[0].bold);
    EXPECT_EQ(painter->runs[1].size, 40);
    // Two letters of 10 and two of 20, the transparent one included.
    EXPECT_EQ(text->PreferredWidth(), 60) << "but keeps its room";
    EXPECT_EQ(text->PreferredHeight(), 50);
    text->text = "a<quad width=2>b";
    // The quad is twice as wide as the text size: 10 + 2 * 20 + 10.
    EXPECT_EQ(text->PreferredWidth(), 60);
    text->tags = false;
    // Without tags all 16 characters count as letters.
    EXPECT_EQ(text->PreferredWidth(), 160);
}

TEST_F(TextTest, NewColorOrPositionDoesNotMeasureTextAgain) {
    // Counts how often a width is asked for, which shows whether the layout was made again.
    class CountingMetrics : public FontMetrics {
    public:
        float Width(std::string_view text, float size, bool) override {
            ++calls;
            return static_cast<float>(text.size()) * size / 2;
        }
        float Ascent(float size, bool) override { return size; }
        float LineHeight(float size, bool) override { return size; }
        int calls = 0;
    };
    const auto metrics = std::make_shared<CountingMetrics>();
    CanvasBackend::Set(std::shared_ptr<FontMetrics>(metrics));
    text->text = "hello";
    Scene::RunFrame(0.01);
    const int before = metrics->calls;
    text->SetAlpha(0.5f);
    text->Rect()->SetAnchoredPosition({5, 5});
    Scene::RunFrame(0.01);
    EXPECT_EQ(metrics->calls, before);
    // The new word has as many letters and the same width, but it must be measured all the same.
    text->text = "hallo";
    Scene::RunFrame(0.01);
    EXPECT_GT(metrics->calls, before);
    CanvasBackend::Set(std::shared_ptr<FontMetrics>());
}
}  // namespace
