#include "map/world/gps/gps_popups.h"

#include "base/toolbox/scene_extensions.h"
#include "commands/framework/fake_session.h"
#include "commands/session/kill_switch.h"
#include "engine/device/device.h"
#include "events/start_up_events.h"
#include "map/world/gps/gps_component.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/location_permissions.h"
#include "session/services/kill_switch_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class GpsPopupsTest : public GamePopupFixture {
 protected:
  void Set(Engine::PermissionStatus status) {
    for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
      _world.Get<Engine::Device>().Permissions.Set(name, status);
  }
  bool HasOpenedSettings() {
    const auto& requests = _world.Get<Engine::Device>().Requests.Latest();
    return !requests.empty() && requests.back().Kind == Engine::SystemRequestKind::OpenSettings;
  }
};

TEST_F(GpsPopupsTest, WhoWantsGpsIsLedToTheSettings) {
  Set(Engine::PermissionStatus::DeniedForGood);
  _popups.Show(GpsActivatePopup::POPUP_ID);
  Tap("_actionButton");
  ASSERT_TRUE(_popups.IsPopupOpen(GpsDeepLinkPopup::POPUP_ID));
  Tap("_actionButton");
  EXPECT_TRUE(HasOpenedSettings());
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GpsPopupsTest, ThePopupClosesOnceThePermissionIsThere) {
  _popups.Show(PopupGpsDisconnected::POPUP_ID);
  _world.Get<Engine::Device>().Permissions.UsualAnswer = Engine::PermissionStatus::Allowed;
  Tap("_actionButton");
  _world.Step(3);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "he said yes";

  Set(Engine::PermissionStatus::DeniedForGood);
  _popups.Show(PopupGpsDisconnected::POPUP_ID);
  _world.Step(3);
  const auto place = [this](std::string_view part) {
    return Engine::RectOf(*Orvex::FindObject(*_popups.GetLastPopupOpened(), part)).WorldRectangle();
  };
  EXPECT_FALSE(place("_title").Overlaps(place("_supportButton")));
  Tap("_elsewhereButton");
  EXPECT_TRUE(HasOpenedSettings());
  Set(Engine::PermissionStatus::Allowed);
  _world.Step(3);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "he came back from the settings";
}

TEST_F(GpsPopupsTest, WhoRefusesOnTheMapIsToldWhatHeMisses) {
  _world.Get<Engine::Device>().Permissions.UsualAnswer = Engine::PermissionStatus::Denied;
  Engine::Instantiate(Engine::Template<GpsComponent>());
  _world.Step(5, 0.1f);
  EXPECT_TRUE(_popups.IsPopupOpen(PopupGpsDisconnected::POPUP_ID));
}

TEST_F(GpsPopupsTest, WhoAllowsItAfterAllIsntToldOfATownThatWasPickedForHim) {
  const FakeSession session(_world);
  GpsLessManager& manager = _world.AddObject("Without GPS").Add<GpsLessManager>();
  for (const auto status : {Engine::PermissionStatus::Allowed, Engine::PermissionStatus::Denied}) {
    Set(Engine::PermissionStatus::Denied);
    manager.OnMapCreated();
    Set(status);
    _world.Step(30, 0.1f);
    EXPECT_EQ(_popups.IsPopupOpen(), status == Engine::PermissionStatus::Denied);
  }
}

TEST_F(GpsPopupsTest, WhoBeginsWithoutGpsWhileTheUsualPlacesAreAwayMovesToThemOnce) {
  const FakeSession session(_world);
  GpsLessManager& manager = _world.AddObject("Without GPS").Add<GpsLessManager>();
  _world.AddObject("Switches").Add<KillSwitchManager>();
  const auto start = [&manager](bool areAway) {
    const auto switches = Engine::New<GetKillSwitch_Response>();
    switches->Ok = true;
    switches->Config.MapboxPlayableLocations = areAway;
    EventDelegate::FireKillSwitchReceivedEvent(switches);
    return *manager.GetStart();
  };
  const OrvLatLng first = start(true);
  EXPECT_EQ(start(true), first);
  const OrvLatLng last = start(false);
  EXPECT_NE(last, first) << "where he stood, there may be nothing in his reach";
  EXPECT_EQ(start(true), last);
}

}  // namespace
}  // namespace Zal
