// What the player has lost. A notice stays until he has read it, and comes back when the program ends before.
#pragma once

#include <string>

namespace Notices {
void Show(const std::string& i18NKey);
void ShowUnread();  // the oldest one, unless a question is open; to be called each second
}  // namespace Notices
