// Names for the career's news.
// Saves contain the numbers: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

// Names the rows of ConfMainMsg, so that code can pick a message for the feed by name. The numbers
// form three blocks: 1 to 23 for general career news, 101 to 108 for the Battle names and 201 to
// 204 for the WorldMsg names. The gaps leave free numbers within reach of each block.
NAMED_ENUM(ConfMainMsgEnum, welcomeMessage = 1, trainingComplete = 2, abilityLevelUp = 3, abilityExpUp = 4,
           coachResigned = 5, coachLowLevel = 6, playerRetired = 7, signUpDraftAgeRequire = 8, signUpDraft = 9,
           signUpComfirm = 10, matchAdvanced = 11, chooseAnswer = 12, playerStarted = 13, matchRoundInfo = 14,
           staminaRecover = 15, statusRecover = 16, matchStartSeason = 17, EventMessage = 18, LuckyBallExpired = 19,
           matchStartPlayoff = 20, BallBroken = 21, CourseStrokeRecord = 22, GolfShaftSale = 23, BattleBirdShot = 101,
           BattleBirdShotTop10 = 102, BattleRoundTop1 = 103, BattleEagleShot = 104, BattleOneHole = 105,
           BattleMoreBogey = 106, BattleRankDown = 107, BattleWindEffect = 108, WorldMsgChampion = 201,
           WorldMsgRankTop = 202, WorldMsgRankBottom = 203, WorldMsgLeadingWin = 204);
