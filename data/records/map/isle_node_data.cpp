/*
 * Binds the stored keys of an isle's nodes, rewards and hunt tiers to their fields, and decides
 * which nodes are fit to play. A node type describes its own fields first and then calls
 * IsleNodeData::Describe, which adds the shared ones and the dialogs. For hunts, the check runs
 * from the node through its tiers to each tier's requirements, and the node's Id goes along so
 * that messages can name it.
 */
#include "data/records/map/isle_node_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

void CampaignMissionRewardWrapper::Describe(Fields& fields) {
  fields("rewIt", RewardItem);
  fields("shInWi", ShowInWidget);
}

// Nodes and hunt tiers share these dialogs but store the tap list under different keys, \"ono\"
// for nodes and \"ont\" for tiers, so the caller supplies that one.
void NodeDialogs::DescribeDialogs(Fields& fields, std::string_view tapKey) {
  fields("oba", OnBecomeAvailable);
  fields(tapKey, OnNodeTap);
  fields("oen", OnEnterNode);
  fields("ocw", OnCompletionWin);
  fields("ocl", OnCompletionLoss);
}

void IsleNodeData::Describe(Fields& fields) {
  fields("id", Id);
  fields("ntl", NodeTitleLoc);
  fields("rn", RequiredNodes);
  fields("c", Children);
  DescribeDialogs(fields, "ono");
}

void BattleIsleNodeData::Describe(Fields& fields) {
  fields("bada", BattleData);
  fields("rwds", RewardList);
  fields("sol", BattleRequirements);
  IsleNodeData::Describe(fields);
}

void BossIsleNodeData::Describe(Fields& fields) {
  fields("bada", BattleData);
  fields("rwds", RewardList);
  fields("ibm", IsBossMilestone);
  fields("bmib", BossMilestoneImageBg);
  IsleNodeData::Describe(fields);
}

void DroneNodeTierData::Describe(Fields& fields) {
  // This \"t\" is a title, while in the drone node it is the list of tiers; the two belong to
  // separate records and don't clash.
  fields("t", TitleLocId);
  fields("d", DescriptionLocId);
  fields("sr", DroneRequirements);
  fields("rwds", RewardList);
  DescribeDialogs(fields, "ont");
}

void DroneIsleNodeData::Describe(Fields& fields) {
  fields("cd", CreatureData);
  fields("t", Tiers);
  IsleNodeData::Describe(fields);
}

void ReviveIsleNodeData::Describe(Fields& fields) {
  fields("rc", ReviveCount);
  IsleNodeData::Describe(fields);
}

// Validity

bool FightIsleNodeData::IsValid() const { return BattleData.GetNoWarning() && !RewardList.empty(); }

bool DroneIsleNodeData::IsValid() const {
  if (!CreatureData.GetNoWarning() || Tiers.empty()) return false;
  // The loop goes on after a bad tier, so that the tiers behind it are reported too.
  bool isValid = true;
  for (const auto& link : Tiers) {
    const Ptr<DroneNodeTierData> tier = link.GetNoWarning();
    if (!tier || !tier->IsValid(Id)) isValid = false;
  }
  return isValid;
}

namespace {

bool IsAllowedPair(SpecialObjectiveKind first, SpecialObjectiveKind second) {
  using Kind = SpecialObjectiveKind;
  using Pair = std::pair<Kind, Kind>;
  // Seven of the ten pairs of different drone kinds. Left out are the two DNA kinds together, the
  // two direct hit kinds together, and limited-dart DNA with consecutive hits. Equal kinds have no
  // row, so they are refused as well.
  static constexpr Pair ALLOWED[] = {{Kind::DroneCollectDna, Kind::DroneConsecutiveDirectHits},
                                     {Kind::DroneCollectDna, Kind::DroneDirectHits},
                                     {Kind::DroneCollectDna, Kind::DroneDirectHitsLimitedDarts},
                                     {Kind::DroneCollectDnaLimitedDarts, Kind::DroneDirectHits},
                                     {Kind::DroneCollectDnaLimitedDarts, Kind::DroneDirectHitsLimitedDarts},
                                     {Kind::DroneConsecutiveDirectHits, Kind::DroneDirectHits},
                                     {Kind::DroneConsecutiveDirectHits, Kind::DroneDirectHitsLimitedDarts}};
  // Rows are written in one order, so both orders are compared.
  return std::ranges::any_of(
      ALLOWED, [&](const Pair& pair) { return pair == Pair(first, second) || pair == Pair(second, first); });
}

}  // namespace

bool DroneNodeTierData::IsValid(const std::string& nodeName) const {
  // Returns false so that callers can log and fail in one expression.
  const auto report = [&nodeName](const char* problem) {
    LogWrapper::LogErrorFormat(problem, nodeName);
    return false;
  };
  if (DroneRequirements.empty() || RewardList.empty()) {
    return report("ERROR: Drone node tier belonging to node {0} is invalid.");
  }
  if (DroneRequirements.size() > MAX_REQUIREMENTS) {
    return report("ERROR: Drone node tier belonging to node {0} has more than 2 requirements.");
  }
  if (DroneRequirements.size() == 1) return true;
  // A null requirement counts as Other, which is in no allowed pair, so it is refused here.
  const auto kind = [this](size_t index) {
    return DroneRequirements[index] ? DroneRequirements[index]->GetKind() : SpecialObjectiveKind::Other;
  };
  // The checks above leave exactly two requirements, which makes both indices valid.
  return IsAllowedPair(kind(0), kind(1)) ||
         report(
             "ERROR: Drone node tier belonging to node {0} contains an invalid combination of requirements.");
}

}  // namespace Zal
