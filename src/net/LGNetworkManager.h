// One function for each request to the league's server, mostly with a callback for the reply.
//     LG::Network().SendChangeName(name, {this, [this](proto::RetCode code, const auto& reply) { ... }});
// The callback runs later, whatever the code is, or never: the connection may break, or SocketManager may drop the
// request because it repeats the last one too soon. If a request is sent again before its reply has come, the newer
// callback gets both replies. A callback that is given with its component (`this` above) no longer runs once that is
// destroyed.
#pragma once

#include <concepts>
#include <stdexcept>

#include "engine/scene/Object.h"
#include "net/SocketManager.h"

// The callback of a request; nullptr when the reply doesn't matter. A callback may keep the reply, or a part of it with
// PartOf.
template <class Request>
class ReplyCallback {
public:
    using Message = typename Exchange<Request>::Reply;
    using Function = std::function<void(proto::RetCode retCode, const std::shared_ptr<Message>& reply)>;

    // Implicit, so that a plain nullptr can be passed. `call_` then stays empty, and the handler
    // in Send skips the reply without parsing it.
    ReplyCallback(std::nullptr_t) {}
    // For a callable without an owner: whatever it refers to must still exist when the reply
    // comes. The constraint would let nullptr in as well, but the constructor above wins then, as
    // C++ prefers a non-template when both match equally well.
    template <class F>
        requires std::constructible_from<Function, F>
    ReplyCallback(F call) : call_(std::move(call)) {}
    // Chosen by the `{this, lambda}` form. `call` is invoked as a const member of the closure, so
    // a lambda marked mutable doesn't compile here.
    template <class Component, class F>
    ReplyCallback(Component* owner, F call)
        : call_([owner = Ref<Component>(owner), call = std::move(call)](proto::RetCode code, const auto& reply) {
              // The owner is tested when the reply arrives, not when the request is sent. Only the
              // call is skipped: the reply is still parsed and logged, because `call_` itself
              // isn't empty.
              if (owner) call(code, reply);
          }) {}

    // Tells whether a function was given, not whether its owner still exists.
    explicit operator bool() const { return bool(call_); }
    // Needs a function: an empty std::function throws std::bad_function_call, which is why Send
    // tests the callback first.
    void operator()(proto::RetCode code, const std::shared_ptr<Message>& reply) const { call_(code, reply); }

private:
    Function call_;
};

// Joins typed messages to SocketManager, which handles only ids and bytes. Exchange gives the id
// and the reply type that belong to a request type, and PushOf gives the id of a push. The class
// declares no fields of its own: the handlers that it builds are stored in SocketManager.
class LGNetworkManager : public Singleton<LGNetworkManager> {
public:
    // Sets the receiver of a push, in place of an earlier one.
    template <class Notify>
    void RegNotify(std::function<void(proto::RetCode retCode, const std::shared_ptr<Notify>& notify)> receiver) {
        // The receiver stays registered under the push's id until it is replaced or
        // SocketManager::ClearHandlers runs. SocketManager looks among the reply handlers first,
        // so a push needs an id that no request uses.
        SocketManager::Instance().RegisterNotificationHandler(
            PushOf<Notify>::kId, [receiver = std::move(receiver)](proto::RetCode code, const std::string& bytes) {
                // The receiver runs for failing codes too and must not be empty, since nothing
                // tests it here as Send does with its callback.
                receiver(code, Parse<Notify>("推送", code, bytes));
            });
    }

    // These two requests only check that the connection is alive. Any reply proves it, so their callbacks don't get the
    // code.
    void SendTest(std::function<void()> callback);
    // The reply is passed as a plain reference without ownership, so a callback must copy what it
    // needs later.
    void SendHeartbeat(std::function<void(const proto::HeartbeatResp& reply)> callback);
    // Takes no callback, so the caller can't learn from this call whether the confirmation has
    // arrived.
    void SendHaveRead(std::int64_t vsId, int signReward, int gift = 0);
    void SendLogin(const proto::LoginReq& request, ReplyCallback<proto::LoginReq> callback);

