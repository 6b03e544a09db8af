#include "features/sanctuaries/scene/enclosure_controller.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/params/parameters.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "engine/scene/world.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/scene/sanctuary_land.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Ptr;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr int BUCKETS = 3, PLACES_IN_BUCKET = 4;
constexpr const char* SELECTION_POPUP = "PopupSanctuarySelectDinoToAdd";

void LookFrom(SceneObject& camera, Vector3 from, Vector3 to) {
  camera.LocalPosition = from;
  camera.LocalRotation = Engine::Quaternion::LookRotation(to - from);
}

}  // namespace

// Each part of the enclosure has its creatures around its middle, and a camera outside.
void EnclosureController::Build() {
  AddEnclosureLand(Owner(), _enclosureInex);
  for (int i = 0; i < BUCKETS; i++) {
    SceneObject& part = Owner().AddChild("Part" + std::to_string(i));
    part.LocalRotation = Engine::Quaternion::FromEuler(0, float(i) * 360 / BUCKETS, 0);
    DinoPointBucket bucket;
    for (int place = 0; place < PLACES_IN_BUCKET; place++) {
      SceneObject& anchor = part.AddChild("Place");
      anchor.LocalPosition = {float(place % 2) * 2.4f - 1.2f, 0, 4.5f + float(place / 2) * 2};
      anchor.LocalRotation = Engine::Quaternion::FromEuler(0, float(place % 2) * 50 - 25, 0);
      bucket.DinoPointAnchors.emplace_back(anchor);
      _dinoPoints.emplace_back(anchor.AddChild("Point").Add<SanctuaryDinoPointController>());
      _dinoPoints.back()->ShowDino(false);
    }
    SceneObject& camera = part.AddChild("SecurityCam");
    LookFrom(camera, {0.6f, 2.7f, 11.6f}, {0, 0.3f, 5});
    bucket.BucketCamera = camera;
    _dinoPointBuckets.push_back(std::move(bucket));
  }
  _closeUp = Owner().AddChild("CloseUp");
}

void EnclosureController::OnEnabled() {
  using Self = EnclosureController;
  _listeners.Add(EventDelegate::SanctuaryDinoCardClickedEvent, this, &Self::OnCardClicked);
  _listeners.Add(EventDelegate::SanctuaryDinoToAddSelectEvent, [this](const Ptr<Creature>& creature) {
    if (creature) SanctuaryManager::Instance().AddDinoToEnclosure(creature, _enclosureInex);
  });
  _listeners.Add(EventDelegate::InEnclosureViewEvent, this, &Self::OnEnclosureView);
  _listeners.Add(EventDelegate::GiveCareCreatureInSanctuary, this, &Self::GiveCare);
  for (const Point& point : _dinoPoints) _listeners.Add(point->Clicked, this, &Self::OnModelClicked);
  InitDinos(true);
  for (DinoPointBucket& bucket : _dinoPointBuckets) bucket.CameraFocusOnOneCreature(false);
  ShowSomebodyFrom(static_cast<size_t>(GetWorld().Random.Range(0, BUCKETS)));
  SetupCamTimer();
}

// --- Who is there

void EnclosureController::RemoveGone(const SanctuarySave::Dinos& present) {
  for (const Point& point : _dinoPoints) {
    const Ptr<SanctuaryDinoObject> dino = point->GetSanctuaryDinoObject();
    const auto known =
        std::ranges::find_if(present, [&](const auto& other) { return dino && dino->IsSameAs(*other); });
    if (known == present.end()) {
      point->DestroyDino();
    } else {
      point->UpdateRecord(*known);
    }
  }
  for (DinoPointBucket& bucket : _dinoPointBuckets) bucket.CleanBucket();
}

