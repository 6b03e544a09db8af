/*
 * Hands a permission state to the main thread as posted work with its own copy.
 */
#include "events/map_events.h"

#include "engine/scene/world.h"

namespace Zal::EventDelegate {

void OnLocationPermissionReceived(LocationPermissionState state) {
  Engine::World::Current().MainThread.Post(
      Engine::Work([state] { LocationPermissionReceived.Raise(state); }));
}

}  // namespace Zal::EventDelegate
