#include "engine/base/OpenFiles.h"

#include <sys/resource.h>

#include <algorithm>

bool AreFewFilesLeft(int file) {
    constexpr rlim_t kReserve = 64;
    rlimit most{};
    if (getrlimit(RLIMIT_NOFILE, &most) != 0) return false;
    return static_cast<rlim_t>(file) >= most.rlim_cur - std::min(kReserve, most.rlim_cur / 2);
}
