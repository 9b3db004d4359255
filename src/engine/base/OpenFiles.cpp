#include "engine/base/OpenFiles.h"

#include <sys/resource.h>

std::size_t MostOpenFiles() {
    rlimit most{};
    constexpr std::size_t kUsual = 1024;
    return getrlimit(RLIMIT_NOFILE, &most) == 0 ? static_cast<std::size_t>(most.rlim_cur) : kUsual;
}
