#include "ui/battle/creature_tool_tip.h"

#include <cmath>

#include "base/values/text.h"
#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "ui/battle/battle_parts.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

using namespace BattleParts;

namespace {

// A value as the battle has it, in the colour of what became of it.
std::string Changed(float initial, float now, const std::string& unit = "") {
  const std::string value = std::to_string(std::lround(now)) + unit;
  if (std::lround(initial) == std::lround(now)) return value;
  return (now > initial ? HELP_TAG : HARM_TAG) + value + "</color>";
}

}  // namespace

void CreatureToolTip::Show(const Unit& unit, Engine::SceneObject& parent) {
  if (TooltipManager::IsTooltipShown()) return;
  if (const auto shown = TooltipManager::ShowTooltip(Engine::Template<CreatureToolTip>(), parent))
    shown->Fill(unit);
}

void CreatureToolTip::Describe(Engine::Fields& fields) {
  fields("_shade", _shade, Engine::OnSameObject{});
  fields("_panel", _panel);
  fields("_title", _title);
  fields("_stats", _stats);
  fields("_effects", _effects);
  fields("_abilities", _abilities);
  fields("_resistances", _resistances);
}

void CreatureToolTip::ArrangeTemplate() {
  PutPart(Owner(), {}, {});
  RectOf(*this).Stretch();
  MakeSurface(*_shade, Hex(0x040A14, 0.6f));
  _shade->IsRaycastTarget = true;
  PlaceSurface(*_panel, {0, 40}, {960, 1420}, Hex(0x2B4A70));
  PlaceLabel(*_title, {0, 690}, {900, 70}, 50);
  PlaceLabel(*_stats, {0, 575}, {900, 140}, 34);
  PlaceLabel(*_effects, {0, 390}, {880, 210}, 30);
  _effects->Wraps = true;
  PutPart(_abilities->Owner(), {0, 0}, {900, 540});
  PutPart(_resistances->Owner(), {0, -480}, {900, 340});
}

void CreatureToolTip::OnPointerClick(const Engine::PointerEvent&) { TooltipManager::HideTooltip(); }

void CreatureToolTip::Fill(const Unit& unit) {
  if (!unit.CreatureData()) return;
  _title->SetText(Localize(unit.CreatureData()->LocalizedKeyName) + "  <size=70%>" +
                  Localize("IDS_LEVEL_DYNAMIC", {unit.Level}) + "</size>");
  _stats->SetText(StatsOf(unit));
  _effects->SetText(EffectsOf(unit));
  _abilities->Init(unit.CreatureData(),
                   {.Display = {.IsOneVsOne = !MatchController::Instance().Settings.IsTeamMode()}});
  std::vector<ShownResistance> resistances;
  for (const auto& resistance : unit.Resistances)
    resistances.push_back({resistance->Type, resistance->GetInitialValue(), resistance->GetBuffedValue()});
  if (resistances.empty()) {
    _resistances->Initialize(*unit.CreatureData());
  } else {
    _resistances->Initialize(resistances);
  }
}

std::string CreatureToolTip::StatsOf(const Unit& unit) {
  const auto shown = [](int64_t value) { return UnitDescriptor::ConvertLongToFloat(value); };
  return Localize("IDS_BATTLE_STATS",
                  {std::to_string(std::max(unit.CurrentHp, 0)) + " / " + std::to_string(unit.BaseHp),
                   Changed(shown(unit.AttackMax), shown(unit.AttackBuffed)),
                   Changed(shown(unit.SpeedAttribute), shown(unit.SpeedBuffed)),
                   Changed(100 * shown(unit.Defence), 100 * shown(unit.ArmorBuffed), "%"),
                   Changed(100 * shown(unit.CriticalHit), 100 * shown(unit.CriticalBuffed), "%")});
}

std::string CreatureToolTip::EffectsOf(const Unit& unit) {
  std::string text;
  for (const auto& effect : unit.GetEffects<BattleEffectDuration>()) {
    if (effect->GetLocId().empty()) continue;
    text += (text.empty() ? "" : "\n") + std::string(effect->IsDebuff() ? HARM_TAG : HELP_TAG) +
            Localize(effect->GetLocId()) + "</color>  " + effect->GetLocalizedDescription();
  }
  return text.empty() ? Localize("IDS_BATTLE_NO_EFFECTS") : text;
}

}  // namespace Zal
