#include "engine/sdl/Platform.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <csignal>
#include <cstdlib>
#include <thread>
#include <utility>

#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Backends.h"
#include "engine/sdl/Fonts.h"
#include "engine/sdl/PixmanPainter.h"
#include "engine/sdl/SdlPainter.h"

namespace {
constexpr Uint32 kDoubleClickMilliseconds = 300;  // slower presses are separate clicks

struct PlatformState {
    SDL_Window* window = nullptr;
    std::shared_ptr<CommonPainter> painter;
    SDL_Renderer* card = nullptr;       // null: the processor draws
    std::vector<SDL_FingerID> fingers;  // index: pointer number for Touches. -1: free. The mouse is 0, too.
    const InputField* field = nullptr;  // receives what is typed
    bool hadControl = false;            // the last event was a key with Ctrl
};

PlatformState& ThePlatformState() {
    static PlatformState& state = *new PlatformState;
    return state;
}

// SDL turns SIGTERM into SDL_QUIT, but not SIGHUP, and the game would end without its last steps.
void QuitWhenTerminalCloses() {
    const auto previous = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    if (previous == SIG_IGN) std::signal(SIGHUP, SIG_IGN);  // with nohup, the game goes on
}

void SetCanvasBackend() {
    CanvasBackend::Set(std::shared_ptr<Painter>(ThePlatformState().painter));
    CanvasBackend::Set(MakeFontMetrics());
    CanvasBackend::Set(MakeSpriteSource());
}

void UpdateWindowSize() {
    const SDL_Point size = ThePlatformState().painter->WindowSize();
    if (size.x > 0 && size.y > 0) Canvas::SetWindowSize(size.x, size.y);
}

// Mouse events use the window's points, which may be larger than pixels, with y down.
Vec2 ToPixels(float x, float y) {
    int points = 1, height = 1;
    SDL_GetWindowSize(ThePlatformState().window, &points, &height);
    const float factor = static_cast<float>(Canvas::Camera().Width()) / static_cast<float>(std::max(points, 1));
    return {x * factor, static_cast<float>(Canvas::Camera().Height()) - y * factor};
}

int PointerIndexOf(SDL_FingerID finger) {
    auto& fingers = ThePlatformState().fingers;
    const auto found = std::find(fingers.begin(), fingers.end(), finger);
    if (found != fingers.end()) return static_cast<int>(found - fingers.begin());
    const auto free = std::find(fingers.begin(), fingers.end(), -1);
    if (free != fingers.end()) {
        *free = finger;
        return static_cast<int>(free - fingers.begin());
    }
    fingers.push_back(finger);
    return static_cast<int>(fingers.size()) - 1;
}

// SDL counts clicks only for a mouse. After a double tap, the next tap is a first one again.
bool IsSecondTap(const SDL_TouchFingerEvent& event) {
    static SDL_TouchFingerEvent last{};
    static bool isSecond = false;
    const SDL_TouchFingerEvent before = std::exchange(last, event);
    isSecond = !isSecond && event.timestamp - before.timestamp < kDoubleClickMilliseconds &&
               std::hypot(event.x - before.x, event.y - before.y) < 0.05f;
    return isSecond;
}

void HandleFinger(const SDL_TouchFingerEvent& event) {
    const auto width = static_cast<float>(Canvas::Camera().Width()),
               height = static_cast<float>(Canvas::Camera().Height());
    const Vec2 position{event.x * width, (1 - event.y) * height};
    const int pointer = PointerIndexOf(event.fingerId);
    if (event.type == SDL_FINGERDOWN) Touches::Press(pointer, position, IsSecondTap(event));
    if (event.type == SDL_FINGERMOTION) Touches::Move(pointer, position);
    if (event.type != SDL_FINGERUP) return;
    Touches::Release(pointer, position);
    ThePlatformState().fingers[pointer] = -1;
}

void HandleKey(const SDL_KeyboardEvent& event) {
    // Some systems report AltGr, which writes letters, as Ctrl and Alt.
    const bool control = (event.keysym.mod & KMOD_CTRL) && !(event.keysym.mod & KMOD_ALT);
    ThePlatformState().hadControl = control;
    int pressed = event.keysym.sym;
    const int letterIndex = event.keysym.scancode - SDL_SCANCODE_A;
    // A Thai keyboard has no V, for example: there the key's position counts.
    if (control && pressed > 0x7F && letterIndex >= 0 && letterIndex < 26) pressed = SDLK_a + letterIndex;
    const struct {
        SDL_Keycode key;
        bool control;
        EditKey edit;
    } keys[] = {{SDLK_LEFT, false, EditKey::Left},
                {SDLK_RIGHT, false, EditKey::Right},
                {SDLK_HOME, false, EditKey::Home},
                {SDLK_END, false, EditKey::End},
                {SDLK_BACKSPACE, false, EditKey::Backspace},
                {SDLK_DELETE, false, EditKey::Delete},
                {SDLK_RETURN, false, EditKey::Enter},
                {SDLK_KP_ENTER, false, EditKey::Enter},
                {SDLK_ESCAPE, false, EditKey::Escape},
                {SDLK_v, true, EditKey::Paste},
                {SDLK_c, true, EditKey::Copy},
                {SDLK_a, true, EditKey::All}};
    for (const auto& row : keys) {
        if (row.key == pressed && row.control == control) InputField::PressKey(row.edit);
    }
}

void HandleWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
        case SDL_WINDOWEVENT_EXPOSED: UpdateWindowSize(); break;
        case SDL_WINDOWEVENT_MINIMIZED: Application::SetPaused(true); break;
        case SDL_WINDOWEVENT_RESTORED: Application::SetPaused(false); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: Application::SetFocus(true); break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            // This comes before Cancel, which ends all touches: controls that act at the end of a touch must know by
            // then that the focus is lost, so that they do nothing.
            Application::SetFocus(false);
            Touches::Cancel();
            break;
        default: break;
    }
}

