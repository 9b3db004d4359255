// Colours and styles by name, read once from assets/Theme.xml. A mood gives some colours another value.
//     <Colors turf="#12382B"/>   <Mood name="night" turf="#14213D"/>   <Style name="title" size="50" color="paper"/>
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Types.h"

class Theme {
public:
    using Attributes = std::vector<std::pair<std::string, std::string>>;

    static const Theme& Get();
    static void Forget();  // the next Get reads the file again; references from Get become invalid

    // "pine", or "pine 0.85" with its alpha.
    std::optional<Color> FindColor(std::string_view name, std::string_view mood = {}) const;
    const Attributes* FindStyle(std::string_view name) const;
    std::vector<std::string> ColorNames() const;
    std::vector<std::string> StyleNames() const;
    const std::vector<std::string>& Errors() const { return errors_; }

private:
    struct NamedStyle {
        std::string name;
        Attributes values;
    };
    void Read();
    std::vector<std::pair<std::string, Color>> colors_;
    std::vector<std::pair<std::string, std::vector<std::pair<std::string, Color>>>> moods_;
    std::vector<NamedStyle> styles_;
    std::vector<std::string> errors_;
};

// The theme's colour for code that draws by itself; white and a log line for an unknown name.
Color ThemeColor(std::string_view name);
