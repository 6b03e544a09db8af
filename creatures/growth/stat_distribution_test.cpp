/*
 * Plays the stat distribution popup and its questions by tapping buttons, with a fake server that
 * answers when the test tells it to. The fixture owns one creature with ten free tokens and enough
 * money. A test usually opens the popup, taps, looks at the latest request, answers it through
 * Accept, and then checks the texts, the open popup and the creature. One test skips the popup and
 * reads what analytics was told.
 */
#include <gmock/gmock.h>

#include "analytics/hub/recorded_analytics.h"
#include "analytics/service/creature_items.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "commands/roster/stat_points.h"
#include "creatures/growth/growth_fixture.h"
#include "creatures/growth/popup_creature_stat_distribution.h"
#include "creatures/growth/stat_questions.h"
#include "creatures/stats/creature_stat_distribution_helper.h"
#include "events/creature_sheet_events.h"

namespace Zal {
namespace {

using testing::Test;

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
  // The text must begin with a number, otherwise stoi throws.
  int32_t Available() { return std::stoi(TextOf("_availablePoints")); }
  void Wait() { _world.Step(10, 0.1f); }
  // Fills in what each successful answer shares, so a test sets only what matters to it. The id
  // must be that of the owned creature, or the answer would change nothing. Waiting lets the
  // answer reach its handler.
  template <class Response>
  void Accept(Response answer) {
    answer.Ok = true;
    answer.Result = CommandResults::OK;
    answer.CreatureUniqueId = "auroryx";
    _session.Server->Answer(Engine::New<Response>(answer));
    Wait();
  }
  void AcceptReset() {
    // A failed ASSERT leaves only this helper; the test that called it goes on.
    ASSERT_EQ(_session.Server->Latest<ResetCreatureStatsLevels_Request>().CreatureUniqueID, "auroryx");
    ResetCreatureStatsLevels_Response answer;
    answer.UnassignedPoints = 10;
    Accept(answer);
  }

  // Members are built in the order they are declared, so the session stands before the creature is
  // added.
  const FakeSession _session{_world};
  Engine::Ptr<Creature> _creature = Own("auroryx", 15);
};

// Follows one popup through raising, paying, resetting and leaving. One tap takes 10 tokens to 9,
// and automatic assignment spends the other 9.
TEST_F(StatDistributionTest, ChangesAreSentTogetherAndLockTheInterfaceUntilTheAnswer) {
  Open();
  Tap("_upgradeButton");
  EXPECT_EQ(Available(), 9);
  EXPECT_THAT(TextOf("_confirmButton"), testing::HasSubstr("250"));
  Tap("_autoAssignButton");
  EXPECT_EQ(Available(), 0);
  Tap("_confirmButton");
  const auto& request = _session.Server->Latest<SetCreatureStatsLevel_Request>();
  EXPECT_EQ(request.StatOffsetsMap.size(), 6u);
  EXPECT_TRUE(request.IsSpread);
  EXPECT_TRUE(_interface.IsInputsAllBlocked());
  // While the answer is awaited the back button must do nothing.
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupCreatureStatDistribution::POPUP_ID)) << "he is paying";

  SetCreatureStatsLevel_Response answer;
  // The server grants just the levels that were asked for.
  for (const auto& [stat, levels] : request.StatOffsetsMap) answer.Attributes[stat] = levels;
  Accept(answer);
  EXPECT_FALSE(_interface.IsInputsAllBlocked());
  EXPECT_EQ(TextOf("_confirmButton"), "") << "nothing is left to spend";

  // All that was spent comes back, and stands as a change that can be confirmed again.
  Tap("_resetButton");
  // This confirms the question about the reset, not the changes in the popup below it.
  Tap("_confirmButton");
  AcceptReset();
  EXPECT_EQ(Available(), 0);
  Tap("_closeButton");
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupLeaveStatIncrease::POPUP_ID));
  int closed = 0;
  EventDelegate::PopupStatDistributionClosed.Add([&closed] { closed++; });
  // Here the button says yes to leaving. The waiting changes are dropped without a request, which
  // is why the creature still has its ten tokens at the end.
  Tap("_confirmButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(_creature->UnassignedPoints, 10);
}

