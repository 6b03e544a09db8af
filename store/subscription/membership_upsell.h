// Offers the membership where members would have got more: after a flight of the drone, when the nest of the day is
// opened, and on the map. After some supply drops, whoever isn't a member reads of it. Elsewhere it comes unasked only to
// those who have never been members, and mostly not again for some days when they have declined: the authored
// DroneVIPUpsellConfig says how many. Main thread.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/forward.h"
#include "engine/core/ptr.h"

namespace Zal {

class MembershipUpsell : public ComponentSingleton<MembershipUpsell> {
 public:
  // The nest opens once he has answered, or at once when there is nothing to offer.
  static void OfferBeforeNest(const std::function<void()>& openNest);
  // He looks at the nest, and asks for it himself.
  static void OfferForNest();
  // He looks at a creature or a supply drop that only members reach, and asks for it himself.
  static void OfferForCreature();
  static void OfferForSupplyDrop();
  // He has opened a supply drop of those that offer it. True when it is time again, and the membership is offered.
  static bool OfferAfterSupplyDrop();

 private:
  void OnEnabled() override;
  static bool IsDueAfterFlight(const CreatureStaticData& species);
  static void OfferAfterFlight(const Engine::Ptr<CreatureStaticData>& species);
};

}  // namespace Zal
