#include "map/popups/radar_dino_focus_view_popup.h"

#include <algorithm>

#include "commands/map/drone_scores.h"
#include "core/util/localize.h"
#include "creatures/figure/voice.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/store/shop_category.h"
#include "events/shell_events.h"
#include "features/rewards/reward_ledger.h"
#include "map/habitats/bucket_manager.h"
#include "map/popups/popup_poi_report.h"
#include "map/world/places/place_reports.h"
#include "map/world/radar_manager.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/movements.h"

namespace Zal {

namespace {

// Common ones stand beside the sign of the text, as above the map.
std::string DescribeDarts() {
  const auto held = [](SorvelResourceType dart) {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(dart));
  };
  const int64_t golden = held(SorvelResourceType::PremiumDart);
  const std::string common = std::to_string(held(SorvelResourceType::Dart));
  return golden > 0 ? common + "  <sprite=20> " + std::to_string(golden) : common;
}

}  // namespace

void RadarDinoFocusViewPopup::Describe(Fields& fields) {
  FocusPopup::Describe(fields);
  fields("_closeButton", _closeButton);
  fields("_dinoName", _dinoName);
  fields("_dinoRarity", _dinoRarity);
  fields("_className", _className);
  fields("_creatureIcon", _creatureIcon);
  fields("_newSpeciesText", _newSpeciesText);
  fields("_droneHighScore", _droneHighScore);
  fields("_dartAmount", _dartAmount);
  fields("_distanceText", _distanceText);
  fields("_farText", _farText);
  fields("_huntText", _huntText);
  fields("_eventTimer", _eventTimer);
  fields("_batteryBar", _batteryBar);
  fields("_batteryText", _batteryText);
  fields("_launchButton", _launchButton);
  fields("_dartsButton", _dartsButton);
}

void RadarDinoFocusViewPopup::ArrangeTemplate() {
  FocusPopup::ArrangeTemplate();
  _dinoName->FontSize = 50;
  _dinoName->IsBold = true;
}

void RadarDinoFocusViewPopup::OnEnabled() {
  FocusPopup::OnEnabled();
  CloseOnClick(_closeButton);
  SetBackAction([this] {
    if (!_isLaunched) ClosePopup();
  });
  _listeners.Add(_launchButton->Clicked, this, &RadarDinoFocusViewPopup::LaunchDrone);
  _listeners.Add(_dartsButton->Clicked, this, &RadarDinoFocusViewPopup::GetDarts);
  SetLabel(*_launchButton, Localize("ID_TAP_TO_LAUNCH"));
  SetLabel(*_dartsButton, Localize("IDS_MAP_GET_DARTS"));
}

void RadarDinoFocusViewPopup::OnDisabled() {
  if (_dinoController) _dinoController->ResetFocusView();
  FocusPopup::OnDisabled();
}

void RadarDinoFocusViewPopup::SetPopupParameters(const Parameters& parameters) {
  _dinoController = parameters.getParam(RadarDinoController::CONTROLLER_KEY);
  if (!_dinoController) return ClosePopup();
  _locationId = _dinoController->LocationId();
  _listeners.Add(_dinoController->LaunchFailed, [this] { SetLaunched(false); });
  const auto drones = DataManager::Instance().Data.DroneConfigurationManager.Get();
  _isUnlimited = drones->IsInUnlimitedDrone();
  _batteryGeoloc = (RunningGame::Current().HasActiveSubscription() ? drones->VipDroneConfiguration
                                                                   : drones->DefaultDroneConfiguration)
                       ->BatteryData;
  _isLimited = IsLimited();
  ShowHunts();
  const Ptr<CreatureStaticData> species = _dinoController->DinoStaticData();
  ShowSpecies(*species);
  _creatureIcon->Initialize(species);
  _creatureIcon->Card().ClassIcon->SetCreatureClass(species->CreatureClass(), true);
  Speak(*this, *species, &CreatureSounds::RadarIdle);
  const bool isNew = parameters.getParam(RadarDinoController::IS_NEW_KEY);
  _newSpeciesText->Owner().SetActive(isNew);
  if (isNew) Introduce();
}

// The player meets the species for the first time.
void RadarDinoFocusViewPopup::Introduce() {
  constexpr Engine::Colour NEW{1, 0.85f, 0.3f, 1};
  _newSpeciesText->SetText(Localize("IDS_MAP_NEW_SPECIES"));
  _newSpeciesText->Colour = NEW;
  const std::string& rarity = _dinoController->DinoStaticData()->Rarity()->DevName;
  RadarManager::Instance().SoundManager().PlayNewDinoSound(rarity);
  _dinoController->SetTrigger("Interaction");
  Start(PopIn(Ref(_newSpeciesText->Owner()), 0.4f));
}

void RadarDinoFocusViewPopup::ShowSpecies(const CreatureStaticData& species) {
  _dinoName->SetText(Localize(species.LocalizedKeyName));
  _dinoRarity->SetText(Localize(species.Rarity()->LocalizedName));
  _dinoRarity->Colour = species.Rarity()->TextColor;
  const Ptr<CreatureClass> kind = species.CreatureClass();
  _className->Owner().SetActive(bool(kind));
  if (kind) _className->SetText(Localize(kind->NameLocId));
  const int64_t best = PlayerSave::Instance().Get<DroneScoreSave>().GetScoreForCreature(
      DataManager::Instance().GetGuid(species));
  _droneHighScore->Owner().SetActive(best > 0);
  _droneHighScore->SetText(Localize("IDS_DRONE_HIGH_SCORE", {best}));
  _dartAmount->Owner().SetActive(!_isUnlimited);
  _dartAmount->SetText(DescribeDarts());
}

