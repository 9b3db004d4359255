// Declares the enumerations of the other Conf…Enums.h headers, for headers that only pass their values on. A file that
// names values, or converts them to text, includes the header of their subject. So only such files are compiled again
// after a new value.
#pragma once

#include "engine/base/NamedEnum.h"

DECLARE_NAMED_ENUM(ConfAbilityEnum);
DECLARE_NAMED_ENUM(ConfAchvTriggerEnum);
DECLARE_NAMED_ENUM(ConfCelebrityNpcTypeEnum);
DECLARE_NAMED_ENUM(ConfCoreAbilityEnum);
DECLARE_NAMED_ENUM(ConfCountryEnum);
DECLARE_NAMED_ENUM(ConfEventEnum);
DECLARE_NAMED_ENUM(ConfGolfBallEnum);
DECLARE_NAMED_ENUM(ConfGolfShaftEnum);
DECLARE_NAMED_ENUM(ConfGoodsEnum);
DECLARE_NAMED_ENUM(ConfHonorEnum);
DECLARE_NAMED_ENUM(ConfIndividualFestivalRewardGroupEnum);
DECLARE_NAMED_ENUM(ConfItemTypeEnum);
DECLARE_NAMED_ENUM(ConfMainMsgEnum);
DECLARE_NAMED_ENUM(ConfMatchEnum);
DECLARE_NAMED_ENUM(ConfMatchTypeEnum);
DECLARE_NAMED_ENUM(ConfNCAAAreaEnum);
DECLARE_NAMED_ENUM(ConfPlayStyleEnum);
DECLARE_NAMED_ENUM(ConfPvpAchvTriggerEnum);
DECLARE_NAMED_ENUM(ConfPvpBallEnum);
DECLARE_NAMED_ENUM(ConfPvpBoxEnum);
DECLARE_NAMED_ENUM(ConfPvpClubEnum);
DECLARE_NAMED_ENUM(ConfPvpClubTypeEnum);
DECLARE_NAMED_ENUM(ConfPvpConquestCoursePassEnum);
DECLARE_NAMED_ENUM(ConfPvpGoodsEnum);
DECLARE_NAMED_ENUM(ConfPvpGoodsTypeEnum);
DECLARE_NAMED_ENUM(ConfPvpGroundTypeEnum);
DECLARE_NAMED_ENUM(ConfPvpItemTypeEnum);
enum class ConfPvpNotificationEnum : int;
DECLARE_NAMED_ENUM(ConfPvpQuestTriggerEnum);
DECLARE_NAMED_ENUM(ConfPvpResourceEnum);
DECLARE_NAMED_ENUM(ConfResourceEnum);
DECLARE_NAMED_ENUM(ConfScheduleTypeEnum);
DECLARE_NAMED_ENUM(ConfTalentEffectEnum);
DECLARE_NAMED_ENUM(ConfTalentEnum);
DECLARE_NAMED_ENUM(ConfTalentGroupEnum);
DECLARE_NAMED_ENUM(ConfTourBuyTicketEnum);
DECLARE_NAMED_ENUM(ConfTriggerShopTypeEnum);
DECLARE_NAMED_ENUM(ConfXmasTaskEnum);
DECLARE_NAMED_ENUM(EligibilityRule);
DECLARE_NAMED_ENUM(MatchParticipantType);
DECLARE_NAMED_ENUM(PersonalTrainType);
DECLARE_NAMED_ENUM(TargetType);
