#include "engine/canvas/TextTags.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "engine/scene/Field.h"

namespace {
constexpr char Low(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }
bool IsWhitespace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

bool Same(std::string_view text, std::string_view low) {
    return std::equal(text.begin(), text.end(), low.begin(), low.end(), [](char a, char b) { return Low(a) == b; });
}

std::string_view Unquoted(std::string_view value) {
    if (value.size() > 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    const bool plain =
        !value.empty() && std::none_of(value.begin(), value.end(), [](char c) { return c == '"' || IsWhitespace(c); });
    return plain ? value : std::string_view();
}

bool ReadWholeNumber(std::string_view text, int& value) {
    if (text.empty() || text.front() < '0' || text.front() > '9') return false;
    const auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && rest == text.data() + text.size();
}

// `rest` is what follows the name in a tag such as <quad size=20 x=0.1 width="2" />.
bool ReadQuad(std::string_view rest, TextTag& tag) {
    if (rest.ends_with('/')) rest.remove_suffix(1);
    while (!rest.empty() && IsWhitespace(rest.back())) rest.remove_suffix(1);
    bool any = false;
    while (!rest.empty()) {
        if (!IsWhitespace(rest.front())) return false;
        while (!rest.empty() && IsWhitespace(rest.front())) rest.remove_prefix(1);
        const auto equals = rest.find('=');
        if (equals == rest.npos) return false;
        const auto name = rest.substr(0, equals);
        rest.remove_prefix(equals + 1);
        const auto length = std::min(
            rest.size(), static_cast<std::size_t>(std::find_if(rest.begin(), rest.end(), IsWhitespace) - rest.begin()));
        auto value = Unquoted(rest.substr(0, length));
        rest.remove_prefix(length);
        if (value.starts_with('+')) value.remove_prefix(1);
        const auto first = value.find_first_not_of('-');  // "inf" is no number here
        if (first == value.npos || (value[first] != '.' && (value[first] < '0' || value[first] > '9'))) return false;
        float number = 0;
        const auto [end, error] =
            std::from_chars(value.data(), value.data() + value.size(), number, std::chars_format::fixed);
        if (error != std::errc() || end != value.data() + value.size()) return false;
        constexpr std::array<std::string_view, 6> names{"material", "size", "x", "y", "width", "height"};
        if (std::none_of(names.begin(), names.end(), [&](auto known) { return Same(name, known); })) return false;
        if (Same(name, "size")) tag.size = static_cast<int>(std::clamp(number, 0.0f, 1000.0f));
        if (Same(name, "width")) tag.width = number;
        any = true;
    }
    return any;
}

// `inside` is what stands between < and >.
bool ReadTag(std::string_view inside, TextTag& tag) {
    tag.opens = !inside.starts_with('/');
    const auto name = tag.opens ? inside : inside.substr(1);
    if (Same(name, "b") || Same(name, "i")) {
        tag.kind = Same(name, "b") ? TextTag::Bold : TextTag::Italic;
        return true;
    }
    const auto equals = name.find('=');
    const auto key = name.substr(0, equals);
    if (Same(key, "size")) {
        tag.kind = TextTag::Size;
    } else if (Same(key, "color")) {
        tag.kind = TextTag::Tint;
    } else if (Same(key, "material")) {
        tag.kind = TextTag::Material;
    } else if (tag.opens && Same(name.substr(0, 4), "quad")) {
        tag.kind = TextTag::Quad;
        return ReadQuad(name.substr(4), tag);
    } else {
        return false;
    }
    if (!tag.opens) return equals == name.npos;
    if (equals == name.npos) return false;
    const auto value = Unquoted(name.substr(equals + 1));
    return tag.kind == TextTag::Tint ? ParseColor(value, tag.color) : ReadWholeNumber(value, tag.size);
}
}  // namespace

bool ParseColor(std::string_view text, Color& color) {
    if (text.starts_with('#')) return field::Read(text, color);
    struct Named {
        std::string_view name, value;
    };
    constexpr Named kNamedColors[] = {
        {"aqua", "#00FFFF"},   {"black", "#000000"},   {"blue", "#0000FF"},    {"brown", "#A52A2A"},
        {"cyan", "#00FFFF"},   {"fuchsia", "#FF00FF"}, {"gray", "#808080"},    {"green", "#008000"},
        {"grey", "#808080"},   {"lime", "#00FF00"},    {"magenta", "#FF00FF"}, {"maroon", "#800000"},
        {"navy", "#000080"},   {"olive", "#808000"},   {"orange", "#FFA500"},  {"purple", "#800080"},
        {"red", "#FF0000"},    {"silver", "#C0C0C0"},  {"teal", "#008080"},    {"white", "#FFFFFF"},
        {"yellow", "#FFFF00"},
    };
    for (const auto& [name, value] : kNamedColors) {
        if (Same(text, name)) return field::Read(value, color);
    }
    return false;
}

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
        open = text[close] == '>' ? close + 1 : close;
    }
    return tags;
}
