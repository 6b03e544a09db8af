#include "map/world/objects/sd_controller.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/firebase_analytics_manager.h"
#include "analytics/hub/location_accuracy.h"
#include "analytics/hub/properties.h"
#include "analytics/live_events/live_event_facts.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/framework/ask_patiently.h"
#include "commands/map/supply_drop_messages.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_factory.h"
#include "core/device/vibration_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/map/map_layer_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/core/contains.h"
#include "events/map_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/world/objects/interaction_cap.h"
#include "map/world/objects/sd_focus_controller.h"
#include "map/world/objects/supply_drop_models.h"
#include "map/world/places/place_reports.h"
#include "map/world/places/playable_location_wrapper.h"
#include "map/world/radar_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

namespace {

std::string DayPeriod() {
  constexpr const char* NAMES[] = {"Dawn", "Day", "Dusk", "Night"};
  const auto moment = static_cast<size_t>(RunningGame::Current().CurrentDayMoment());
  return moment < std::size(NAMES) ? NAMES[moment] : NOT_AVAILABLE;
}

// Each opening has an id of its own: one that a video has paid for refers to the one before.
std::string IdOfOpening(int64_t time) {
  return std::to_string(RunningGame::Current().AccountId()) + "_" + std::to_string(time);
}

int64_t& TimeBefore(const MapObjectTimeSave& drop) {
  return PlayerSave::Instance().Get<MapObjectSave>().SupplyDrops[drop.Id].PreviousCollectTime;
}

void AddRewards(Properties& report, const Reward::Rewards& rewards) {
  int64_t darts = 0, coins = 0, gems = 0, scents = 0;
  std::vector<std::string> scentNames;
  for (const auto& reward : rewards) {
    const auto one = reward.As<ResourceReward>();
    if (!one) continue;
    const int64_t amount = one->GetRewardAmount();
    if (one->ResourceType == int32_t(SorvelResourceType::Dart)) darts += amount;
    if (one->ResourceType == int32_t(SorvelResourceType::Softcash)) coins += amount;
    if (one->ResourceType == int32_t(SorvelResourceType::Hardcash)) gems += amount;
    const auto scent = one->GetResource().As<PheromoneResourceData>();
    if (!scent) continue;
    scents += amount;
    scentNames.push_back(scent->DevName);
  }
  report["sd_reward_darts"] = darts;
  report["sd_reward_soft_cash"] = coins;
  report["sd_reward_hard_cash"] = gems;
  report["sd_reward_scent_capsule"] = scents;
  report["sd_scent_capsule_name"] = scentNames.empty() ? std::any(NOT_AVAILABLE) : std::any(scentNames);
}

}  // namespace

void SDController::Describe(Engine::Fields& fields) {
  fields("_box", _box);
  fields("_goInRange", _goInRange);
  fields("_goNotReadyInRange", _goNotReadyInRange);
}

void SDController::ArrangeTemplate() {
  _box->Mesh = SupplyDropModels::Box();
  _box->Owner().Add<AutoRotate>();
  _goInRange->Mesh = SupplyDropModels::Ring();
  _goNotReadyInRange->Mesh = SupplyDropModels::WaitingRing();
  Owner().Add<MapObjectDistanceCheck>();
  Owner().Add<Cooldown>();
  Engine::Collider& collider = Owner().Add<Engine::Collider>();
  collider.Centre = {0, 12, 0};
  collider.Size = {18, 24, 18};
}

void SDController::OnCreated() {
  FocusableMapObject::OnCreated();
  _mapObjectSpawner->FocusView = SDFocusController::TEMPLATE;
  FindParts();
  _listeners.Add(_cooldown->CooldownEnd, this, &SDController::UpdateCooldownVisual);
}

// While another page covers the map, it is set up before it is created.
void SDController::FindParts() {
  _autoRotate = _box->FindSibling<AutoRotate>();
  _cooldown = Sibling<Cooldown>();
}

// --- When it can be opened

