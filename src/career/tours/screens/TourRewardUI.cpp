/*
 * Hands the rule and start date to the prize panel; closing the page also asks for the tour list
 * to be refreshed.
 */
#include "career/tours/screens/TourRewardUI.h"

#include "core/ActionManager.h"
#include "ui/common/UIUtil.h"

void TourRewardUI::OnPropertiesSet() {
    tourRewardPanel->SetData(Properties().confIndividualTourRule, Properties().startDate);
}

void TourRewardUI::AddListeners() {
    On(closeButton, [] {
        UIUtil::PlayClickAndHidePanel<TourRewardUI>();
        ActionManager::Tour::OnRefreshList.Raise();
    });
}
