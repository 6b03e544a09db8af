#include <gmock/gmock.h>

#include "data/framework/memory_data.h"
#include "data/records/tokens.h"
#include "engine/device/device.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "map/world/gps/gps_component.h"
#include "map/world/gps/location_permissions.h"

namespace Zal {
namespace {

using Engine::LocationStatus;

class GpsTest : public testing::Test {
 protected:
  GpsTest() {
    _data.TutorialComplete = true;
    _listeners.Add(GpsComponent::GpsPositionChangedEvent,
                   [this](const Engine::LocationFix& now, const Engine::LocationFix&) {
                     _latitudes.push_back(now.Latitude);
                   });
    _listeners.Add(EventDelegate::ReloadMapEvent, [this] { _reloads++; });
  }
  void Begin() {
    _device.Location.SetPosition({.Latitude = 10, .Timestamp = 1});
    Engine::Instantiate(Engine::Template<GpsComponent>());
    Wait();
  }
  void Wait() { _world.Step(15, 0.1f); }
  void Set(Engine::PermissionStatus fine, Engine::PermissionStatus coarse) {
    _device.Permissions.Set(LocationPermissions::FINE, fine);
    _device.Permissions.Set(LocationPermissions::COARSE, coarse);
  }

  Engine::World _world;
  MemoryData _data{RegisterMapRecords};
  Engine::Device& _device = _world.Get<Engine::Device>();
  std::vector<float> _latitudes;
  int _reloads = 0;
  Engine::Listeners _listeners;
};

TEST_F(GpsTest, TellsEachNewPositionOnce) {
  Begin();
  EXPECT_TRUE(_device.Permissions.IsAllowed(LocationPermissions::FINE)) << "the player was asked";
  _device.Location.SetPosition({.Latitude = 11, .Timestamp = 2});
  Wait();
  Wait();
  EXPECT_THAT(_latitudes, testing::ElementsAre(10, 11));
}

TEST_F(GpsTest, TellsOnceThatAProgramMakesThePositionsUp) {
  std::vector<bool> told;
  _listeners.Add(EventDelegate::MockLocationStatusChangedEvent,
                 [&told](bool isMock) { told.push_back(isMock); });
  Begin();
  for (const bool isMocked : {true, false}) {
    _device.Location.IsMocked = isMocked;
    Wait();
    Wait();
  }
  EXPECT_THAT(told, testing::ElementsAre(true, false));
}

TEST_F(GpsTest, AServiceThatBrokeDownIsStartedAgain) {
  Begin();
  _device.Location.Fail();
  Wait();
  EXPECT_EQ(_device.Location.Status(), LocationStatus::Running);
  _device.Location.IsEnabledByUser = false;
  _device.Location.Fail();
  Wait();
  EXPECT_EQ(_device.Location.Status(), LocationStatus::Failed) << "the player wants it so";
}

TEST_F(GpsTest, APermissionThatWasTakenBackReloadsTheMap) {
  Begin();
  EXPECT_EQ(_reloads, 0);
  Set(Engine::PermissionStatus::Denied, Engine::PermissionStatus::Denied);
  Wait();
  EXPECT_EQ(_reloads, 1);
  EXPECT_FALSE(GpsComponent::IsRunning());
  Wait();
  EXPECT_EQ(_reloads, 1);
}

TEST_F(GpsTest, ARoughPermissionIsEnoughForARoughPosition) {
  Set(Engine::PermissionStatus::DeniedForGood, Engine::PermissionStatus::Allowed);
  EXPECT_EQ(LocationPermissions::GetLocationPermissionState(), LocationPermissionState::Granted);
  Begin();
  EXPECT_EQ(_device.Location.AskedAccuracy(), 500);
  EXPECT_GT(_device.Location.AskedUpdateDistance(), 0);
}

TEST_F(GpsTest, ChildrenArentAsked) {
  _data.Child = true;
  LocationPermissions::RequestLocationPermissions(true);
  EXPECT_EQ(LocationPermissions::GetLocationPermissionState(), LocationPermissionState::NotGranted);
}

}  // namespace
}  // namespace Zal
