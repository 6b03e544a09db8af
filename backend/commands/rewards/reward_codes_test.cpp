/*
 * Redeems secret codes for two players against one world and compares each answer with a table.
 * The rows run from top to bottom and build on one another, since what one row redeems decides how
 * a later one is refused.
 */
#include "backend/command_fixture.h"
#include "backend/player/resources.h"
#include "commands/rewards/redeem_reward.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {
namespace {

using namespace Zal;
using enum OrvexNet::RewardResponse;

class RewardCodesTest : public CommandFixture {};

TEST_F(RewardCodesTest, EachPlayerRedeemsACodeOnceWhileItIsGood) {
  const auto ben = Join("ben");
  // The order matters: the second TOWNFAIR is refused because the first went through, and Player
  // gets no FORONE because ben has just had it.
  const std::tuple<Ptr<Session>, const char*, OrvexNet::RewardResponse> CASES[] = {
      {Player, "TOWNFAIR", Success},
      {Player, "TOWNFAIR", AlreadyRedeemedCode},
      {ben, "TOWNFAIR", Success},
      {ben, "FORONE", Success},
      {Player, "FORONE", CodeRedemptionMaxedOut},
      {Player, "FIRSTLIGHT", LateCodeRedemption},
      {Player, "FARFUTURE", EarlyCodeRedemption},
      {Player, "", InvalidCode}};
  for (const auto& [player, code, expected] : CASES) {
    RedeemReward_Request request;
    request.SecretCode = code;
    const auto answer = Ask(request, player);
    EXPECT_EQ(OrvexNet::RewardResponse(answer.Response), expected) << code;
    EXPECT_EQ(answer.Rewards.size(), expected == Success ? 1u : 0u) << code;
  }
  Look([](Account& player) { EXPECT_EQ(player.Get<Resources>().Of(SorvelResourceType::Softcash), 1500); });
}

}  // namespace
}  // namespace Backend
