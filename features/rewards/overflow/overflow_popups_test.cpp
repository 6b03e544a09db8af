#include "features/rewards/overflow/overflow_popups.h"

#include "core/params/callback.h"
#include "data/records/resources/reward_list.h"
#include "events/reward_events.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/popup_info.h"

namespace Zal {
namespace {

constexpr int32_t COINS = 2;

class OverflowPopupsTest : public GamePopupFixture {
 protected:
  static Ptr<OverflowModel> Coins() { return Engine::New<ResourceOverflowModel>(950, 100, 1000, COINS); }
  static Ptr<RewardData> Reward(const std::string& guid) { return DataLink<RewardData>(guid).Get(); }
};

TEST_F(OverflowPopupsTest, ThePlayerDecidesWhatBecomesOfAReward) {
  std::string log;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::LoginCalendarCollectLaterEvent, [&log] { log += "later "; });
  const auto open = [&](const Ptr<OverflowModel>& model) {
    PopupLoginCalendarRewardOverflowSpecific::OpenPopup({model}, Always([&log] { log += "anyway "; }));
    SeePopup();
  };
  // A list of one thing shows that.
  open(Engine::New<RewardOverflowModel>(Reward("care_bundle"), RewardOverflowModel::Models{Coins()}));
  EXPECT_EQ(TextOf("_rewardAmountText") + ": " + TextOf("_inventoryText"), "100: You have 950 of 1000");
  Tap("_laterButton");
  open(Engine::New<RewardOverflowModel>(Reward("incubator_nest"), RewardOverflowModel::Models{Coins()}));
  EXPECT_EQ(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_incubatorDetails")->ChildCount(), 1u);
  Tap("_collectAnywayButton");
  EXPECT_EQ(log, "later anyway ");
}

// Calendars are shown in several places, also within popups.
TEST_F(OverflowPopupsTest, TheQuestionLiesOverThePopupInWhichTheRewardWasTapped) {
  bool isCollected = false;
  PopupInfo::Tell("Welcome back", "Here is what you have missed.");
  PopupLoginCalendarRewardOverflowSpecific::OpenPopup({Coins()},
                                                      Always([&isCollected] { isCollected = true; }));
  Tap("_collectAnywayButton");
  EXPECT_TRUE(isCollected);
}

TEST_F(OverflowPopupsTest, AllThatWasKeptBackIsListed) {
  PopupLoginCalendarRewardOverflowSummary::OpenPopup({Coins(), Coins(), Coins()});
  SeePopup();
  EXPECT_EQ(_world.FindAll<RewardOverflowItemView>().size(), 3u);
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

}  // namespace
}  // namespace Zal
