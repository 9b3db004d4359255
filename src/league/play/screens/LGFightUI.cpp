#include "league/play/screens/LGFightUI.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/play/Commentary.h"
#include "league/screens/GameResults.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr int kHoleGround = static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
constexpr float kCountersHeight = 72;
constexpr std::int64_t kMaxFlightMs = 10'000;  // more remains only when the device's clock is wrong
}  // namespace

std::vector<FightPart*> LGFightUI::Parts() const {
    return {guideBattle, soloHoles, holeBar,   ballGround, bigMap,         miniMap,      greenView,
            shotShow,    shotTalk,  turnClock, enemyShots, extraGamePanel, matchEndShow, shotControls};
}

// ── opening and closing the screen ──

void LGFightUI::OnCreate() {
    for (FightPart* part : GetNode()->GetAllInChildren<FightPart>(true)) {
        part->screen = this;
        part->fight = &state;
    }
    shotShow->landBall = landBall.Get();
}

void LGFightUI::OnPropertiesSet() {
    PrepareBattleTransition();
    debugPanel->SetActive(false);
    OpenHole();
    AudioManager::Instance().PlayBgmMixing(MusicId::NATURE, 0.5f, true);
}

void LGFightUI::PrepareBattleTransition() {
    Tweens::Kill(battleTransitionContent.Get());
    playBattleTransitionOnActive_ = std::exchange(Properties().PlayBattleTransition, false);
    battleTransitionContent->alpha = playBattleTransitionOnActive_ ? 0 : 1;
    battleTransitionContent->interactable = !playBattleTransitionOnActive_;
}

void LGFightUI::AfterActive() {
    if (!std::exchange(playBattleTransitionOnActive_, false)) return;
    Motion::Alpha(battleTransitionContent.Get(), 1, 0.3f).OnComplete([this] {
        battleTransitionContent->interactable = true;
    });
}

void LGFightUI::AddListeners() {
    using Events = ActionManager::LGMatch;
    On(returnBtn, UIUtil::PlayClickAndHidePanel<LGFightUI>);
    On(enterSwitchBtn->onChange, [](bool) {
        BuglyLogManager::LogButtonTrig("LGFightUI", "OnClickEnterSwitchBtn");
        AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
    });
    On(Events::OnNotifyMatch1V1Strike, [this](const auto& notify) { OnNotifyStrike(notify); });
    On(Events::OnNotifyMatch1V1End, [this](const auto&) { CheckPlayEnd(); });
    On(Events::OnNotifyMatchWeeklyStrike, [this](const auto& notify) { OnNotifyStrike(notify); });
    On(Events::OnNotifyMatchBirdieStrike, [this](const auto& notify) { OnNotifyStrike(notify); });
    On(Events::OnNotifyConquestCourseStrike, [this](const auto& notify) { OnNotifyStrike(notify); });
}

void LGFightUI::WhileHiding() {
    Tweens::Kill(battleTransitionContent.Get());
    for (FightPart* part : Parts()) part->OnHiding();
    ClearAll();
    LG::Match().ClearAllCachedData();
    AudioManager::Instance().StopBgmMixing();
    AudioManager::Instance().StopWindSound();
    ActionManager::LGMain::RefreshMainAll.Raise();
}

// Comments on the last stroke and the distances of a play-off fade out while the next stroke is shown, which needs the
// sky. The guide's speech would cover most of the comments, so they wait until it is over.
void LGFightUI::OnLateFrame() {
    constexpr float kFadeSeconds = 0.2f;
    PositionLandPanel();
    const float fading = Clock::DeltaTime() / kFadeSeconds;
    Value<float>& alpha = shotTalk->comments->alpha;
    const bool isHidden = IsPlayingShootAnim() || guideBattle->IsSpeaking();
    alpha = std::clamp(alpha + (isHidden ? -fading : fading), 0.0f, 1.0f);
    Group::Of(extraGamePanel->GetNode())->alpha = alpha.Get();
}

