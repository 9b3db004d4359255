/*
 * Shows the player's stock of club pieces and a card for each club in the configuration. Both
 * parts are rebuilt from the current player data when the screen opens and when goods change; user
 * and club updates rebuild only the cards. A card remembers its club in SetData, and its click
 * handler passes that club to the upgrade window, so SetData has to run before a card is clicked.
 */
#include "league/clubhouse/screens/LGEquipUI.h"

#include "core/ActionManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/screens/LGClubUpgradeWindowProperties.h"
#include "league/screens/PlayClickAndLog.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"

// ShowPanel needs only the name of the window here; its properties come from their own header.
class LGClubUpgradeWindow;

namespace {
// The order is that of the cells in lGEquipUIFragmentItemList: entry 0 fills cell 0.
constexpr ConfPvpGoodsEnum kClubPieces[] = {ConfPvpGoodsEnum::DRIVER_PIECE, ConfPvpGoodsEnum::LONG_PIECE,
                                            ConfPvpGoodsEnum::SHORT_PIECE, ConfPvpGoodsEnum::WEDGE_PIECE,
                                            ConfPvpGoodsEnum::PUTTER_PIECE};
constexpr Color kEnoughPiecesColor{1, 1, 1, 1}, kTooFewPiecesColor{1, 0, 0, 1};
}  // namespace

// ── a card ──

void LGEquipUIClubItem::SetData(const ConfPvpClub& confPvpClub) {
    // Set before the early return, so even a locked card points to its own club. Only the pointer
    // is kept, so the configuration row must outlive the card.
    confPvpClub_ = &confPvpClub;
    const auto& lists = LG::Data().UpdateListData();
    const bool isOwned = PlayerRecords::HasClub(lists, confPvpClub.Id);
    normalPanel->GetNode()->SetActive(isOwned);
    lockPanel->GetNode()->SetActive(!isOwned);
    // A locked card leaves its remaining fields as they were; they are filled by the first refresh
    // after the player gets the club.
    if (!isOwned) return;
    nameText->text = confPvpClub.Name;
    starText->text = std::to_string(PlayerRecords::GetClubStar(lists, confPvpClub.Id));
    clubIconImage->sprite = IconUtil::GetLGClubIconWhite(confPvpClub.Type);
    unusedPanel->SetActive(!LGClubs::IsEverPlayed(confPvpClub.Id));
    // No price means no further star: the maximum label then replaces the piece count.
    const auto price = LGClubs::NextStarPrice(confPvpClub.Id);
    maxLevelText->SetActive(!price);
    fragment->SetActive(price.has_value());
    upRedDot->SetActive(LGClubs::CanUpgrade(confPvpClub.Id));
    if (!price) return;
    fragmentIconImage->sprite = IconUtil::GetPvpGoodsIcon(price->pieceId);
    // Shows the count needed, not the count owned; the stock only decides the colour. With 10
    // needed, 10 owned is still white and 9 is red.
    fragmentNeedCountText->text = std::to_string(price->pieceCount);
    fragmentNeedCountText->color = PlayerRecords::GetGoodsCount(lists, price->pieceId) >= price->pieceCount
                                       ? kEnoughPiecesColor
                                       : kTooFewPiecesColor;
}

// Pairs with OnDisable, which clears the listeners; otherwise a card enabled twice would react
// twice to one click. The handler reads confPvpClub_ at the click, so a refilled card opens the
// club it shows now.
void LGEquipUIClubItem::OnEnable() {
    listeners_.Add(normalPanel->onClick, [this] {
        PlayClickAndLog("LGEquipUIClubItem", "OnClickNormal");
        UIController::Instance().ShowPanel<LGClubUpgradeWindow>(
            std::make_shared<LGClubUpgradeWindowProperties>(confPvpClub_));
    });
    listeners_.Add(lockPanel->onClick, [] {
        PlayClickAndLog("LGEquipUIClubItem", "OnClickLock");
        UIUtil::ShowTip(UIUtil::Local("cs_lg_not_open_tip"));
    });
}

// ── the screen ──

void LGEquipUI::OnPropertiesSet() {
    RefreshFragment();
    RefreshClubItem();
}

void LGEquipUI::AddListeners() {
    On(selectBallButton, [] {
        PlayClickAndLog("LGEquipUI", "OnClickSelectBallButton");
        UIUtil::ShowTip(UIUtil::Local("cs_lg_select_ball_tip"));
    });
    On(ActionManager::UpdateData::RefreshUser, [this] { RefreshClubItem(); });
    On(ActionManager::UpdateData::RefreshClub, [this] { RefreshClubItem(); });
    On(ActionManager::UpdateData::RefreshGoods, [this] { OnPropertiesSet(); });
}

void LGEquipUI::RefreshFragment() {
    // Stops at the shorter of the two lists, so a layout with fewer or more cells than piece kinds
    // stays within bounds.
    for (int i = 0; i < lGEquipUIFragmentItemList.Count() && i < std::ssize(kClubPieces); ++i) {
        LGItemData pieces(ConfPvpItemTypeEnum::GOODS, static_cast<int>(kClubPieces[i]), 1);
        // The count of 1 is only a placeholder: the item must exist before it can look up its own
        // stock, which then replaces it.
        pieces.count = pieces.GetNowCount();
        lGEquipUIFragmentItemList[i]->SetData(pieces, false);
    }
}

void LGEquipUI::RefreshClubItem() {
    const auto& clubs = ConfTable<ConfPvpClub>().GetList();
    Extensions::FillChildren<LGEquipUIClubItem>(content, clubs.size(), [&](LGEquipUIClubItem& card, int i) {
        card.SetData(clubs[static_cast<std::size_t>(i)]);
    });
}
