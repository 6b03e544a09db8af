#include "map/tracker/creature_tracker_popup_controller.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/map/creature_tracker.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "data/records/events/creature_events.h"
#include "engine/core/contains.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_group.h"
#include "events/drone_events.h"
#include "features/live_events/live_events.h"
#include "map/tracker/creature_tracker_popups.h"
#include "map/world/location_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

namespace {

constexpr float MARGIN = 44, GAP = 16, TOOL_HEIGHT = 84;
constexpr float DOUBLE_TAP = 0.35f;  // seconds

// Whether the species lives where the player is.
bool IsTrackable(const CreatureStaticData& species) {
  return bool(RunningGame::Current().MostActivePeriod(species));
}
// What he has chosen stays until his place is known.
bool MayStay(const CreatureStaticData& species) {
  return LocationManager::Instance().Origin() == OrvLatLng() || IsTrackable(species);
}

}  // namespace

void CreatureTrackerPopupController::Describe(Engine::Fields& fields) {
  fields("_slotRow", _slotRow);
  fields("_visibilityButton", _visibilityButton);
  fields("_picker", _picker);
  fields("_slotTemplate", _slotTemplate);
}

void CreatureTrackerPopupController::ArrangeTemplate() {
  auto& grid =
      Engine::GridLayoutGroup::AddTo(*_slotRow, {CreatureCard::WIDTH, CreatureCard::HEIGHT}, {GAP, GAP}, 4);
  _picker->MakeSections(3);
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlaceFromTop(grid, MARGIN, 0, {992, CreatureCard::HEIGHT});
  PlaceFromTop(*_visibilityButton, 28, CreatureCard::HEIGHT + GAP, {1024, TOOL_HEIGHT});
  FillBelow(*_picker, CreatureCard::HEIGHT + TOOL_HEIGHT + 2 * GAP);
}

void CreatureTrackerPopupController::OnEnabled() {
  _listeners.Add(_picker->Picked, this, &CreatureTrackerPopupController::OnCreaturePicked);
  _listeners.Add(_picker->LookChanged, this, &CreatureTrackerPopupController::ShowSlots);
  _listeners.Add(_visibilityButton->Clicked, this, &CreatureTrackerPopupController::ToggleAllVisibility);
  LiveEvents<CreatureNewlyAddedToTrackerEvent>::Follow(_listeners, [this] {
    if (!_slots.empty()) ShowCreatures();
  });
  _listeners.Add(EventDelegate::OnPurchaseCreatureTrackerSlot, [this](const auto&) {
    if (_offered >= 0) _selected = std::exchange(_offered, -1);
    ShowSlots();
  });
}

void CreatureTrackerPopupController::OnDisabled() { Commit(); }

void CreatureTrackerPopupController::OnFirstFrame() {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  if (!config) return;
  MakeSlots(*config);
  ReadSlots();
  ReadRecentlyTracked();
  SelectNextAvailableSlot();
  ShowCreatures();
  CallToActionHelper::RemoveCreatureTrackerCtas();
}

// --- Slots

void CreatureTrackerPopupController::MakeSlots(const CreatureTrackerConfig& config) {
  for (size_t i = 0; i < config.CreatureTrackerSlots.size(); i++) {
    CreatureSlot& card = Engine::Instantiate(_slotTemplate, _slotRow.Get());
    card.OnTapped = [this, i] { OnSlotTapped(i); };
    card.OnRemoved = [this, i] { Empty(i); };
    _slots.push_back({.Card = card});
  }
}

// What can't be met where the player is leaves its slot, and he is told.
void CreatureTrackerPopupController::ReadSlots() {
  CreaturePicker::Creatures removed;
  const auto& tracked = PlayerSave::Instance().Get<CreatureTrackerSave>().TrackerSlots;
  for (size_t i = 0; i < std::min(tracked.size(), _slots.size()); i++) {
    const std::string& species = tracked[i].TrackedCreature;
    const Ptr<Creature> creature = species.empty() ? nullptr : PlayerSave::Instance().GetCreature(species);
    if (!creature) continue;
    if (MayStay(*creature->Data)) {
      _slots[i].Species = species;
    } else {
      removed.push_back(creature);
    }
  }
  if (removed.empty()) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupCreatureTrackerRemoved::CREATURES, removed);
  PopupManager::Instance().Show(PopupCreatureTrackerRemoved::POPUP_ID, parameters);
}

CreatureTrackerPopupController::LockedState CreatureTrackerPopupController::GetLockedState(
    size_t slot) const {
  const auto& saved = PlayerSave::Instance().Get<CreatureTrackerSave>().TrackerSlots;
  if (slot < saved.size() && saved[slot].IsOwned) return LockedState::Unlock;
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const bool isHighEnough =
      PlayerSave::Instance().PlayerStatus->Level >= config->CreatureTrackerSlots[slot].LevelUnlockRequirement;
  return isHighEnough ? LockedState::Cash : LockedState::Level;
}

