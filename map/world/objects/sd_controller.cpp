#include "map/world/objects/sd_controller.h"

#include "data/manager/data_manager.h"
#include "data/records/map/map_layer_data.h"
#include "events/command_events.h"
#include "events/map_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/commands/supply_drops.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "map/world/objects/interaction_cap.h"
#include "map/world/objects/sd_focus_controller.h"
#include "map/world/objects/supply_drop_models.h"
#include "map/world/radar_manager.h"
#include "map/world/render/vibration_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

using Engine::New;
using Keys = GeoInputCommandParameters;

void SDController::Describe(Engine::Fields& fields) {
  fields("_box", _box);
  fields("_goInRange", _goInRange);
}

void SDController::ArrangeTemplate() {
  _box->Mesh = SupplyDropModels::Box();
  _box->Owner().Add<AutoRotate>();
  _goInRange->Mesh = SupplyDropModels::Ring();
  Owner().Add<MapObjectDistanceCheck>();
  Owner().Add<Cooldown>();
  Engine::Collider& collider = Owner().Add<Engine::Collider>();
  collider.Centre = {0, 10, 0};
  collider.Size = {18, 22, 18};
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
  RestartCooldown();
}

int64_t SDController::CoolDownSecond() const {
  return _supplyDropData ? int64_t(_supplyDropData->GetCollectionCooldownMinutes()) * 60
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
  RangeChanged();
}

void SDController::RangeChanged() {
  if (!_supplyDropData) return;
  _autoRotate->SetAutoRotate(IsInRange() && !_isFocused);
  _goInRange->Owner().SetActive(IsInRange() && IsReady());
  const bool isNear = GetDistanceState() == Distance::ShortRange;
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
  _goInRange->Owner().SetActive(false);
  const auto parameters = New<Parameters>();
  parameters->addParam(SUPPLY_DROP_CONTROLLER_PARAM, Engine::Ref<SDController>(*this));
  PopupManager::Instance().Show(PopupSupplyDropFocusView::POPUP_ID, parameters);
}

void SDController::LeaveFocus() {
  _box->Owner().SetActive(true);
  UpdateCooldownVisual();
}

// --- Opening

void SDController::CollectSupplyDrop() {
  const auto wait = std::make_shared<InputBlock>("Supply drop being opened");
  RadarManager::Instance().SoundManager().PlayOpenSupplyDropSfx();
  EventDelegate::StartOnOpenSupplyDrop(SupplyDrop->Id);

  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::TIMER_ID, SupplyDrop->Id);
  const Ptr<IMapObjectFeature> feature = _supplyDropData.As<IMapObjectFeature>();
  parameters->addParam(Keys::CONFIGURATION_ID, feature ? feature->GetTemporaryGuid() : "");
  parameters->addParam(Keys::DISTANCE, Distance::GetStringValueFromEnum(GetDistanceState()));
  if (!EventId().empty()) parameters->addParam(Keys::EVENT_TRACKING_ID, EventId());
  if (const auto cap = FindSibling<InteractionCap>())
    parameters->addParam(Keys::INTERACTION_CAP_FEATURE_ID, cap->CapFeatureGUID);
  const Engine::Ref<SDController> self(*this);
  parameters->addParam(Keys::CALLBACK,
                       OnSupplyDropCollected([self, wait](bool ok, const Reward::Rewards& rewards) {
                         *wait = {};
                         if (self) self->OnServerAck(ok, rewards);
                       }));
  EventDelegate::OnExecuteCommand(CommandIds::SUPPLY_DROP_COLLECT, parameters);
}

void SDController::OnServerAck(bool ok, const Reward::Rewards&) {
  SupplyDrop = MapObjectSave::TimerOf(SupplyDrop->Id);
  RestartCooldown();
  if (!ok) EventDelegate::EndOnOpenSupplyDrop(false);
}

void SDController::SetupExtraSpin() {
  _extraSpin.Clear();
  _extraSpin.Add(EventDelegate::ResetSupplyDropCooldown,
                 [this](const Ptr<ResetCooldownSupplyDrop_Response>&) { OnCooldownReset(); });
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::TIMER_ID, SupplyDrop->Id);
  EventDelegate::OnExecuteCommand(CommandIds::RESET_SUPPLY_DROP_COOLDOWN, parameters);
}

void SDController::OnCooldownReset() {
  _extraSpin.Clear();
  SupplyDrop->LastInteractionTime = SupplyDrop->NextInteractionTime = 0;
  RestartCooldown();
  EventDelegate::FireTriggerExtraSpin();
}

}  // namespace Zal