void SDController::SetupData(const Ptr<IDefaultSDFeature>& feature) {
  FindParts();
  Location = FindSibling<MapObjectLocation>();
  _supplyDropData = feature;
  if (IsChest()) _box->Mesh = SupplyDropModels::Chest();
  RestartCooldown();
}

bool SDController::IsChest() const { return Engine::Contains(Orvex::ToLower(SupplyDropType()), "treasure"); }

int64_t SDController::CoolDownSecond() const {
  return _supplyDropData ? _supplyDropData->GetCollectionCooldownMinutes() * Orvex::SECONDS_PER_MINUTE
                         : std::numeric_limits<int32_t>::max();
}

int64_t SDController::CooldownEnd() const {
  return (SupplyDrop ? SupplyDrop->LastInteractionTime : 0) + CoolDownSecond();
}

void SDController::RestartCooldown() {
  _cooldown->StartCooldown(CooldownEnd());
  UpdateCooldownVisual();
}

void SDController::UpdateCooldownVisual() {
  SupplyDropModels::ShowReady(*_box, IsReady());
  ShowRange();
}

void SDController::ShowRange() {
  if (!_supplyDropData) return;
  _autoRotate->SetAutoRotate(IsInRange() && !_isFocused);
  _goInRange->Owner().SetActive(IsInRange() && !_isFocused && IsReady());
  _goNotReadyInRange->Owner().SetActive(IsInRange() && !_isFocused && !IsReady());
}

void SDController::RangeChanged() {
  ShowRange();
  const bool isNear = _supplyDropData && GetDistanceState() == Distance::ShortRange;
  if (isNear && IsReady() && RadarManager::SupplyDropVibration() && VibrationManager::IsValid())
    VibrationManager::Instance().Vibrate();
}

bool SDController::IsLayerActive() const {
  const auto layers = DataManager::Instance().Data.MapLayerSystemConfig.Get();
  if (!layers) return true;
  if (EventId().empty()) return layers->IsSupplyDropActive();
  const auto event = PointOfInterestEventManager::IsValid()
                         ? PointOfInterestEventManager::Instance().GetEvent(EventId())
                         : nullptr;
  const bool isPartner = event && PointOfInterestEventManager::Instance().IsValidPartnerEvent(*event);
  return isPartner ? layers->IsPartnerEventPointActive() : layers->IsLiveopsEventPointActive();
}

// --- The close-up

void SDController::Focus() {
  _mapObjectSpawner->Spawn(Owner());
  _box->Owner().SetActive(false);
  ShowRange();
  const auto parameters = New<Parameters>();
  parameters->addParam(SUPPLY_DROP_CONTROLLER_PARAM, Engine::Ref<SDController>(*this));
  PopupManager::Instance().Show(FOCUS_POPUP, parameters);
}

void SDController::LeaveFocus() {
  _box->Owner().SetActive(true);
  UpdateCooldownVisual();
}

// --- Opening

void SDController::CollectSupplyDrop() {
  RadarManager::Instance().SoundManager().PlayOpenSupplyDropSfx();
  EventDelegate::StartOnOpenSupplyDrop(SupplyDrop->Id);
  if (Location) PlaceReports::ReportInteractedPlace(Type(), Location->LocationId());
  Start(Open());
}

Engine::Routine SDController::Open() {
  const auto feature = _supplyDropData.As<IMapObjectFeature>();
  CollectSupplyDrop_Request request;
  request.TimerId = SupplyDrop->Id;
  request.ConfigurationId = feature ? feature->GetTemporaryGuid() : "";
  request.DistanceState = Distance::GetStringValueFromEnum(GetDistanceState());
  if (!EventId().empty()) request.EventTrackingId = EventId();
  if (const auto cap = FindSibling<InteractionCap>()) request.InteractionCapFeatureId = cap->CapFeatureGUID;
  InputBlock wait("Supply drop being opened");
  const auto answer = co_await AskPatiently(std::move(request));
  wait = {};
  const bool isOpen = HasSucceeded(answer);
  const auto rewards = isOpen ? RewardFactory::CreateRewardsFrom(answer->Rewards) : Reward::Rewards();
  SupplyDrop = MapObjectSave::TimerOf(SupplyDrop->Id);
  RestartCooldown();
  if (isOpen) {
    const MapObjectOpenEventParameters opened = DescribeOpening(rewards);
    ReportOpened(opened);
    EventDelegate::FireSupplyDropCollectedEvent(opened);
  } else {
    EventDelegate::EndOnOpenSupplyDrop(false);
    if (answer) SayWhyClosed(answer->Result);
  }
  EventDelegate::FireSupplyDropCollected(isOpen, rewards);
}

