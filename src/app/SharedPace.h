// Keeps the time of several programs in step: a server with a pace and its games all wait for the slowest of them. So a
// busy machine does not change how a match goes.
#pragma once

#include <memory>
#include <string>

class SharedPace {
public:
    // They meet through a file in `folder`, which the server creates. A game that doesn't find it, or finds eight
    // others there, keeps the pace alone.
    static SharedPace Server(const std::string& folder, double pace);
    static SharedPace Game(const std::string& folder, double pace);
    SharedPace(SharedPace&&) noexcept;
    ~SharedPace();

    void Frame(double seconds);  // for games: waits until the next frame, which is this long, may begin
    double Passed();             // for the server: seconds of game time since the last call

private:
    struct Board;
    struct Clocks;
    SharedPace(const std::string& folder, double pace, bool serves);
    std::unique_ptr<Clocks> my_;
};
