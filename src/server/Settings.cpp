// The settings and the profile that players choose themselves.

#include "protocol/PlayerName.h"
#include "server/LeagueServer.h"

using namespace proto;

namespace {
bool IsAvatar(const std::string& icon) { return icon.size() == 1 && icon >= "1" && icon <= "5"; }

User& MyUser(Turn& turn) { return *turn.Change().mutable_updatedata()->mutable_user(); }
Role& MyRole(Turn& turn) { return *turn.Change().mutable_updatedata()->mutable_role(); }
}  // namespace

void AddSettings(LeagueServer& server) {
    server.On<SetPushTokenReq>([](Turn& turn, const SetPushTokenReq& request, SetPushTokenResp&) {
        MyUser(turn).set_devicetoken(request.devicetoken());
        return SUCCESS;
    });
    server.On<SetPushReq>([](Turn& turn, const SetPushReq& request, SetPushResp&) {
        MyUser(turn).set_push(request.push());
        return SUCCESS;
    });
    server.On<SetLanguageReq>([](Turn& turn, const SetLanguageReq& request, SetLanguageResp&) {
        MyUser(turn).set_language(request.language());
        return SUCCESS;
    });
    server.On<ChangeNameReq>([&server](Turn& turn, const ChangeNameReq& request, ChangeNameResp&) {
        const std::string key = NameKey(request.name());
        if (!NameFault(request.name()).empty()) return FAIL;
        if (key != NameKey(turn.Me()->Name()) && server.TheStore().IsNameTaken(key)) return SAME_NAME;
        MyRole(turn).set_name(request.name());
        return SUCCESS;
    });
    server.On<ChangeIconReq>([](Turn& turn, const ChangeIconReq& request, ChangeIconResp&) {
        if (!IsAvatar(request.icon())) return FAIL;
        MyRole(turn).set_icon(request.icon());
        return SUCCESS;
    });
    server.On<ChangeCountryReq>([](Turn& turn, const ChangeCountryReq& request, ChangeCountryResp&) {
        if (EnumName(static_cast<ConfCountryEnum>(request.country())).empty()) return FAIL;
        MyRole(turn).set_country(request.country());
        return SUCCESS;
    });
}
