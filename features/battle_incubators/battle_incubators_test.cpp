#include "base/values/units_of_time.h"
#include "commands/battle_incubators/battle_incubator_messages.h"
#include "commands/battle_incubators/daily_incubator_messages.h"
#include "commands/framework/fake_session.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/game_state_events.h"
#include "events/incubator_events.h"
#include "events/main_menu_scene.h"
#include "features/battle_incubators/battle_incubator_controller.h"
#include "features/battle_incubators/daily_battle_incubator_controller.h"
#include "features/battle_incubators/incubator_discount_news.h"
#include "features/incubators/popup_incubator.h"
#include "features/live_events/fake_live_events.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

class BattleIncubatorsTest : public GamePopupFixture {
 protected:
  using State = BattleIncubator::State;

  // The first one takes its time, the second one waits.
  BattleIncubatorsTest() {
    BattleIncubatorSave save;
    for (const State state : {State::Unlocked, State::Locked}) {
      const auto incubator = New<BattleIncubator>();
      incubator->IncubatorId = std::ssize(save.BattleIncubatorList) + 1;
      incubator->SetState(state);
      incubator->RewardId = "incubator_clutch";
      incubator->MatchArenaLevel = 2;
      incubator->IncubatingTime = Orvex::SECONDS_PER_HOUR;
      if (state == State::Unlocked) incubator->IncubatingStartTime = NetworkTimer::GetServerTime();
      save.BattleIncubatorList.push_back(incubator);
    }
    PlayerSave::Instance().Set(save);
    _row = Engine::Instantiate(Engine::Template<BattleIncubatorController>(),
                               &_world.AddObject("Screen").Add<Engine::Canvas>().Owner());
    PlaceFromTop(*_row, 44, 500, {BattleIncubatorController::WIDTH, BattleIncubatorController::HEIGHT});
  }
  void TapPlace(size_t place) {
    _world.Step();
    Engine::Tap(*_row->Owner().Children().at(place)->Get<Engine::Button>());
  }
  // The id of the incubator that was asked to be opened, and the event that lowers its price.
  std::pair<int64_t, std::string> Opened() const {
    for (const auto& sent : _session.Server->Sent) {
      if (const auto request = sent.As<OpenBattleIncubator_Request>())
        return {request->IncubatorId, request->PvPIncubatorCostReductionEvent};
    }
    return {};
  }

  FakeSession _session{_world};
  FakeLiveEvents _events{_world};
  ToasterNotificationCenter& _toasters = _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  Engine::Ref<BattleIncubatorController> _row;
};

TEST_F(BattleIncubatorsTest, WhileOneTakesItsTimeTheOthersOpenForAPrice) {
  _world.Step(20, 0.1f);
  EnglishPictures::Save(_world, "BattleIncubators");
  TapPlace(1);
  ASSERT_TRUE(_popups.IsPopupOpen(PopupIncubator::POPUP_ID));
  EXPECT_EQ(TextOf("_warningMessage"), "Another one is incubating.");
  EXPECT_EQ(TextOf("_buyButton"), "Open now  <sprite=1> 6 ") << "a gem for ten minutes";
  const auto arena = Orvex::FindObject(*_row->Owner().Children().at(1), "_arenaText");
  EXPECT_EQ(arena->Get<Engine::Text>()->GetText(), TextOf("_description"));
  Tap("_buyButton");
  EXPECT_EQ(Opened().first, 0) << "he has no gems";

  for (const int32_t percent : {20, 50}) {
    const auto event = _events.Add<PvPIncubatorCostReductionEvent>("off_" + std::to_string(percent),
                                                                   {.Begin = -1, .End = 5});
    event->PvPIncubatorCostReduction = New<PvPIncubatorCostReductionObject>();
    event->PvPIncubatorCostReduction->CurrencyCostReductionPercent = percent;
  }
  _events.Fetch();
  ResourceManager::Instance().SetCurrencies({{static_cast<int32_t>(SorvelResourceType::Hardcash), 3}});
  TapPlace(1);
  _events.Pass(6);
  Tap("_buyButton");
  EXPECT_EQ(Opened(), (std::pair<int64_t, std::string>(2, "off_50")))
      << "for half of it, or not at all: the event has ended since";
}

TEST_F(BattleIncubatorsTest, ANewOneIsMarkedUntilThePlayerHasSeenIt) {
  const auto won = New<BattleIncubator>();
  won->IncubatorId = 3;
  won->RewardId = "incubator_clutch";
  won->IncubatingTime = Orvex::SECONDS_PER_HOUR;
  won->SetState(State::New);
  PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList.push_back(won);
  EventDelegate::FireIncubatorsUpdatedEvent();
  const auto isRead = [this] {
    return std::ranges::any_of(_session.Server->Sent, [](const auto& sent) {
      const auto request = sent.template As<ReadBattleIncubator_Request>();
      return request && request->IncubatorId == 3;
    });
  };
  _world.Step(10, 0.1f);
  EXPECT_FALSE(isRead());
  _world.Step(30, 0.1f);
  EXPECT_TRUE(isRead());
}

