#include "creatures/abilities/ability_icon_controller.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "creatures/abilities/ability_icon_utils.h"
#include "creatures/abilities/targeting_icon.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "engine/rendering/sprite.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::RectOf;

namespace {

// By the markers' numbers.
constexpr const char* MARKER_ICONS[] = {"Icon_Actfirst",  "Icon_Actlast",  "Icon_Swap",    "Icon_Escape",
                                        "Icon_Retort",    "Icon_Crush",    "Icon_Precise", "Icon_Revenge",
                                        "Icon_Threshold", "Icon_Prestige", "Icon_Aimone"};
constexpr float MARKER_SIDE = 36;
const AssetIdentifier TINY_PASSIVE_ICON("creatureabilitycard", "Icon_Tiny_Creatures.png");

}  // namespace

void AbilityIconController::Describe(Fields& fields) {
  fields("_applier", _applier);
  fields("_reactiveSmallIcon", _reactiveSmallIcon);
  fields("_miniIconRoot", _miniIconRoot);
  fields("_markers", _markers, Engine::Count{std::size(MARKER_ICONS)});
}

// The marks stand in a row over the lower edge.
void AbilityIconController::ArrangeTemplate() {
  constexpr float SIDE = AbilityIconApplier::SIDE;
  AbilityIconApplier::TakeRoom(*this, SIDE);
  PutPart(GatherParts(*this), {0, 0}, {SIDE, SIDE});
  PutPart(_applier->Owner(), {0, 0}, {SIDE, SIDE});
  PutPart(*_miniIconRoot, {0, -SIDE / 2 + 6}, {SIDE, MARKER_SIDE});
  _miniIconRoot->Add<Engine::Image>();
  _miniIconRoot->Add<Engine::HorizontalLayoutGroup>().Padding = {8, 8, 2, 2};
  _miniIconRoot->Add<Engine::SizeFitter>().HorizontalFit = Engine::Fit::PreferredSize;
  AddToRow(_reactiveSmallIcon->Owner());
  for (size_t i = 0; i < _markers.size(); i++) {
    _markers[i]->Sprite = New<Engine::Sprite>(MARKER_ICONS[i]);
    AddToRow(_markers[i]->Owner());
  }
  Reset();
}

void AbilityIconController::AddToRow(Engine::SceneObject& icon) {
  icon.SetParent(_miniIconRoot.Get(), Engine::KeepPlace::Local);
  LeaveToGroup(icon);
  RectOf(icon).SetSize({MARKER_SIDE, MARKER_SIDE});
}

void AbilityIconController::Mark(Marker marker, bool isShown) {
  _markers[static_cast<size_t>(marker)]->Owner().SetActive(isShown);
}

void AbilityIconController::AddMarker(Marker marker) {
  Mark(marker, true);
  _miniIconRoot->SetActive(true);
}

void AbilityIconController::Dim(Marker marker) { _markers[static_cast<size_t>(marker)]->SetAlpha(0.35f); }

void AbilityIconController::Reset() {
  _applier->Reset();
  _miniIconRoot->SetActive(false);
  for (Engine::SceneObject* const icon : _miniIconRoot->Children()) icon->SetActive(false);
  for (const auto& marker : _markers) marker->SetAlpha(1);
  SetMiniIconsSize(MiniIconSize::Normal);
}

void AbilityIconController::SetMiniIconsSize(MiniIconSize size) {
  const float scale = size == MiniIconSize::Big ? 1.5f : 1;
  _miniIconRoot->LocalScale = {scale, scale, 1};
}

void AbilityIconController::SetIcon(const AbilityModel& model) {
  Reset();
  if (model.IsStandalonePassive) {
    _applier->SetupAbilityIcon(model.Passive->GetAbilityIcon());
  } else if (model.IsTinyPassive) {
    _applier->SetupAbilityIcon(TINY_PASSIVE_ICON);
  } else {
    LoadIcon(model);
  }
}

void AbilityIconController::LoadIcon(const AbilityModel& model) {
  if (!model.AbilityItem || model.AbilityItem->Ability.IsEmpty()) {
    return LogWrapper::LogError("No ability item to initialize this ability icon!");
  }
  const AbilityItem& item = *model.AbilityItem;
  const auto ability = item.GetAbility(model.ThresholdDisplay, model.RevengeDisplay).GetNoWarning();
  if (ability) ShowAbility(model, *ability);
  if (model.Reactive) {
    const auto icon = model.Reactive->Icon.GetNoWarning();
    _reactiveSmallIcon->Owner().SetActive(icon.has_value());
    if (icon) _reactiveSmallIcon->LoadImageFromBundle(*icon);
  }
  Mark(Marker::Prestige, model.IsPrestige);
  Mark(Marker::SwapIn, model.IsSwapIn);
  Mark(Marker::OnEscape, model.IsOnEscape);
  Mark(Marker::CounterAttack, model.IsCounterAttack);
  Mark(Marker::Revenge, model.IsRevenge());
  Mark(Marker::Threshold, model.IsThreshold());
  _miniIconRoot->SetActive(
      std::ranges::any_of(_miniIconRoot->Children(), &Engine::SceneObject::IsActiveSelf));
}

void AbilityIconController::ShowAbility(const AbilityModel& model, const AbilityStaticData& ability) {
  const bool isComposed = ForcedBypass == Bypass::NoBypass ? ability.ShouldAutoGenerateAbilityIcon()
                                                           : ForcedBypass == Bypass::ForceGenerated;
  if (isComposed) {
    const auto& made = model.IconVisualComponent;
    _applier->SetupAbilityIconVisualComponents(made ? *made : *AbilityIconUtils::GenerateAbilityIcon(model));
  } else {
    _applier->SetupAbilityIcon(ability.GetAbilityIcon());
  }
  Mark(Marker::ActFirst, !model.IsPassive() && ability.Priority == ActionPriority::ActFirst);
  Mark(Marker::ActLast, !model.IsPassive() && ability.Priority == ActionPriority::ActLast);
  Mark(Marker::Precise, ability.ShouldDisplayPreciseIconForAbility());
  MarkReach(model, ability);
}

// Against one opponent, what gets past the defence of tiny creatures is marked, and what would hit several.
void AbilityIconController::MarkReach(const AbilityModel& model, const AbilityStaticData& ability) {
  const std::string targets = model.IsInTeamBattle ? TargetingIconOf(ability) : "";
  Mark(Marker::Targets, !targets.empty());
  if (!targets.empty()) _markers[static_cast<size_t>(Marker::Targets)]->Sprite = New<Engine::Sprite>(targets);
  Mark(Marker::BypassTinyThreshold,
       targets.empty() && model.AbilityItem->ShouldShowBypassAlertMiniIcon(
                              model.IsInTeamBattle, model.ThresholdDisplay, model.RevengeDisplay));
}

void AbilityIconController::SetState(const LockedDetails& details) {
  switch (details.State) {
    case MilestoneState::CREATURELEVEL_LOCKED:
      return _applier->SetLocked();
    case MilestoneState::UNLOCKED:
    case MilestoneState::MILESTONE_LOCKED:
      return _applier->SetUnlocked();
    case MilestoneState::AVAILABLE:
      return _applier->SetAvailable();
    case MilestoneState::UNDEFINED:
      break;
  }
}

}  // namespace Zal
