#include <gtest/gtest.h>

#include "commands/player/player_status.h"
#include "data/records/battles/game_mode.h"
#include "net/protocol/errors.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {
namespace {

using Engine::New;
using OrvexNet::GameServerMap;

TEST(PlayerStatusTest, IsReadWithWhatItHoldsAndKeepsDefaultsForTheRest) {
  PlayerStatus status;
  const auto need = New<GameServerMap>(GameServerMap{{"cid", "rex"}, {"cnl", 2}});
  OrvexNet::SfcSerializer::InitializeObject(
      status, {{"level", 7},
               {"sop", New<GameServerMap>(GameServerMap{{"summer", "3"}})},
               {"lpt", New<GameServerMap>(GameServerMap{{"raid", int64_t(1'700'000'000'000)}})},
               {"pcn", New<GameServerMap>(GameServerMap{{"en", OrvexNet::SessionList{need}}})}});
  EXPECT_EQ(status.Level, 7);
  EXPECT_EQ(status.GetPurchasesForSpecialOffer("summer"), 3);
  EXPECT_EQ(status.GetPurchasesForSpecialOffer("winter"), 0);
  EXPECT_EQ(status.GetLastPlayedTimestampForGameMode(GameMode::Raid), 1'700'000'000'000);
  EXPECT_EQ(status.GetLastPlayedTimestampForGameMode(GameMode::Undefined), 0);
  ASSERT_EQ(status.ProvidedCaringNeeds.CreaturesNeeds.size(), 1u);
  EXPECT_EQ(status.ProvidedCaringNeeds.CreaturesNeeds[0].CurrentNeedLevel, 2);
  EXPECT_TRUE(status.RaidInviteList.empty());

  EXPECT_THROW(OrvexNet::SfcSerializer::InitializeObject(status, {{"trop", "many"}}), Engine::Error);
}

}  // namespace
}  // namespace Zal
