// Logs the player in to the online league, reconnects, and logs out. Also knows which part of the game is open.
//
// A login signs in, connects and logs in (see Step); a reconnect does only the last two. An open connection is used
// again. Each step gets a new number (attempt_), so that replies and timeouts of earlier steps are ignored.
#pragma once

#include "core/ActionEvent.h"
#include "core/IScreenProperties.h"
#include "core/Singleton.h"
#include "protocol/MessageCatalogue.h"

// `selIndex`: the tab on which the league's tab bar opens.
struct LGNavigationUIProperties : IScreenProperties {
    static constexpr int kLobbyTab = 2;
    int selIndex = kLobbyTab;
};

class LGLoginManager : public Singleton<LGLoginManager> {
public:
    enum class GameScene { Loading, PVE, League };  // PVE is the career

    GameScene nowScene() const { return nowScene_; }
    // Called when the loading screen or the career opens. The career ends the connection: a running login would pull
    // the player out of it, and the clock of a hole that they have left would run on.
    void EnterScene(GameScene scene);
    bool isDoingLogin() const { return step_ != Step::None && !isReconnecting_; }
    bool isDoingReconnect() const { return isReconnecting_; }

    // Signs in, connects, logs in and opens the lobby. Ignored while a login is running, unless its sign-in has been
    // waiting for a minute. `jumpPlatformLogin` skips the platform's sign-in.
    void DoPlatformLogin(bool jumpPlatformLogin);
    void GoToLoading();  // the player leaves the league
    void KickPlayerByPlatform();
    void KickPlayerByGameServer();  // another client has logged in with the same account

private:
    friend class Singleton<LGLoginManager>;
    LGLoginManager();

    enum class Step { None, SignIn, Connect, Login };
    void BeginStep(Step step);
    void DoLoginToGameServer();
    void AfterSocketConnected();
    void SetLoginData(const std::shared_ptr<proto::LoginResp>& resp);
    void AfterLoginSuccess(const std::shared_ptr<proto::LoginResp>& resp);
    void ShowLobbyAndResumeGame(const std::shared_ptr<proto::LoginResp>& resp);
    static void ResumeGame(const std::shared_ptr<proto::LoginResp>& resp);
    void OnLoginFail(const std::string& message);
    void OnConnectFail();
    void OnSocketOccurError(int errorCode);
    bool TryReconnect();
    void DoSocketReconnect();
    void OnSocketReconnectError();
    void DisconnectFromLeague();
    void DisconnectFromLeague(const char* tipKey);

    GameScene nowScene_ = GameScene::Loading;
    Step step_ = Step::None;
    bool isReconnecting_ = false;
    int reconnectCount_ = 0;  // reconnects since the last successful login
    int attempt_ = 0;         // number of the current step
    double stepStartTime_ = 0;
    std::string platform_, accountId_;  // from the last login; a reconnect uses them again
    ScopedListeners listeners_;
};
