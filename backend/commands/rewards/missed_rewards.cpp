#include "backend/rewards/missed_rewards.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"

namespace Backend {

using namespace Zal;

const Area MISSED_REWARDS([](CommandTable& commands) {
  commands.Add<GetMissedReward_Request>(
      [](Session& session, const GetMissedReward_Request&, GetMissedReward_Response& answer) {
        answer.Missed = New<MissedRewards>(UnseenRewards::Of(*session.Player).Rewards);
      });
  commands.Add<CollectMissedReward_Request>(
      [](Session& session, const CollectMissedReward_Request& request, CollectMissedReward_Response&) {
        for (const std::string& id : request.RewardIds)
          session.Player->Get<UnseenRewards>().Rewards.Remove(id);
      });
});

const Area MISSED_REWARD_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<UnseenRewards>(); });
});

}  // namespace Backend
