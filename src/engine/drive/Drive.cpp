/*
 * Plays a script of steps against the running program: it moves a simulated finger, lets frames
 * pass and checks what widgets show. Load splits the lines into words and checks them against the
 * table in FindStepDefinition before any step runs. ApplyInitialSettings can do the settings at
 * the beginning, and Run goes on from the same next_ until a step fails or `stay` comes. Steps
 * report trouble by exceptions, which Run turns into a message with file and line. Frames run in
 * PassTime, through callbacks_, so nearly every step ends there.
 */
#include "engine/drive/Drive.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <limits>
#include <map>
#include <stdexcept>

#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Signal.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

namespace {
using Words = std::vector<std::string>;

// The exception type matters: the waiting steps, `tap` and `expect hidden` catch
// std::runtime_error and go on, while anything that gets as far as Run ends the script.
[[noreturn]] void Fail(const std::string& reason) { throw std::runtime_error(reason); }

// Splits a line at its spaces and tabs. A text in quotes is one word and keeps its first quote, so that "on" differs
// from on.
Words SplitWords(const std::string& line) {
    Words words;
    for (std::size_t at = 0; at < line.size();) {
        // The carriage return counts as a blank, so files with Windows line ends give the same
        // words.
        if (line[at] == ' ' || line[at] == '\t' || line[at] == '\r') {
            ++at;
            continue;
        }
        // A comment begins only where a word could begin: `press a #b` has two words, while `press
        // a#b` presses a#b.
        if (line[at] == '#') break;
        std::string word;
        if (line[at] == '"') {
            word = line[at++];
            while (at < line.size() && line[at] != '"') {
                // A backslash before n gives a line break; before anything else it gives that
                // character, so \" does not end the text.
                if (line[at] == '\\' && at + 1 < line.size()) {
                    ++at;
                    word += line[at] == 'n' ? '\n' : line[at];
                } else {
                    word += line[at];
                }
                ++at;
            }
            // Skips the closing quote, which is not kept: "Go" becomes "Go with only its first
            // quote. If the closing one is missing, this goes beyond the end, which the loop
            // conditions allow for.
            ++at;
        } else {
            while (at < line.size() && line[at] != ' ' && line[at] != '\t' && line[at] != '\r') word += line[at++];
        }
        words.push_back(std::move(word));
    }
    return words;
}

double ParseNumber(const std::string& word) {
    double number = 0;
    // std::from_chars accepts a minus but no plus, so a plus is skipped here.
    const char* const begin = word.data() + (word.starts_with('+') ? 1 : 0);
    const auto [end, error] = std::from_chars(begin, word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size()) Fail(word + " is not a number");
    // Callers cast the result to int or float. The condition is negated so that "nan", which
    // from_chars accepts and which compares false with everything, fails too.
    if (!(std::abs(number) <= std::numeric_limits<int>::max())) Fail(word + " is too large");
    return number;
}

std::int64_t ParseUtcTicks(const std::string& word) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    if (std::sscanf(word.c_str(), "%4d-%2d-%2dT%2d:%2d:%2dZ", &year, &month, &day, &hour, &minute, &second) != 6) {
        Fail(word + " is not a time such as 2025-10-14T09:00:00Z");
    }
    using namespace std::chrono;
    const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (!date.ok()) Fail(word + " is not a time such as 2025-10-14T09:00:00Z");
    const auto days = (sys_days(date) - sys_days(std::chrono::year(1) / 1 / 1)).count();
    // Ten million ticks make a second, counted from the start of year 1. So 0001-01-02T00:00:00Z,
    // one day later, gives 864,000,000,000. The LL makes the sum 64 bits wide.
    return ((days * 24LL + hour) * 3600 + minute * 60 + second) * 10'000'000;
}

Text* TextOf(Node* node) {
    // An input field names the text that shows its content, and that one goes before the first
    // text found below the node. The result may be null.
    const auto* field = node->Get<InputField>();
    if (field && field->line) return field->line;
    return node->GetInChildren<Text>();
}

