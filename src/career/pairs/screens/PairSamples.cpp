/*
 * Defines the registration of pair samples with an empty body.
 */
#include "career/pairs/screens/PairScreens.h"
#include "ui/common/Samples.h"

void RegisterPairSamples() {}
