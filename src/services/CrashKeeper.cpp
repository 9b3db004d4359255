/*
 * Holds the named texts and the cause of a crash in one fixed-size block, at first in ordinary
 * memory and, once Start succeeds, in a mapped file. Start turns what the previous run left in
 * that file into a text report, moves the keys set so far into it and then installs the crash
 * handlers. Start and SetKey take the mutex; the handlers write to the same block without it.
 */
#include "services/CrashKeeper.h"

#include <signal.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <mutex>
#include <string>

#include "core/GolfDebug.h"
#include "engine/base/Files.h"

namespace {
constexpr std::size_t kMaxTextBytes = 1200;
constexpr std::size_t kSlots = 16;

struct Slot {
    char key[32];
    char text[kMaxTextBytes + 1];
};

// Also the layout of the file. It consists of chars alone, so it has no padding and fits any
// address: 1 + 17 * (32 + 1,201) = 20,962 bytes. After a change of these sizes, an older file no
// longer matches and counts as no report.
struct Report {
    char running;  // 1 while the program runs, 0 after a clean end
    Slot end;      // the signal or exception that ended the program
    Slot slots[kSlots];
};

struct KeeperState {
    std::mutex mutex;
    Report early{};  // used until the file is mapped into memory
    Report* report = &early;
    std::string folder;  // folder of the mapped file
};

KeeperState& TheKeeperState() {
    static KeeperState& state = *new KeeperState;
    return state;
}

// Signal handlers call this, too, so it may only use functions that are safe there.
void Copy(char* to, std::size_t size, std::string_view text) {
    // One byte is kept for the terminator. If a two-byte character takes up bytes 1,199 and 1,200
    // of a text for a 1,201-byte field, a cut at 1,200 would split it; the loop sees a
    // continuation byte there and goes back to 1,199.
    std::size_t length = std::min(text.size(), size - 1);
    if (length < text.size()) {
        while (length > 0 && (text[length] & 0xC0) == 0x80) --length;
    }
    std::memcpy(to, text.data(), length);
    to[length] = '\0';
}

std::string_view Text(const char* bytes, std::size_t size) { return {bytes, strnlen(bytes, size)}; }

std::string ToText(const Report& report) {
    std::string text;
    const auto add = [&](const Slot& slot) {
        const auto key = Text(slot.key, sizeof slot.key);
        if (!key.empty()) text.append(key).append(": ").append(Text(slot.text, sizeof slot.text)).append("\n");
    };
    add(report.end);
    for (const Slot& slot : report.slots) add(slot);
    return text;
}

// ── how the program ends ──

constexpr struct {
    int number;
    const char* name;
} kSignals[] = {{SIGSEGV, "SIGSEGV"}, {SIGBUS, "SIGBUS"}, {SIGFPE, "SIGFPE"}, {SIGILL, "SIGILL"}, {SIGABRT, "SIGABRT"}};
struct sigaction before[std::size(kSignals)];

// Takes no lock: the interrupted thread may hold the mutex and could never release it. The key
// goes in last because ToText leaves out slots without one, so a half-written text doesn't show.
void RecordCrashCause(const char* kind, std::string_view text) {
    Slot& end = TheKeeperState().report->end;
    if (end.key[0]) return;  // an exception also raises a signal, which says less about the cause
    Copy(end.text, sizeof end.text, text);
    Copy(end.key, sizeof end.key, kind);
}

void OnSignal(int number) {
    for (std::size_t i = 0; i < std::size(kSignals); ++i) {
        if (kSignals[i].number != number) continue;
        RecordCrashCause("signal", kSignals[i].name);
        // Must come before raise, which would otherwise lead back to this function for ever.
        sigaction(number, &before[i], nullptr);
    }
    raise(number);  // the previous handler gets the signal once this function returns
}

[[noreturn]] void OnTerminate() {
    try {
        if (std::current_exception()) std::rethrow_exception(std::current_exception());
    } catch (const std::exception& exception) {
        RecordCrashCause("exception", exception.what());
    } catch (...) {
        RecordCrashCause("exception", "unknown");
    }
    std::abort();
}

void InstallCrashHandlers() {
    // After a stack overflow, the handler needs a stack of its own.
    static char stack[1 << 16];
    stack_t own{.ss_sp = stack, .ss_flags = 0, .ss_size = sizeof stack};
    stack_t used{};
    if (sigaltstack(nullptr, &used) == 0 && (used.ss_flags & SS_DISABLE)) sigaltstack(&own, nullptr);
    struct sigaction action{};
    action.sa_handler = &OnSignal;
    action.sa_flags = SA_ONSTACK;
    for (std::size_t i = 0; i < std::size(kSignals); ++i) sigaction(kSignals[i].number, &action, &before[i]);
    std::set_terminate(&OnTerminate);
    const auto endedWell = [] { TheKeeperState().report->running = 0; };
    std::atexit(endedWell);
    std::at_quick_exit(endedWell);
}

void SavePreviousCrashReport(const std::string& file) {
    const std::string before = Files::DataFolder() + "/crash-before.txt";
    const auto bytes = Files::Read(file);
    Report report{};
    if (bytes && bytes->size() == sizeof report) std::memcpy(&report, bytes->data(), sizeof report);
    if (report.running == 1) {
        Files::Replace(before, ToText(report));
    } else {
        Files::TheDisk().Delete(before);
    }
}
}  // namespace

void CrashKeeper::Start() {
    KeeperState& state = TheKeeperState();
    const std::lock_guard lock(state.mutex);
    if (state.folder == Files::DataFolder()) return;
    const std::string file = Files::DataFolder() + "/crash.keys";
    // Has to come before the mapped block is overwritten below, as it reads the previous run's
    // contents from the same file.
    SavePreviousCrashReport(file);
    auto* const report = reinterpret_cast<Report*>(Files::Map(file, sizeof(Report)));
    if (!report) return GolfDebug::LogWarning("CrashKeeper , Start , ", file, " cannot be mapped");
    *report = *state.report;
    report->running = 1;
    state.report = report;
    // Only at the first successful start: a second installation would store OnSignal itself as the
    // previous handler. The report pointer is already set, so that a crash from here on is
    // recorded in the file.
    if (state.folder.empty()) InstallCrashHandlers();
    state.folder = Files::DataFolder();
}

void CrashKeeper::SetKey(std::string_view key, std::string_view text) {
    KeeperState& state = TheKeeperState();
    const std::lock_guard lock(state.mutex);
    for (Slot& slot : state.report->slots) {
        const auto held = Text(slot.key, sizeof slot.key);
        // Slots fill from the front and are never emptied, so a key that is held is found before
        // the first empty slot and no key occurs twice. Keys must fit in 31 bytes, as the whole
        // argument is compared.
        if (held != key && !held.empty()) continue;
        Copy(slot.text, sizeof slot.text, text);
        if (held.empty()) Copy(slot.key, sizeof slot.key, key);
        return;
    }
}
