#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "commands/rewards/single_rewards.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "data/records/store/product_object.h"
#include "data/records/store/store_item_object.h"
#include "events/mission_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/pass_progress_tip.h"
#include "features/battle_pass/popup_battle_pass.h"
#include "features/battle_pass/popup_pass_steps.h"
#include "features/battle_pass/popup_pass_tracks.h"
#include "features/live_events/fake_live_events.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/notifications/reminders.h"
#include "features/unlocks/unlock_manager.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/purchase.h"
#include "ui/popups/announcements/popup_start_end_feature.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using testing::ElementsAre;

class BattlePassTest : public GamePopupFixture {
 protected:
  BattlePassTest() {
    _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
    _world.AddObject("Content network").Add<CdnAssetDownloader>();
    UnlockManager::Instance();
    PlayerSave::Instance().AddUnlockFeature("BattlePass", 1);
  }
  // Twenty days, and two more to collect what was reached.
  Ptr<BattlePassEvent> AddSeason(double daysAgo) {
    const auto season = _events.Add<BattlePassEvent>("season", {-24 * daysAgo, 24 * (22 - daysAgo)});
    season->SeasonNameLoc = "IDS_PASS_SEASON_MOSS";
    season->PassDescriptionLoc = "IDS_PASS_SEASON_DESC";
    season->ThemeImageCDNPath = "season.png";
    season->BattlePassProduct = season->DiscountGrandPremiumProduct = season->GrandPremiumPassProduct =
        New<StoreItemObject>();
    season->EndPeriod = 480;
    season->StepList = New<StepListObject>();
    for (const char* reward : {"pass_few_coins", "pass_few_gems", "incubator_nest"}) {
      const auto step = season->StepList->Steps.emplace_back(New<StepObject>());
      for (const bool isPaid : {false, true}) {
        const auto given = step->Rewards.emplace_back(New<RewardStepObject>());
        given->StepRewardType = StepRewardType::Reward;
        given->HighValue = isPaid;
        given->RewardProduct = New<RewardProductObject>();
        given->RewardProduct->RewardData.Guid = reward;
      }
    }
    _events.Fetch();
    return season;
  }

  std::string Toasts() {
    std::string texts;
    for (const auto& text : _world.Find<ToasterNotificationCenter>()->Owner().GetAllBelow<Engine::Text>())
      texts += text->GetText() + "\n";
    return texts;
  }

  FakeLiveEvents _events{_world};
  const Ptr<FakeGameServer> _server = New<FakeGameServer>();
  const DefinedCommandManager _commands{{.GameServer = _server}, _world.Get<DefinedCommands>()};
};

TEST_F(BattlePassTest, ShowsHowFarThePlayerIsAndWhatHeCanCollect) {
  using State = CollectableReward::RewardState;
  AddSeason(1);
  BattlePassSave save;
  save.CurrentStepIndex = save.LastStepSeen = 2;
  save.Experience = 40;
  save.HasSeenIntroPopup = true;
  save.SetCollected(0, PassTrack::Free);
  PlayerSave::Instance().Set(save);
  BattlePassManager::OpenPass();
  SeePopup();
  EXPECT_EQ(TextOf("_progressText"), "40/100 points to step 3");
  const auto states = [this] {
    std::vector<State> all;
    for (const auto& reward : _world.FindAll<CollectableReward>()) all.push_back(reward->GetState());
    return all;
  };
  EXPECT_THAT(states(), ElementsAre(State::Collected, State::Locked, State::ReadyToCollect, State::Locked,
                                    State::Available, State::Locked));
  _world.Step(4, 0.1f);  // a popup takes no taps before he can have seen it
  Engine::Tap(Engine::RectOf(*_world.FindAll<CollectableReward>().at(4)).WorldRectangle().Centre());
  _world.Step(3, 0.1f);
  EXPECT_THAT(Toasts(), testing::HasSubstr("Reach this step first"));

  const auto told = New<GetBattlePassSave_Response>();
  told->Ok = true;
  told->Result = CommandResults::OK;
  for (const bool hasSave : {true, false}) {  // an answer without a save changes nothing
    Ask(GetBattlePassSave_Request()).Forget();
    save.CurrentStepIndex = 3;
    save.PlayerOwnsPass = true;
    told->Save = hasSave ? std::optional(save) : std::nullopt;
    _server->Answer(told);
    _world.Step(3, 0.1f);
    EXPECT_THAT(states(), ElementsAre(State::Collected, State::ReadyToCollect, State::ReadyToCollect,
                                      State::ReadyToCollect, State::ReadyToCollect, State::ReadyToCollect));
  }
  EXPECT_EQ(TextOf("_progressText"), "You have reached every step!");
  _events.Pass(24 * 22);
  _world.Step();
  EXPECT_FALSE(_popups.IsPopupOpen()) << "the season has ended";
}

