#include "engine/drive/Drive.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <fstream>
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

[[noreturn]] void Fail(const std::string& reason) { throw std::runtime_error(reason); }

// How a step is written; its words are counted before the first step runs.
struct Form {
    const char* name;
    std::size_t least, most;  // words
    bool setting;             // holds before the game starts, when it stands at the beginning
    const char* usage;
};
constexpr Form kForms[] = {
    {"open", 1, 1, false, "open CLASS"},
    {"wait", 1, 2, false, "wait CLASS|WIDGET|idle [seconds]"},
    {"reach", 1, 2, false, "reach WIDGET [seconds]"},
    {"press", 1, 1, false, "press WIDGET"},
    {"tap", 1, 1, false, "tap WIDGET"},
    {"hold", 2, 2, false, "hold WIDGET seconds"},
    {"drag", 4, 4, false, "drag WIDGET dx dy seconds"},
    {"grab", 1, 1, false, "grab WIDGET"},
    {"move", 3, 3, false, "move dx dy seconds"},
    {"lift", 0, 0, false, "lift"},
    {"finger", 1, 2, false, "finger presses [seed]"},
    {"show", 1, 1, false, "show WIDGET"},
    {"type", 2, 2, false, "type WIDGET \"text\""},
    {"run", 1, 1, false, "run seconds"},
    {"clock", 1, 1, true, "clock 2025-10-14T09:00:00Z|+seconds|hold"},
    {"language", 1, 1, true, "language CODE"},
    {"size", 2, 2, true, "size width height"},
    {"seed", 1, 1, true, "seed number"},
    {"answer", 1, 4, true, "answer NAME [value ...]"},
    {"tell", 1, 1, false, "tell \"order; order\""},
    {"read", 1, 1, false, "read WIDGET"},
    {"expect", 2, 2, false,
     "expect WIDGET \"text\"|shown|hidden|on|off|dead, or expect log none|\"text\", or "
     "expect album full"},
    {"picture", 1, 1, false, "picture NAME.png"},
    {"album", 0, 0, false, "album"},
    {"stats", 0, 0, false, "stats"},
    {"pause", 0, 0, false, "pause"},
    {"resume", 0, 0, false, "resume"},
    {"quit", 0, 0, false, "quit"},
    {"stay", 0, 0, false, "stay"},
    {"follow", 1, 1, false, "follow FILE"},
};

const Form* FindForm(const std::string& name) {
    const auto found =
        std::find_if(std::begin(kForms), std::end(kForms), [&](const Form& form) { return name == form.name; });
    return found == std::end(kForms) ? nullptr : found;
}

// Words are parted by blanks; a text in quotes is one word that begins with a quote, so that "on" differs from on.
Words Split(const std::string& line) {
    Words words;
    for (std::size_t at = 0; at < line.size();) {
        if (line[at] == ' ' || line[at] == '\t' || line[at] == '\r') {
            ++at;
            continue;
        }
        if (line[at] == '#') break;
        std::string word;
        if (line[at] == '"') {
            word = line[at++];
            while (at < line.size() && line[at] != '"') {
                if (line[at] == '\\' && at + 1 < line.size()) {
                    ++at;
                    word += line[at] == 'n' ? '\n' : line[at];
                } else {
                    word += line[at];
                }
                ++at;
            }
            ++at;
        } else {
            while (at < line.size() && line[at] != ' ' && line[at] != '\t' && line[at] != '\r') word += line[at++];
        }
        words.push_back(std::move(word));
    }
    return words;
}

double Number(const std::string& word) {
    double number = 0;
    const char* const begin = word.data() + (word.starts_with('+') ? 1 : 0);
    const auto [end, error] = std::from_chars(begin, word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size()) Fail(word + " is no number");
    return number;
}

std::int64_t UtcTicks(const std::string& word) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    if (std::sscanf(word.c_str(), "%d-%d-%dT%d:%d:%dZ", &year, &month, &day, &hour, &minute, &second) != 6) {
        Fail(word + " is no time");
    }
    using namespace std::chrono;
    const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (!date.ok()) Fail(word + " is no time");
    const auto days = (sys_days(date) - sys_days(std::chrono::year(1) / 1 / 1)).count();
    return ((days * 24LL + hour) * 3600 + minute * 60 + second) * 10'000'000;
}

