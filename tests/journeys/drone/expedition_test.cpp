// A player sends his first expedition drone from the map, and has what it brings after a restart.
#include "base/values/units_of_time.h"
#include "engine/device/device.h"
#include "events/reward_events.h"
#include "features/notifications/reminders.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_collect_view.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_training.h"
#include "map/tracker/popup_creature_track_ed.h"
#include "map/tracker/tracker_button.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class ExpeditionTest : public GameFixture {
 protected:
  void Play() {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<TrackerButton>()); }));
    _world->Step(20, 0.05f);
  }
  void Tap(const Engine::Component& part) {
    Engine::Tap(part);
    _world->Step(10, 0.05f);
  }
  void TapOpenPopup(std::string_view part) {
    Tap(*Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), part)->Get<Engine::Selectable>());
  }
  static int64_t Dna() { return PlayerSave::Instance().GetOwnedCreature(std::string("mossback"))->Dna; }
};

TEST_F(ExpeditionTest, TheFirstDroneBringsDna) {
  Play();
  LeavePicture("TrackerButton");
  const int64_t before = Dna();
  Tap(*_world->Find<TrackerButton>()->Owner().FindChild("_trackerButton")->Get<Engine::Button>());
  LeavePicture("TrackerInfo");
  TapOpenPopup("_okButton");
  LeavePicture("Tracker");
  TapOpenPopup("_expeditionTab");
  LeavePicture("ExpeditionInfo");
  TapOpenPopup("_okButton");
  EXPECT_TRUE(ExpeditionTraining::IsPlaying());
  LeavePicture("ExpeditionTraining");

  const auto screen = _world->Find<PopupExpeditionDroneOverview>();
  Tap(*screen->Picker().FindCard("mossback"));
  LeavePicture("ExpeditionSend");
  TapOpenPopup("_sendButton");
  const auto isBack = [&] {
    return screen->ExpeditionDroneSlots()[0]->CurrentState() == ExpeditionDroneSlot::State::ReadyToCollect;
  };
  ASSERT_TRUE(RunUntil(isBack));
  _world->Step(5, 0.05f);
  LeavePicture("ExpeditionBack");
  Tap(screen->ExpeditionDroneSlots()[0]->Owner().Get<CreatureSlot>()->Card());
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<RewardCollectView>()); }));
  ASSERT_TRUE(RunUntil([] {
    EventDelegate::OnRewardAction();
    return !RewardCollectController::Instance().IsCollecting();
  }));
  EXPECT_EQ(Dna(), before + 5);
  _world->Step(10, 0.05f);
  EXPECT_FALSE(ExpeditionTraining::IsPlaying());
  LeavePicture("Expeditions");

  Tap(*screen->Picker().FindCard("mossback"));
  TapOpenPopup("_sendButton");
  const auto isOut = [&] {
    return screen->ExpeditionDroneSlots()[0]->CurrentState() == ExpeditionDroneSlot::State::InProgress;
  };
  ASSERT_TRUE(RunUntil(isOut));
  const auto left = [] { return ExpeditionDroneManager::CalculateDroneReturnLeftTimeInSec("mossback"); };
  const int64_t whole = left();
  Tap(screen->ExpeditionDroneSlots()[0]->Owner().Get<CreatureSlot>()->Card());
  LeavePicture("ExpeditionAdvertisement");
  TapOpenPopup("_watchButton");
  EXPECT_TRUE(RunUntil([&] { return left() <= whole - 900; })) << "an advertisement shortens the trip";
  Engine::PressBackButton();
  _world->Step(5, 0.1f);
  Engine::PressBackButton();
  _world->Step(5, 0.1f);
  EXPECT_TRUE(_world->Find<CreatureTrackerEdButtonTimer>()->IsActive) << "the map tells when it is back";
  LeavePicture("TrackerButtonWithDrone");

  // He turns to something else until his device says that it lands soon.
  auto& device = _world->Get<Engine::Device>().Notifications;
  _world->SetFocus(false);
  device.ShowDue(_world->Clock.UnixMilliseconds() + Orvex::MS_PER_DAY);
  const auto said = std::ranges::find(device.Displayed(), int32_t(NotificationId::ExpeditionDrone),
                                      &Engine::Notification::Id);
  ASSERT_NE(said, device.Displayed().end());
  EXPECT_EQ(said->Content.Text, "Your expedition drone lands in 1 min. See what it has found!");
  EXPECT_NEAR(double(said->Content.DueUnixMilliseconds - _world->Clock.UnixMilliseconds()) / 1000,
              double(left() - 60), 5)
      << "a minute before";
  const Engine::Notification tapped = *said;
  _world->SetFocus(true);
  device.Open(tapped);
  EXPECT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupCreatureTrackEd::POPUP_ID); }));
  _world->Step(5, 0.1f);
  EXPECT_TRUE(_world->Find<PopupExpeditionDroneOverview>()) << "the tab with the drones";
  LeavePicture("ExpeditionByNotification");

  Play();
  EXPECT_EQ(Dna(), before + 5) << "the server says the same";
}

}  // namespace
}  // namespace Zal
