#include "commands/rewards/missed_rewards.h"

#include <algorithm>
#include <set>

#include "commands/framework/ask.h"
#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetMissedReward_Request> GET_MISSED_REWARDS(CommandIds::GET_MISSED_REWARDS);
const SfcCommand<CollectMissedReward_Request> COLLECT_MISSED_REWARDS(CommandIds::COLLECT_MISSED_REWARDS,
                                                                     {.Critical = CriticalLevel::Low});
}  // namespace

void MissedIncubator::Describe(Fields& fields) {
  fields("irid", RewardId, Optional{});
  fields("rl", Rewards);
}

void MissedRewards::Describe(Fields& fields) {
  fields("msr", Resources, Optional{});
  fields("msc", Collectibles, Optional{});
  fields("msi", Incubators, Optional{});
  fields("mbpxp", PassPoints, Optional{});
  fields("mbpi", Passes, Optional{});
  fields("oid", OrdersInMailbox, Optional{});
}

std::vector<std::string> MissedRewards::Ids() const {
  std::set<std::string> ids;
  const auto add = [&ids](const auto& rewards) {
    for (const auto& [id, _] : rewards) ids.insert(id);
  };
  add(Resources), add(Collectibles), add(Incubators), add(PassPoints), add(Passes);
  return {ids.begin(), ids.end()};
}

void MissedRewards::Remove(const std::string& id) {
  Resources.erase(id), Collectibles.erase(id), Incubators.erase(id), PassPoints.erase(id), Passes.erase(id);
}

std::vector<Ptr<OrvexNet::GameServerMap>> MissedRewards::AllIncubators() const {
  std::vector<Ptr<OrvexNet::GameServerMap>> all;
  for (const auto& [_, incubators] : Incubators)
    for (const MissedIncubator& incubator : incubators.List)
      std::ranges::copy(incubator.Rewards, std::back_inserter(all));
  return all;
}

void GetMissedReward_Response::Describe(Fields& fields) {
  fields("res", Missed, Optional{});
  Command_Response_Results::Describe(fields);
}

void CollectMissedReward_Request::Describe(Fields& fields) {
  fields("id", RewardIds, Optional{});
  CriticalRequest::Describe(fields);
}

void TellThatRewardsAreSeen(const std::vector<std::string>& ids) {
  if (ids.empty()) return;
  CollectMissedReward_Request seen;
  seen.RewardIds = ids;
  Ask(seen).Forget();
}

}  // namespace Zal
