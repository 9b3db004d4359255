// The game's own web backend: commands, log records and the country of an address, each under its path. In the game it
// is called; `./play --serve` puts it behind a socket.
//     VantorHttpService::Own() = &WebBackend::Answer;
#pragma once

#include "services/VantorHttpService.h"

namespace WebBackend {
// Any thread. What it changes is on the disk before it answers.
HttpReply Answer(const HttpRequest& request);
// Mails of the console, which else wait in memory for the first player who asks. False: the disk did not take them.
bool KeepMails();
}  // namespace WebBackend
