#include "sdk/analytics/records/item_events.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

std::span<const Engine::EnumerationName> NamesOf(UniquePlayerItemChangeType) {
  static constexpr auto NAMES = NamesInOrder({"Unchanged", "Create", "Update", "Delete"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(NpcChangeType) {
  static constexpr auto NAMES = NamesInOrder({"Unchanged", "Created", "Updated", "Deleted"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(UpiGameplayOutcomeType) {
  static constexpr auto NAMES = NamesInOrder({"Win", "Lose", "Draw", "Quit", "Close"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(UpiPvpOutcome) {
  static constexpr auto NAMES = NamesInOrder({"Win", "Lose", "Draw", "Quit", "Interrupted"});
  return NAMES;
}

void UniquePlayerItemResource::Describe(Engine::Fields& fields) {
  fields("resourceType", ResourceType);
  fields("resourceSubtype", ResourceSubtype);
  fields("balance", Balance);
}

void UniquePlayerItem::Describe(Engine::Fields& fields) {
  fields("upiUUID", UpiUUID);
  fields("upiType", UpiType);
  fields("upiSubtype", UpiSubtype);
  fields("level", Level);
  fields("resources", Resources);
  fields("stats", Stats);
  fields("properties", Properties);
}

void UniquePlayerItemUsage::Describe(Engine::Fields& fields) {
  fields("upiUUID", UpiUUID);
  fields("changeType", ChangeType);
  fields("initialState", InitialState);
  fields("newState", NewState);
}

void Npc::Describe(Engine::Fields& fields) {
  fields("npcType", NpcType);
  fields("npcSubType", NpcSubType);
  fields("npcLevel", NpcLevel);
  fields("npcResources", NpcResources);
  fields("npcStats", NpcStats);
  fields("npcProperties", NpcProperties);
}

void NpcUsage::Describe(Engine::Fields& fields) {
  fields("npcChangeType", NpcChangeType);
  fields("initialState", InitialState);
  fields("newState", NewState);
}

void UpiInventory::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("inventory", Inventory);
}

void UpiManage::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("involvedUniquePlayerItems", InvolvedUniquePlayerItems);
  fields("itemActionUUID", ItemActionUUID);
  fields("playerState", PlayerState);
}

void UpiGameplayEpisode::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("usedUniquePlayerItems", UsedUniquePlayerItems);
  fields("durationMs", DurationMs);
  fields("outcome", Outcome);
  fields("itemActionUUID", ItemActionUUID);
  fields("playerState", PlayerState);
}

void UpiPvpPlayer::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("requestEpochMs", RequestEpochMs);
  fields("UpiPvpMatchUUID", UpiPvpMatchUUID);
  fields("outcome", Outcome);
  fields("usedUniquePlayerItems", UsedUniquePlayerItems);
  fields("usedNpcs", UsedNpcs);
  fields("gameplayStats", GameplayStats);
  fields("itemActionUUID", ItemActionUUID);
  fields("playerState", PlayerState);
}

void UniversalDecoder::Describe(Engine::Fields& fields) { Header.Describe(fields); }

}  // namespace Kestova::Analytics
