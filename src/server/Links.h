// The lines of all players, on this machine only. Nobody is ever waited for: who doesn't read, or sends nonsense, loses
// his line, and the others notice nothing.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "protocol/SocketData.h"

struct Player;

class Link : public std::enable_shared_from_this<Link> {
public:
    virtual ~Link() = default;
    virtual void Send(std::string_view bytes) = 0;
    virtual void Close(const std::string& why) = 0;
    virtual void Mute(bool on) = 0;  // keeps the line, and neither reads nor writes
    bool IsOpen() const { return open_; }
    bool IsMute() const { return mute_; }

    std::shared_ptr<Player> player;  // null before the login, and after another one took his place
    std::int64_t number = 0;         // in the order of their coming
    double since = 0, heard = 0;     // when the line was opened; when he last said something
    double delay = 0;                // of what is sent to him

protected:
    bool open_ = true, mute_ = false;
};

class Links {
public:
    static constexpr std::size_t kLimit = 1 << 20;  // of a frame, and of what waits for one who doesn't read

    struct Events {
        std::function<void(Link&)> opened;
        std::function<void(Link&, const SocketData&)> frame;
        std::function<void(Link&, const std::string& why)> closed;
    };

    // Any free port for 0. Throws std::runtime_error with one clear line when the port is taken.
    Links(int port, Events events);
    ~Links();

    int Port() const;
    // Handles what is ready; when nothing is, waits this many seconds for it.
    void Run(double seconds);
    void CloseAll();  // without an event
    void Wake();      // ends a wait; any thread
    const std::unordered_set<std::shared_ptr<Link>>& All() const { return all_; }

private:
    class Line;
    struct Sockets;
    void Accept();
    bool CloseOldestStranger();  // false: there is none

    Events events_;
    std::unique_ptr<Sockets> sockets_;
    std::unordered_set<std::shared_ptr<Link>> all_;
    std::vector<std::shared_ptr<Line>> heard_;  // are listened to again in the next run: their answers come first
    int frames_ = 0;                            // handled in this run
    std::int64_t lastNumber_ = 0;
};
