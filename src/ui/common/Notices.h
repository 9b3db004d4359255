// Tells the player about something that was lost. A notice stays until the player confirms it. If the program ends
// before that, it appears again.
#pragma once

#include <string>

namespace Notices {
void Show(const std::string& i18NKey);
void ShowUnread();  // shows the oldest notice, unless a SecondaryConfirmUI is open; called every second
}  // namespace Notices
