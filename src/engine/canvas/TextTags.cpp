/*
 * Finds formatting tags in a text and reads their values. `FindTags` goes from bracket to bracket
 * and hands the content of each candidate to `ReadTag`, which passes on quads, colours and numbers
 * to their own readers. If any reader fails, the candidate is not reported and stays part of the
 * visible text. Opening and closing tags are not matched with each other here; that is left to the
 * caller.
 */
#include "engine/canvas/TextTags.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "engine/scene/Field.h"

namespace {
constexpr char ToLower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }
bool IsWhitespace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

// Only `text` is converted, so the second argument must be given in lowercase.
bool EqualsIgnoringCase(std::string_view text, std::string_view lowercase) {
    return std::equal(text.begin(), text.end(), lowercase.begin(), lowercase.end(),
                      [](char a, char b) { return ToLower(a) == b; });
}

// Returns an empty view for a value that is empty, contains whitespace or still has a quote in it.
// The callers treat that as a failure, so this needs no separate error result.
std::string_view Unquoted(std::string_view value) {
    if (value.size() > 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    const bool isPlain =
        !value.empty() && std::none_of(value.begin(), value.end(), [](char c) { return c == '"' || IsWhitespace(c); });
    return isPlain ? value : std::string_view();
}

bool ReadWholeNumber(std::string_view text, int& value) {
    // `from_chars` would accept a minus sign, so the first character must be a digit. Trailing
    // characters, as in "20px", and numbers too large for an int fail below.
    if (text.empty() || text.front() < '0' || text.front() > '9') return false;
    const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && rest == text.data() + text.size();
}

// `attributes` is what follows the name in a tag such as <quad size=20 x=0.1 width="2" />.
bool ReadQuadTag(std::string_view attributes, TextTag& tag) {
    if (attributes.ends_with('/')) attributes.remove_suffix(1);
    while (!attributes.empty() && IsWhitespace(attributes.back())) attributes.remove_suffix(1);
    bool hasAttributes = false;
    while (!attributes.empty()) {
        // Whitespace is required before an attribute, so a longer word that begins with "quad" is
        // not taken for this tag.
        if (!IsWhitespace(attributes.front())) return false;
        while (!attributes.empty() && IsWhitespace(attributes.front())) attributes.remove_prefix(1);
        const auto equals = attributes.find('=');
        if (equals == attributes.npos) return false;
        const auto name = attributes.substr(0, equals);
        attributes.remove_prefix(equals + 1);
        // The value ends at the next whitespace, even within quotes.
        const auto length =
            std::min(attributes.size(),
                     static_cast<std::size_t>(std::find_if(attributes.begin(), attributes.end(), IsWhitespace) -
                                              attributes.begin()));
        auto value = Unquoted(attributes.substr(0, length));
        attributes.remove_prefix(length);
        // `from_chars` doesn't accept a leading plus.
        if (value.starts_with('+')) value.remove_prefix(1);
        const auto first = value.find_first_not_of('-');  // "inf" is no number here
        if (first == value.npos || (value[first] != '.' && (value[first] < '0' || value[first] > '9'))) return false;
        float number = 0;
        // The fixed format excludes exponents: "1e3" stops after the 1, and the unread rest makes
        // the tag invalid.
        const auto [end, error] =
            std::from_chars(value.data(), value.data() + value.size(), number, std::chars_format::fixed);
        if (error != std::errc() || end != value.data() + value.size()) return false;
        constexpr std::array<std::string_view, 6> names{"material", "size", "x", "y", "width", "height"};
        // An unknown attribute invalidates the whole tag. Of the known ones only size and width
        // are stored; the others just need a valid number.
        if (std::none_of(names.begin(), names.end(), [&](auto known) { return EqualsIgnoringCase(name, known); }))
            return false;
        // Limited before the conversion, because converting a float that is out of range to int is
        // undefined.
        if (EqualsIgnoringCase(name, "size")) tag.size = static_cast<int>(std::clamp(number, 0.0f, 1000.0f));
        if (EqualsIgnoringCase(name, "width")) tag.width = number;
        hasAttributes = true;
    }
    // A quad without attributes is not a tag and is shown as written.
    return hasAttributes;
}

// `content` is what stands between < and >.
bool ReadTag(std::string_view content, TextTag& tag) {
    // `tag` may be partly filled in when the result is false, so the caller must discard it then.
    tag.opens = !content.starts_with('/');
    const auto name = tag.opens ? content : content.substr(1);
    if (EqualsIgnoringCase(name, "b") || EqualsIgnoringCase(name, "i")) {
        tag.kind = EqualsIgnoringCase(name, "b") ? TextTag::Bold : TextTag::Italic;
        return true;
    }
    const auto equals = name.find('=');
    const auto key = name.substr(0, equals);
    if (EqualsIgnoringCase(key, "size")) {
        tag.kind = TextTag::Size;
    } else if (EqualsIgnoringCase(key, "color")) {
        tag.kind = TextTag::Tint;
    } else if (EqualsIgnoringCase(key, "material")) {
        tag.kind = TextTag::Material;
    } else if (tag.opens && EqualsIgnoringCase(name.substr(0, 4), "quad")) {
        // Only an opening quad is known; "</quad>" ends up in the branch below and stays visible.
        tag.kind = TextTag::Quad;
        return ReadQuadTag(name.substr(4), tag);
    } else {
        return false;
    }
    // A closing tag must not have a value, while the opening ones that get this far need one:
    // "</size>" and "<size=20>" are tags, "</size=20>" and "<size>" are not.
    if (!tag.opens) return equals == name.npos;
    if (equals == name.npos) return false;
    const auto value = Unquoted(name.substr(equals + 1));
    return tag.kind == TextTag::Tint ? ParseColor(value, tag.color) : ReadWholeNumber(value, tag.size);
}
}  // namespace

