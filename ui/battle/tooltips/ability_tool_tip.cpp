#include "ui/battle/tooltips/ability_tool_tip.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float ICON = AbilityIconApplier::SIDE, HEIGHT = ICON + 8, CLASS = 60, NAME = 330, GAP = 18;

}  // namespace

Engine::Ref<AbilityToolTip> AbilityToolTip::Show(const Engine::Component& target, const Unit& unit,
                                                 int32_t abilityIndex) {
  const auto ability = GetActiveAbility(unit, abilityIndex);
  if (!ability) return nullptr;
  Hide();
  AbilityToolTip& tooltip =
      *TooltipManager::ShowTooltip(Engine::Template<AbilityToolTip>(), ScreenOf(target));
  tooltip._icon->SetIcon(*ability);
  tooltip._icon->SetAvailable();
  ShowThreshold(*tooltip._icon, unit, unit.Abilities().GetAbilityItem(abilityIndex));
  tooltip._creatureClass->SetCreatureClass(unit.CreatureData()->CreatureClass(), true);
  tooltip._creatureName->SetText(Localize(unit.CreatureData()->LocalizedKeyName));
  tooltip.Explain(target, ability->GetLocalizedAbilityName(), ability->DescriptionModel->ToSingleTextBlock());
  return tooltip;
}

float AbilityToolTip::LeastWidth() const { return ICON + CLASS + NAME + 5 * GAP; }

// The words stand below.
void AbilityToolTip::Describe(Engine::Fields& fields) {
  fields("_head", _head);
  fields("_icon", _icon);
  fields("_creatureClass", _creatureClass);
  fields("_creatureName", _creatureName);
  Tooltip::Describe(fields);
}

void AbilityToolTip::ArrangeTemplate() {
  Tooltip::ArrangeTemplate();
  _head->Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  for (Engine::SceneObject* const part : {&_icon->Owner(), &_creatureClass->Owner(), &_creatureName->Owner()})
    part->SetParent(_head.Get(), Engine::KeepPlace::Local);
  PlacePart(*_icon, {0, HEIGHT - ICON, ICON, ICON});
  PlacePart(*_creatureClass, {ICON + GAP, (HEIGHT - CLASS) / 2, CLASS, CLASS});
  PlacePart(*_creatureName, {ICON + CLASS + 2 * GAP, (HEIGHT - CLASS) / 2, NAME, CLASS});
  StyleLabel(*_creatureName, 38, TextAlignment::Left);
}

}  // namespace Zal
