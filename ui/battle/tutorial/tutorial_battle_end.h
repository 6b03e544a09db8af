// After the player's first battle the mascot has a word for the winner, or for the loser.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class TutorialBattleEnd : public Engine::Component {
 private:
  void OnEnabled() override;
};

}  // namespace Zal
