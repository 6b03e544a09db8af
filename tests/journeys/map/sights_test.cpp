// What a player sees now and then only: what partners and live events put on the map, and a hunt on a trial isle.
#include "data/manager/data_manager.h"
#include "data/records/map/isle_node_data.h"
#include "map/drone/drone_game_controller_iot.h"
#include "map/drone/isle_drone_ui_controller.h"
#include "map/drone/isle_hunt_result.h"
#include "map/town/town_places.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/objects/map_object_out_of_range.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/drone_flight.h"
#include "tests/journeys/fixtures/map_fixture.h"

namespace Zal {
namespace {

class SightsTest : public MapFixture {
 protected:
  void GoAtOnce(const OrvLatLng& place) {
    std::ostringstream track;
    track.precision(10);
    track << "0 " << place.Lat << ' ' << place.Lng << '\n';
    Engine::TemporaryFolder folder;
    folder.Write("track", track.str());
    _walk->Replay(folder.PathOf("track"));
    WalkFor(5);
  }
};

TEST_F(SightsTest, AMarkerLeadsToAPartnersShopWhereHisDropIs) {
  GoToFriday(12);
  OpenMap();
  const auto marker = [this] { return _world->Find<MapObjectOutOfRangeController>(); };
  const auto isShown = [&marker] { return marker() && marker()->Owner().IsActive(); };
  ASSERT_TRUE(RunUntil(isShown));
  const auto partner = marker()->Partner();
  const OrvLatLng shop{partner->centerPoint.latitude, partner->centerPoint.longitude};
  GoAtOnce({shop.Lat - 0.003, shop.Lng});  // so that it lies ahead
  ASSERT_TRUE(RunUntil(isShown));
  _world->Step(10, 0.05f);
  LeavePicture("FarPartner");
  marker()->ForceFocus();
  EXPECT_NE(SeePopup(MapObjectOutOfRangePopup::POPUP_ID), "");
  LeavePicture("FarPartnerPopup");
  PopupManager::Instance().CloseAllPopup();

  GoAtOnce({shop.Lat - 0.0005, shop.Lng});
  Engine::Ref<SDController> drop;
  EXPECT_TRUE(RunUntil([&] {
    for (const auto& shown : _world->FindAll<SDController>())
      if (shown->Location && shown->Location->LocationId().starts_with("partner_bakery")) drop = shown;
    return bool(drop);
  }));
  _world->Step(20, 0.05f);
  LeavePicture("PartnerDrop");
  EXPECT_FALSE(isShown()) << "the shop itself is in sight";
  if (!drop) return;
  drop->ForceFocus();
  _world->Step(30, 0.05f);
  LeavePicture("PartnerDropView");
}

TEST_F(SightsTest, CreaturesOfAnEventAreHologramsOnceHuntedOftenEnough) {
  GoToFriday(12);
  OpenMap();
  Engine::Ref<DinoPointController> den;
  ASSERT_TRUE(RunUntil([&] {
    for (const auto& point : _world->FindAll<DinoPointController>())
      if (point->GetLimitHuntCap() > 0 && point->IsDinoChosen()) den = point;
    return bool(den);
  }));
  GoAtOnce(RadarManager::Instance().MapService().FromVector3ToLatLng(den->Owner().Position()));
  ASSERT_TRUE(RunUntil([&den] { return den && den->Model(); }));
  _world->Step(20, 0.05f);
  LeavePicture("Den");
  PlayerSave::Instance().DroneSessionLimitPerEvent[den->LocationInfo()->EventId] = den->GetLimitHuntCap();
  _world->Step(40, 0.05f);
  EXPECT_TRUE(den->IsHuntLimitReached());
  LeavePicture("DenHologram");
  den->Model()->ForceFocus();
  _world->Step(30, 0.05f);
  LeavePicture("DenHologramView");
}

TEST_F(SightsTest, AHuntOnATrialIsleEndsWithItsObjectives) {
  OpenMap();
  const auto node = DataLink<IsleNodeData>("tidal_shelf_shallows").Get().As<DroneIsleNodeData>();
  ASSERT_TRUE(node);
  const auto launch = Engine::New<IsleDroneLaunch>();
  launch->Species = node->CreatureData.Get();
  launch->Node = node;
  const auto hunt = PlayIsleDrone(launch);
  ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
  _world->Step(20, 0.03f);
  LeavePicture("IsleHunt");
  const auto result = [this] {
    const auto found = _world->Find<IsleHuntResult>();
    return found && found->Owner().IsActive() ? found : nullptr;
  };
  for (int shots = 0; shots < 60 && !result(); shots++) {
    DroneFlight::Aim(*_world);
    DroneFlight::Shoot(*_world);
    _world->Step(28, 0.03f);
    if (shots == 1) LeavePicture("IsleHuntHit");
  }
  _world->Step(20, 0.05f);
  LeavePicture("IsleHuntResult");
  ASSERT_TRUE(result());
  TapPart(result()->Owner(), "_continueButton");
  ASSERT_TRUE(RunUntil([&hunt] { return hunt.IsDone(); }));
  ASSERT_TRUE(hunt.Result());
  EXPECT_GT(hunt.Result()->DnaAmount, 0);
  EXPECT_TRUE(hunt.Result()->AreObjectivesMet);
}

TEST_F(SightsTest, TheMapIsDarkAtNight) {
  const auto brightness = [this](int hour) {
    GoToFriday(hour);
    OpenMap();
    _walk->SetKeys({0, 1});
    WalkFor(20);
    PopupManager::Instance().CloseAllPopup();
    _world->Step(20, 0.05f);
    LeavePicture("MapAt" + std::to_string(hour));
    const Engine::Picture picture = Engine::Painter::Paint(*_world);
    double sum = 0;
    for (int y = 0; y < picture.Height(); y += 10)
      for (int x = 0; x < picture.Width(); x += 10) {
        const Engine::Colour seen = picture.At(x, y);
        sum += seen.R + seen.G + seen.B;
      }
    return sum;
  };
  EXPECT_LT(brightness(23), 0.8 * brightness(12));
}

}  // namespace
}  // namespace Zal