void HandleEvent(const SDL_Event& event) {
    const bool hadControl = std::exchange(ThePlatformState().hadControl, false);
    if (event.type == SDL_KEYDOWN || event.type == SDL_KEYUP || event.type == SDL_MOUSEBUTTONDOWN)
        Application::UpdateLastInputTime();
    switch (event.type) {
        case SDL_QUIT: Application::Quit(); break;
        case SDL_WINDOWEVENT: HandleWindow(event.window); break;
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET: UpdateWindowSize(); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            if (event.button.button != SDL_BUTTON_LEFT) break;
            const Vec2 position = ToPixels(static_cast<float>(event.button.x), static_cast<float>(event.button.y));
            event.type == SDL_MOUSEBUTTONDOWN ? Touches::Press(0, position, event.button.clicks == 2)
                                              : Touches::Release(0, position);
            break;
        }
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) {
                Touches::Move(0, ToPixels(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
            }
            break;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            SDL_GetMouseState(&x, &y);
            Touches::TurnWheel(ToPixels(static_cast<float>(x), static_cast<float>(y)),
                               {event.wheel.preciseX, event.wheel.preciseY});
            break;
        }
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: HandleFinger(event.tfinger); break;
        case SDL_TEXTINPUT:
            // Ignores the letter of a key that was pressed with Ctrl, such as the V of Ctrl+V.
            if (!hadControl) InputField::Type(event.text.text);
            break;
        case SDL_TEXTEDITING: InputField::SetComposition(event.edit.text); break;
        case SDL_TEXTEDITING_EXT:
            InputField::SetComposition(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_KEYDOWN: HandleKey(event.key); break;
        default: break;
    }
}

// Input methods, as for Chinese, show their suggestions in a window of the system. This places it below the field.
void PlaceInputMethodWindow(const InputField& field) {
    const auto corners = RectTransform::Of(field.GetNode())->WorldCorners();
    const Vec2 low = Canvas::Camera().WorldToWindow(corners[0]), high = Canvas::Camera().WorldToWindow(corners[2]);
    int points = 1;
    SDL_GetWindowSize(ThePlatformState().window, &points, nullptr);
    const auto toPoints = [&](float pixels) { return static_cast<int>(pixels) * points / Canvas::Camera().Width(); };
    const SDL_Rect area{toPoints(low.x), toPoints(static_cast<float>(Canvas::Camera().Height()) - high.y),
                        toPoints(high.x - low.x), toPoints(high.y - low.y)};
    SDL_SetTextInputRect(&area);
}