TEST_F(BattlePassTest, ThePageOpensWhereThePlayerCanCollect) {
  auto& steps = AddSeason(1)->StepList->Steps;
  while (steps.size() < 20) steps.push_back(steps.front());
  BattlePassSave& save = BattlePassManager::Save();
  save.CurrentStepIndex = save.LastStepSeen = 12;
  save.HasSeenIntroPopup = true;
  for (int32_t step = 0; step < 11; step++) save.SetCollected(step, PassTrack::Free);
  BattlePassManager::OpenPass();
  SeePopup();
  _world.Step(20, 0.1f);
  const auto rewards = _world.FindAll<CollectableReward>();
  const auto ready = std::ranges::find_if(rewards, [](const auto& reward) { return reward->CanCollect(); });
  ASSERT_NE(ready, rewards.end());
  const auto button = Orvex::FindObject((*ready)->Owner(), "_collectButton")->Get<Engine::Button>();
  EXPECT_EQ(Engine::WhatBlocksTap(*button), "");
}

TEST_F(BattlePassTest, ThePlayerIsRemindedOfTheEndWhileItIsAhead) {
  AddSeason(15);
  const auto hoursUntil = [this](NotificationId id) {
    const auto& all = _world.Get<Reminders>().All;
    return (std::ranges::find(all, id, &Reminder::Id)->SecondsLeft().value_or(0) + 60) /
           Orvex::SECONDS_PER_HOUR;
  };
  EXPECT_EQ(hoursUntil(NotificationId::BattlePass7Days), 0);
  EXPECT_EQ(hoursUntil(NotificationId::BattlePass3Days), 2 * 24);
  EXPECT_EQ(hoursUntil(NotificationId::BattlePassGrace), 5 * 24);
}

TEST_F(BattlePassTest, WhatIsLeftOfASeasonIsShownAsSoonAsItHasEnded) {
  AddSeason(21);
  _world.AddObject("Pass").Add<BattlePassManager>();
  _events.Pass(25);
  const auto begun = New<SetupBattlePass_Response>();
  begun->Ok = true;
  begun->Result = CommandResults::OK;
  _server->Answer(begun);
  _world.Step(70, 0.02f);  // he sees where he is first
  const auto left = New<GetMissedReward_Response>();
  left->Ok = true;
  left->Result = CommandResults::OK;
  left->Missed = New<MissedRewards>();
  left->Missed->Resources["pass"].List = {{.ResourceType = 1, .ResourceAmount = 20}};
  ASSERT_TRUE(_server->Sent.back().As<GetMissedReward_Request>());
  _server->Answer(left);
  _world.Step();
  EXPECT_TRUE(_popups.IsPopupOpen(PopupMissedRewards::POPUP_ID));
}

