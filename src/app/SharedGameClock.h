// Keeps the time of several programs in step: a server that was started with --pace and its games all wait for the
// slowest of them. So a busy machine does not change how a match goes.
#pragma once

#include <memory>
#include <string>

class SharedGameClock {
public:
    // The programs share a file in `folder`, which the server creates. A game that doesn't find the file, or finds
    // eight other games in it, keeps the pace without the others.
    static SharedGameClock ForServer(const std::string& folder, double pace);
    static SharedGameClock ForGame(const std::string& folder, double pace);
    SharedGameClock(SharedGameClock&&) noexcept;
    ~SharedGameClock();

    // For games: waits until the next frame may begin. `seconds` is the frame's length in game time.
    void WaitForNextFrame(double seconds);
    // For the server: returns the seconds of game time since the last call.
    double TakeElapsedSeconds();

private:
    struct SharedTimes;
    struct State;
    SharedGameClock(const std::string& folder, double pace, bool isServer);
    std::unique_ptr<State> state_;
};
