// What is not on offer yet. Nothing is faked: seasons are absent, boards are empty, and whatever has no answer anywhere
// is refused. A row goes when its feature comes.
#include "server/LeagueServer.h"

using namespace proto;

void AddNotYet(LeagueServer& server) {
    server.On<GetStatRankReq>([](Turn&, const GetStatRankReq& request, GetStatRankResp& reply) {
        reply.set_type(request.type());
        reply.set_matchtype(request.matchtype());
        return SUCCESS;
    });
}
