// Sends events to a window that is never shown and checks what they do in the game.
#include <SDL.h>
#include <gmock/gmock.h>

#include <csignal>

#include "LogCapture.h"
#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/InputField.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"

namespace {
constexpr double kFrameSeconds = 1.0 / 1000;

void PushMouseEvent(Uint32 type, int x, int y, Uint8 clicks = 1) {
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.clicks = clicks;
    event.button.x = x;
    event.button.y = y;
    SDL_PushEvent(&event);
}

void PushWindowEvent(Uint8 eventId) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = eventId;
    SDL_PushEvent(&event);
}

TEST(Window, SdlEventsReachTouchesKeysAndApplication) {
    const LogCapture log;
    std::signal(SIGHUP, SIG_DFL);  // nohup ignores it
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Platform::OpenWindow("Test", 360, 640));  // half a pixel per unit

    // The button lies 100 units below the window's top edge and 50 from its left edge.
    auto* rect = RectTransform::Create("Button", Canvas::Main().Content()->GetNode(), {80, 60});
    rect->SetAnchors({0, 1}, {0, 1});
    rect->SetAnchoredPosition({50, -100});
    rect->GetNode()->Add<Image>();
    auto* button = rect->GetNode()->Add<Button>();
    int clicks = 0;
    button->onClick.Attach([&] { ++clicks; });
    Platform::RunFrame(kFrameSeconds);
    PushMouseEvent(SDL_MOUSEBUTTONDOWN, 25, 50);
    PushMouseEvent(SDL_MOUSEBUTTONUP, 25, 50);
    Platform::RunFrame(kFrameSeconds);
    EXPECT_EQ(clicks, 1);
    PushMouseEvent(SDL_MOUSEBUTTONDOWN, 25, 590);  // the same distance, but from the lower edge
    PushMouseEvent(SDL_MOUSEBUTTONUP, 25, 590);
    Platform::RunFrame(kFrameSeconds);
    EXPECT_EQ(clicks, 1);

    // A double click counts as two, but the second one must not hit a button that has just appeared under the pointer.
    PushMouseEvent(SDL_MOUSEBUTTONDOWN, 25, 50, 2);
    PushMouseEvent(SDL_MOUSEBUTTONUP, 25, 50, 2);
    Platform::RunFrame(kFrameSeconds);
    EXPECT_EQ(clicks, 2);
    auto* next = RectTransform::Create("Next", rect->GetNode(), {80, 60})->GetNode();
    next->Add<Image>();
    next->Add<Button>()->onClick.Attach([&] { ++clicks; });
    Platform::RunFrame(kFrameSeconds);
    for (const Uint8 presses : {2, 1}) {
        PushMouseEvent(SDL_MOUSEBUTTONDOWN, 25, 50, presses);
        PushMouseEvent(SDL_MOUSEBUTTONUP, 25, 50, presses);
        Platform::RunFrame(kFrameSeconds);
        EXPECT_EQ(clicks, presses == 2 ? 2 : 3);
    }
    // The second press must not hit a button that the first click has uncovered, either.
    next->Get<Button>()->onClick.Attach([&] { next->Destroy(); });
    for (const Uint8 presses : {1, 2}) {
        PushMouseEvent(SDL_MOUSEBUTTONDOWN, 25, 50, presses);
        PushMouseEvent(SDL_MOUSEBUTTONUP, 25, 50, presses);
        Platform::RunFrame(kFrameSeconds);
        EXPECT_EQ(clicks, 4);
    }

    // The second of two taps with a finger must not hit what the first one has uncovered, either.
    auto* over = RectTransform::Create("Over", rect->GetNode(), {80, 60})->GetNode();
    over->Add<Image>();
    over->Add<Button>()->onClick.Attach([&] { over->Destroy(); });
    Platform::RunFrame(kFrameSeconds);
    for (int tap = 0; tap < 2; ++tap) {
        SDL_Event finger{};
        finger.tfinger.x = 25 / 360.f;
        finger.tfinger.y = 50 / 640.f;
        for (const Uint32 type : {SDL_FINGERDOWN, SDL_FINGERUP}) {
            finger.type = type;
            SDL_PushEvent(&finger);
        }
        Platform::RunFrame(kFrameSeconds);
        EXPECT_EQ(clicks, 4);
    }

    auto* field = rect->GetNode()->Add<InputField>();
    field->Focus();
    Platform::RunFrame(kFrameSeconds);
    SDL_Event typed{};
    typed.type = SDL_TEXTINPUT;
    SDL_strlcpy(typed.text.text, "Zoë", sizeof typed.text.text);
    SDL_PushEvent(&typed);
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_BACKSPACE;
    SDL_PushEvent(&key);
    Platform::RunFrame(kFrameSeconds);
    EXPECT_EQ(field->text.Get(), "Zo");
    // With Ctrl, a key types nothing. Ctrl+V depends on the key's position, as a Thai keyboard has no V. The next key
    // may come in the same frame.
    Device::SetClipboard("ë");
    key.key.keysym = {SDL_SCANCODE_V, 0xE2D, KMOD_LCTRL, 0};
    SDL_PushEvent(&key);
    SDL_PushEvent(&typed);
    SDL_strlcpy(typed.text.text, "€", sizeof typed.text.text);
    key.key.keysym = {SDL_SCANCODE_A, SDLK_a, KMOD_LCTRL | KMOD_RALT, 0};  // AltGr, as some systems report it
    SDL_PushEvent(&key);
    SDL_PushEvent(&typed);
    Platform::RunFrame(kFrameSeconds);
    EXPECT_EQ(field->text.Get(), "Zoë€");
    typed.type = SDL_TEXTEDITING;
    SDL_strlcpy(typed.edit.text, "한", sizeof typed.edit.text);  // a composed letter, which may still change
    SDL_PushEvent(&typed);
    PushMouseEvent(SDL_MOUSEBUTTONDOWN, 25, 590);
    Platform::RunFrame(kFrameSeconds);
    EXPECT_EQ(field->text.Get(), "Zoë€한");

    std::vector<std::string> events;
    Application::OnPauseChanged().Attach([&](bool paused) { events.push_back(paused ? "paused" : "resumed"); });
    Application::OnFocusChanged().Attach([&](bool focused) { events.push_back(focused ? "focused" : "unfocused"); });
    Application::OnQuit().Attach([&] { events.push_back("quit"); });
    PushWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
    PushWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
    PushWindowEvent(SDL_WINDOWEVENT_RESTORED);
    PushWindowEvent(SDL_WINDOWEVENT_FOCUS_GAINED);
    Platform::RunFrame(kFrameSeconds);
    std::raise(SIGHUP);  // as when the terminal is closed; SDL then sends SDL_QUIT
    Platform::RunFrame(kFrameSeconds);
    EXPECT_THAT(events, testing::ElementsAre("unfocused", "paused", "resumed", "focused", "quit"));
    EXPECT_TRUE(Application::IsQuitting());
    Application::Reset();
    Scene::Clear();
}
}  // namespace