// The land ends just below what is said. The small map is as high.
void LGFightUI::PositionLandPanel() {
    constexpr float kHighestTop = 615, kGap = 14, kSky = LandView::kFarEnd;  // share of the panel
    const float height = playPanel->Height();
    const float top = std::max(kHighestTop, (shotTalk->CommentsBottom() + kGap - kSky * height) / (1 - kSky));
    for (RectTransform* const area : {landPanel.Get(), landBall->Rect()}) area->SetTopRightOffset({0, -top});
    miniMap->FitBelow((height - top) * (1 - kSky));
}

// ── a hole ──

void LGFightUI::ClearAll() {
    resultSequence_.Kill();
    isResultScheduled_ = isPlayingMyExtraTimeEndAnim_ = hasSkippedLanding_ = false;
    state = {};
    waitPanel->GetNode()->SetActive(false);
    enterSwitchBtn->SetSilently(false);
    landBall->Clear();
    for (FightPart* part : Parts()) part->Clear();
}

void LGFightUI::OpenHole() {
    ClearAll();
    state.hole = GetCurrentHole(LG::Match());
    state.mapInfo = GetCurrentMap(LG::Match());
    // The guided first match has no stroke counters, so all below them moves up.
    playPanel->SetTopRightOffset({0, LG::Match().IsSolo() || !LG::HasBattleGuide() ? 0 : kCountersHeight});
    for (FightPart* part : Parts()) part->OnHoleOpened();
    shotTalk->InitTopShotsInfo();
    bigMap->SetMapData();
    bigMap->DrawAllLine();
    bigMap->RefreshBigMapLine();
    miniMap->RefreshMiniMap();
    ballGround->Refresh();
    shotTalk->PlayAllMyMessage();
    EnterNextPlay(true);
}

void LGFightUI::EnterNextPlay(bool isWindowOpen) {
    state.pendingStrike.Clear();
    if (!isWindowOpen) PlayOnceBlueEnd();
    ContinueGame(isWindowOpen);
}

void LGFightUI::PlayOnceBlueEnd() {
    LG::Match().GetMyLastGroundType(true) == kHoleGround ? ShakeHoleFlag() : bigMap->AddBlueBigMapMark();
    shotTalk->RefreshMySpeakerContent();
    shotTalk->PlayOnceMessageAnim("");
    bigMap->RefreshBigMapLine();
    miniMap->RefreshMiniMap();
}

void LGFightUI::ShakeHoleFlag() {
    bigMap->PlayShakeEndFlagAnim([this] { enemyShots->OnFlagShakeEnded(); });
}

void LGFightUI::ContinueGame(bool isWindowOpen) {
    for (FightPart* part : Parts()) {
        if (part->TryContinueGame(isWindowOpen)) return;
    }
    CheckPlayEnd();
    extraGamePanel->CheckExtraGame();
    switch (GetNextMatchStep(LG::Match(), state.extraGame.HasStarted())) {
        case MatchStep::MyTurn: return BeginTurn(isWindowOpen);
        case MatchStep::Wait: return PlayShowWaitPanelAnim();
        case MatchStep::ExtraWait: return extraGamePanel->RefreshExtraWaitPanel();
        case MatchStep::None: return;
    }
}

void LGFightUI::BeginTurn(bool isWindowOpen) {
    if (!state.mapInfo) return;  // no map: the player can only leave
    PlayControlPanelEnterAnim(isWindowOpen, [this] { shotControls->SetDragEnabled(true); });
    turnClock->PlayCountDownAnim();
    shotControls->RestartIdleTime();
}

void LGFightUI::PlayControlPanelEnterAnim(bool isWindowOpen, std::function<void()> onEntered) {
    PlayHideWaitPanelAnim();
    landBall->Clear();
    ballGround->Refresh();
    if (const HoleLand* const land = ballGround->landAhead->Land()) shotShow->TintLongGrass(land->bladeColors[1]);
    shotControls->PlayControlPanelEnterAnim(isWindowOpen, std::move(onEntered));
    state.IsOnGreen() ? greenView->Enter() : miniMap->PlayEnterAnim();
}