bool IsShown(const Node* node) {
    if (!node->IsActive()) return false;
    // An active node is still invisible if its own group or one above it has faded out, so the
    // whole chain is checked.
    for (const Node* at = node; at; at = at->Parent()) {
        const auto* group = at->Get<Group>();
        if (group && group->alpha <= 0.01f) return false;
    }
    return true;
}

// Adds all visible texts in a node.
void AddTexts(const Node* node, std::string& texts) {
    // A hidden text is skipped, but its children are still visited and judged for themselves. The
    // parts are joined by spaces: "Level" and "3" give "Level 3".
    if (const auto* text = node->Get<Text>(); text && IsShown(node)) {
        if (!texts.empty()) texts += ' ';
        texts += static_cast<const std::string&>(text->text);
    }
    for (const Node* child : node->Children()) AddTexts(child, texts);
}

// An input field gives its value, not what its line displays. A node with a single component is
// read as a container, with all visible texts in it; any other node gives one text, and it is an
// error if there is none.
std::string ReadText(Node* node) {
    if (const auto* field = node->Get<InputField>()) return field->text;
    if (node->Components().size() == 1) {
        std::string texts;
        AddTexts(node, texts);
        return texts;
    }
    const Text* const text = TextOf(node);
    if (!text) Fail(node->Path() + " has no text");
    return text->text;
}

// Works up to the root, because one hidden ancestor is enough to hide the widget. A group that is
// only partly transparent keeps its alpha.
void ShowWidget(Node* node) {
    for (; node; node = node->Parent()) {
        node->SetActive(true);
        if (auto* group = node->Get<Group>(); group && group->alpha <= 0.01f) group->alpha = 1;
    }
}

// Returns the position at which a finger presses the widget. Fails when the press would not reach the widget.
Vec2 FindPressPoint(const std::string& name) {
    Node* const node = FindWidget(name);
    if (!IsShown(node)) Fail(name + " is hidden");
    const Vec2 position = MiddleOf(node);
    const auto& camera = Canvas::Camera();
    // The far edges are outside: in a window 800 pixels wide, 799.5 passes and 800 fails.
    if (position.x < 0 || position.y < 0 || position.x >= static_cast<float>(camera.Width()) ||
        position.y >= static_cast<float>(camera.Height())) {
        Fail(name + " is outside the window");
    }
    const auto* button = node->Get<Button>();
    const Graphic* const hit = Touches::HitTest(position);
    if (!hit) Fail(name + " cannot be touched: nothing there takes touches");
    const Node* const top = hit->GetNode();
    const bool takesTouches = button || node->Get<Toggle>() || node->Get<InputField>();
    // What takes touches itself must be hit within its own branch. Another widget, such as a
    // label, may also lie within the node that was hit: pressing a label on a button's picture is
    // fine, as the touch goes up from there to the button.
    if (!top->IsChildOf(node) && (takesTouches || !node->IsChildOf(top))) Fail(name + " is covered by " + top->Path());
    if (button && !button->IsInteractable()) Fail(name + " is dead");
    return position;
}

