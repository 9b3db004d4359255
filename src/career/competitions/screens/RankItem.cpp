#include "career/competitions/screens/RankItem.h"

#include "ui/common/IconUtil.h"

void RankItem::SetData(int index, RankItemData& data) {
    stripes->SetLight((index % 2 == 0) == lightFirst);
    ownBand->SetActive(data.IsMine);
    const Color color = data.IsMine ? greenColor : normalColor;
    const bool hasMedal = medal && data.IsTop3();
    if (medal) medal->GetNode()->SetActive(hasMedal);
    if (hasMedal) medal->sprite = IconUtil::GetRankMedal(data.Rank);
    rank->text = data.RankT + std::to_string(data.Rank);
    rank->color = hasMedal ? top3RankColor : color;
    playerName->text = data.PlayerName;
    playerName->color = color;
    if (badge) {
        badge->sprite =
            data.TeamId != 0 ? IconUtil::GetNCAATeamIcon(data.TeamId) : IconUtil::GetCountryIcon(data.CountryId);
    }
    for (int i = 0; i < figures.Count(); ++i) {
        figures[i]->text = data.Figures.at(i);
        figures[i]->color = color;
    }
}
