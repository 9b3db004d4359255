// The machine under the game: window, input, drawing, fonts and sound. The program starts one of the two forms, then
// runs frames. Includes no SDL header, so that the program needs none.
#pragma once

#include <string>

#include "engine/canvas/Painter.h"

namespace Platform {
// False when neither kind of display can be reached; SDL would quietly draw into nowhere.
bool HasDisplay();

// Fills the ports of canvas, scene and device. Pictures can be drawn in both forms, in the second frames are not.
bool OpenWindow(const std::string& title, int width, int height);  // 0, 0: as large as fits the desktop
void StartHeadless();
// An open window keeps its last picture, and frames need not wait for it.
void SetDrawing(bool on);
bool Drawing();

// Reads a sprite's picture before a frame has to wait for it.
void ReadAhead(const Sprite& sprite);

// "jp", "de" ...: which form Chinese characters have.
void SetFontLanguage(const std::string& code);

// One frame in the window: reads the input, waits until it is due and runs it. It is as long as the time since the last
// one, or `seconds`. Time spent paused is in no frame.
void Frame(double seconds = 0);
}  // namespace Platform
