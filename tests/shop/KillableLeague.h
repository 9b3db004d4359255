// The league's server in its own process, with one player who buys. Check and Diamonds log in each time, and throw when
// the server is gone.
#pragma once

#include <sys/types.h>

#include <atomic>
#include <string>

class KillableLeague {
public:
    ~KillableLeague() { Kill(); }
    void Start(const std::string& folder, const std::string& receiptKey);  // a running one is killed
    void Kill();

    int Check(const std::string& receipt, const std::string& product, int row) const;  // the server's code
    int Diamonds() const;

private:
    std::atomic<int>& port_ = MakePort();
    static std::atomic<int>& MakePort();  // in memory that both processes share
    pid_t server_ = 0;
};
