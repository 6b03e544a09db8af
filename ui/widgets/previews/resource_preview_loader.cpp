#include "ui/widgets/previews/resource_preview_loader.h"

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/social/emote_data.h"
#include "ui/widgets/previews/creature_hint.h"
#include "ui/widgets/previews/moving_emote.h"

namespace Zal {

using Engine::Ptr;

void ResourcePreviewLoader::Surround(const Ptr<CreatureStaticData>& dnaOf, Frame frame) {
  if (const auto emote = FindSibling<EmoteTap>()) emote->Forget();
  const Engine::Ref<CreatureHint> hint = FindSibling<CreatureHint>();
  if (dnaOf || hint) Sibling<CreatureHint>().Show(dnaOf);
  constexpr const char* FRAME = "SkinFrame";
  Engine::SceneObject* shown = Owner().FindChild(FRAME);
  if (!shown && frame == Frame::Skin) {
    shown = &Owner().AddChild(FRAME);
    auto& shine = shown->Add<Engine::Image>();
    shine.Colour = Engine::Hex(0xFFC94D, 0.2f);  // the picture is to be seen through it
    shine.IsRaycastTarget = false;
    Engine::RectOf(*shown).Stretch();
  }
  if (shown) shown->SetActive(frame == Frame::Skin);
}

void ResourcePreviewLoader::LoadResourcePreviewImage(const ResourceTypeData& resource, IconStyle style) {
  const auto* const dna = dynamic_cast<const CreatureDNAResource*>(&resource);
  Surround(dna ? dna->Creature() : nullptr);
  const auto* const currency = dynamic_cast<const CurrencyResourceData*>(&resource);
  const bool isForMember =
      currency && style == IconStyle::Card && RunningGame::Current().HasActiveSubscription();
  const auto memberIcon = isForMember ? currency->IconVip.GetNoWarning() : std::nullopt;
  if (memberIcon) {
    LoadImageFromBundle(*memberIcon);
  } else if (dna) {
    ShowCreature(*dna->Creature());
  } else if (!ShowIcon(resource, style)) {
    ShowStandIn(resource.DevName);
  }
}

void ResourcePreviewLoader::ShowOrHide(const Ptr<ResourceTypeData>& resource) {
  Owner().SetActive(bool(resource));
  if (resource) LoadResourcePreviewImage(*resource);
  Sibling<Engine::Graphic>().IsRaycastTarget = false;  // a view of a creature would open behind the popup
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
  } else if (Surround(nullptr); !ShowIcon(*reward, style)) {
    ShowStandIn(reward.As<RewardBattlePassXpData>() ? "experience" : "incubator");
  }
}

void RewardPreviewLoader::ShowCollectible(const CollectibleTypeData& collectible, IconStyle style) {
  const auto* const skin = dynamic_cast<const CreatureSkinData*>(&collectible);
  Surround(nullptr, skin ? Frame::Skin : Frame::None);
  const auto icon = collectible.GetRewardIconAssetId();
  if (const auto* const emote = dynamic_cast<const EmoteData*>(&collectible); emote && icon) {
    ShowMovingEmote(*this, *emote);
    Sibling<EmoteTap>().Follow(emote->EmoteSfx);
  } else if (ShowIcon(collectible, style)) {
    return;
  } else {
    const auto species = skin ? DataManager::Instance().GetCreatureFromSkin(*skin) : nullptr;
    if (species) {
      ShowCreature(*species);
    } else {
      ShowStandIn(collectible.GetTrackingCollectibleType());
    }
  }
}

}  // namespace Zal
