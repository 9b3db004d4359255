/*
 * Fills the team standings and starts the animation of their list. ShowRows receives the rows of
 * an area and hands them to the list, whose items CGLTeamRankItem::SetData fills one by one.
 * OnPropertiesSet and ShowRows share hasShownRows_: the first clears it, the second sets it, so
 * new data can show the team's move once more.
 */
#include "career/college/screens/CGLTeamRankUI.h"

#include "ui/common/IconUtil.h"

void CGLTeamRankItem::SetData(int index, CGLTeamRankData& data) {
    rankRow->Bind(index, {data.Rank, data.IsEquel}, data.IsMine);
    teamIcon->sprite = IconUtil::GetNCAATeamIcon(data.TeamId);
    teamName->text = data.TeamName;
    allPoint->text = std::to_string(data.Point);
    // Both colours are written on each call, so an item that showed the player's team before goes
    // back to normalColor for another team.
    for (Text* text : {teamName.Get(), allPoint.Get()}) text->color = data.IsMine ? isMineColor : normalColor;
}

namespace {
constexpr RankChangeLogTexts kTeamRankLogTexts{
    .start = "CGLTeamRankOSA , PlayListAnim , oldIndex:{1} , newIndex:{2} , datas.Count:{3}",
    .noRow =
        "CGLTeamRankOSA , PlayListAnim start1 , myCGLBattleTeamPlayerItem == null , myIndex = {0} , oldIndex = {1} , "
        "newIndex = {2} , datas.Count = {3}",
    .noRowAbove =
        "CGLTeamRankOSA , PlayListAnim start2 , myCGLTeamRankItemLast?.rankData == null , myIndex = {0} , oldIndex = "
        "{1} , newIndex = {2} , listData.Count = {3}",
    .endNoRow =
        "CGLTeamRankOSA , moveOnce ending , endCGLTeamRankItem == null , myIndex = {0} , oldIndex = {1} , newIndex = "
        "{2} , listData.Count = {3}",
    .endError =
        "CGLTeamRankOSA , moveOnce ending , Exception , myIndex = {0} , oldIndex = {1} , newIndex = {2} , "
        "listData.Count = {3} , ex = {5}",
    .swapNoRow =
        "CGLTeamRankOSA , moveOnce doing , itemViewsHolder1?.Item == null || itemViewsHolder2?.Item == null , myIndex "
        "= {0} , oldIndex = {1} , newIndex = {2} , listData.Count = {3}",
    .swapError =
        "CGLTeamRankOSA , moveOnce doing , Exception , {0} , myIndex = {0} , oldIndex = {1} , newIndex = {2} , "
        "listData.Count = {3} , ex = {5}"};
}  // namespace

CGLTeamRankOSA::CGLTeamRankOSA() : RankChangeOSA(kTeamRankLogTexts) {}

void CGLTeamRankUI::OnPropertiesSet() {
    AreaRankUI::OnPropertiesSet();
    hasShownRows_ = false;
}

// The screen opens on the area of the player's team. The team's row moves to its new rank only there, and only once.
void CGLTeamRankUI::ShowRows(Rows rows) {
    const RankAnim& rankChange = Properties().RankAnim;
    // The rows arrive in their new order. MoveElement puts the row back, say from 2 to 6, and
    // PlayListAnim then moves it from 6 to 2. The flag is set even if the row has not moved, and
    // && leaves the rows untouched on later calls.
    const bool animatesMove = !std::exchange(hasShownRows_, true) && rankChange.HasRowMoved() &&
                              Utility::MoveElement(rows, rankChange.NewIndex, rankChange.OldIndex);
    cGLTeamRankOSA->SetData(std::move(rows));
    if (animatesMove) {
        cGLTeamRankOSA->PlayListAnim(rankChange.OldIndex, rankChange.NewIndex);
    } else {
        cGLTeamRankOSA->PlayReverseAnim();
    }
}
