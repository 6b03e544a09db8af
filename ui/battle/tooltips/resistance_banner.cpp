#include "ui/battle/tooltips/resistance_banner.h"

#include <algorithm>
#include <cmath>

#include "base/values/text.h"
#include "battle/match/match_controller.h"
#include "battle/model/ability_result.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "creatures/sheet/resistance_ui_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SECONDS_FOR_EACH = 2;
constexpr Vector2 SIZE{380, 48};

template <class T>
bool Is(const BehaviorData& behavior) {
  return dynamic_cast<const T*>(&behavior) != nullptr;
}

// Empty for what nobody resists.
std::string_view ResistanceAgainst(const BehaviorData& behavior) {
  if (Is<BehaviorEffectDurationStunData>(behavior)) return "Stun";
  if (Is<BehaviorEffectDurationSwapPreventionData>(behavior)) return "SwapPrevention";
  if (const auto* change = dynamic_cast<const BehaviorEffectDurationBuffDebuffData*>(&behavior)) {
    constexpr std::string_view BY_ATTRIBUTE[] = {"Distraction", "SpeedDebuff", "CriticalChanceDebuff",
                                                 "ArmorDebuff", "HealDebuff"};
    return change->Percentage < 0 ? BY_ATTRIBUTE[size_t(change->AffectedAttribute)] : "";
  }
  if (Is<BehaviorEffectDurationTauntData>(behavior)) return "Taunt";
  if (Is<BehaviorDamageHpBasedData>(behavior)) return "Rend";
  if (Is<BehaviorEffectDurationDotData>(behavior)) return "DoT";
  if (Is<BehaviorEffectDurationVulnerableData>(behavior)) return "Vulnerability";
  if (const auto* change = dynamic_cast<const BehaviorEffectDurationResistanceBuffDebuffData*>(&behavior))
    return change->Percentage < 0 ? "Affliction" : "";
  return Is<BehaviorEffectDurationDazeData>(behavior) ? "Daze" : "";
}

}  // namespace

bool IsRaisedByPrestige(const Unit& unit, const std::string& resistance) {
  return unit.CreatureData() && CreaturePrestigeHelper::GetBonusResistancePercentageByType(
                                    *unit.CreatureData(), unit.CreaturePrestigeLevel, resistance) > 0;
}

std::vector<std::string> ResistanceBanner::GetResistancesFromAbilityBehaviors(const Unit& unit,
                                                                              int32_t abilityIndex) {
  std::vector<std::string> names;
  const auto ability = unit.Abilities().GetAbilityStaticData(abilityIndex);
  if (!ability) return names;
  for (const BehaviorItem& item : ability->BehaviorList) {
    const auto behavior = item.Behavior.GetNoWarning();
    const std::string_view name = behavior ? ResistanceAgainst(*behavior) : "";
    if (!name.empty()) names.emplace_back(name);
  }
  return names;
}

void ResistanceBanner::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_icon", _icon);
  fields("_text", _text);
}

void ResistanceBanner::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  MakeSurface(*_face, Hex(0x5A2E86, 0.94f));
  _face->IsRaycastTarget = false;
  PutPart(_icon->Owner(), {-SIZE.X / 2 + 28, 0}, {40, 40});
  PlaceLabel(*_text, {20, 0}, {SIZE.X - 60, SIZE.Y}, 27);
  Owner().SetActive(false);
}

void ResistanceBanner::OnAbilitySlotHold(const Engine::Ref<Unit>& attacker, int32_t abilityIndex) {
  _relevantResistances.clear();
  if (_unit && attacker && _unit != attacker) {
    const auto& previews = MatchController::Instance().AbilityPreviewPerTargetUnitId;
    const auto mine = previews.find(_unit->Id);
    const bool isTarget = mine != previews.end() && mine->second.contains(AbilityPreview::GetAbilityMatchId(
                                                        attacker->Id, abilityIndex));
    const auto names =
        isTarget ? GetResistancesFromAbilityBehaviors(*attacker, abilityIndex) : std::vector<std::string>();
    for (const auto& resistance : _unit->Resistances) {
      const float value = std::clamp(resistance->GetBuffedValue(), 0.0f, 1.0f);
      if (value > 0 && Engine::Contains(names, resistance->Type))
        _relevantResistances.push_back({resistance->Type, value});
    }
  }
  Owner().SetActive(!_relevantResistances.empty());
  _index = 0;
  if (!_relevantResistances.empty()) ShowCurrent();
}

void ResistanceBanner::ShowCurrent() {
  _timer = SECONDS_FOR_EACH;
  const Relevant& shown = _relevantResistances[_index % _relevantResistances.size()];
  const bool isImmune = shown.Value >= 1;
  const std::string text =
      Localize((isImmune ? "IDS_IMMUNE_" : "IDS_RESISTANCE_") + Orvex::ToUpper(shown.Name));
  const std::string mark = _unit && IsRaisedByPrestige(*_unit, shown.Name) ? " <sprite=Prestige>" : "";
  _text->SetText((isImmune ? text : text + " " + ShareInPercent(shown.Value)) + mark);
  _icon->LoadImageFromBundle(ResistanceUIHelper::GetIcon(shown.Name, shown.Value));
}

void ResistanceBanner::OnFrame() {
  if (_relevantResistances.size() < 2) return;
  _timer -= GetWorld().Clock.Delta();
  if (_timer > 0) return;
  ++_index;
  ShowCurrent();
}

}  // namespace Zal
