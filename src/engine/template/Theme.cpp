/*
 * Reads the theme's XML into lists of colours, moods and styles and looks names up in them. The
 * first Get creates the single theme and reads the file; later calls return the same object until
 * Forget drops it. Lookups run through the lists in file order, so the first of several equal
 * names wins. Problems are collected in errors_, which Templates::Check adds to its report.
 */
#include "engine/template/Theme.h"

#include <algorithm>
#include <memory>

#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/XmlFile.h"
#include "engine/scene/Field.h"

namespace {
std::unique_ptr<Theme>& CurrentTheme() {
    static std::unique_ptr<Theme> theme;
    return theme;
}

template <class List>
auto FindNamed(const List& list, std::string_view name) {
    return std::find_if(list.begin(), list.end(), [&](const auto& entry) { return entry.first == name; });
}
}  // namespace

const Theme& Theme::Get() {
    if (!CurrentTheme()) {
        // Kept even if reading fails: the theme then has empty lists and an error, and the file is
        // not tried again until Forget.
        CurrentTheme() = std::make_unique<Theme>();
        CurrentTheme()->Read();
    }
    return *CurrentTheme();
}

void Theme::Forget() { CurrentTheme().reset(); }

void Theme::Read() {
    const std::string file = Resources::Find("Theme", ResourceKind::Template);
    pugi::xml_document document;
    std::string errorMessage;
    if (!ReadXml(file.empty() ? "Theme.xml" : file, document, errorMessage)) {
        errors_.push_back(errorMessage);
        Log::Error(errorMessage);
        return;
    }
    // Each attribute except "name" is a colour, so turf="#12382B" adds the pair turf and that
    // colour.
    const auto readColors = [&](const pugi::xml_node& element, std::vector<std::pair<std::string, Color>>& colors) {
        for (const auto& attribute : element.attributes()) {
            if (std::string_view(attribute.name()) == "name") continue;
            Color color;
            if (!field::Read(attribute.value(), color)) {
                // The name still gets an entry below, so later lookups find it and the mistake is
                // reported once, here.
                errors_.push_back(std::string("Theme.xml: no colour: ") + attribute.name() + "=" + attribute.value());
            }
            colors.emplace_back(attribute.name(), color);
        }
    };
    for (const auto& element : document.document_element().children()) {
        const std::string_view kind = element.name();
        const std::string name = element.attribute("name").value();
        if (kind == "Colors") {
            readColors(element, colors_);
        } else if (kind == "Mood") {
            // The mood is added first and its list filled in place through the reference that
            // emplace_back returns.
            readColors(element, moods_.emplace_back(name, std::vector<std::pair<std::string, Color>>()).second);
        } else if (kind == "Style") {
            // Values stay text; this code does not check them.
            NamedStyle style{name, {}};
            for (const auto& attribute : element.attributes()) {
                if (std::string_view(attribute.name()) != "name")
                    style.values.emplace_back(attribute.name(), attribute.value());
            }
            styles_.push_back(std::move(style));
        }
    }
}

std::optional<Color> Theme::FindColor(std::string_view name, std::string_view mood) const {
    // For "pine 0.85", pine is looked up in the same mood and its alpha is then replaced by 0.85,
    // not multiplied. An unknown colour or an unreadable number gives no result.
    if (const auto split = name.find(' '); split != name.npos) {
        auto color = FindColor(name.substr(0, split), mood);
        float alpha = 1;
        if (!color || !field::Read(name.substr(split + 1), alpha)) return std::nullopt;
        color->a = alpha;
        return color;
    }
    // A mood overrides only the colours it names. An unknown mood, or one without this colour,
    // falls through to the common list.
    if (const auto found = FindNamed(moods_, mood); found != moods_.end()) {
        if (const auto color = FindNamed(found->second, name); color != found->second.end()) return color->second;
    }
    if (const auto color = FindNamed(colors_, name); color != colors_.end()) return color->second;
    return std::nullopt;
}

// The pointer leads into the theme and is invalid after Forget. Null for an unknown style.
const Theme::Attributes* Theme::FindStyle(std::string_view name) const {
    for (const NamedStyle& style : styles_) {
        if (style.name == name) return &style.values;
    }
    return nullptr;
}

// Lists the common colours; one that is defined only in a mood is missing here.
std::vector<std::string> Theme::ColorNames() const {
    std::vector<std::string> names;
    for (const auto& color : colors_) names.push_back(color.first);
    return names;
}

std::vector<std::string> Theme::StyleNames() const {
    std::vector<std::string> names;
    for (const auto& style : styles_) names.push_back(style.name);
    return names;
}

// Passes no mood, so a caller that wants a mood's colour has to use FindColor. A name with alpha,
// such as "pine 0.85", works here too.
Color ThemeColor(std::string_view name) {
    const auto color = Theme::Get().FindColor(name);
    if (!color) Log::Error("The theme has no colour " + std::string(name));
    return color.value_or(Color{});
}
