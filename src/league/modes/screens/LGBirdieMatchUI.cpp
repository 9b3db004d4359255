/*
 * Shows the current birdie stage with its conditions, balls, tries and countdowns, and starts a
 * try. Everything is derived from the shared season data and the player's record of that season;
 * the screen itself keeps just the selected stage, the selected ball and whether a start is under
 * way. The stage has to be selected before the ball, since the recommended ball depends on it, and
 * both before the refresh methods run. Server updates lead back into RefreshAfterBattle, and a
 * timer renews the countdowns each second.
 */
#include "league/modes/screens/LGBirdieMatchUI.h"

#include <proto/proto_match_birdie.pb.h>

#include <algorithm>
#include <map>

#include "core/ActionManager.h"
#include "core/Text.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/modes/screens/BirdieStages.h"
#include "league/screens/CloseWhenSeasonEnds.h"
#include "league/screens/HoleFacts.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/UnfinishedHole.h"
#include "ui/common/IconUtil.h"

class LGShopUI;
class SecondaryConfirmUI;
using BirdieInfo = proto::MatchBirdieInfoData;

namespace {
constexpr const char* kBirdieScreen = "LGBirdieMatchUI";
// Passing stage 5 completes the challenge. Stages 4 and 5 show the extra friction of sand and long
// grass.
constexpr int kFinalStage = 5, kFirstRoughStage = 4;
// The start of the next contest is taken as one week after the start of this one.
constexpr std::int64_t kWeekMilliseconds = 7 * 86'400'000;

// May be null before any season data has arrived, and a reply can replace it, so callers ask again
// instead of keeping the pointer.
const std::shared_ptr<BirdieInfo>& Season() { return LG::Match().matchBirdieInfoData; }

const proto::RoleMatchBirdie& PlayersRecord() {
    // Stands in when there is no season or no record: no stages passed, no waiting time and no
    // tries. It is static because a reference to it is returned.
    static const proto::RoleMatchBirdie emptyRecord;
    if (!Season()) return emptyRecord;
    const auto& records = LG::Data().UpdateListData().rolematchbirdie();
    const auto found =
        std::ranges::find_if(records, [](const auto& record) { return record.season() == Season()->season(); });
    return found == records.end() ? emptyRecord : *found;
}

bool IsFinished() { return PlayersRecord().finishhole() >= kFinalStage; }
std::int64_t CooldownMilliseconds() {
    std::int64_t nextTry = PlayersRecord().nextchallengetime();
    // This contest will be over by then: the next try is the first in the next one.
    if (Season() && nextTry >= Season()->endtime()) nextTry = Season()->starttime() + kWeekMilliseconds;
    // A time in the past, or 0 in an empty record, means that the player may try now.
    return std::max<std::int64_t>(0, nextTry - LG::Time().ServerTimeEx());
}

// Percent by ground type, for display: whole numbers only, and invalid parts are ignored. The shot screen also reads
// fractions and logs errors.
std::map<int, int> ParseGroundFrictionBonus(const std::string& text) {
    // "1:30|2:x|3" gives just 30 for ground 1, as the other parts don't parse. If a ground appears
    // twice, the last value wins.
    std::map<int, int> bonuses;
    for (const std::string& part : Split(text, "|")) {
        const auto pieces = Split(part, ":");
        int ground = 0, percent = 0;
        if (pieces.size() == 2 && TryParse(pieces[0], ground) && TryParse(pieces[1], percent))
            bonuses[ground] = percent;
    }
    return bonuses;
}
}  // namespace

void BirdiePunishment::SetData(int percent, bool isUnlocked) {
    unlockPanel->SetActive(isUnlocked);
    lockPanel->SetActive(!isUnlocked);
    // The P0 format multiplies by 100, so 30 is passed as 0.3 to appear as 30 percent.
    if (isUnlocked) numText->text = Utility::SafeFormat("+{0:P0}", percent / 100.0);
}

// ── opening ──

