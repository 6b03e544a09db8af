// The collection's search field. From the moment at which the player taps it until he leaves it empty, all filters rest, and
// the creatures that he has outside the team are sorted by their names.
#pragma once
#include "creatures/cards/icon_filter_controller.h"
#include "creatures/cards/roster_global_state.h"
#include "engine/interface/button.h"
#include "engine/interface/input_field.h"

namespace Zal {

class RosterIconSearchByNameController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetFilterController(IconFilterController& filters) { _filterController = filters; }

  bool IsSearching() const { return !_searchInput.empty(); }
  // Also before anything is written.
  bool IsOpen() const { return _isOpen; }
  // Whether a species' name has what was written, wherever, in capitals or not.
  bool IsNameMatched(const CreatureStaticData& species) const;
  void OnResetSearchInput() { _creatureSearchInput->SetText(""); }

  Engine::Event<> RosterSearchChangedEvent;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnSearchInputChanged(const std::string& text);
  void Begin();
  void EndIfEmpty();

  Engine::Ref<Engine::InputField> _creatureSearchInput;
  Engine::Ref<Engine::Button> _resetInputButton;
  Engine::Ref<IconFilterController> _filterController;
  std::string _searchInput;
  bool _isOpen = false, _wasFocused = false;

  // As they were before the search
  RosterSortingType _previousSortingType = RosterSortingType::Default;
  std::vector<IconFilterController::Filter> _previousFilters;
};

}  // namespace Zal
