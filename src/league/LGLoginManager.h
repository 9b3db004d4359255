// The way into the online league and out of it, and which part of the game the player is in.
//
// A login goes through the steps below, a reconnect through the last two. Each has a number: what belongs to an earlier
// one, an answer or a time limit, counts for nothing.
#pragma once

#include "core/ActionEvent.h"
#include "core/IScreenProperties.h"
#include "core/Singleton.h"
#include "protocol/Messages.h"

// The league's tab bar opens on this page.
struct LGNavigationUIProperties : IScreenProperties {
    static constexpr int kLobby = 2;
    int selIndex = kLobby;
};

class LGLoginManager : public Singleton<LGLoginManager> {
public:
    enum class GameScene { Loading, PVE, League };  // PVE is the career

    GameScene nowScene() const { return nowScene_; }
    // Loading screen and career say when the player comes to them; a login that still runs would pull him away.
    void EnterScene(GameScene scene);
    bool isDoingLogin() const { return step_ != Step::None && !reconnecting_; }
    bool isDoingReconnect() const { return reconnecting_; }

    // Signs in, connects, logs in, opens the lobby; one at a time. `jumpPlatformLogin` leaves out the platform's
    // sign-in.
    void DoPlatformLogin(bool jumpPlatformLogin);
    void GoToLoading();  // the player leaves
    void KickPlayerByPlatform();
    void KickPlayerByGameServer();  // another device has taken his place

private:
    friend class Singleton<LGLoginManager>;
    LGLoginManager();

    enum class Step { None, SignIn, Connect, Login };
    void Enter(Step step);
    void DoLoginToGameServer();
    void AfterSocketConnected();
    void SetLoginData(const std::shared_ptr<proto::LoginResp>& resp);
    void AfterLoginSuccess(const std::shared_ptr<proto::LoginResp>& resp);
    void ShowScreens(const std::shared_ptr<proto::LoginResp>& resp);
    static void ResumeGame(const std::shared_ptr<proto::LoginResp>& resp);
    void OnLoginFail(const std::string& message);
    void OnConnectFail();
    void OnSocketOccurError(int errorCode);
    bool MendLine();
    void DoSocketReconnect();
    void OnSocketReconnectError();
    void LeaveLeague();
    void LeaveLeague(const char* tipKey);

    GameScene nowScene_ = GameScene::Loading;
    Step step_ = Step::None;
    bool reconnecting_ = false;
    int mends_ = 0;    // since the last answered login
    int attempt_ = 0;  // grows with every step
    double stepTime_ = 0;
    std::string platform_, accountId_;  // of the last login: a reconnect uses them again
    Listening listening_;
};
