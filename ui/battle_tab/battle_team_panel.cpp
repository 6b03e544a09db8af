#include "ui/battle_tab/battle_team_panel.h"

#include "creatures/cards/card_parts.h"
#include "session/player/player_save.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

void BattleTeamPanel::Describe(Engine::Fields& fields) { fields("_team", _team, Engine::Count{TEAM_SIZE}); }

void BattleTeamPanel::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();  // each place has a plate of its own
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  const float step = (WIDTH - CreatureCard::WIDTH) / (COLUMNS - 1);
  for (size_t place = 0; place < _team.size(); place++) {
    const auto column = float(place % COLUMNS), row = float(place / COLUMNS);
    PlaceFromTop(*_team[place], column * step, row * (CreatureCard::HEIGHT + GAP),
                 {CreatureCard::WIDTH, CreatureCard::HEIGHT});
  }
}

void BattleTeamPanel::OnEnabled() {
  const auto team = PlayerSave::Instance().GetCreaturesInDeck(CreatureDeckContextId::PVP);
  for (size_t place = 0; place < _team.size(); place++) {
    _team[place]->OnTapped = [] {
      ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::ROSTER_INDEX, "battle_team");
    };
    if (place < team.size()) {
      _team[place]->ShowCreature(team[place], RosterSortingType::Default, false);
    } else {
      _team[place]->ShowEmpty("+");
    }
  }
}

}  // namespace Zal
