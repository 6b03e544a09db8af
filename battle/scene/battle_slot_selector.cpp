#include "battle/scene/battle_slot_selector.h"

#include "battle/match/match_controller.h"
#include "battle/model/ability_phase.h"
#include "battle/model/ability_result.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "events/battle_choice_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"

namespace Zal {

namespace {

using Engine::Hex;
using Sign = BattleSlotSelectView::Sign;

constexpr float SCALE_BY_SIZE[] = {0.85f, 1.05f, 1.35f};

// In the order of Sign, each above the one before it.
struct Look {
  Engine::Colour Colour;
  float Radius;
};
constexpr Look LOOKS[] = {
    {Hex(0xFFFFFF, 0.35f), 1.15f}, {Hex(0xFFE27A), 1.25f},       {Hex(0x6FC8FF), 1.1f},
    {Hex(0x7CF08A), 1.3f},         {Hex(0xFF8A5C), 1.3f},        {Hex(0x7CF08A, 0.6f), 1.2f},
    {Hex(0xFF5C5C, 0.8f), 1.2f},   {Hex(0x303038, 0.7f), 1.05f},
};

MatchController& Match() { return MatchController::Instance(); }

}  // namespace

// --- One marker

void BattleSlotSelectView::OnCreated() {
  for (size_t i = 0; i < std::size(LOOKS); i++) {
    Engine::MeshBuilder builder;
    const float height = 0.06f + 0.004f * static_cast<float>(i);
    builder.AddDisc({0, height, 0}, LOOKS[i].Radius, LOOKS[i].Colour.WithAlpha(0), LOOKS[i].Colour);
    auto& renderer = Owner().AddChild("Sign").Add<Engine::MeshRenderer>();
    renderer.Mesh = builder.Build("Marker");
    renderer.Owner().SetActive(false);
    _signs.push_back(&renderer);
  }
}

void BattleSlotSelectView::Show(Sign sign, bool isShown) { _signs[size_t(sign)]->Owner().SetActive(isShown); }

// --- All of them

void BattleSlotSelector::OnEnabled() {
  using namespace EventDelegate;
  ListenToChoices();
  _listeners.Add(DyingUnitEvent, [this](const Ptr<UnitDescriptor>& dying) { Remove(dying->OwnerSeatId); });
  _listeners.Add(OnSwapPlayerFieldPos, [this](int64_t from, int64_t to) {
    auto first = _views.extract(from), second = _views.extract(to);
    if (first) first.key() = to, _views.insert(std::move(first));
    if (second) second.key() = from, _views.insert(std::move(second));
  });
  _listeners.Add(IntendedAbilityPhaseChanged,
                 [this](const Ptr<AbilityResult>& result, const auto&, const auto&, AbilityPhase phase) {
                   OnAbilityPhase(*result, phase);
                 });
  _listeners.Add(TargetResultBeginExecutionEvent, [this](const std::vector<int32_t>& unitIds) {
    ShowAll(Sign::PlayerTarget, false);
    ShowAll(Sign::EnemyTarget, false);
    for (const int32_t unitId : unitIds) MarkTarget(unitId, true);
  });
}

void BattleSlotSelector::ListenToChoices() {
  using namespace EventDelegate;
  _listeners.Add(SelectedDinoChanged, this, &BattleSlotSelector::OnSelectionChanged);
  _listeners.Add(MatchPhaseActionChoiceEnter, this, &BattleSlotSelector::HideRoles);
  _listeners.Add(MatchPhaseActionChoiceExit, this, &BattleSlotSelector::OnChoiceEnded);
  _listeners.Add(ShowBeingSelectedForSwitch, this, &BattleSlotSelector::OnSwitchChosen);
  _listeners.Add(OnExecutePlayerChoseAction,
                 [this](int64_t, int64_t, int32_t, const std::string& action, const auto&) {
                   const auto pair = _switchedPair.find(Match().GetSelectedUnitPlayerSeatId());
                   if (action != "a" || pair == _switchedPair.end()) return;
                   if (_selected) _selected->Show(Sign::Switching, false);
                   if (const auto partner = FindOfUnit(pair->second)) partner->Show(Sign::Switching, false);
                   _switchedPair.erase(pair);
                 });
}

Ref<BattleSlotSelectView> BattleSlotSelector::Find(int64_t seat) const {
  const auto place = _views.find(seat);
  return place == _views.end() ? nullptr : place->second;
}

Ref<BattleSlotSelectView> BattleSlotSelector::FindOfUnit(int32_t unitId) const {
  const Ref<Unit> unit = Match().GetUnit(unitId);
  return unit ? Find(unit->PlayerSeatId) : nullptr;
}

void BattleSlotSelector::AddSlotSelectView(const BattleSlot& slot, const Unit& unit, bool isSwapping) {
  const bool isBrawl = Match().Settings.GameMode == GameMode::Brawl;
  if (isBrawl) Remove(unit.PlayerSeatId);
  if (Find(unit.PlayerSeatId)) return;
  BattleSlotSelectView& view = AddView(slot, unit);
  if (isBrawl && unit.State == UnitState::DEAD) view.Show(Sign::Fallen, true);
  view.Owner().SetActive(isBrawl || isSwapping);
}

void BattleSlotSelector::RemoveCreatureFromSlot(const Unit& unit, const BattleSlot& slot) {
  if (Match().Settings.GameMode != GameMode::Brawl || Find(unit.PlayerSeatId)) return;
  AddView(slot, unit).Show(Sign::Fallen, true);
}

BattleSlotSelectView& BattleSlotSelector::AddView(const BattleSlot& slot, const Unit& unit) {
  SceneObject& object = slot.Place().AddChild("Marker");
  object.LocalScale = Engine::Vector3(1, 1, 1) * SCALE_BY_SIZE[size_t(unit.GetSize())];
  auto& view = object.Add<BattleSlotSelectView>();
  view.SetSelected(false);
  _views[unit.PlayerSeatId] = &view;
  return view;
}

void BattleSlotSelector::Remove(int64_t seat) {
  if (const auto view = Find(seat)) view->GetWorld().Destroy(view->Owner());
  _views.erase(seat);
}

void BattleSlotSelector::ShowAll(View::Sign sign, bool isShown) {
  for (const auto& [seat, view] : _views) view->Show(sign, isShown);
}

// --- What the player chooses

void BattleSlotSelector::OnSelectionChanged() {
  if (std::exchange(_isNewChoice, false)) {
    for (const auto& [seat, view] : _views) view->Owner().SetActive(true);
  }
  if (_selected) _selected->SetSelected(false);
  _selected = Find(Match().GetSelectedUnitPlayerSeatId());
  if (_selected) _selected->SetSelected(true);
}

void BattleSlotSelector::OnChoiceEnded() {
  for (const auto& [seat, view] : _views) {
    view->SetSelected(false);
    view->Show(Sign::Switching, false);
    view->Owner().SetActive(Match().Settings.GameMode == GameMode::Brawl);
  }
  _selected = nullptr;
  _isNewChoice = true;
  _switchedPair.clear();
}

void BattleSlotSelector::OnSwitchChosen(int32_t unitId) {
  ShowAll(Sign::Switching, false);
  if (_selected) _selected->Show(Sign::Switching, true);
  if (!Match().GetUnit(unitId)) return;
  if (const auto partner = FindOfUnit(unitId)) partner->Show(Sign::Switching, true);
  _switchedPair[Match().GetSelectedUnitPlayerSeatId()] = unitId;
}

// --- Who does what to whom

void BattleSlotSelector::HideRoles() {
  for (const Sign sign : {Sign::PlayerCaster, Sign::EnemyCaster, Sign::PlayerTarget, Sign::EnemyTarget})
    ShowAll(sign, false);
}

void BattleSlotSelector::OnAbilityPhase(const AbilityResult& result, AbilityPhase phase) {
  if (phase == AbilityPhase::CameraTargetPhase && result.Attacker) MarkCaster(result.Attacker->UnitId, true);
  if (phase == AbilityPhase::Done) HideRoles();
}

void BattleSlotSelector::MarkCaster(int32_t unitId, bool isShown) {
  const auto view = FindOfUnit(unitId);
  if (view)
    view->Show(Match().IsMyUnit(Match().GetUnit(unitId)) ? Sign::PlayerCaster : Sign::EnemyCaster, isShown);
}

// Who uses the ability keeps that sign alone.
void BattleSlotSelector::MarkTarget(int32_t unitId, bool isShown) {
  const auto view = FindOfUnit(unitId);
  if (!view) return;
  const bool isMine = Match().IsMyUnit(Match().GetUnit(unitId));
  if (view->IsShown(isMine ? Sign::PlayerCaster : Sign::EnemyCaster)) return;
  view->Show(isMine ? Sign::PlayerTarget : Sign::EnemyTarget, isShown);
}

}  // namespace Zal
