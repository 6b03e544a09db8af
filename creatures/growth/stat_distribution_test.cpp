#include <gmock/gmock.h>

#include "commands/roster/stat_points.h"
#include "creatures/growth/growth_fixture.h"
#include "creatures/growth/popup_creature_stat_distribution.h"
#include "creatures/growth/stat_questions.h"
#include "events/creature_sheet_events.h"

namespace Zal {
namespace {

using testing::Test;
using Keys = AttributeDistributionCommandParameters;

class StatDistributionTest : public GrowthFixture {
 protected:
  StatDistributionTest() {
    _creature->UnassignedPoints = 10;
    Give(SorvelResourceType::Softcash, 100000);
    Give(SorvelResourceType::Hardcash, 1000);
  }
  void Open() {
    PopupCreatureStatDistribution::OpenFor(*_creature);
    SeePopup();
  }
  int32_t Available() { return std::stoi(TextOf("_availablePoints")); }
  void Wait() { _world.Step(10, 0.1f); }
  // As the command does.
  void AnswerReset() {
    _creature->Attributes.Clear();
    _creature->UnassignedPoints = 10;
    EventDelegate::FireCreatureAttributeResetAll("auroryx");
    Wait();
  }

  Engine::Ptr<Creature> _creature = Own("auroryx", 15);
};

TEST_F(StatDistributionTest, ChangesAreSentTogetherAndLockTheInterfaceUntilTheAnswer) {
  Open();
  Tap("_upgradeButton");
  EXPECT_EQ(Available(), 9);
  EXPECT_THAT(TextOf("_confirmButton"), testing::HasSubstr("250"));
  Tap("_autoAssignButton");
  EXPECT_EQ(Available(), 0);
  Tap("_confirmButton");
  ASSERT_EQ(_sent, std::vector<std::string>{CommandIds::SET_CREATURE_STATS_LEVEL});
  const auto offsets = _arguments->getParam<StatOffsets>(Keys::STAT_OFFSET_MAP);
  EXPECT_EQ(offsets.size(), 6u);
  EXPECT_TRUE(_arguments->getParam<bool>(Keys::USED_AUTO_ASSIGN));
  const int32_t layer = UIManager::GetSortingLayerFromName("Popup").Id;
  EXPECT_TRUE(_interface.IsBlockedInput(layer));

  for (const auto& [stat, levels] : offsets) _creature->Attributes[stat] = levels;
  _creature->UnassignedPoints = 0;
  EventDelegate::FireCreatureAttributeStatLevelChanged("auroryx");
  Wait();
  EXPECT_FALSE(_interface.IsBlockedInput(layer));
  EXPECT_EQ(TextOf("_confirmButton"), "") << "nothing is left to spend";

  // All that was spent comes back, and stands as a change that can be confirmed again.
  Tap("_resetButton");
  Tap("_confirmButton");
  ASSERT_EQ(_sent.back(), CommandIds::RESET_CREATURE_STAT_LEVELS);
  AnswerReset();
  EXPECT_EQ(Available(), 0);
  Tap("_closeButton");
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupLeaveStatIncrease::POPUP_ID));
  int closed = 0;
  EventDelegate::PopupStatDistributionClosed.Add([&closed] { closed++; });
  Tap("_confirmButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(_creature->UnassignedPoints, 10);
}

TEST_F(StatDistributionTest, SpreadingAnewTakesBackWhatIsInUse) {
  _creature->Attributes["Speed"] = 4;
  _creature->UnassignedPoints = 0;
  Open();
  Tap("_autoAssignButton");
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupAutoAssignLockedConfirm::POPUP_ID));
  Tap("_confirmButton");
  ASSERT_EQ(_sent, std::vector<std::string>{CommandIds::RESET_CREATURE_STAT_LEVELS});
  AnswerReset();
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupCreatureStatDistribution::POPUP_ID));
  EXPECT_EQ(Available(), 0) << "spread over all stats";
  Tap("_confirmButton");
  EXPECT_EQ(_arguments->getParam<StatOffsets>(Keys::STAT_OFFSET_MAP).at("Speed"), 2);
}

TEST_F(StatDistributionTest, FutureTokensAreLeftToTheServerAfterAQuestion) {
  Open();
  const auto toggle = [this] {
    _world.Step();
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), "_autoAssignToggle")->Get<Engine::Toggle>();
  };
  Engine::Tap(*toggle());
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupToggleAutoAssignConfirm::POPUP_ID));
  Tap("_closeButton");
  EXPECT_FALSE(toggle()->IsOn());
  Engine::Tap(*toggle());
  Tap("_confirmButton");
  ASSERT_EQ(_sent, std::vector<std::string>{CommandIds::SET_CREATURE_AUTO_ASSIGN});
  EXPECT_TRUE(_arguments->getParam<bool>(Keys::AUTO_ASSIGN_ENABLED));
  _creature->AutoAssignEnabled = true;
  EventDelegate::FireCreatureAutoAssignUpdatedEvent();
  EXPECT_TRUE(toggle()->IsOn());
}

}  // namespace
}  // namespace Zal
