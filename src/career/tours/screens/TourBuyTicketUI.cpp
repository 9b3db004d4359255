/*
 * Shows the ticket offers as rows, some paid with diamonds and one kind with a video.
 * TourBuyTicketUI picks and sorts the offers and gives each to a TourBuyTicketItem, which chooses
 * its buttons in RefreshUI. While enabled, an item refreshes itself on events, so buying or
 * claiming does not have to update the row directly.
 */
#include "career/tours/screens/TourBuyTicketUI.h"

#include <algorithm>

#include "career/tours/screens/TourTickets.h"
#include "core/ActionManager.h"
#include "core/Utility.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "facade/AdManager.h"
#include "facade/RewardUtil.h"
#include "facade/SideCompetitions.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr int kShopOfferType = 2;  // ConfTourBuyTicket::Type of the offers in this shop

}  // namespace

void TourBuyTicketItem::SetData(const ConfTourBuyTicket& row) {
    // Keeps a pointer and no copy, so the row must outlive the item. The table's own rows are
    // passed in for this reason.
    confTourBuyTicket_ = &row;
    RefreshUI();
}

void TourBuyTicketItem::RefreshUI() {
    // Events can arrive before SetData has been called.
    if (!confTourBuyTicket_) return;
    const ConfTourBuyTicket& row = *confTourBuyTicket_;
    if (const auto reward = RewardUtil::StrToReward(row.Reward)) rewardItem->SetData(*reward, 0, true);
    // An offer without a diamond price is paid by video. One of three buttons shows: buy, the
    // light one while today's ticket is free, or the dark one afterwards.
    const bool isPaidByVideo = row.Diamond.empty();
    const bool isFree = isPaidByVideo && FastLink::GameData().dailyData.IsTourTicketFree();
    buyButton->GetNode()->SetActive(!isPaidByVideo);
    adLightButton->GetNode()->SetActive(isFree);
    adDarkButton->GetNode()->SetActive(isPaidByVideo && !isFree);
    adDarkTipText->SetActive(isPaidByVideo && !isFree);
    if (isPaidByVideo) return;
    const ItemData cost = TourTickets::PriceOf(row, 1);
    diamondCostText->text = Utility::ChangeThousandsSeparator(cost.count);
    diamondCostText->color = cost.IsEnough() ? enoughColor : notEnoughColor;
}

void TourBuyTicketItem::OnEnable() {
    listeners_.Add(buyButton->onClick, this, &TourBuyTicketItem::OnClickBuyButton);
    listeners_.Add(adDarkButton->onClick, [this] {
        LogPress("OnClickAdDarkButton");
        UIUtil::ShowTip(UIUtil::Local("cs_tour_no_free_ticket"));
    });
    // A changed diamond balance may change the colour of the price.
    listeners_.Add(ActionManager::Common::ResoucesChanged, this, &TourBuyTicketItem::RefreshUI);
    listeners_.Add(ActionManager::Common::RefreshRedDot, this, &TourBuyTicketItem::RefreshUI);
    // Refreshes every second, because there is a new free ticket at midnight.
    listeners_.Add(ActionManager::Update::OnSecondUpdate, this, &TourBuyTicketItem::RefreshUI);
    // The video can end after the item is gone, so the callback holds a Ref and checks it.
    adLightButton->InitCallback(VideoId::TOUR_GET_FREE_TICKET, [self = Ref(this)] {
        if (self) self->AfterAd();
    });
}

void TourBuyTicketItem::OnDisable() {
    listeners_.Clear();
    // This callback is not in listeners_, so Clear() does not remove it.
    adLightButton->RemoveListener();
}

void TourBuyTicketItem::AfterAd() {
    LogPress("AfterAd");
    // Empty when another video has already brought today's ticket.
    const auto ticket = GameLogic::IndividualTour().ClaimFreeTicket();
    if (!ticket) return;
    UIUtil::ShowRewards(*ticket);
    // Reaches this item's own RefreshUI as well, which swaps the light button for the dark one.
    ActionManager::Common::RefreshRedDot.Raise();
}

void TourBuyTicketItem::LogPress(const char* handler) const {
    UIUtil::PlayClick();
    // Logs the handler with the offer's ID, such as "OnClickBuyButton3". SetData must have been
    // called before.
    BuglyLogManager::LogButtonTrig("TourBuyTicketItem", handler + std::to_string(confTourBuyTicket_->Id));
}

void TourBuyTicketItem::OnClickBuyButton() {
    LogPress("OnClickBuyButton");
    const auto tickets = RewardUtil::StrToReward(confTourBuyTicket_->Reward);
    // Nothing is charged if the reward text cannot be read. The price comes from the same PriceOf
    // call as the one displayed.
    if (tickets)
        TourTickets::Buy(TourTickets::PriceOf(*confTourBuyTicket_, 1), *tickets,
                         ItemChangeReason::TourTicketMultipleBuy);
}

void TourBuyTicketUI::OnPropertiesSet() {
    std::vector<const ConfTourBuyTicket*> rows;
    for (const ConfTourBuyTicket& row : ConfTable<ConfTourBuyTicket>().GetList()) {
        if (row.Type == kShopOfferType) rows.push_back(&row);
    }
    // The table's order is not relied on; the offers appear by rising ID.
    std::ranges::sort(rows, {}, &ConfTourBuyTicket::Id);
    Extensions::FillChildren<TourBuyTicketItem>(content, rows.size(), [&](TourBuyTicketItem& item, int i) {
        item.SetData(*rows[static_cast<std::size_t>(i)]);
    });
}

void TourBuyTicketUI::AddListeners() { On(closeButton, UIUtil::PlayClickAndHidePanel<TourBuyTicketUI>); }
