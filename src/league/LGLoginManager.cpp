/*
 * Runs the login as a chain of steps driven by events: the sign-in supplies an account id, the
 * socket connects, and the reply to the login request fills the caches and opens the lobby.
 * BeginStep raises attempt_ on each change, and callbacks that captured an older number do
 * nothing. Failures meet in OnLoginFail and OnConnectFail: a first login goes back to idle with a
 * tip, while a failed reconnect leaves the league. A connection that breaks in the league is
 * restored with the stored account, without a new sign-in.
 */
#include "league/LGLoginManager.h"

#include <proto/proto_user.pb.h>

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/AudioManager.h"
#include "core/FibraUtil.h"
#include "core/GolfDebug.h"
#include "core/IScreens.h"
#include "core/LocaleSaveUtil.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPeopleEnums.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "league/ConnectionCheck.h"
#include "league/GameScreens.h"
#include "league/LG.h"
#include "league/LGBattlePassManager.h"
#include "league/Pushes.h"
#include "league/SocketHeartBeat.h"
#include "net/LeagueSnapshots.h"
#include "services/BuglyLogManager.h"
#include "services/GooglePlayGamesManager.h"
#include "services/Installation.h"
#include "services/ReportLogManager.h"
#include "services/Settings.h"
#include "shop/PurchaseManager.h"

namespace {
constexpr float kStepTimeoutSeconds = 60;  // a login step that takes longer has failed
constexpr int kMaxReconnects = 3;          // the most reconnects in a row without a successful login

std::string LoginText(const std::string& key) { return i18nManager::i18n("cs_lg_login_manager_" + key); }
void ShowLoginMask(bool waitNetwork, const char* key) {
    TheAppCallbacks().OpenNetworkMaskUI(waitNetwork, kStepTimeoutSeconds, LoginText(key));
}
void LogForCrashReport(const std::string& text) { BuglyLogManager::LogOther(text); }
bool IsNetworkReachable() { return Device::Info().reachability != NetworkReachability::None; }

// Clears what is cached about the player, because the login sends it anew. Add a line here for each new cache of such
// data.
void ClearPlayerCaches() {
    LG::Data().ClearAllCacheData();
    LG::Match().ClearAllCachedData();
    LG::Match().ClearGreenMatchData();
    LGBattlePassManager::Instance().ResetRequests();
}

void HideIfShown(const char* screen) {
    if (TheScreens().IsPanelShow(screen)) TheScreens().HidePanel(screen);
}
void ShowLoadingScreen() {
    TheAppCallbacks().CloseNetworkMaskUI();
    TheScreens().CloseAll();
    TheScreens().ShowPanel("LoadingUI");
}
}  // namespace

LGLoginManager::LGLoginManager() {
    ConnectionCheck::Instance();
    using Login = ActionManager::Login;
    using Socket = ActionManager::Socket;
    listeners_.Add(Login::OnPlatformLoginFail, [this] {
        if (step_ == Step::SignIn) ActionManager::LGLogin::OnLoginFail.Raise(LoginText("do_platform_login_fail"));
    });
    listeners_.Add(Login::OnPlatformLoginSuccess, [this] {
        // A sign-in that succeeds when no login waits for it must not start one.
        if (step_ != Step::SignIn) return;
        LogForCrashReport("PlatformLoginSuccess");
        // The saved flag makes this report go out only at the first successful sign-in.
        if (!LocaleSaveUtil::LoadBool("pvp_register")) {
            LocaleSaveUtil::SaveBool("pvp_register");
            ReportLogManager::LogPvpReg();
        }
        platform_ = "Google";
        accountId_ = GooglePlayGamesManager::Instance().PlayerId();
        // A blank id counts as a failed sign-in. The step is still SignIn here, so the listener
        // above passes the failure on.
        if (IsBlank(accountId_)) return ActionManager::Login::OnPlatformLoginFail.Raise();
        DoLoginToGameServer();
    });
    listeners_.Add(Login::OnPlatformLogOut, this, &LGLoginManager::KickPlayerByPlatform);
    listeners_.Add(ActionManager::LGLogin::OnLoginFail, this, &LGLoginManager::OnLoginFail);
    listeners_.Add(Socket::OnConnectSuccess, [this] {
        LogForCrashReport("OnConnectSuccess");
        // A connection that comes up after its step has ended is not used to log in.
        if (step_ == Step::Connect) AfterSocketConnected();
    });
    listeners_.Add(Socket::OnConnectFail, this, &LGLoginManager::OnConnectFail);
    listeners_.Add(Socket::OnOccurError, this, &LGLoginManager::OnSocketOccurError);
}