TEST_F(BattleIncubatorsTest, ThePointsOfABattleFillTheOneOfTheDay) {
  const auto incubator = New<DailyBattleIncubator>();
  incubator->SetState(DailyBattleIncubator::State::PointCollect);
  incubator->CurrentPoints = DailyBattleIncubator::RequiredPoints();
  PlayerSave::Instance().Get<DailyBattleIncubatorSave>().DailyBattleIncubatorList = {incubator};
  Navigation_Persistent_Datas::Instance().VictoryPoints = 2;
  using Daily = DailyBattleIncubatorController;
  Daily& daily = Engine::Instantiate(Engine::Template<Daily>(), _row->Owner().Parent());
  PlaceFromTop(daily, 44, 800, {Daily::WIDTH, Daily::HEIGHT});
  const auto say = [&daily](std::string_view part) {
    return daily.Owner().FindChild(part)->Get<Engine::Text>()->GetText();
  };
  _world.Step();
  EXPECT_NE(say("_vipBanner"), "") << "he is no member";
  EXPECT_EQ(say("_progressText"), "8/10");
  _world.Step(20, 0.1f);
  EXPECT_EQ(say("_progressText"), "10/10");
  EnglishPictures::Save(_world, "DailyIncubatorFull");
  Engine::Tap(*daily.Owner().Get<Engine::Button>());
  EXPECT_TRUE(_session.Server->Sent.back().As<OpenDailyBattleIncubator_Request>());

  const auto opened = New<OpenDailyBattleIncubator_Response>();
  opened->Ok = true;
  opened->Result = CommandResults::OK;
  opened->DailyIncubatorList = {New<DailyBattleIncubator>()};
  opened->DailyIncubatorList[0]->SetState(DailyBattleIncubator::State::Cooldown);
  opened->DailyIncubatorList[0]->EarnedTime = NetworkTimer::GetServerTime();
  _session.Server->Answer(opened);
  _world.Step(5, 0.1f);
  EnglishPictures::Save(_world, "DailyIncubatorOpened");
  EXPECT_TRUE(say("_cooldownTimer").starts_with("The next one comes in 23h"));
  EXPECT_FALSE(daily.Owner().Get<Engine::Button>()->IsInteractable());
}

TEST_F(BattleIncubatorsTest, PointsThatAreStillOnTheirWayAreThereWhenThePlayerComesBackToThePage) {
  const auto incubator = New<DailyBattleIncubator>();
  incubator->SetState(DailyBattleIncubator::State::PointCollect);
  incubator->CurrentPoints = 5;
  PlayerSave::Instance().Get<DailyBattleIncubatorSave>().DailyBattleIncubatorList = {incubator};
  Navigation_Persistent_Datas::Instance().VictoryPoints = 3;
  auto& daily =
      Engine::Instantiate(Engine::Template<DailyBattleIncubatorController>(), _row->Owner().Parent());
  const auto progress = daily.Owner().FindChild("_progressText")->Get<Engine::Text>();
  // The menu opens on its first page, whichever the player comes to.
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, false, "");
  _world.Step(5, 0.1f);
  EXPECT_EQ(progress->GetText(), "3/10");
  daily.Owner().SetActive(false);
  EventDelegate::OnSceneSelected(MainMenuScene::Roster, true, "");
  _world.Step();
  daily.Owner().SetActive(true);
  _world.Step();
  EXPECT_EQ(progress->GetText(), "5/10");
}

TEST_F(BattleIncubatorsTest, LowerPricesAreNewsUntilThePlayerHasBeenOnThePageOfBattles) {
  _world.AddObject("News").Add<IncubatorDiscountNews>();
  const auto isNews = [] {
    return CallToActionHelper::HasUnreadOfLevel(CallToActionId::Battle, CallToAction::LevelType::Special);
  };
  const auto lower = [this](const char* id) {
    const auto event = _events.Add<PvPIncubatorCostReductionEvent>(id, {.Begin = -1, .End = 5});
    event->PvPIncubatorCostReduction = New<PvPIncubatorCostReductionObject>();
    event->PvPIncubatorCostReduction->CurrencyCostReductionPercent = 20;
    _events.Fetch();
    _world.Step();
  };
  EventDelegate::OnSceneSelected(MainMenuScene::Battle, true, "");
  lower("first");
  EXPECT_TRUE(isNews()) << "there was nothing to see before";
  EventDelegate::OnSceneSelected(MainMenuScene::Battle, true, "");
  EXPECT_FALSE(isNews());
  lower("second");
  EXPECT_FALSE(isNews());
}

}  // namespace
}  // namespace Zal
