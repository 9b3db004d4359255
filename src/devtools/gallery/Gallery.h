// The pages on which every widget, style and motion can be looked up, and the three that show the look of the game.
#pragma once

#include <functional>
#include <string>

void RegisterGallery();

namespace Gallery {
// Shows another page; the program fills it in.
std::function<void(const std::string& page)>& Open();
}  // namespace Gallery
