#include <filesystem>

#include "analytics/hub/analytics_utilities.h"
#include "base/json/json_value.h"
#include "commands/framework/ask.h"
#include "commands/roster/grow_creature.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/core/contains.h"
#include "engine/device/attribution.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "events/drone_events.h"
#include "events/match_events.h"
#include "events/session_events.h"
#include "map/drone/drone_records.h"
#include "net/auth/login_requests.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/popup_legal.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "tests/journeys/fixtures/battle_fixture.h"

namespace Zal {
namespace {

// The latest event of a kind that says something.
const Orvex::JsonValue* Find(const std::vector<Orvex::JsonValue>& events, std::string_view kind,
                             std::string_view text) {
  const Orvex::JsonValue* found = nullptr;
  for (const Orvex::JsonValue& event : events)
    if (event.Find("event")->ToText() == kind && Engine::Contains(event.ToJson(), text)) found = &event;
  return found;
}

class AnalyticsJourney : public BattleFixture {
 protected:
  // What the collector has, in its order.
  std::vector<Orvex::JsonValue> Collected() const {
    std::vector<Orvex::JsonValue> events;
    const Engine::Folder folder(_device + "/persistent/backend/events");
    for (const std::string& file : folder.List()) {
      // The collector may be writing the last line.
      std::vector<std::string> lines = Orvex::Split(folder.Read(file), '\n');
      if (!lines.empty()) lines.pop_back();
      for (const std::string& line : lines) events.push_back(Orvex::JsonValue::Parse(line));
    }
    return events;
  }
  // "SESSION EVENT" each.
  std::vector<std::string> Events() const {
    std::vector<std::string> events;
    for (const Orvex::JsonValue& event : Collected())
      events.push_back(event.Find("sessionUUID")->ToText() + " " + event.Find("event")->ToText());
    return events;
  }
  int CountOf(const std::string& event) const {
    return int(
        std::ranges::count_if(Events(), [&](const std::string& one) { return one.ends_with(" " + event); }));
  }
};

TEST_F(AnalyticsJourney, EventsWaitForTheCollectorBeyondTheEndOfTheGame) {
  StartGame(Player::IsAbsent);
  Backend().Change([](Backend::Settings& backend) { backend.CollectorStatus = 503; });
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(Events().empty());

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] { return CountOf("AppForegroundedAndInit") == 2; }));
  EXPECT_EQ(CountOf("AppInit"), 4) << "the loading's beginning and end, in both runs";
  EXPECT_EQ(CountOf("AppBackgrounded"), 1);
  const std::string data = std::to_string(LoginManager::Instance().LoadedDataVersion());
  EXPECT_TRUE(Find(Collected(), "AppForegroundedAndInit", data)) << "by which data he plays";
}

TEST_F(AnalyticsJourney, ASessionGoesOnWhenTheGameIsLoadedAnew) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntil([this] { return CountOf("AppForegroundedAndInit") == 1; }));
  EventDelegate::FireReloadingGame();
  ASSERT_TRUE(RunUntil([this] { return CountOf("AppForegroundedAndInit") == 2; }));
  for (const Orvex::JsonValue& event : Collected())
    EXPECT_EQ(event.Find("sessionUUID")->ToText(), Collected().front().Find("sessionUUID")->ToText());
}

TEST_F(AnalyticsJourney, NothingIsToldOfWhoHasntAgreedToTheTerms) {
  StartGame();
  SeePopup(PopupLegal::POPUP_ID);
  _world->Step(100, 0.1f);
  EXPECT_TRUE(Events().empty());
  TapOnPopup("_proceedButton");
  EXPECT_TRUE(RunUntil([this] { return CountOf("AppInit") > 0; }));
}

TEST_F(AnalyticsJourney, TheStatusServiceSwitchesThemOff) {
  StartGame(Player::IsAbsent);
  Backend().Change([](Backend::Settings& backend) { backend.DisabledServices = {"KESTOVAAV2"}; });
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(100, 0.1f);
  EXPECT_TRUE(Events().empty());
}