void LGBirdieMatchUI::OnPropertiesSet() {
    // After a successful start the flag stays set, so without this the start button would do
    // nothing when the screen is opened again.
    isStartingFight_ = false;
    SelectLatestStage();
    SelectDefaultBall();
    RefreshUI();
}

void LGBirdieMatchUI::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog(kBirdieScreen, "OnClickCloseBtn");
        UIController::Instance().HidePanel(kBirdieScreen);
    });
    On(startBtn, [this] { OnClickStartBtn(); });
    On(coolDownBtn, [] {
        PlayClickAndLog(kBirdieScreen, "OnClickCoolDownBtn");
        UIUtil::ShowTip(UIUtil::Local("cs_birdie_match_ui_start_challenge_cooldown_tip"));
    });
    On(finishAllBtn, [] {
        PlayClickAndLog(kBirdieScreen, "OnClickFinishAllBtn");
        UIUtil::ShowTip(UIUtil::Local("cs_birdie_match_ui_finish_all_challenges_completed_tip"));
    });
    // Buttons depend on the time as well: when the wait runs out, the start button replaces the
    // countdown within about a second.
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshTimes(); });
    On(ActionManager::Update::OnUpdate, CloseWhenSeasonEnds(Season(), kBirdieScreen));
    On(ActionManager::UpdateData::RefreshRoleMatchBirdie, [this] { RefreshAfterBattle(); });
    // A changed stock of balls may change which ones can be chosen.
    On(ActionManager::UpdateData::RefreshBall, [this] { RefreshSelectBallPanel(); });
    On(ActionManager::LGMatch::OnNotifyMatchBirdieInfo, [this](const proto::NotifyMatchBirdieInfo& notify) {
        if (notify.has_info()) RefreshAfterBattle();
    });
    // The reply to a start request may have been lost with the connection, which would leave the
    // start button blocked.
    On(ActionManager::Login::OnReconnectSuccess, [this] { isStartingFight_ = false; });
}

// SecondaryConfirmUI asks whether to buy a missing ball.
void LGBirdieMatchUI::RemoveListeners() { UIUtil::CloseWindowsIfOpen<SecondaryConfirmUI>(); }

// The default ball is chosen again only if the stage has changed, so the player's own choice
// survives a failed try.
void LGBirdieMatchUI::RefreshAfterBattle() {
    if (SelectLatestStage()) SelectDefaultBall();
    RefreshUI();
}

// ── stage and ball ──

const ConfPvpBirdieCourseMap* LGBirdieMatchUI::SelectedHoleConfig() const {
    // Callers also have to expect null when the table has no row for this course and stage.
    if (!Season()) return nullptr;
    return ConfTable<ConfPvpBirdieCourseMap>().GetByIDS({Season()->courseid(), selectedHole_, 0});
}

// Selects the stage after the last passed one and tells whether that changed the selection. With 2
// of 5 stages passed it selects stage 3; with all 5 passed it stays on 5.
bool LGBirdieMatchUI::SelectLatestStage() {
    // At least 1, because std::clamp needs an upper bound that is not below the lower one.
    const int stages = std::max(1, BirdieStages::Count(Season() ? Season()->courseid() : 0));
    const int latestStage =
        IsFinished() ? std::min(stages, kFinalStage) : std::clamp(PlayersRecord().finishhole() + 1, 1, stages);
    return std::exchange(selectedHole_, latestStage) != latestStage;
}

void LGBirdieMatchUI::SelectDefaultBall() {
    const auto* const row = SelectedHoleConfig();
    const int recommendedBallId = row ? row->RecommendBall : 0;
    // Falls back to the normal ball if the stage recommends none or the player can't use the
    // recommended one.
    selectedBallId_ = recommendedBallId > 0 && LGBirdieMatchUISelectBallItem::IsAvailable(recommendedBallId)
                          ? recommendedBallId
                          : ConfPvpConst::NORMAL_BALL_ID;
    // Comes last because an unfinished stage overrides the recommendation: it goes on with the
    // ball it was started with.
    if (const auto& unfinishedStage = LG::Match().UnfinishedBirdieStage()) selectedBallId_ = unfinishedStage.ballId;
}

