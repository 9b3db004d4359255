#include <cstdio>
#include <cstdlib>

#include "app/CommandLine.h"
#include "services/VantorHttpService.h"

int main(int argc, char** argv) {
    const int code = RunProgram({{argv + 1, argv + argc}});
    // A normal exit destroys objects that the libraries use, and a thread that is still in one of them would crash.
    if (VantorHttpService::hasStartedThreads) {
        std::fflush(nullptr);
        std::quick_exit(code);
    }
    return code;
}
