// Sends the player to the first tee of a head-to-head match; the search for an opponent opens when the server agrees.
#pragma once

void StartMatch(int level);
