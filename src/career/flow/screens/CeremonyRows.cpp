/*
 * Fills the rows and cells of the ceremonies and runs their animations. Names appear in mineColor
 * for the player's golfer and in otherColor for the rest. A flying row is filled first; then DoFly
 * moves it across the screen, and its end callback lets FlyingRowPool take it back. A draft cell
 * compares its golfer's loseRound with the roundIndex that DraftScreenOSA has put into it, to
 * decide whether to stay light, flash or be dark.
 */
#include "career/flow/screens/CeremonyRows.h"

#include <algorithm>

#include "career/sim/Entrants.h"
#include "career/sim/RunAndLogMissingData.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/canvas/Motion.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/shows/AnimationSteps.h"

namespace {
constexpr float kOffscreenDistance = 720;  // units from the middle of the screen
}  // namespace

void ShowFlag(Image* flag, ConfCountryEnum country) {
    // The zero value of the enum counts as unknown; the old sprite then stays, but hidden.
    flag->GetNode()->SetActive(country != ConfCountryEnum{});
    if (country != ConfCountryEnum{}) flag->sprite = IconUtil::GetCountryIcon(country);
}

// ── the hall of fame ──

void HOFItem::SetData(int, HOFItemData& data) {
    const int count = static_cast<int>(data.ThreePreHOFData.size());
    // The four lists run in parallel. With three entries and two golfers, entry 2 is hidden;
    // golfers beyond the last entry are not shown.
    for (int i = 0; i < entries.Count(); ++i) {
        entries[i]->SetActive(i < count);
        if (i >= count) continue;
        const PreHOFData& golfer = data.ThreePreHOFData[i];
        yearTexts[i]->text = std::to_string(golfer.Year);
        nameTexts[i]->text = golfer.Name;
        for (Text* text : {yearTexts[i], nameTexts[i]}) {
            text->color = golfer.IsMine ? mineColor : otherColor;
        }
        ShowFlag(countryLogos[i], golfer.Country);
    }
}

// ── golfers who fly across the screen ──

void FlyPlayerItem::ShowGolfer(const std::string& name, const std::string& college, ConfCountryEnum country,
                               bool isMine) {
    playerName->text = name;
    playerName->color = isMine ? mineColor : otherColor;
    collegeName->text = college;
    ShowFlag(countryIcon, country);
}

void FlyPlayerItem::DoFly(std::function<void()> endCallback) {
    using enum AnimatedProperty;
    GetNode()->SetActive(true);
    // The row moves from 720 to 0 and then on to -720. For a HofFlyPlayerItem that takes 1.4 + 1 =
    // 2.4 seconds at normal speed, and only then does the callback run.
    PlayAnimationSteps(flySeq, this,
                       {{flyRect, X, kOffscreenDistance, 0, 0, arriveSeconds_},
                        {flyRect, X, {}, -kOffscreenDistance, arriveSeconds_, leaveSeconds_, Ease::InQuad}});
    if (endCallback) flySeq.AppendCallback(std::move(endCallback));
}

void FlyPlayerItem::ClearAnim() {
    // Killed first, so that no running flight moves the row away from its starting place again.
    flySeq.Kill();
    GetNode()->SetActive(false);
    RectTransformExtensions::SetAnchoredPositionX(flyRect, kOffscreenDistance);
}

void HofFlyPlayerItem::SetData(int playerId) {
    if (playerId == FastLink::RoleId()) {
        const RoleMiniData& role = FastLink::RoleMiniData();
        const ConfTeam* team = ConfTable<ConfTeam>().GetByID(role.clubId);
        return ShowGolfer(role.name, team ? team->Name : "", role.country, true);
    }
    const ConfHofNpc* npc = ConfTable<ConfHofNpc>().GetByID(playerId);  // VOHOFData has already logged a missing row
    if (!npc) return ShowGolfer("--", "", {}, false);
    ShowGolfer(npc->Name, npc->CollegeName, npc->Country, false);
}

void ProSeasonMvpPlayerItem::SetData(const PlayerData& player) {
    playerData = player;
    // Stays on the row if the lookup below fails, so that a reused row does not keep the name of
    // its last golfer.
    ShowGolfer("--", "", {}, false);
    RunAndLogMissingData("ProSeasonMvpUI , nominee", player.playerId,
                         [&] { ShowGolfer(Name(player), CollegeName(player), Country(player), IsPlayer(player)); });
}

// ── the college award ──

void TorvaneMvpPlayerItem::SetData(const PlayerData& player) {
    playerData = player;
    playerName->text = Name(player);
    playerName->color = IsPlayer(player) ? mineColor : otherColor;
    teamIcon->sprite = IconUtil::GetNCAATeamIcon(TeamId(player));
}

// ── a draft ──

void DraftItem::SetData(int, DraftItemData& data) {
    playerName->text = data.PlayerName;
    playerName->color = data.IsPlayer ? mineColor : otherColor;
    teamIcon->sprite = IconUtil::GetNCAATeamIcon(data.TeamId);
}

bool DraftOSA::SetData(Datas datas) {
    if (!MyItemOSABase::SetData(std::move(datas))) return false;
    const auto playersRow = std::ranges::find_if(shown_, [](const auto& row) { return row->IsPlayer; });
    if (playersRow != shown_.end()) JumpTo(static_cast<int>(playersRow - shown_.begin()));
    return true;
}

void DraftScreenItem::SetData(int index, DraftScreenItemData& data) {
    draftItem->SetData(index, data.draftItemData);
    // A golfer with loseRound 1 is light in round 0, flashes and darkens in round 1, and is dark
    // at once in round 2.
    if (!data.isWin && data.loseRound == roundIndex) return PlayDarkAnim();
    SetDark(!data.isWin && data.loseRound < roundIndex);
}

void DraftScreenItem::SetDark(bool dark) {
    // Cells are reused, so a flash that is still running for another golfer must not go on in this
    // one.
    darkSeq_.Kill();
    lightImage->SetAlpha(0);
    darkImage->SetAlpha(dark ? darkAlpha.Get() : 0);
}

void DraftScreenItem::PlayDarkAnim() {
    SetDark(false);
    darkSeq_ = Tweens::NewSequence(this);
    // The flash takes 0.4 seconds and the darkening 0.6. It ends at the same alpha that
    // SetDark(true) sets, so later rounds look alike.
    darkSeq_.Append(Motion::Alpha(lightImage, lightAlpha, 0.1f)).Append(Motion::Alpha(lightImage, 0, 0.3f));
    darkSeq_.Append(Motion::Alpha(darkImage, darkAlpha, 0.6f));
}

void DraftScreenOSA::Bind(ListRow& row) {
    // Must come before the base call, as the cell's SetData reads roundIndex.
    FindViewsHolder(row.index)->Item()->roundIndex = roundIndex;
    MyItemOSABase::Bind(row);
}
