// Managers that do nothing, for tests that link only a part of the career or none of it. Tests may replace them.
#pragma once

#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/Guide.h"
#include "facade/News.h"
#include "facade/Seasons.h"
#include "facade/SideCompetitions.h"
#include "facade/Training.h"

namespace GameLogic {
inline const bool managersAreEmpty = [] {
    Managers& managers = TheManagers();
#define CAREER_EMPTY(Name, Interface) managers.Name = [] { return new Interface; };
    CAREER_MANAGERS(CAREER_EMPTY)
#undef CAREER_EMPTY
    return true;
}();
}  // namespace GameLogic
