// What is not on offer yet. Nothing is faked: seasons are absent, boards are empty, and whatever has no answer anywhere
// is refused. A row goes when its feature comes.
#include "server/LeagueServer.h"

using namespace proto;

namespace {
template <class... Requests>
void AnswerEmpty(LeagueServer& server) {
    (server.On<Requests>([](auto&&...) { return SUCCESS; }), ...);
}
}  // namespace

void AddNotYet(LeagueServer& server) {
    AnswerEmpty<MatchGreenInfoReq, GetMatchGreenRankReq>(server);
}
