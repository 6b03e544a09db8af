// The first battles of a new player, from the page or the place where they begin to their result, and back.
#include "battle/match/match_controller.h"
#include "battle/model/match_update_parameters.h"
#include "commands/campaign/campaign_progression.h"
#include "data/manager/data_manager.h"
#include "events/match_events.h"
#include "fx/interface/arena_unlock_animation.h"
#include "map/popups/popup_pve_focus.h"
#include "map/world/objects/map_object_factory.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/map_fixture.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/results/result_layout_controller.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {
namespace {

class FirstBattlesJourney : public MapFixture {
 protected:
  // The first creature that is offered for each place, until none is left.
  void PickTeamAndStart(const std::string& picture) {
    ASSERT_TRUE(
        RunUntil([] { return PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID); }));
    _world->Step(20, 0.05f);
    LeavePicture(picture + "Selection");
    Engine::SceneObject& screen = *PopupManager::Instance().GetLastPopupOpened();
    for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
      const auto card = screen.GetBelow<CreaturePicker>()->FindCard(creature->CreatureDataId);
      if (card && Engine::WhatBlocksTap(card->Card()).empty()) Engine::Tap(card->Card());
      _world->Step(10, 0.05f);
    }
    LeavePicture(picture + "Team");
    TapPart(screen, "_startButton");
  }
  // Answers whether he has won.
  bool FightToTheEnd(const std::string& picture) {
    const MatchController& match = MatchController::Instance();
    bool isWon = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::ShowUpResultScreen, [&](const Ptr<Parameters>& result) {
      isWon = result->getParam<int32_t>(MatchUpdateParameters::WINNER_ID) == match.GetMyTeamIndex();
    });
    EXPECT_TRUE(RunUntil([&match] { return match.IsMatchStarted(); }));
    QuickPlayer player;
    const auto playOn = [&] {
      player.Play();
      _world->Step(0.5f);
    };
    EXPECT_TRUE(Engine::RepeatUntil([&match] { return match.CurrentTurn == 1; }, playOn));
    LeavePicture(picture + "Battle");
    EXPECT_TRUE(Engine::RepeatUntil([this] { return bool(_world->Find<ResultLayoutController>()); }, playOn));
    _world->Step(60, 0.05f);
    LeavePicture(picture + "Result");
    return isWon;
  }
  // After his first battle, the player hears of his first arena.
  void LeaveResult() {
    TapPart(_world->Find<ResultLayoutController>()->Owner(), "_continueButton");
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ArenaUnlockAnimation>()); }));
    _world->Step(40, 0.05f);
  }
};

TEST_F(FirstBattlesJourney, TheFirstMissionIsWonAndRemembered) {
  OpenMap();
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  ScrollRectSnap::Instance().TriggerToggle(MainMenuIndexes::BATTLE_INDEX);
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<BattleModeMenuController>()); }));
  _world->Step(20, 0.05f);
  Engine::Tap(*Orvex::FindObject(_world->Find<BattleModeMenuController>()->Owner(), "_campaignTab")
                   ->Get<Engine::Toggle>());
  _world->Step(5, 0.05f);
  LeavePicture("FirstCampaign");
  TapPart(_world->Find<CampaignPage>()->Owner(), "_startButton");
  PickTeamAndStart("First");
  ASSERT_TRUE(FightToTheEnd("First"));
  const auto& campaign = PlayerSave::Instance().Get<CampaignProgression>();
  EXPECT_TRUE(RunUntil([&campaign] { return campaign.IsClearedOrCompletedState("mission_meadow_1"); }));
  LeaveResult();
  LeavePicture("FirstArena");
}

TEST_F(FirstBattlesJourney, ATowerIsFoughtFromTheMap) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 2});
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  LeavePicture("FirstMap");
  const OrvLatLng here = Player();
  const auto place =
      PlayableLocationWrapper::CreateForCurrentSystem("tower", here.Lat, here.Lng, 0, {"park"}, 1);
  Engine::Ref<Engine::SceneObject> tower;
  MapObjectFactory::CreateMapObject(DataManager::Instance().GetMapObjectConfig("map_tower_hatchlings"), "",
                                    place, RadarManager::Instance().MapObjectAnchor(), nullptr, "",
                                    [&tower](const auto& made) { tower = made; });
  ASSERT_TRUE(RunUntil([&tower] { return bool(tower); }));
  _world->Step(20, 0.1f);
  tower->Get<PvEMapObjectController>()->ForceFocus();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PvEFocusPopup::POPUP_ID); }));
  _world->Step(20, 0.05f);
  LeavePicture("FirstTower");
  TapOnPopup("_battleButton");
  PickTeamAndStart("Tower");
  FightToTheEnd("Tower");
  const auto& towers = PlayerSave::Instance().PVEChallengeProgressions;
  EXPECT_EQ(
      std::ranges::count_if(
          towers, [](const auto& one) { return one.second->WinCounter + one.second->LossCounter == 1; }),
      1);
  LeaveResult();
  LeavePicture("TowerAfterwards");
}

}  // namespace
}  // namespace Zal