void LGFightUI::EndTurn() {
    shotControls->BreakDrag();
    shotControls->SetAfterShootHide();
    miniMap->PlayLeaveAnim();
    greenView->Leave();
    turnClock->Hide();
}

// ── a stroke ──

void LGFightUI::OnShoot(const SentSwing& swing) {
    const ConfPvpClubEnum club = state.CurrentClub();
    const bool isPutt = state.IsOnGreen(), isRollShown = isPutt && !greenView->IsSpeedTooFast();
    state.startGroundType = state.CurrentLie().ground;
    state.startClub = club;
    state.startSwing = swing;
    state.pendingStrike.Begin(LG::Match().VsId());
    GolfDebug::Log("LGFightUI , OnShoot , club = ", static_cast<int>(club), " , strength = ", swing.strength,
                   " , angle = ", swing.angle);
    turnClock->Hide();
    const auto onEnded = [this] {
        greenView->Leave();
        HandleNextAction(state.pendingStrike.OnAnimationEnded());
    };
    if (isRollShown) {
        shotShow->PlayShootAnim([this](std::function<void()> onRolled) { greenView->Roll(std::move(onRolled)); },
                                onEnded);
    } else {
        greenView->Leave();
        shotShow->PlayShootAnim(onEnded);
    }
    shotControls->SetAfterShootHide();
    miniMap->PlayLeaveAnim();
    for (FightPart* part : Parts()) part->BeforeStrike(club);
    if (LG::Match().IsAllEnd()) return;
    SendStrike(club, swing);
    if (!isPutt) shotShow->PlaySpeakerSoundOnShoot(swing.strength);
}

template <class Resp>
auto LGFightUI::OnGetShootBack(std::shared_ptr<Resp> CurrentMatch::* replyMember) {
    return [this, replyMember](proto::RetCode code, const std::shared_ptr<Resp>& reply) {
        const PendingStrike::NextAction next = state.pendingStrike.OnReply(LG::Match(), replyMember, code, reply);
        holeBar->RefreshWeeklyShots();
        HandleNextAction(next);
    };
}

void LGFightUI::SendStrike(ConfPvpClubEnum club, const SentSwing& swing) {
    const LGMatchManager& match = LG::Match();
    const std::int64_t vsId = match.VsId();
    const bool shouldHoleOut = enterSwitchBtn->on;
    constexpr int kBall = ConfPvpConst::NORMAL_BALL_ID;
    if (match.IsConquestCourse()) {
        LG::Network().SendConquestCourseStrike(
            MakeStrikeRequest<proto::ConquestCourseStrikeReq>(vsId, club, kBall, swing, shouldHoleOut),
            {this, OnGetShootBack(&CurrentMatch::conquestCourseStrikeResp)});
    } else if (match.IsBirdie()) {
        const int ball = match.matchBirdieGameInfoData->ballid();
        LG::Network().SendMatchBirdieStrike(
            MakeStrikeRequest<proto::MatchBirdieStrikeReq>(vsId, club, ball, swing, shouldHoleOut),
            {this, OnGetShootBack(&CurrentMatch::matchBirdieStrikeResp)});
    } else if (match.IsWeekly()) {
        LG::Network().SendMatchWeeklyStrike(
            MakeStrikeRequest<proto::MatchWeeklyStrikeReq>(vsId, club, kBall, swing, shouldHoleOut),
            {this, OnGetShootBack(&CurrentMatch::matchWeeklyStrikeResp)});
    } else {
        auto request = MakeStrikeRequest<proto::Match1V1StrikeReq>(vsId, club, kBall, swing, shouldHoleOut);
        if (guideBattle->IsRunning()) request.set_guidestrokecount(LG::Match().MyReportData()->strikes_size() + 1);
        LG::Network().SendMatch1V1Strike(request, {this, OnGetShootBack(&CurrentMatch::match1V1StrikeResp)});
    }
}

