/*
 * Fills one leaderboard row, with a medal for the first three ranks and a number for the others,
 * and colours the player's own row.
 */
#include "league/screens/LGRankRow.h"

#include "ui/common/IconUtil.h"

void LGRankRow::Show(int index, const proto::RankData& rank, const std::vector<std::string>& texts) {
    stripes->SetLight(index % 2 == 0);
    dataPanel->SetActive(rank.has_role());
    const bool isMe = rank.has_role() && LG::Data().IsMe(rank.role());
    selfAddBg->SetActive(isMe);
    // An empty row keeps its old texts, which the hidden data panel covers.
    if (!rank.has_role()) return;

    nation->sprite = IconUtil::GetPvpCountryIcon(rank.role().country());
    player->text = rank.role().name();
    const bool hasMedal = rank.rank() >= 1 && rank.rank() <= 3;
    rankIcon->GetNode()->SetActive(hasMedal);
    rankNumBg->SetActive(!hasMedal);
    if (hasMedal) rankIcon->sprite = IconUtil::GetRankIcon(rank.rank());
    rankNum->text = hasMedal ? std::string() : std::to_string(rank.rank());

    const Color color = isMe ? greenColor : normalColor;
    player->color = rankNum->color = color;
    // Labels beyond the given texts are blanked, because a reused row may hold old ones. Surplus
    // texts are ignored.
    for (int i = 0; i < figures.Count(); ++i) {
        figures[i]->text = i < std::ssize(texts) ? texts[i] : std::string();
        figures[i]->color = color;
    }
}