Text* TextOf(Node* node) {
    const auto* field = node->Get<InputField>();
    if (field && field->line) return field->line;
    return node->GetBelow<Text>();
}

bool IsShown(const Node* node) {
    if (!node->Active()) return false;
    for (const Node* at = node; at; at = at->Parent()) {
        const auto* group = at->Get<Group>();
        if (group && group->alpha <= 0.01f) return false;
    }
    return true;
}

// Of all that is seen in a node which is nothing itself.
void AddTexts(const Node* node, std::string& texts) {
    if (const auto* text = node->Get<Text>(); text && IsShown(node)) {
        if (!texts.empty()) texts += ' ';
        texts += static_cast<const std::string&>(text->text);
    }
    for (const Node* child : node->Children()) AddTexts(child, texts);
}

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

void Show(Node* node) {
    for (; node; node = node->Parent()) {
        node->SetActive(true);
        if (auto* group = node->Get<Group>(); group && group->alpha <= 0.01f) group->alpha = 1;
    }
}

Vec2 MiddleOf(const Node* node) {
    const auto* rect = node->Get<RectTransform>();
    const Box box = rect->LocalBox();
    return rect->ToWorld()({box.x + box.width / 2, box.y + box.height / 2});
}

// Where a finger must go down, after a look whether it would reach the widget.
Vec2 Reach(const std::string& name) {
    Node* const node = FindWidget(name);
    if (!IsShown(node)) Fail(name + " is hidden");
    const Vec2 place = Canvas::Camera().WorldToWindow(MiddleOf(node));
    const auto& camera = Canvas::Camera();
    if (place.x < 0 || place.y < 0 || place.x >= static_cast<float>(camera.Width()) ||
        place.y >= static_cast<float>(camera.Height())) {
        Fail(name + " lies outside of the window");
    }
    const auto* button = node->Get<Button>();
    const Graphic* const hit = Touches::Hit(place);
    if (!hit) Fail(name + " cannot be touched: nothing there takes touches");
    const Node* const top = hit->GetNode();
    const bool handles = button || node->Get<Toggle>() || node->Get<InputField>();
    if (!top->IsBelow(node) && (handles || !node->IsBelow(top))) Fail(name + " is covered by " + top->Path());
    if (button && !button->Works()) Fail(name + " is dead");
    return place;
}

// A button of what lies over the widget, or of all that is shown when it is not there, the likeliest way out first;
// null when nothing can be pressed now.
Button* WayOut(const std::string& name, std::map<const Node*, int>& pressed) {
    static constexpr const char* kWays[] = {"confirm", "enter", "next", "close", "return"};
    const Node* cover = Canvas::Main().GetNode();
    try {
        const Node* const widget = FindWidget(name);
        const Graphic* const hit = Touches::Hit(Canvas::Camera().WorldToWindow(MiddleOf(widget)));
        if (!hit || hit->GetNode()->IsBelow(widget)) return nullptr;
        for (cover = hit->GetNode(); !widget->IsBelow(cover->Parent());) cover = cover->Parent();
    } catch (const std::runtime_error&) {
    }

    Button* best = nullptr;
    std::pair<int, std::ptrdiff_t> bestRank;
    for (Button* button : cover->AllBelow<Button>()) {
        const Node* const node = button->GetNode();
        const Graphic* const top = Touches::Hit(Canvas::Camera().WorldToWindow(MiddleOf(node)));
        const bool explains = node->Name().find("elpBtn") != std::string::npos;  // and leads nowhere
        if (explains || !button->Works() || !top || !top->GetNode()->IsBelow(node)) continue;
        const auto way = std::find_if(std::begin(kWays), std::end(kWays),
                                      [&](const char* word) { return node->Name().starts_with(word); });
        const std::pair rank(pressed[node], way - std::begin(kWays));
        if (best && rank >= bestRank) continue;
        best = button;
        bestRank = rank;
    }
    return best;
}

