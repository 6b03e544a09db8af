#include "creatures/sheet/battle_tooltip_resistances.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_group.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Colour;

namespace {

constexpr float ICON_SIDE = 44, WIDTH = 400;
constexpr Colour INITIAL, BUFFED{0.57f, 0.9f, 0.35f, 1}, DEBUFFED{1, 0.42f, 0.37f, 1};
// As far as players can see.
constexpr float TOLERANCE = 0.01f;

}  // namespace

// --- One resistance

void BattleTooltipResistanceSlot::Describe(Fields& fields) {
  fields("_explanation", _explanation, Engine::OnSameObject{});
  fields("_icon", _icon);
  fields("_name", _name);
  fields("_value", _value);
  fields("_prestigeIcon", _prestigeIcon);
}

void BattleTooltipResistanceSlot::ArrangeTemplate() {
  auto& row = Owner().Add<Engine::HorizontalLayoutGroup>();
  row.ChildAlignment = Engine::TextAlignment::Left;
  row.Spacing = 12;
  row.Padding = {14, 14, 6, 6};
  row.ControlsChildWidth = row.ControlsChildHeight = true;
  Owner().Add<Engine::Image>();  // to be touched
  LeaveToGroup(Owner());
  LeaveToGroup(_icon->Owner());
  LeaveToGroup(_name->Owner());
  LeaveToGroup(_value->Owner());
  LeaveToGroup(_prestigeIcon->Owner());
  for (Engine::SceneObject* const icon : {&_icon->Owner(), &_prestigeIcon->Owner()}) {
    icon->Add<Engine::LayoutElement>().Fix({ICON_SIDE, ICON_SIDE});
  }
  _name->Owner().Add<Engine::LayoutElement>().FlexibleWidth = 1;
}

// In a battle, a tap closes what tells all this.
void BattleTooltipResistanceSlot::OnEnabled() {
  const Engine::SceneObject* const around = Owner().Parent();
  if (!around || !around->GetAbove<Engine::ClickHandler>())
    _listeners.Add(_explanation->Tapped, [this] { _explanation->Explain(); });
}

void BattleTooltipResistanceSlot::Initialize(const ShownResistance& resistance) {
  const std::string name = Orvex::ToUpper(resistance.Name);
  const std::string kind = resistance.InitialValue < 1 ? "IDS_RESISTANCE_" : "IDS_IMMUNE_";
  const std::string title =
      Localize("IDS_RESISTS_" + std::string(resistance.InitialValue < 1 ? "SOME" : "ALL"),
               {Localize("IDS_SHORT_" + name)});
  _explanation->SetText(title, Localize(kind + name + "_DESC"));
  _icon->LoadImageFromBundle(ResistanceUIHelper::GetIcon(resistance.Name, resistance.InitialValue));
  _name->Alignment = Engine::TextAlignment::Left;
  _name->SetText(title);

  const float change = resistance.BuffedValue - resistance.InitialValue;
  const bool isChanged = std::abs(change) >= TOLERANCE;
  _value->Colour = !isChanged ? INITIAL : change > 0 ? BUFFED : DEBUFFED;
  const char* const arrow = !isChanged ? "" : change > 0 ? "<sprite=Stronger>" : "<sprite=Weaker>";
  _value->SetText(arrow + InPercent(Orvex::Format("{0:N0}", resistance.BuffedValue * 100)));
  _prestigeIcon->Owner().SetActive(resistance.IsBoostedByPrestige);
}

// --- All of them

void BattleTooltipResistances::Describe(Fields& fields) { fields("_slotRoot", _slotRoot); }

void BattleTooltipResistances::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_slotRoot, {WIDTH, ICON_SIDE + 16}, {16, 12}, 2);
}

bool BattleTooltipResistances::Initialize(const CreatureStaticData& species) {
  return Initialize(ResistanceUIHelper::GetResistances(species));
}

bool BattleTooltipResistances::Initialize(const std::vector<ShownResistance>& resistances) {
  std::vector<ShownResistance> shown;
  for (const ShownResistance& resistance : resistances) {
    if (const auto rounded = ResistanceUIHelper::Round(resistance)) shown.push_back(*rounded);
  }
  _slots.Show(shown,
              [](BattleTooltipResistanceSlot& slot, const auto& resistance) { slot.Initialize(resistance); });
  Owner().SetActive(!shown.empty());
  return !shown.empty();
}

}  // namespace Zal
