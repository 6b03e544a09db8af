#include "map/world/objects/sd_focus_controller.h"

#include <algorithm>
#include <cmath>

#include "data/records/map/map_object_feature.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/objects/supply_drop_models.h"

namespace Zal {

namespace {

constexpr float OPENING_SECONDS = 0.9f;

}  // namespace

void SDFocusController::Describe(Engine::Fields& fields) {
  fields("_box", _box);
  fields("_faces", _faces, Engine::Count{3});
  fields("_rotationSpeedThreshold", _rotationSpeedThreshold);
}

void SDFocusController::ArrangeTemplate() {
  _box->Mesh = SupplyDropModels::Box();
  _box->Owner().Add<AutoRotate>();
  _box->Owner().Add<ManualRotate>();
  for (const auto& face : _faces) face->Owner().SetParent(&_box->Owner(), Engine::KeepPlace::Local);
  Engine::Collider& collider = Owner().Add<Engine::Collider>();
  collider.Centre = {0, 10, 0};
  collider.Size = {24, 26, 24};
}

void SDFocusController::OnCreated() {
  MapObjectControllerBase::OnCreated();
  _drop = Owner().GetAbove<SDController>();
  _autoRotate = _box->FindSibling<AutoRotate>();
  _manualRotate = _box->FindSibling<ManualRotate>();
  _listeners.Add(EventDelegate::SupplyDropCollected, [this](bool ok, const auto&) { OnCollected(ok); });
  _listeners.Add(EventDelegate::TriggerExtraSpin, this, &SDFocusController::Spin);
  if (const auto cooldown = _drop ? _drop->FindSibling<Cooldown>() : nullptr)
    _listeners.Add(cooldown->CooldownEnd, this, &SDFocusController::UpdateCooldownVisual);
  const bool isChest = _drop && _drop->IsChest();
  if (isChest) _box->Mesh = SupplyDropModels::Chest();
  for (size_t i = 0; i < _faces.size(); i++) {
    const bool isNarrow = isChest && i != 1;                         // it is longer than deep
    _faces[i]->SetSide(90 - 90 * float(i), isNarrow ? 7.1f : 5.2f);  // the lock has the fourth one
    _faces[i]->Show({});
  }
  _box->Owner().LocalRotation = Engine::Quaternion::FromEuler(0, 45, 0);  // the first cards are seen at once
  UpdateCooldownVisual();
}

void SDFocusController::SetFaceRewards(const IDefaultSDFeature& feature,
                                       const std::set<int32_t>& fullResources) {
  const auto showable = [&fullResources](const Ptr<RewardData>& reward) {
    std::vector<RewardItemValue> all = reward ? reward->GetRewardPreview() : std::vector<RewardItemValue>();
    std::erase_if(all, [&fullResources](const RewardItemValue& item) {
      const auto resources = item.GetReward()->GetMaxResource();
      return !resources.empty() && std::ranges::all_of(resources, [&fullResources](const auto& resource) {
        return resource.first && fullResources.contains(resource.first->TypeId);
      });
    });
    return all;
  };
  const std::vector<RewardItemValue> given = showable(feature.GetRewardData()),
                                     teased = showable(feature.GetTeaseReward());
  for (size_t i = 0; i < _faces.size(); i++) {
    const size_t from = std::min(i * SupplyDropFace::CARDS, given.size()),
                 to = std::min(from + SupplyDropFace::CARDS, given.size());
    const bool isTeasing = i + 1 == _faces.size() && !teased.empty();
    _faces[i]->Show(isTeasing ? teased
                              : std::vector(given.begin() + ptrdiff_t(from), given.begin() + ptrdiff_t(to)));
  }
}

bool SDFocusController::IsInRange() const { return _drop && _drop->IsInRange(); }

bool SDFocusController::CanOpen() const { return !_isOpening && IsInRange() && _drop->IsReady(); }

void SDFocusController::UpdateCooldownVisual() {
  SupplyDropModels::ShowReady(*_box, _drop && _drop->IsReady());
}

// --- Swiping

void SDFocusController::OnPressed() {
  if (_isOpening || !isInteractive()) return;
  _autoRotate->SetAutoRotate(false);
  _manualRotate->SetManualRotate(true);
}

void SDFocusController::Spin() {
  if (!CanOpen()) return;
  _autoRotate->SetAutoRotate(false);
  _manualRotate->SetManualRotate(true);
  _manualRotate->SetAngularRotation(_rotationSpeedThreshold);
  Open();
}

// Each frame, or a short swipe would have slowed down in between.
void SDFocusController::OnFrame() {
  if (CanOpen() && std::abs(_manualRotate->GetAngularRotationDegree()) >= _rotationSpeedThreshold) Open();
}

// --- Opening

void SDFocusController::Open() {
  _isOpening = true;
  _manualRotate->EnableInput(false);
  _drop->CollectSupplyDrop();
}

void SDFocusController::OnCollected(bool ok) {
  if (!_isOpening) return;
  if (ok) {
    Start(PlayOpening());
  } else {
    OnEndOpenAnim();
  }
}

// It swells, and is small again.
Engine::Routine SDFocusController::PlayOpening() {
  const Engine::Clock& clock = GetWorld().Clock;
  for (float way = 0; way < 1; way += clock.Delta() / OPENING_SECONDS) {
    const float size = 1 + 0.35f * std::sin(way * 3.1416f);
    _box->Owner().LocalScale = {size, size, size};
    co_await Engine::NextFrame();
  }
  OnEndOpenAnim();
  EventDelegate::EndOnOpenSupplyDrop(true);
}

void SDFocusController::OnEndOpenAnim() {
  _isOpening = false;
  _box->Owner().LocalScale = {1, 1, 1};
  _manualRotate->SetAngularRotation(0);
  _manualRotate->SetManualRotate(false);
  _manualRotate->EnableInput(true);
  _autoRotate->SetAutoRotate(true);
  UpdateCooldownVisual();
}

}  // namespace Zal
