// Rewards that the player was granted but may not have seen, because the game was closed or lost its connection. They
// are in his totals already. The server tells of them until the client says that he has seen them.
#pragma once
#include <map>

#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

struct MissedResources {
  void Describe(Fields& fields) { fields("rl", List); }
  std::vector<TypeAmount> List;
};
struct MissedCollectibles {
  void Describe(Fields& fields) { fields("cll", Ids); }
  std::vector<std::string> Ids;
};

struct MissedIncubator {
  void Describe(Fields& fields);
  std::string RewardId;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;  // the incubator itself, as in a RewardAnswer
};
struct MissedIncubators {
  void Describe(Fields& fields) { fields("il", List); }
  std::vector<MissedIncubator> List;
};

// Each under the id by which the client confirms it.
class MissedRewards : public Engine::Object {
 public:
  void Describe(Fields& fields);
  std::vector<std::string> Ids() const;
  bool IsEmpty() const { return Ids().empty() && OrdersInMailbox.empty(); }
  void Remove(const std::string& id);
  std::vector<Ptr<OrvexNet::GameServerMap>> AllIncubators() const;

  std::map<std::string, MissedResources> Resources;
  std::map<std::string, MissedCollectibles> Collectibles;
  // Ordered in the web. The player opens them, so that their contents stand nowhere else.
  std::map<std::string, MissedIncubators> Incubators;
  // Of the season that is running: the points that he got for it, and the item by which he has bought its pass.
  std::map<std::string, int64_t> PassPoints;
  std::map<std::string, std::string> Passes;
  // What was ordered in the web, and waits in his mailbox in part, for lack of room.
  std::vector<std::string> OrdersInMailbox;
};

class GetMissedReward_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<MissedRewards> Missed;
};
class GetMissedReward_Request : public SfcRequestFor<GetMissedReward_Response> {};

class CollectMissedReward_Response : public Command_Response_Results {};
class CollectMissedReward_Request : public CriticalRequest<CollectMissedReward_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> RewardIds;
};
// None tells nothing.
void TellThatRewardsAreSeen(const std::vector<std::string>& ids);

}  // namespace Zal
