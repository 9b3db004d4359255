#include "career/progression/screens/ProgressionScreens.h"

#include "engine/template/Templates.h"

void RegisterProgressionScreens() {}
