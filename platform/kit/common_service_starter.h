// Tells the parent company's kit who the game is, as soon as the network is there, so that all its services go by the
// game's configuration.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class CommonServiceStarter : public Engine::Component {
 private:
  void OnEnabled() override;
  void Begin();
};

}  // namespace Zal
