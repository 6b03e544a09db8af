#include "ui/widgets/previews/preview_image_loader.h"

#include "base/values/text.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/social/emote_data.h"
#include "engine/rendering/sprite.h"
#include "events/shell_events.h"

namespace Zal {

using Engine::Ptr;
using Engine::Sprite;

namespace {
// Frames are counted row by row from the top, pixels from the lower edge.
std::optional<Engine::Rectangle> FrameOf(const EmoteData& emote) {
  if (emote.Columns <= 0) return std::nullopt;
  const int32_t column = emote.SpriteIndex % emote.Columns, row = emote.SpriteIndex / emote.Columns;
  const float width = float(emote.ColumnWidth), height = float(emote.RowHeight);
  return Engine::Rectangle{width * column, height * (emote.Rows - 1 - row), width, height};
}
}  // namespace

void PreviewImageLoader::Show(const Ptr<Sprite>& sprite) {
  _requests++;
  _fileName.clear();
  _image->Sprite = sprite;
  SetAlpha(1);
}

void PreviewImageLoader::Load(const AssetIdentifier& asset, std::optional<Engine::Rectangle> piece) {
  SetAlpha(0);
  const int32_t request = ++_requests;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<Sprite>(
      Engine::Ref(*this), asset, [=, this](const Engine::Asset& loaded, const std::string&) {
        const Ptr<Sprite> sprite = loaded.As<Sprite>();
        if (!sprite || request != _requests) return;
        Show(piece ? Engine::New<Sprite>(sprite->Name, sprite->Texture, *piece) : sprite);
      });
}

void PreviewImageLoader::LoadImageFromBundle(const AssetIdentifier& asset) { Load(asset, std::nullopt); }

void PreviewImageLoader::LoadEmoteTextureFromBundle(const AssetIdentifier& asset, const EmoteData& emote) {
  Load(asset, FrameOf(emote));
}

void PreviewImageLoader::LoadFromCdn(const std::string& cdnPath) {
  SetAlpha(0);
  _requests++;
  _fileName = CdnAssetDownloader::FileNameOf(cdnPath);
  _listeners.Clear();
  _listeners.Add(EventDelegate::OnAssetLoaded, this, &PreviewImageLoader::OnAssetLoaded);
  CdnAssetDownloader::Instance().LoadTextureAsync(cdnPath);
}

void PreviewImageLoader::OnAssetLoaded(bool success, const std::string& fileName,
                                       const Ptr<Engine::Object>& asset) {
  if (fileName != _fileName) return;
  _listeners.Clear();
  success ? Show(asset.As<Sprite>()) : ShowStandIn(fileName.substr(0, fileName.rfind('.')));
}

void PreviewImageLoader::ShowCreature(const CreatureStaticData& species) {
  LoadImageFromBundle(species.GetCreatureSkinIcon());
}

void PreviewImageLoader::ShowPlayerBadge(int64_t gamerIcon) {
  const auto badge = DataManager::Instance().GetPlayerBadgeDataFromIconIndex(static_cast<int32_t>(gamerIcon));
  const auto picture = badge ? badge->Sprite.GetNoWarning() : std::nullopt;
  if (picture) return LoadImageFromBundle(*picture);
  Show(nullptr);
  SetAlpha(0);
}

void PreviewImageLoader::ShowStandIn(const std::string& name) {
  LoadImageFromBundle({"global", Orvex::ToLower(name) + ".png"});
}

bool PreviewImageLoader::ShowIcon(const IIconAssetIdPath& source, IconStyle style) {
  const bool isPlain = style == IconStyle::NoBackground;
  const std::string path = isPlain ? source.GetNoBackgroundIconCdnPath() : source.GetRewardIconCdnPath();
  const auto asset = isPlain ? source.GetNoBackgroundIconAssetId() : source.GetRewardIconAssetId();
  if (!path.empty()) {
    LoadFromCdn(path);
  } else if (asset) {
    LoadImageFromBundle(*asset);
  }
  return !path.empty() || asset;
}

}  // namespace Zal
