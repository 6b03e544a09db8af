// The player plays: he catches a creature, and tells where he is.
#include "data/records/tutorials/play_steps.h"

#include <algorithm>

#include "base/toolbox/scene_extensions.h"
#include "data/framework/running_game.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "events/map_events.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/steps.h"
#include "features/tutorials/tap_pointer.h"
#include "map/drone/drone_session.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/gps/gps_component.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/render/map_creator.h"
#include "map/world/render/resident_radar_service.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/bobbing_arrow.h"

namespace Zal {

using Engine::Ref;
using Engine::Routine;
using Engine::Vector3;

namespace {

void Track(const std::string& name) { FTUE::Instance().TrackSubStep(name); }

bool IsOnMap() {
  return IsAt(GameState::MainMenu) && !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
         ResidentRadarService::Instance().IsMapCreated();
}

// --- Creatures on the map

// Bobs over a creature that the player may choose.
class MapArrow : public Engine::Component {
 private:
  void OnCreated() override {
    constexpr Engine::Colour GOLD{2.2f, 1.6f, 0.5f, 1};  // no light reaches it from below
    Engine::MeshBuilder arrow;
    arrow.AddCone({0, 0.5f, 0}, {0, 0, 0}, 0.25f, {GOLD, GOLD});
    Owner().Add<Engine::MeshRenderer>().Mesh = arrow.Build("MapArrow");
  }
  void OnFrame() override {
    const bool isSeen = !PopupManager::Instance().IsPopupOpen(RadarDinoController::FOCUS_POPUP);
    Sibling<Engine::MeshRenderer>().SetEnabled(isSeen);
    if (isSeen) Owner().LocalPosition.Y = 1.75f + 0.15f * _bobbing.Step(GetWorld().Clock.Delta());
  }
  Bobbing _bobbing;
};

// They go with this object.
class TutorialCreatures {
 public:
  explicit TutorialCreatures(const SpawnDinoOnRadar& step)
      : _hasArrows(!step.CallToAction.IsEmpty()), _farthest(step.SpawnOffset.Length() + SIGHT) {
    float angle = 0;
    for (const auto& species : step.Dinosaurs) {
      Place(species, TurnBy(step.SpawnOffset, angle));
      angle += step.RotateAngle;
    }
  }
  ~TutorialCreatures() {
    for (const auto& point : _points)
      if (point) point->GetWorld().Destroy(point->Owner());
  }
  TutorialCreatures(const TutorialCreatures&) = delete;
  TutorialCreatures& operator=(const TutorialCreatures&) = delete;

  // Their models come when they are loaded, and anew after each look elsewhere.
  void Mark() {
    for (const auto& point : _points) {
      const auto model = point ? point->Model() : nullptr;
      if (!model || model->Owner().FindChild(MARK)) continue;
      Engine::SceneObject& mark = model->Owner().AddChild(MARK);
      if (_hasArrows) mark.Add<MapArrow>();
    }
  }

  // With the map that they stood on, or out of the sight of who has walked or been driven away.
  bool AreGone() const {
    return !_points.empty() && std::ranges::none_of(_points, [this](const auto& point) {
      return point && (point->Owner().Position() - Player()).Length() < _farthest;
    });
  }

  Ptr<DroneLaunch> Launched;  // once the player has sent his drone

 private:
  static constexpr const char* MARK = "TutorialMark";
  static constexpr const char* PLACE = "tutorialplace";
  static constexpr float SIGHT = 40;  // metres beyond where they were put

  // Around the player, clockwise from above.
  static Vector3 TurnBy(Vector3 offset, float degrees) {
    return Engine::Quaternion::AngleAxis(degrees, {0, 1, 0}) * offset;
  }
  static Vector3 Player() { return LocationManager::Instance().CurrentPlayerVectPosition(); }
  void Place(const DataLink<CreatureStaticData>& species, Vector3 offset) {
    if (!species.GetNoWarning())
      throw Engine::InvalidOperation("The tutorial has no \"" + species.Guid + "\".");
    const OrvLatLng place = RadarManager::Instance().MapService().FromVector3ToLatLng(Player() + offset);
    const uint64_t id = GeolocUtils::PointId(place.Lat, place.Lng);
    // Only those of large cells are seen from afar.
    constexpr float NEAR = 45;
    const bool isNear = offset.Length() < NEAR;
    DinoPointController& point = DinoPointFactory::CreateDinoPoint(
        {.PointId = id,
         .PlaceId = "FTUE",
         .CenterPoint = place,
         .CellId = isNear ? GeolocUtils::ShortRangeCellId(id) : GeolocUtils::LongRangeCellId(id),
         .ForcedDino = species.GetNoWarning(),
         .Source = SpawnSource::Tutorial,
         .OriginalEntry =
             PlayableLocationWrapper::CreateForCurrentSystem(PLACE, place.Lat, place.Lng, 0, {PLACE}, 1),
         .Launch = [this](const Ptr<DroneLaunch>& launch) { Launched = launch; }});
    point.LocationInfo()->TypeList = {PLACE};
    point.LocationInfo()->CurrentSpawnType = PLACE;
    _points.emplace_back(point);
  }

