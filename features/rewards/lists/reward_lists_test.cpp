#include <gmock/gmock.h>

#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "commands/rewards/reward_factory.h"
#include "core/params/callback.h"
#include "data/records/resources/single_rewards.h"
#include "features/rewards/lists/collectable_reward.h"
#include "features/rewards/lists/popup_reward_list.h"
#include "features/rewards/lists/reward_list_cell.h"
#include "features/rewards/lists/reward_preview.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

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
  parameters->addParam(PopupRewardList::CALLBACK_OK, Always([&log] { log += "bought "; }));
  parameters->addParam(PopupRewardList::CALLBACK_CANCEL, Always([&log] { log += "cancelled "; }));
  parameters->addParam(PopupRewardList::LOWER_BUTTON_TEXT, "4.99 €");
  parameters->addParam(PopupRewardList::IS_REALMONEY_COST, true);
  parameters->addParam(PopupRewardList::TIMER, 5000.0f);
  parameters->addParam(PopupRewardList::REMAINING_PURCHASES, 2);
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
  Ptr<RewardData> opened;
  Answer<&RunningGame::OpenIncubatorPreview>([&opened](const Ptr<RewardData>& reward) { opened = reward; });
  const auto incubator = _world.Find<RewardCell>()->Owner().FindChild("_picture");
  Engine::Tap(Engine::RectOf(*incubator).WorldRectangle().Centre());
  EXPECT_EQ(opened, Record<RewardData>("incubator_nest"));
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

// As the last prize of a tower, or that of an achievement.
TEST_F(RewardListsTest, AListTellsHowMuchOfEachItBrings) {
  RewardPreview::Open({Record<RewardData>("care_bundle")}, "IDS_STORE_WELCOME");
  ASSERT_TRUE(_popups.IsPopupOpen(PopupRewardList::POPUP_ID));
  EXPECT_EQ(Amounts(), "10 10 10 ");
}

TEST_F(RewardListsTest, ATitleIsCalledByItsName) {
  RewardPreview::Open({Record<RewardData>("reward_title_stormcaller")});
  SeePopup();
  EXPECT_EQ(TextOf("_title"), "Stormcaller");
  _popups.CloseAllPopup();
  _world.Step(5, 0.1f);
  RewardPreview::Open({Record<RewardData>("reward_title_stormcaller"), Record<RewardData>("reward_coins")},
                      "IDS_GIFT");
  SeePopup();
  EXPECT_THAT(Amounts(), testing::StartsWith("Stormcaller\n"));
}

struct Step_Response : Command_Response_Results {};
struct Step_Request : SfcRequestFor<Step_Response> {};
const SfcCommand<Step_Request> STEP("t.step");

class StepTest : public RewardListsTest {
 protected:
  StepTest() {
    _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
    PutPart(_step.Owner(), {}, {260, 432});
    _step.Show(Record<RewardList>("care_bundle")->List.front());
    _step.AheadText = "IDS_LOCKED";
    _step.OnCollect([] { return Step_Request(); });
    _step.SetState(State::Available);
  }
  using State = CollectableReward::RewardState;
  void Press() {
    _world.Step(3, 0.1f);
    Engine::Tap(*_step.Owner().FindChild("_collectButton")->Get<Engine::Button>());
    _world.Step(3, 0.1f);
  }
  void Answer(const char* result) {
    const auto answer = Engine::New<Step_Response>();
    answer->Ok = true;
    answer->Result = result;
    _server->Answer(answer);
    _world.Step(3, 0.1f);
  }

  const Ptr<FakeGameServer> _server = Engine::New<FakeGameServer>();
  DefinedCommands _commands{{[](const CommandServices& services) {
    return std::make_unique<DefinedCommand<Step_Request>>(services, nullptr, CommandOptions());
  }}};
  const DefinedCommandManager _manager{{.GameServer = _server}, _commands};
  CollectableReward& _step = Engine::Instantiate(Engine::Template<CollectableReward>(),
                                                 &_world.AddObject("Screen").Add<Engine::Canvas>().Owner());
};

