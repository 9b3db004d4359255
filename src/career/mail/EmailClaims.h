// Grants the rewards of each mail exactly once. When the player closes a mail, the account lists it as open until the
// rewards are saved or the backend refuses them. Until then the game requests them again whenever a new list of mails
// arrives, also after a restart.
#pragma once

namespace EmailClaims {
void Install();      // listens for new lists of mails
void Close(int id);  // the player has read it
}  // namespace EmailClaims
