// The page of battles between players. From top to bottom: where he fights, what goes on there, his team, the
// button that begins the search for an opponent, and the incubators that he has won.
#pragma once
#include "features/battle_incubators/battle_incubator_controller.h"
#include "features/battle_incubators/daily_battle_incubator_controller.h"
#include "ui/battle_tab/arena_panel.h"
#include "ui/battle_tab/battle_team_panel.h"
#include "ui/battle_tab/brawl_crest_hud_controller.h"
#include "ui/battle_tab/brawl_notification.h"
#include "ui/battle_tab/seasonal_tournament_controller.h"
#include "ui/tournaments/open_tournament_button.h"
#include "ui/tournaments/tournament_list_button_controller.h"

namespace Zal {

class MainMenuBattleController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;

  Engine::Routine ReturnToArena();
  // Whoever has come to this page reads once about the rules of its arenas.
  Engine::Routine Welcome();
  // What there is to see beside the battle depends on its mode.
  void ShowMode();
  void PlaceBattleButton();
  void SetupVisual();

  Engine::Ref<ArenaPanel> _arena;
  Engine::Ref<OpenTournamentButton> _tournament;  // over it
  Engine::Ref<SeasonalTournamentController> _season;
  Engine::Ref<BrawlCrestHudController> _crests;  // in place of the season
  Engine::Ref<TournamentListButtonController> _tournaments;
  Engine::Ref<Engine::Text> _teamTitle, _hint;
  Engine::Ref<BattleModeDropdownController> _modes;
  Engine::Ref<BattleTeamPanel> _team;
  Engine::Ref<Engine::Button> _watchButton;
  Engine::Ref<StartBattleButtonController> _battleButtonController;
  Engine::Ref<BrawlNotification> _brawl;
  Engine::Ref<PvpIncubatorCostReductionController> _incubatorBanner;
  Engine::Ref<BattleIncubatorController> _incubators;
  Engine::Ref<DailyBattleIncubatorController> _dailyIncubator;
};

}  // namespace Zal
