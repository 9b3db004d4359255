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
struct SharedGameClock::Board {
    struct Place {
        std::atomic<pid_t> program;
        std::atomic<double> time;

        bool IsTaken() const { return program != 0 && kill(program, 0) == 0; }
    };
    Place server;
    std::array<Place, kMaxGames> games;
};

struct SharedGameClock::Clocks {
    double pace;
    MachineTime::time_point last = MachineTime::now();
    Board* board = nullptr;
    Board::Place* place = nullptr;
};

SharedGameClock::SharedGameClock(const std::string& folder, double pace, bool serves) : my_(new Clocks{.pace = pace}) {
    // Not truncated when opened: after a restart of the server, games may still be using the file.
    const int file = open((std::filesystem::path(folder) / "Pace").c_str(), serves ? O_RDWR | O_CREAT : O_RDWR, 0600);
    if (file < 0) return;
    if (!serves || ftruncate(file, sizeof(Board)) == 0) {
        void* const shared = mmap(nullptr, sizeof(Board), PROT_READ | PROT_WRITE, MAP_SHARED, file, 0);
        if (shared != MAP_FAILED) my_->board = static_cast<Board*>(shared);
    }
    close(file);
    if (!my_->board) return;
    if (serves) {
        my_->place = &my_->board->server;
        // The games have moved on without a server, so it starts at the time of the one that is furthest ahead.
        for (const Board::Place& game : my_->board->games) {
            if (game.IsTaken()) my_->place->time = std::max(my_->place->time.load(), game.time.load());
        }
        my_->place->program = getpid();
        return;
    }
    for (Board::Place& place : my_->board->games) {
        pid_t nobody = place.program;
        if (place.IsTaken()) continue;
        place.time = my_->board->server.time.load();
        if (!place.program.compare_exchange_strong(nobody, getpid())) continue;
        my_->place = &place;
        break;
    }
}

SharedGameClock SharedGameClock::Server(const std::string& folder, double pace) { return {folder, pace, true}; }
SharedGameClock SharedGameClock::Game(const std::string& folder, double pace) { return {folder, pace, false}; }
SharedGameClock::SharedGameClock(SharedGameClock&&) noexcept = default;

SharedGameClock::~SharedGameClock() {
    if (!my_ || !my_->board) return;
    if (my_->place) my_->place->program = 0;
    munmap(my_->board, sizeof(Board));
}

void SharedGameClock::WaitForNextFrame(double seconds) {
    // After a late frame the next frames are shorter, until the delay is made up for.
    my_->last += std::chrono::duration_cast<MachineTime::duration>(Seconds(seconds / my_->pace));
    std::this_thread::sleep_until(my_->last);
    if (!my_->place) return;
    const Board::Place& server = my_->board->server;
    // Moves on in steps of at most kMaxLeadSeconds, as the server is never further ahead of a game than that. In one
    // long step, the game and the server would wait for each other.
    for (double left = seconds; left > 0; left -= kMaxLeadSeconds) {
        const double next = my_->place->time + std::min(left, kMaxLeadSeconds);
        while (next > server.time + kMaxLeadSeconds && server.IsTaken()) std::this_thread::sleep_for(kPollInterval);
        my_->place->time = next;
    }
}

double SharedGameClock::TakeElapsedSeconds() {
    const auto now = MachineTime::now();
    const double passed = Seconds(now - std::exchange(my_->last, now)).count() * my_->pace;
    if (!my_->place) return std::min(passed, kMaxStepSeconds);
    const double before = my_->place->time;
    double next = before + std::min(passed, kMaxStepSeconds);
    for (const Board::Place& game : my_->board->games) {
        if (game.IsTaken()) next = std::min(next, game.time + kMaxLeadSeconds);
    }
    next = std::max(next, before);
    my_->place->time = next;
    return next - before;
}
