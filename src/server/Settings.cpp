// The settings and the profile that players choose themselves.
#include <proto/proto_user.pb.h>

#include "data/conf/ConfPeopleEnums.h"
#include "protocol/PlayerName.h"
#include "server/LeagueServer.h"

using namespace proto;

namespace {
// The length must be checked, too, because strings are compared as text: "12" lies between "1" and
// "5".
bool IsAvatar(const std::string& icon) { return icon.size() == 1 && icon >= "1" && icon <= "5"; }

// Handlers write through Change(), so the transaction knows that the sender's data has changed.
// They call this only after their checks, so a refused request changes nothing.
User& MyUser(Transaction& transaction) { return *transaction.Change().mutable_updatedata()->mutable_user(); }
Role& MyRole(Transaction& transaction) { return *transaction.Change().mutable_updatedata()->mutable_role(); }
}  // namespace

void AddSettings(LeagueServer& server) {
    server.On<SetPushTokenReq>([](Transaction& transaction, const SetPushTokenReq& request, SetPushTokenResp&) {
        MyUser(transaction).set_devicetoken(request.devicetoken());
        return SUCCESS;
    });
    server.On<SetPushReq>([](Transaction& transaction, const SetPushReq& request, SetPushResp&) {
        MyUser(transaction).set_push(request.push());
        return SUCCESS;
    });
    server.On<SetLanguageReq>([](Transaction& transaction, const SetLanguageReq& request, SetLanguageResp&) {
        MyUser(transaction).set_language(request.language());
        return SUCCESS;
    });
    // The handler keeps a reference to the server, which must therefore outlive it.
    server.On<ChangeNameReq>([&server](Transaction& transaction, const ChangeNameReq& request, ChangeNameResp&) {
        const std::string normalizedName = NormalizedName(request.name());
        if (!FindNameError(request.name()).empty()) return FAIL;
        // Players may keep a name that differs from their old one only in what normalizing
        // removes. Without the first comparison, their own entry in the database could make the
        // name count as taken.
        if (normalizedName != NormalizedName(transaction.Sender()->Name()) &&
            server.TheDatabase().IsNameTaken(normalizedName))
            return SAME_NAME;
        MyRole(transaction).set_name(request.name());
        return SUCCESS;
    });
    server.On<ChangeIconReq>([](Transaction& transaction, const ChangeIconReq& request, ChangeIconResp&) {
        if (!IsAvatar(request.icon())) return FAIL;
        MyRole(transaction).set_icon(request.icon());
        return SUCCESS;
    });
    server.On<ChangeCountryReq>([](Transaction& transaction, const ChangeCountryReq& request, ChangeCountryResp&) {
        // The cast accepts any number, so a country counts as known only if the enum has a name
        // for it.
        if (EnumName(static_cast<ConfCountryEnum>(request.country())).empty()) return FAIL;
        MyRole(transaction).set_country(request.country());
        return SUCCESS;
    });
}
