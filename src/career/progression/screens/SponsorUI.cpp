/*
 * Sells the sponsor offers through OfferUI and shows the reward after a purchase.
 */
#include "career/progression/screens/SponsorUI.h"

#include "data/conf/ConfConst.h"
#include "ui/common/UIUtil.h"

SponsorUI::SponsorUI() : OfferUI(ConfConst::SPONSOR_EXCHANGE_IDS, ItemChangeReason::BuyAdvocate) {}
void SponsorUI::OnBought(const ItemData& reward) { UIUtil::ShowRewards(reward); }
