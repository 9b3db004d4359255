// The id of this installation. It is random, created at the first start and never changed.
#pragma once

#include <string>

namespace Installation {
// Any thread may call it, also before the saves are loaded. Only servers and the settings pages get the whole id.
std::string Id();
std::string ShortId();  // a shortened id for log lines and crash reports
}  // namespace Installation
