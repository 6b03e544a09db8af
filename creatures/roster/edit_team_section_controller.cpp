#include "creatures/roster/edit_team_section_controller.h"

#include <algorithm>

#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"

namespace Zal {

void EditTeamSectionController::Describe(Engine::Fields& fields) {
  fields("_teamGrid", _teamRect);
  fields("_eligibleGrid", _eligibleRect);
  fields("_iconTemplate", _iconTemplate);
}

void EditTeamSectionController::ArrangeTemplate() {
  for (const auto& section : {_teamRect, _eligibleRect}) {
    section->Add<Engine::SizeFitter>();
    auto& grid = section->Add<Engine::GridLayoutGroup>();
    grid.CellSize = {CreatureCard::WIDTH, CreatureCard::HEIGHT};
    grid.Spacing = {16, 16};
    grid.Constraint = Engine::GridConstraint::FixedColumnCount;
    grid.ConstraintCount = 4;
  }
}

// --- The cards

EditTeamSectionController::Icon EditTeamSectionController::Find(const Icons& icons, const Species& species) {
  const auto found = std::ranges::find(icons, species, &Icons::value_type::first);
  return found == icons.end() ? nullptr : found->second;
}

EditTeamSectionController::Icon EditTeamSectionController::Add(Icons& icons, Engine::SceneObject& parent,
                                                               const Species& species) {
  const Icon icon = Engine::Instantiate(_iconTemplate, &parent);
  icons.emplace_back(species, icon);
  icon->OnSelected = [this](const Species& selected) {
    GetTeamIcon(selected) ? OnTeamIconSelected(selected) : OnEligibleIconSelected(selected);
  };
  return icon;
}

void EditTeamSectionController::HideEligibles() {
  for (const auto& [_, icon] : _eligibles) icon->Owner().SetActive(false);
}

void EditTeamSectionController::SetEligibleIndex(const Species& species, size_t index) {
  const Icon icon = GetEligibleIcon(species);
  if (!icon) return;
  icon->Owner().SetSiblingIndex(index);
  icon->Owner().SetActive(true);
}

void EditTeamSectionController::UpdateVisual(RosterSortingType sortingType, bool showAEPs,
                                             bool isFilterEnabled) {
  for (const Icons* icons : {&_team, &_eligibles}) {
    for (const auto& [_, icon] : *icons) icon->UpdateVisual(sortingType, showAEPs, isFilterEnabled);
  }
}

// --- The flow

void EditTeamSectionController::OnTeamIconSelected(const Species& species) {
  if (_currentStep == EditTeamFlow::SelectToAdd) return CancelSelection();
  if (_currentStep != EditTeamFlow::SelectToRemove) return;
  _selected = species;
  _currentStep = EditTeamFlow::SelectToAdd;
  if (OnTeamCreatureSelectedCallback) OnTeamCreatureSelectedCallback(species);
}

void EditTeamSectionController::CancelSelection() {
  const Species selected = std::exchange(_selected, nullptr);
  _currentStep = EditTeamFlow::SelectToRemove;
  if (OnCancelSelectionCallback && selected) OnCancelSelectionCallback(selected);
}

void EditTeamSectionController::OnEligibleIconSelected(const Species& species) {
  if (_currentStep != EditTeamFlow::SelectToAdd) return;
  if (OnProcessSwapCallback) OnProcessSwapCallback(_selected, species);
  SwapIcons(std::exchange(_selected, nullptr), species);
  _currentStep = EditTeamFlow::SelectToRemove;
}

void EditTeamSectionController::SwapIcons(const Species& leaving, const Species& joining) {
  const auto out = std::ranges::find(_team, leaving, &Icons::value_type::first);
  const auto in = std::ranges::find(_eligibles, joining, &Icons::value_type::first);
  if (out == _team.end() || in == _eligibles.end()) return;
  Engine::SceneObject &outCard = out->second->Owner(), &inCard = in->second->Owner();
  const size_t outPlace = outCard.SiblingIndex(), inPlace = inCard.SiblingIndex();
  outCard.SetParent(_eligibleRect.Get());
  inCard.SetParent(_teamRect.Get());
  outCard.SetSiblingIndex(inPlace);
  inCard.SetSiblingIndex(outPlace);
  std::swap(*out, *in);
}

}  // namespace Zal
