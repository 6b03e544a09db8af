// Whoever includes it begins on the test day.
#pragma once
#include "engine/core/machine_date.h"

namespace Engine {

inline const bool IS_TEST_DAY = (BeginOnTestDay(), true);

}  // namespace Engine