void SDController::SayWhyClosed(const std::string& result) {
  const char* const text = result == CommandResults::INTERACTIONS_CAP_EXCEEDED ? "IDS_MAP_EVENT_USED_UP"
                           : result == CommandResults::EVENT_NOT_ACTIVE        ? "IDS_MAP_EVENT_OVER"
                           : result == CommandResults::OPERATION_ALREADY_PROCESSED
                               ? "IDS_MAP_SUPPLY_DROP_WAIT"
                               : "IDS_MAP_NOT_OPENED";
  ToasterNotificationCenter::Instance().PostLocalizedText(Localize(text));
}

MapObjectOpenEventParameters SDController::DescribeOpening(Reward::Rewards rewards) const {
  MapObjectOpenEventParameters opened{.SupplyDropSave = SupplyDrop,
                                      .MapObjectType = SupplyDropType(),
                                      .DistanceValue = Distance::GetStringValueFromEnum(GetDistanceState()),
                                      .EventTrackingId = EventId(),
                                      .AdPresent = HasVideo,
                                      .AdWatched = IsVideoWatched,
                                      .Rewards = std::move(rewards)};
  if (const auto place = Location ? Location->LocationEntry : nullptr) {
    opened.LocationId = place->Id();
    opened.Latitude = place->Latitude();
    opened.Longitude = place->Longitude();
    opened.Distance = PlaceReports::KilometresToPlayer({opened.Latitude, opened.Longitude});
    opened.ProminenceScore = double(place->Prominence());
  }
  return opened;
}

void SDController::ReportOpened(const MapObjectOpenEventParameters& opened) const {
  Properties report = {
      {"geo_object_id", IdOfOpening(SupplyDrop->LastInteractionTime)},
      {"geo_object_idref", opened.AdWatched ? IdOfOpening(TimeBefore(*SupplyDrop)) : NOT_AVAILABLE},
      {"day_period", DayPeriod()},
      {"longitude_location", opened.Longitude},
      {"latitude_location", opened.Latitude},
      {"location_id", Location ? opened.LocationId : NOT_AVAILABLE},
      {"distance", opened.Distance},
      {"proeminence_score", opened.ProminenceScore},
      {"nb_reward", int32_t(opened.Rewards.size())},
      {"ad_watched", opened.AdWatched},
      {"ad_present", opened.AdPresent},
      {"sd_type", opened.MapObjectType},
      {"distance_state", opened.DistanceValue}};
  AddRewards(report, opened.Rewards);
  AddLiveEvent(report, opened.EventTrackingId);
  AddLocationAccuracy(report);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::MapObjectOpened, std::move(report));
  if (IsChest()) FirebaseAnalyticsManager::TrackSelectContent("geolocation", "treasure_chest");
}

void SDController::SetupExtraSpin() { Start(AskForExtraSpin()); }

Engine::Routine SDController::AskForExtraSpin() {
  ResetCooldownSupplyDrop_Request request;
  request.TimerId = SupplyDrop->Id;
  const auto answer = co_await AskPatiently(std::move(request));
  if (!HasSucceeded(answer)) co_return;
  EventDelegate::FireResetSupplyDropCooldown(answer);
  TimeBefore(*SupplyDrop) = SupplyDrop->LastInteractionTime;
  SupplyDrop->LastInteractionTime = SupplyDrop->NextInteractionTime = 0;
  RestartCooldown();
  EventDelegate::FireTriggerExtraSpin();
}

void SDController::SpinBox() const {
  if (const auto box = Owner().GetBelow<SDFocusController>()) box->Spin();
}

}  // namespace Zal
