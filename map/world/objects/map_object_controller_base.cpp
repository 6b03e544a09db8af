#include "map/world/objects/map_object_controller_base.h"

#include "features/rewards/reward_collect_controller.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/radar_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

bool IsPlayerBusy() {
  return (RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting()) ||
         (UIManager::IsValid() && UIManager::Instance().IsInputsAllBlocked());
}

}  // namespace

void MapObjectControllerBase::OnCreated() {
  _mapObjDistance = FindSibling<MapObjectDistanceCheck>();
  if (_mapObjDistance)
    _listeners.Add(_mapObjDistance->RangeChanged, this, &MapObjectControllerBase::InternalRangeChanged);
}

void MapObjectControllerBase::OnEnabled() {
  MapObjectUpdater::Register(this, [this] { Execute(); });
}

void MapObjectControllerBase::OnDisabled() { MapObjectUpdater::Unregister(this); }

Distance::Value MapObjectControllerBase::GetDistanceState() const {
  return _mapObjDistance ? _mapObjDistance->ObjectDistanceState : Distance::OutOfRange;
}

bool MapObjectControllerBase::IsInRange() const { return _mapObjDistance && _mapObjDistance->IsInRange(); }

bool MapObjectControllerBase::isInteractive() const {
  return RadarManager::IsValid() && RadarManager::Instance().isOnTheMap() &&
         !UIManager::IsPointerOverUiObject() && !IsPlayerBusy();
}

void MapObjectControllerBase::ForceFocus() {
  if (!IsPlayerBusy()) Click();
}

void MapObjectControllerBase::OnClicked() {
  if (isInteractive()) Click();
}

void MapObjectControllerBase::InternalRangeChanged(Distance::Value newState) {
  UpdateCullingState(newState);
  RangeChanged();
}

void MapObjectControllerBase::UpdateCullingState(Distance::Value newState) {
  if (newState == Distance::CulledRange) {
    Owner().SetActive(false);
  } else if (!Owner().IsActiveSelf()) {
    Owner().SetActive(IsLayerActive());
  }
}

}  // namespace Zal
