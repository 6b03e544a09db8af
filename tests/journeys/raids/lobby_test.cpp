// A player taps a raid's boss on the map, gathers others in its lobby, and beats him with them.
#include "battle/match/match_controller.h"
#include "commands/social/notification_provider.h"
#include "commands/social/raid_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/resources/reward_data.h"
#include "events/reward_events.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/lobby/popup_cannot_access_lobby.h"
#include "features/raids/lobby/popup_lobby.h"
#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/popups/popup_radar_boss_focus_view.h"
#include "map/world/spawns/dino_point_controller.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/map_fixture.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

class LobbyJourney : public MapFixture {
 protected:
  static bool IsOpen(std::string_view popup) { return PopupManager::Instance().IsPopupOpen(popup); }
  // While the server's time passes, too.
  bool WaitFor(const std::function<bool()>& isOver) {
    return RunUntil([&] {
      Backend().Servers()->Advance(Orvex::TimeSpan::FromMilliseconds(100));
      _world->Step(0.05f);
      return isOver();
    });
  }
  void CloseTutorial() {
    if (!IsOpen(PopupTutorial::POPUP_ID)) return;
    LeavePicture("RaidTutorial");
    // While the text is typed, the first press shows all of it.
    for (int i = 0; i < 2 && IsOpen(PopupTutorial::POPUP_ID); i++) {
      Engine::PressBackButton();
      _world->Step(3, 0.05f);
    }
    EXPECT_FALSE(IsOpen(PopupTutorial::POPUP_ID));
    EXPECT_TRUE(IsOpen(PopupRadarBossFocusView::POPUP_ID))
        << "the explanation goes, and not what lies behind it";
  }

  void FightUntil(const std::function<bool()>& isOver) {
    QuickPlayer player;
    ASSERT_TRUE(Engine::RepeatUntil(isOver, [&] {
      player.Play();
      _world->Step(0.25f);
    }));
  }
  // Of what the result has listed, only what is special is shown once more.
  void CollectRewards() { ASSERT_TRUE(TapThroughRewards()); }
  static int64_t Coins() { return ResourceManager::Instance().GetCurrencyAmount(2); }

  static Ptr<RaidData> Raid() { return DataManager::Instance().Data.RaidDataDB.Find("raid_anvilmaw"); }
  // Beside the player, wherever he begins.
  Engine::Ref<RadarDinoController> MakeBoss() {
    const OrvLatLng here = Player();
    const auto place =
        PlayableLocationWrapper::CreateForCurrentSystem("boss", here.Lat, here.Lng, 0, {"park"}, 1);
    const auto raid = Raid();
    DinoPointController& point =
        DinoPointFactory::CreateDinoPoint({.PointId = place->PointId(),
                                           .PlaceId = place->Id(),
                                           .CenterPoint = here,
                                           .CellId = GeolocUtils::ShortRangeCellId(place->PointId()),
                                           .ForcedDino = raid->GetBossStaticData(),
                                           .RaidData = raid,
                                           .Source = SpawnSource::Raid,
                                           .OriginalEntry = place});
    EXPECT_TRUE(RunUntil([&point] { return bool(point.Model()); }));
    return point.Model();
  }
};

