#include <cstdio>
#include <cstdlib>
#include <system_error>

#include "app/CommandLine.h"
#include "services/VantorHttpService.h"

namespace {
// Also fails when the output is lost, for example because the disk is full.
int RunAndFlushOutput(const Arguments& arguments) {
    int code = 0;
    try {
        code = RunProgram(arguments);
    } catch (const std::system_error&) {
        if (!std::ferror(stdout)) throw;  // fmt throws when it cannot print
    }
    const bool isPrinted = std::fflush(stdout) == 0 && !std::ferror(stdout);
    return isPrinted ? code : Fail("The output cannot be written. Is the disk full?");
}
}  // namespace

int main(int argc, char** argv) {
    const int code = RunAndFlushOutput({{argv + 1, argv + argc}});
    // A normal exit destroys objects that the libraries use, and a thread that is still in one of them would crash.
    if (VantorHttpService::hasStartedThreads) {
        std::fflush(nullptr);
        std::quick_exit(code);
    }
    return code;
}
