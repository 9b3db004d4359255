// The connections of all clients, from this machine only. The server never waits for a client: one that stops reading
// or sends invalid data is disconnected, and the others notice nothing.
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
    virtual void Mute(bool on) = 0;  // stays connected, but neither reads nor writes
    bool IsOpen() const { return open_; }
    bool IsMute() const { return mute_; }

    std::shared_ptr<Player> player;  // null before the login, and once another client has taken the player over
    std::int64_t number = 0;         // counts up with each connection
    double since = 0, heard = 0;     // when it was opened; when the last message came
    double delay = 0;                // seconds until a message to the client leaves

protected:
    bool open_ = true, mute_ = false;
};

class Links {
public:
    static constexpr std::size_t kLimit = 1 << 20;  // bytes, for one frame and for all that waits to be sent

    struct Events {
        std::function<void(Link&)> opened;
        std::function<void(Link&, const SocketData&)> frame;
        std::function<void(Link&, const std::string& why)> closed;
    };

    // 0 means any free port. Throws std::runtime_error with a one-line message when the port is taken.
    Links(int port, Events events);
    ~Links();

    int Port() const;
    // Handles what is ready; when nothing is, waits up to this many seconds for it.
    void Run(double seconds);
    void CloseAll();  // without calling Events::closed
    void Wake();      // ends a wait; any thread
    const std::unordered_set<std::shared_ptr<Link>>& All() const { return all_; }

private:
    class Line;
    struct Sockets;
    void Accept();
    bool CloseOldestStranger();  // one without a login; false: there is none

    Events events_;
    std::unique_ptr<Sockets> sockets_;
    std::unordered_set<std::shared_ptr<Link>> all_;
    std::vector<std::shared_ptr<Line>> heard_;  // read again in the next run, after their replies were sent
    int frames_ = 0;                            // handled in this run
    std::int64_t lastNumber_ = 0;
};