TEST_F(BattlePassTest, RewardsWithPointsTellOnceHowFarTheyBringThePlayer) {
  AddSeason(1);
  _world.AddObject("Pass").Add<BattlePassManager>();
  _world.Step();
  for (int i = 0; i < 2; i++) EventDelegate::FireBattlePassXpClaimedFromMission(New<RewardBattlePassXp>());
  const auto told = New<GetBattlePassSave_Response>();
  told->Ok = true;
  told->Result = CommandResults::OK;
  told->Save.emplace().Experience = 70;
  // The second reward has it ask once more.
  for (int i = 0; i < 2; i++) _server->Answer(told), _world.Step(2);
  const auto text = [this] {
    return Orvex::FindObject(_world.Find<PassProgressTip>()->Owner(), "_progressText")
        ->Get<Engine::Text>()
        ->GetText();
  };
  ASSERT_TRUE(_world.Find<PassProgressTip>());
  EXPECT_EQ(text(), "0/100 points to step 1") << "before they have flown to the bar";
  _world.Step(30, 0.1f);
  EXPECT_EQ(text(), "70/100 points to step 1");
  EXPECT_EQ(_world.FindAll<PassProgressTip>().size(), 1u);
  _world.Step(20, 0.1f);
  EXPECT_FALSE(_world.Find<PassProgressTip>()) << "it goes by itself";
}

TEST_F(BattlePassTest, OthersHearWhichPassWasBoughtAndWhetherThatWorked) {
  const auto season = AddSeason(1);
  for (const auto& [product, id] : {std::pair(&season->BattlePassProduct, "premium"),
                                    std::pair(&season->GrandPremiumPassProduct, "grand"),
                                    std::pair(&season->DiscountGrandPremiumProduct, "upgrade")}) {
    *product = New<StoreItemObject>();
    (*product)->ItemId = id;
  }
  _world.AddObject("Pass").Add<BattlePassManager>();
  _world.Step();
  std::string heard;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::BuyBattlePassEvent,
                [&heard](bool isBought) { heard += isBought ? "P" : "p"; });
  listeners.Add(EventDelegate::BuyBattleGrandPremiumPassEvent,
                [&heard](bool isBought) { heard += isBought ? "G" : "g"; });
  for (const char* const item : {"premium", "grand", "upgrade", "coins"})
    TellPurchaseDone(item, ErrorStore::None);
  TellPurchaseDone("premium", ErrorStore::Failed);
  EXPECT_EQ(heard, "PGGp");
}

TEST_F(BattlePassTest, WhoHasTooFewGemsReadsHowManyHeLacks) {
  AddSeason(1);
  PopupPassSteps::Open();
  Tap("_plusButton");
  EXPECT_EQ(TextOf("_description"), "From step 0 to step 2");
  const size_t before = _server->Sent.size();
  _world.AddObject("Store").Add<StoreManager>();
  Engine::Tap(*_world.Find<PriceButton>()->Button);
  _world.Step();
  EXPECT_EQ(_server->Sent.size(), before);
  EXPECT_THAT(TextOf("_title"), testing::HasSubstr("300"));
}

TEST_F(BattlePassTest, NoButtonMovesUnderTheFingerThatBuysMoreSteps) {
  AddSeason(1);
  BattlePassManager::Save().PlayerOwnsPass = true;
  PopupPassSteps::Open();
  const auto heightOfButton = [this] {
    _world.Step(10, 0.05f);
    return Engine::RectOf(*_world.Find<PriceButton>()).WorldRectangle().Centre().Y;
  };
  const float before = heightOfButton();
  for (int more = 0; more < 2; more++) Tap("_plusButton");
  EXPECT_EQ(TextOf("_description"), "From step 0 to step 3");
  EXPECT_FLOAT_EQ(heightOfButton(), before);
  SeePopup();
}

