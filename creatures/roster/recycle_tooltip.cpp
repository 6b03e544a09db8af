#include "creatures/roster/recycle_tooltip.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/interface/toggle_group.h"
#include "events/collection_events.h"

namespace Zal {

namespace {

constexpr size_t STEPS = 5;

std::string MessageFor(RecyclingTank::Entry entry) {
  if (entry == RecyclingTank::Entry::TooManyRarities) return Localize("IDS_RECYCLE_RARITY_LIMIT");
  return entry == RecyclingTank::Entry::NoRecyclesLeft ? Localize("IDS_RECYCLE_CREATURE_LIMIT") : "";
}

}  // namespace

void RecycleTooltip::Describe(Engine::Fields& fields) {
  fields("_creatureNameTitle", _creatureNameTitle);
  fields("_creatureDnaText", _creatureDnaText);
  fields("_recyclesLeftMessage", _recyclesLeft);
  fields("_messageText", _messageText);
  fields("_stepTabs", _steps, Engine::Count{STEPS});
  fields("_removeButton", _removeButton);
  fields("_collectButton", _extractButton);
  fields("_closeButton", _closeButton);
}

void RecycleTooltip::ArrangeTemplate() {
  Owner().Add<Engine::Panel>();
  Owner().Add<Engine::Image>();
  auto& group = Owner().Add<Engine::ToggleGroup>();
  group.AllowsSwitchOff = true;
  for (const auto& step : _steps) step->Group = group;
}

void RecycleTooltip::OnEnabled() {
  _open = OpenPanel([this] { Close(); });
  EventDelegate::FireOpenRecycleTooltip();
  SetLabel(*_removeButton, Localize("IDS_RECYCLE_REMOVE"));
  SetLabel(*_extractButton, Localize("IDS_RECYCLE_EXTRACT"));
  _listeners.Add(_removeButton->Clicked, [this] { Move(false); });
  _listeners.Add(_extractButton->Clicked, [this] { Move(true); });
  _listeners.Add(_closeButton->Clicked, this, &RecycleTooltip::Close);
  for (size_t i = 0; i < _steps.size(); i++) {
    _listeners.Add(_steps[i]->Changed, [this, i](bool isOn) { Choose(i, isOn); });
  }
}

void RecycleTooltip::OnDisabled() {
  Previewed.Raise(0);
  _open = {};
  EventDelegate::FireCloseRecycleTooltip();
}

std::vector<int32_t> RecycleTooltip::Steps() const {
  const auto rules = GetConfiguration<RecyclingData>();
  std::vector<int32_t> steps = rules ? rules->ExtractValues : std::vector<int32_t>();
  steps.resize(std::min(steps.size(), STEPS - 1));
  steps.push_back(RecyclingTank::ALL);
  return steps;
}

void RecycleTooltip::Open(RecyclingTank& tank, const Engine::Ptr<Creature>& creature) {
  _tank = &tank;
  _creature = creature;
  _amount = 0;
  Owner().SetActive(true);
  const RecyclingTank::Entry entry = tank.EntryFor(*creature);
  _creatureNameTitle->SetText(Localize(creature->Data->LocalizedKeyName));
  _creatureDnaText->SetText(TextOfNumber(creature->Dna - tank.DnaOf(*creature)));
  _recyclesLeft->SetText(
      Localize("IDS_RECYCLES_LEFT", {tank.RecyclesLeft(*creature), tank.MostRecycles(*creature)}));
  _messageText->SetText(MessageFor(entry));
  _messageText->Owner().SetActive(entry != RecyclingTank::Entry::IsOpen);
  const std::vector<int32_t> steps = Steps();
  for (size_t i = 0; i < _steps.size(); i++) {
    Engine::Toggle& toggle = *_steps[i];
    toggle.Owner().SetActive(i < steps.size() && entry == RecyclingTank::Entry::IsOpen);
    if (i >= steps.size()) continue;
    const bool isAll = steps[i] == RecyclingTank::ALL;
    SetLabel(toggle, isAll ? Localize("IDS_RECYCLE_ALL") : std::to_string(steps[i]));
    toggle.SetIsOnSilently(false);
    toggle.SetInteractable(isAll ? creature->Dna > 0 : creature->Dna >= steps[i]);
  }
  ShowButtons();
}

void RecycleTooltip::Choose(size_t step, bool isOn) {
  const int32_t amount = Steps().at(step);
  if (isOn) _amount = amount;
  if (!isOn && _amount == amount) _amount = 0;
  Previewed.Raise(_amount == 0 ? 0 : _tank->PointsFor(*_creature, _amount));
  ShowButtons();
}

void RecycleTooltip::ShowButtons() {
  const int32_t present = _tank->DnaOf(*_creature);
  _removeButton->SetInteractable(_amount != 0 && present > 0 && present >= _amount);
  _extractButton->SetInteractable(_amount != 0 && _tank->Fitting(*_creature, _amount) > 0);
}

void RecycleTooltip::Move(bool isIntoTank) {
  if (isIntoTank) {
    _tank->Add(*_creature, _amount);
  } else {
    _tank->Remove(*_creature, _amount);
  }
  Close();
  Changed.Raise(_creature);
}

}  // namespace Zal