    void SendSetPushToken(const std::string& deviceToken, ReplyCallback<proto::SetPushTokenReq> callback);
    void SendSetPushReq(bool push, ReplyCallback<proto::SetPushReq> callback);
    void SendSetLanguage(const std::string& language, ReplyCallback<proto::SetLanguageReq> callback);
    void SendChangeName(const std::string& name, ReplyCallback<proto::ChangeNameReq> callback);
    void SendChangeIcon(const std::string& icon, ReplyCallback<proto::ChangeIconReq> callback);
    void SendChangeCountry(int country, ReplyCallback<proto::ChangeCountryReq> callback);

    void SendCheckGift(const std::string& receipt, const std::string& purchaseKey, int giftId,
                       ReplyCallback<proto::CheckGiftReq> callback);
    void SendBuyShopGoods(int shopId, ReplyCallback<proto::BuyShopGoodsReq> callback);
    void SendOpenBox(int boxId, bool isTen, ReplyCallback<proto::OpenBoxReq> callback);
    void SendBuyGoods(int goodsId, int count, ReplyCallback<proto::BuyGoodsReq> callback);

    void SendOpenDevelop(ReplyCallback<proto::OpenDevelopReq> callback);
    void SendDevelop(const std::string& command, const std::string& paramStrs,
                     ReplyCallback<proto::DevelopCommandReq> callback);

    void SendGetAchvReward(int achvId, ReplyCallback<proto::GetAchvRewardReq> callback);
    void SendGetAchvPointReward(int pointId, ReplyCallback<proto::GetAchvPointRewardReq> callback);
    void SendUpgradeClubStar(int clubId, ReplyCallback<proto::UpgradeClubStarReq> callback);
    void SendGetCupRank(ReplyCallback<proto::GetCupRankReq> callback);
    void SendGetStatRank(proto::RankType rankType, proto::RankMatchType matchType,
                         ReplyCallback<proto::GetStatRankReq> callback);
    void SendGetQuestReward(int questId, ReplyCallback<proto::GetQuestRewardReq> callback);
    void SendClaimBattlePassReward(int level, ReplyCallback<proto::ClaimBattlePassRewardReq> callback);
    void SendUpgradeBattlePass(ReplyCallback<proto::UpgradeBattlePassReq> callback);

    void SendMatch1V1Start(int level, ReplyCallback<proto::Match1V1StartReq> callback);
    void SendMatch1V1Cancel(ReplyCallback<proto::Match1V1CancelReq> callback);
    // `vsId` follows the callback because C++ allows default arguments only at the end of the
    // parameter list.
    void SendMatch1V1GameInfo(bool isGuide, ReplyCallback<proto::Match1V1GameInfoReq> callback, std::int64_t vsId = 0);
    void SendMatch1V1Strike(const proto::Match1V1StrikeReq& request, ReplyCallback<proto::Match1V1StrikeReq> callback);
    void SendMatch1V1LevelReward(int matchId, ReplyCallback<proto::Match1V1LevelRewardReq> callback);

    void SendMatchWeeklyStart(ReplyCallback<proto::MatchWeeklyStartReq> callback);
    void SendMatchWeeklyInfo(ReplyCallback<proto::MatchWeeklyInfoReq> callback);
    void SendMatchWeeklyGameInfo(ReplyCallback<proto::MatchWeeklyGameInfoReq> callback);
    void SendMatchWeeklyStrike(const proto::MatchWeeklyStrikeReq& request,
                               ReplyCallback<proto::MatchWeeklyStrikeReq> callback);
    void SendMatchWeeklyLevelReward(int season, ReplyCallback<proto::MatchWeeklyLevelRewardReq> callback);
    void SendGetMatchWeeklyRank(int season, ReplyCallback<proto::GetMatchWeeklyRankReq> callback);