void LGLoginManager::EnterScene(GameScene scene) {
    if (scene == GameScene::PVE) DisconnectFromLeague();
    // TryReconnect works only in the League scene, so a connection that breaks in the career or on
    // the loading screen stays closed.
    nowScene_ = scene;
}

// Starts a step and its timeout. The sign-in has none: the player may take their time in its dialog.
void LGLoginManager::BeginStep(Step step) {
    step_ = step;
    stepStartTime_ = Clock::UnscaledTime();
    // Raised before the return below, so that going idle or signing in also cancels the replies
    // and timeouts of the previous step.
    const int attempt = ++attempt_;
    if (step == Step::None || step == Step::SignIn) return;
    // The timer is never stopped; when it fires, it compares its number with the current one.
    Later::After(
        kStepTimeoutSeconds,
        [this, attempt] {
            if (attempt != attempt_) return;
            LG::Socket().ClearLoginSocket();
            // Only a reconnect that was waiting for its login reply can get another try here. A
            // first login, or a reconnect that could not connect, fails.
            if (!TryReconnect()) OnConnectFail();
        },
        true);
}

void LGLoginManager::DoPlatformLogin(bool jumpPlatformLogin) {
    ShowLoginMask(false, "do_platform_login_mask_tip");
    // As the sign-in has no timeout, a dialog that never answers would otherwise block every later
    // login. A second press after 59 seconds is ignored; after 60 it starts a new sign-in.
    const bool isSignInStale = step_ == Step::SignIn && Clock::UnscaledTime() - stepStartTime_ >= kStepTimeoutSeconds;
    if (isDoingLogin() && !isSignInStale) {
        GolfDebug::Log("LGLoginManager , DoPlatformLogin , isDoingLogin == true , return");
        return;
    }
    BeginStep(Step::SignIn);
    if (!jumpPlatformLogin) return GooglePlayGamesManager::Instance().Login();
    platform_ = "GoogleDebug";
    // Without the platform's sign-in, the id of this installation serves as the account.
    accountId_ = Installation::Id();
    DoLoginToGameServer();
}

void LGLoginManager::DoLoginToGameServer() {
    if (!IsNetworkReachable())
        return ActionManager::LGLogin::OnLoginFail.Raise(i18nManager::i18n("cs_network_reachability_not_reachable"));
    ShowLoginMask(false, "connect_login_socket_mask_tip");
    // An open connection raises no connect event, so the next step is started directly.
    if (LG::Socket().IsLoginSocketConnected()) return AfterSocketConnected();
    // The step is set before connecting, because the listeners for the result look at it.
    BeginStep(Step::Connect);
    LG::Socket().ConnectLoginSocket();
}

void LGLoginManager::AfterSocketConnected() {
    // During a reconnect the mask of DoSocketReconnect stays up.
    if (!isReconnecting_) ShowLoginMask(false, "send_login_mask_tip");
    // Must come before SendLogin, whose callback captures the number of this step.
    BeginStep(Step::Login);
    const DeviceInfo& device = Device::Info();
    proto::LoginReq request;
    request.set_platform(platform_);
    request.set_accountid(ScrambleAccountId(accountId_, TheSettings().accountKey));
    request.set_version(device.version);
    request.set_model(device.model);
    request.set_os(device.system);
    request.set_devicetoken("");
    request.set_language(i18nManager::GetLanguageType());
    request.set_uuid(Installation::Id());
    request.set_country(static_cast<int>(ConfCountryEnum::US));

    // Cleared before the request is sent, because the reply fills the same caches; clearing them
    // later would lose the new data.
    ClearPlayerCaches();
    RegisterNotifications();
    LG::Network().SendLogin(request, [this, attempt = attempt_](proto::RetCode code, const auto& resp) {
        // The step has timed out or the player has left, so this reply must not open the lobby.
        if (attempt != attempt_) return;
        if (code != proto::SUCCESS) {
            GolfDebug::LogWarning("LGLoginManager , AfterServerLogin , retCode != RetCode.Success , retCode = ",
                                  proto::RetCode_Name(code));
            // Reaches OnLoginFail through the event. In a reconnect that means leaving the league
            // with the reconnect's own tip instead of this text.
            return ActionManager::LGLogin::OnLoginFail.Raise(LoginText("send_login_not_success_mask_tip"));
        }
        // The data goes in before the screens open, since ResumeGame already reads the match data.
        SetLoginData(resp);
        AfterLoginSuccess(resp);
        PurchaseManager::OnLeagueLogin();
        ReportLogManager::LogPvpLogin();
        LeagueSnapshots::LogLeagueLoginInfo(*resp);
    });
}

