/*
 * Tells the client which rewards the player hasn't seen yet and strikes them off by id once he
 * has. Nothing is paid here, as collecting only removes the entry. Ordinary rewards and purchases
 * from the web store share one list per player, so both requests end in the same removal, and a
 * profile reset drops the list.
 */
#include "backend/rewards/missed_rewards.h"

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "commands/rewards/webstore_purchases.h"

namespace Backend {

using namespace Zal;

namespace {

void Forget(Account& player, const std::vector<std::string>& ids) {
  for (const std::string& id : ids) player.Get<UnseenRewards>().Rewards.Remove(id);
}

}  // namespace

const Area MISSED_REWARDS([](CommandTable& commands) {
  commands.Add<GetMissedReward_Request>(
      [](Session& session, const GetMissedReward_Request&, GetMissedReward_Response& answer) {
        // Asking removes nothing, so the client can ask again until it confirms the ids.
        answer.Missed = New<MissedRewards>(UnseenRewards::Of(*session.Player).Rewards);
      });
  commands.Add<CollectMissedReward_Request>(
      [](Session& session, const CollectMissedReward_Request& request, CollectMissedReward_Response&) {
        Forget(*session.Player, request.RewardIds);
      });
  commands.Add<CollectWebstorePurchases_Request>(
      [](Session& session, const CollectWebstorePurchases_Request& request,
         CollectWebstorePurchases_Response&) { Forget(*session.Player, request.RewardIds); });
});

const Area MISSED_REWARD_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<UnseenRewards>(); });
});

}  // namespace Backend
