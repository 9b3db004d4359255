/*
 * Defines RegisterProgressionSamples with an empty body, so calling it adds nothing.
 */
#include "career/progression/screens/ProgressionScreens.h"
#include "ui/common/Samples.h"

void RegisterProgressionSamples() {}