// Returns the button that most likely makes the widget reachable: one that closes what covers it or, if there is no
// such widget yet, one that leads to it. Null when no button can be pressed now.
Button* FindButtonTowards(const std::string& name, std::map<const Node*, int>& pressed) {
    static constexpr const char* kButtonNamePrefixes[] = {"confirm", "enter", "next", "close", "return"};
    // Stays the whole canvas when FindWidget throws, so the search then takes in every button.
    const Node* cover = Canvas::Main().GetNode();
    try {
        const Node* const widget = FindWidget(name);
        const Graphic* const hit = Touches::HitTest(MiddleOf(widget));
        // Either nothing takes touches there or the widget itself does; in both cases there is no
        // cover to close.
        if (!hit || hit->GetNode()->IsChildOf(widget)) return nullptr;
        // Climbs until the parent holds the widget too. With the widget at Canvas/Shop/Buy and the
        // hit at Canvas/Dialog/Panel/Back, the cover becomes Canvas/Dialog, so every button of the
        // dialog is considered.
        for (cover = hit->GetNode(); !widget->IsChildOf(cover->Parent());) cover = cover->Parent();
    } catch (const std::runtime_error&) {
    }

    Button* best = nullptr;
    std::pair<int, std::ptrdiff_t> bestRank;
    for (Button* button : cover->GetAllInChildren<Button>()) {
        const Node* const node = button->GetNode();
        const Graphic* const top = Touches::HitTest(MiddleOf(node));
        const bool isHelpButton =
            node->Name().find("elpBtn") != std::string::npos;  // a help button, which leads nowhere
        // A button counts only if a touch at its middle would reach it, so one that lies under
        // something else is left out.
        if (isHelpButton || !button->IsInteractable() || !top || !top->GetNode()->IsChildOf(node)) continue;
        const auto prefix = std::find_if(std::begin(kButtonNamePrefixes), std::end(kButtonNamePrefixes),
                                         [&](const char* word) { return node->Name().starts_with(word); });
        // Buttons pressed less often come first, then the order of the prefixes; a name without
        // any of them gets 5, after `return`. A `close` never pressed has (0, 3) and beats a
        // `next` pressed once with (1, 2), so the search does not stick to one button.
        const std::pair rank(pressed[node], prefix - std::begin(kButtonNamePrefixes));
        // Among equals the first one found stays.
        if (best && rank >= bestRank) continue;
        best = button;
        bestRank = rank;
    }
    return best;
}

// The number of steps adds up the running coroutines and the calls that wait in Later.
void PrintStats() {
    std::printf("stats: nodes %d, textures %d, tweens %d, steps %d, listeners %d\n", Scene::NodeCount(),
                Texture::Count(), Tweens::Count(), Scene::CoroutineCount() + Later::WaitingCount(),
                ListenerCount::alive.load());
}

void ExpectLog(const std::string& expected) {
    static std::vector<LogLine> unread;  // lines after the one that the last `expect log` found
    // Fetched before Log::Clear below, as `none` needs them afterwards.
    const Words problems = Log::WarningsAndErrors();
    // The log is emptied at each call, so its lines are gathered here; a later `expect log` can
    // still find those that this one leaves over.
    for (const LogLine& line : Log::Lines()) unread.push_back(line);
    Log::Clear();
    // Only warnings and errors make this fail; ordinary lines are dropped. A quoted "none" keeps
    // its quote and is therefore searched for as text.
    if (expected == "none") {
        unread.clear();
        if (!problems.empty()) Fail("the log says: " + problems.front());
        return;
    }
    const std::string text = expected.substr(expected.starts_with('"'));
    const auto found = std::find_if(unread.begin(), unread.end(),
                                    [&](const LogLine& line) { return line.text.find(text) != std::string::npos; });
    if (found == unread.end()) Fail("the log does not say " + text);
    // Texts must be expected in the order of the log: of the lines A, B and C, finding B leaves
    // only C, so A is no longer found.
    unread.erase(unread.begin(), found + 1);
}

void Expect(const std::string& name, const std::string& expected) {
    if (name == "log") return ExpectLog(expected);
    if (expected == "hidden") {
        Node* node = nullptr;
        try {
            node = FindWidget(name);
        } catch (const std::runtime_error&) {
            return;  // a widget that does not exist is hidden, too
        }
        if (IsShown(node)) Fail(name + " is shown");
        return;
    }
    Node* const node = FindWidget(name);
    // The first quote decides what is compared: "on" must equal the text of the widget, while a
    // bare on asks its toggle.
    if (expected.starts_with('"')) {
        const std::string text = ReadText(node);
        if (text != expected.substr(1)) Fail(name + " reads \"" + text + "\"");
    } else if (expected == "shown") {
        if (!IsShown(node)) Fail(name + " is hidden");
    } else if (expected == "on" || expected == "off") {
        const auto* toggle = node->Get<Toggle>();
        if (!toggle) Fail(name + " is not a toggle");
        if (toggle->on != (expected == "on")) Fail(name + (toggle->on ? " is on" : " is off"));
    } else if (expected == "dead") {
        const auto* button = node->Get<Button>();
        if (!button) Fail(name + " is not a button");
        if (button->IsInteractable()) Fail(name + " works");
    } else {
        Fail("expect does not know the word " + expected);
    }
}
}  // namespace

