// The ground of a course's fairways: hard ones run, soft ones hold.
#pragma once

#include "core/NamedEnum.h"

NAMED_ENUM(FairwayType, HARD = 1, SOFT = 2);
