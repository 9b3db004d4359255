// The ground of a course's fairways. Drives are longer but less accurate on hard ones, and the reverse on soft ones.
#pragma once

#include "engine/base/NamedEnum.h"

NAMED_ENUM(FairwayType, HARD = 1, SOFT = 2);
