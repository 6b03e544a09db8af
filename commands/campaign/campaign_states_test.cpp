/*
 * Checks the rules of CampaignStates against the campaign data in the assets folder. The fixture
 * loads that data, and its helpers write wins straight into a progression, with no command or
 * server between. Each check then makes a new CampaignStates over that progression and compares
 * what it answers. The guids used here must therefore stay in the shipped data, except the one
 * that is meant to be missing.
 */
#include "commands/campaign/campaign_states.h"

#include <gtest/gtest.h>

#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/folder.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using State = CampaignEntityState;

// With the campaign that ships.
class CampaignStatesTest : public testing::Test {
 protected:
  CampaignStatesTest() {
    const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(Engine::Folder("assets"))));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    _progress.CampaignDataGuid = "campaign";
  }
  // Objectives are stored by index, from 0 to count - 1. The list is emptied first, so a second
  // win replaces the result of the first instead of adding to it.
  void Win(const std::string& mission, bool withObjectives = true) {
    auto& progress = _progress.MakeMissionProgression(mission);
    progress.BaseMissionNotDone = false;
    const auto count = DataLink<CampaignMissionData>(mission).GetOrDefault()->SpecialObjectives.size();
    progress.CompletedSpecialObjectives.clear();
    for (size_t i = 0; withObjectives && i < count; i++)
      progress.CompletedSpecialObjectives.push_back(int32_t(i));
  }
  void WinChapter(const std::string& chapter, bool withObjectives = true) {
    for (const auto& mission : DataLink<CampaignChapterData>(chapter).GetOrDefault()->Missions)
      Win(mission.Guid, withObjectives);
    // Winning the missions doesn't enter the chapter here: ClearedChapters is a list of its own.
    _progress.ClearedChapters.push_back(chapter);
  }
  State Mission(const std::string& guid) const { return CampaignStates(_progress).GetMissionState(guid); }

  // As a member it is built before the constructor's body runs, so a world exists when the data is
  // loaded.
  Engine::World _world;
  CampaignProgression _progress;
};

TEST_F(CampaignStatesTest, MissionsOpenOneAfterTheOtherAndThoseLeftOutStayOpen) {
  EXPECT_EQ(Mission("mission_meadow_1"), State::Unlocked);
  EXPECT_EQ(Mission("mission_meadow_2"), State::Locked);
  EXPECT_EQ(Mission("no_mission"), State::Inexistant);
  // Won out of order: 1 stays open, and 4 opens although 1 and 2 aren't won.
  Win("mission_meadow_3", false);
  EXPECT_EQ(Mission("mission_meadow_1"), State::Unlocked);
  EXPECT_EQ(Mission("mission_meadow_3"), State::Cleared) << "its objective is left";
  EXPECT_EQ(Mission("mission_meadow_4"), State::Unlocked);
  const CampaignStates states(_progress);
  // The list stops before the furthest win, so 4, which is open but not won, isn't in it.
  EXPECT_EQ(states.GetPreviousNotClearedMissions("chapter_meadow"),
            (std::vector<std::string>{"mission_meadow_1", "mission_meadow_2"}));
}

TEST_F(CampaignStatesTest, AChapterOpensWhatFollowsItAndItsHarderVersion) {
  const auto chapter = [this](const char* guid) { return CampaignStates(_progress).GetChapterState(guid); };
  for (const char* closed : {"chapter_highland", "chapter_brook", "chapter_meadow_beginner"})
    EXPECT_EQ(chapter(closed), State::Locked) << closed;
  EXPECT_EQ(CampaignStates(_progress).GetChapterCourseState(1), State::Locked);
  WinChapter("chapter_meadow", false);
  for (const char* open : {"chapter_highland", "chapter_brook", "chapter_meadow_beginner"})
    EXPECT_EQ(chapter(open), State::Unlocked) << open;
  EXPECT_EQ(chapter("chapter_meadow"), State::Cleared);
  // One win opens the next harder version, not the one after that.
  EXPECT_EQ(chapter("chapter_meadow_experienced"), State::Locked);
  EXPECT_EQ(Mission("mission_meadow_beginner_8"), State::Unlocked) << "harder versions have no order";
  EXPECT_EQ(Mission("mission_highland_2"), State::Locked);
  EXPECT_EQ(CampaignStates(_progress).GetChapterCourseState(1), State::Unlocked);
}

TEST_F(CampaignStatesTest, TheCampaignIsClearedWithItsLastChapterAndCompletedWithItsObjectives) {
  const auto campaign = [this] { return CampaignStates(_progress).GetCampaignState(); };
  WinChapter("chapter_brook");
  // With brook, five chapters are now won with all objectives, but highland_beginner is left, so
  // the campaign is no more than Unlocked.
  for (const char* chapter :
       {"chapter_meadow", "chapter_meadow_beginner", "chapter_meadow_experienced", "chapter_highland"})
    WinChapter(chapter);
  EXPECT_EQ(campaign(), State::Unlocked);
  WinChapter("chapter_highland_beginner", false);
  EXPECT_EQ(campaign(), State::Cleared);
  // The same chapter again: its missions now get their objectives, the last that were lacking.
  WinChapter("chapter_highland_beginner");
  EXPECT_EQ(campaign(), State::Completed);
}

}  // namespace
}  // namespace Zal
