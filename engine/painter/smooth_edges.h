// Draws surfaces whose edges are mixed with what lies behind them. It takes several times as long.
#pragma once
#include "engine/painter/surface_rows.h"

namespace Engine {

void DrawSmoothly(const Drawing::Scenery& scenery, const Rows& rows);

}  // namespace Engine
