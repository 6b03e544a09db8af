/*
 * Checks, with one run of reports, that a backend follows its required sources only, that one
 * without any follows each report, and that listeners hear of real changes alone.
 */
#include "net/transport/connectivity.h"

#include <gtest/gtest.h>

#include "engine/core/error.h"

namespace OrvexNet {
namespace {

TEST(ConnectivityTest, ABackendFollowsTheSourcesThatItNeeds) {
  using enum ConnectivityState;
  Connectivity connectivity;
  std::string told;
  // Both events write to one string, which thus records their order as well as their number.
  connectivity.PropertyChanged.Add(
      [&](Orvex::NotifyPropertyChanged&, const std::string& name) { told += name + " "; });
  connectivity.ConnectivityChanged.Add(
      [&](Backend, ConnectivityState state) { told += std::to_string(int(state)) + " "; });

  connectivity.Trigger(ConnectivityTags::Chat, Connected);
  EXPECT_EQ(connectivity.Sorvel1(), Disconnected) << "chat alone is no session";
  for (int i = 0; i < 2; i++) connectivity.Trigger(ConnectivityTags::GameServer, Connected);
  connectivity.Trigger(ConnectivityTags::Chat, Disconnected);
  EXPECT_EQ(connectivity.Sorvel1(), Connected);
  connectivity.Trigger(ConnectivityTags::Verezi, EarlyRampDown);
  EXPECT_EQ(connectivity.Verezi(), EarlyRampDown) << "it needs none, and so follows any";
  // Connected is 2 and EarlyRampDown is 3. The chat reports and the repeated one of the game
  // server left no trace.
  EXPECT_EQ(told, "Sorvel1 2 Verezi 3 ");
  // One past RampDown, which is 4.
  EXPECT_THROW(connectivity.Trigger(ConnectivityTags::GameServer, ConnectivityState(5)), Engine::RangeError);
}

}  // namespace
}  // namespace OrvexNet
