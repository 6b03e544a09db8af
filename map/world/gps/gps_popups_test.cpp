#include "map/world/gps/gps_popups.h"

#include "base/toolbox/scene_extensions.h"
#include "engine/device/device.h"
#include "map/world/gps/gps_component.h"
#include "map/world/gps/location_permissions.h"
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

TEST_F(GpsPopupsTest, ThePlayerIsAskedAgainUntilThePermissionIsThere) {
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
  _world.SetPaused(true);
  Set(Engine::PermissionStatus::Allowed);
  _world.SetPaused(false);
  _world.Step(3);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "he came back from the settings";
}

TEST_F(GpsPopupsTest, WhoRefusesOnTheMapIsToldWhatHeMisses) {
  _world.Get<Engine::Device>().Permissions.UsualAnswer = Engine::PermissionStatus::Denied;
  Engine::Instantiate(Engine::Template<GpsComponent>());
  _world.Step(5, 0.1f);
  EXPECT_TRUE(_popups.IsPopupOpen(PopupGpsDisconnected::POPUP_ID));
}

}  // namespace
}  // namespace Zal