TEST_F(AnalyticsJourney, WhoIsAChildOrRefusesToShareIsNotFollowed) {
  constexpr const char* FOLLOWED_BY = "known-to-advertisers";
  struct Player {
    const char* Device;
    int32_t Age;
    bool Shares;
  };
  for (const Player& player :
       {Player{"/child", 9, false}, Player{"/refuses", 35, false}, Player{"/shares", 35, true}}) {
    SCOPED_TRACE(player.Device);
    _device = _home.Path() + player.Device;
    const auto start = [&] {
      StartGame(GameFixture::Player::IsAbsent);
      Backend().Change([](Backend::Settings& backend) { backend.Country = "US"; });
      _world->Get<Engine::Device>().Identity.AdvertisingId = FOLLOWED_BY;
      _world->Get<Engine::Preferences>().SetInteger("tamrik2_agegate_age", player.Age);
      return RunUntilState(GameState::MainMenu);
    };
    const auto isFollowed = [&] {
      return std::ranges::any_of(Collected(), [&](const Orvex::JsonValue& event) {
        return Engine::Contains(event.ToJson(), FOLLOWED_BY);
      });
    };
    const auto expectMasks = [&] {
      for (const Orvex::JsonValue& event : Collected())
        EXPECT_EQ(*event.Find("isAddressMasked")->As<bool>(), player.Age < 13) << event.ToJson();
    };
    ASSERT_TRUE(start());
    OrvexNet::LoginRequest<OrvexNet::VisitorIdentity> login;
    OrvexNetWrapper::GetService<OrvexNet::LoginRequestHelper>()->Fill(login);
    EXPECT_EQ(login.AndroidAdvertisingId, player.Age < 13 ? "" : FOLLOWED_BY);
    if (!player.Shares) LegislationUtil::SetCCPAStatusSellInfo(false);
    const char* const choice = player.Shares ? "OptIn" : "OptOut";
    ASSERT_TRUE(RunUntil([&] { return Find(Collected(), "Compliance", choice) != nullptr; }));
    EXPECT_EQ(isFollowed(), player.Age > 13) << "from the first event on, until he refuses";
    expectMasks();
    const auto& attribution = _world->Get<Engine::Attribution>();
    ASSERT_TRUE(RunUntil([&] { return attribution.HasStarted() || player.Age < 13; }));
    EXPECT_EQ(attribution.HasStarted(), player.Age > 13);
    EXPECT_EQ(attribution.IsSharing(), player.Shares);
    if (player.Age < 13 || player.Shares) continue;

    _world.reset();
    std::filesystem::remove_all(_device + "/persistent/backend/events");
    ASSERT_TRUE(start());
    ASSERT_TRUE(RunUntil([&] { return CountOf("AppForegroundedAndInit") > 0; }));
    EXPECT_FALSE(isFollowed());
  }
}

TEST_F(AnalyticsJourney, WhatEuropeansConsentToIsTold) {
  const auto begin = [this](const std::string& device, int32_t age, std::vector<std::string> disabled) {
    _device = _home.Path() + device;
    StartGame(Player::IsAbsent);
    Backend().Change([&disabled](Backend::Settings& backend) {
      backend.Country = "DE";
      backend.DisabledServices = disabled;
    });
    _world->Get<Engine::Preferences>().SetInteger("tamrik2_agegate_age", age);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  };
  const auto isTold = [this] { return CountOf("ConsentManagement") == 1; };
  begin("/teen", 16, {});
  EXPECT_TRUE(RunUntil(isTold)) << "he needn't say no";
  begin("/adult", 35, {});
  EXPECT_FALSE(isTold());
  LegislationUtil::DenyAllConsent();
  EXPECT_TRUE(RunUntil(isTold));
  begin("/unasked", 35, {"Usercentrics"});
  EXPECT_FALSE(LegislationUtil::CanConsent());
  LegislationUtil::DenyAllConsent();
  EXPECT_FALSE(_world->Get<Engine::Preferences>().Has(LegislationUtil::ANALYTICS_CONSENT));
}

