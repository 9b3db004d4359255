#include "engine/base/TextDirection.h"

#include <fribidi/fribidi.h>

#include "engine/base/Utf8.h"

bool HasRightToLeftLetters(std::string_view text) {
    std::size_t length;
    for (std::size_t at = 0; at < text.size(); at += length) {
        length = 1;
        if ((text[at] & 0x80) == 0) continue;
        if (FRIBIDI_IS_RTL(fribidi_get_bidi_type(CharacterAt(text, at, length)))) return true;
    }
    return false;
}

std::vector<DirectionRun> SplitByDirection(std::string_view line) {
    if (!HasRightToLeftLetters(line)) return {{line, false}};
    std::vector<FriBidiChar> letters;
    std::vector<std::size_t> starts;
    // The line may begin inside a name that began on the line before.
    if (line.find(kDirectionalIsolateEnd) < line.find(kDirectionalIsolateStart)) {
        letters.push_back(0x2068);
        starts.push_back(0);
    }
    std::size_t length;
    for (std::size_t at = 0; at < line.size(); at += length) {
        letters.push_back(CharacterAt(line, at, length));
        starts.push_back(at);
    }
    const int count = static_cast<int>(letters.size());
    starts.push_back(line.size());

    std::vector<FriBidiStrIndex> visualOrder(letters.size());  // from left to right: each letter's index in `letters`
    std::vector<FriBidiLevel> levels(letters.size());          // odd: runs from right to left
    FriBidiParType direction = FRIBIDI_PAR_ON;                 // taken from the first letter outside of marked names
    if (!fribidi_log2vis(letters.data(), count, &direction, nullptr, nullptr, visualOrder.data(), levels.data())) {
        return {{line, false}};
    }
    std::vector<DirectionRun> runs;
    for (int at = 0; at < count;) {
        int from = visualOrder[at], to = from + 1;
        while (from > 0 && levels[from - 1] == levels[from]) --from;
        while (to < count && levels[to] == levels[from]) ++to;
        runs.push_back({line.substr(starts[from], starts[to] - starts[from]), levels[from] % 2 == 1});
        at += to - from;
    }
    return runs;
}
