// Tells the device's attribution service of milestones and payments, unless the player is too young or the server has switched
// it off. Whether it may pass them on is the player's choice. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace OrvexNet {
struct LoginThirdPartyIdentifiers;
}

namespace Zal {

class AttributionReports : public ComponentSingleton<AttributionReports> {
 public:
  // By which name the service knows this device, unless it may not: for the login.
  static void AddIdentifiers(OrvexNet::LoginThirdPartyIdentifiers& identifiers);
  // A milestone that the game doesn't report by itself: the player may use the map.
  static void TrackMapUnlocked();

 private:
  void OnCreated() override;
  static bool IsEnabled();
  void Start() const;
};

}  // namespace Zal