// ── the finger and the frames ──

void Drive::PassTime(double seconds) {
    // No frame runs during a pause; the clock alone moves on.
    if (Application::IsPaused()) return Clock::Advance(seconds);
    // Rounds to whole frames. With frames of 0.02 s, 0.1 s runs 5 of them and 0.009 s runs none.
    for (auto frames = std::lround(seconds / callbacks_.frameSeconds); frames > 0 && !Application::IsQuitting();
         --frames) {
        callbacks_.runFrame();
        // Before the `album` step, updateAlbum is not called at all. Its answer is kept for
        // PressButtonsToReach, which holds still while a picture is awaited.
        awaitsAlbumPicture_ = updatesAlbum_ && callbacks_.updateAlbum();
    }
}

void Drive::MoveFinger(int pointer, Vec2 from, Vec2 movement, double seconds) {
    // At least one frame, so a press of 0 seconds still lasts for a frame between its press and
    // its release.
    const auto frames = std::max(std::lround(seconds / callbacks_.frameSeconds), 1L);
    for (long i = 1; i <= frames; ++i) {
        PassTime(callbacks_.frameSeconds);
        // Computed from the start each time, so no rounding errors add up and the last frame ends
        // at the full movement. A way of 30 pixels in 3 frames passes 10, 20 and 30.
        const Vec2 position = from + movement * (static_cast<float>(i) / static_cast<float>(frames));
        if (movement.x != 0 || movement.y != 0) Touches::Move(pointer, position);
    }
}

void Drive::Touch(Vec2 from, Vec2 movement, double seconds) {
    const int pointer = heldFingerPosition_ ? 1 : 0;  // pointer 0 may still hold something
    Touches::Press(pointer, from);
    MoveFinger(pointer, from, movement, seconds);
    Touches::Release(pointer, from + movement);
    // One more frame, so that the program can react to the release before the next step looks at
    // it.
    PassTime(callbacks_.frameSeconds);
}

// Returns a reference, as `move` writes the new position back through it.
Vec2& Drive::HeldFingerPosition() {
    if (!heldFingerPosition_) Fail("the finger is up: grab something first");
    return *heldFingerPosition_;
}

// Asks isDone before the first frame, so a condition that already holds costs no time. When `last`
// is true, isDone has to return true or throw; the loop has no other end for a wait that has run
// out.
void Drive::WaitUntil(double maxSeconds, const std::function<bool(bool last)>& isDone) {
    // Frames in which the program is busy do not count towards the limit, so a slow load does not
    // use up the time.
    for (double waited = 0;; waited += IsBusy() ? 0 : callbacks_.frameSeconds) {
        // Quitting ends the wait as well, since PassTime runs no more frames then.
        if (isDone(waited >= maxSeconds || Application::IsQuitting())) return;
        // Without this the loop would never see a change, because PassTime runs no frames during a
        // pause.
        if (Application::IsPaused()) Fail("the game is paused: nothing changes before it resumes");
        PassTime(callbacks_.frameSeconds);
    }
}

void Drive::WaitForWidget(const std::string& name, double maxSeconds) {
    WaitUntil(maxSeconds, [&](bool last) {
        std::string reason = name + " is hidden";
        try {
            // `idle` is no widget here but the state in which nothing is busy. A widget that does
            // not exist yet makes FindWidget throw; its message is kept as the reason in case the
            // time runs out.
            if (name == "idle" ? !IsBusy() : IsShown(FindWidget(name))) return true;
        } catch (const std::runtime_error& error) {
            reason = error.what();
        }
        if (last) Fail("waited " + std::to_string(std::lround(maxSeconds)) + " s: " + reason);
        return false;
    });
}