void LGFightUI::HandleNextAction(PendingStrike::NextAction next) {
    if (next == PendingStrike::NextAction::Land) return ShowLandingAndFlightData();
    if (next == PendingStrike::NextAction::Wait || isPlayingMyExtraTimeEndAnim_) return;
    shotShow->Clear();  // the server refused the stroke: the turn goes on, without extra time
    landBall->Clear();
    greenView->Leave();
    state.extraGame.HasStarted() ? BeginTurn(false) : ContinueGame(false);
}

void LGFightUI::ShowLandingAndFlightData() {
    const proto::ReportData* const report = LG::Match().MyReportData();
    if (!report) return;  // a new login is running and will open the hole again
    const Lie start = GetPreviousLie(*state.mapInfo, report->strikes(), state.extraGame.HasStarted());
    const bool isFormGreen = start.ground == ConfPvpGroundTypeEnum::GREEN;
    if (!isFormGreen) shotShow->PlayDataChangeAnim();
    ShowBallLanding(isFormGreen);
}

void LGFightUI::ShowBallLanding(bool isFormGreen) {
    bigMap->PlayDrawLineAnim();
    miniMap->SetLocked(false);
    miniMap->Aim(0);
    if (const auto place = landBall->ComeDown(state)) ballGround->TurnTo(*place);
    shotShow->PlayLandAnim(isFormGreen, [this] { OnLanded(); }, [this] { WalkToBall(); });
}

// Shows where the next stroke begins. Until then, the map would cover balls that roll at the land's right side.
void LGFightUI::WalkToBall() {
    constexpr float kSeconds = 0.45f;
    shotTalk->RefreshTarget();
    if (state.extraGame.HasStarted()) return;
    const Vec2 flag{0, LandView::kHole * landPanel->Height()};
    ballGround->WalkToBall(landBall->Now().value_or(LandBall::Moment{flag}).ground, kSeconds);
    landBall->FadeOut(kSeconds);
    if (state.IsOnGreen() || LG::Match().IsMyEnd()) return;
    // The map never shows the green, and players have already seen such a putt leave it.
    miniMap->RefreshMiniMap(state.startGroundType == ConfPvpGroundTypeEnum::GREEN ? 0 : kSeconds);
    miniMap->PlayEnterAnim();
}

void LGFightUI::OnLanded() {
    // Adds the mark and the comment of the stroke whose landing was skipped.
    if (hasSkippedLanding_ && LG::Match().HasCurrentGame()) return OpenHole();
    isPlayingMyExtraTimeEndAnim_ = false;
    extraGamePanel->RevealMyExtraYard(true);
    shotTalk->RefreshMyTopShotCount(true);
    EnterNextPlay(false);
}

// ── pushes from the server ──

// Handles only the player's own strokes; EnemyShots shows the opponent's. LGMatchManager has already stored them.
template <class Notify>
void LGFightUI::OnNotifyStrike(const Notify& notify) {
    const proto::Role* const me = LG::Match().MyRole();
    if (me && notify.vsid() == LG::Match().VsId() && notify.uid() == me->uid()) OnTimeOutStrike(notify.strike());
}

// This handles only strokes that the server has made or counted for the player after a timeout. The player's other
// strokes come with the replies to their requests.
void LGFightUI::OnTimeOutStrike(const proto::StrikeData& strike) {
    const bool isAuto = strike.error() == proto::StrikeData::TIMEOUT_AUTO;
    if (!isAuto && strike.error() != proto::StrikeData::TIMEOUT) return;
    holeBar->RefreshWeeklyShots();
    if (isAuto) return PlayMyExtraTimeEndAnim();
    UIUtil::ShowTip(UIUtil::Local("cs_lg_fight_time_limit_pop_tip"));
    // The last ball is still in flight here only because the game was minimized. Show where it lies now.
    if (IsPlayingShootAnim() && state.pendingStrike.IsResultKnown()) return OpenHole();
    if (!IsPlayingShootAnim()) turnClock->PlayCountDownAnim();
    shotTalk->RefreshMySpeakerContent();
    shotTalk->PlayOnceMessageAnim(UIUtil::Local("cs_lg_fight_time_limit_text_tip"));
    shotTalk->RefreshMyTopShotCount(true);
    shotTalk->RefreshTarget();
}

