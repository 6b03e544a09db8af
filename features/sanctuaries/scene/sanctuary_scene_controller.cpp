#include "features/sanctuaries/scene/sanctuary_scene_controller.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/scene/sanctuary_land.h"
#include "fx/lighting/set_fog_value.h"
#include "ui/widgets/toaster.h"

namespace Zal {

const char* SanctuarySceneController::SceneNameOfNow() {
  return LightOfNow() == SanctuaryLight::Night ? SCENE_NAME_NIGHTTIME : SCENE_NAME_DAYTIME;
}

void SanctuarySceneController::OnCreated() {
  AddSanctuaryLand(Owner());
  auto& sight = Owner().Add<SetFogValue>();
  _listeners.Add(EventDelegate::InCaringViewEvent,
                 [&sight](const auto&) { sight.Show(SetFogValue::View::Near); });
  _listeners.Add(EventDelegate::InEnclosureViewEvent, [&sight] { sight.Show(SetFogValue::View::Far); });
  Engine::SceneObject& eye = Owner().AddChild("Camera");
  eye.Tag = Engine::Camera::MAIN_TAG;
  _camera = eye.Add<Engine::Camera>();
  _camera->FieldOfView = 45;
  if (const auto& visited = SanctuaryManager::Instance().SanctuaryInVisit) {
    _lastSanctuaryState = visited->IsActive();
    _sanctuaryResetRemainTime = visited->GetRemainingActiveTime();
  }
  _listeners.Add(EventDelegate::StorageReceivedEvent,
                 [this](const Ptr<SanctuaryObject>& sanctuary, bool) { OnStorageReceived(sanctuary); });
}

void SanctuarySceneController::AddEnclosure(int32_t enclosureIndex) {
  Engine::SceneObject& enclosure = Owner().AddChild("Enclosure" + std::to_string(enclosureIndex));
  enclosure.SetActive(false);
  auto& controller = enclosure.Add<EnclosureController>();
  controller.SetData(enclosureIndex);
  _enclosures.emplace_back(controller);
}

void SanctuarySceneController::SetActive(int32_t enclosureIndex) {
  if (const auto shown = getCurrenEnclosureController()) shown->Owner().SetActive(false);
  _activeEnclosureIndex = enclosureIndex;
  if (const auto next = getCurrenEnclosureController()) next->Owner().SetActive(true);
}

Engine::Ref<EnclosureController> SanctuarySceneController::getCurrenEnclosureController() const {
  const bool isThere = _activeEnclosureIndex >= 0 && _activeEnclosureIndex < std::ssize(_enclosures);
  return isThere ? _enclosures[static_cast<size_t>(_activeEnclosureIndex)] : nullptr;
}

std::vector<EnclosureController::Point>* SanctuarySceneController::GetCurrentEnclosureDinoPoint() const {
  const auto enclosure = getCurrenEnclosureController();
  return enclosure ? &enclosure->GetCreaturesList() : nullptr;
}

void SanctuarySceneController::OnFrame() {
  const float seconds = GetWorld().Clock.Delta();
  SanctuaryManager::Instance().UpdateSanctuaryInVisit(seconds);
  UpdateRemainingTime(seconds);
  if (const auto enclosure = getCurrenEnclosureController()) MoveCamera(*enclosure, seconds);
}

// The view of a whole enclosure changes at once. To the creature that the player looks after, it glides.
void SanctuarySceneController::MoveCamera(const EnclosureController& enclosure, float seconds) {
  constexpr float SPEED = 5;  // the share of the way that is left, per second
  const float share = enclosure.IsInCaringView() ? std::min(SPEED * seconds, 1.0f) : 1;
  const auto shot = enclosure.CurrentSecurityCam();
  Engine::SceneObject& eye = _camera->Owner();
  eye.SetPosition(Engine::Lerp(eye.Position(), shot->Position(), share));
  eye.SetRotation(Engine::Lerp(eye.Rotation(), shot->Rotation(), share));
}

void SanctuarySceneController::UpdateRemainingTime(float seconds) {
  if (!_lastSanctuaryState || (_sanctuaryResetRemainTime -= seconds) > 0) return;
  _lastSanctuaryState = false;  // he is told once
  SanctuaryManager::Instance().ExistSanctuary();
  ToasterNotificationCenter::Instance().Post("IDS_SANCTUARY_HAS_RESET");
}

void SanctuarySceneController::OnStorageReceived(const Ptr<SanctuaryObject>& sanctuary) {
  Ptr<SanctuaryObject>& visited = SanctuaryManager::Instance().SanctuaryInVisit;
  if (!sanctuary || !visited || sanctuary->PointIdAsUlong() != visited->PointIdAsUlong()) return;
  sanctuary->IsLocalAcces = visited->IsLocalAcces;
  sanctuary->AccesType = visited->AccesType;
  visited = sanctuary;
  _lastSanctuaryState = sanctuary->IsActive();
  _sanctuaryResetRemainTime = sanctuary->GetRemainingActiveTime();
  for (const auto& enclosure : _enclosures) enclosure->RefreshData();
  EventDelegate::FireRefreshEnclosureUIEvent();
}

}  // namespace Zal