void PrintStats() {
    std::printf("stats: nodes %d, textures %d, tweens %d, steps %d, listeners %d\n", Scene::NodeCount(),
                CanvasPorts::TextureCount(), Tweens::Count(), Scene::StepsCount() + Later::Waiting(),
                ListenerCount::alive.load());
}

void ExpectLog(const std::string& wanted) {
    static std::vector<LogLine> unread;  // lines that no step has passed yet
    const Words troubles = Log::Troubles();
    for (const LogLine& line : Log::Lines()) unread.push_back(line);
    Log::Clear();
    if (wanted == "none") {
        unread.clear();
        if (!troubles.empty()) Fail("the log says: " + troubles.front());
        return;
    }
    const std::string text = wanted.substr(wanted.starts_with('"'));
    const auto found = std::find_if(unread.begin(), unread.end(),
                                    [&](const LogLine& line) { return line.text.find(text) != std::string::npos; });
    if (found == unread.end()) Fail("the log does not say " + text);
    unread.erase(unread.begin(), found + 1);
}

void Expect(const std::string& name, const std::string& wanted) {
    if (name == "log") return ExpectLog(wanted);
    if (wanted == "hidden") {
        Node* node = nullptr;
        try {
            node = FindWidget(name);
        } catch (const std::runtime_error&) {
            return;  // what is not there is not seen
        }
        if (IsShown(node)) Fail(name + " is shown");
        return;
    }
    Node* const node = FindWidget(name);
    if (wanted.starts_with('"')) {
        const std::string text = ReadText(node);
        if (text != wanted.substr(1)) Fail(name + " reads \"" + text + "\"");
    } else if (wanted == "shown") {
        if (!IsShown(node)) Fail(name + " is hidden");
    } else if (wanted == "on" || wanted == "off") {
        const auto* toggle = node->Get<Toggle>();
        if (!toggle) Fail(name + " is no toggle");
        if (toggle->on != (wanted == "on")) Fail(name + (toggle->on ? " is on" : " is off"));
    } else if (wanted == "dead") {
        const auto* button = node->Get<Button>();
        if (!button) Fail(name + " is no button");
        if (button->Works()) Fail(name + " works");
    } else {
        Fail("nobody knows how to expect " + wanted);
    }
}
}  // namespace

bool Drive::Load(const std::string& file) {
    file_ = file;
    return Read(file, 0);
}

bool Drive::Read(const std::string& file, int followed) {
    constexpr int kMost = 9;  // else one leads back to itself
    std::ifstream in(followed <= kMost ? file : "");
    if (!in) {
        std::fprintf(stderr, "%s cannot be read\n", file.c_str());
        return false;
    }
    bool sound = true;
    int number = 0;
    for (std::string line; std::getline(in, line);) {
        ++number;
        Words words = Split(line);
        if (words.empty()) continue;
        Step step{file, number, words.front(), {words.begin() + 1, words.end()}};
        const Form* const form = FindForm(step.name);
        if (!form) {
            std::fprintf(stderr, "%s:%d: there is no step %s\n", file.c_str(), number, step.name.c_str());
            sound = false;
        } else if (step.words.size() < form->least || step.words.size() > form->most) {
            std::fprintf(stderr, "%s:%d: write: %s\n", file.c_str(), number, form->usage);
            sound = false;
        } else if (step.name == "follow") {
            sound = Read(file.substr(0, file.rfind('/') + 1) + step.words[0], followed + 1) && sound;
            continue;
        } else if (step.name == "stay" && followed > 0) {
            break;
        }
        steps_.push_back(std::move(step));
    }
    return sound;
}

void Drive::Do(const std::string& line) {
    const Words words = Split(line);
    Do(Step{"", 0, words.at(0), {words.begin() + 1, words.end()}});
}

void Drive::RunSettings() {
    try {
        for (; next_ < steps_.size() && FindForm(steps_[next_].name)->setting; ++next_) Do(steps_[next_]);
    } catch (const std::runtime_error&) {  // Run meets the step again, and reports it
    }
}

