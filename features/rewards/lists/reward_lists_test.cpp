#include "commands/rewards/reward_factory.h"
#include "data/records/resources/single_rewards.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "features/rewards/lists/reward_list_cell.h"
#include "features/rewards/lists/reward_preview.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class RewardListsTest : public GamePopupFixture {
 protected:
  std::string Amounts() {
    _world.Step();
    std::string all;
    for (const auto& cell : _world.FindAll<RewardCell>()) {
      const auto amount = cell->Owner().FindChild("_amountText");
      all += (amount->IsActive() ? amount->Get<Engine::Text>()->GetText() : "-") + " ";
    }
    return all;
  }
  template <class T>
  static Ptr<T> Record(const std::string& guid) {
    return DataLink<T>(guid).Get();
  }
};

TEST_F(RewardListsTest, ABundleIsShownAndBought) {
  std::string log;
  const auto parameters = Engine::New<Parameters>();
  PopupRewardList::OpenPopup(parameters);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "there is nothing to show";
  parameters->addParam(PopupRewardList::IS_PURCHASABLE, true);
  parameters->addParam(PopupRewardList::POPUP_TITLE, "IDS_STORE_WELCOME");
  parameters->addParam(PopupRewardList::STORE_BUNDLE, Record<RewardList>("welcome_bundle"));
  parameters->addParam<Popup::Action>(PopupRewardList::CALLBACK_OK, [&log] { log += "bought "; });
  parameters->addParam<Popup::Action>(PopupRewardList::CALLBACK_CANCEL, [&log] { log += "cancelled "; });
  parameters->addParam(PopupRewardList::LOWER_BUTTON_TEXT, "4.99 €");
  parameters->addParam(PopupRewardList::IS_REALMONEY_COST, true);
  parameters->addParam(PopupRewardList::TIMER, 5000.0f);
  parameters->addParam(PopupRewardList::REMAINING_PURCHASES, int64_t{2});
  PopupRewardList::OpenPopup(parameters);
  EXPECT_EQ(Amounts(), "2500 500 200 1 ");
  _world.Step(20, 0.1f);
  Tap("_buyButton");
  PopupRewardList::OpenPopup(parameters);
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(log, "bought cancelled ");
}

TEST_F(RewardListsTest, RewardsToLookAtCannotBeBought) {
  RewardPreview::Open({Record<RewardData>("incubator_nest"), Record<RewardData>("reward_coins")},
                      "IDS_STORE_WELCOME");
  ASSERT_TRUE(_popups.IsPopupOpen());
  EXPECT_EQ(TextOf("_buyButton"), "");
  _world.Step(20, 0.1f);
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(RewardListsTest, APlaceShowsWhatItBrings) {
  RewardListCell& cell = Engine::Instantiate(Engine::Template<RewardListCell>(),
                                             &_world.AddObject("Screen").Add<Engine::Canvas>().Owner());
  cell.Initialize(Record<RewardList>("care_bundle")->List, "IDS_STORE_WELCOME");
  cell.SetCurrentCell(true);
  _world.Step(20, 0.1f);
  EnglishPictures::Save(_world, "RewardListCell");
  EXPECT_EQ(Amounts(), "40 40 40 ");
}

}  // namespace
}  // namespace Zal