void EnclosureController::InitDinos(bool initialPlacement) {
  const Ptr<SanctuaryObject>& sanctuary = SanctuaryManager::Instance().SanctuaryInVisit;
  if (!sanctuary || _enclosureInex >= std::ssize(sanctuary->EnclosuresList)) return;
  const SanctuarySave::Dinos present =
      sanctuary->EnclosuresList[static_cast<size_t>(_enclosureInex)]->DinosList();
  RemoveGone(present);
  const bool hasCaredLeft = _cared && _cared->IsFree();  // somebody else may come to its place
  std::vector<Point> adding;
  for (const auto& dino : present) {
    const bool isThere = std::ranges::any_of(_dinoPoints, [&](const Point& point) {
      return !point->IsFree() && point->GetSanctuaryDinoObject()->IsSameAs(*dino);
    });
    const auto free = std::ranges::find_if(_dinoPoints, [](const Point& point) { return point->IsFree(); });
    if (isThere || free == _dinoPoints.end()) continue;
    (*free)->SetCreature(dino);
    adding.push_back(*free);
    const Ptr<Creature> own =
        dino->IsOwnedByMe() ? SanctuaryManager::GetOwnedCreatureFromSanctuaryCreature(*dino) : nullptr;
    if (own && own->IsEvolveReady()) CallToActionHelper::RemoveEvolveCreature(*own);
  }
  UpdateCreaturePlacements(adding, initialPlacement);
  if (hasCaredLeft) EventDelegate::FireInEnclosureView();
}

// The player sees his own creature arrive.
void EnclosureController::UpdateCreaturePlacements(const std::vector<Point>& adding, bool initialPlacement) {
  for (const Point& point : adding) {
    DinoPointBucket* const bucket = GetBestEligibleBucket();
    if (!bucket || !bucket->TryPlaceInBucket(point)) continue;
    const Ptr<SanctuaryDinoObject> dino = point->GetSanctuaryDinoObject();
    if (dino && dino->IsOwnedByMe() && !initialPlacement) {
      SwitchToSecurityCam(static_cast<size_t>(bucket - _dinoPointBuckets.data()), point);
      SetupCamTimer();
    } else {
      point->ShowDino(false);
    }
  }
  if (!adding.empty() && !initialPlacement) EventDelegate::FireCreatureAdded();
}

// One of the emptiest.
DinoPointBucket* EnclosureController::GetBestEligibleBucket() {
  std::vector<DinoPointBucket*> best;
  for (DinoPointBucket& bucket : _dinoPointBuckets) {
    if (bucket.IsReservedBucket || bucket.IsFull()) continue;
    if (!best.empty() && bucket.Count() > best.front()->Count()) continue;
    if (!best.empty() && bucket.Count() < best.front()->Count()) best.clear();
    best.push_back(&bucket);
  }
  return best.empty() ? nullptr : best[static_cast<size_t>(GetWorld().Random.Range(0, int32_t(best.size())))];
}

// --- Cameras

Engine::Ref<SceneObject> EnclosureController::CurrentSecurityCam() const {
  if (!_cared) return _dinoPointBuckets[_currentSecurityCamIndex].BucketCamera;
  const Engine::Ref<SceneObject> animation = _cared->AnimationCamera();
  return animation ? animation : _closeUp;
}

void EnclosureController::SwitchToSecurityCam(size_t index, const Point& point) {
  _dinoPointBuckets[_currentSecurityCamIndex].CameraFocusOnOneCreature(false);
  _currentSecurityCamIndex = index;
  DinoPointBucket& bucket = _dinoPointBuckets[index];
  bucket.CameraFocusOnOneCreature(true, point);
  const Point shown = bucket.FocusedCreature();
  if (!shown) return;
  // Between the heading and the cards.
  const Vector3 way = shown->Owner().Position() - bucket.BucketCamera->Position();
  bucket.BucketCamera->SetRotation(Engine::Quaternion::LookRotation(way + Vector3(0, 0.35f, 0)));
}