void ReadInput() {
    for (SDL_Event event; SDL_PollEvent(&event);) RunAndLogErrors("input", [&] { HandleEvent(event); });
    const InputField* const field = InputField::Current();
    if (std::exchange(ThePlatformState().field, field) == field) return;
    SDL_StopTextInput();
    if (!field) return;
    SDL_StartTextInput();
    SDL_PumpEvents();
    SDL_FlushEvent(SDL_TEXTINPUT);  // drops text composed in the previous field, which already contains it
    PlaceInputMethodWindow(*field);
}

constexpr unsigned kGlVendor = 0x1F00, kGlRenderer = 0x1F01;

// What OpenGL reports about itself; empty for other renderers.
std::string ReadOpenGlString(SDL_Renderer* card, unsigned kind) {
    SDL_RendererInfo info{};
    if (SDL_GetRendererInfo(card, &info) != 0) return "";
    using GetText = const unsigned char* (*)(unsigned);
    const auto text = reinterpret_cast<GetText>(SDL_GL_GetProcAddress("glGetString"));
    const auto* const found = text && std::string_view(info.name).starts_with("opengl") ? text(kind) : nullptr;
    return found ? reinterpret_cast<const char*>(found) : "";
}

// False for drivers that do a card's work on the processor: our own painter takes a fraction of their time. A driver
// that the player has chosen by SDL's environment variable is used anyway.
bool HasGraphicsCard(SDL_Renderer* card) {
    constexpr Uint32 kNeeded = SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE;  // masks need the second one
    SDL_RendererInfo info{};
    if (SDL_GetRendererInfo(card, &info) != 0 || (info.flags & kNeeded) != kNeeded) return false;
    const std::string name = ReadOpenGlString(card, kGlRenderer);
    const auto slow = {"llvmpipe", "softpipe", "swrast", "SwiftShader", "Software Rasterizer"};
    return SDL_GetHint(SDL_HINT_RENDER_DRIVER) ||
           std::ranges::none_of(slow, [&](const char* driver) { return name.find(driver) != name.npos; });
}

void SetUpDevice() {
    Device::DeviceCallbacks& callbacks = Device::TheDeviceCallbacks();
    callbacks.neverSleep = [](bool on) { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); };
    SDL_Renderer* const card = ThePlatformState().card;
    if (card) callbacks.verticalSync = [card](bool on) { SDL_RenderSetVSync(card, on); };
    callbacks.clipboard = [] {
        char* const text = SDL_GetClipboardText();
        std::string copy = text ? text : "";
        SDL_free(text);
        return copy;
    };
    callbacks.setClipboard = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    callbacks.openUrl = [](const std::string& address) {
        if (SDL_OpenURL(address.c_str()) != 0) Log::Warning("Cannot open " + address);
    };
    DeviceInfo& device = Device::Info();
    SDL_RendererInfo info{};
    device.graphicsInterface = SDL_GetRendererInfo(card, &info) == 0 ? info.name : "software";
    device.graphicsVendor = ReadOpenGlString(card, kGlVendor);
    device.graphics = ReadOpenGlString(card, kGlRenderer);
    SDL_DisplayMode mode{};
    const int display = std::max(SDL_GetWindowDisplayIndex(ThePlatformState().window), 0);
    if (SDL_GetDesktopDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0) {
        device.refreshRate = mode.refresh_rate;
    }
}
}  // namespace

bool Platform::HasDisplay() {
    const char* const x11 = std::getenv("DISPLAY");
    const char* const wayland = std::getenv("WAYLAND_DISPLAY");
    if (!(x11 && *x11) && !(wayland && *wayland)) return false;
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver == "x11" || driver == "wayland";
}

