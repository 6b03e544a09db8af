#include "map/world/render/map_scene_manager.h"

#include "engine/device/device.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class MapPageTest : public GamePopupFixture {};

TEST_F(MapPageTest, AScentsTimeIsInViewHoweverManyTilesStandAtTheTop) {
  using enum MapButtonPlace;
  auto& defined = _world.Get<MapButtonDefinitions>().ByPlace;
  defined.clear();
  // The page needs no map to be arranged.
  Engine::SceneObject& hidden = _world.AddObject("Hidden");
  hidden.SetActive(false);
  const auto scent = Engine::Instantiate(Engine::Template<MapSceneManager>(), &hidden)
                         .Owner()
                         .GetBelow<ConsumableIcon>(Engine::Search::All);
  const Engine::Rectangle icon = Engine::RectOf(*scent).WorldRectangle();
  for (const MapButtonPlace added : {Calendar, Gift, Event, Community, WelcomeBack, PurchaseGift}) {
    DefineMapButton(_world, added, {.TextKey = "IDS_GIFT", .Open = [] {}});
    MapButtons& buttons = Engine::Instantiate(Engine::Template<MapButtons>());
    _world.Step(3, 0.1f);
    for (const auto& [place, _] : defined)
      EXPECT_FALSE(buttons.Find(place)->Rect().WorldRectangle().Overlaps(icon)) << defined.size() << " tiles";
    _world.Destroy(buttons.Owner());
    _world.Step();
  }
}

TEST_F(MapPageTest, TheUnfoldedMenuHasRoomOnALowScreenHoweverManyTilesThereAre) {
  _world.Get<Engine::Device>().Screen.SetSize({1080, 1920});
  for (int place = 0; place < int(MapButtonPlace::Count); place++)
    DefineMapButton(_world, MapButtonPlace(place), {.TextKey = "IDS_GIFT", .Open = [] {}});
  MapButtons& buttons = Engine::Instantiate(Engine::Template<MapButtons>());
  ASSERT_TRUE(buttons.Find(MapButtonPlace::Gear));
  _world.Step(3, 0.1f);
  const auto shown = buttons.Owner().GetAllBelow<Engine::Button>();
  for (const auto& one : shown) {
    for (const auto& other : shown)
      EXPECT_TRUE(one == other || !one->Rect().WorldRectangle().Overlaps(other->Rect().WorldRectangle()))
          << one->Owner().Name() << " " << other->Owner().Name();
  }
}

}  // namespace
}  // namespace Zal
