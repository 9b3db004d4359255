#pragma once

#include <string>

struct ConfMainMsg;

// Picks one of the message's variants, among those that the golfer has not read for the longest time: a joke that is
// repeated too soon is not funny.
std::string PickNewsText(const ConfMainMsg& message);
