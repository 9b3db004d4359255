#pragma once
#include "engine/base/NamedEnum.h"
