/*
 * Shows a row for each team on offer, keeps one selected, and creates the golfer from the
 * collected choices. ShowTeams stores the selected id in the properties and maps each shown id to
 * its row. AddListeners walks that map, so the map must be filled first. A toggle's change updates
 * its row's frame and, when it goes on, the stored id. The enter button reads only the properties,
 * not the toggles.
 */
#include "career/lobby/screens/TeamSelectUI.h"

#include <algorithm>

#include "career/flow/PromptData.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "engine/canvas/Motion.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "services/ReportLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/AnimationSteps.h"
#include "ui/framework/UIController.h"

class HonorGetUI;
class NavigationUI;

// ── a team ──

void TeamSelectItem::SetData(int teamId) {
    const ConfTeam* confTeam = ConfTable<ConfTeam>().GetByID(teamId);
    // An unknown id leaves the icon, name and standing of the row as they were.
    if (!confTeam) return GolfDebug::LogError("confTeam is null,id = ", teamId);
    teamIcon->sprite = IconUtil::GetNCAATeamIcon(confTeam->Id);
    teamName->text = confTeam->Name;
    // A grade of 7 gives a favourite, 4 to 6 a midtable team, and 3 or less an underdog.
    standing->text = UIUtil::Local(confTeam->Grade > 6   ? "cs_team_favourite"
                                   : confTeam->Grade > 3 ? "cs_team_midtable"
                                                         : "cs_team_underdog");
}

void TeamSelectItem::SetSelect(bool isSelect, bool isInit) {
    selectFrame->GetNode()->SetActive(isSelect);
    toggle->on = isSelect;
    if (!isInit) PlaySelectAnim(isSelect);
}

void TeamSelectItem::PlaySelectAnim(bool isLight) {
    RectTransform* const frame = selectFrame->Rect();
    if (!isLight) {
        // The sequence is paused, not ended, so that the next selection can restart it. The scale
        // is then reset, because the pulse may have stopped with the frame enlarged.
        selectSeq_.Pause();
        return frame->SetScale({1, 1, 1});
    }
    // A frame that already pulses goes on undisturbed, so selecting the same team twice causes no
    // jump.
    if (selectSeq_.IsPlaying()) return;
    if (selectSeq_.Alive()) return selectSeq_.Restart();
    selectSeq_ = Tweens::NewSequence(this);
    // One cycle enlarges the frame by a tenth in x and y and brings it back. The cycles repeat
    // until the row is deselected.
    selectSeq_.Append(Motion::Scale(frame, Vec3{1.1f, 1.1f, 1}, 1)).Append(Motion::Scale(frame, 1, 1));
    selectSeq_.SetLoops(kEndless);
}

void TeamSelectItem::PlayShowAnim(float delayTime) {
    using enum AnimatedProperty;
    PlayAnimationSteps(sequence_, this,
                       {{teamIcon->Rect(), GraphicAlpha, 0, 1, delayTime, 0.5f},
                        {teamIcon->Rect(), Scale, 0, 1, delayTime, 0.5f, Ease::OutBack},
                        {teamName->Rect(), GraphicAlpha, 0, 1, delayTime, 0.5f}});
}

// ── the screen ──

void TeamSelectUI::OnPropertiesSet() {
    ShowTeams(ConfConst::INIT_TEAMS);
    ReportLogManager::TrackStep(GameTrackStep::TeamSelectUI);
}

