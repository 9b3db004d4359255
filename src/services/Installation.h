// The id of this installation: random, made at the first start and then kept.
#pragma once

#include <string>

namespace Installation {
// Any thread may call it, also before the saves are loaded. Only servers and the settings pages get the whole id.
std::string Id();
std::string ShortId();  // for log lines and crash keys
}  // namespace Installation