void Drive::PressButtonsToReach(const std::string& name, double maxSeconds) {
    // Lives as long as the whole wait, so that buttons already tried fall behind the others. The
    // nodes serve only as keys and are not looked into, as they may be gone by then.
    std::map<const Node*, int> pressed;
    WaitUntil(maxSeconds, [&](bool last) {
        // Presses nothing while the album waits for a picture, so the screen is not left too
        // early. The last try goes on regardless, to give the real reason.
        if (awaitsAlbumPicture_ && !last) return false;
        try {
            // Only checks that the widget could be pressed; pressing it is left to a later step.
            FindPressPoint(name);
            return true;
        } catch (const std::runtime_error&) {
            // Passes on the reason why the widget can't be pressed, which says more than that the
            // time is up.
            if (last) throw;
        }
        if (const Button* way = FindButtonTowards(name, pressed)) {
            // Counted before the press, which may destroy the button.
            ++pressed[way->GetNode()];
            Touch(MiddleOf(way->GetNode()), {}, 0);
        }
        return false;
    });
}

void Drive::TypeText(const std::string& name, const std::string& text) {
    Touch(FindPressPoint(name), {}, 0);
    // The touch should have given a field the focus; if none has it, there is nothing to type
    // into.
    if (!InputField::Current()) Fail(name + " takes no text");
    // Clear the field first, like a player who replaces the text.
    InputField::PressKey(EditKey::End);
    // One press for each byte that the text has before the first press, which is enough even when
    // characters take several bytes.
    for (std::size_t remaining = InputField::Current()->text->size(); remaining > 0; --remaining)
        InputField::PressKey(EditKey::Backspace);
    InputField::Type(text);
    PassTime(callbacks_.frameSeconds);
}

// ── the steps ──

namespace {
// Scripts give movements in units, but touches work in pixels. At 2 pixels per unit, `100 -50`
// becomes 200 to the right and 100 down.
Vec2 ParseMovement(const std::string& dx, const std::string& dy) {
    return Vec2{static_cast<float>(ParseNumber(dx)), static_cast<float>(ParseNumber(dy))} *
           Canvas::Camera().PixelsPerUnit();
}
// starts_with serves as the number of characters to drop, 1 or 0, so a word without a quote stays
// as it is.
std::string RemoveQuote(const std::string& word) { return word.substr(word.starts_with('"')); }

void SetClock(const std::string& time) {
    if (time == "hold") return Clock::SetFrozen(true);
    // A plus makes it relative: +90 moves the clock on by 90 seconds, while a word without it must
    // be a full UTC time.
    if (time.starts_with('+')) return Clock::Advance(ParseNumber(time));
    Clock::SetUtcTicks(ParseUtcTicks(time));
}
}  // namespace

// How a step is written and what it does. Load checks the number of words before any step runs.
struct Drive::StepDefinition {
    const char* name;
    std::size_t minWords, maxWords;  // number of words after the name
    const char* usage;
    // A plain function pointer, so the lambdas in the table can't capture anything and get the
    // drive as an argument.
    void (*run)(Drive& drive, const Words& words);
    bool isSetting = false;  // ApplyInitialSettings runs this step when it is at the beginning of the file
};

