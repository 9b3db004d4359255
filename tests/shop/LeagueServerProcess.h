// The league's server in its own process, with one player who buys. CheckOrder and PlayerDiamonds log in each time, and
// throw when the server is gone.
#pragma once

#include <sys/types.h>

#include <atomic>
#include <string>

class LeagueServerProcess {
public:
    ~LeagueServerProcess() { Kill(); }
    void Start(const std::string& folder, const std::string& receiptKey);  // kills a server that is still running
    void Kill();

    int CheckOrder(const std::string& receipt, const std::string& product, int row) const;  // returns the server's code
    int PlayerDiamonds() const;

private:
    std::atomic<int>& port_ = AllocateSharedPort();
    static std::atomic<int>& AllocateSharedPort();  // in memory that both processes share
    pid_t serverPid_ = 0;
};
