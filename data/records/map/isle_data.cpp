/*
 * Binds the stored keys of an isle, of its creature lists and of the generator's records to their
 * fields, and checks that an isle is complete. IsleData::IsValid gathers its findings in a
 * RecordCheck and carries on after a failure, so one call reports several gaps. It follows the
 * link to the root node and asks that node to check itself, but does not walk on to the node's
 * children.
 */
#include "data/records/map/isle_data.h"

#include "data/framework/record_check.h"
#include "data/records/map/isle_node_data.h"

namespace Zal {

void IsleData::Describe(Fields& fields) {
  fields("ihm", IsHardMode);
  fields("rn", RootNode);
  fields("nl", NodeLinkTemplate);
  fields("sfn", SceneFolderName);
  fields("sn", SceneName);
  fields("lt", LocTitle);
  fields("tc", TicketCount);
  fields("iotir", IsleTicketResource);
  fields("upsi", TicketUpsellStoreItem);
  fields("uscd", UpsellCooldownInMinsAfterPurchase);
  fields("usl", UpsellLimit);
  fields("da", DefaultArenaData);
  fields("dra", DefaultRaidArenaData);
}

void CreatureListData::Describe(Fields& fields) { fields("crl", CreatureList); }

void IOTGeneratorNodeData::Describe(Fields& fields) {
  fields("nn", NodeNumber);
  fields("nt", NodeType);
}

void IOTGeneratorBranchData::Describe(Fields& fields) {
  fields("bna", BranchName);
  fields("mpni", MainPathNodeId);
  fields("bnc", TotalNodes);
  fields("bsn", SpecialNodes);
}

bool IsleData::IsValid() const {
  // May be null, which is why the root is tested before it is asked for its validity.
  const Ptr<IsleNodeData> root = RootNode.GetNoWarning();
  RecordCheck checker("");
  // Passes on the root's own verdict without a message; an isle with nothing set logs five errors,
  // one for each Check below.
  checker.Include(root && root->IsValid());
  checker.Check(!RootNode.IsEmpty(), "Error. Isle Data contains a null RootNode. Please fix it.");
  checker.Check(!NodeLinkTemplate.IsEmpty(),
                "Error. Isle Data contains a null NodeLinkPrefab. Please fix it.");
  // Both names are needed: a folder without a scene fails too.
  checker.Check(!SceneFolderName.empty() && !SceneName.empty(),
                "Error. Isle Data contains an invalid SceneFolderName or SceneName. Please fix it.");
  checker.Check(bool(IsleTicketResource.GetNoWarning()),
                "Error. Isle Data contains an invalid IsleTicketResource. Please fix it.");
  checker.Check(bool(TicketUpsellStoreItem.GetNoWarning()),
                "Error. Isle Data contains an invalid TicketUpsellStoreItem. Please fix it.");
  return checker.IsValid();
}

}  // namespace Zal
