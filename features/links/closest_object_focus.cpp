#include "features/links/closest_object_focus.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "events/mission_events.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "features/unlocks/unlock_manager.h"
#include "map/world/location_manager.h"
#include "map/world/objects/pve_map_object_controller.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr double LONGEST_WAIT = 20;  // seconds

// Only those of live events are looked for.
template <class T>
Engine::Ref<T> FindInReach() {
  if (!RadarManager::IsValid()) return nullptr;
  for (const auto& object : RadarManager::Instance().MapObjectAnchor().GetAllBelow<T>()) {
    if (!object->EventId().empty() && object->IsInRange()) return object;
  }
  return nullptr;
}

}  // namespace

// --- What fits

auto ClosestObjectFocus::FindRaid() -> Found {
  if (!RadarManager::IsValid()) return {};
  Found found;
  for (const auto& point : RadarManager::Instance().DinoAnchor().GetAllBelow<DinoPointController>()) {
    const auto raid = point->GetRaidData();
    if (!raid || !point->IsInRange()) continue;
    const auto boss = point->Model();
    if (!boss) {
      found.Wait = Wait::UntilLoaded;
    } else if (UnlockManager::Instance().IsRaidRarityUnlocked(*raid->GetBossStaticData()->Rarity()) &&
               boss->IsCloseEnoughOfPlayer()) {
      return {.Controller = boss, .Focus = [boss] { boss->ForceFocus(); }};
    }
  }
  return found;
}

auto ClosestObjectFocus::FindSupplyDrop() -> Found {
  const auto drop = FindInReach<SDController>();
  return drop ? Found{.Controller = drop, .Focus = [drop] { drop->ForceFocus(); }}
              : Found{.Wait = Wait::ForAWhile};
}

auto ClosestObjectFocus::FindChallenge() -> Found {
  const auto tower = FindInReach<PvEMapObjectController>();
  return tower ? Found{.Controller = tower, .Focus = [tower] { tower->ForceFocus(); }}
               : Found{.Wait = Wait::ForAWhile};
}

auto ClosestObjectFocus::FindAnySupplyDrop() -> Found {
  if (!RadarManager::IsValid()) return {};
  const RadarManager& map = RadarManager::Instance();
  // As long as the page turns, nothing can be opened.
  const bool isTurning = UIManager::IsValid() && UIManager::Instance().IsInputsAllBlocked();
  if (isTurning || !map.isMapActive() || !RadarManager::IsClickable) return {.Wait = Wait::ForAWhile};
  const Engine::Vector3 player = LocationManager::Instance().CurrentPlayerVectPosition();
  const auto order = [&player](const Engine::Ref<SDController>& drop) {
    const Engine::Vector3 way = drop->Owner().Position() - player;
    return std::pair(!drop->IsInRange(), way.X * way.X + way.Z * way.Z);
  };
  auto drops = map.MapObjectAnchor().GetAllBelow<SDController>();
  std::erase_if(drops, [](const auto& drop) { return !drop->IsReady(); });
  const auto closest = std::ranges::min_element(drops, {}, order);
  if (closest == drops.end()) return {};
  return {.Controller = *closest, .Focus = [drop = *closest] { drop->ForceFocus(); }};
}

void ClosestObjectFocus::WhenOtherIsOpened(Engine::Listeners& listeners, const std::function<void()>& call) {
  const auto leave = [call](const auto&...) { call(); };
  listeners.Add(EventDelegate::OpenPlayerProfile, leave);
  listeners.Add(EventDelegate::ClickMailNewsButton, leave);
  listeners.Add(EventDelegate::ClickBattlePassButton, leave);
  listeners.Add(EventDelegate::OpenFocusMapObjectEvent, leave);
}

// --- Looking for it

auto ClosestObjectFocus::Begin(Search search) -> Result {
  End({.Canceled = true});
  _search = search;
  _result.emplace();
  _givesUpAt = GetWorld().Clock.Time() + LONGEST_WAIT;
  const Result result = _result->GetTask();
  const auto leave = [this] {
    LogWrapper::Log("In App Event canceled waiting for MapObject");
    End({.Canceled = true});
  };
  WhenOtherIsOpened(_navigation, leave);
  _navigation.Add(EventDelegate::SnapToElement, [leave](const auto&...) { leave(); });
  LookAgain();
  return result;
}

void ClosestObjectFocus::OnFrame() {
  if (_result) LookAgain();
}

void ClosestObjectFocus::LookAgain() {
  const Found found = _search();
  if (found.Controller) {
    // A question that has come meanwhile is answered first: below the view, its buttons would be dead.
    if (PopupManager::Instance().IsPopupOpen()) return;
    // Its view isn't what the player turned to instead.
    _navigation.Clear();
    found.Focus();
    return End({.Controller = found.Controller});
  }
  const bool isTooLate = found.Wait == Wait::ForAWhile && GetWorld().Clock.Time() >= _givesUpAt;
  if (isTooLate)
    LogWrapper::Log(
        "FocusClosestMapObjectByFeature canceled waiting for MapObjects after 20000 milliseconds");
  if (isTooLate || found.Wait == Wait::None) End({});
}

void ClosestObjectFocus::End(const FocusResult& result) {
  _navigation.Clear();
  if (const auto waiting = std::exchange(_result, std::nullopt)) waiting->SetResult(result);
}

}  // namespace Zal
