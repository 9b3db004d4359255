#include "career/tours/screens/TourScreens.h"

#include "engine/template/Templates.h"

void RegisterTourScreens() {}