void TeamSelectUI::ShowTeams(std::span<const int> teams) {
    // Keeps the player's choice when the page is filled again after a change of language.
    const bool isTeamChosen = std::ranges::find(teams, Properties().TeamId) != teams.end();
    // With teams 12 and 15 and no choice yet (0), 12 is selected; with 15 already chosen, 15
    // stays. An empty list gives 0, which OnClickEnterBtn refuses.
    const int selectedTeamId = isTeamChosen ? Properties().TeamId : teams.empty() ? 0 : teams.front();
    // Old entries could lead to rows that now show another team.
    teamToggleDic_.clear();
    SetTeam(selectedTeamId);
    for (int i = 0; i < teamSelectItems.Count(); ++i) {
        TeamSelectItem* const item = teamSelectItems[i];
        const bool hasTeam = i < static_cast<int>(teams.size());
        item->GetNode()->SetActive(hasTeam);
        if (!hasTeam) {
            // Logged once, at the first row left over: with three teams and five rows, at i = 3
            // but not at i = 4.
            if (i == static_cast<int>(teams.size())) GolfDebug::LogError("初始化球队数量不足");
            continue;
        }
        item->SetData(teams[i]);
        teamToggleDic_[teams[i]] = item;
        // isInit is false even while the page is being filled, so the preselected team pulses from
        // the start.
        item->SetSelect(teams[i] == selectedTeamId, false);
        // The rows appear one after another: the first at once, the fourth after 0.15.
        item->PlayShowAnim(0.05f * static_cast<float>(i));
    }
}

void TeamSelectUI::AddListeners() {
    On(enterBtn, [this] { OnClickEnterBtn(); });
    for (const auto& [teamId, item] : teamToggleDic_) {
        On(item->GetToggle()->onChange, [this, id = teamId](bool value) { OnSelectTeamChanged(id, value); });
    }
}

void TeamSelectUI::AfterActive() {
    using enum AnimatedProperty;
    RectTransform* const button = RectTransform::Of(enterBtn->GetNode());
    // The button rises 50 units to btnPosY. Both ends come from that fixed value, not from the
    // current position, so replaying the animation does not shift the button.
    PlayAnimationSteps(sequence_, this,
                       {{titleBg, ScaleY, 0, 1, 0, 0.5f, Ease::OutBack},
                        {button, Y, btnPosY - 50, btnPosY, 0, 0.5f},
                        {button, Alpha, 0, 1, 0, 0.5f}});
}

void TeamSelectUI::OnSelectTeamChanged(int teamId, bool value) {
    AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
    // at() throws for an id that is not in the map, so listeners must belong to teams of the
    // latest ShowTeams call.
    teamToggleDic_.at(teamId)->SetSelect(value, false);
    // A toggle that goes off leaves the stored id alone. The result is therefore the same
    // whichever of the old and the new team reports its change first.
    if (value) SetTeam(teamId);
}

void TeamSelectUI::SetTeam(int teamId) {
    Properties().TeamId = teamId;
    GolfDebug::Log("选择球队:", teamId);
}

void TeamSelectUI::OnClickEnterBtn() {
    UIUtil::PlayClick();
    // Held in a local pointer because the choices are still needed for the log after the panel is
    // hidden.
    const auto choices = PropertiesPtr();
    if (choices->TeamId == 0) return GolfDebug::LogError("初始化球队数量不足");
    // Creates the golfer first: if that fails, the player stays on this screen.
    GameLogic::Role().CreateRole(choices->Name, choices->Icon, choices->Style, choices->Country, choices->TeamId);
    const int style = static_cast<int>(choices->Style), country = static_cast<int>(choices->Country);
    GolfDebug::Log("创建角色:" + choices->Name + " Icon:" + choices->Icon, " Style:", style, " Country:", country);
    UIController::Instance().HidePanel<TeamSelectUI>();
    UIController::Instance().ShowPanel<NavigationUI>();
    // The honour is shown only if the golfer holds it once CreateRole is done, so this check must
    // come after the creation.
    if (constexpr int kHonorId = static_cast<int>(ConfHonorEnum::CGL_PLAYER); GameLogic::Honor().HasHonor(kHonorId)) {
        UIController::Instance().ShowPanel<HonorGetUI>(std::make_shared<VOHonorGetData>(std::vector{kHonorId}));
    }
    ReportLogManager::LogCreateRole(
        {choices->Name, choices->Icon, style, country, choices->TeamId, FastLink::GameData().rebirthCount});
}
