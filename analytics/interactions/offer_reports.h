// Tells analytics what the player looks at before he decides: what may be in an incubator, and the gift for coming back. There
// once, and in every scene.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class OfferReports : public Engine::Component {
 private:
  void OnCreated() override;
};

}  // namespace Zal
