#include "map/world/render/player_avatar.h"

#include <numbers>

#include "data/framework/running_game.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/world/gps/gps_component.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/render/map_creator.h"

namespace Zal {

using Engine::Quaternion;
using Engine::SceneObject;
using Engine::Vector3;

namespace {
constexpr float SECONDS_OF_A_MOVE = 1;  // until the next fix comes
}

void PlayerAvatar::ArrangeTemplate() {
  _camera->Owner().Tag = Engine::Camera::MAIN_TAG;
  _camera->Owner().Get<Engine::Camera>()->FieldOfView = 58;
}

// What he looks at closely may be right beside him: then he would stand in the picture.
void PlayerAvatar::OnCreated() {
  AddFigure();
  _listeners.Add(EventDelegate::OpenFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType, const Engine::Ref<SceneObject>&) { Show(false); });
  _listeners.Add(EventDelegate::CloseFocusMapObjectEvent,
                 [this](const std::string&, MapObjectType) { Show(true); });
}

void PlayerAvatar::Show(bool isShown) {
  _figure->Owner().SetActive(isShown);
  _shadow->Owner().SetActive(isShown);
  _ranges->Owner().SetActive(isShown);
}

void PlayerAvatar::AddFigure() {
  Engine::MeshBuilder shadow;
  shadow.AddShadow({0, 1.1f, 0}, 8);
  _shadow = Owner().AddChild("Shadow").Add<Engine::MeshRenderer>();
  _shadow->Mesh = shadow.Build("Shadow");
  _figure = Owner().AddChild("Player").Add<PlayerFigure>();
}

void PlayerAvatar::Place(Vector3 position) {
  Owner().LocalPosition = _from = _to = position;
  _way = 1;
  LocationManager::Instance().SetCurrentPlayerPos(position);
}

void PlayerAvatar::OnFrame() {
  const bool isElsewhere =
      GetWorld().Get<MadeUpPlace>().IsPlayerThere && !RunningGame::Current().IsTutorialComplete();
  if (GpsComponent::IsRunning() && !isElsewhere && !GpsLessManager::IsGpsLessModeActive() &&
      RadarManager::IsValid() && RadarManager::Instance().HasMapService()) {
    const Engine::LocationFix fix = GpsComponent::GetCurrentLocation();
    const Vector3 place =
        RadarManager::Instance().MapService().FromLatLngToVector3(fix.Latitude, fix.Longitude);
    if ((place - _to).Length() > 1e-5f) {
      _from = Owner().LocalPosition;
      _to = place;
      _way = 0;
      // What is near the player is so at once.
      LocationManager::Instance().SetCurrentPlayerPos(place);
      const Vector3 ahead = _to - _from;
      if (ahead.Length() > 0.5f) {
        const float angle = std::atan2(ahead.X, ahead.Z) * 180 / std::numbers::pi_v<float>;
        _figure->Owner().LocalRotation = Quaternion::FromEuler(0, angle, 0);
      }
    }
  }
  _figure->IsWalking = _way < 1 && (_to - _from).Length() > 0.5f;
  if (_way >= 1) return;
  _way = std::min(1.0f, _way + GetWorld().Clock.Delta() / SECONDS_OF_A_MOVE);
  Owner().LocalPosition = Lerp(_from, _to, _way);
}

}  // namespace Zal
