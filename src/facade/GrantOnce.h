// Goods that come from outside the game, an order's or a mail's, once and never twice: they and their mark reach the
// disk together.
//     if (GrantOnce("mail/7", [&] { GameLogic::Item().AddItem(items, ItemChangeReason::Email, true); })) ...
#pragma once

#include <functional>
#include <string>

// Whether this came already. False without an account.
bool IsGranted(const std::string& mark);
// False: the disk refused, or `grant` threw. The records are as before, and whoever sent the goods must send them
// again. Never while a career step runs.
bool GrantOnce(const std::string& mark, const std::function<void()>& grant);
