#include <gtest/gtest.h>

#include "analytics/hub/analytics_manager.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "analytics/service/player_state.h"
#include "analytics/service/treatments.h"
#include "engine/scene/world.h"
#include "events/store_events.h"
#include "sdk/analytics/records/item_events.h"
#include "sdk/common/common_service.h"
#include "store/purchases/platform_store.h"

namespace Zal {
namespace {

using namespace Kestova::Analytics;
using TheKit = Kestova::Analytics::AnalyticsService;
using Names = std::vector<std::string>;

class ServiceTest : public testing::Test {
  Names _sent;
  std::vector<Bytes> _bytes;

 protected:
  ServiceTest() {
    Kestova::EngineCommonService::Init({.ApplicationVersion = "1.0"});
    TheKit::Init({.Game = {"fenrix", Market::Google}, .CollectorEndpointUri = "http://127.0.0.1:9"},
                 {.GameBalances = [] { return GameBalances{.BalanceUUID = Uuid::New()}; }});
    TheKit::Service().EventSent.Add([this](const std::string& subject, const Bytes& bytes, int32_t) {
      _sent.push_back(subject.substr(15, subject.size() - 21));
      _bytes.push_back(bytes);
    });
    _service = Engine::New<AV2AnalyticsService>();
  }
  Names Sent() { return std::exchange(_sent, {}); }
  // An event begins with its identifier.
  bool DoesLatestReferTo(size_t former) const {
    const Bytes &latest = _bytes.back(), &other = _bytes[_bytes.size() - 1 - former];
    return std::search(latest.begin() + 16, latest.end(), other.begin(), other.begin() + 16) != latest.end();
  }
  void TellAnswer(const std::function<void()>& tell) {
    AnalyticsManager::Instance().TrackDataEventsStart.Raise();
    tell();
    AnalyticsManager::Instance().TrackDataEventsEnd.Raise();
  }
  void TellGoods() {
    TellAnswer([this] { _service->Queue(ItemAction{.Action = Action::BuyWithIAP}, {}); });
  }

  Engine::World _world;  // its end is reported, too
  Engine::Ptr<AV2AnalyticsService> _service;
};

TEST_F(ServiceTest, WhatAnAnswerBringsIsToldTogether) {
  TellAnswer([this] {
    _service->Queue(UpiManage{}, {});
    for (const Action action : {Action::Bonus, Action::BuyWithGameCurrency, Action::Bonus})
      _service->Queue(ItemAction{.Action = action, .ItemDeltas = std::vector<BalanceChange>(1)}, {});
    EXPECT_EQ(Sent(), Names());
  });
  EXPECT_EQ(Sent(), (Names{"ItemAction", "ItemAction", "UpiManage"}));
  EXPECT_TRUE(DoesLatestReferTo(2)) << "to the first change";
}

TEST_F(ServiceTest, APaymentComesBeforeItsGoods) {
  TellGoods();
  ChangesOfAnswer::Present().All["gems"] = 50;
  EXPECT_EQ(Sent(), Names()) << "they wait for it";
  _service->Queue(Kestova::Analytics::Transaction{}, {});
  EXPECT_EQ(ChangesOfAnswer::Present().Of("gems"), 50) << "his balances count them already";
  EventDelegate::FireInAppPurchaseDoneEvent(nullptr, nullptr);
  EXPECT_EQ(Sent(), (Names{"Transaction", "ItemAction"}));
  EXPECT_TRUE(DoesLatestReferTo(1));
  EXPECT_EQ(ChangesOfAnswer::Present().Of("gems"), 0);
}

TEST_F(ServiceTest, GoodsWithoutAPaymentAreToldBeforeTheNextAnswer) {
  TellGoods();
  TellAnswer([this] { EXPECT_EQ(Sent(), Names{"ItemAction"}); });
}

TEST(ReportsTest, TheGameServersNameTellsTheEnvironment) {
  EXPECT_EQ(EnvironmentOf("game-fenrix-live-3.example.com", "Dev"), "live");
  for (const char* const name : {"", "localhost", "10.0.0.7", "game-fenrix"})
    EXPECT_EQ(EnvironmentOf(name, "Dev"), "Dev") << name;
}

TEST(ExperimentsTest, GroupsHaveNamesInSmallLetters) {
  using OrvexNet::GameServerMap;
  const auto group = [](const char* name, int32_t version) {
    return Engine::New<GameServerMap>(GameServerMap{{"s", name}, {"v", version}});
  };
  const GameServerMap told{
      {"Exp_Map", group("B", 2)}, {"exp_map", group("A", 1)}, {"Unsettled", OrvexNet::SessionValue()}};
  const std::map<std::string, std::optional<std::string>> treatments{{"exp_map", "b_v2"},
                                                                     {"unsettled", "_v"}};
  EXPECT_EQ(TreatmentsOf(told), treatments) << "of two names that differ only in case, the first counts";
}

}  // namespace
}  // namespace Zal
