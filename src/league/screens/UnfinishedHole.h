// How the lobby's cards and other screens show an unfinished game (UnfinishedGame): its text, and the button that
// returns to it.
#pragma once

#include "league/screens/HoleTransitions.h"

// "Your hole is waiting  00:42": the text for `key` and the time left until `deadline`. If that is 0, no time is shown.
std::string UnfinishedHoleText(const char* key, std::int64_t deadline);

// The callback for the request with which a card of the lobby returns to an unfinished game. `unfinishedGame` finds
// that game. The callback does nothing if the request fails, if the game has ended meanwhile, or if an earlier press
// has already returned to it.
template <class Request>
ReplyCallback<Request> MakeReturnToHoleCallback(Component* card, Component* pressedButton,
                                                const UnfinishedGame& (LGMatchManager::*unfinishedGame)() const) {
    return {card,
            [card, pressed = Ref<Component>(pressedButton), unfinishedGame](proto::RetCode code, const auto& reply) {
                const auto* const lobby = card->GetNode()->GetInParent<IUIScreenController>();
                if (code == proto::SUCCESS && reply->has_info() && lobby && pressed &&
                    (LGMatchManager::Instance().*unfinishedGame)())
                    EnterHole(reply, reply->mutable_info(), *lobby, pressed.Get());
            }};
}