void LGBirdieMatchUI::OnSelectBall(const ConfPvpBall& ball, bool isAvailable) {
    // The ball of a stage in progress is fixed, so a press on any ball just shows a tip.
    if (LG::Match().UnfinishedBirdieStage()) return UIUtil::ShowTip(UIUtil::Local("cs_lg_hole_waits"));
    if (isAvailable) {
        selectedBallId_ = ball.Id;
        return RefreshSelectBallPanel();
    }
    // The selection stays as it was. The player is asked first, and confirming opens the shop.
    UIUtil::ShowSecondaryConfirm(
        UIUtil::Local("cs_birdie_match_ui_ball_selection_insufficient_confirm"),
        [] { UIController::Instance().ShowPanel<LGShopUI>(); }, nullptr);
}

// ── refreshing the screen ──

void LGBirdieMatchUI::RefreshUI() {
    RefreshStage();
    RefreshStageInfoPanel();
    RefreshSelectBallPanel();
    RefreshChallengeInfoPanel();
    RefreshTimes();
}

void LGBirdieMatchUI::RefreshStage() {
    const auto* const row = SelectedHoleConfig();
    // Without a row the previous texts and picture stay in place.
    if (!row) return;
    mapNameText->text = BirdieCourseName(row->CourseId, row->MapId);
    mapImage->sprite = IconUtil::GetPvpMap(row->MapId);
    holeText->text = Utility::SafeFormat(UIUtil::Local("cs_hole"), row->Hole);
    weather->SetWind(row->WindSpeed, row->WindAngle);
    weather->SetTemp(row->Temp);
    parNumText->text = std::to_string(row->Par);
    yardNumText->text = std::to_string(row->Yard);
    rularSpeedNumText->text = HoleFacts::FormatGaugeSweepTime(row->ClubControlMoveTime);

    // Not const, because operator[] below adds a 0 for a ground type that the text doesn't
    // mention.
    auto bonuses = ParseGroundFrictionBonus(row->GroundFrictionBonus);
    const bool isRough = selectedHole_ >= kFirstRoughStage;
    sandPunishment->SetData(bonuses[static_cast<int>(ConfPvpGroundTypeEnum::SAND)], isRough);
    longGrassPunishment->SetData(bonuses[static_cast<int>(ConfPvpGroundTypeEnum::LONG_GRASS)], isRough);
}

void LGBirdieMatchUI::RefreshStageInfoPanel() {
    const int passedStages = PlayersRecord().finishhole(),
              count = BirdieStages::Count(Season() ? Season()->courseid() : 0);
    // Stages count from 1, so 0 matches none of them once the challenge is complete.
    BirdieStages::Show(lGBirdieMatchUISatgeItemList, passedStages, count, IsFinished() ? 0 : selectedHole_);
}

void LGBirdieMatchUI::RefreshSelectBallPanel() {
    std::vector<const ConfPvpBall*> balls;
    // Sorts pointers to the table's rows, which leaves the table's own order alone and copies no
    // rows.
    for (const auto& ball : ConfTable<ConfPvpBall>().GetList()) balls.push_back(&ball);
    std::ranges::sort(balls, {}, &ConfPvpBall::Id);
    const auto* const row = SelectedHoleConfig();
    for (int i = 0; i < lGBirdieMatchUISelectBallItemList.Count(); ++i) {
        LGBirdieMatchUISelectBallItem& item = *lGBirdieMatchUISelectBallItemList[i];
        // Spare items are hidden; if there are more balls than items, those with the highest ids
        // are not shown.
        item.GetNode()->SetActive(i < std::ssize(balls));
        if (i >= std::ssize(balls)) continue;
        const ConfPvpBall& ball = *balls[static_cast<std::size_t>(i)];
        item.SetData(ball, row && row->RecommendBall == ball.Id, ball.Id == selectedBallId_,
                     [this](const ConfPvpBall& chosen, bool isAvailable) { OnSelectBall(chosen, isAvailable); });
    }
}

