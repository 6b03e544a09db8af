// Trial isles: maps of nodes that players cross with a limited number of tickets.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct IsleData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_ISLE_DATA";

  bool IsHardMode = false;
  DataLink<IsleNodeData> RootNode;
  TemplateLink NodeLinkTemplate;  // must be set, but the map draws its own ways between nodes
  std::string SceneFolderName;
  std::string SceneName;
  std::string LocTitle;  // a localisation key
  int32_t TicketCount = 0;
  DataLink<IOTTicketResource> IsleTicketResource;
  DataLink<StoreItemData> TicketUpsellStoreItem;  // offered when the tickets run out
  int64_t UpsellCooldownInMinsAfterPurchase = 0;
  int32_t UpsellLimit = 0;  // of purchases
  DataLink<GeolocArenaData> DefaultArenaData;
  DataLink<GeolocArenaData> DefaultRaidArenaData;  // of the bosses

  bool IsValid() const;

  void Describe(Fields& fields) override;
};
using IsleDataWrapper = AuthoredObjectWrapper<IsleData>;

// A named set of creatures that players may bring to a battle.
struct CreatureListData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_CR_LIST";

  std::vector<DataLink<CreatureStaticData>> CreatureList;

  void Describe(Fields& fields) override;
};
using CreatureListDataWrapper = AuthoredObjectWrapper<CreatureListData>;

// For authoring tools that lay out the nodes of an isle; the game doesn't read them.
struct IOTGeneratorNodeData : Record {
  enum class IOTGeneratorNodeType { Boss, Drone, Revive };

  int32_t NodeNumber = 0;
  IOTGeneratorNodeType NodeType = IOTGeneratorNodeType::Boss;

  void Describe(Fields& fields) override;
};
using IOTGeneratorNodeDataWrapper = AuthoredObjectWrapper<IOTGeneratorNodeData>;

struct IOTGeneratorBranchData : Record {
  std::string BranchName;
  int32_t MainPathNodeId = 0;  // where a side branch begins
  int32_t TotalNodes = 0;
  std::vector<IOTGeneratorNodeData> SpecialNodes;  // the others are battles

  void Describe(Fields& fields) override;
};
using IOTGeneratorBranchDataWrapper = AuthoredObjectWrapper<IOTGeneratorBranchData>;

}  // namespace Zal
