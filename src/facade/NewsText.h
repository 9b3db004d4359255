#pragma once

#include <string>

struct ConfMainMsg;

// One of the message's variants: among those that the golfer has not read for longest, since a joke that comes back
// soon is none.
std::string NewsText(const ConfMainMsg& message);
