// Ends the battle on the screen: when its result is known, the screen with the result takes the place of the battle's
// interface, and hears what there is to show.
#pragma once
#include "battle/forward.h"
#include "core/params/parameters.h"
#include "data/records/battles/game_mode.h"
#include "engine/scene/component.h"

namespace Zal {

class BattleController : public Engine::Component {
 public:
  // The scene with the result of a battle.
  static const char* ResultSceneOf(GameMode mode);

 private:
  void OnEnabled() override;

  void ShowResult(const Engine::Ptr<Parameters>& result);
  void OnResultSceneLoaded();

  Engine::Ptr<Parameters> _result;  // that is still to be shown
};

}  // namespace Zal
