#include "career/college/screens/CGLPromotionUI.h"

#include "ui/common/IconUtil.h"

void PromotionPlayerItem::SetData(const PromotionPlayerData* data) {
    teamIconImage->GetNode()->SetActive(data);
    playerNameText->text = data ? data->playerName : "";
    ageText->text = data ? data->yearText : "";
    areaText->text = data ? data->areaShort : "";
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
