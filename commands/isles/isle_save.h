// How far the player is on the trial isles: which nodes he has passed, how his creatures are, and how many tickets he has
// left. The server owns it, and most of its answers replace it as a whole.
//
//   PlayerSave::Instance().Get<IOTSave>()
#pragma once
#include <vector>

#include "commands/campaign/node_status.h"
#include "creatures/stats/creature_health.h"

namespace Zal {

// The moments at which something is said around a node. On the line they are names; one that nobody knows is Invalid.
enum class IsleNodeTrigger : int32_t {
  Invalid,
  OnBecomeAvailable,
  OnNodeTap,
  OnEnterNode,
  OnCompletionWin,
  OnCompletionLoss
};

struct IsleNodeTriggerType final : Engine::ValueTypeOf<IsleNodeTrigger, OrvexNet::SelfTravellingType> {
  void Read(void* field, const OrvexNet::SessionValue& received) const override;
  OrvexNet::SessionValue Write(const void* field) const override;
};

}  // namespace Zal

template <>
struct Engine::ValueTypeFor<Zal::IsleNodeTrigger> {
  static constexpr Zal::IsleNodeTriggerType TYPE{};
};

namespace Zal {

struct IOTNodeProgression {
  void Describe(Fields& fields);

  std::string IOTNodeGuid;
  NodeStatus Status = NodeStatus::Locked;
  int32_t ScalingLevel = 0;  // of the player's creatures: its opponents are scaled by that
  std::vector<IsleNodeTrigger> TriggersSeen;
};

struct IsleProgression {
  void Describe(Fields& fields);

  // None for one that the save doesn't know.
  const IOTNodeProgression* GetNodeProgression(const std::string& node) const;
  IOTNodeProgression* GetNodeProgression(const std::string& node);
  // A copy; healthy for one that hasn't fought here.
  Ptr<CreatureHpState> GetCreatureHpState(const std::string& species) const;

  std::string IOTEventId;
  std::string IsleGuid;
  CreatureHpStates DeadCreatureMap;  // also the wounded
  int32_t FreeTicketUsage = 0;       // today
  std::vector<IOTNodeProgression> NodeProgressionList;
  bool IsNarrativeEnabled = true;
  bool HasSeenLastTicketReset = true;
  int32_t TicketUpsellUsed = 0;
  int64_t NextTicketUpsellTimestamp = 0;  // in milliseconds since 1970
  int64_t ConsumedTicketResource = 0;     // type of the ticket that the last victory cost; 0 for a free one
  std::string LastCompletedNodeId;
};

class IOTSave : public Engine::Object {
 public:
  void Describe(Fields& fields) override;

  const IsleProgression* GetIsleProgression(const std::string& event, const std::string& isle) const;
  IsleProgression* GetIsleProgression(const std::string& event, const std::string& isle);

  std::vector<IsleProgression> IsleList;
  std::vector<std::string> FtueDialogsSeen;  // GUIDs, on any isle
  // When he was last told that isles open, or close, in milliseconds since 1970.
  int64_t LastStartPopupSeenTimestamp = 0;
  int64_t LastEndPopupSeenTimestamp = 0;
};

}  // namespace Zal
