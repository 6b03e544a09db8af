// The season on the page of battles between players: how long it runs, where the player stands, and what the
// big button does because of it: it collects the last season's rewards, enters the new one, or begins a
// battle. With the brawl chosen, it leads to that.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "ui/battle_tab/battle_mode_dropdown_controller.h"
#include "ui/battle_tab/brawl_entry.h"
#include "ui/battle_tab/start_battle_button_controller.h"
#include "ui/widgets/timer.h"

namespace Zal {

class SeasonalTournamentController : public Engine::Component {
 public:
  static constexpr float WIDTH = 488, HEIGHT = 112;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Use(BattleModeDropdownController& modes) { _modes = modes; }

  // The button begins a battle, unless there is something to do before.
  void RefreshSeasonalVisual(StartBattleButtonController& button);
  void EnterBrawl() { _brawl.Enter(); }
  // There is nothing to see while no season is known, or a brawl is chosen.
  bool IsShown() const { return _group->Alpha > 0; }

 private:
  void OnEnabled() override;
  void OnDisabled() override { _brawl.Leave(); }
  void Refresh();
  void ShowTime();
  void ShowStanding();
  // The present one, or else the one that ended last; none before the first.
  Engine::Ptr<ITournamentEvent> SeasonOfRanking() const;
  void RemindOfBattles(GameMode mode) const;
  void StartBattle();
  void LookForOpponent();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<Timer> _currentSeasonTimer;
  Engine::Ref<Engine::Text> _standing;             // the player's score
  Engine::Ref<Engine::Button> _leaderboardButton;  // the whole plate: everybody's places
  Engine::Ref<Engine::Button> _rewardsInfoButton;  // what the season brings
  Engine::Ref<BattleModeDropdownController> _modes;

  Engine::Ptr<ITournamentEvent> _seasonalTournamentEvent;
  Engine::Ref<StartBattleButtonController> _button;
  BrawlEntry _brawl;
};

}  // namespace Zal
