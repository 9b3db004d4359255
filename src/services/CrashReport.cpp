/*
 * Records what a crash report needs while the program still runs, so that nothing has to be
 * collected at its end. SetKey fills slots in the current block, which is a plain object until
 * Start replaces it with the mapped file. Fatal signals and uncaught exceptions add the cause, and
 * a normal exit resets the running flag. The next Start reads that flag to decide whether the file
 * becomes crash-before.txt.
 */
#include "services/CrashReport.h"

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
constexpr std::size_t kSlotCount = 16;

struct Slot {
    char key[32];
    char text[kMaxTextBytes + 1];
};

// Copied byte by byte from and to the file, so it must stay free of pointers and of types such as
// std::string, whose contents lie elsewhere.
struct ReportMemory {
    char isRunning;  // 1 while the program runs, 0 after a clean end
    Slot cause;      // the signal or exception that ended the program
    Slot slots[kSlotCount];
};

struct ReportState {
    std::mutex mutex;
    ReportMemory unmappedReport{};  // used until the file is mapped into memory
    ReportMemory* report = &unmappedReport;
    std::string folder;  // folder of the mapped file
};

// Never destroyed, because exit functions and other threads may still use it while static objects
// are being destroyed.
ReportState& TheReportState() {
    static ReportState& state = *new ReportState;
    return state;
}

// Signal handlers call this, too, so it may only use functions that are safe there.
void CopyText(char* to, std::size_t size, std::string_view text) {
    std::size_t length = std::min(text.size(), size - 1);
    if (length < text.size()) {
        while (length > 0 && (text[length] & 0xC0) == 0x80) --length;
    }
    std::memcpy(to, text.data(), length);
    to[length] = '\0';
}

// The size limits the search for the terminator, which a damaged file may lack. The result points
// into the given bytes and copies nothing.
std::string_view TextOf(const char* bytes, std::size_t size) { return {bytes, strnlen(bytes, size)}; }

// Gives one line per used slot with the cause first, for example "signal: SIGSEGV". A killed
// program leaves no cause, so its report starts with the keys.
std::string ReportText(const ReportMemory& report) {
    std::string text;
    const auto addSlot = [&](const Slot& slot) {
        const auto key = TextOf(slot.key, sizeof slot.key);
        if (!key.empty()) text.append(key).append(": ").append(TextOf(slot.text, sizeof slot.text)).append("\n");
    };
    addSlot(report.cause);
    for (const Slot& slot : report.slots) addSlot(slot);
    return text;
}

// ── how the program ends ──

constexpr struct {
    int number;
    const char* name;
} kSignals[] = {{SIGSEGV, "SIGSEGV"}, {SIGBUS, "SIGBUS"}, {SIGFPE, "SIGFPE"}, {SIGILL, "SIGILL"}, {SIGABRT, "SIGABRT"}};
// Has the same order as kSignals: OnSignal uses one index for both.
struct sigaction previousHandlers[std::size(kSignals)];

void RecordCrashCause(const char* kind, std::string_view text) {
    Slot& cause = TheReportState().report->cause;
    if (cause.key[0]) return;  // an exception also raises a signal, which says less about the cause
    CopyText(cause.text, sizeof cause.text, text);
    CopyText(cause.key, sizeof cause.key, kind);
}

void OnSignal(int number) {
    for (std::size_t i = 0; i < std::size(kSignals); ++i) {
        if (kSignals[i].number != number) continue;
        RecordCrashCause("signal", kSignals[i].name);
        sigaction(number, &previousHandlers[i], nullptr);
    }
    raise(number);  // the previous handler gets the signal once this function returns
}

[[noreturn]] void OnTerminate() {
    try {
        // Rethrowing is the way to get at the exception's text: an uncaught std::runtime_error("no
        // course") gives "exception: no course". The abort below then raises SIGABRT, whose
        // handler finds the cause filled in and leaves it. Without a current exception, only that
        // signal is recorded.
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
    stack_t handlerStack{.ss_sp = stack, .ss_flags = 0, .ss_size = sizeof stack};
    stack_t currentStack{};
    // An alternate stack that is already set up stays in use. The setting holds for the calling
    // thread only.
    if (sigaltstack(nullptr, &currentStack) == 0 && (currentStack.ss_flags & SS_DISABLE))
        sigaltstack(&handlerStack, nullptr);
    struct sigaction action{};
    action.sa_handler = &OnSignal;
    action.sa_flags = SA_ONSTACK;
    for (std::size_t i = 0; i < std::size(kSignals); ++i) sigaction(kSignals[i].number, &action, &previousHandlers[i]);
    std::set_terminate(&OnTerminate);
    // Neither abort nor a kill runs this, so the flag stays 1 after them. exit and quick_exit have
    // separate lists of functions, hence the two registrations.
    const auto markCleanExit = [] { TheReportState().report->isRunning = 0; };
    std::atexit(markCleanExit);
    std::at_quick_exit(markCleanExit);
}

void SavePreviousCrashReport(const std::string& file) {
    const std::string path = Files::DataFolder() + "/crash-before.txt";
    const auto bytes = Files::Read(file);
    // Starts zeroed, so a file that is absent or has another size reads as a normal end, and an
    // older crash-before.txt is deleted.
    ReportMemory report{};
    if (bytes && bytes->size() == sizeof report) std::memcpy(&report, bytes->data(), sizeof report);
    if (report.isRunning == 1) {
        Files::Replace(path, ReportText(report));
    } else {
        Files::TheDisk().Delete(path);
    }
}
}  // namespace

void CrashReport::Start() {
    ReportState& state = TheReportState();
    const std::lock_guard lock(state.mutex);
    if (state.folder == Files::DataFolder()) return;
    const std::string file = Files::DataFolder() + "/crash.keys";
    SavePreviousCrashReport(file);
    auto* const report = reinterpret_cast<ReportMemory*>(Files::Map(file, sizeof(ReportMemory)));
    // The folder isn't noted in this case, so a later call tries again; until then keys go to the
    // block used so far.
    if (!report) return GolfDebug::LogWarning("CrashReport , Start , ", file, " cannot be mapped");
    *report = *state.report;
    // Set after the copy, which brings along the 0 of the unmapped block. The copy also wipes the
    // cause that the last run left in the file.
    report->isRunning = 1;
    state.report = report;
    if (state.folder.empty()) InstallCrashHandlers();
    state.folder = Files::DataFolder();
}

void CrashReport::SetKey(std::string_view key, std::string_view text) {
    ReportState& state = TheReportState();
    const std::lock_guard lock(state.mutex);
    for (Slot& slot : state.report->slots) {
        const auto slotKey = TextOf(slot.key, sizeof slot.key);
        if (slotKey != key && !slotKey.empty()) continue;
        // The text is written before the key, so that a crash in between leaves no key with an
        // unfinished text.
        CopyText(slot.text, sizeof slot.text, text);
        if (slotKey.empty()) CopyText(slot.key, sizeof slot.key, key);
        return;
    }
}
