#include "ui/battle_tab/battle_mode_dropdown_controller.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "events/battle_tab_events.h"
#include "events/player_events.h"
#include "features/live_events/brawl_event_manager.h"

namespace Zal {

using Engine::New;

void BattleModeDropdownController::Describe(Engine::Fields& fields) {
  fields("_dropdown", _dropdown, Engine::OnSameObject{});
}

void BattleModeDropdownController::OnEnabled() {
  _listeners.Add(_dropdown->Changed, [this](int32_t place) {
    EventDelegate::FireBattleModeDropdownEntrySelectedEvent(_dropdownEntryList.at(size_t(place)));
  });
  _listeners.Add(_dropdown->Toggled, [this](bool isOpen) {
    _openList = isOpen ? OpenPanel([this] { _dropdown->Hide(); }) : OpenPanel();
  });
  _listeners.Add(EventDelegate::BattleModeDropdownEntrySelectedEvent, this,
                 &BattleModeDropdownController::SetActiveDropdownEntry);
  LiveEvents<BrawlEvent>::Follow(_listeners, [this] { PopulateEntries(); });
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, [this](const auto&...) { PopulateEntries(); });
  PopulateEntries();
}

bool BattleModeDropdownController::IsBrawlSelected() const {
  return _activeDropdownEntry && _activeDropdownEntry->GameMode == GameMode::Brawl;
}

// What the player had chosen stays as long as it is offered.
void BattleModeDropdownController::PopulateEntries() {
  _dropdownEntryList = {New<BattleModeDropdownEntry>(GameMode::Seasonal, "IDS_PVP_TITLE")};
  if (BrawlEventManager::IsBrawlUnlocked() && BrawlEventManager::GetEarliestRunningBrawlEvent())
    _dropdownEntryList.push_back(New<BattleModeDropdownEntry>(GameMode::Brawl, "IDS_4V4"));
  std::vector<std::string> texts;
  for (const Entry& entry : _dropdownEntryList) texts.push_back(Localize(entry->ModeText));
  _dropdown->SetOptions(texts);
  _dropdown->SetInteractable(_dropdownEntryList.size() > 1);
  SetMode(MatchController::Instance().Settings.BattlePageMode);
}

void BattleModeDropdownController::SetMode(GameMode gameMode) {
  const auto entry =
      std::ranges::find(_dropdownEntryList, gameMode, [](const Entry& one) { return one->GameMode; });
  SetActiveDropdownEntry(entry == _dropdownEntryList.end() ? _dropdownEntryList.front() : *entry);
}

void BattleModeDropdownController::SetActiveDropdownEntry(const Entry& entry) {
  if (_activeDropdownEntry == entry) return;
  _activeDropdownEntry = entry;
  MatchController::Instance().Settings.BattlePageMode = entry->GameMode;
  const auto place = std::ranges::find(_dropdownEntryList, entry) - _dropdownEntryList.begin();
  _dropdown->SetValueSilently(static_cast<int32_t>(place));
  EventDelegate::FireBattleModeDropdownActiveEntryChangedEvent(entry);
}

}  // namespace Zal
