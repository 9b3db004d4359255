#include "engine/base/OpenFiles.h"

#include <sys/resource.h>

std::size_t MaxOpenFiles() {
    rlimit most{};
    constexpr std::size_t kDefaultLimit = 1024;
    return getrlimit(RLIMIT_NOFILE, &most) == 0 ? static_cast<std::size_t>(most.rlim_cur) : kDefaultLimit;
}
