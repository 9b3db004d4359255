/*
 * Defines the registration of pair screens with an empty body.
 */
#include "career/pairs/screens/PairScreens.h"

#include "engine/template/Templates.h"

void RegisterPairScreens() {}
