#include "map/world/map_theme.h"

#include <gmock/gmock.h>

#include "data/records/events/radar_settings_event.h"
#include "events/map_events.h"
#include "features/live_events/fake_live_events.h"
#include "map/world/render/map_texturer.h"
#include "ui/popups/game_popup_fixture.h"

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

// Its news come each day, and a close-up would close.
TEST_F(MapThemeTest, TheMapIsBuiltAnewWhenItsLookChangesAndNotWithAnyNews) {
  int reloads = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ReloadMapEvent, [&reloads] { reloads++; });
  MapTexturer& texturer = _world.AddObject("Texturer").Add<MapTexturer>();
  texturer.Init();
  const auto event = _events.Add<RadarSettingsEvent>("season", {.Begin = -1, .End = 50});
  event->RadarSceneSettingEnum = RadarSceneSettingEnum::Winter;
  const auto reloadsAfterNews = [&] {
    _events.Fetch();
    _world.Step();
    return std::exchange(reloads, 0);
  };
  EXPECT_EQ(reloadsAfterNews(), 1);
  texturer.Init();
  EXPECT_EQ(reloadsAfterNews(), 0);
  _events.Pass(60);
  EXPECT_EQ(reloads, 1) << "the winter is over";
}

}  // namespace
}  // namespace Zal
