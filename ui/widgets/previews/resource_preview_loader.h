// Shows the picture of a resource or a reward on its image:
//
//   fields("_icon", _icon);                        // a Ref<ResourcePreviewLoader>
//   _icon->LoadResourcePreviewImage(*resource);
#pragma once
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ResourcePreviewLoader : public PreviewImageLoader {
 public:
  // DNA tells about its creature (ui/widgets/previews/creature_hint.h).
  void LoadResourcePreviewImage(const ResourceTypeData& resource, IconStyle style = IconStyle::Card);
  // Without a resource it takes no room.
  void ShowOrHide(const Engine::Ptr<ResourceTypeData>& resource);

 protected:
  enum class Frame { None, Skin };
  // What else the picture has. To be called for each new one.
  void Surround(const Engine::Ptr<CreatureStaticData>& dnaOf, Frame frame = Frame::None);
};

class RewardPreviewLoader : public ResourcePreviewLoader {
 public:
  // A list shows its first reward.
  void LoadRewardPreviewImage(const Engine::Ptr<RewardData>& reward, IconStyle style = IconStyle::Card);
  void ShowCollectible(const CollectibleTypeData& collectible, IconStyle style = IconStyle::Card);
};

}  // namespace Zal
