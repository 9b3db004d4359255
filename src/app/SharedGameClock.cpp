#include "app/SharedGameClock.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <filesystem>
#include <thread>
#include <utility>

namespace {
using MachineTime = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

// Seconds by which one program may be ahead of another.
constexpr double kMaxLeadSeconds = 0.05;
// The most seconds by which the server moves on at a time: with larger steps it could skip a deadline.
constexpr double kMaxStepSeconds = 0.05;
constexpr std::size_t kMaxGames = 8;
constexpr Seconds kPollInterval{0.0002};
}  // namespace

// The memory that all programs share: which ones take part, and the time that each has reached. At first it contains
// only zeros.
struct SharedGameClock::SharedTimes {
    struct Participant {
        std::atomic<pid_t> processId;
        std::atomic<double> time;

        bool IsRunning() const { return processId != 0 && kill(processId, 0) == 0; }
    };
    Participant server;
    std::array<Participant, kMaxGames> games;
};

struct SharedGameClock::State {
    double pace;
    MachineTime::time_point lastTime = MachineTime::now();
    SharedTimes* sharedTimes = nullptr;
    SharedTimes::Participant* participant = nullptr;
};

SharedGameClock::SharedGameClock(const std::string& folder, double pace, bool isServer)
    : state_(new State{.pace = pace}) {
    // Not truncated when opened: after a restart of the server, games may still be using the file.
    const int file = open((std::filesystem::path(folder) / "Pace").c_str(), isServer ? O_RDWR | O_CREAT : O_RDWR, 0600);
    if (file < 0) return;
    if (!isServer || ftruncate(file, sizeof(SharedTimes)) == 0) {
        void* const shared = mmap(nullptr, sizeof(SharedTimes), PROT_READ | PROT_WRITE, MAP_SHARED, file, 0);
        if (shared != MAP_FAILED) state_->sharedTimes = static_cast<SharedTimes*>(shared);
    }
    close(file);
    if (!state_->sharedTimes) return;
    if (isServer) {
        state_->participant = &state_->sharedTimes->server;
        // The games have moved on without a server, so it starts at the time of the one that is furthest ahead.
        for (const SharedTimes::Participant& game : state_->sharedTimes->games) {
            if (game.IsRunning())
                state_->participant->time = std::max(state_->participant->time.load(), game.time.load());
        }
        state_->participant->processId = getpid();
        return;
    }
    for (SharedTimes::Participant& participant : state_->sharedTimes->games) {
        pid_t endedProcess = participant.processId;
        if (participant.IsRunning()) continue;
        participant.time = state_->sharedTimes->server.time.load();
        if (!participant.processId.compare_exchange_strong(endedProcess, getpid())) continue;
        state_->participant = &participant;
        break;
    }
}

SharedGameClock SharedGameClock::ForServer(const std::string& folder, double pace) { return {folder, pace, true}; }
SharedGameClock SharedGameClock::ForGame(const std::string& folder, double pace) { return {folder, pace, false}; }
SharedGameClock::SharedGameClock(SharedGameClock&&) noexcept = default;

SharedGameClock::~SharedGameClock() {
    if (!state_ || !state_->sharedTimes) return;
    if (state_->participant) state_->participant->processId = 0;
    munmap(state_->sharedTimes, sizeof(SharedTimes));
}

void SharedGameClock::WaitForNextFrame(double seconds) {
    // After a late frame the next frames are shorter, until the delay is made up for.
    state_->lastTime += std::chrono::duration_cast<MachineTime::duration>(Seconds(seconds / state_->pace));
    std::this_thread::sleep_until(state_->lastTime);
    if (!state_->participant) return;
    const SharedTimes::Participant& server = state_->sharedTimes->server;
    // Moves on in steps of at most kMaxLeadSeconds, as the server is never further ahead of a game than that. In one
    // long step, the game and the server would wait for each other.
    for (double remaining = seconds; remaining > 0; remaining -= kMaxLeadSeconds) {
        const double nextTime = state_->participant->time + std::min(remaining, kMaxLeadSeconds);
        while (nextTime > server.time + kMaxLeadSeconds && server.IsRunning())
            std::this_thread::sleep_for(kPollInterval);
        state_->participant->time = nextTime;
    }
}

double SharedGameClock::TakeElapsedSeconds() {
    const auto currentTime = MachineTime::now();
    const double elapsed = Seconds(currentTime - std::exchange(state_->lastTime, currentTime)).count() * state_->pace;
    if (!state_->participant) return std::min(elapsed, kMaxStepSeconds);
    const double previousTime = state_->participant->time;
    double nextTime = previousTime + std::min(elapsed, kMaxStepSeconds);
    for (const SharedTimes::Participant& game : state_->sharedTimes->games) {
        if (game.IsRunning()) nextTime = std::min(nextTime, game.time + kMaxLeadSeconds);
    }
    nextTime = std::max(nextTime, previousTime);
    state_->participant->time = nextTime;
    return nextTime - previousTime;
}
