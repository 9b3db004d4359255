// Plays a drive file against the running game. Each line is a step: wait for a screen, press a button, read a text,
// save a picture. src/engine/README.md lists all steps.
//     Drive drive(callbacks);
//     if (!drive.Load(file)) return 2;
//     drive.ApplyInitialSettings(); ... start the game ... return drive.Run() ? 0 : 1;
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Types.h"

class Node;

struct DriveCallbacks {
    std::function<void()> runFrame;  // runs one frame of `frameSeconds`
    double frameSeconds = 1.0 / 60;
    std::function<bool(const std::string&)> openScreen;   // shows a screen; false when there is none of this name
    std::function<void(const std::string&)> setLanguage;  // "de", as after --language
    std::function<void(int, int)> setWindowSize;          // sets the window's size in pixels
    std::function<void(std::uint64_t)> setSeed;
    // For the step `answer`. The words name an outside service and how it answers from now on. Returns false for words
    // that no service knows.
    std::function<bool(const std::vector<std::string>&)> setServiceAnswer;
    std::function<bool(const std::string&)> runCommand;   // runs a console command; false when it fails
    std::function<bool()> isBusy;                         // true while other threads work; time limits don't run then
    std::function<bool(const std::string&)> savePicture;  // saves the visible frame as this file
    std::string pictureFolder;                            // for pictures whose name has no folder
    // For the step `album`. Called after each frame, saves one picture of each screen. Returns true while a visible
    // screen still waits for its picture.
    std::function<bool()> updateAlbum;
    std::function<std::vector<std::string>()> missingScreens;  // screens without a picture
    // For the step `finger`. `randomSteps`: steps that it may mix in at any time. `playerState` describes where the
    // player is; the step fails when that stays the same for too long.
    std::vector<std::string> randomSteps;
    std::function<std::string()> playerState;
    std::function<std::map<std::string, int>()> countNodes;  // number of nodes by screen; "": all others
};

class Drive {
public:
    explicit Drive(DriveCallbacks callbacks) : callbacks_(std::move(callbacks)) {}

    // Returns false when the file is missing or has errors. All errors are printed to stderr.
    bool Load(const std::string& file);
    // Runs the settings at the beginning of the file, before the game starts: clock, language, size, seed, answer.
    void ApplyInitialSettings();
    // Whether the next step opens a screen, so that the game need not show its first one.
    bool IsAboutToOpenScreen() const { return next_ < steps_.size() && steps_[next_].name == "open"; }
    // Whether the file has a step `stay`: in a window, the player goes on from there.
    bool HasStayStep() const;
    // Runs the steps after those settings, up to `stay` or the first one that fails. Prints how many passed. Returns
    // false when one has failed.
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
    struct StepDefinition;
    static const StepDefinition* FindStepDefinition(const std::string& name);
    // `followDepth`: number of `follow` steps that led to this file.
    bool ReadFile(const std::string& file, int followDepth);
    void Do(const Step& step);

    void PassTime(double seconds);
    void MoveFinger(int pointer, Vec2 from, Vec2 movement, double seconds);
    void Touch(Vec2 from, Vec2 movement, double seconds);
    Vec2& HeldFingerPosition();
    bool IsBusy() const { return callbacks_.isBusy && callbacks_.isBusy(); }
    // Calls `isDone` in each frame until it returns true. Once `maxSeconds` have passed, `last` is true, and `isDone`
    // must return true or throw.
    void WaitUntil(double maxSeconds, const std::function<bool(bool last)>& isDone);
    void WaitForWidget(const std::string& name, double maxSeconds);
    void PressButtonsToReach(const std::string& name, double maxSeconds);
    void TypeText(const std::string& name, const std::string& text);
    void PressRandomWidgets(int presses, std::uint64_t seed);

    DriveCallbacks callbacks_;
    std::string file_;
    std::vector<Step> steps_;
    std::size_t next_ = 0;
    bool updatesAlbum_ = false, awaitsAlbumPicture_ = false;
    std::optional<Vec2> heldFingerPosition_;  // pixels: position of the finger that `grab` has put down
};

// Finds a widget by a name like "Class", "Class.field", "Class.list[12].field" or "Class.field/DarkBg/Name". `Class` is
// the class of a component on an active node, or that node's name. Throws std::runtime_error that says what is missing.
Node* FindWidget(const std::string& name);
Vec2 MiddleOf(const Node* widget);  // pixels of the window