void LGLoginManager::SetLoginData(const std::shared_ptr<proto::LoginResp>& resp) {
    using proto::LoginResp;
    LG::Time().SetServerTime(resp->timestamp());
    LG::Data().DoRefreshUpdateData(resp->updatedata());
    LG::Data().DoRefreshUpdateListData(resp->updatelistdata());
    LGMatchManager& match = LG::Match();
    match.SetPlayer(resp->updatedata().role().uid());
    match.SignRewardDay = resp->signreward();
    // When the reply has nothing here, the earlier lostData is kept.
    if (resp->lost()) match.lostData = resp->lost();
    match.matchWeeklyInfoData = PartOf(resp, &LoginResp::has_matchweekly, &LoginResp::mutable_matchweekly);
    match.SetGreenLoginData(PartOf(resp, &LoginResp::has_matchgreen, &LoginResp::mutable_matchgreen));
}

void LGLoginManager::AfterLoginSuccess(const std::shared_ptr<proto::LoginResp>& resp) {
    LogForCrashReport("AfterLoginSuccess");
    TheAppCallbacks().CloseNetworkMaskUI();
    nowScene_ = GameScene::League;
    // An error while the screens open is logged and gives false, so the login is still brought to
    // an end below.
    const bool isLobbyShown =
        RunAndLogErrors("LGLoginManager , AfterLoginSuccess , show panel error", [&] { ShowLobbyAndResumeGame(resp); });
    // Also disarms the timeout of the login step, which would otherwise strike a minute later.
    BeginStep(Step::None);
    // Reset only after ShowLobbyAndResumeGame, which needs it to decide whether the open screens
    // stay. The old value is kept for the event below.
    const bool wasReconnecting = std::exchange(isReconnecting_, false);
    // The next break of the connection gets the full number of tries again.
    reconnectCount_ = 0;
    // The heartbeat isn't started then. The connection stays open, and the next login can use it
    // again.
    if (!isLobbyShown) return ShowLoadingScreen();
    SocketHeartBeat::Instance().StartHeartBeat();
    if (wasReconnecting) {
        LogForCrashReport("ReconnectSuccess");
        ActionManager::Login::OnReconnectSuccess.Raise();
    }
    AudioManager::Instance().PlayBgm(MusicId::MAIN_BGM, true);
}

void LGLoginManager::ShowLobbyAndResumeGame(const std::shared_ptr<proto::LoginResp>& resp) {
    if (!isReconnecting_) {  // a reconnect keeps the open screens
        TheScreens().CloseAll();
        TheScreens().ShowPanel("LGNavigationUI", std::make_shared<LGNavigationUIProperties>());
    }
    const bool isSearching = TheScreens().IsPanelShow("LGFindMatchUI");
    if (resp->match1v1level() < 1) {
        if (isSearching) TheScreens().HidePanel("LGFindMatchUI");  // the search for an opponent has ended meanwhile
    } else if (isSearching) {
        // The search screen is already open, so it is told to refresh instead of being opened
        // again.
        ActionManager::LGMatch::OnRefreshBattleData.Raise();
    } else {
        TheScreens().ShowPanel("LGFindMatchUI");
    }
    // Closed before ResumeGame, which opens the green challenge again if its game is still
    // running.
    HideIfShown("LGGreenChallengeUI");
    ResumeGame(resp);
    LG::Match().SetUnfinishedGames(*resp);
}

// Resumes at most one game, even if several are unfinished.
void LGLoginManager::ResumeGame(const std::shared_ptr<proto::LoginResp>& resp) {
    using proto::LoginResp;
    LGMatchManager& match = LG::Match();
    // A green game goes before all others and leaves the shot screen as it is.
    if (match.matchGreenGameInfoData) return GameScreens::OpenGreenChallenge();
    // Returns true as soon as the game exists, even if its result has been seen and no screen
    // opens. This ends the chain below, so a later game isn't resumed in its place.
    const auto resume = [&](const auto& game) {
        if (!game) return false;
        if (!match.HasSeenResult(game->vsid())) {
            GameScreens::OpenShotScreen(game);
        } else if (TheScreens().IsPanelShow("LGFightUI")) {
            match.SetCurrentGame(game);  // the shot screen is still open below the result
        }
        return true;
    };
    // The order is the priority: with both a weekly game and a 1v1 game unfinished, only the
    // weekly one is resumed.
    if (resume(PartOf(resp, &LoginResp::has_conquestcoursegame, &LoginResp::mutable_conquestcoursegame)) ||
        resume(PartOf(resp, &LoginResp::has_matchbirdie, &LoginResp::mutable_matchbirdie)) ||
        resume(PartOf(resp, &LoginResp::has_matchweeklygame, &LoginResp::mutable_matchweeklygame)) ||
        resume(PartOf(resp, &LoginResp::has_match1v1, &LoginResp::mutable_match1v1)))
        return;
    // No game is left, so a shot screen that stayed open through a reconnect has nothing more to
    // show.
    GameScreens::CloseShotScreen();
}

