#include "app/SharedPace.h"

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
constexpr double kAhead = 0.05;
// Seconds that the server moves on at most at a time: otherwise it could skip a deadline.
constexpr double kLongestTurn = 0.05;
constexpr std::size_t kGames = 8;
constexpr Seconds kNap{0.0002};
}  // namespace

// The memory that all programs share: which ones take part, and the time that each has reached. It begins with zeros.
struct SharedPace::Board {
    struct Place {
        std::atomic<pid_t> program;
        std::atomic<double> time;

        bool IsTaken() const { return program != 0 && kill(program, 0) == 0; }
    };
    Place server;
    std::array<Place, kGames> games;
};

struct SharedPace::Clocks {
    double pace;
    MachineTime::time_point last = MachineTime::now();
    Board* board = nullptr;
    Board::Place* place = nullptr;
};

SharedPace::SharedPace(const std::string& folder, double pace, bool serves) : my_(new Clocks{.pace = pace}) {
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
        for (const Board::Place& game : my_->board->games) {  // they have gone on without a server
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

SharedPace SharedPace::Server(const std::string& folder, double pace) { return {folder, pace, true}; }
SharedPace SharedPace::Game(const std::string& folder, double pace) { return {folder, pace, false}; }
SharedPace::SharedPace(SharedPace&&) noexcept = default;

SharedPace::~SharedPace() {
    if (!my_ || !my_->board) return;
    if (my_->place) my_->place->program = 0;
    munmap(my_->board, sizeof(Board));
}

void SharedPace::Frame(double seconds) {
    // After a late frame the next ones are shorter, until the time is right again.
    my_->last += std::chrono::duration_cast<MachineTime::duration>(Seconds(seconds / my_->pace));
    std::this_thread::sleep_until(my_->last);
    if (!my_->place) return;
    const Board::Place& server = my_->board->server;
    // In steps that the server can follow: it never moves on more than kAhead beyond a game.
    for (double left = seconds; left > 0; left -= kAhead) {
        const double next = my_->place->time + std::min(left, kAhead);
        while (next > server.time + kAhead && server.IsTaken()) std::this_thread::sleep_for(kNap);
        my_->place->time = next;
    }
}

double SharedPace::Passed() {
    const auto now = MachineTime::now();
    const double passed = Seconds(now - std::exchange(my_->last, now)).count() * my_->pace;
    if (!my_->place) return std::min(passed, kLongestTurn);
    const double before = my_->place->time;
    double next = before + std::min(passed, kLongestTurn);
    for (const Board::Place& game : my_->board->games) {
        if (game.IsTaken()) next = std::min(next, game.time + kAhead);
    }
    next = std::max(next, before);
    my_->place->time = next;
    return next - before;
}