void LGBirdieMatchUI::RefreshChallengeInfoPanel() {
    // The record holds counts separated by colons: "1:0:3" adds up to 4 tries. Parts that are not
    // numbers add nothing, so an empty record gives 0.
    std::int64_t tries = 0;
    for (const std::string& text : Split(PlayersRecord().trycount(), ":")) {
        int count = 0;
        if (TryParse(text, count)) tries += count;
    }
    challengeCountNumText->text = Utility::ChangeThousandsSeparator(tries);
    // A rank of 0 or less is shown as a dash.
    weekRankNumText->text = Season() && Season()->myrank() > 0 ? std::to_string(Season()->myrank()) : "-";
}

void LGBirdieMatchUI::RefreshTimes() {
    if (Season()) {
        leftTimeText->text = Utility::FormatLeftTimeByMilliseconds(
            std::max<std::int64_t>(0, Season()->endtime() - LG::Time().ServerTimeEx()));
    }
    const UnfinishedGame& unfinishedStage = LG::Match().UnfinishedBirdieStage();
    startText->text = unfinishedStage ? UnfinishedHoleText("cs_lg_hole_waits", unfinishedStage.deadline)
                                      : UIUtil::Local("cs_welcome_enter");
    const std::int64_t cooldown = CooldownMilliseconds();
    // Exactly one of the three buttons is visible: the last one when all stages are passed,
    // otherwise one of the first two, as the cooldown is never negative.
    startBtn->GetNode()->SetActive(!IsFinished() && cooldown == 0);
    coolDownBtn->GetNode()->SetActive(!IsFinished() && cooldown > 0);
    finishAllBtn->GetNode()->SetActive(IsFinished());
    coolDownTimeText->text = Utility::FormatLeftTimeByMilliseconds(cooldown);
}

// ── starting the stage ──

void LGBirdieMatchUI::OnClickStartBtn() {
    // Ignores further presses while a request is under way, so that one try isn't started twice.
    if (!Season() || isStartingFight_) return;
    if (Season()->status() != BirdieInfo::LIVE) {
        return UIUtil::ShowTip(UIUtil::Local(Season()->status() == BirdieInfo::PREVIEW
                                                 ? "cs_birdie_match_ui_start_challenge_not_started_tip"
                                                 : "cs_birdie_match_ui_start_challenge_ended_tip"));
    }
    // Checked again at the press, since the buttons are renewed just once a second and the record
    // may have changed in between.
    if (CooldownMilliseconds() > 0)
        return UIUtil::ShowTip(UIUtil::Local("cs_birdie_match_ui_start_challenge_cooldown_tip"));
    // An unfinished stage goes on even if its ball is no longer available. Otherwise a missing
    // ball leads to the same shop question as pressing that ball.
    if (!LG::Match().UnfinishedBirdieStage() && !LGBirdieMatchUISelectBallItem::IsAvailable(selectedBallId_))
        return OnSelectBall(ConfTable<ConfPvpBall>().GetOrThrow(selectedBallId_), false);
    PlayClickAndLog(kBirdieScreen, "OnClickStartBtn");
    // Set before sending, so that a press before the reply is already ignored.
    isStartingFight_ = true;
    const auto onReply = [this](proto::RetCode code, const auto& reply) {
        // Stays true on success, while the hole is being entered. A failure or a reply without
        // info frees the button for another attempt.
        isStartingFight_ = code == proto::RetCode::SUCCESS && reply->has_info();
        if (isStartingFight_) EnterHole(reply, reply->mutable_info(), *this, startBtn);
    };
    LG::Network().SendMatchBirdieStart(selectedHole_, selectedBallId_, {this, onReply});
}
