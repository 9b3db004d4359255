// An unfinished game (LeftGame) on the cards of the lobby and on pages: its text, and the button that returns to it.
#pragma once

#include "league/screens/HoleWays.h"

// "Your hole is waiting  00:42": the time left until the deadline `until`. 0: no deadline, and no time is shown.
std::string LeftHoleText(const char* key, std::int64_t until);

// The callback of a start request with which a card of the lobby returns to the unfinished game `left`. It does nothing
// when another press has already returned to it.
template <class Request>
Reply<Request> BackOntoHole(Component* card, Component* pressed, const LeftGame& (LGMatchManager::*left)() const) {
    return {
        card, [card, pressed = Ref<Component>(pressed), left](proto::RetCode code, const auto& reply) {
            const auto* const lobby = card->GetNode()->GetAbove<IUIScreenController>();
            if (code == proto::SUCCESS && reply->has_info() && lobby && pressed && (LGMatchManager::Instance().*left)())
                EnterHole(reply, reply->mutable_info(), *lobby, pressed.Get());
        }};
}
