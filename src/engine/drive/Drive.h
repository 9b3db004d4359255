// Plays a drive file against the running game. Each line is a step: wait for a screen, press a button, read a text,
// save a picture. src/engine/README.md lists all steps.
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
    std::function<void()> frame;  // runs one frame, of this length:
    double frameSeconds = 1.0 / 60;
    std::function<bool(const std::string&)> open;      // shows a screen; false when there is none of this name
    std::function<void(const std::string&)> language;  // "de", as after --language
    std::function<void(int, int)> size;                // of the window, pixels
    std::function<void(std::uint64_t)> seed;
    // Sets how an outside service answers from now on. Returns false for an unknown answer.
    std::function<bool(const std::vector<std::string>&)> answer;
    std::function<bool(const std::string&)> tell;     // runs an order in the game's console; false when it fails
    std::function<bool()> busy;                       // other threads are working, which takes real time
    std::function<bool(const std::string&)> picture;  // saves the visible frame as this file
    std::string pictures;                             // folder for pictures whose name has none
    // For the step `album`. Called after each frame, keeps one picture of each screen. True while one is still to come.
    std::function<bool()> album;
    std::function<std::vector<std::string>()> missing;  // screens without a picture
    // For the step `finger`. `whims`: steps that it may mix in at any time. `state`: a text that changes when the
    // player gets anywhere, but not by itself.
    std::vector<std::string> whims;
    std::function<std::string()> state;
    std::function<std::map<std::string, int>()> nodes;  // how many each screen has; "": all others
};

class Drive {
public:
    explicit Drive(DrivePorts ports) : ports_(std::move(ports)) {}

    // Returns false when the file is missing or has a fault. All faults are printed to stderr.
    bool Load(const std::string& file);
    // Runs the settings at the beginning of the file, before the game starts: clock, language, size, seed, answer.
    void RunSettings();
    // Whether the next step opens a screen, so that the game need not show its first one.
    bool OpensFirst() const { return next_ < steps_.size() && steps_[next_].name == "open"; }
    // Whether the file has a step `stay`: in a window, the player goes on from there.
    bool Stays() const;
    // Runs all other steps up to `stay`, or to the first one that fails. Prints how many passed.
    bool Run();
    // Runs one step, for programs that check the result themselves. Throws std::runtime_error when it fails.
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
    bool Read(const std::string& file, int followed);  // `followed`: how many files led to this one
    void Do(const Step& step);

    void Pass(double seconds);
    void Move(int pointer, Vec2 from, Vec2 way, double seconds);
    void Touch(Vec2 from, Vec2 way, double seconds);
    Vec2& Held();
    bool Busy() const { return ports_.busy && ports_.busy(); }
    // Calls `done` in each frame until it returns true. After `most` seconds it calls it for the last time.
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
    std::optional<Vec2> held_;  // pixels: place of the finger that `grab` has put down
};

// Finds the widget that "Class", "Class.field", "Class.list[12].field" or "Class.field/DarkBg/Name" stands for. The
// class must be on an active node; the name of an active node stands for it, too. Throws std::runtime_error that says
// what is missing.
Node* FindWidget(const std::string& name);
Vec2 MiddleOf(const Node* widget);  // pixels of the window