    void SendConquestCourseStart(int courseId, int hole, ReplyCallback<proto::ConquestCourseStartReq> callback);
    void SendConquestCourseGameInfo(ReplyCallback<proto::ConquestCourseGameInfoReq> callback);
    void SendConquestCourseStrike(const proto::ConquestCourseStrikeReq& request,
                                  ReplyCallback<proto::ConquestCourseStrikeReq> callback);
    void SendConquestCourseReward(int courseId, ReplyCallback<proto::ConquestCourseRewardReq> callback);
    void SendGetConquestCourseRank(ReplyCallback<proto::GetConquestCourseRankReq> callback);
    void SendConquestCourseSpeedup(ReplyCallback<proto::ConquestCourseSpeedupReq> callback);

    void SendMatchBirdieStart(int hole, int ballId, ReplyCallback<proto::MatchBirdieStartReq> callback);
    void SendMatchBirdieInfo(ReplyCallback<proto::MatchBirdieInfoReq> callback);
    void SendMatchBirdieGameInfo(ReplyCallback<proto::MatchBirdieGameInfoReq> callback);
    void SendMatchBirdieStrike(const proto::MatchBirdieStrikeReq& request,
                               ReplyCallback<proto::MatchBirdieStrikeReq> callback);
    void SendGetMatchBirdieRank(int season, ReplyCallback<proto::GetMatchBirdieRankReq> callback);

    void SendMatchGreenStart(ReplyCallback<proto::MatchGreenStartReq> callback);
    void SendMatchGreenInfo(ReplyCallback<proto::MatchGreenInfoReq> callback);
    void SendMatchGreenGameInfo(ReplyCallback<proto::MatchGreenGameInfoReq> callback);
    void SendMatchGreenStrike(const proto::MatchGreenStrikeReq& request,
                              ReplyCallback<proto::MatchGreenStrikeReq> callback);
    void SendMatchGreenReward(int season, ReplyCallback<proto::MatchGreenRewardReq> callback);
    void SendGetMatchGreenRank(int season, ReplyCallback<proto::GetMatchGreenRankReq> callback);

private:
    // Wraps the typed callback in a handler that takes bytes. SocketManager keeps one such handler
    // for each id and doesn't remove it after the reply, so sending the same kind of request again
    // replaces the callback.
    template <class Request>
    void Send(const Request& request, ReplyCallback<Request> callback) {
        // The handler owns the callback and everything that it has captured. All this lives on
        // after the reply, until the same id is registered again or the handlers are cleared.
        auto handler = [callback = std::move(callback)](proto::RetCode code, const std::string& bytes) {
            // Without a callback the bytes aren't even parsed, so a malformed reply raises no
            // exception and the reply isn't logged by Parse.
            if (callback) callback(code, Parse<typename Exchange<Request>::Reply>("回调", code, bytes));
        };
        // The request is serialized before HandleProcess returns, so a temporary is enough. If
        // HandleProcess returns early, without a client or for a quick repeat, the handler is
        // destroyed unused and an earlier one stays registered.
        SocketManager::Instance().HandleProcess(Exchange<Request>::kId, request, std::move(handler));
    }
    // Never returns null: it gives a complete message or throws, so callbacks needn't test the
    // pointer. It parses whatever the code is. Empty bytes give a message with default values,
    // unless its type has required fields.
    template <class T>
    static std::shared_ptr<T> Parse(const char* source, proto::RetCode code, const std::string& bytes) {
        auto message = std::make_shared<T>();
        // Parse is evaluated as an argument of the callback, so after this exception the callback
        // doesn't run. The exception passes through the handler to SocketManager::Dispatch, which
        // calls handlers inside RunAndLogErrors.
        if (!message->ParseFromString(bytes)) throw std::invalid_argument("no " + message->GetTypeName());
        // Logged before the callback runs, so the message stands in the log ahead of what the
        // callback writes. `source` tells replies from pushes.
        LogReceivedMessage(source, code, *message);
        return message;
    }
    // Takes the base class of the messages, so that one ordinary function serves every
    // instantiation of Parse.
    static void LogReceivedMessage(const char* source, proto::RetCode code, const ::Message& message);
};

// Instantiated once, in LGNetworkManager.cpp.
extern template class Singleton<LGNetworkManager>;