// The lambdas stand inside a member function and so have access to all members of Drive. A new
// step needs only a new entry here; one whose words or order matter to ReadFile or Run must be
// handled there, too.
const Drive::StepDefinition* Drive::FindStepDefinition(const std::string& name) {
    static constexpr auto kNothing = [](Drive&, const Words&) {};
    static constexpr StepDefinition kStepDefinitions[] = {
        {"open", 1, 1, "open CLASS",
         [](Drive& drive, const Words& words) {
             if (!drive.callbacks_.openScreen(words[0])) Fail("there is no screen " + words[0]);
             drive.PassTime(drive.callbacks_.frameSeconds);
         }},
        {"wait", 1, 2, "wait CLASS|WIDGET|idle [seconds]",
         [](Drive& drive, const Words& words) {
             drive.WaitForWidget(words[0], words.size() > 1 ? ParseNumber(words[1]) : 10);
         }},
        {"reach", 1, 2, "reach WIDGET [seconds]",
         [](Drive& drive, const Words& words) {
             drive.PressButtonsToReach(words[0], words.size() > 1 ? ParseNumber(words[1]) : 120);
         }},
        {"press", 1, 1, "press WIDGET",
         [](Drive& drive, const Words& words) { drive.Touch(FindPressPoint(words[0]), {}, 0); }},
        {"tap", 1, 1, "tap WIDGET",
         [](Drive& drive, const Words& words) {
             try {
                 // Unlike `press`, this does not check that the widget is visible or on top: the
                 // touch goes to whatever is at that place.
                 drive.Touch(MiddleOf(FindWidget(words[0])), {}, 0);
             } catch (const std::runtime_error&) {  // a missing widget is no error
             }
         }},
        {"hold", 2, 2, "hold WIDGET seconds",
         [](Drive& drive, const Words& words) { drive.Touch(FindPressPoint(words[0]), {}, ParseNumber(words[1])); }},
        {"drag", 4, 4, "drag WIDGET dx dy seconds",
         [](Drive& drive, const Words& words) {
             drive.Touch(FindPressPoint(words[0]), ParseMovement(words[1], words[2]), ParseNumber(words[3]));
         }},
        {"grab", 1, 1, "grab WIDGET",
         [](Drive& drive, const Words& words) {
             if (drive.heldFingerPosition_) Fail("the finger holds something: lift it first");
             // From here on Touch uses pointer 1, so other widgets can be pressed while pointer 0
             // holds this one.
             drive.heldFingerPosition_ = FindPressPoint(words[0]);
             Touches::Press(0, *drive.heldFingerPosition_);
             drive.PassTime(drive.callbacks_.frameSeconds);
         }},
        {"move", 3, 3, "move dx dy seconds",
         [](Drive& drive, const Words& words) {
             const Vec2 way = ParseMovement(words[0], words[1]);
             drive.MoveFinger(0, drive.HeldFingerPosition(), way, ParseNumber(words[2]));
             // Updated only now, because MoveFinger counts from the position where the movement
             // began.
             drive.HeldFingerPosition() = drive.HeldFingerPosition() + way;
         }},
        {"lift", 0, 0, "lift",
         [](Drive& drive, const Words&) {
             // Fails if nothing is held, before anything is released.
             Touches::Release(0, drive.HeldFingerPosition());
             drive.heldFingerPosition_.reset();
             drive.PassTime(drive.callbacks_.frameSeconds);
         }},
        {"finger", 1, 2, "finger presses [seed]",
         [](Drive& drive, const Words& words) {
             if (!drive.callbacks_.playerState) Fail("nobody tells what changes");
             drive.PressRandomWidgets(static_cast<int>(ParseNumber(words[0])),
                                      static_cast<std::uint64_t>(words.size() > 1 ? ParseNumber(words[1]) : 1));
         }},
        {"show", 1, 1, "show WIDGET",
         [](Drive& drive, const Words& words) {
             ShowWidget(FindWidget(words[0]));
             drive.PassTime(drive.callbacks_.frameSeconds);
         }},
        {"type", 2, 2, "type WIDGET \"text\"",
         [](Drive& drive, const Words& words) { drive.TypeText(words[0], RemoveQuote(words[1])); }},
        {"run", 1, 1, "run seconds", [](Drive& drive, const Words& words) { drive.PassTime(ParseNumber(words[0])); }},
        {"clock", 1, 1, "clock 2025-10-14T09:00:00Z|+seconds|hold",
         [](Drive&, const Words& words) { SetClock(words[0]); }, true},
        {"language", 1, 1, "language CODE",
         [](Drive& drive, const Words& words) { drive.callbacks_.setLanguage(words[0]); }, true},
        {"size", 2, 2, "size width height",
         [](Drive& drive, const Words& words) {
             drive.callbacks_.setWindowSize(static_cast<int>(ParseNumber(words[0])),
                                            static_cast<int>(ParseNumber(words[1])));
         },
         true},
        {"seed", 1, 1, "seed number",
         [](Drive& drive, const Words& words) {
             drive.callbacks_.setSeed(static_cast<std::uint64_t>(ParseNumber(words[0])));
         },
         true},
        {"answer", 1, 4, "answer NAME [value ...]",
         [](Drive& drive, const Words& words) {
             Words plain;
             std::ranges::transform(words, std::back_inserter(plain), &RemoveQuote);
             // A callback that is not set and one that refuses the answer lead to the same error.
             if (!drive.callbacks_.setServiceAnswer || !drive.callbacks_.setServiceAnswer(plain))
                 Fail("no service takes this answer");
         },
         true},
        {"tell", 1, 1, "tell \"command; command\"",
         [](Drive& drive, const Words& words) {
             if (!drive.callbacks_.runCommand || !drive.callbacks_.runCommand(RemoveQuote(words[0])))
                 Fail("the console did not accept this");
         }},
        {"read", 1, 1, "read WIDGET",
         [](Drive&, const Words& words) {
             std::printf("%s: %s\n", words[0].c_str(), ReadText(FindWidget(words[0])).c_str());
         }},
        {"expect", 2, 2,
         "expect WIDGET \"text\"|shown|hidden|on|off|dead, or expect log none|\"text\", or expect album full",
         [](Drive& drive, const Words& words) {
             // Only the exact pair `album full` asks about the album; with any other second word,
             // album is the name of a widget.
             if (words[0] != "album" || words[1] != "full") return Expect(words[0], words[1]);
             std::string missing;
             for (const std::string& screen : drive.callbacks_.missingScreens()) missing += " " + screen;
             if (!missing.empty()) Fail("the album lacks" + missing);
         }},
        {"picture", 1, 1, "picture NAME.png",
         [](Drive& drive, const Words& words) {
             // A name with a slash is taken as a path as it stands; `shop.png` alone goes into the
             // picture folder.
             const bool hasFolder = words[0].find('/') != words[0].npos;
             const std::string file = hasFolder ? words[0] : drive.callbacks_.pictureFolder + "/" + words[0];
             if (!drive.callbacks_.savePicture(file)) Fail(file + " cannot be written");
             std::printf("%s\n", file.c_str());
         }},
        {"album", 0, 0, "album", [](Drive& drive, const Words&) { drive.updatesAlbum_ = true; }},
        {"stats", 0, 0, "stats", [](Drive&, const Words&) { PrintStats(); }},
        {"pause", 0, 0, "pause", [](Drive&, const Words&) { Application::SetPaused(true); }},
        {"resume", 0, 0, "resume", [](Drive&, const Words&) { Application::SetPaused(false); }},
        {"quit", 0, 0, "quit", [](Drive&, const Words&) { Application::Quit(); }},
        {"stay", 0, 0, "stay", kNothing},           // ends Run
        {"follow", 1, 1, "follow FILE", kNothing},  // ReadFile has inserted the file's steps instead
    };
    // The projection compares the contents of the names, as one side is a std::string.
    const auto found = std::ranges::find(kStepDefinitions, name, &StepDefinition::name);
    return found == std::end(kStepDefinitions) ? nullptr : found;
}

