#include "devtools/menus/battles/battle_debug_text.h"

#include <cmath>

#include "battle/match/battle_creature.h"
#include "battle/match/match_controller.h"
#include "battle/model/match_update_parameters.h"
#include "events/cheat_events.h"
#include "events/debug_menu_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"
#include "ui/battle/health_bars/health_bar.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/points/knock_out_points.h"

namespace Zal {

namespace {

constexpr Engine::Vector2 SIZE{400, 150}, BELOW_BAR{0, -130}, BESIDE_POINTS{-130, 0};

std::string TextOf(const Unit& unit) {
  const BattleDebugValues& shown = BattleDebugValues::Current();
  std::string text;
  if (shown.UnitStateDebugTextVisibility) {
    const auto* const creature = dynamic_cast<const BattleCreature*>(&unit);
    text += creature ? std::string(NameOf(creature->GetCurrentState())) + "\n" : "";
  }
  if (shown.SpeedFactorTextVisibility) {
    const auto speed = std::lround(unit.GetNormalizedSpeed());
    const auto present = std::lround(UnitDescriptor::ConvertLongToFloat(unit.SpeedBuffed));
    text += "speed: " + std::to_string(present) + "/" + std::to_string(speed) + "\n";
  }
  if (shown.ExtraDebugTextVisibility) {
    text += "id: " + std::to_string(unit.Id) + "\n" + std::to_string(unit.CurrentHp) + "/" +
            std::to_string(unit.BaseHp);
  }
  return text;
}

// There already when a creature comes back.
void Write(Engine::SceneObject& place, Engine::Vector2 beside, std::function<std::string()> say) {
  if (place.GetBelow<DebugText>(Engine::Search::All)) return;
  DebugText& label = Engine::Instantiate(Engine::Template<DebugText>(), &place);
  Engine::RectOf(label).SetAnchoredPosition(beside);
  label.Say = std::move(say);
}

// Also over the boss of a raid, whose bar is part of the interface.
void WriteOverCreatures(Engine::World& world) {
  for (const auto& bar : world.FindAll<HealthBar>())
    Write(bar->Owner(), BELOW_BAR, [bar] { return bar && bar->Unit() ? TextOf(*bar->Unit()) : ""; });
}

void WritePoints(Engine::World& world) {
  for (const auto& points : world.FindAll<KnockOutPoints>()) {
    Write(points->Owner(), BESIDE_POINTS, [side = points->TeamIndex()] {
      const auto& teams = MatchController::Instance().Teams();
      const bool isThere = side >= 0 && side < std::ssize(teams);
      return isThere && BattleDebugValues::Current().ExtraDebugTextVisibility
                 ? std::to_string(teams[size_t(side)]->GetPoints())
                 : "";
    });
  }
}

}  // namespace

void DebugText::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  GatherParts(*this);
  BattleParts::PlaceLabel(*_label, {}, SIZE, 30);
  _label->IsRaycastTarget = false;
}

void BattleDebugText::OnEnabled() {
  using namespace EventDelegate;
  BattleDebugValues& shown = GetWorld().Get<BattleDebugValues>();
  _listeners.Add(ReadyToGoInBattle, [&shown] {
    shown = {.UnitStateDebugTextVisibility = true, .SpeedFactorTextVisibility = true};
  });
  _listeners.Add(StateDebugTextForUnit,
                 [&shown](bool isVisible) { shown.UnitStateDebugTextVisibility = isVisible; });
  _listeners.Add(SpeedFactorTextForBattle,
                 [&shown](bool isVisible) { shown.SpeedFactorTextVisibility = isVisible; });
  _listeners.Add(ExtraDebugTextForUnit,
                 [&shown](bool isVisible) { shown.ExtraDebugTextVisibility = isVisible; });
  const auto note = [&shown](const char* state) {
    return [&shown, state](const Ptr<Parameters>& player) {
      shown.Players[player->getParam(MatchUpdateParameters::ID)] = state;
    };
  };
  _listeners.Add(PlayerReady, note("ready"));
  _listeners.Add(PlayerConnected, note("there"));
  _listeners.Add(PlayerDisconnected, note("away"));
  _listeners.Add(AddHealthBarEvent, [this](const Ref<HealthBar>&, const Ref<Unit>&) {
    WriteOverCreatures(GetWorld());
    WritePoints(GetWorld());
  });
  // The result of the battle is behind the menu.
  _listeners.Add(CheatEndMatch, &FireCloseDebugMenu);
}

}  // namespace Zal
