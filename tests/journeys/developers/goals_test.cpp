// A developer finishes from the menus what players work towards, and finds it done in the game.
#include "commands/missions/mission_v2_save.h"
#include "features/missions/mission_row.h"
#include "tests/journeys/fixtures/campaign_fixture.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "tests/journeys/fixtures/developer_fixture.h"

namespace Zal {
namespace {

class GoalMenusJourney : public CampaignSteps<DeveloperSteps<DaysFixture>> {
 protected:
  // The first mission with something to collect.
  void Collect() {
    for (const auto& row : _world->FindAll<MissionRow>()) {
      const auto button = Orvex::FindObject(row->Owner(), "_collectButton");
      if (button->IsActive() && button->Get<Engine::Button>()->IsInteractable())
        return TapPart(row->Owner(), "_collectButton");
    }
  }
  static MissionV2TimePeriodProgress& Today() {
    return *PlayerSave::Instance().Get<MissionV2Save>().GetTimePeriodProgress("missions_of_the_day");
  }
  static int64_t CountReady() {
    return std::ranges::count_if(Today().MissionsMap, [](const auto& mission) {
      return mission.second.Is(MissionV2Progress::State::ReadyToCollect);
    });
  }
  const DeveloperMode _developer;
};

TEST_F(GoalMenusJourney, AMissionFinishedInTheMenuIsCollectedInTheGame) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(OpenMenu(DebugMenuId::MissionV2));
  ASSERT_NO_FATAL_FAILURE(PressLine("In progress"));
  ASSERT_NO_FATAL_FAILURE(Press("Nearly complete"));
  EXPECT_TRUE(SeeAnswer().ends_with(": done"));
  EXPECT_EQ(CountReady(), 0);
  ASSERT_NO_FATAL_FAILURE(Press("Progress", "+1"));
  ASSERT_TRUE(RunUntil([] { return CountReady() == 1; }));
  LeavePicture("MissionComplete");
  CloseMenus();

  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Missions));
  Collect();
  EXPECT_TRUE(RunUntil([] { return Today().GetCompletedMissions() == 1; }));
}

TEST_F(GoalMenusJourney, AWonChapterOpensTheNextOne) {
  ASSERT_NO_FATAL_FAILURE(Play());
  const auto chapters = States().Campaign().GetChapterList(0, CampaignData::Difficulty::Friendly, true);
  const std::string next = chapters.at(0).Get()->NextChapters.at(0).Guid;
  ASSERT_EQ(States().GetChapterState(next), CampaignEntityState::Locked);
  ASSERT_NO_FATAL_FAILURE(OpenMenu(DebugMenuId::CampaignMode));
  const auto& missions = chapters.at(0).Get()->Missions;
  ASSERT_NO_FATAL_FAILURE(PressLine(Localize(chapters.at(0).Get()->Title)));
  ASSERT_NO_FATAL_FAILURE(PressLine(Localize(missions.front().Get()->MissionTitle)));
  ASSERT_NO_FATAL_FAILURE(Press("From here"));
  ASSERT_NO_FATAL_FAILURE(PressLine(Localize(missions.back().Get()->MissionTitle)));
  ASSERT_NO_FATAL_FAILURE(Press("To here"));
  LeavePicture("CampaignRange");
  ASSERT_NO_FATAL_FAILURE(Press("Win"));
  EXPECT_TRUE(SeeAnswer().ends_with(": done"));
  EXPECT_EQ(States().GetChapterState(next), CampaignEntityState::Unlocked);
  CloseMenus();
  ASSERT_NO_FATAL_FAILURE(OpenCampaign());
  LeavePicture("CampaignAfterCheat");
}

class GoalCheatsJourney : public DeveloperFixture {
 protected:
  struct Use {
    const char *Label, *Action = nullptr;  // none for a switch
  };
  const DeveloperMode _developer;
};

TEST_F(GoalCheatsJourney, TheServerDoesWhatEachCheatAsks) {
  const auto button = [](const char* label) { return Use{label, label}; };
  const std::pair<DebugMenuId, std::vector<Use>> menus[] = {
      {DebugMenuId::MissionV2,
       {button("Reset rerolls"),
        {"Streak step", "+1"},
        {"Minutes left", "+60"},
        button("Complete all"),
        button("Reset all")}},
      {DebugMenuId::AchievementsV2, {button("Complete all listed"), button("Reset all listed")}},
      {DebugMenuId::GrowthGuide,
       {button("Complete all"),
        {"Missions done", "+1"},
        {"Minutes to next day", "-60"},
        button("Reset guide")}},
      {DebugMenuId::BattlePass,
       {{"Current step", "+1"},
        {"Experience", "+10"},
        {"Premium pass"},
        {"Grand premium pass"},
        button("Reset pass")}},
      {DebugMenuId::DailyLogin, {button("Activate")}},
      {DebugMenuId::LoginCalendar, {button("Next reward"), button("Complete"), button("Restart")}},
      {DebugMenuId::Tour, {button("Reset completed"), button("Reset replays"), button("Reset nodes")}},
      {DebugMenuId::IsleOfTrials,
       {button("Forget visit"), button("Forget lessons"), button("Forget talks"), button("Reset tickets"),
        button("Reset isle")}},
  };
  ASSERT_NO_FATAL_FAILURE(Play(Backend::Beginning{.Level = 15, .Fortune = Backend::Fortune::Rich}));
  for (const auto& [menu, uses] : menus) {
    OpenMenu(menu);
    for (const auto& [label, action] : uses) {
      ASSERT_NO_FATAL_FAILURE(action ? Press(label, action) : Turn(label));
      const std::string answer = SeeAnswer();
      EXPECT_TRUE(answer.ends_with(": done")) << NameOf(menu) << ", " << label << ": " << answer;
    }
  }
}

}  // namespace
}  // namespace Zal
