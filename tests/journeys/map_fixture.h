// Journeys on the map: a player who walks through the town and touches what he sees there.
#pragma once
#include "app/walk.h"
#include "engine/device/device.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/camera.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/radar_manager.h"
#include "map/world/render/resident_radar_service.h"
#include "tests/journeys/game_fixture.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

class MapFixture : public GameFixture {
 protected:
  // With the permission to know his place or without it, until the map is there.
  void OpenMap(Engine::PermissionStatus permission = Engine::PermissionStatus::Allowed,
               std::optional<Backend::Beginning> beginning = {}) {
    _walk.reset();
    StartGame(Player::IsAbsent, beginning);
    for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
      _world->Get<Engine::Device>().Permissions.Set(name, permission);
    _walk = std::make_unique<Walk>(*_world);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([] {
      return ResidentRadarService::Instance().IsMapComplete() &&
             !LoadingScreenManager::Instance().IsLoadingScreenActive();
    }));
    _world->Step(20, 0.05f);
  }
  void WalkFor(int seconds) {
    for (int i = 0; i < seconds * 10; i++) {
      _walk->Step(0.1f);
      _world->Step(0.1f);
    }
  }
  // Until the condition holds; false when he has walked for ten minutes.
  bool WalkTo(const Engine::SceneObject& thing, const std::function<bool()>& isThere) {
    for (int seconds = 0; seconds < 600 && !isThere(); seconds++) {
      _walk->GoTo(RadarManager::Instance().MapService().FromVector3ToLatLng(thing.Position()));
      WalkFor(1);
    }
    return isThere();
  }
  static OrvLatLng Player() { return RadarManager::Instance().GetCurrentPlayerLatLng(); }

  // Where the player sees it, in the units of touches.
  Engine::Vector2 SeenAt(Engine::Vector3 place) const {
    const Engine::Vector3 view = Engine::Camera::Main(*_world)->WorldToView(place);
    const Engine::Vector2 screen = Engine::InterfaceSystem::Of(*_world).ScreenSize;
    return view.Z < 0 ? Engine::Vector2(-1, -1) : Engine::Vector2(view.X * screen.X, view.Y * screen.Y);
  }
  void TouchMap(Engine::Vector3 place) {
    Engine::Tap(SeenAt(place));
    _world->Step(5, 0.05f);
  }

  std::unique_ptr<Walk> _walk;
};

}  // namespace Zal
