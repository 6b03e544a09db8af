#include "map/world/map_theme.h"

#include <gmock/gmock.h>

#include "data/records/events/radar_settings_event.h"
#include "events/map_events.h"
#include "features/live_events/fake_live_events.h"
#include "map/world/location_manager.h"
#include "map/world/radar_manager.h"
#include "map/world/render/radar_controller.h"
#include "map/world/sun_times.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/popup_ok.h"

namespace Zal {
namespace {

class MapThemeTest : public GamePopupFixture {
 protected:
  FakeLiveEvents _events{_world};
};

TEST_F(MapThemeTest, EachOccasionHasAThemeAndWinterIsWhite) {
  const Engine::Colour roof = TownColours::DAY.Roof;
  EXPECT_EQ(MapTheme::Current()->Paint("roof", roof), roof) << "nothing goes on";
  const auto event = _events.Add<RadarSettingsEvent>("season", {});
  _events.Fetch();
  _world.Step();
  for (const auto& [setting, name] : NamesOf(RadarSceneSettingEnum())) {
    event->RadarSceneSettingEnum = static_cast<RadarSceneSettingEnum>(setting);
    EXPECT_TRUE(MapTheme::Current()) << name;
  }
  event->RadarSceneSettingEnum = RadarSceneSettingEnum::Winter;
  EXPECT_EQ(TownColours::DAY.Snow.A, 0);
  EXPECT_EQ(MapTheme::Current()->Paint("snow", TownColours::DAY.Snow).A, 1);
  EXPECT_GT(MapTheme::Current()->Paint("park", TownColours::DAY.Park).B, 0.9f);
}

// Its news come each day.
TEST_F(MapThemeTest, TheMapIsBuiltAnewWhenItsLookChangesAndThePlayerLooksAtNothing) {
  _world.Clock.SetDate(Orvex::DateTime(2026, 12, 28, 12, 0).ToUnixMilliseconds());
  Engine::Instantiate(Engine::Template<RadarManager>());
  LocationManager::Instance().InitOrigin({51.5, 0.1});
  SunTimes::Instance().SetSunTimeInfo();
  _world.AddObject("Map").Add<RadarController>();
  EventDelegate::OnMapCreated();
  int reloads = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ReloadMapEvent, [&reloads] { reloads++; });
  const auto event = _events.Add<RadarSettingsEvent>("season", {.Begin = -1, .End = 1});
  event->RadarSceneSettingEnum = RadarSceneSettingEnum::Winter;
  const auto reloadsAfterNews = [&] {
    _events.Fetch();
    _world.Step(2);
    return std::exchange(reloads, 0);
  };
  EXPECT_EQ(reloadsAfterNews(), 1);
  EXPECT_EQ(reloadsAfterNews(), 0);
  _popups.Show(PopupOk::POPUP_ID, New<Parameters>());
  _events.Pass(1.1);
  _world.Step(2);
  EXPECT_EQ(reloads, 0) << "it would take that away";
  _popups.CloseAllPopup();
  _world.Step(2);
  EXPECT_EQ(reloads, 1) << "the winter is over";
}

}  // namespace
}  // namespace Zal
