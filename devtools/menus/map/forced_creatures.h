// Puts the creatures that developers want in front of the player on the map. The server lets developers hunt them.
#pragma once
#include "data/records/forward.h"
#include "engine/scene/component.h"

namespace Zal {

class ForcedCreatures : public Engine::Component {
 private:
  void OnCreated() override;
  void Place(const std::string& species);
  // Any that lives on the map.
  void PlaceAny();

  int32_t _count = 0;
};

}  // namespace Zal
