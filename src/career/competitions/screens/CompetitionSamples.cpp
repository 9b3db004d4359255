/*
 * Defines a registration function with an empty body, so calling it adds no samples.
 */
#include "career/competitions/screens/CompetitionScreens.h"
#include "ui/common/Samples.h"

void RegisterCompetitionSamples() {}
