#include "map/world/map_theme.h"

#include <gmock/gmock.h>

#include "data/records/events/radar_settings_event.h"
#include "features/live_events/fake_live_events.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class MapThemeTest : public GamePopupFixture {
 protected:
  FakeLiveEvents _events{_world};
};

// An error in the log fails the test.
TEST_F(MapThemeTest, EachOccasionHasItsThemeAndWinterIsWhite) {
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

}  // namespace
}  // namespace Zal