bool Drive::Run() {
    std::string fault;
    for (; next_ < steps_.size() && fault.empty(); ++next_) {
        const Step& step = steps_[next_];
        if (step.name == "stay") break;
        try {
            if (Application::Quitting()) Fail("the program has ended");
            Do(step);
        } catch (const std::exception& error) {
            fault = step.file + ":" + std::to_string(step.line) + ": " + error.what();
        }
    }
    if (!fault.empty()) {
        std::fflush(stdout);
        std::fprintf(stderr, "%s\n", fault.c_str());
        const std::string name = file_.substr(file_.find_last_of('/') + 1);
        const std::string picture = ports_.pictures + "/" + name.substr(0, name.rfind('.')) + "-failed.png";
        if (ports_.picture && ports_.picture(picture))
            std::fprintf(stderr, "What was seen then: %s\n", picture.c_str());
    }
    std::printf("%zu passed, %d failed\n", next_ - (fault.empty() ? 0 : 1), fault.empty() ? 0 : 1);
    return fault.empty();
}

bool Drive::Stays() const {
    return std::ranges::any_of(steps_, [](const Step& step) { return step.name == "stay"; });
}

void Drive::Do(const Step& step) {
    const std::string& name = step.name;
    const Words& words = step.words;
    const double frame = ports_.frameSeconds;
    const auto run = [&](double seconds) {
        if (Application::Paused()) return Clock::Advance(seconds);
        for (auto frames = std::lround(seconds / frame); frames > 0 && !Application::Quitting(); --frames) {
            ports_.frame();
            poses_ = keepsAlbum_ && ports_.album();
        }
    };
    const auto move = [&](int pointer, Vec2 from, Vec2 way, double seconds) {
        const auto frames = std::max(std::lround(seconds / frame), 1L);
        for (long i = 1; i <= frames; ++i) {
            run(frame);
            const Vec2 place = from + way * (static_cast<float>(i) / static_cast<float>(frames));
            if (way.x != 0 || way.y != 0) Touches::Move(pointer, place);
        }
    };
    const auto touch = [&](Vec2 from, Vec2 way, double seconds) {
        const int pointer = held_ ? 1 : 0;  // the finger that holds something stays where it is
        Touches::Press(pointer, from);
        move(pointer, from, way, seconds);
        Touches::Release(pointer, from + way);
        run(frame);
    };
    const auto units = [&](const std::string& dx, const std::string& dy) {
        return Vec2{static_cast<float>(Number(dx)), static_cast<float>(Number(dy))} * Canvas::Camera().PixelsPerUnit();
    };

    const auto busy = [&] { return ports_.busy && ports_.busy(); };
    const auto giveUp = [&](double waited, double most) {
        if (Application::Paused()) Fail("the game is paused: nothing changes before it resumes");
        return waited >= most || Application::Quitting();
    };
    const auto longest = [&](double otherwise) { return words.size() > 1 ? Number(words[1]) : otherwise; };

    if (name == "open") {
        if (!ports_.open(words[0])) Fail("there is no screen " + words[0]);
        run(frame);
    } else if (name == "wait") {
        for (double waited = 0;; waited += busy() ? 0 : frame) {
            std::string reason = words[0] + " is hidden";
            try {
                if (words[0] == "idle" ? !busy() : IsShown(FindWidget(words[0]))) return;
            } catch (const std::runtime_error& error) {
                reason = error.what();
            }
            if (giveUp(waited, longest(10))) {
                Fail("waited " + std::to_string(std::lround(longest(10))) + " s: " + reason);
            }
            run(frame);
        }
    } else if (name == "reach") {
        std::map<const Node*, int> pressed;
        for (double waited = 0;; waited += busy() ? 0 : frame) {
            if (poses_ && !giveUp(waited, longest(120))) {
                run(frame);
                continue;
            }
            try {
                Reach(words[0]);
                return;
            } catch (const std::runtime_error& error) {
                if (giveUp(waited, longest(120))) throw;
            }
            if (const Button* way = WayOut(words[0], pressed)) {
                ++pressed[way->GetNode()];
                touch(Canvas::Camera().WorldToWindow(MiddleOf(way->GetNode())), {}, 0);
            }
            run(frame);
        }
    } else if (name == "press") {
        touch(Reach(words[0]), {}, 0);
    } else if (name == "tap") {
        try {
            touch(Canvas::Camera().WorldToWindow(MiddleOf(FindWidget(words[0]))), {}, 0);
        } catch (const std::runtime_error&) {  // the screen has gone: no harm done
        }
    } else if (name == "hold") {
        touch(Reach(words[0]), {}, Number(words[1]));
    } else if (name == "drag") {
        touch(Reach(words[0]), units(words[1], words[2]), Number(words[3]));
    } else if (name == "grab") {
        if (held_) Fail("the finger holds something: lift it first");
        held_ = Reach(words[0]);
        Touches::Press(0, *held_);
        run(frame);
    } else if (name == "move" || name == "lift") {
        if (!held_) Fail("the finger is up: grab something first");
        if (name == "move") {
            const Vec2 way = units(words[0], words[1]);
            move(0, *held_, way, Number(words[2]));
            *held_ = *held_ + way;
        } else {
            Touches::Release(0, *std::exchange(held_, std::nullopt));
            run(frame);
        }
    } else if (name == "finger") {
        if (!ports_.state) Fail("nobody tells what changes");
        PlayFinger(static_cast<int>(Number(words[0])),
                   static_cast<std::uint64_t>(words.size() > 1 ? Number(words[1]) : 1));
    } else if (name == "show") {
        Show(FindWidget(words[0]));
        run(frame);
    } else if (name == "type") {
        touch(Reach(words[0]), {}, 0);
        if (!InputField::Current()) Fail(words[0] + " takes no text");
        // What stood there is replaced, as by somebody who clears the field first.
        InputField::Press(EditKey::End);
        for (std::size_t left = InputField::Current()->text->size(); left > 0; --left)
            InputField::Press(EditKey::Backspace);
        InputField::Type(words[1].substr(words[1].starts_with('"') ? 1 : 0));
        run(frame);
    } else if (name == "run") {
        run(Number(words[0]));
    } else if (name == "clock") {
        if (words[0] == "hold") {
            Clock::Hold(true);
        } else if (words[0].starts_with('+')) {
            Clock::Advance(Number(words[0]));
        } else {
            Clock::SetUtcTicks(UtcTicks(words[0]));
        }
    } else if (name == "answer") {
        Words plain = words;
        for (std::string& word : plain) {
            if (word.starts_with('"')) word.erase(0, 1);
        }
        if (!ports_.answer || !ports_.answer(plain)) Fail("there is no such answer");
    } else if (name == "tell") {
        if (!ports_.tell || !ports_.tell(words[0].substr(words[0].starts_with('"')))) Fail("the console refused");
    } else if (name == "language") {
        ports_.language(words[0]);
    } else if (name == "size") {
        ports_.size(static_cast<int>(Number(words[0])), static_cast<int>(Number(words[1])));
    } else if (name == "seed") {
        ports_.seed(static_cast<std::uint64_t>(Number(words[0])));
    } else if (name == "read") {
        std::printf("%s: %s\n", words[0].c_str(), ReadText(FindWidget(words[0])).c_str());
        std::fflush(stdout);  // whoever plays beside this program hears it at once
    } else if (name == "expect" && words[0] == "album" && words[1] == "full") {
        std::string missing;
        for (const std::string& screen : ports_.missing()) missing += " " + screen;
        if (!missing.empty()) Fail("the album lacks" + missing);
    } else if (name == "expect") {
        Expect(words[0], words[1]);
    } else if (name == "picture") {
        const std::string file = words[0].find('/') == words[0].npos ? ports_.pictures + "/" + words[0] : words[0];
        if (!ports_.picture(file)) Fail(file + " cannot be written");
        std::printf("%s\n", file.c_str());
    } else if (name == "album") {
        keepsAlbum_ = true;
    } else if (name == "stats") {
        PrintStats();
    } else if (name == "pause" || name == "resume") {
        Application::SetPaused(name == "pause");
    } else if (name == "quit") {
        Application::Quit();
    }
}
