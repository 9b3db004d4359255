// Connects the game to the machine: window, input, drawing, fonts and sound. The program calls either OpenWindow or
// StartHeadless and then runs frames. Includes no SDL header, so that the program needs none.
#pragma once

#include <string>

struct Sprite;

namespace Platform {
// False when neither X11 nor Wayland can be reached. SDL would then draw into a window that nobody sees.
bool HasDisplay();

// Both give the canvas its painter, fonts and pictures; OpenWindow also connects sound and device, and returns false
// when no window can be opened. Headless, no frame is drawn: before SavePng, call Canvas::Camera().TakeScreenshot().
bool OpenWindow(const std::string& title, int width, int height);  // 0, 0: 720 x 1280, or smaller to fit the desktop
void StartHeadless();
// Resizes the window, like a player who drags its corner, and waits for it. The desktop may choose another size.
void ResizeWindow(int width, int height);
// False: frames are not drawn and need not wait for the window, which keeps its last picture.
void SetDrawingEnabled(bool on);
bool IsDrawingEnabled();

// Reads a sprite's picture before a frame has to wait for it.
void Preload(const Sprite& sprite);

// Chooses the regional forms of Chinese characters: "jp", "kr", "zh-TW" ...
void SetFontLanguage(const std::string& code);

// Runs one frame in the window: reads the input, waits until the frame is due and runs it. Its length is `seconds`, or
// with 0 the time since the last frame. Pauses don't count.
void RunFrame(double seconds = 0);
}  // namespace Platform
