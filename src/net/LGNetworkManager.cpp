/*
 * Builds the league's requests and hands them to Send together with a callback for the reply. The
 * usual path is to create the protobuf request, set its fields from the arguments and move the
 * callback into Send, which takes the request's type from its first argument. The strike and login
 * senders pass on a message that the caller has already filled in, and requests without arguments
 * go out empty. The senders keep no state of their own, so whatever should follow a reply belongs
 * in the callback.
 */
#include "net/LGNetworkManager.h"

#include <proto/proto_achv.pb.h>
#include <proto/proto_battle_pass.pb.h>
#include <proto/proto_common.pb.h>
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>
#include <proto/proto_shop.pb.h>
#include <proto/proto_user.pb.h>

#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "net/LGUpdateDataManager.h"

void LGNetworkManager::LogReceivedMessage(const char* source, proto::RetCode code, const Message& message) {
    // Leaves before the message is formatted, so that large replies cost nothing while logging is
    // off.
    if (!GolfDebug::IsLogEnabled()) return;
    // `source` completes the Chinese phrase "begin handling the server's ...". The message is
    // named by its protobuf descriptor, so new message types need no change here.
    GolfDebug::Log("SocketManager , 开始处理服务器", source, "：MsgId=", message.GetDescriptor()->name(),
                   " , MsgCode=", code, " , Data=", FormatForLog(message));
}

void LGNetworkManager::SendTest(std::function<void()> callback) {
    // The type is spelled out because `{}` gives the template nothing to deduce it from. The
    // wrapper accepts the reply's arguments and drops them, so the callback can't tell success
    // from failure. It is called unchecked and must not be empty.
    Send<proto::TestReq>({}, [callback = std::move(callback)](auto&&...) { callback(); });
}
void LGNetworkManager::SendHeartbeat(std::function<void(const proto::HeartbeatResp& reply)> callback) {
    proto::HeartbeatReq request;
    // Takes the time when the request is built, so the timestamp belongs to this heartbeat and not
    // to an earlier one.
    request.set_timestamp(TimeUtils::NowEx());
    Send<proto::HeartbeatReq>(request, [callback = std::move(callback)](auto, const auto& reply) { callback(*reply); });
}
// Reports three things in one message. There is no callback, so the caller doesn't learn how the
// request went.
void LGNetworkManager::SendHaveRead(std::int64_t vsId, int signReward, int gift) {
    proto::HaveReadReq request;
    request.set_vsid(vsId);
    request.set_signreward(signReward);
    request.set_gift(gift);
    Send<proto::HaveReadReq>(request, nullptr);
}
// The caller fills in the whole login message; nothing is added or checked here.
void LGNetworkManager::SendLogin(const proto::LoginReq& request, ReplyCallback<proto::LoginReq> callback) {
    Send(request, std::move(callback));
}