TEST_F(StepTest, IsCollectedOnceTheServerAgrees) {
  _step.Owner().FindChild("_collectButton")->Get<ButtonSimpleStates>()->OnPointerClick({});
  _world.Step();
  EXPECT_TRUE(_server->Sent.empty()) << "it only says why not";
  _step.ShowWhatComes(Record<RewardData>("reward_mossback_skin"));
  _step.SetState(State::ReadyToCollect);
  EnglishPictures::Save(_world, "CollectableReward");
  EXPECT_THAT(Amounts(), testing::HasSubstr(Localize("IDS_NEW")));
  Press();
  ASSERT_EQ(_server->Sent.size(), 1u);
  EXPECT_EQ(_step.GetState(), State::Collecting);
  EXPECT_TRUE(_interface.IsInputsAllBlocked());
  Answer(CommandResults::OK);
  EXPECT_EQ(_step.GetState(), State::Collected);
  EXPECT_THAT(Amounts(), testing::HasSubstr(Localize("IDS_COLLECTIBLE_OWNED")));
  EXPECT_FALSE(_interface.IsInputsAllBlocked());
}

TEST_F(StepTest, ARefusalAndABrokenLineLeaveNothingBlocked) {
  for (const bool isRefused : {true, false}) {
    _step.SetState(State::ReadyToCollect);
    Press();
    if (isRefused)
      Answer(CommandResults::FAILED);
    else
      _server->Waiting.back().SetCancelled(), _world.Step(3, 0.1f);
    EXPECT_TRUE(_step.CanCollect());
    EXPECT_FALSE(_interface.IsInputsAllBlocked());
  }
  Press();
  EXPECT_EQ(_server->Sent.size(), 3u);
  _step.Owner().SetActive(false);
  _world.Step();
  EXPECT_FALSE(_interface.IsInputsAllBlocked()) << "the screen has gone while it waited";
}

TEST_F(RewardListsTest, BothRewardsOfAStepStandInItsPlace) {
  CollectableReward& step = Engine::Instantiate(Engine::Template<CollectableReward>(),
                                                &_world.AddObject("Screen").Add<Engine::Canvas>().Owner());
  PutPart(step.Owner(), {}, {260, 432});
  step.SetWidth(260, 0.53f);
  step.Show(RewardItemValue(Engine::New<FixedQuantity>(1), Record<RewardData>("pass_finale")));
  step.SetState(CollectableReward::RewardState::ReadyToCollect);
  _world.Step(20, 0.1f);
  EnglishPictures::Save(_world, "TwoRewards");
  const Engine::Rectangle place = Engine::RectOf(step).WorldRectangle();
  const auto cells = _world.FindAll<RewardCell>();
  ASSERT_EQ(cells.size(), 2u);
  for (const auto& cell : cells) {
    const Engine::Rectangle shown = Engine::RectOf(*cell).WorldRectangle();
    EXPECT_TRUE(shown.Left() >= place.Left() && shown.Right() <= place.Right());
    EXPECT_TRUE(shown.Bottom() >= place.Bottom() && shown.Top() <= place.Top());
  }
}

TEST_F(RewardListsTest, APlaceShowsWhatItBrings) {
  RewardListCell& cell = Engine::Instantiate(Engine::Template<RewardListCell>(),
                                             &_world.AddObject("Screen").Add<Engine::Canvas>().Owner());
  cell.Initialize(Record<RewardList>("care_bundle")->List, "IDS_STORE_WELCOME");
  cell.SetCurrentCell(true);
  _world.Step(20, 0.1f);
  EnglishPictures::Save(_world, "RewardListCell");
  EXPECT_EQ(Amounts(), "10 10 10 ");
}

}  // namespace
}  // namespace Zal
