// Tells when an object on the map can be used again. The clock is the server's, in seconds.
#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace Zal {

class Cooldown final : public Engine::Component {
 public:
  // Also that of an object which was never to be seen, and so has run no hook.
  ~Cooldown() override { StopCooldown(); }

  // Raised once when it is over.
  Engine::Event<> CooldownEnd;

  // Begins anew; one that is over already tells so in the next round of the map's objects.
  void StartCooldown(int64_t end);
  void StopCooldown();
  bool IsReady() const { return _end <= Now(); }

  static int64_t Now();

 private:
  void Execute();

  int64_t _end = 0;
};

}  // namespace Zal
