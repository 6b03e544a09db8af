#include "map/scents/pheromone_manager.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/ask.h"
#include "content/audio/global_sound_handler.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/inventory_slots.h"
#include "data/records/store/shop_category.h"
#include "engine/core/contains.h"
#include "events/map_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/unlocks/free_screen.h"
#include "map/scents/consumable_icon.h"
#include "map/scents/pheromone_controller.h"
#include "map/scents/popup_pheromone.h"
#include "map/scents/popup_pheromone_swap.h"
#include "map/scents/scent_waves.h"
#include "map/world/radar_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/network_timer.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

Ptr<PheromoneResourceData> ResourceOf(const Ptr<InventoryItem>& item) {
  return item ? item->ItemData.GetNoWarning().As<PheromoneResourceData>() : nullptr;
}
Ptr<InventoryItem> ItemOf(const std::string& pheromoneGuid) {
  return DataManager::Instance().GetInventoryItemFromPheromoneGuid(pheromoneGuid);
}
Ptr<PheromoneData> DataOf(const std::string& pheromoneGuid) {
  return DataManager::Instance().Data.PheromoneData.Find(pheromoneGuid);
}
PheromoneSave& Active() { return PlayerSave::Instance().Get<PheromoneSave>(); }

}  // namespace

void PheromoneManager::OnCreated() {
  _listeners.Add(EventDelegate::MapCreatedEvent, this, &PheromoneManager::StartActive);
  _listeners.Add(EventDelegate::PheromoneConsumed, this, &PheromoneManager::OnConsumed);
}

void PheromoneManager::SetMapPheromoneIcon(ConsumableIcon& icon) {
  _consumableIcon = icon;
  _listeners.Add(icon.Button().Clicked, this, &PheromoneManager::ShowActivePheromone);
  StartActive();
}

int32_t PheromoneManager::GetRemainingTime() {
  const Ptr<PheromoneData> data = Active().IsActive() ? DataOf(Active().Id) : nullptr;
  if (!data) return 0;
  const auto now = static_cast<int32_t>(NetworkTimer::GetServerTime() / 1000);
  return std::max(0, Active().ActivationTime + data->Duration - now);
}

// --- A scent at work

void PheromoneManager::StartActive() {
  StopWork();
  if (!RadarManager::IsValid() || !RadarManager::Instance().HasMapService()) return;
  const Ptr<PheromoneData> data = Active().IsActive() ? DataOf(Active().Id) : nullptr;
  if (!data) return;
  const int32_t remaining = GetRemainingTime();
  if (remaining == 0) return OnScentEnded();  // without the map
  _controller = RadarManager::Instance().Owner().AddChild("Scent").Add<PheromoneController>();
  _controller->Init(Active(), data);
  _controller->Owner().AddChild("Waves").Add<ScentWaves>().Show(*data);
  if (_consumableIcon) _consumableIcon->Init(remaining, ResourceOf(ItemOf(Active().Id)));
}

void PheromoneManager::StopWork() {
  if (_controller) {
    _controller->Owner().SetActive(false);  // its time may be over in this frame
    GetWorld().Destroy(_controller->Owner());
  }
  _controller = nullptr;
  if (_consumableIcon) _consumableIcon->Clear();
}

void PheromoneManager::UpdatePheromoneData(const PheromoneSave& group) {
  Active().UpdateData(group);
  UpdateActivatedPheromone_Request request;
  request.Pheromone = group;
  Ask(std::move(request)).Forget();
}

// --- When its time is over

void PheromoneManager::OnScentEnded() {
  const Ptr<InventoryItem> item = ItemOf(Active().Id);
  Active() = {};
  StopWork();
  const Ptr<PheromoneResourceData> resource = ResourceOf(item);
  if (!resource) return;
  if (item->IsGeneric || ResourceManager::Instance().GetCurrencyAmount(resource->TypeId) > 0)
    Start(OfferAgain(item));
}

// Once the player looks at the map again, and at nothing else.
Engine::Routine PheromoneManager::OfferAgain(Ptr<InventoryItem> item) {
  co_await WaitForFreeScreen(1, &IsMapFree);
  if (GetRemainingTime() > 0) co_return;  // he has used another one meanwhile
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupYesNo::PARAM_TXT_TITLE, Localize("IDS_PHEROMONE_RETRIGGER_TITLE"));
  parameters->addParam(PopupYesNo::PARAM_TXT_MSG1, Localize("IDS_PHEROMONE_RETRIGGER_DESC"));
  parameters->addParam(PopupYesNo::PARAM_ACT_YES, {this, [this, item] { TryToActivatePheromone(item); }});
  PopupManager::Instance().Show(PopupYesNo::POPUP_ID, parameters);
}

