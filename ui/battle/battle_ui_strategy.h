// Turns the phases of a match into what the player sees and may do. There is one for each battle; its kind depends on the
// game mode.
#pragma once
#include <memory>

#include "engine/core/listeners.h"
#include "ui/battle/choices/battle_bottom_bar_controller.h"

namespace Zal {

class BattleUiStrategy {
 public:
  static std::unique_ptr<BattleUiStrategy> Create(BattleBottomBarController& bottomBar);
  virtual ~BattleUiStrategy() = default;

  bool IsSwapTrayOpen() const;
  // For a phase that had begun before the interface was there, or while it was hidden.
  void EnterCurrentPhase();

 protected:
  explicit BattleUiStrategy(BattleBottomBarController& bottomBar);
  // The server has accepted a choice.
  virtual void OnMatchPhaseActionChosen() = 0;
  void WaitForOthers(const char* reason);
  void TellToWait(const char* reason);
  void OfferAbilities();

 private:
  void ListenToPhases();
  void ListenToPlayer();

  void ShowBottomBar();
  void OnActionChoiceEnter();
  void OnActionRefused();
  void OnActionChoiceExit();
  void OnReplacementChoice();
  void OnActionResolutionEnter();
  void OnActionResolutionExit();
  void OnSwapButtonClicked();
  void AskForMove();

  BattleBottomBarController& _bottomBar;
  Engine::Listeners _listeners;
};

// One creature against another: a choice ends the player's turn.
class BattleUiStrategyPocketCreature2 final : public BattleUiStrategy {
 public:
  explicit BattleUiStrategyPocketCreature2(BattleBottomBarController& bottomBar)
      : BattleUiStrategy(bottomBar) {}

 private:
  void OnMatchPhaseActionChosen() override;
};

// Several on each side: the player may choose again until all have chosen, or until he confirms his turn where the mode asks
// him to.
class BattleUiStrategyTeamMode final : public BattleUiStrategy {
 public:
  explicit BattleUiStrategyTeamMode(BattleBottomBarController& bottomBar);

 private:
  void OnMatchPhaseActionChosen() override;

  Engine::Listeners _chosen;
};

}  // namespace Zal
