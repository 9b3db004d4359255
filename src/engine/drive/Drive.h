// Plays a text file of steps against the running program, one step a line: wait for a screen, press a field, read a
// text, save a picture. README.md of the engine lists the steps.
//     Drive drive(ports);
//     if (!drive.Load(file)) return 2;      drive.RunSettings();  ... start the game ...  return drive.Run() ? 0 : 1;
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Types.h"

class Node;

struct DrivePorts {
    std::function<void()> frame;  // runs that much of the game:
    double frameSeconds = 1.0 / 60;
    std::function<bool(const std::string&)> open;      // shows a screen; false when there is none of this name
    std::function<void(const std::string&)> language;  // "de", as the command-line word
    std::function<void(int, int)> size;                // of the window, pixels
    std::function<void(std::uint64_t)> seed;
    // What an outside service says from now on; false when nobody knows that answer.
    std::function<bool(const std::vector<std::string>&)> answer;
    std::function<bool(const std::string&)> tell;     // an order to the game's console; false when it fails
    std::function<bool()> busy;                       // work beside the frames goes on, which takes real time
    std::function<bool(const std::string&)> picture;  // saves what is seen
    std::string pictures;                             // folder for pictures without one
    // For the step `album`: keeps a picture of each screen, and is told of each frame. True while one is still to come.
    std::function<bool()> album;
    std::function<std::vector<std::string>()> missing;  // screens without a picture
    // For the step `finger`: steps that a restless player may do at any time, and what is shown and reached by now, in
    // words that do not change by themselves.
    std::vector<std::string> whims;
    std::function<std::string()> state;
    std::function<std::map<std::string, int>()> nodes;  // of each screen that was made, and "" for all others
};

class Drive {
public:
    explicit Drive(DrivePorts ports) : ports_(std::move(ports)) {}

    // False, and each fault named on the error output, when there is no such file or a step that nobody knows.
    bool Load(const std::string& file);
    // The steps at the beginning that must hold before the game starts: clock, language, size, seed, answer.
    void RunSettings();
    // The file begins with a screen of its own.
    bool OpensFirst() const { return next_ < steps_.size() && steps_[next_].name == "open"; }
    // The file is only a way to some place: who plays it in a window goes on from there.
    bool Stays() const;
    // All others up to `stay`; ends with the first one that fails. Prints how many passed.
    bool Run();
    // One step, for programs that look at what came of it; throws std::runtime_error that says why it failed.
    void Do(const std::string& line);

    struct Step {
        std::string file;
        int line = 0;
        std::string name;
        std::vector<std::string> words;  // after the name; a quoted text is one word
    };

private:
    struct Form;
    static const Form* FindForm(const std::string& name);
    bool Read(const std::string& file, int followed);  // how many files lead to this one
    void Do(const Step& step);

    void Pass(double seconds);
    void Move(int pointer, Vec2 from, Vec2 way, double seconds);
    void Touch(Vec2 from, Vec2 way, double seconds);
    Vec2& Held();
    bool Busy() const { return ports_.busy && ports_.busy(); }
    // Asks once a frame whether it is done, the last time after so many seconds.
    void Until(double most, const std::function<bool(bool last)>& done);
    void Wait(const std::string& name, double most);
    void ReachThrough(const std::string& name, double most);
    void Type(const std::string& name, const std::string& text);
    void PlayFinger(int presses, std::uint64_t seed);

    DrivePorts ports_;
    std::string file_;
    std::vector<Step> steps_;
    std::size_t next_ = 0;
    bool keepsAlbum_ = false, poses_ = false;
    std::optional<Vec2> held_;  // pixels: where the finger is that `grab` put down
};

// The widget behind "Class", "Class.field", "Class.list[12].field" or "Class.field/DarkBg/Name" among all that is
// shown. Throws std::runtime_error that says what is missing.
Node* FindWidget(const std::string& name);
Vec2 MiddleOf(const Node* widget);  // pixels of the window
