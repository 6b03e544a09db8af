// Fetches the live events anew each day, for games that stay open. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class EventRenewal : public ComponentSingleton<EventRenewal> {
 private:
  void OnCreated() override { Start(Renew()); }
  static Engine::Routine Renew();
};

}  // namespace Zal
