// Journeys on the map: a player who walks through the town and touches what he sees there.
#pragma once
#include "app/walk.h"
#include "engine/device/device.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/physics/physics.h"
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
    Backend().Servers()->Advance(_ahead);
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

  // Where the player can touch a thing, around its middle; false when others stand in front of all of it, or
  // buttons lie over it.
  bool TouchMap(const Engine::SceneObject& thing, Engine::Vector3 middle) {
    const Engine::Camera& camera = *Engine::Camera::Main(*_world);
    const Engine::Vector3 seen = camera.WorldToView(thing.Position() + middle);
    for (const float x : {0.0f, -0.015f, 0.015f, -0.03f, 0.03f, -0.05f, 0.05f}) {
      for (const float y : {0.0f, -0.01f, 0.01f, -0.02f, 0.02f}) {
        const Engine::Vector2 point(seen.X + x, seen.Y + y);
        const auto hits = _world->Get<Engine::Physics>().CastRay(camera.ViewRay(point));
        if (hits.empty() || &hits.front().Collider->Owner() != &thing) continue;
        const Engine::Vector2 screen = Engine::InterfaceSystem::Of(*_world).ScreenSize;
        const Engine::Vector2 finger(point.X * screen.X, point.Y * screen.Y);
        const bool isOnScreen = std::min(point.X, point.Y) > 0 && std::max(point.X, point.Y) < 1;
        if (!isOnScreen || Engine::InterfaceInput::Of(*_world).ObjectAt(finger)) continue;
        Engine::Tap(finger);
        _world->Step(5, 0.05f);
        return true;
      }
    }
    return false;
  }

  // How far the server's clock is ahead when the map opens: until that hour of the next Friday (in London, where players
  // begin), when some of the live events run.
  void GoToFriday(int hour) {
    constexpr int64_t HOUR = 3'600'000, WEEK = 7 * 24 * HOUR, FRIDAY = 24 * HOUR;
    const int64_t now = Orvex::DateTime::UtcNow().ToUnixMilliseconds();
    _ahead = Orvex::TimeSpan::FromMilliseconds(double((FRIDAY + hour * HOUR - now % WEEK + WEEK) % WEEK));
  }

  std::unique_ptr<Walk> _walk;
  Orvex::TimeSpan _ahead;
};

}  // namespace Zal