TEST_F(LobbyJourney, ThePlayerGathersOthersAndBeatsTheBoss) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 20});
  Backend().Change([](Backend::Settings& settings) {
    settings.BattlePace = 0;
    settings.IsForDevelopers = true;  // who may fight any day's raids
  });
  const auto firstReward = Raid()->GetNextPlayerReward();
  const auto boss = MakeBoss();
  boss->ForceFocus();
  ASSERT_TRUE(RunUntil([] { return IsOpen(PopupRadarBossFocusView::POPUP_ID); }));
  _world->Step(20, 0.05f);
  CloseTutorial();
  LeavePicture("RaidBoss");
  TapPart(*PopupManager::Instance().GetPopupById(PopupRadarBossFocusView::POPUP_ID), "_createButton");
  ASSERT_TRUE(RunUntil([] { return IsOpen(PopupLobby::POPUP_ID); }));
  _world->Step(20, 0.05f);
  LeavePicture("LobbyOpened");

  const auto lobby = _world->Find<LobbyController>();
  Engine::Tap(
      *_world->Find<LobbySlotController>()->Owner().FindChild("_dinoCard")->GetBelow<Engine::Button>());
  ASSERT_TRUE(RunUntil([] { return IsOpen(PopupLobbySelectDinoToAdd::POPUP_ID); }));
  _world->Step(20, 0.05f);
  _world->Find<CreaturePicker>()->Picked.Raise(PlayerSave::Instance().GetOwnedCreature("anvilmaw"));
  _world->Step(20, 0.05f);
  LeavePicture("LobbySelection");
  TapPart(*PopupManager::Instance().GetPopupById(PopupLobbySelectDinoToAdd::POPUP_ID), "_confirmButton");
  ASSERT_TRUE(WaitFor(
      [&lobby] { return lobby->Lobby()->LobbyPlayers.size() == 3 && lobby->Lobby()->IsLobbyReady(); }));
  _world->Step(20, 0.05f);
  LeavePicture("LobbyReady");
  TapPart(*PopupManager::Instance().GetPopupById(PopupLobby::POPUP_ID), "_startButton");
  ASSERT_TRUE(WaitFor([] { return IsAt(GameState::Battle); }));
  EXPECT_FALSE(IsOpen(PopupLobby::POPUP_ID));
  FightUntil([] { return MatchController::Instance().CurrentTurn > 0; });
  LeavePicture("RaidTeam");
  const auto result = [this] { return _world->Find<ResultLayoutController>(); };
  FightUntil([&result] { return bool(result()); });
  _world->Step(40, 0.05f);
  LeavePicture("RaidWon");

  const int64_t coins = Coins();
  Engine::Tap(*result()->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_NO_FATAL_FAILURE(CollectRewards());
  EXPECT_EQ(Coins(), coins + 250);
  EXPECT_NE(Raid()->GetNextPlayerReward(), firstReward) << "the map offers the next one";
}

TEST_F(LobbyJourney, AKilledClientFindsBackIntoTheLobby) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 7});
  Backend().Change([](Backend::Settings& settings) { settings.IsForDevelopers = true; });
  const auto boss = MakeBoss();
  boss->ForceFocus();
  ASSERT_TRUE(RunUntil([] { return IsOpen(PopupRadarBossFocusView::POPUP_ID); }));
  CloseTutorial();
  TapPart(*PopupManager::Instance().GetPopupById(PopupRadarBossFocusView::POPUP_ID), "_createButton");
  ASSERT_TRUE(RunUntil([] { return IsOpen(PopupLobby::POPUP_ID); }));
  const std::string id = LobbyManager::Instance().CurrentLoopUUID();

  OpenMap();
  ASSERT_TRUE(RunUntil([] { return IsOpen(PopupLobby::POPUP_ID); }));
  EXPECT_EQ(_world->Find<LobbyController>()->Lobby()->LobbyLoopUUID, id);

  // He was invited to another one, which has closed by now.
  const auto invitation = New<RaidInvite>();
  invitation->LoopUUID = "closed";
  NotificationProvider::Instance().Opened<RaidInvite>().Raise(invitation);
  SeePopup(PopupCannotAccessLobby::POPUP_ID);
  _world->Step(20, 0.05f);
  EXPECT_TRUE(PopupManager::Instance().IsLastPopupOpened(PopupCannotAccessLobby::POPUP_ID))
      << "he can read it";
  TapOnPopup("_continueButton");
  EXPECT_TRUE(RunUntil(
      [&id] { return IsOpen(PopupLobby::POPUP_ID) && LobbyManager::Instance().CurrentLoopUUID() == id; }));
}

}  // namespace
}  // namespace Zal
