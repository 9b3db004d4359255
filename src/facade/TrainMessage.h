// The feed's messages about training. Their wording is drawn from the variants of the message table.
#pragma once

#include <string>
#include <vector>

#include "data/conf/ConfEnums.h"

struct ConfSpecialTrain;
struct MessageBase;

namespace TrainMessage {
// A trainer left: the finished text and its icon.
MessageBase Create(const std::string& text, const std::string& icon);
// A special training is over.
MessageBase Create(const ConfSpecialTrain& train);
// Routine training: names up to two abilities that rose a level, or else up to three that were trained.
MessageBase Create(const std::vector<ConfAbilityEnum>& abilitys, const std::vector<ConfAbilityEnum>& levelUpAbilitys);
}  // namespace TrainMessage
