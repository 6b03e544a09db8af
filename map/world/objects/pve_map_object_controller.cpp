#include "map/world/objects/pve_map_object_controller.h"

#include "base/values/units_of_time.h"
#include "commands/map/supply_drop_messages.h"
#include "content/bundles/asset_bundle_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/map/map_layer_data.h"
#include "map/world/objects/tower_model.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::Hex;
using Engine::New;

void PvEMapObjectController::Describe(Engine::Fields& fields) {
  fields("_tower", _tower);
  fields("_floatingObject", _floatingObject);
  fields("_normalVfx", _normalVfx);
  fields("_inProgressVfx", _inProgressVfx);
}

void PvEMapObjectController::ArrangeTemplate() {
  _tower->Mesh = TowerModel::Tower();
  _floatingObject->Mesh = TowerModel::Crystal();
  _floatingObject->Owner().Add<AutoRotate>();
  _normalVfx->Mesh = TowerModel::CalmLight();
  _inProgressVfx->Mesh = TowerModel::RisingSparks();
  _inProgressVfx->Owner().Add<AutoRotate>();
  Owner().Add<MapObjectDistanceCheck>();
  Owner().Add<Cooldown>();
  Engine::Collider& collider = Owner().Add<Engine::Collider>();
  collider.Centre = {0, 22, 0};
  collider.Size = {18, 46, 18};
}

void PvEMapObjectController::OnCreated() {
  FocusableMapObject::OnCreated();
  FindParts();
  _listeners.Add(_cooldown->CooldownEnd, this, &PvEMapObjectController::RefreshVisual);
}

// While another page covers the map, it is set up before it is created.
void PvEMapObjectController::FindParts() {
  _autoRotate = _floatingObject->FindSibling<AutoRotate>();
  _cooldown = Sibling<Cooldown>();
}

void PvEMapObjectController::OnEnabled() {
  FocusableMapObject::OnEnabled();
  // A battle has brought a new one.
  if (Timer) Timer = MapObjectSave::TimerOf(Timer->Id);
  if (_data) RefreshVisual();
}

void PvEMapObjectController::Setup(const Ptr<IPveChallengeFeature>& feature) {
  FindParts();
  Location = FindSibling<MapObjectLocation>();
  _feature = feature;
  _data = feature->GetPvEChallengeData();
  _challengeGuid = feature->GetPveChallengeDataGuid();
  _coolDownSecond = feature->GetChallengeCooldownMinutes() * Orvex::SECONDS_PER_MINUTE;
  ShowSign(false);
  RefreshVisual();
}

// --- The challenge

PVEChallengeProgression& PvEMapObjectController::ProgressDataSave() const {
  Ptr<PVEChallengeProgression>& progress = PlayerSave::Instance().PVEChallengeProgressions[ProgressId()];
  const int64_t end = progress ? progress->BeginsAnewAt() : 0;
  if (!progress || (end > 0 && end <= Cooldown::Now())) {
    progress = New<PVEChallengeProgression>();
    progress->TrackingEventId = ProgressId();
  }
  return *progress;
}

bool PvEMapObjectController::IsChallengeCompleted() const {
  const auto steps = _data ? static_cast<int64_t>(_data->GetSteps().size()) : 0;
  return steps > 0 && ProgressDataSave().WinCounter >= steps;
}

bool PvEMapObjectController::IsChallengeAccessPaid() const {
  return ProgressDataSave().Status == PVEChallengeProgression::EntryStatus::Paid ||
         (_data && !_data->MustPayToEnter());
}

bool PvEMapObjectController::IsChallengeLost() const {
  return _data && ProgressDataSave().LossCounter >= _data->GetNumberOfLosses();
}

// --- Its look

void PvEMapObjectController::RefreshVisual() {
  const bool isWaiting = !IsCooldownReady();
  if (const int64_t end = OpensAt(); end > Cooldown::Now()) _cooldown->StartCooldown(end);
  _tower->Material().SetColour(Engine::Material::MAIN_COLOUR, isWaiting ? Hex(0x8A97A6) : Engine::Colour());
  ShowChallenge(IsChallengeCompleted());
  RangeChanged();
}

void PvEMapObjectController::ShowSign(bool isFocused) {
  if (!_feature || !AssetBundleManager::IsValid()) return;
  const auto asset = isFocused ? _feature->GetFloatingFocusObjectPrefabAssetId()
                               : _feature->GetFloatingObjectPrefabAssetId();
  const auto sign =
      asset ? AssetBundleManager::Instance().LoadAssetSync<Engine::SceneObject>(asset) : nullptr;
  const auto model = sign ? sign->GetBelow<Engine::MeshRenderer>(Engine::Search::All) : nullptr;
  _floatingObject->Mesh = model ? model->Mesh : TowerModel::Crystal();
}

void PvEMapObjectController::ShowChallenge(bool isCompleted) {
  const PVEChallengeProgression& progress = ProgressDataSave();
  const bool hasBegun = progress.WinCounter > 0 || progress.LossCounter > 0;
  _floatingObject->Material().SetColour(Engine::Material::MAIN_COLOUR,
                                        isCompleted ? Hex(0x77828F) : Engine::Colour());
  _normalVfx->Owner().SetActive(!isCompleted && !hasBegun);
  _inProgressVfx->Owner().SetActive(!isCompleted && hasBegun);
}

void PvEMapObjectController::RangeChanged() { _autoRotate->SetAutoRotate(IsInRange()); }

bool PvEMapObjectController::IsLayerActive() const {
  const auto layers = DataManager::Instance().Data.MapLayerSystemConfig.Get();
  return !layers || layers->IsStrikeTowerActive();
}

// --- The close-up

void PvEMapObjectController::Focus() {
  _topBar = InputBlock(BLOCKER_ID, {"TopBar"});
  ShowSign(true);
  _mapObjectSpawner->Spawn(Owner());
  const auto parameters = New<Parameters>();
  parameters->addParam(CONTROLLER_PARAM, Engine::Ref<PvEMapObjectController>(*this));
  PopupManager::Instance().Show(FOCUS_POPUP, parameters);
}

void PvEMapObjectController::LeaveFocus() {
  _topBar = {};
  ShowSign(false);
  RefreshVisual();
}

}  // namespace Zal
