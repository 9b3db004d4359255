// Why an item was granted or taken. Never change a name: the log server records it with changes of diamonds.
#pragma once

#include "engine/base/NamedEnum.h"

NAMED_ENUM(ItemChangeReason, DevelopTest = 0, DevelopAdd, BuyShop, OpenShopBox, DevelopBox, ClearTrainCD, RecoverInjury,
           RecoverStatus, RecoverHP, ClearSeasonCD, BuyAdvocate, BuyLuckyBall, ProcessPurchase, ClubTargetResult,
           RandomEvent, AllStarWeekend, RedemptionCode, Email, Achievement, TimeLineEvent, MatchTarget, OpenBallShopBox,
           RefundPurchase, BattlePassReward, TriggerGiftCost, TriggerGiftReward, BattlePassUpgrade,
           IndividualTourReward, TourTicketQuickBuy, TourTicketMultipleBuy, TourTicketWatchAd, CelebritySponsor,
           CelebrityReward, ExperienceCoach, TalentUnlock, TalentUpgrade, LuckyWheelPlay, XMas);
