// The feed's messages about training. Each picks one of the variants in the message table.
#pragma once

#include <string>
#include <vector>

#include "data/conf/ConfEnumTypes.h"

struct ConfSpecialTrain;
struct MessageBase;

namespace TrainMessage {
// Says that a trainer has left. Takes the finished text and its icon.
MessageBase Create(const std::string& text, const std::string& icon);
// Says that a special training is over.
MessageBase Create(const ConfSpecialTrain& train);
// About routine training: names up to two abilities that rose a level or, if none did, up to three that were trained.
MessageBase Create(const std::vector<ConfAbilityEnum>& abilitys, const std::vector<ConfAbilityEnum>& levelUpAbilitys);
}  // namespace TrainMessage