  const bool _hasArrows;
  const float _farthest;
  std::vector<Ref<DinoPointController>> _points;
};

// The player can do nothing else with what he sees of the creature, but look at the others first.
Routine LeadToLaunch(const TutorialCreatures* creatures, bool hasOthers) {
  const auto popup = PopupManager::Instance().GetPopupById(RadarDinoController::FOCUS_POPUP);
  if (!popup) co_return;
  const auto launch = Orvex::FindObject(*popup, "_launchButton"),
             close = Orvex::FindObject(*popup, "_closeButton");
  Orvex::FindObject(*popup, "_dartsButton")->SetActive(false);
  const TapPointer pointer(*launch->Get<Engine::Button>());
  while (!creatures->Launched && popup) {
    close->SetActive(hasOthers || !launch->IsActiveSelf());  // who is too far away must be able to walk
    co_await Engine::NextFrame();
  }
}

Routine LetPlayerChoose(Ptr<SpawnDinoOnRadar> step, TutorialCreatures* creatures) {
  do {
    creatures->Mark();
    if (PopupManager::Instance().IsPopupOpen(RadarDinoController::FOCUS_POPUP)) {
      Track("radar_creature_tap");
      co_await PlayTutorialStep(step->AfterDinoClickAction);
      co_await LeadToLaunch(creatures, step->Dinosaurs.size() > 1);
    } else {
      co_await Engine::NextFrame();
    }
  } while (!creatures->Launched && !creatures->AreGone());
}

// Who comes back with empty hands tries again, and a new map has new creatures.
Routine Catch(Ptr<SpawnDinoOnRadar> step) {
  const int64_t played = PlayerSave::Instance().NbDroneEnd;
  while (PlayerSave::Instance().NbDroneEnd == played) {
    co_await Engine::Until(&IsOnMap);
    std::optional<TutorialCreatures> creatures(*step);
    co_await LetPlayerChoose(step, &*creatures);
    const Ptr<DroneLaunch> launch = creatures->Launched;
    if (!launch) continue;
    PopupTutorialDialog::CloseOpen();  // it would go along with the drone
    Track("launch_button_tap");
    Track("playing_drone");
    const Engine::Task<> hunt = PlayDrone(launch);
    // They stay in view until the drone takes off.
    co_await Engine::Until([hunt] { return hunt.IsDone() || IsAt(GameState::Drone); });
    creatures.reset();
    co_await hunt;
  }
  co_await PlayTutorialStep(step->BeforeRewardAction);
  co_await Engine::Until(&IsOnMap);
  co_await PlayTutorialStep(step->AfterRewardAction);
}

Routine WaitForTeam(Ptr<WaitForDinoOwnedCount> step) {
  Track("Waiting for four creature owned");
  co_await Engine::Until([step] {
    return std::ssize(PlayerSave::Instance().OwnedCreatures()) >= step->DinoOwnedCountRequired &&
           !UIManager::Instance().IsInputsAllBlocked();
  });
}

// --- Where the player is

MadeUpPlace& PlaceOfMap() { return Engine::World::Current().Get<MadeUpPlace>(); }

// What becomes of those who have refused before.
enum class Refusal { IsFinal, IsAskedAgain };

// Children aren't asked.
Routine AskWhereHeIs(Refusal refusal) {
  using State = LocationPermissionState;
  PlaceOfMap().IsPlayerThere = false;
  if (RunningGame::Current().IsChild()) co_return;
  const State former = LocationPermissions::GetLocationPermissionState();
  if (former == State::Granted) co_return;
  if (former != State::NotGranted && refusal == Refusal::IsFinal) co_return;
  bool isAnswered = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::LocationPermissionReceived,
                [&isAnswered](const auto&...) { isAnswered = true; });
  LocationPermissions::RequestLocationPermissions(true);
  co_await Engine::Until([&isAnswered, former] {
    return isAnswered || LocationPermissions::GetLocationPermissionState() != former;
  });
}

void MoveMapToPlayer() {
  PlaceOfMap().Origin.reset();
  EventDelegate::ReloadMap();
}

// The line may break meanwhile, and the tutorial begin anew.
Routine MoveMapOnceFound() {
  co_await Engine::Until([] {
    return GpsComponent::IsRunning() && !PlaceOfMap().IsPlayerThere && IsOnMap() &&
           !PopupManager::Instance().IsPopupOpen(RadarDinoController::FOCUS_POPUP);
  });
  if (!PlaceOfMap().Origin) co_return;
  // The tutorial's end has moved it already.
  if (RunningGame::Current().IsTutorialComplete()) co_return PlaceOfMap().Origin.reset();
  MoveMapToPlayer();
}

// The map lies where he is from now on, as soon as the device can tell.
Routine AskForPermission(Ptr<RequestLocationPermissions>) {
  Track("GPS_permission_requested");
  co_await AskWhereHeIs(Refusal::IsFinal);
  constexpr double PATIENCE = 6;  // seconds, until the device knows
  for (double waited = 0; waited < PATIENCE; waited += Engine::World::Current().Clock.UnscaledDelta()) {
    if (!GpsLessManager::AreGpsPermissionsGranted() || !PlaceOfMap().Origin) co_return;
    if (GpsComponent::IsRunning()) break;
    co_await Engine::NextFrame();
  }
  if (GpsComponent::IsRunning()) co_return MoveMapToPlayer();
  Engine::World::Current().Routines.Start(MoveMapOnceFound());
}

Routine TellOfPermission(Ptr<HandleGpsLessMode>) {
  Track("GPS_handle_gpsless_mode");
  co_await AskWhereHeIs(Refusal::IsAskedAgain);
  Track(RunningGame::Current().IsChild()             ? "not_asked"
        : GpsLessManager::AreGpsPermissionsGranted() ? "accepted"
                                                     : "rejected");
}

}  // namespace

void DefinePlaySteps(Engine::World& world) {
  DefineTutorialStep<SpawnDinoOnRadar>(world, &Catch);
  DefineTutorialStep<WaitForDinoOwnedCount>(world, &WaitForTeam);
  DefineTutorialStep<RequestLocationPermissions>(world, &AskForPermission);
  DefineTutorialStep<HandleGpsLessMode>(world, &TellOfPermission);
}

}  // namespace Zal