TEST_F(AnalyticsJourney, AnEvolutionAndAPurchaseAreToldWithWhatTheyChange) {
  constexpr const char* UNMET = "verdantusk";
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12, .Fortune = Backend::Fortune::Rich});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::STORE_INDEX));
  EvolveCreature_Request evolution;
  evolution.CreatureUID = "mossback";
  evolution.NumberOfEvolution = 1;
  const auto evolving = Ask(evolution);
  ASSERT_TRUE(RunUntil([&] { return evolving.IsDone(); }));
  ASSERT_TRUE(HasSucceeded(evolving.Result()));
  // The tutorial gives players creatures that they have never met.
  ASSERT_FALSE(PlayerSave::Instance().GetCreature(UNMET));
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::Unlock, {{"creature_id", std::string(UNMET)}});
  const std::vector<std::any> recycled = {EventDelegate::Properties{{"cid", std::string("mossback")}}};
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::Recycle,
                               {{"creatures", recycled}, {"dna_quantities", std::vector<int64_t>{87'654}}});
  ASSERT_TRUE(RunUntil([] { return InAppPurchaseController::Instance().CanMakePurchases(); }));
  const int64_t gems =
      ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Hardcash));
  Buy(StoreItemObject::Find("store_gems_pouch")).Forget();
  ASSERT_TRUE(RunUntil([this] { return CountOf("Transaction") > 0; }));
  StartGame(Player::IsAbsent);  // what waits is sent at the end, or at the next start
  const char* const GEMS = "\"credits\":250,";
  ASSERT_TRUE(RunUntil([&] { return Find(Collected(), "ItemAction", GEMS) != nullptr; }));

  const auto events = Collected();
  EXPECT_TRUE(Find(events, "UpiManage", "\"balance\":87654")) << "the DNA before it was recycled";
  const Orvex::JsonValue* const evolved = Find(events, "UpiManage", "character_sheet_evolve");
  const Orvex::JsonValue* const cost = Find(events, "ItemAction", "character_sheet_evolve");
  ASSERT_TRUE(evolved && cost);
  EXPECT_EQ(evolved->Find("itemActionUUID")->ToText(), cost->Find("eventUUID")->ToText());
  EXPECT_EQ(cost->Find("action")->ToText(), "BuyWithGameCurrency");

  EXPECT_TRUE(Find(events, "UpiManage", UNMET));

  const Orvex::JsonValue* const payment = Find(events, "Transaction", "gems");
  const Orvex::JsonValue* const goods = Find(events, "ItemAction", GEMS);
  ASSERT_TRUE(payment);
  EXPECT_LT(payment, goods) << "the goods come after the payment";
  EXPECT_EQ(goods->Find("transactionUUID")->ToText(), payment->Find("eventUUID")->ToText());
  EXPECT_EQ(goods->Find("productBundleId")->ToText(), payment->Find("productBundleId")->ToText());
  for (const char* const balance : {"\"finalBalance\":", "\"balance\":"})
    EXPECT_THAT(goods->ToJson(), testing::HasSubstr(balance + std::to_string(gems + 250)));
}

// What a player does in his first days: he fights, hunts and buys.
TEST_F(AnalyticsJourney, ASessionIsToldInItsOrder) {
  BeginBattle(GameMode::Brawl, 4);
  bool isOver = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::BattleEndTracking, [&isOver](const auto&) { isOver = true; });
  ASSERT_TRUE(PlayUntil([&] {
    PlayOn();
    return isOver;
  }));
  const auto start = New<DroneStartEventParameters>();
  const auto end = New<DroneEndEventParameters>();
  start->DroneId = end->DroneId = "a hunt";
  end->DnaCollected = 12;
  end->StartDartCount = 10;
  end->DartUsedCount = 4;
  end->EndDartCount = 6;
  EventDelegate::FireDroneStartEvent(start);
  EventDelegate::FireDroneEndEvent(end);
  ASSERT_TRUE(RunUntil([] { return InAppPurchaseController::Instance().CanMakePurchases(); }));
  Buy(StoreItemObject::Find("store_gems_pouch")).Forget();
  ASSERT_TRUE(RunUntil([this] { return CountOf("Transaction") > 0; }));
  _world->SetPaused(true);  // he turns to something else

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntil([&] { return Find(Collected(), "ItemAction", "\"credits\":250,") != nullptr; }));
  const auto events = Collected();
  const Orvex::JsonValue* latest = events.data();
  for (const char* const kind :
       {"AppForegroundedAndInit", "UpiPvpPlayer", "RoundStart", "RoundEnd", "Transaction"}) {
    const auto next =
        std::find_if(latest, events.data() + events.size(),
                     [kind](const Orvex::JsonValue& event) { return event.Find("event")->ToText() == kind; });
    ASSERT_NE(next, events.data() + events.size()) << kind << " comes too early, or never";
    EXPECT_EQ(next->Find("sessionUUID")->ToText(), events.front().Find("sessionUUID")->ToText());
    latest = next;
  }
  const Orvex::JsonValue& battle = *Find(events, "UpiPvpPlayer", "");
  EXPECT_FALSE(battle.Find("usedUniquePlayerItems")->As<Orvex::JsonValue::Array>()->empty());
  EXPECT_FALSE(battle.Find("usedNpcs")->As<Orvex::JsonValue::Array>()->empty());
  EXPECT_NE(battle.Find("outcome")->ToText(), "");
  EXPECT_NE(battle.Find("UpiPvpMatchUUID")->ToText(), "");
  const Orvex::JsonValue& round = *Find(events, "RoundEnd", "");
  EXPECT_EQ(round.Find("roundUUID")->ToText(), Find(events, "RoundStart", "")->Find("roundUUID")->ToText());
  EXPECT_EQ(round.Find("resultType")->ToText(), "Win");
  const Orvex::JsonValue* const smoothness = Find(events, "GameCustom", "\"section\":\"Battle\"");
  ASSERT_TRUE(smoothness);
  const std::string told = smoothness->ToJson();
  for (const char* const figure : {"avgFPS", "minSysMemory", "maxDrawCalls", "sectionDuration"})
    EXPECT_THAT(told, testing::HasSubstr(figure)) << figure;
}

}  // namespace
}  // namespace Zal
