#include "ui/battle_tab/battle_team_panel.h"

#include "features/live_events/brawl_event_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"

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

void BattleTeamPanel::Show(const Engine::Ptr<BrawlEvent>& brawl) {
  const PlayerSave& save = PlayerSave::Instance();
  const auto deck = brawl ? save.TryGetCreatureDeck(CreatureDeckContextId::BRAWL, brawl->TrackingId)
                          : save.TryGetCreatureDeck(CreatureDeckContextId::PVP);
  const std::vector<std::string> team = deck ? deck->CreatureList : std::vector<std::string>();
  const size_t size = brawl ? BrawlEventManager::BRAWL_TEAM_SIZE : TEAM_SIZE;
  for (size_t place = 0; place < _team.size(); place++) {
    CreatureSlot& slot = *_team[place];
    slot.Owner().SetActive(place < size);
    slot.OnTapped = [this] { Tapped.Raise(); };
    if (const auto creature = place < team.size() ? save.GetOwnedCreature(team[place]) : nullptr) {
      slot.ShowCreature(creature, RosterSortingType::Default, false);
    } else {
      slot.ShowEmpty(CreatureSlot::PLUS);
    }
  }
}

}  // namespace Zal
