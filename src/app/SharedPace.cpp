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

constexpr double kAhead = 0.05;        // that far may one be ahead of another: a frame of the slowest game
constexpr double kLongestTurn = 0.05;  // of the server at once, so that no deadline is jumped over
constexpr std::size_t kGames = 8;
constexpr Seconds kNap{0.0002};
}  // namespace

// What all of them see: who takes part, and how far each has come. It begins with zeros.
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
    // A server that starts anew finds the games of the one before: it must not cut the file that they look at.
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
    // A frame that was late makes the next ones quicker.
    my_->last += std::chrono::duration_cast<MachineTime::duration>(Seconds(seconds / my_->pace));
    std::this_thread::sleep_until(my_->last);
    if (!my_->place) return;
    const double next = my_->place->time + seconds;
    const Board::Place& server = my_->board->server;
    while (next > server.time + kAhead && server.IsTaken()) std::this_thread::sleep_for(kNap);
    my_->place->time = next;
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