// To the next part with creatures, if there is another one.
void EnclosureController::CycleBucketCameras() {
  for (size_t i = 1; i < _dinoPointBuckets.size(); i++) {
    const size_t next = (_currentSecurityCamIndex + i) % _dinoPointBuckets.size();
    if (!_dinoPointBuckets[next].HasCreaturesInBucket()) continue;
    SwitchToSecurityCam(next);
    return EventDelegate::FireCameraSwitch();
  }
}

void EnclosureController::ShowSomebodyFrom(size_t index) {
  SwitchToSecurityCam(index);
  if (!_dinoPointBuckets[index].HasCreaturesInBucket()) CycleBucketCameras();
}

void EnclosureController::SetupCamTimer() {
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  _securityCamTimer = settings ? float(settings->SecurityCamTimerDuration) : 5;
}

void EnclosureController::OnFrame() {
  if (_cared || (_securityCamTimer -= GetWorld().Clock.Delta()) > 0) return;
  CycleBucketCameras();
  SetupCamTimer();
}

// --- Looking after one

void EnclosureController::ShowDino(const Point& point) {
  if (!point || point == _cared || point->IsFree()) return;
  _dinoPointBuckets[_currentSecurityCamIndex].CameraFocusOnOneCreature(false);
  if (_cared) _cared->UnfocusDino();
  _cared = point;
  point->FocusDino();
  const SceneObject& anchor = point->Owner();
  const Vector3 place = anchor.Position();
  const Vector3 eye = place + anchor.Rotation() * Vector3(1.1f, 1.7f, 5.2f);
  _closeUp->SetPosition(eye);
  _closeUp->SetRotation(Engine::Quaternion::LookRotation(place + Vector3(0, 0.55f, 0) - eye));
  EventDelegate::FireInCaringView(point);
}

void EnclosureController::OnModelClicked(const Point& point) {
  if (IsInCaringView() || PopupManager::Instance().IsPopupOpen() || point->IsFree()) return;
  const auto habits = point->GetCreature()->SanctuaryCreatureData.GetNoWarning();
  if (habits && !habits->IsPlayerLevelHighEnoughToInteract())
    return ToasterNotificationCenter::Instance().Post("IDS_CANT_CARE_SANCTUARY_PLAYER_LEVEL");
  EventDelegate::FireSanctuaryDinoModelClicked(point);
  ShowDino(point);
}

void EnclosureController::OnCardClicked(const Ptr<CreatureStaticData>& creature, int32_t cardIndex) {
  if (creature) {
    if (cardIndex >= 0 && cardIndex < std::ssize(_dinoPoints))
      ShowDino(_dinoPoints[static_cast<size_t>(cardIndex)]);
    return;
  }
  if (!PopupManager::Instance().IsPopupOpen(SELECTION_POPUP)) PopupManager::Instance().Show(SELECTION_POPUP);
}

void EnclosureController::OnEnclosureView() {
  if (const Point cared = std::exchange(_cared, nullptr)) {
    cared->UnfocusDino();
    const auto its =
        std::ranges::find_if(_dinoPointBuckets, [&](auto& bucket) { return bucket.ContainsCreature(cared); });
    if (its != _dinoPointBuckets.end()) {
      SwitchToSecurityCam(static_cast<size_t>(its - _dinoPointBuckets.begin()), cared);
    } else {
      ShowSomebodyFrom(_currentSecurityCamIndex);
    }
    SetupCamTimer();
  }
  EventDelegate::FireRefreshEnclosureUIEvent();
}

void EnclosureController::GiveCare(SorvelResourceType caringResourceType, int64_t amount) {
  if (!_cared)
    return LogWrapper::LogError("There is no active SanctuaryDinoPointController affected right now!");
  const Ptr<SanctuaryDinoObject> dino = _cared->GetSanctuaryDinoObject();
  if (!dino) return LogWrapper::LogError("Unable to retrieve the enclosure's data");
  SanctuaryManager::Instance().GiveCare(*dino, static_cast<int32_t>(caringResourceType), amount);
}

}  // namespace Zal
