/*
 * Compiles Signal<void()> here, as the header's extern template declaration requires.
 */
#include "engine/base/Signal.h"

template class Signal<void()>;
