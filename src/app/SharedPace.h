// Programs that play with one another keep one time: a server with a pace and the games that speak with it wait for
// the slowest of them. So it does not matter to a match how busy the machine is.
#pragma once

#include <memory>
#include <string>

class SharedPace {
public:
    // The server makes the file of its folder; a game finds it there, or keeps to the pace alone.
    static SharedPace Server(const std::string& folder, double pace);
    static SharedPace Game(const std::string& folder, double pace);
    SharedPace(SharedPace&&) noexcept;
    ~SharedPace();

    void Frame(double seconds);  // a game's next frame lasts so long: returns when it may begin
    double Passed();             // seconds of the game since the server's last call

private:
    struct Board;
    struct Clocks;
    SharedPace(const std::string& folder, double pace, bool serves);
    std::unique_ptr<Clocks> my_;
};
