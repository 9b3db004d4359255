// What cards and pages say of a game whose hole was left, and the press that leads back onto it.
#pragma once

#include "league/screens/HoleWays.h"

// "Your hole is waiting  00:42": so long until the next stroke is due. 0 for a game without a clock.
std::string LeftHoleText(const char* key, std::int64_t until);

// The callback of a start that leads from a card of the lobby back into `left`, onto which a second press may have led
// already.
template <class Request>
Reply<Request> BackOntoHole(Component* card, Component* pressed, const LeftGame& (LGMatchManager::*left)() const) {
    return {
        card, [card, pressed = Ref<Component>(pressed), left](proto::RetCode code, const auto& reply) {
            const auto* const lobby = card->GetNode()->GetAbove<IUIScreenController>();
            if (code == proto::SUCCESS && reply->has_info() && lobby && pressed && (LGMatchManager::Instance().*left)())
                EnterHole(reply, reply->mutable_info(), *lobby, pressed.Get());
        }};
}