bool Platform::OpenWindow(const std::string& title, int width, int height) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_TIME, std::to_string(kDoubleClickMilliseconds).c_str());
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // otherwise composed text comes in pieces of ten letters
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // the click that activates the window counts, too
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // otherwise KDE's whole desktop loses its effects
    if (SDL_Init(SDL_INIT_VIDEO) != 0) {
        Log::Error(std::string("No window: ") + SDL_GetError());
        return false;
    }
    QuitWhenTerminalCloses();
    // Lets PixmanPainter write straight into the window. On Wayland such a window would never be seen.
    if (SDL_GetCurrentVideoDriver() != std::string_view("wayland")) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    SDL_Rect desktop{0, 0, 720, 1280};
    SDL_GetDisplayUsableBounds(0, &desktop);
    if (width <= 0 || height <= 0) {
        height = std::min(static_cast<int>(kDesignSize.y), desktop.h * 9 / 10);
        width = height * static_cast<int>(kDesignSize.x) / static_cast<int>(kDesignSize.y);
    }
    constexpr int kFrame = 36;  // pixels for the title bar and borders, which must fit above the desktop's panel, too
    const int top = desktop.y + std::max(desktop.h - height - kFrame, 0) / 2;
    PlatformState& state = ThePlatformState();
    const auto open = [&] {
        state.window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, top, width, height,
                                        SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
        if (!state.window) Log::Error(std::string("No window: ") + SDL_GetError());
        return state.window != nullptr;
    };
    if (!open()) return false;
    const auto painter = std::make_shared<SdlPainter>(state.window);
    if (HasGraphicsCard(painter->Renderer())) {
        state.card = painter->Renderer();
        state.painter = painter;
    } else {
        SDL_DestroyRenderer(painter->Renderer());
        SDL_DestroyWindow(state.window);
        if (!open()) return false;
        state.painter = std::make_shared<PixmanPainter>(state.window);
    }
    const SurfacePtr icon(IMG_Load(Resources::Find("icon", ResourceKind::Sprite).c_str()));
    SDL_SetWindowIcon(state.window, icon.get());
    // Not earlier: the search for a graphics card may have created the window three times.
    SDL_ShowWindow(state.window);
    SDL_StopTextInput();
    SetCanvasBackend();
    SetUpDevice();
    Sounds::SetOutput(MakeSoundOutput());
    UpdateWindowSize();
    return true;
}

void Platform::StartHeadless() {
    ThePlatformState().painter = std::make_shared<PixmanPainter>(nullptr);
    SetCanvasBackend();
}

void Platform::ResizeWindow(int width, int height) {
    SDL_Window* const window = ThePlatformState().window;
    SDL_Point points{}, pixels{};
    SDL_GetWindowSize(window, &points.x, &points.y);
    SDL_GetWindowSizeInPixels(window, &pixels.x, &pixels.y);
    SDL_SetWindowSize(window, width * points.x / pixels.x, height * points.y / pixels.y);
    UpdateWindowSize();
}

void Platform::SetDrawingEnabled(bool on) {
    if (ThePlatformState().painter) ThePlatformState().painter->skipsDrawing = !on;
}
bool Platform::IsDrawingEnabled() { return ThePlatformState().painter && !ThePlatformState().painter->skipsDrawing; }

void Platform::Preload(const Sprite& sprite) {
    auto* const picture = static_cast<Picture*>(sprite.texture.get());
    if (picture) picture->Preload(Canvas::Camera().PixelsPerUnit() / sprite.pixelsPerUnit);
}

void Platform::SetFontLanguage(const std::string& code) {
    Fonts::SetLanguage(code);
    ::Text::RemeasureAll();
    // Draws everything again, because the same characters may look different in another language.
    Canvas::SetWindowSize(Canvas::Camera().Width(), Canvas::Camera().Height());
}

void Platform::RunFrame(double seconds) {
    using SteadyClock = std::chrono::steady_clock;
    static auto lastFrameTime = SteadyClock::now();
    DiskQueue::UseThreadForAwaitedTasks();
    ReadInput();
    if (Application::IsPaused()) {
        const bool wasKeptAwake = !SDL_IsScreenSaverEnabled();
        SDL_EnableScreenSaver();  // while the game is paused, the screen may turn off
        while (Application::IsPaused() && !Application::IsQuitting()) {
            SDL_WaitEventTimeout(nullptr, 100);
            ReadInput();
            lastFrameTime = SteadyClock::now();
        }
        if (wasKeptAwake) SDL_DisableScreenSaver();
    }
    // Limits the frame rate, also where there is no vertical sync.
    const std::chrono::duration<double> frame(seconds > 0 ? seconds : 0.98 / std::max(Device::TargetFrameRate(), 1));
    std::this_thread::sleep_until(lastFrameTime + frame);
    const auto now = SteadyClock::now();
    const double passed = std::chrono::duration<double>(now - lastFrameTime).count();
    lastFrameTime = now;
    Scene::RunFrame(seconds > 0 ? seconds : passed);
}
