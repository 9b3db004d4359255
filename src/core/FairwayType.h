// The ground of a course's fairways: hard ones run, soft ones hold.
#pragma once

#include "engine/base/NamedEnum.h"

NAMED_ENUM(FairwayType, HARD = 1, SOFT = 2);
