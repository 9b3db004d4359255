/*
 * Asks the system for this process's soft limit, or assumes 1024 on failure.
 */
#include "engine/base/OpenFiles.h"

#include <sys/resource.h>

std::size_t MaxOpenFiles() {
    rlimit limit{};
    constexpr std::size_t kDefaultLimit = 1024;
    return getrlimit(RLIMIT_NOFILE, &limit) == 0 ? static_cast<std::size_t>(limit.rlim_cur) : kDefaultLimit;
}
