// How much the device can draw. Decided by its memory at the first start, and kept from then on.
#pragma once
#include <cstdint>

namespace Engine {
class World;
}

namespace Zal {

// The numbers are those of the quality levels.
enum class GraphicsTier : int32_t { High, Medium, Low, VeryLow };

struct GraphicsTiers {
  static GraphicsTier EvaluateHardware(int64_t memoryInMegabytes);
  // Decides it when it isn't known yet, and has the device draw accordingly.
  static GraphicsTier Apply(Engine::World& world);
  // In frames a second.
  static int32_t MaxFrameRate(GraphicsTier tier);
  static int32_t PowerSaveFrameRate(GraphicsTier tier);
};

}  // namespace Zal
