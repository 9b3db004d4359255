#include "career/pro/screens/ProScreens.h"

#include "engine/template/Templates.h"

void RegisterProScreens() {}
