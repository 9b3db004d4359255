/*
 * Makes the tour pages, their rows and the leaderboard list known to the class and template
 * registries, then adds the previews.
 */
#include "career/tours/screens/TourScreens.h"

#include "career/tours/screens/TourBuyTicketUI.h"
#include "career/tours/screens/TourDetailUI.h"
#include "career/tours/screens/TourFightObtainItemsUI.h"
#include "career/tours/screens/TourNoTicketUI.h"
#include "career/tours/screens/TourRewardPanel.h"
#include "career/tours/screens/TourRewardUI.h"
#include "career/tours/screens/TourUI.h"
#include "engine/template/Templates.h"

void RegisterTourScreens() {
    // The list is registered as a class and not as a template, unlike the pages and rows below.
    Classes::Add<TourRankOSA>();

    Templates::Add<TourUI>();
    Templates::Add<TourItem>();
    Templates::Add<TourDetailUI>();
    Templates::Add<TourRankItem>();
    Templates::Add<TourRewardPanel>();
    Templates::Add<TourRewardUI>();
    Templates::Add<TourFightObtainItemsUI>();
    Templates::Add<TourNoTicketUI>();
    Templates::Add<TourBuyTicketUI>();
    Templates::Add<TourBuyTicketItem>();
    // Runs last, so that the pages are registered before their previews.
    RegisterTourScreenPreviews();
}
