/*
 * Reads the descriptions of the goals in four data tables and fails on a text that still holds a
 * numbered placeholder or begins with Error.
 */
#include <gtest/gtest.h>
#include <regex>

#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/mission_data.h"
#include "data/records/map/campaign_data.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class GoalTextsTest : public GamePopupFixture {
 protected:
  void Read(const std::string& guid, const std::string& text) {
    // Matches an unfilled place such as {0} or {12} anywhere, but Error only where the text
    // begins.
    static const std::regex PLACE("\\{[0-9]+\\}|^Error");
    EXPECT_FALSE(std::regex_search(text, PLACE)) << guid << " says: " << text;
    _count++;
  }
  template <class T>
  void ReadAll() {
    for (const auto& [guid, goal] : GetTable<T>()) Read(guid, goal->GetDynamicDescription());
  }
  int _count = 0;
};

TEST_F(GoalTextsTest, EachGoalNamesAllThatItAsksFor) {
  ReadAll<MissionV2Data>();
  ReadAll<GGMissionData>();
  ReadAll<AchievementV2Data>();
  for (const auto& [guid, mission] : GetTable<CampaignMissionData>())
    for (const auto& objective : mission->SpecialObjectives) Read(guid, objective->GetDynamicDescription());
  // With empty tables Read would never run and the test would pass; 50 texts still fail here, 51
  // are enough.
  EXPECT_GT(_count, 50) << "goals are missing";
}

}  // namespace
}  // namespace Zal
