// Grants the rewards of each mail exactly once. When the player closes a mail, the account lists it as open until the
// rewards are saved or the backend refuses them. Until then the game requests them again whenever a new list of mails
// arrives, also after a restart.
#pragma once

namespace EmailClaims {
void ListenForNewMails();   // called once, when the game starts
void ClaimRewards(int id);  // called when the player closes an unread mail; marks it as read
}  // namespace EmailClaims