// ── errors ──

void LGLoginManager::OnLoginFail(const std::string& message) {
    LogForCrashReport("OnLoginFail");
    // The message is dropped here, because leaving the league shows a tip of its own.
    if (isReconnecting_) return OnSocketReconnectError();
    BeginStep(Step::None);
    TheAppCallbacks().CloseNetworkMaskUI();
    if (!IsBlank(message)) TheAppCallbacks().ShowTip(message);
}

void LGLoginManager::OnConnectFail() {
    LogForCrashReport("OnConnectFail");
    if (isReconnecting_) return OnSocketReconnectError();
    // Raises the event instead of calling OnLoginFail, so that other listeners hear of the failure
    // too. When idle, there is no login to fail.
    if (isDoingLogin()) ActionManager::LGLogin::OnLoginFail.Raise(LoginText("on_connect_fail"));
}

void LGLoginManager::OnSocketOccurError(int errorCode) {
    LogForCrashReport("OnConnectFail" + std::to_string(errorCode));
    SocketHeartBeat::Instance().StopHeartBeat();
    // An error during the sign-in is ignored, since that step doesn't use the socket. If a
    // reconnect can't be tried again, OnConnectFail leaves the league.
    if (!TryReconnect() && (isReconnecting_ || step_ == Step::Connect || step_ == Step::Login)) OnConnectFail();
}

// Reconnects after the connection has broken. Returns false when the player was not logged in to the league, when the
// reconnect itself could not connect, or after kMaxReconnects tries.
bool LGLoginManager::TryReconnect() {
    // When idle, a break starts a reconnect unless one is already scheduled for the next frame.
    // Within a reconnect, only a break in the login step counts, because by then the connection
    // had been made.
    const bool canReconnect = step_ == Step::None ? !isReconnecting_ : isReconnecting_ && step_ == Step::Login;
    // The count is 0, 1 and 2 at the three tries that are allowed; a fourth break in a row is
    // refused.
    if (nowScene_ != GameScene::League || !canReconnect || reconnectCount_ == kMaxReconnects) return false;
    ++reconnectCount_;
    isReconnecting_ = true;
    // Raises attempt_ before the callback captures it. The old timeout is disarmed, and leaving
    // the league before the next frame cancels the reconnect.
    BeginStep(Step::None);
    FibraUtil::RunNextFrame([this, attempt = attempt_] {
        if (attempt != attempt_) return;
        IsNetworkReachable() ? DoSocketReconnect() : OnSocketReconnectError();
    });
    return true;
}

void LGLoginManager::DoSocketReconnect() {
    LogForCrashReport("SocketReconnect");
    ShowLoginMask(true, "do_socket_reconnect_mask_tip");
    // From here a reconnect follows the path of a login: the connect event leads to
    // AfterSocketConnected.
    BeginStep(Step::Connect);
    LG::Socket().ConnectLoginSocket();
}

void LGLoginManager::OnSocketReconnectError() {
    LogForCrashReport("ReconnectError");
    DisconnectFromLeague("on_socket_reconnect_error_tip");
}

// ── leaving the league ──

void LGLoginManager::DisconnectFromLeague() {
    // Comes first, so that a reply, a timeout or a scheduled reconnect that is still to come does
    // nothing.
    BeginStep(Step::None);
    isReconnecting_ = false;
    reconnectCount_ = 0;
    SocketHeartBeat::Instance().StopHeartBeat();
    ConnectionCheck::Instance().EndTest();  // otherwise it would report that the next connection is broken
    LG::Socket().ClearLoginSocket();
    TheAppCallbacks().CloseNetworkMaskUI();
}

void LGLoginManager::DisconnectFromLeague(const char* tipKey) {
    // The connection is closed in the career too; only the screens and the tip are left out there.
    DisconnectFromLeague();
    if (nowScene_ == GameScene::PVE) return;  // stay in the career, whose thread may be saving
    ShowLoadingScreen();
    TheAppCallbacks().ShowTip(LoginText(tipKey));
}

void LGLoginManager::GoToLoading() {
    DisconnectFromLeague();
    ShowLoadingScreen();
}

void LGLoginManager::KickPlayerByPlatform() {
    LogForCrashReport("KickByPlatform");
    AudioManager::Instance().PlaySound(SoundId::NORMAL_BTN_CLICK);
    DisconnectFromLeague("kick_player_by_platform_tip");
}

void LGLoginManager::KickPlayerByGameServer() {
    LogForCrashReport("KickByServer");
    AudioManager::Instance().PlaySound(SoundId::NORMAL_BTN_CLICK);
    DisconnectFromLeague("kick_player_by_game_server");
}
