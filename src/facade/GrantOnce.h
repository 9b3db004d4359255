// Grants items from outside the game, such as those of an order or a mail, exactly once: the items are saved together
// with a key that marks them as granted.
//     if (GrantOnce("mail/7", [&] { GameLogic::Item().AddItem(items, ItemChangeReason::Email, true); })) ...
#pragma once

#include <functional>
#include <string>

// Returns whether the items with this key were already granted. False without an account.
bool IsGranted(const std::string& grantKey);
// Returns false if there is no account, saving failed or is switched off, or `grant` threw. The records are then as
// before, and the sender must send the items again. Must not be called during a career step.
bool GrantOnce(const std::string& grantKey, const std::function<void()>& grant);