void CreatureTrackerPopupController::ShowSlot(size_t slot) {
  CreatureSlot& card = *_slots[slot].Card;
  if (const std::string& species = _slots[slot].Species; !species.empty()) {
    card.ShowCreature(PlayerSave::Instance().GetCreature(species), _picker->Sorting(),
                      _picker->IsFilteringByClass());
    const bool isVisible = CreatureTrackerCache::IsSlotVisible(static_cast<int32_t>(slot));
    card.Card().Restriction->Owner().SetActive(!isVisible);
    return;
  }
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const CreatureTrackerSlotData& data = config->CreatureTrackerSlots[slot];
  switch (GetLockedState(slot)) {
    case LockedState::Unlock:
      return card.ShowEmpty("<size=110>" + std::to_string(slot + 1) + "</size>");
    case LockedState::Cash:
      return card.ShowEmpty("<sprite=0>\n" + (data.UnlockCost ? data.UnlockCost->GetCostString() : ""));
    case LockedState::Level:
      return card.ShowEmpty("<sprite=0>\n" + Localize("IDS_LEVEL_DYNAMIC", {data.LevelUnlockRequirement}));
  }
}

void CreatureTrackerPopupController::ShowSlots() {
  for (size_t i = 0; i < _slots.size(); i++) {
    ShowSlot(i);
    _slots[i].Card->SetSelected(static_cast<int32_t>(i) == _selected);
  }
  ShowVisibility();
}

void CreatureTrackerPopupController::OnSlotTapped(size_t slot) {
  const bool isFilled = !_slots[slot].Species.empty();
  const double now = GetWorld().Clock.Time();
  const bool isSecondTap = _tapped == slot && now - _lastTap < DOUBLE_TAP;
  _tapped = isSecondTap ? std::nullopt : std::optional(slot);
  _lastTap = now;
  if (isFilled && isSecondTap) return ToggleVisibility(slot);
  if (!isFilled && GetLockedState(slot) != LockedState::Unlock) return OfferSlot(slot);
  _selected = static_cast<int32_t>(slot);
  ShowSlots();
}

void CreatureTrackerPopupController::OfferSlot(size_t slot) {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const Ptr<ResourceCost> price = config->CreatureTrackerSlots[slot].UnlockCost;
  if (GetLockedState(slot) == LockedState::Level || !price) {
    return ToasterNotificationCenter::Instance().Post("IDS_TOAST_SLOT_LOCKED");
  }
  _offered = static_cast<int32_t>(slot);
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupCreatureTrackerUnlock::SLOT_INDEX, _offered);
  parameters->addParam(PopupCreatureTrackerUnlock::BUTTON_TEXT, price->GetCostString());
  parameters->addParam(PopupCreatureTrackerUnlock::CAN_PAY, [price] { return price->CanBuy(); });
  PopupManager::Instance().Show(PopupCreatureTrackerUnlock::POPUP_ID, parameters);
}

// The one after the selected slot, around the row.
void CreatureTrackerPopupController::SelectNextAvailableSlot() {
  const size_t count = _slots.size();
  const auto first = static_cast<size_t>(_selected + 1);
  _selected = -1;
  for (size_t i = 0; i < count && _selected < 0; i++) {
    const size_t slot = (first + i) % count;
    const bool isFree = _slots[slot].Species.empty() && GetLockedState(slot) == LockedState::Unlock;
    if (isFree) _selected = static_cast<int32_t>(slot);
  }
}

// The next species is seen on the map again.
void CreatureTrackerPopupController::Empty(size_t slot) {
  AddToRecentlyTracked(std::exchange(_slots[slot].Species, ""));
  CreatureTrackerCache::SetSlotVisibility(static_cast<int32_t>(slot), true);
  _selected = static_cast<int32_t>(slot);
  ShowCreatures();
}

// --- Creatures

bool CreatureTrackerPopupController::IsTracked(const std::string& species) const {
  return Engine::Contains(_slots, species, &Slot::Species);
}

void CreatureTrackerPopupController::ReadRecentlyTracked() {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const int64_t now = NetworkTimer::GetServerTime();
  _recent = CreatureTrackerCache::GetRecentlyTrackedCreatures();
  std::ranges::sort(_recent, std::greater(), &RecentlyTrackedCreature::LastTrackedTimestamp);
  std::erase_if(_recent, [&](const RecentlyTrackedCreature& recent) {
    const int64_t age = now - recent.LastTrackedTimestamp;
    const auto creature = PlayerSave::Instance().GetCreature(recent.Species);
    return age < 0 || age > config->MaxHoursInRecentlyTracked * Orvex::MS_PER_HOUR || !creature ||
           !MayStay(*creature->Data);
  });
}

void CreatureTrackerPopupController::AddToRecentlyTracked(const std::string& species) {
  if (species.empty()) return;
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  std::erase_if(_recent, [&](const RecentlyTrackedCreature& recent) { return recent.Species == species; });
  _recent.insert(_recent.begin(), {species, NetworkTimer::GetServerTime()});
  const auto limit = static_cast<size_t>(std::max<int64_t>(config->RecentlyTrackedCount, 0));
  if (_recent.size() > limit) _recent.resize(limit);
}

