/*
 * Runs the pages at the end of the college season and fills them with data. The button on the
 * golfers' page leads to the teams' page, and the button there to the playoff pairings; both go
 * through ShowNext and the table kPages. When no page is left, the button does what AreaRankUI
 * does.
 */
#include "career/college/screens/SeasonEndUI.h"

#include "career/flow/Queries.h"
#include "core/MissingData.h"
#include "engine/base/Log.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"

namespace {
// Throws instead of returning null, so the makers in kPages can dereference the result, and a
// missing season makes only its own page fail.
std::shared_ptr<MatchBase> College(int stage) {
    const auto season = UIDataManager::GetMatch(ConfMatchEnum::CGL, stage);
    if (!season) throw MissingData("no college season of stage " + std::to_string(stage));
    return season;
}

struct Page {
    const char* screen;
    ScreenPropertiesPtr (*make)();
};
// The order is that of the pages, and the click handlers below start at the fixed places 0 and 1,
// so a change here affects them.
const Page kPages[] = {
    {"CGLMatchEndTeamRankUI",
     []() -> ScreenPropertiesPtr { return std::make_shared<VOCGLMatchEndTeamRankData>(*College(1), *College(2)); }},
    {"CGLPromotionUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOCGLPromotionData>(*College(2)); }}};

// The next page is made before this one goes: one that cannot be made is left out, and the player never waits before
// nothing. False when none is left.
bool ShowNext(const std::string& screen, std::size_t next) {
    for (; next < std::size(kPages); ++next) {
        ScreenPropertiesPtr data;
        // After a failure the loop tries the next page: without stage 1 the teams' page is left
        // out, but the pairings need only stage 2.
        if (!Border(kPages[next].screen, [&] { data = kPages[next].make(); })) continue;
        UIController::Instance().HidePanel(screen);
        UIController::Instance().ShowPanel(kPages[next].screen, data);
        return true;
    }
    return false;
}
}  // namespace

// ── golfers ──

void CGLPlayerRankUI::ShowRows(Rows rows) {
    cGLPlayerRankOSA->MakeReady();
    cGLPlayerRankOSA->SetData(std::move(rows));
    // Comes last, as the player's row can be found only once the list has its rows.
    OSAAnim::MoveToMine(cGLPlayerRankOSA.Get());
}

void CGLPlayerRankUI::OnClickNextBtn() {
    if (!ShowNext(ScreenId, 0)) AreaRankUI::OnClickNextBtn();
}

// ── teams ──

void CGLMatchEndTeamRankUI::ShowRows(Rows rows) { osa->SetData(std::move(rows)); }

void CGLMatchEndTeamRankUI::OnClickNextBtn() {
    if (!ShowNext(ScreenId, 1)) AreaRankUI::OnClickNextBtn();
}

// ── who meets in the playoffs ──

void PromotionPlayerItem::SetData(const PromotionPlayerData* data) {
    teamIconImage->GetNode()->SetActive(data);
    playerNameText->text = data ? data->playerName : "";
    ageText->text = data ? data->yearText : "";
    areaText->text = data ? data->areaShort : "";
    // An empty slot keeps its old colour and sprite, which do not show, as the texts are empty and
    // the icon is hidden.
    if (!data) return;
    playerNameText->color = data->isMine ? mineColor : otherColor;
    teamIconImage->sprite = IconUtil::GetNCAATeamIcon(data->teamId);
}

void PromotionTeamItem::SetData(const PromotionTeamData* data) {
    teamIcon->GetNode()->SetActive(data);
    teamName->text = data ? data->teamName : "";
    if (data) teamIcon->sprite = IconUtil::GetNCAATeamIcon(data->teamId);
}

namespace {
template <class Item, class Data>
void Fill(const FieldList<Item>& items, const std::vector<Data>& datas) {
    // Runs over the slots, not the data: with 4 slots and 3 entries the last slot gets null and is
    // emptied, and entries beyond the slots are not shown.
    for (int i = 0; i < items.Count(); ++i) {
        items[i]->SetData(i < static_cast<int>(datas.size()) ? &datas[i] : nullptr);
    }
}
}  // namespace

void CGLPromotionUI::AfterActive() {
    const VOCGLPromotionData& data = Properties();
    topInfoItem->SetData(data);
    Fill(promotionPlayerArray, data.PromotionPlayers);
    Fill(promotionTeamItemArray, data.PromotionPlayersTeams);
    anim->PlayShowAnim();
}
