// The machine under the game: window, input, drawing, fonts and sound. The program starts one of the two forms, then
// runs frames. Includes no SDL header, so that the program needs none.
#pragma once

#include <functional>
#include <string>

namespace Platform {
// False when neither kind of display is there; SDL would quietly draw into nowhere.
bool HasDisplay();

// Fills the ports of canvas, scene and device. Pictures can be drawn in both forms, in the second frames are not.
bool OpenWindow(const std::string& title, int width, int height);  // 0, 0: as large as fits the desktop
void StartHeadless();

// "jp", "de" ...: which form Chinese characters have.
void SetFontLanguage(const std::string& code);

// Frames in real time until the program quits. Time spent paused is in no frame. `before` runs ahead of each frame and
// ends the loop with false.
void RunWindow(const std::function<bool()>& before = {});
}  // namespace Platform