// The server has struck for the player. This is shown as a stroke from the tee, wherever the ball lay.
void LGFightUI::PlayMyExtraTimeEndAnim() {
    if (!state.mapInfo) return;
    UIUtil::ShowTip(UIUtil::Local("cs_lg_fight_ui_time_out_auto_strike_tip"));
    const bool isPlayoff = state.extraGame.HasStarted();
    // The play-off began while the game was minimized. The screen shows that first, with the distance of this stroke.
    if (!isPlayoff && HoleReport::PlayoffStroke(*LG::Match().MyReportData())) return OpenHole();
    hasSkippedLanding_ |= std::exchange(isPlayingMyExtraTimeEndAnim_, true);
    state.pendingStrike.Clear();
    EndTurn();
    state.startGroundType = ConfPvpGroundTypeEnum::TEE_BOX;
    state.startClub =
        GetBestClub(*state.mapInfo, GetPreviousLie(*state.mapInfo, MyStrikesOnCurrentHole(), isPlayoff), isPlayoff);
    ballGround->ShowStartOfLatestStroke();  // players may just have come back to a play-off, before their turn is shown
    shotShow->PlayShootAnim([this] {
        shotShow->PlayDataChangeAnim();
        ShowBallLanding(false);
    });
}

// ── the end of a head-to-head match ──

void LGFightUI::CheckPlayEnd() {
    extraGamePanel->TryRevealEnemyExtraYard();
    if (isResultScheduled_ || guideBattle->IsRunning() || IsPlayingShootAnim() ||
        !state.extraGame.CanShowResult(LG::Match()))
        return;
    isResultScheduled_ = true;
    EndTurn();
    const auto& end = *LG::Match().notifyMatch1V1End;
    const proto::ReportData* const enemyReport = LG::Match().EnemyReportData();
    const bool hasWon = LG::MyUid() == end.winner();
    const std::string tip =
        GetMatchEndTip(state.mapInfo.value_or(MapInfo()), hasWon,
                       state.extraGame.HasStarted() && enemyReport ? HoleReport::PlayoffStroke(*enemyReport) : nullptr);
    // The result waits for the opponent's last ball, which may still be in flight.
    const std::int64_t remainingFlightMs = enemyReport && !enemyReport->strikes().empty()
                                               ? LG::Match().match1V1GameInfoData->starttime() +
                                                     enemyReport->strikes().rbegin()->ee() - LG::Time().ServerTimeEx()
                                               : 0;
    resultSequence_ = Tweens::NewSequence(this);
    resultSequence_
        .AppendInterval(static_cast<float>(std::clamp<std::int64_t>(remainingFlightMs, 0, kMaxFlightMs)) / 1000)
        .AppendCallback([this, hasWon] {
            PlayHideWaitPanelAnim();
            landBall->FadeOut(0.2f);  // it would lie over the next picture
            matchEndShow->Play(hasWon);
        })
        .AppendInterval(2)
        .AppendCallback([tip] { UIUtil::ShowTip(tip); })
        .AppendInterval(1.5f)
        .AppendCallback(ShowGameResult);
}

// ── waiting ──

void LGFightUI::PlayShowWaitPanelAnim() {
    shotShow->PlayWaitAnim();
    Tweens::Kill(waitPanel.Get());
    waitPanel->GetNode()->SetActive(true);
    Motion::Alpha(waitPanel.Get(), 1, 0.2f);
}

void LGFightUI::PlayHideWaitPanelAnim() {
    if (!IsPlayingShootAnim()) shotShow->HideClipPlayer();  // otherwise it shows the player's stroke
    Tweens::Kill(waitPanel.Get());
    Motion::Alpha(waitPanel.Get(), 0, 0.2f).OnComplete([this] { waitPanel->GetNode()->SetActive(false); });
}
