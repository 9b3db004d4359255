// Pages that show widgets, colours, styles, motion, lists and texts, and three examples of how the game looks.
#pragma once

#include <functional>
#include <string>

void RegisterGalleryScreens();

namespace Gallery {
// Opens another page. The program sets it.
std::function<void(const std::string& page)>& OpenPageCallback();
}  // namespace Gallery