TEST_F(BattlePassTest, TheGracePeriodOnlySellsPassesToWhoHasReachedAStep) {
  const auto season = AddSeason(21);
  EXPECT_FALSE(BattlePassManager::Season());
  BattlePassManager::Save().CurrentStepIndex = 2;
  BattlePassManager::TellOfSeason();
  SeePopup();
  _popups.CloseAllPopup();
  _world.Step();
  BattlePassManager::OpenPass();
  SeePopup();
  const std::pair<const char*, bool> BUTTONS[] = {
      {"_unlockButton", false}, {"_premiumButton", true}, {"_vipButton", false}};
  for (const auto& [button, isThere] : BUTTONS)
    EXPECT_EQ(Orvex::FindObject(*_popups.GetLastPopupOpened(), button)->IsActive(), isThere) << button;
  _popups.CloseAllPopup();
  _world.Step();
  PopupPassSteps::Open();
  _world.Step(2);
  EXPECT_FALSE(_popups.IsPopupOpen());
  season->BattlePassProduct->ItemCost = StoreItemObject::Find("store_coins_pouch")->ItemCost;
  PopupPassTracks::Open();
  _world.Step(2);
  EXPECT_TRUE(_popups.IsPopupOpen()) << "what he has reached has a second reward";
  SeePopup();
  EXPECT_EQ(_popups.GetLastPopupOpened()->GetAllBelow<RewardCell>().size(), 2u);
  for (const auto& [button, isThere] : {std::pair("_buyPremiumButton", true), {"_buyGrandButton", false}})
    EXPECT_EQ(Orvex::FindObject(*_popups.GetLastPopupOpened(), button)->IsActive(), isThere) << button;
  _popups.CloseAllPopup();
  _world.Step();
  for (const Ptr<StepObject>& step : season->GetSteps()) step->Rewards.at(1)->HighValue = false;
  PopupPassTracks::Open();
  SeePopup();
  EXPECT_FALSE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_rewards")->IsActive())
      << "he has reached nothing that is worth a picture";
  _popups.CloseAllPopup();
  _world.Step();
  BattlePassManager::Save().PlayerOwnsPass = true;
  PopupPassTracks::Open();
  _world.Step(2);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "the grand pass has no other rewards";
}

TEST_F(BattlePassTest, PointsComeWithThePassWhileTheyLeadToAnotherStep) {
  AddSeason(1)->GrandPremiumPassProduct->ItemCost = StoreItemObject::Find("store_coins_pouch")->ItemCost;
  for (const int32_t reached : {2, 3}) {
    BattlePassManager::Save().CurrentStepIndex = reached;
    PopupPassTracks::Open();
    SeePopup();
    EXPECT_EQ(TextOf("_grandName").ends_with("points at once"), reached == 2);
    _popups.CloseAllPopup();
    _world.Step();
  }
}

TEST_F(BattlePassTest, TellsOnceThatTheSeasonBeginsEndsSoonAndIsOver) {
  AddSeason(0);
  BattlePassManager::Save().Experience = 10;
  const struct {
    double Days;  // since the last one
    const char* Title;
  } NEWS[] = {{1, "A new season: “Moss and Embers”"},
              {1, ""},
              {15.5, "“Moss and Embers” ends soon"},
              {1, ""},
              {1.6, "“Moss and Embers” is over"},
              {1, ""},
              {1, ""}};
  for (const auto& [days, title] : NEWS) {
    _events.Pass(24 * days);
    EXPECT_EQ(BattlePassManager::TellOfSeason(), *title != 0) << days;
    if (!*title) continue;
    EXPECT_EQ(TextOf("_title"), title);
    const size_t sent = _server->Sent.size();
    _popups.CloseAllPopup();
    _world.Step();
    ASSERT_GT(_server->Sent.size(), sent) << "the server hears of it when he has read it";
    BattlePassSave& save = BattlePassManager::Save();
    if (dynamic_cast<const SetHasSeenIntroPopup_Request*>(_server->Sent.back().Get()))
      save.HasSeenIntroPopup = true;
    else if (dynamic_cast<const SetHasSeenEndingSoonPopup_Request*>(_server->Sent.back().Get()))
      save.HasSeenEndingSoonPopup = true;
    else
      save.EndPopSeenTimestamp = _server->Latest<SetEndPopupSeenTimestamp_Request>().EndPopupSeenTimestamp;
  }
}

}  // namespace
}  // namespace Zal
