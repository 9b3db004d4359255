/*
 * Holds an empty registration function, so calling it has no effect.
 */
#include "career/tours/screens/TourScreens.h"
#include "ui/common/Samples.h"

void RegisterTourSamples() {}
