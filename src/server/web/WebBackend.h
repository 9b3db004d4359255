// The game's local web backend: commands, log records and the country of an address, each under its path. The game
// calls it directly; `./play --serve` puts it behind a socket.
//     VantorHttpService::LocalBackend() = &WebBackend::AnswerRequest;
#pragma once

#include "services/VantorHttpService.h"

namespace WebBackend {
// Can be called from any thread. Changes to mails are on the disk before it replies; only log records can get lost in a
// power cut.
HttpReply AnswerRequest(const HttpRequest& request);
// Saves the mails that were entered at the console. Otherwise they stay in memory until a player asks for mail. Returns
// false when they could not be written.
bool SavePendingMails();
}  // namespace WebBackend
