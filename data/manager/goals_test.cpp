#include <gtest/gtest.h>

#include "base/localisation/localization_manager.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/mission_data.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

// What assets/data/ asks of players can be done, and every language has the words for it.
namespace Zal {
namespace {

template <class Goal>
void Check(AuthoredDictionary<Goal>& goals) {
  EXPECT_GT(goals.Count(), 0u);
  for (const auto& [guid, goal] : goals.Dictionary()) {
    SCOPED_TRACE(guid);
    ASSERT_TRUE(goal->Requirement);
    EXPECT_GT(goal->Requirement->GetTargetAmount(), 0);
    const std::string description = goal->GetDynamicDescription();
    for (const char* const flaw : {"Error: ", "IDS_", "_LOWERCASE", "{"}) {
      EXPECT_FALSE(Orvex::Contains(description, flaw)) << description;
    }
  }
}

TEST(GoalsTest, AchievementsAndMissionsReadWellInEveryLanguage) {
  Engine::World world;
  const Engine::Folder& package = world.Get<Engine::Directories>().Package;
  DataManager& manager = DataManager::Instance();
  const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(package)));
  manager.InitializeFromServer(delivered, nullptr, DataLoad::Full);

  auto& texts = world.AddObject("Texts").Add<Orvex::LocalizationManager>();
  for (const std::string& path : package.List("Localization")) {
    if (!Orvex::Contains(path, "_Data_")) continue;
    SCOPED_TRACE(path);
    texts.UnloadAll();
    texts.Load(package.Read(path));
    Check(manager.Data.AchievementV2Data);
    Check(manager.Data.MissionV2Data);
    Check(manager.Data.GGMissionData);
  }
}

}  // namespace
}  // namespace Zal