void CreatureTrackerPopupController::ShowCreatures() {
  CreaturePicker::Creatures recent, others, added;
  const auto event = LiveEvents<CreatureNewlyAddedToTrackerEvent>::Current();
  const std::vector<DataLink<CreatureStaticData>> news =
      event ? event->NewCreaturesList : std::vector<DataLink<CreatureStaticData>>();
  const auto placeAmongNews = [&news](const std::string& species) {
    return std::ranges::find(news, species, &DataLink<CreatureStaticData>::Guid) - news.begin();
  };
  for (const RecentlyTrackedCreature& tracked : _recent) {
    if (!IsTracked(tracked.Species)) recent.push_back(PlayerSave::Instance().GetCreature(tracked.Species));
  }
  for (const Ptr<Creature>& creature : PlayerSave::Instance().AllCreatures()) {
    const std::string& species = creature->CreatureDataId;
    const bool isRecent = Engine::Contains(_recent, species, &RecentlyTrackedCreature::Species);
    if (!isRecent && !IsTracked(species) && IsTrackable(*creature->Data))
      (placeAmongNews(species) < std::ssize(news) ? added : others).push_back(creature);
  }
  std::ranges::sort(added, {}, [&placeAmongNews](const Ptr<Creature>& creature) {
    return placeAmongNews(creature->CreatureDataId);
  });
  // Also shows the slots, which follow the list's look.
  _picker->Show({{.Title = Localize("IDS_TRACKER_NEW"),
                  .Creatures = std::move(added),
                  .KeepsOrder = true,
                  .Folds = true},
                 {.Title = Localize("IDS_TRACKER_RECENT"),
                  .Creatures = std::move(recent),
                  .KeepsOrder = true,
                  .Folds = true},
                 {.Title = Localize("IDS_TRACKER_CHOOSE"), .Creatures = std::move(others)}});
}

void CreatureTrackerPopupController::OnCreaturePicked(const Ptr<Creature>& creature) {
  const std::string species = creature->CreatureDataId;
  if (_selected < 0 || IsTracked(species)) {
    return ToasterNotificationCenter::Instance().Post("IDS_TRACKER_NO_SLOT");
  }
  AddToRecentlyTracked(std::exchange(_slots[static_cast<size_t>(_selected)].Species, species));
  std::erase_if(_recent, [&](const RecentlyTrackedCreature& recent) { return recent.Species == species; });
  CreatureTrackerCache::SetSlotVisibility(_selected, true);
  SelectNextAvailableSlot();
  ShowCreatures();
}

// --- On the map

void CreatureTrackerPopupController::ShowVisibility() {
  bool isAnyVisible = false, isAnyTracked = false;
  for (size_t i = 0; i < _slots.size(); i++) {
    if (_slots[i].Species.empty()) continue;
    isAnyTracked = true;
    isAnyVisible |= CreatureTrackerCache::IsSlotVisible(static_cast<int32_t>(i));
  }
  _visibilityButton->SetInteractable(isAnyTracked);
  const bool hides = isAnyVisible || !isAnyTracked;
  SetLabel(*_visibilityButton, Localize(hides ? "IDS_TRACKER_HIDE_ALL" : "IDS_TRACKER_SHOW_ALL"));
}

void CreatureTrackerPopupController::ToggleVisibility(size_t slot) {
  const auto place = static_cast<int32_t>(slot);
  const bool isVisible = !CreatureTrackerCache::IsSlotVisible(place);
  CreatureTrackerCache::SetSlotVisibility(place, isVisible);
  EventDelegate::FireDinoVisibilityChangedEvent(place, isVisible);
  ShowSlots();
}

void CreatureTrackerPopupController::ToggleAllVisibility() {
  bool isAnyVisible = false;
  for (size_t i = 0; i < _slots.size(); i++) {
    isAnyVisible |=
        !_slots[i].Species.empty() && CreatureTrackerCache::IsSlotVisible(static_cast<int32_t>(i));
  }
  for (size_t i = 0; i < _slots.size(); i++) {
    if (_slots[i].Species.empty()) continue;
    CreatureTrackerCache::SetSlotVisibility(static_cast<int32_t>(i), !isAnyVisible);
    EventDelegate::FireDinoVisibilityChangedEvent(static_cast<int32_t>(i), !isAnyVisible);
  }
  ShowSlots();
}

// --- Leaving

void CreatureTrackerPopupController::Commit() {
  if (_slots.empty()) return;
  CreatureTrackerCache::SetRecentlyTrackedCreatures(_recent);
  auto& saved = PlayerSave::Instance().Get<CreatureTrackerSave>().TrackerSlots;
  ModifyCreatureTrackerSlots_Request request;
  bool hasChanged = false;
  for (size_t i = 0; i < std::min(saved.size(), _slots.size()); i++) {
    const std::string& species = _slots[i].Species;
    // Whoever opens the tracker again before the answer finds his choice there.
    hasChanged |= std::exchange(saved[i].TrackedCreature, species) != species;
    request.ModifiedSlots[static_cast<int32_t>(i)] = species;
  }
  if (hasChanged) Ask(std::move(request)).Forget();
}

}  // namespace Zal
