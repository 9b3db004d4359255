// The id of this installation: drawn at its first start, and kept.
#pragma once

#include <string>

namespace Installation {
// On any thread, also before the saves are loaded. Whole only in what goes to our partners and on the settings page.
std::string Id();
std::string ShortId();  // for log lines and crash keys
}  // namespace Installation
