// Through the campaign: from one mission to the next, from one chapter to the next, and back after the game was closed.
#include "core/developers/debug_options.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "data/framework/running_game.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/chapter_strip.h"
#include "features/campaign/popup_campaign_course.h"
#include "features/rewards/reward_collect_controller.h"
#include "tests/journeys/fixtures/campaign_fixture.h"
#include "tests/journeys/fixtures/each_device.h"
#include "ui/team_selection/popup_campaign_shortcut_confirmation.h"

namespace Zal {
namespace {

using State = CampaignEntityState;

class CampaignJourney : public CampaignFixture {
 protected:
  void Begin(int32_t level) {
    OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = level});
    Change();
    ASSERT_TRUE(CollectFirstArena());
  }
  void ComeBack() {
    OpenMap();
    Change();
  }
  void Change() {
    Backend().Change([](Backend::Settings& settings) {
      settings.BattlePace = 0;
      settings.IsForDevelopers = true;
    });
  }
  int64_t Coins() const {
    return RunningGame::Current().ResourceAmount(static_cast<int32_t>(SorvelResourceType::Softcash));
  }
  static std::vector<std::string> Meadow(int32_t first, int32_t last) {
    std::vector<std::string> missions;
    for (int32_t i = first; i <= last; i++) missions.push_back("mission_meadow_" + std::to_string(i));
    return missions;
  }
  // Picks a creature of the list, which may lie out of view.
  void Pick(const std::string& species) {
    ASSERT_TRUE(
        RunUntil([] { return PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID); }));
    _world->Step(20, 0.05f);
    const auto creature = PlayerSave::Instance().GetOwnedCreature(species);
    ASSERT_TRUE(creature);
    PopupManager::Instance().GetLastPopupOpened()->GetBelow<CreaturePicker>()->Picked.Raise(creature);
    _world->Step(10, 0.05f);
  }
  // From the result to the map, through whatever he has won.
  void ReturnToMap() {
    LeaveResult();
    ASSERT_TRUE(RunUntilState(GameState::CampaignMap));
    WaitForCampaignMap();
  }
  const DeveloperMode _developer;
};

class CampaignOnEachDevice : public OnEachDevice<CampaignJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, CampaignOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(CampaignOnEachDevice, AVictoryPaysAndOpensTheNextMission) {
  Begin(10);
  WinMissions(Meadow(1, 2));
  OpenCampaign();
  LeavePicture("CampaignMap");
  TapMission(3);
  LeavePicture("CampaignClosedMission");
  EXPECT_FALSE(Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_startButton")->IsActive());
  TapOnPopup("_closeButton");
  const int64_t coins = Coins();
  TapMission(2);
  LeavePicture("CampaignMission");
  TapOnPopup("_startButton");
  PickTeamAndStart("Mission");
  ASSERT_TRUE(FightToTheEnd("Mission"));
  ReturnToMap();
  LeavePicture("CampaignMapAfterwards");
  EXPECT_GE(Coins(), coins + 150);
  EXPECT_EQ(CampaignMap().MissionNodes()[3]->GetNodeState(), State::Unlocked);
  ComeBack();
  OpenCampaign();
  EXPECT_EQ(CampaignMap().MissionNodes()[2]->GetNodeState(), States().GetMissionState("mission_meadow_3"));
  EXPECT_EQ(CampaignMap().MissionNodes()[3]->GetNodeState(), State::Unlocked);
}

TEST_F(CampaignJourney, TheLastMissionOpensTheNextChapterAndAHarderVersion) {
  Begin(14);
  WinMissions(Meadow(1, 7));
  OpenCampaign();
  TapMission(7);
  TapOnPopup("_startButton");
  PickTeamAndStart();
  ASSERT_TRUE(FightToTheEnd());
  LeaveResult();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupCampaignCourse::POPUP_ID); }));
  _world->Step(120, 0.05f);
  LeavePicture("CampaignNews");
  EXPECT_EQ(States().GetChapterState("chapter_highland"), State::Unlocked);
  EXPECT_EQ(States().GetMissionState("mission_meadow_beginner_1"), State::Unlocked);
  TapOnPopup("_closeButton");
  WaitForCampaignMap();
  LeavePicture("CampaignHighland");
  EXPECT_EQ(CampaignMap().MissionNodes().size(), 6u) << "he stands before what has opened";
  ComeBack();
  OpenCampaign();
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "he has seen the news";
  EXPECT_EQ(CampaignMap().MissionNodes().size(), 6u);
  for (const auto& row : _world->Find<ChapterStrip>()->Owner().GetAllBelow<ChapterRow>()) {
    if (row->ChapterGuid() == "chapter_meadow") row->WhenTapped();
  }
  _world->Step(5, 0.05f);
  WaitForCampaignMap();
  LeavePicture("CampaignHarder");
  EXPECT_EQ(CampaignMap().MissionNodes().size(), 8u);
  EXPECT_EQ(CampaignManager::Instance().SelectedChapterGuid(), "chapter_meadow");
}

TEST_F(CampaignJourney, AMissionWaitsWhileThePlayerRaisesACreature) {
  Begin(15);
  OpenCampaign();
  TapMission(0);
  TapOnPopup("_startButton");
  Pick("auroryx");  // which can be trained
  TapOnPopup("_okButton");
  _world->Step(20, 0.05f);
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupCampaignShortcutConfirmation::POPUP_ID));
  LeavePicture("CampaignLeft");
  TapOnPopup("_continueButton");
  ASSERT_TRUE(RunUntilState(GameState::CharacterSheet));
  _world->Step(60, 0.05f);
  TapPart(_world->Find<CharacterSheetScreen>()->Owner(), "_backButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(60, 0.05f);
  LeavePicture("CampaignWaits");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::BATTLE_INDEX));
  EXPECT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID); }));
  _world->Step(60, 0.05f);
  LeavePicture("CampaignContinues");
  EXPECT_TRUE(PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID))
      << "nothing closes it again";
}

}  // namespace
}  // namespace Zal