bool ParseColor(std::string_view text, Color& color) {
    if (text.starts_with('#')) return field::Read(text, color);
    struct NamedColor {
        std::string_view name, value;
    };
    constexpr NamedColor kNamedColors[] = {
        {"aqua", "#00FFFF"},   {"black", "#000000"},   {"blue", "#0000FF"},    {"brown", "#A52A2A"},
        {"cyan", "#00FFFF"},   {"fuchsia", "#FF00FF"}, {"gray", "#808080"},    {"green", "#008000"},
        {"grey", "#808080"},   {"lime", "#00FF00"},    {"magenta", "#FF00FF"}, {"maroon", "#800000"},
        {"navy", "#000080"},   {"olive", "#808000"},   {"orange", "#FFA500"},  {"purple", "#800080"},
        {"red", "#FF0000"},    {"silver", "#C0C0C0"},  {"teal", "#008080"},    {"white", "#FFFFFF"},
        {"yellow", "#FFFF00"},
    };
    // Names are matched in any case and their values go through the same reader as colours written
    // with #. An unknown name leaves `color` unchanged.
    for (const auto& [name, value] : kNamedColors) {
        if (EqualsIgnoringCase(text, name)) return field::Read(value, color);
    }
    return false;
}

// The tags are returned in the order of the text and don't overlap, which `Pieces` needs to cut
// out the text between them. Offsets and lengths are in bytes and include the brackets.
std::vector<TextTag> FindTags(std::string_view text) {
    std::vector<TextTag> tags;
    for (auto open = text.find('<'); open != text.npos; open = text.find('<', open)) {
        const auto close = text.find_first_of("<>", open + 1);
        if (close == text.npos) break;
        TextTag tag{};
        if (text[close] == '>' && ReadTag(text.substr(open + 1, close - open - 1), tag)) {
            tag.start = open;
            tag.length = close + 1 - open;
            tags.push_back(tag);
        }
        // Another "<" before the ">" may itself start a tag, so the search goes on at it. In "2 <
        // 3 <b>x" the first bracket is dropped and the tag is found at 6 with length 3.
        open = text[close] == '>' ? close + 1 : close;
    }
    return tags;
}