TEST_F(StatDistributionTest, AnalystsReadTheCreatureAsItWasAndWhichTokensHaveMoved) {
  // Must exist before the first answer, so that it records both reports.
  const RecordedAnalytics reported;
  const auto before = StatsOf(*_creature, _creature->Level, _creature->CreaturePrestigeLevel);
  // The request can stay empty, because the handler finds the creature by the id in the answer.
  Ask(SetCreatureStatsLevel_Request()).Forget();
  SetCreatureStatsLevel_Response raised;
  raised.Attributes["Speed"] = 2;
  raised.UnassignedPoints = 7;
  Accept(raised);
  // Worked out by the helper, so the test doesn't depend on what two levels cost. It must be above
  // zero, or the checks on moved tokens would prove nothing.
  const int32_t spent =
      CreatureStatDistributionHelper::GetTokenSpentOnAttribute(*_creature, EAttributeType::Speed);
  ASSERT_GT(spent, 0);
  auto told = reported->Latest("omega_stats_change");
  EXPECT_THAT(told["omega_delta_stat_tokens"], testing::HasSubstr("{Speed:" + std::to_string(spent) + "}"));
  EXPECT_THAT(told["omega_initial_stats"],
              testing::HasSubstr("{aep_speed:" + std::to_string(before.at("aep_speed")) + "}"));

  UniquePlayerItem item = ItemOf(*_creature, _creature->Level, Moment::AfterAnswer);
  // Undoes the raise in the item alone. Had it taken 2 tokens, the 7 left over would become 9 and
  // the stat's balance 0.
  TakeBackTokens(item, {{"Speed", spent}});
  EXPECT_EQ(BalanceOf(item, "omega_speed"), 0);
  EXPECT_EQ(BalanceOf(item, "remaining_stat_tokens"), 7 + spent);

  Ask(ResetCreatureStatsLevels_Request()).Forget();
  ResetCreatureStatsLevels_Response reset;
  reset.UnassignedPoints = 10;
  Accept(reset);
  told = reported->Latest("omega_reset_stats");
  EXPECT_THAT(told["omega_delta_stat_tokens"], testing::HasSubstr("{Speed:-" + std::to_string(spent) + "}"));
}

// With no free tokens and four levels in use, spreading has to ask for a paid reset first.
TEST_F(StatDistributionTest, SpreadingAnewTakesBackWhatIsInUse) {
  _creature->Attributes["Speed"] = 4;
  _creature->UnassignedPoints = 0;
  Open();
  Tap("_autoAssignButton");
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupAutoAssignLockedConfirm::POPUP_ID));
  Tap("_confirmButton");
  AcceptReset();
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupCreatureStatDistribution::POPUP_ID));
  EXPECT_EQ(Available(), 0) << "spread over all stats";
  Tap("_confirmButton");
  // The reset cleared the old four levels, so the two asked for here are all that Speed would
  // have.
  EXPECT_EQ(_session.Server->Latest<SetCreatureStatsLevel_Request>().StatOffsetsMap.at("Speed"), 2);
  // No answer at all counts as a failure: the waiting changes go, and the ten tokens from the
  // reset are free again.
  _session.Server->Answer(nullptr);
  Wait();
  EXPECT_EQ(Available(), 10) << "a broken line leaves the tokens unspent";
}

TEST_F(StatDistributionTest, FutureTokensAreLeftToTheServerAfterAQuestion) {
  Open();
  // Looks the toggle up anew each time, after a step of the world, because questions open and
  // close above the popup in between.
  const auto toggle = [this] {
    _world.Step();
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), "_autoAssignToggle")->Get<Engine::Toggle>();
  };
  Engine::Tap(*toggle());
  EXPECT_TRUE(_popups.IsLastPopupOpened(PopupToggleAutoAssignConfirm::POPUP_ID));
  // Closing the question means no, so the toggle has to go back to off.
  Tap("_closeButton");
  EXPECT_FALSE(toggle()->IsOn());
  Engine::Tap(*toggle());
  Tap("_confirmButton");
  EXPECT_TRUE(_session.Server->Latest<SetCreatureAutoAssign_Request>().AutoAssignEnabled);
  SetCreatureAutoAssign_Response answer;
  answer.AutoAssignEnabled = true;
  Accept(answer);
  EXPECT_TRUE(toggle()->IsOn());
}

}  // namespace
}  // namespace Zal
