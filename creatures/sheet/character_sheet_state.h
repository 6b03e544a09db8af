// All about one creature, over the main menu: its laboratory and the sheet's interface, each a scene. From a hybrid
// the player looks at its ingredients, or from these at their hybrids, and comes back the same way.
#pragma once
#include "data/framework/content.h"
#include "engine/core/listeners.h"
#include "session/states/game_state_controller.h"

namespace Zal {

class CharacterSheet_State : public AbstractState<GameStateController> {
 public:
  using AbstractState::AbstractState;

 private:
  using Species = Engine::Ptr<CreatureStaticData>;

  void SetParameters(const Engine::Ptr<Parameters>& parameters) override;
  void OnEnter() override;
  void OnExit() override;
  std::vector<std::string> GetBundlesToLoad() override;

  void Load();
  void LoadScene(const std::string& name);
  void LoadSounds();
  void LoadSound(const Key<Engine::Ptr<AudioEvent>>& kind, const SoundLink& link);
  // Fills the sheet once nothing is left to be loaded.
  void OnPartLoaded();
  void GoBack();
  void GoToPreviousCreature();
  void GoToVaVezerode();

  std::string _sceneName;
  Species _creatureData;
  std::vector<Species> _previousCreatureDatas;  // the last one is on top
  std::string _skinId;                          // in which the creature is seen
  Engine::Ptr<Parameters> _sfxParams;
  int32_t _partsToLoad = 0;
  int32_t _visits = 0;  // what was asked for in an earlier one comes too late
  bool _needToSortRoster = false;
  Engine::RoutineHandle _release;
  Engine::Listeners _listeners;
};

}  // namespace Zal
