#include "career/competitions/screens/CompetitionScreens.h"

#include "engine/template/Templates.h"

void RegisterCompetitionScreens() {}
