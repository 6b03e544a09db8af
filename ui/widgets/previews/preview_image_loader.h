// Puts a picture on its image: from a content bundle, from the content network, or a symbol that stands in
// for one. The image is hidden until its picture is there. Of several that were asked for, the last one
// counts. What shows resources and rewards derives from this.
#pragma once

#include "data/framework/asset_identifier.h"
#include "data/records/forward.h"
#include "data/records/resources/icon_source.h"
#include "engine/interface/image.h"

namespace Zal {

// With the card behind the icon, or without it.
enum class IconStyle { Card, NoBackground };

class PreviewImageLoader : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_image", _image, Engine::OnSameObject{}); }

  void LoadImageFromBundle(const AssetIdentifier& asset);
  // One frame of the emote's picture.
  void LoadEmoteTextureFromBundle(const AssetIdentifier& asset, const EmoteData& emote);
  void LoadFromCdn(const std::string& cdnPath);
  // The head of a species, in the look that the player chose.
  void ShowCreature(const CreatureStaticData& species);
  // A badge, by its icon's number, which player_badge.h colours. Nothing for an unknown one.
  void ShowPlayerBadge(int64_t gamerIcon);
  // For a record without a picture of its own: one that is called like it.
  void ShowStandIn(const std::string& name);
  void SetAlpha(float alpha) { _image->SetAlpha(alpha); }

 protected:
  // A record's own icon. Tells whether it has one.
  bool ShowIcon(const IIconAssetIdPath& source, IconStyle style);

 private:
  // Only a piece of the picture, when one is given.
  void Load(const AssetIdentifier& asset, std::optional<Engine::Rectangle> piece);
  void Show(const Engine::Ptr<Engine::Sprite>& sprite);
  void OnAssetLoaded(bool success, const std::string& fileName, const Engine::Ptr<Engine::Object>& asset);

  Engine::Ref<Engine::Image> _image;
  int32_t _requests = 0;
  std::string _fileName;  // on its way from the content network; empty for none
};

}  // namespace Zal
