// The tags inside texts: <b>, <i>, <size=n>, <color=..>, <material=n>, <quad ..>. They may be nested and written in
// upper or lower case. Anything that is not a valid tag is ordinary text.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Types.h"

// "#RRGGBB", "#RRGGBBAA", the 16 basic web names, orange, brown, cyan, magenta, grey; in upper or lower case.
bool ParseColor(std::string_view text, Color& color);

struct TextTag {
    enum Kind { Bold, Italic, Size, Tint, Material, Quad };
    Kind kind;
    bool opens;                 // false for a closing tag such as </b>; a quad has none
    std::size_t start, length;  // bytes in the text
    int size = 0;               // for Size, and for Quad when the tag has a size
    Color color;                // for Tint
    float width = 1;            // for Quad, as a multiple of its size
};

// All valid tags from left to right.
std::vector<TextTag> FindTags(std::string_view text);
