#include "creatures/roster/roster_search.h"

#include "base/values/text.h"
#include "core/tween/easing.h"
#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void RosterIconSearchByNameController::Describe(Engine::Fields& fields) {
  fields("_creatureSearchInput", _creatureSearchInput);
  fields("_exitButton", _resetInputButton);
  fields("_filterController", _filterController, Engine::LeftEmpty{});
}

void RosterIconSearchByNameController::ArrangeTemplate() {
  constexpr float BUTTON = 60;
  Engine::RectOf(*_creatureSearchInput).Stretch();
  PlacePart(*_resetInputButton, {0, 0, BUTTON, BUTTON});
  Engine::RectOf(*_resetInputButton).SetAnchors({1, 0.5f}, {1, 0.5f});
  Engine::RectOf(*_resetInputButton).SetAnchoredPosition({-BUTTON - 12, -BUTTON / 2});
  _creatureSearchInput->CharacterLimit = 20;
}

// Another page ends the search: whoever is led here later wouldn't find what he comes for. This isn't active then.
void RosterIconSearchByNameController::OnCreated() {
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    if (page == MainMenuScene::Roster) return;
    OnResetSearchInput();
    _searchInput.clear();
  });
}

void RosterIconSearchByNameController::OnEnabled() {
  if (auto* const placeholder = dynamic_cast<Engine::Text*>(_creatureSearchInput->Placeholder.Get())) {
    placeholder->SetText(Localize("IDS_SEARCH"));
  }
  _listeners.Add(_creatureSearchInput->Changed, this,
                 &RosterIconSearchByNameController::OnSearchInputChanged);
  _listeners.Add(_creatureSearchInput->Ended, [this](const std::string&) {
    EndIfEmpty();
    RosterSearchChangedEvent.Raise();
  });
  _listeners.Add(_resetInputButton->Clicked, this, &RosterIconSearchByNameController::OnResetSearchInput);
  _listeners.Add(EventDelegate::CollectibleTeamTabSelected,
                 [this](CollectibleTeamTab) { OnResetSearchInput(); });
  _resetInputButton->Owner().SetActive(IsSearching());
  EndIfEmpty();
}

// The player sees the collection from its top while he writes.
void RosterIconSearchByNameController::OnFrame() {
  const bool isFocused = _creatureSearchInput->IsFocused();
  if (std::exchange(_wasFocused, isFocused) || !isFocused) return;
  EventDelegate::FireOnSearchByNameEvent();
  Begin();
  RosterSearchChangedEvent.Raise();
  EventDelegate::FireRosterScrollToEvent(RosterSection::Collection, 1, EasingType::Linear);
}

bool RosterIconSearchByNameController::IsNameMatched(const CreatureStaticData& species) const {
  return Orvex::ContainsIgnoringCase(Localize(species.LocalizedKeyName), _searchInput);
}

void RosterIconSearchByNameController::OnSearchInputChanged(const std::string& text) {
  _searchInput = text;
  _resetInputButton->Owner().SetActive(IsSearching());
  if (IsSearching()) {
    Begin();
  } else {
    EndIfEmpty();
  }
  RosterSearchChangedEvent.Raise();
}

void RosterIconSearchByNameController::Begin() {
  if (std::exchange(_isOpen, true)) return;
  _previousSortingType = RosterGlobalState::Instance().Sorting;
  _previousFilters = _filterController->GetAllFilters();
  _filterController->ClearAllFilters();
  EventDelegate::FireSortingMethodChanged(RosterSortingType::Name);
}

void RosterIconSearchByNameController::EndIfEmpty() {
  if (IsSearching() || _creatureSearchInput->IsFocused() || !std::exchange(_isOpen, false)) return;
  EventDelegate::FireSortingMethodChanged(_previousSortingType);
  _filterController->AddFilters(std::exchange(_previousFilters, {}));
}

}  // namespace Zal