bool RadarDinoFocusViewPopup::IsLimited() const {
  const auto& point = _dinoController->DinoPoint();
  return point && !BucketManager::MayBeCaught(*_dinoController->DinoStaticData(),
                                              point->LocationInfo()->CurrentSpawnType);
}

// How often the player has hunted this live event's creatures, of the times that it allows.
void RadarDinoFocusViewPopup::ShowHunts() {
  const auto& point = _dinoController->DinoPoint();
  CountDown(*_eventTimer, point ? point->LocationInfo()->EventId : "");
  const int32_t most = point ? point->GetLimitHuntCap() : 0;
  _huntText->Owner().SetActive(most > 0);
  _isHuntCompleted = point && point->IsHuntLimitReached();
  if (most == 0) return;
  _huntText->SetText(Localize("IDS_MAP_EVENT_HUNTS", {point->GetCurrentHuntAmount(), most}));
}

void RadarDinoFocusViewPopup::UpdateView() {
  _dinoController->UpdateRotation();
  const int32_t metres = _dinoController->GetDistance();
  const bool isFar = float(metres) > _batteryGeoloc->MaxDistanceToEnter;
  const bool mayHunt = !_isLimited && !_isHuntCompleted, canLaunch = !isFar && mayHunt;
  _distanceText->SetText(TextOfDistance(metres));
  _distanceText->Owner().SetActive(mayHunt);
  _dartsButton->Owner().SetActive(mayHunt && RunningGame::Current().IsTutorialComplete());
  const bool isFull = RewardLedger::RoomForDna(*_dinoController->DinoStaticData()) <= 0;
  _farText->Owner().SetActive(!canLaunch || isFull);
  const char* const hint = _isHuntCompleted ? "IDS_MAP_EVENT_HUNTS_COMPLETED"
                           : _isLimited     ? "IDS_MAP_CREATURE_LIMIT"
                           : isFar          ? "IDS_MAP_CREATURE_TOO_FAR"
                                            : "IDS_DNA_FULL";
  SayHint(_farText, hint, isFar && mayHunt);
  const auto drones = DataManager::Instance().Data.DroneConfigurationManager.Get();
  // A new player has other things to learn first.
  OfferMembership(isFar && mayHunt && RunningGame::Current().IsTutorialComplete() &&
                  !RunningGame::Current().HasActiveSubscription() &&
                  float(metres) <= drones->VipDroneConfiguration->BatteryData->MaxDistanceToEnter);
  _launchButton->Owner().SetActive(canLaunch);
  _batteryBar->Owner().SetActive(canLaunch);
  _batteryText->Owner().SetActive(canLaunch);
  if (!_isLaunched) UpdateBattery(metres);
}

int32_t RadarDinoFocusViewPopup::BatteryAt(int32_t metres, const GeolocBattery& battery) {
  const float full = battery.MaxDistanceForFullAmount, last = battery.MaxDistanceToEnter;
  if (float(metres) <= full || last <= full) return 100;
  const float loss = (100 - float(battery.MinimumPercentAmount)) / (last - full);
  return static_cast<int32_t>(std::clamp(100 - loss * (float(metres) - full), 0.0f, 100.0f));
}

void RadarDinoFocusViewPopup::UpdateBattery(int32_t metres) {
  _batteryPercentage = _isUnlimited ? 100 : BatteryAt(metres, *_batteryGeoloc);
  _batteryBar->SetNormalisedValue(float(_batteryPercentage) / 100);
  const int32_t half = 100 - (100 - _batteryGeoloc->MinimumPercentAmount) / 2;  // of what distance can take
  _batteryText->SetText((_batteryPercentage > half ? "" : "<sprite=warning> ") +
                        Localize("IDS_MAP_DRONE_BATTERY", {_batteryPercentage}));
}

Engine::Ptr<GeoPointReportParameters> RadarDinoFocusViewPopup::WhatIsReported() const {
  const auto& point = _dinoController->DinoPoint();
  if (!point) return nullptr;
  const SpawnLocationInfo& spawn = *point->LocationInfo();
  const auto report = Engine::New<GeoPointReportParameters>();
  report->LocationId = spawn.OriginalEntry.Id;
  report->Latitude = spawn.OriginalEntry.Latitude;
  report->Longitude = spawn.OriginalEntry.Longitude;
  report->Distance = PlaceReports::KilometresToPlayer({report->Latitude, report->Longitude});
  report->ObjectReportedType = "Creature";
  report->DistanceState =
      Distance::GetStringValueFromEnum(MapObjectDistanceCheck::RangeAt(point->GetSqrDistance()));
  report->EventTrackingId = spawn.EventId;
  return report;
}

// --- Buttons

// The view stays until the drone has started, or the player lacks darts.
void RadarDinoFocusViewPopup::LaunchDrone() {
  SetLaunched(true);
  RadarManager::Instance().SoundManager().LaunchDroneSfx();
  _dinoController->IntentLaunchDrone.Raise(_batteryPercentage);
}

void RadarDinoFocusViewPopup::SetLaunched(bool isLaunched) {
  _isLaunched = isLaunched;
  for (const auto& button : {_closeButton, _launchButton, _dartsButton}) button->SetInteractable(!isLaunched);
}

void RadarDinoFocusViewPopup::GetDarts() {
  ClosePopup();
  EventDelegate::OnScrollShop(ShopCategory::Gears);
  EventDelegate::OnSnapToElement(0, "drone_bar_darts");
}

}  // namespace Zal
