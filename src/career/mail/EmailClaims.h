// What a mail brings, exactly once. A mail that the player has closed stays open in the account until the backend's
// answer has come and its gift is saved: it is asked for again with each new list, also after a restart.
#pragma once

namespace EmailClaims {
void Install();      // listens for new lists
void Close(int id);  // the player has read it
}  // namespace EmailClaims
