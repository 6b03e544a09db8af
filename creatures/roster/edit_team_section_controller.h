// Holds the cards with which a team is edited in a popup: those of the team, and those that could join it. The
// player chooses one of the team, then who takes its place. The popup hears of each step, makes the cards, and
// decides who may join.
#pragma once
#include <functional>
#include <unordered_map>

#include "commands/creatures/creature.h"
#include "creatures/cards/edit_team_icon_controller.h"
#include "engine/scene/template.h"

namespace Zal {

class EditTeamSectionController : public Engine::Component {
 public:
  using Species = Engine::Ptr<CreatureStaticData>;
  using Icon = Engine::Ref<EditTeamIconController>;
  using Icons = std::vector<std::pair<Species, Icon>>;
  enum class EditTeamFlow { None, SelectToRemove, SelectToAdd };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  std::function<void(const Species&)> OnTeamCreatureSelectedCallback, OnCancelSelectionCallback;
  // The cards haven't changed places yet.
  std::function<void(const Species& leaving, const Species& joining)> OnProcessSwapCallback;

  const Icons& GetTeamIcons() const { return _team; }
  const Icons& GetEligibleIcons() const { return _eligibles; }
  Icon GetTeamIcon(const Species& species) const { return Find(_team, species); }
  Icon GetEligibleIcon(const Species& species) const { return Find(_eligibles, species); }
  // Whoever makes a card initialises it.
  Icon AddNewToTeam(const Species& species) { return Add(_team, *_teamRect, species); }
  Icon AddNewToEligible(const Species& species) { return Add(_eligibles, *_eligibleRect, species); }
  void HideEligibles();
  // Shows a card that could join, at this place among them.
  void SetEligibleIndex(const Species& species, size_t index);
  void UpdateVisual(RosterSortingType sortingType, bool showAEPs, bool isFilterEnabled);

  void EnableEdit() { _currentStep = EditTeamFlow::SelectToRemove; }
  void OnTeamIconSelected(const Species& species);
  void OnEligibleIconSelected(const Species& species);
  void CancelSelection();

 private:
  static Icon Find(const Icons& icons, const Species& species);
  Icon Add(Icons& icons, Engine::SceneObject& parent, const Species& species);
  void SwapIcons(const Species& leaving, const Species& joining);

  Engine::Ref<Engine::SceneObject> _teamRect, _eligibleRect;
  Engine::Template<EditTeamIconController> _iconTemplate;
  Icons _team, _eligibles;
  EditTeamFlow _currentStep = EditTeamFlow::None;
  Species _selected;
};

}  // namespace Zal
