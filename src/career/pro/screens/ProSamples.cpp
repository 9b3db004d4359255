#include "career/pro/screens/ProScreens.h"
#include "ui/common/Samples.h"

void RegisterProSamples() {}
