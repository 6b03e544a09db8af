// Says on the battle tab that incubators cost less, from when a live event brings that until the player comes there. Then he
// knows, and isn't told again before the next start.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class IncubatorDiscountNews : public Engine::Component {
 private:
  void OnCreated() override;

  bool _isSeen = false;
};

}  // namespace Zal