bool Drive::Load(const std::string& file) {
    // Kept for the name of the picture that Run saves after a failure, even if the failing step
    // comes from a followed file.
    file_ = file;
    return ReadFile(file, 0);
}

bool Drive::ReadFile(const std::string& file, int followDepth) {
    constexpr int kMaxFollowDepth = 9;  // more than this means that a file follows itself
    std::ifstream in(followDepth <= kMaxFollowDepth ? file : "");
    if (!in) {
        std::fprintf(stderr, "%s cannot be read\n", file.c_str());
        return false;
    }
    // A wrong line does not end the reading, so one Load reports all of them.
    bool isValid = true;
    int lineNumber = 0;
    for (std::string line; std::getline(in, line);) {
        ++lineNumber;
        Words words = SplitWords(line);
        if (words.empty()) continue;
        // Each step remembers its own file and line, so an error in a followed file is reported
        // where it stands.
        Step step{file, lineNumber, words.front(), {words.begin() + 1, words.end()}};
        const StepDefinition* const definition = FindStepDefinition(step.name);
        if (!definition) {
            std::fprintf(stderr, "%s:%d: there is no step %s\n", file.c_str(), lineNumber, step.name.c_str());
            isValid = false;
        } else if (step.words.size() < definition->minWords || step.words.size() > definition->maxWords) {
            std::fprintf(stderr, "%s:%d: usage: %s\n", file.c_str(), lineNumber, definition->usage);
            isValid = false;
        } else if (step.name == "follow") {
            // The path is relative to the folder of the current file: `follow b.txt` in
            // tests/a.txt reads tests/b.txt. Without a slash, rfind gives npos, and adding 1 makes
            // it 0, so the prefix is empty. ReadFile stands before &&, so it runs and reports its
            // errors even after an earlier one.
            isValid = ReadFile(file.substr(0, file.rfind('/') + 1) + step.words[0], followDepth + 1) && isValid;
            continue;
        } else if (step.name == "stay" && followDepth > 0) {
            // In a followed file, `stay` ends only that file; the file that follows it goes on
            // with its next line.
            break;
        }
        steps_.push_back(std::move(step));
    }
    return isValid;
}

