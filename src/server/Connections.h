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

class Connection : public std::enable_shared_from_this<Connection> {
public:
    virtual ~Connection() = default;
    virtual void Send(std::string_view bytes) = 0;
    virtual void Close(const std::string& reason) = 0;
    virtual void SetPaused(bool on) = 0;  // true: the connection stays open, but neither reads nor writes
    bool IsOpen() const { return isOpen_; }
    bool IsPaused() const { return isPaused_; }

    std::shared_ptr<Player> player;  // null before the login, and after another client has logged in as this player
    std::int64_t number = 0;         // 1 for the first connection, 2 for the next, and so on
    double openedAt = 0, lastMessageAt = 0;  // in seconds of the server's running time
    double delaySeconds = 0;                 // seconds by which messages to the client are delayed

protected:
    bool isOpen_ = true, isPaused_ = false;
};

class Connections {
public:
    static constexpr std::size_t kMaxBufferBytes = 1 << 20;  // for one frame, and for all data that waits to be sent

    struct Events {
        std::function<void(Connection&)> opened;
        std::function<void(Connection&, const SocketData&)> frameReceived;
        std::function<void(Connection&, const std::string& reason)> closed;
    };

    // 0 means any free port. Throws std::runtime_error with a one-line message when the port is taken.
    Connections(int port, Events events);
    ~Connections();

    int Port() const;
    // Handles what has arrived. If nothing has, waits for it, at most this many seconds.
    void Run(double seconds);
    void CloseAll();       // without calling Events::closed
    void InterruptWait();  // ends the wait in Run; can be called from any thread
    const std::unordered_set<std::shared_ptr<Connection>>& All() const { return all_; }

private:
    class SocketConnection;
    struct Sockets;
    void Accept();
    bool CloseOldestWithoutLogin();  // false: all clients have logged in

    Events events_;
    std::unique_ptr<Sockets> sockets_;
    std::unordered_set<std::shared_ptr<Connection>> all_;
    // These connections are read again in the next Run, after their replies were sent.
    std::vector<std::shared_ptr<SocketConnection>> pendingReads_;
    int handledFrames_ = 0;  // number of frames handled in this Run
    std::int64_t lastNumber_ = 0;
};
