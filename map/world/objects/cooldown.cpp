#include "map/world/objects/cooldown.h"

#include "map/world/objects/map_object_updater.h"
#include "session/time/network_timer.h"

namespace Zal {

int64_t Cooldown::Now() { return NetworkTimer::GetServerTime() / 1000; }

void Cooldown::StartCooldown(int64_t end) {
  StopCooldown();
  _end = end;
  MapObjectUpdater::Register(this, [this] { Execute(); });
}

void Cooldown::StopCooldown() { MapObjectUpdater::Unregister(this); }

void Cooldown::Execute() {
  if (!IsReady()) return;
  StopCooldown();
  CooldownEnd.Raise();
}

}  // namespace Zal
