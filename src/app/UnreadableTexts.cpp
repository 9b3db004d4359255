#include "app/UnreadableTexts.h"

#include <cmath>

#include "engine/base/Utf8.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Painter.h"
#include "engine/canvas/Text.h"

namespace {
constexpr float kMinReadableSize = 18;

// The size at which the text is seen: labels shrink to fit, and the card around them may be scaled down, too.
float SizeOnScreen(const Text& text) {
    const Affine &world = text.Rect()->ToWorld(), &canvas = RectTransform::Of(Canvas::Main().GetNode())->ToWorld();
    return text.SmallestDrawnFontSize() * std::hypot(world.a, world.b) / std::hypot(canvas.a, canvas.b);
}

bool CanDrawAllLetters(std::string_view text) {
    std::size_t length;
    for (std::size_t at = 0; at < text.size(); at += length) {
        const char32_t letter = CharacterAt(text, at, length);
        // Control characters and U+200B are not drawn: they only say where a line ends or may end.
        if (letter >= ' ' && letter != 0x200B && !CanvasBackend::TheFontMetrics().HasGlyph(letter)) return false;
    }
    return true;
}
}  // namespace

std::vector<std::string> FindUnreadableTexts() {
    std::vector<std::string> problems;
    for (const Text* text : Canvas::Main().GetNode()->GetAllInChildren<Text>()) {
        std::string problem(text->LayoutProblem());
        if (problem.empty() && !CanDrawAllLetters(text->text.Get())) problem = "has a character that no font contains";
        if (problem.empty() && SizeOnScreen(*text) < kMinReadableSize) problem = "is too small to be read";
        if (!problem.empty())
            problems.push_back(text->GetNode()->Path() + " " + problem + ": \"" + text->text.Get() + "\"");
    }
    return problems;
}
