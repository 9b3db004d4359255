#include "career/pro/screens/ProScreens.h"

void RegisterProSamples() { RegisterCupSamples(); }
