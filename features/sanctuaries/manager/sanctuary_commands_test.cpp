#include "commands/framework/fake_session.h"
#include "commands/rewards/reward_parameters.h"
#include "commands/sanctuaries/care_messages.h"
#include "commands/sanctuaries/save_messages.h"
#include "commands/sanctuaries/storage_messages.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/line_events.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

class SanctuaryCommandsTest : public GamePopupFixture {
 protected:
  SanctuaryCommandsTest() {
    TypeAmount food;
    food.ResourceType = FOOD;
    food.ResourceAmount = 3;
    ResourceManager::Instance().SetCurrencies({food});
  }
  static constexpr int32_t FOOD = static_cast<int32_t>(SorvelResourceType::Caring_Food);

  static void Care() {
    SanctuaryDinoObject dino;
    dino.CreatureOwnerId = 7;
    dino.CreatureId = "mossback";
    SanctuaryManager::Instance().SanctuaryInVisit = New<SanctuaryObject>("48.20", "16.30");
    SanctuaryManager::Instance().GiveCare(dino, FOOD, 1);
  }

  Engine::Listeners _listeners;
  FakeSession _session{_world};
};

TEST_F(SanctuaryCommandsTest, ARefusedCareDoesntLockTheSanctuary) {
  int failures = 0;
  _listeners.Add(EventDelegate::SanctuaryCareFailedEvent, [&] { failures++; });
  SanctuaryManager& manager = SanctuaryManager::Instance();
  Care();
  EXPECT_EQ(_session.Server->Latest<TakeCareCreature_Request>().Lat, "48.20") << "as the sanctuary has it";
  EXPECT_TRUE(manager.IsRequestingStorage());
  const auto refusal = New<TakeCareCreature_Response>();
  refusal->Ok = true;
  refusal->Result = CommandResults::FAIL_TO_GIVE_CARE;
  _session.Server->Answer(refusal);
  EXPECT_EQ(failures, 1);
  EXPECT_FALSE(manager.IsRequestingStorage()) << "the next care is possible";
}

TEST_F(SanctuaryCommandsTest, WhoEntersOneDoesntWaitUntilAnotherIsTold) {
  SanctuaryManager& manager = SanctuaryManager::Instance();
  manager.RequestSanctuary("48.20", "16.30");
  bool isGranted = false;
  manager.RequestSanctuary("48.30", "16.30", [&isGranted](bool isOk) { isGranted = isOk; });
  EXPECT_EQ(_session.Server->Latest<SanctuaryRequestStorage_Request>().Place.Lat, "48.30");
  const auto answer = New<SanctuaryRequestStorage_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  _session.Server->Answer(answer);
  EXPECT_TRUE(isGranted);
  EventDelegate::FireLineReturned();
  _world.Step(60, 0.1f);
  EXPECT_FALSE(isGranted) << "a server that has begun anew tells nothing, and he may ask once more";
}

TEST_F(SanctuaryCommandsTest, NobodyIsAwayWhenTheServerSaysSo) {
  const auto dino = New<SanctuaryDinoObject>();
  dino->CreatureId = "mossback";
  PlayerSave::Instance().Get<SanctuarySave>().All = {dino};
  SanctuaryManager::Instance().RefreshSanctuarySave();
  const auto answer = New<GetSanctuarySave_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  _session.Server->Answer(answer);
  EXPECT_FALSE(SanctuaryManager::IsCreatureInSanctuary("mossback"));
}

TEST_F(SanctuaryCommandsTest, WhatCareTakesIsGoneBeforeAnybodyHearsOfIt) {
  int64_t foodThen = -1;
  _listeners.Add(EventDelegate::SanctuaryModification,
                 [&](int64_t, int64_t) { foodThen = ResourceManager::Instance().GetCurrencyAmount(FOOD); });
  const auto result = New<TakeCareCreatureResult_Response>();
  result->CreatureGuid = "mossback";
  result->Amount = 1;
  _session.Server->Pushed().Raise(result);
  EXPECT_EQ(foodThen, -1) << "without an item it says nothing";
  result->CaringResourceId = FOOD;
  result->ProvidedCaringNeeds.emplace().CreaturesNeeds.resize(1);
  _session.Server->Pushed().Raise(result);
  EXPECT_EQ(foodThen, 2);
  EXPECT_EQ(Status().ProvidedCaringNeeds.CreaturesNeeds.size(), 1u);
}

TEST_F(SanctuaryCommandsTest, HeReadsThatHeHasNoRoomForWhatCareBrings) {
  const auto dna = DataLink<CreatureStaticData>("mossback").Get()->DnaResource();
  const auto result = New<TakeCareCreatureResult_Response>();
  result->CreatureGuid = "mossback";
  result->CaringResourceId = FOOD;
  result->Amount = 1;
  result->PlayerRewards = {New<OrvexNet::GameServerMap>(
      OrvexNet::GameServerMap{{RewardParameters::REWARD_TYPE, RewardParameters::REWARD_DNA},
                              {RewardParameters::RESOURCE_TYPE, dna->TypeId},
                              {RewardParameters::RESOURCE_AMOUNT, 5}})};
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  const auto care = [&] {
    _session.Server->Pushed().Raise(result);
    _world.Step();
    return _world.FindAll<ToasterNotification>().size();
  };
  EXPECT_EQ(care(), 0u);
  TypeAmount full;
  full.ResourceType = dna->TypeId;
  full.ResourceAmount = dna->GetLimitAmount(false) - 4;
  ResourceManager::Instance().SetCurrencies({full});
  EXPECT_EQ(care(), 1u);
}

TEST_F(SanctuaryCommandsTest, OneRequestIsUnderwayAtATime) {
  SanctuaryManager& manager = SanctuaryManager::Instance();
  manager.SanctuaryInVisit = New<SanctuaryObject>("48.20", "16.30");
  manager.UpdateSanctuaryInVisit(19);
  EXPECT_TRUE(_session.Server->Sent.empty());
  manager.UpdateSanctuaryInVisit(2);
  manager.UpdateSanctuaryInVisit(100);
  EXPECT_EQ(_session.Server->Sent.size(), 1u);
  const auto storage = New<SanctuaryStorageReceived_Response>();
  storage->Result = CommandResults::OK;
  _session.Server->Pushed().Raise(storage);
  manager.UpdateSanctuaryInVisit(21);
  EXPECT_EQ(_session.Server->Sent.size(), 2u);
}

}  // namespace
}  // namespace Zal