void Drive::Do(const std::string& line) {
    // Only ReadFile counts the words, so the caller must give as many as the step needs. A line
    // without any word makes at(0) throw.
    const Words words = SplitWords(line);
    Do(Step{"", 0, words.at(0), {words.begin() + 1, words.end()}});
}

void Drive::ApplyInitialSettings() {
    try {
        // Stops at the first step that is no setting: of `size`, `seed`, `open` and `clock`, the
        // last two are left to Run. It needs a Load that succeeded, since an unknown name would
        // give a null definition here.
        for (; next_ < steps_.size() && FindStepDefinition(steps_[next_].name)->isSetting; ++next_) Do(steps_[next_]);
    } catch (const std::runtime_error&) {  // Run tries this step again and reports the error
    }
}

bool Drive::Run() {
    std::string failure;
    // A failing step still moves next_ on before the loop ends, whereas `stay` leaves by the break
    // and is not counted.
    for (; next_ < steps_.size() && failure.empty(); ++next_) {
        const Step& step = steps_[next_];
        if (step.name == "stay") break;
        try {
            // Steps after a `quit` fail here, as no frame would run for them.
            if (Application::IsQuitting()) Fail("the program has ended");
            Do(step);
            std::fflush(stdout);  // a program that reads the output gets it after each step
        } catch (const std::exception& error) {
            failure = step.file + ":" + std::to_string(step.line) + ": " + error.what();
        }
    }
    if (!failure.empty()) {
        // Puts the output of the steps before the error message when both streams go to the same
        // place.
        std::fflush(stdout);
        std::fprintf(stderr, "%s\n", failure.c_str());
        // A failure in tests/shop.txt is pictured as shop-failed.png in the picture folder.
        const std::string name = file_.substr(file_.find_last_of('/') + 1);
        const std::string picture = callbacks_.pictureFolder + "/" + name.substr(0, name.rfind('.')) + "-failed.png";
        if (callbacks_.savePicture && callbacks_.savePicture(picture))
            std::fprintf(stderr, "A picture of that moment: %s\n", picture.c_str());
    }
    // next_ includes the failed step, so one is taken off: if the third step fails, next_ is 3 and
    // this prints 2 passed, 1 failed.
    std::printf("%zu passed, %d failed\n", next_ - (failure.empty() ? 0 : 1), failure.empty() ? 0 : 1);
    return failure.empty();
}

// After a successful Load this can only be a `stay` of the main file, as those of followed files
// are not added.
bool Drive::HasStayStep() const {
    return std::ranges::any_of(steps_, [](const Step& step) { return step.name == "stay"; });
}

void Drive::Do(const Step& step) {
    const StepDefinition* const definition = FindStepDefinition(step.name);
    // Steps from Load have been checked already, but a line given to Do directly may have an
    // unknown name.
    if (!definition) Fail("there is no step " + step.name);
    definition->run(*this, step.words);
}