// --- Using one

// The one that works goes on until the server has granted the new one.
void PheromoneManager::TryToActivatePheromone(const Ptr<InventoryItem>& item) {
  const Ptr<PheromoneResourceData> resource = ResourceOf(item);
  if (!resource) return;
  const int32_t remaining = GetRemainingTime();
  if (remaining == 0) return Use(item);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupPheromoneSwap::CURRENT_PHEROMONE_KEY, Active().Id);
  parameters->addParam(PopupPheromoneSwap::CURRENT_REMAINING_TIME_KEY, remaining);
  parameters->addParam(PopupPheromoneSwap::NEW_PHEROMONE_KEY, resource->PheromoneData.Guid);
  parameters->addParam(PopupPheromoneSwap::YES_ACTION_KEY, {this, [this, item] { Use(item); }});
  PopupManager::Instance().Show(PopupPheromoneSwap::POPUP_ID, parameters);
}

void PheromoneManager::Use(const Ptr<InventoryItem>& item) {
  const Ptr<PheromoneResourceData> resource = ResourceOf(item);
  if (!resource || !RadarManager::IsValid()) return;
  if (ResourceManager::Instance().GetCurrencyAmount(resource->TypeId) <= 0) {
    if (!item->IsGeneric) return;
    EventDelegate::OnSnapToElement(0, "inventory");
    return EventDelegate::OnScrollShop(ShopCategory::Gears);
  }
  const OrvLatLng place = RadarManager::Instance().GetCurrentPlayerLatLng();
  ConsumePheromone_Request request;
  request.ResourceId = item->ItemData.Guid;
  request.LastSpawnLat = DataConstants::ToLong(place.Lat);
  request.LastSpawnLng = DataConstants::ToLong(place.Lng);
  Ask(std::move(request)).Forget();
}

void PheromoneManager::OnConsumed(const Ptr<PheromoneSave>& consumed) {
  if (!consumed || !consumed->IsActive()) return;
  const Ptr<InventoryItem> item = ItemOf(consumed->Id);
  if (item) EventDelegate::FireInventoryItemConsumed(item);
  const bool replacesOther = bool(_controller);
  StartActive();
  if (_consumableIcon) _consumableIcon->SetTrigger("PheroIn");
  if (replacesOther) RadarSoundManager::PlayAudioEvent(MakeScreenSound("Sfx_Scent_Open"));
  RadarSoundManager::PlayAudioEvent(MakeScreenSound("Sfx_Scent"));
  const Ptr<PheromoneResourceData> resource = ResourceOf(item);
  const Ptr<PheromoneData> data = DataOf(consumed->Id);
  if (!resource || !data) return;
  AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::NbScentCapsulesActivated, 1);
  EventDelegate::FirePheromoneActivated(Active().TrackingId(), resource->DevName, data->Duration);
  if (!Engine::Contains(Orvex::ToLower(resource->DevName), "common")) {
    FirebaseAnalyticsManager::TrackSelectContent("geolocation", "special_scent_used");
  }
}

// --- What a scent does

namespace {

void ShowPopup(const std::string& pheromoneGuid, PopupPheromone::PopupLayout layout,
               const std::function<void(Parameters&)>& add) {
  if (!DataOf(pheromoneGuid)) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupPheromone::DATA_KEY, pheromoneGuid);
  parameters->addParam(PopupPheromone::LAYOUT_KEY, layout);
  add(*parameters);
  PopupManager::Instance().Show(PopupPheromone::POPUP_ID, parameters);
}

}  // namespace

void PheromoneManager::ShowActivePheromone() {
  ShowPopup(Active().Id, PopupPheromone::PopupLayout::Info, [](Parameters& parameters) {
    parameters.addParam(PopupPheromone::LEFT_TIME, GetRemainingTime());
  });
}

void PheromoneManager::ShowPheromoneDescPopup(const Ptr<InventoryItem>& item, Callback<> back) {
  using enum PopupPheromone::PopupLayout;
  const Ptr<PheromoneResourceData> resource = ResourceOf(item);
  if (!resource) return;
  const std::string& guid = resource->PheromoneData.Guid;
  const int32_t remaining = GetRemainingTime();
  if (remaining > 0 && guid == Active().Id) return ShowActivePheromone();
  ShowPopup(guid, remaining == 0 ? Activate : Override, [&](Parameters& parameters) {
    parameters.addParam(PopupPheromone::INVENTORY_ITEM, item);
    parameters.addParam(PopupPheromone::BACK_ACTION, std::move(back));
  });
}

}  // namespace Zal
