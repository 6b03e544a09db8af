// A creature of the player's in his own surroundings. Its sheet leads here, and back there it goes.
#pragma once
#include "data/records/creatures/creature_static_data.h"
#include "session/states/game_state_controller.h"

namespace Zal {

class VaVezerode_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

  // To the sheet of this creature.
  static void LeaveTo(const Engine::Ptr<CreatureStaticData>& species);

 private:
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;

  Engine::Ptr<CreatureStaticData> Species() const;
  bool HasSanctuaryLook() const;
  void LoadCreature();

  int32_t _visits = 0;  // what was asked for in an earlier one comes too late
};

}  // namespace Zal
