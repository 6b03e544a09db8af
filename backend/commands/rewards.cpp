// Rewards that players get without having done anything for them.
#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/developers.h"
#include "backend/rewards/payout.h"
#include "commands/rewards/collect_reward.h"
#include "data/framework/link.h"

namespace Backend {

using namespace Zal;

namespace {

void Collect(Session& session, const CollectReward_Request& request, CollectReward_Response& answer) {
  RequireDeveloper(session);
  const auto reward = DataLink<RewardData>(request.RewardId).GetNoWarning();
  if (!reward) throw Refused(CommandResults::INVALID_ID);
  Payout payout(*session.Player);
  payout.Give(reward);
  answer.Rewards = payout.Rewards();
}

}  // namespace

const Area REWARDS([](CommandTable& commands) { commands.Add<CollectReward_Request>(&Collect); });

}  // namespace Backend
