#include "ui/widgets/previews/resource_preview_loader.h"

#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/social/emote_data.h"

namespace Zal {

using Engine::Ptr;

void ResourcePreviewLoader::LoadResourcePreviewImage(const ResourceTypeData& resource, IconStyle style) {
  if (const auto* const dna = dynamic_cast<const CreatureDNAResource*>(&resource)) {
    ShowCreature(*dna->Creature());
  } else if (!ShowIcon(resource, style)) {
    ShowStandIn(resource.DevName);
  }
}

void RewardPreviewLoader::LoadRewardPreviewImage(const Ptr<RewardData>& reward, IconStyle style) {
  if (const auto composite = reward.As<CompositeReward>()) {
    if (const Ptr<RewardData> first = composite->GetFirstReward())
      return LoadRewardPreviewImage(first, style);
  }
  const auto single = reward.As<SingleReward>();
  const Ptr<Record> given = single ? ResolveLink(single->GetGiven(), MissingLink::Passes) : nullptr;
  if (const auto resource = given.As<ResourceTypeData>()) {
    LoadResourcePreviewImage(*resource, style);
  } else if (const auto collectible = given.As<CollectibleTypeData>()) {
    ShowCollectible(*collectible, style);
  } else if (!ShowIcon(*reward, style)) {
    ShowStandIn(reward.As<RewardBattlePassXpData>() ? "experience" : "incubator");
  }
}

void RewardPreviewLoader::ShowCollectible(const CollectibleTypeData& collectible, IconStyle style) {
  const auto icon = collectible.GetRewardIconAssetId();
  if (const auto* const emote = dynamic_cast<const EmoteData*>(&collectible); emote && icon) {
    LoadEmoteTextureFromBundle(*icon, *emote);
  } else if (ShowIcon(collectible, style)) {
    return;
  } else {
    const auto* const skin = dynamic_cast<const CreatureSkinData*>(&collectible);
    const auto species = skin ? DataManager::Instance().GetCreatureFromSkin(*skin) : nullptr;
    species ? ShowCreature(*species) : ShowStandIn(collectible.GetTrackingCollectibleType());
  }
}

}  // namespace Zal