void LGNetworkManager::SendSetPushToken(const std::string& deviceToken,
                                        ReplyCallback<proto::SetPushTokenReq> callback) {
    proto::SetPushTokenReq request;
    request.set_devicetoken(deviceToken);
    // The request is a local variable that ends with this method, so Send must be done with the
    // reference, or have its own copy, when it returns. The same holds for the other senders that
    // build their request here.
    Send(request, std::move(callback));
}
void LGNetworkManager::SendSetPushReq(bool push, ReplyCallback<proto::SetPushReq> callback) {
    proto::SetPushReq request;
    request.set_push(push);
    Send(request, std::move(callback));
}
// The language goes out as the given string, without mapping or checking, so it must already be in
// the form that the server expects.
void LGNetworkManager::SendSetLanguage(const std::string& language, ReplyCallback<proto::SetLanguageReq> callback) {
    proto::SetLanguageReq request;
    request.set_language(language);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendChangeName(const std::string& name, ReplyCallback<proto::ChangeNameReq> callback) {
    proto::ChangeNameReq request;
    request.set_name(name);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendChangeIcon(const std::string& icon, ReplyCallback<proto::ChangeIconReq> callback) {
    proto::ChangeIconReq request;
    request.set_icon(icon);
    Send(request, std::move(callback));
}
// The country is a number, unlike the name and the icon, which are strings.
void LGNetworkManager::SendChangeCountry(int country, ReplyCallback<proto::ChangeCountryReq> callback) {
    proto::ChangeCountryReq request;
    request.set_country(country);
    Send(request, std::move(callback));
}

// The receipt and the purchase key are both strings, so the compiler doesn't notice if they are
// swapped. Keep the order: receipt, key, gift.
void LGNetworkManager::SendCheckGift(const std::string& receipt, const std::string& purchaseKey, int giftId,
                                     ReplyCallback<proto::CheckGiftReq> callback) {
    proto::CheckGiftReq request;
    request.set_receipt(receipt);
    request.set_purchasekey(purchaseKey);
    request.set_giftid(giftId);
    Send(request, std::move(callback));
}
// Names a shop entry and has no count. SendBuyGoods takes a goods id and a count instead, so the
// ids of the two methods must not be mixed up.
void LGNetworkManager::SendBuyShopGoods(int shopId, ReplyCallback<proto::BuyShopGoodsReq> callback) {
    proto::BuyShopGoodsReq request;
    request.set_shopid(shopId);
    Send(request, std::move(callback));
}
// The amount is expressed by the flag `isTen`, not by a number of boxes.
void LGNetworkManager::SendOpenBox(int boxId, bool isTen, ReplyCallback<proto::OpenBoxReq> callback) {
    proto::OpenBoxReq request;
    request.set_boxid(boxId);
    request.set_isten(isTen);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendBuyGoods(int goodsId, int count, ReplyCallback<proto::BuyGoodsReq> callback) {
    proto::BuyGoodsReq request;
    request.set_goodsid(goodsId);
    request.set_count(count);
    Send(request, std::move(callback));
}

// The request has no fields to set, but the object is still needed: its type tells Send which
// message to send.
void LGNetworkManager::SendOpenDevelop(ReplyCallback<proto::OpenDevelopReq> callback) {
    Send(proto::OpenDevelopReq(), std::move(callback));
}
void LGNetworkManager::SendDevelop(const std::string& command, const std::string& paramStrs,
                                   ReplyCallback<proto::DevelopCommandReq> callback) {
    // Logged before sending, so the command is in the log even if no reply comes.
    GolfDebug::Log("SendDevelop , command = ", command, ", paramStrs = ", paramStrs);
    proto::DevelopCommandReq request;
    request.set_command(command);
    // The parameters travel as one string; they are not split or checked here.
    request.set_paramstrs(paramStrs);
    Send(request, std::move(callback));
}

// Takes the id of an achievement, while SendGetAchvPointReward takes a point id. Both are plain
// ints, so the compiler can't catch a mix-up.
void LGNetworkManager::SendGetAchvReward(int achvId, ReplyCallback<proto::GetAchvRewardReq> callback) {
    proto::GetAchvRewardReq request;
    request.set_achvid(achvId);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendGetAchvPointReward(int pointId, ReplyCallback<proto::GetAchvPointRewardReq> callback) {
    proto::GetAchvPointRewardReq request;
    request.set_pointid(pointId);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendUpgradeClubStar(int clubId, ReplyCallback<proto::UpgradeClubStarReq> callback) {
    proto::UpgradeClubStarReq request;
    request.set_clubid(clubId);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendGetCupRank(ReplyCallback<proto::GetCupRankReq> callback) {
    Send(proto::GetCupRankReq(), std::move(callback));
}
// The two filters have different enum types, so swapping them doesn't compile, unlike the int
// arguments of other senders.
void LGNetworkManager::SendGetStatRank(proto::RankType rankType, proto::RankMatchType matchType,
                                       ReplyCallback<proto::GetStatRankReq> callback) {
    proto::GetStatRankReq request;
    request.set_type(rankType);
    request.set_matchtype(matchType);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendGetQuestReward(int questId, ReplyCallback<proto::GetQuestRewardReq> callback) {
    proto::GetQuestRewardReq request;
    request.set_qid(questId);
    Send(request, std::move(callback));
}
// The level alone names the reward; the request says nothing about which battle pass it belongs
// to.
void LGNetworkManager::SendClaimBattlePassReward(int level, ReplyCallback<proto::ClaimBattlePassRewardReq> callback) {
    proto::ClaimBattlePassRewardReq request;
    request.set_level(level);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendUpgradeBattlePass(ReplyCallback<proto::UpgradeBattlePassReq> callback) {
    Send(proto::UpgradeBattlePassReq(), std::move(callback));
}

void LGNetworkManager::SendMatch1V1Start(int level, ReplyCallback<proto::Match1V1StartReq> callback) {
    proto::Match1V1StartReq request;
    request.set_level(level);
    // Read at the moment of sending and not passed in, so the guide's state must be up to date
    // before this call. SendMatch1V1GameInfo leaves the same choice to its caller.
    request.set_isguide(LGUpdateDataManager::Instance().HasBattleGuide());
    Send(request, std::move(callback));
}
void LGNetworkManager::SendMatch1V1Cancel(ReplyCallback<proto::Match1V1CancelReq> callback) {
    Send(proto::Match1V1CancelReq(), std::move(callback));
}
// `vsId` comes after the callback in the parameter list, but it is set in the request like the
// other argument.
void LGNetworkManager::SendMatch1V1GameInfo(bool isGuide, ReplyCallback<proto::Match1V1GameInfoReq> callback,
                                            std::int64_t vsId) {
    proto::Match1V1GameInfoReq request;
    request.set_isguide(isGuide);
    request.set_vsid(vsId);
    Send(request, std::move(callback));
}
// The caller builds the strike, and it is sent unchanged. The strikes of the other modes work the
// same way, each with its own message type, so a strike can't be sent to the wrong mode by
// accident.
void LGNetworkManager::SendMatch1V1Strike(const proto::Match1V1StrikeReq& request,
                                          ReplyCallback<proto::Match1V1StrikeReq> callback) {
    Send(request, std::move(callback));
}
void LGNetworkManager::SendMatch1V1LevelReward(int matchId, ReplyCallback<proto::Match1V1LevelRewardReq> callback) {
    proto::Match1V1LevelRewardReq request;
    request.set_matchid(matchId);
    Send(request, std::move(callback));
}

// Names no season, in contrast to the weekly reward and rank requests below.
void LGNetworkManager::SendMatchWeeklyStart(ReplyCallback<proto::MatchWeeklyStartReq> callback) {
    Send(proto::MatchWeeklyStartReq(), std::move(callback));
}
void LGNetworkManager::SendMatchWeeklyInfo(ReplyCallback<proto::MatchWeeklyInfoReq> callback) {
    Send(proto::MatchWeeklyInfoReq(), std::move(callback));
}
void LGNetworkManager::SendMatchWeeklyGameInfo(ReplyCallback<proto::MatchWeeklyGameInfoReq> callback) {
    Send(proto::MatchWeeklyGameInfoReq(), std::move(callback));
}
void LGNetworkManager::SendMatchWeeklyStrike(const proto::MatchWeeklyStrikeReq& request,
                                             ReplyCallback<proto::MatchWeeklyStrikeReq> callback) {
    Send(request, std::move(callback));
}
// The caller chooses the season, so the request can name one that differs from the season in the
// current match data.
void LGNetworkManager::SendMatchWeeklyLevelReward(int season,
                                                  ReplyCallback<proto::MatchWeeklyLevelRewardReq> callback) {
    proto::MatchWeeklyLevelRewardReq request;
    request.set_season(season);
    Send(request, std::move(callback));
}
// OpenWeeklyLeaderboard passes the season from its stored match data and keeps that data for the
// reply, so request and rows refer to one season.
void LGNetworkManager::SendGetMatchWeeklyRank(int season, ReplyCallback<proto::GetMatchWeeklyRankReq> callback) {
    proto::GetMatchWeeklyRankReq request;
    request.set_season(season);
    Send(request, std::move(callback));
}

// Course and hole are both ints: the course comes first, and a swapped call would still compile.
void LGNetworkManager::SendConquestCourseStart(int courseId, int hole,
                                               ReplyCallback<proto::ConquestCourseStartReq> callback) {
    proto::ConquestCourseStartReq request;
    request.set_courseid(courseId);
    request.set_hole(hole);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendConquestCourseGameInfo(ReplyCallback<proto::ConquestCourseGameInfoReq> callback) {
    Send(proto::ConquestCourseGameInfoReq(), std::move(callback));
}
void LGNetworkManager::SendConquestCourseStrike(const proto::ConquestCourseStrikeReq& request,
                                                ReplyCallback<proto::ConquestCourseStrikeReq> callback) {
    Send(request, std::move(callback));
}
// Identifies the reward by course, where the weekly and green modes use a season.
void LGNetworkManager::SendConquestCourseReward(int courseId, ReplyCallback<proto::ConquestCourseRewardReq> callback) {
    proto::ConquestCourseRewardReq request;
    request.set_courseid(courseId);
    Send(request, std::move(callback));
}
// Sends neither a course nor a season, unlike the rank requests of the weekly, birdie and green
// modes, which name a season.
void LGNetworkManager::SendGetConquestCourseRank(ReplyCallback<proto::GetConquestCourseRankReq> callback) {
    Send(proto::GetConquestCourseRankReq(), std::move(callback));
}
void LGNetworkManager::SendConquestCourseSpeedup(ReplyCallback<proto::ConquestCourseSpeedupReq> callback) {
    Send(proto::ConquestCourseSpeedupReq(), std::move(callback));
}

// Besides the hole, this start names a ball; the starts of the other modes carry no ball id. Both
// arguments are ints, with the hole first.
void LGNetworkManager::SendMatchBirdieStart(int hole, int ballId, ReplyCallback<proto::MatchBirdieStartReq> callback) {
    proto::MatchBirdieStartReq request;
    request.set_hole(hole);
    request.set_ballid(ballId);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendMatchBirdieInfo(ReplyCallback<proto::MatchBirdieInfoReq> callback) {
    Send(proto::MatchBirdieInfoReq(), std::move(callback));
}
void LGNetworkManager::SendMatchBirdieGameInfo(ReplyCallback<proto::MatchBirdieGameInfoReq> callback) {
    Send(proto::MatchBirdieGameInfoReq(), std::move(callback));
}
void LGNetworkManager::SendMatchBirdieStrike(const proto::MatchBirdieStrikeReq& request,
                                             ReplyCallback<proto::MatchBirdieStrikeReq> callback) {
    Send(request, std::move(callback));
}
// Has the same shape as the weekly rank request, but its own message type, so the callbacks of the
// two can't be exchanged.
void LGNetworkManager::SendGetMatchBirdieRank(int season, ReplyCallback<proto::GetMatchBirdieRankReq> callback) {
    proto::GetMatchBirdieRankReq request;
    request.set_season(season);
    Send(request, std::move(callback));
}

// Carries no arguments, like the weekly start; only the reward and rank requests of this mode name
// a season.
void LGNetworkManager::SendMatchGreenStart(ReplyCallback<proto::MatchGreenStartReq> callback) {
    Send(proto::MatchGreenStartReq(), std::move(callback));
}
void LGNetworkManager::SendMatchGreenInfo(ReplyCallback<proto::MatchGreenInfoReq> callback) {
    Send(proto::MatchGreenInfoReq(), std::move(callback));
}
void LGNetworkManager::SendMatchGreenGameInfo(ReplyCallback<proto::MatchGreenGameInfoReq> callback) {
    Send(proto::MatchGreenGameInfoReq(), std::move(callback));
}
void LGNetworkManager::SendMatchGreenStrike(const proto::MatchGreenStrikeReq& request,
                                            ReplyCallback<proto::MatchGreenStrikeReq> callback) {
    Send(request, std::move(callback));
}
// The season must be the one whose reward is claimed; it is not looked up here.
void LGNetworkManager::SendMatchGreenReward(int season, ReplyCallback<proto::MatchGreenRewardReq> callback) {
    proto::MatchGreenRewardReq request;
    request.set_season(season);
    Send(request, std::move(callback));
}
void LGNetworkManager::SendGetMatchGreenRank(int season, ReplyCallback<proto::GetMatchGreenRankReq> callback) {
    proto::GetMatchGreenRankReq request;
    request.set_season(season);
    Send(request, std::move(callback));
}

// Instantiates the singleton's members for this class in this source file. It stands at the end,
// after the includes that give the full class definition, which the instantiation relies on.
template class Singleton<LGNetworkManager>;
