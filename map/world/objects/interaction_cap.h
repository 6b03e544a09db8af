// What features add to an object on the map, or to a creature beside it, for others to look at.
#pragma once
#include "engine/interface/text.h"
#include "engine/scene/component.h"

namespace Zal {

// How often the player can use the objects of a live event.
class InteractionCap final : public Engine::Component {
 public:
  int32_t Cap = 0;
  std::string CapFeatureGUID;

  bool CheckCapReached() const;
};

// How often the player can hunt the creatures of a live event.
class HuntLimit final : public Engine::Component {
 public:
  int32_t Cap = 0;
};

class LocalizedName final : public Engine::Component {
 public:
  std::string LocalizationId;
  // In the player's language; empty without a name.
  std::string Text() const;
};

// The object offers the subscription.
class MapObjectVipUpsell final : public Engine::Component {};

// The player can watch a video and open it once more.
class SpeedUpVideo final : public Engine::Component {};

}  // namespace Zal
