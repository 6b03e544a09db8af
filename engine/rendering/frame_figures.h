// What the latest frame took to draw: World::Get<FrameFigures>().
#pragma once
#include <cstddef>

namespace Engine {

struct FrameFigures {
  size_t DrawCalls = 0;
};

}  // namespace Engine
