// Names for abilities, training and talents.
// Saves contain the numbers: never change them.
#pragma once

#include "engine/base/NamedEnum.h"

// These are the ids of ConfAbility rows, so a new ability needs the same number here and in its
// table.
NAMED_ENUM(ConfAbilityEnum, Driving_Distance = 1, Driving_Accuracy = 2, Fairway_Shot = 3, Fade_Draw = 4,
           Up_Down_Hill_Shot = 5, Flop_Shot = 6, Spin_Control = 7, Chip_Shot = 8, Pitch_Shot = 9, Long_Putting = 10,
           Short_Putting = 11, Green_Reading = 12);
NAMED_ENUM(ConfCoreAbilityEnum, TEE = 200001, Long = 200002, Middle = 200003, Save = 200004, Green = 200005);
// The type also decides the currency of a trainer's `WeekCost`: diamonds for AdvancedExp, money
// for the others.
NAMED_ENUM(PersonalTrainType, Physical = 1, Ball = 2, AdvancedExp = 3);
NAMED_ENUM(ConfTalentEnum, Power = 300001, Control = 300002, Stamina = 300003, Impact = 300004);
// ConfTalent2 refers to these by name in `EftType`, so renaming one affects the table too.
NAMED_ENUM(ConfTalentEffectEnum, EFT_Drive = 1, EFT_Long = 2, EFT_Mid = 3, EFT_Putt = 4, EFT_Save = 5, EFT_Tempo = 6,
           EFT_Focus = 7, EFT_BATTLEPASS = 8);
NAMED_ENUM(ConfTalentGroupEnum, Longgame = 1, Approach = 2, Mental = 3);
