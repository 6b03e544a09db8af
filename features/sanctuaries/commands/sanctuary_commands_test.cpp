#include "commands/framework/fake_game_server.h"
#include "engine/testing/expected_mistake.h"
#include "events/command_events.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/commands/sanctuary_care.h"
#include "features/sanctuaries/commands/sanctuary_interface_manager.h"
#include "features/sanctuaries/commands/sanctuary_storage.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class SanctuaryCommandsTest : public GamePopupFixture {
 protected:
  SanctuaryCommandsTest() {
    TypeAmount food;
    food.ResourceType = FOOD, food.ResourceAmount = 3;
    ResourceManager::Instance().SetCurrencies({food});
  }
  static constexpr int32_t FOOD = static_cast<int32_t>(SorvelResourceType::Caring_Food);

  void Care() {
    using Keys = TakeCareCreatureHelper;
    const auto parameters = New<Parameters>();
    parameters->addParam(Keys::CARE_PARAMETER_LAT, std::string("48.20"));
    parameters->addParam(Keys::CARE_PARAMETER_LNG, std::string("16.30"));
    parameters->addParam(Keys::CARE_PARAMETER_POINT_ID, std::string("1"));
    parameters->addParam(Keys::CARE_PARAMETER_OWNER_ID, int64_t(7));
    parameters->addParam(Keys::CARE_PARAMETER_CREATURE_ID, std::string("mossback"));
    parameters->addParam(Keys::CARE_PARAMETER_RESOURCE_ID, FOOD);
    parameters->addParam(Keys::CARE_PARAMETER_AMOUNT, int64_t(1));
    Keys::GiveCareToCreature(parameters);
  }

  Ptr<FakeGameServer> _server = New<FakeGameServer>();
  Engine::Listeners _listeners;
  SanctuaryInterfaceManager _manager{{.GameServer = _server, .GetServerTime = [] { return int64_t(77); }}};
};

TEST_F(SanctuaryCommandsTest, ARefusedCareDoesntLockTheSanctuary) {
  int failures = 0;
  _listeners.Add(EventDelegate::SanctuaryCareFailedEvent, [&] { failures++; });
  SanctuaryManager& manager = SanctuaryManager::Instance();
  Care();
  EXPECT_EQ(_server->Latest<TakeCareCreature_Request>().Lat, "48.20") << "as the sanctuary has it";
  EXPECT_TRUE(manager.IsRequestingStorage());
  const auto refusal = New<TakeCareCreature_Response>();
  refusal->Ok = true, refusal->Result = CommandResults::FAIL_TO_GIVE_CARE;
  _server->Answer(refusal);
  EXPECT_EQ(failures, 1);
  EXPECT_FALSE(manager.IsRequestingStorage()) << "the next care is possible";
}

TEST_F(SanctuaryCommandsTest, WhatCareBringsIsThereBeforeAnybodyHearsOfIt) {
  int64_t foodThen = -1;
  _listeners.Add(EventDelegate::SanctuaryModification,
                 [&](int64_t, int64_t) { foodThen = ResourceManager::Instance().GetCurrencyAmount(FOOD); });
  const auto result = New<TakeCareCreatureResult_Response>();
  result->CreatureGuid = "mossback", result->Amount = 1;
  _server->Pushed().Raise(result);
  EXPECT_EQ(foodThen, -1) << "without an item it says nothing";
  result->CaringResourceId = FOOD;
  result->ProvidedCaringNeeds.emplace().CreaturesNeeds.resize(1);
  _server->Pushed().Raise(result);
  EXPECT_EQ(foodThen, 2);
  EXPECT_EQ(Status().ProvidedCaringNeeds.CreaturesNeeds.size(), 1u);
}

TEST_F(SanctuaryCommandsTest, OneRequestIsUnderwayAtATime) {
  SanctuaryManager& manager = SanctuaryManager::Instance();
  manager.SanctuaryInVisit = New<SanctuaryObject>("48.20", "16.30");
  int requests = 0;
  _listeners.Add(EventDelegate::ExecuteCommand, [&](const std::string& id, const auto&) {
    requests += id == CommandIds::SANCTUARY_REQUEST_STORAGE;
  });
  const Engine::ExpectedMistake checkedCommands("Nobody owns");
  manager.UpdateSanctuaryInVisit(19);
  EXPECT_EQ(requests, 0);
  manager.UpdateSanctuaryInVisit(2);
  manager.UpdateSanctuaryInVisit(100);
  EXPECT_EQ(requests, 1);
  const auto storage = New<SanctuaryStorageReceived_Response>();
  storage->Result = CommandResults::OK;
  _server->Pushed().Raise(storage);
  manager.UpdateSanctuaryInVisit(21);
  EXPECT_EQ(requests, 2);
}

}  // namespace
}  // namespace Zal
