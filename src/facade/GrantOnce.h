// Grants items from outside the game, such as those of an order or a mail, exactly once: the items and their mark are
// saved together.
//     if (GrantOnce("mail/7", [&] { GameLogic::Item().AddItem(items, ItemChangeReason::Email, true); })) ...
#pragma once

#include <functional>
#include <string>

// Whether the items with this mark were already granted. False without an account.
bool IsGranted(const std::string& mark);
// Returns false if there is no account, saving failed or is switched off, or `grant` threw. The records are then as
// before, and the sender must send the items again. Must not be called during a career step.
bool GrantOnce(const std::string& mark, const std::function<void()>& grant);
