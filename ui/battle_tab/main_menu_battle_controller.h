// The page of battles between players: his arena, his trophies, his team, the button that begins the search for an
// opponent, and the incubators that he has won.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "features/battle_incubators/battle_incubator_controller.h"
#include "features/battle_incubators/daily_battle_incubator_controller.h"
#include "ui/battle_tab/seasonal_tournament_controller.h"
#include "ui/tournaments/tournament_list_button_controller.h"

namespace Zal {

class MainMenuBattleController : public Engine::Component {
 public:
  // The player has reached an arena whose reward he hasn't been shown yet.
  static bool IsArenaUnlockFlowNeeded();

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }

  void UpdateArenaText();
  void ShowTeam();
  void SetupVisual();
  void OnAskForMatchmaking();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Image> _arenaIcon;
  Engine::Ref<Engine::Text> _arenaName, _trophies, _teamTitle, _hint;
  Engine::Ref<Engine::Button> _infoButton;  // to the ladder of arenas
  Engine::Ref<Engine::Button> _watchButton;
  std::vector<Engine::Ref<CreatureSlot>> _team;
  Engine::Ref<StartBattleButtonController> _battleButtonController;
  Engine::Ref<PvpIncubatorCostReductionController> _incubatorBanner;
  Engine::Ref<BattleIncubatorController> _incubators;
  Engine::Ref<DailyBattleIncubatorController> _dailyIncubator;
  Engine::Ref<SeasonalTournamentController> _season;
  Engine::Ref<BattleModeDropdownController> _modes;
  Engine::Ref<TournamentListButtonController> _tournaments;

  bool _combatAlreadyClicked = false;  // until the page is opened anew
  Engine::Listeners _listeners;
};

}  // namespace Zal
