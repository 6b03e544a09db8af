// The machine's loudspeakers: play what the world's sources do, on a thread of their own. Without a sound device, the
// game runs on in silence.
#pragma once
#include <cstdint>

#include "engine/scene/forward.h"

namespace Zal {

class Speaker {
 public:
  // The world must outlive it.
  explicit Speaker(Engine::World& world);
  ~Speaker();
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

 private:
  uint32_t _device = 0;  // none
};

}  // namespace Zal
