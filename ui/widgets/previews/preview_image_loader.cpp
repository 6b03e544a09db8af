#include "ui/widgets/previews/preview_image_loader.h"

#include "base/values/text.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/social/emote_data.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"
#include "events/shell_events.h"
#include "ui/widgets/previews/moving_emote.h"
#include "ui/widgets/previews/player_badge.h"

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

// --- A badge: a sign on a coloured face, within a lighter rim, which is the picture itself

constexpr const char *FACE = "Face", *SIGN = "Sign";

// In the middle of its parent, as a part of its size.
void PlaceWithin(Engine::SceneObject& part, const char* name, float size) {
  part.SetName(name);
  part.Get<Engine::Image>()->IsRaycastTarget = false;
  const float edge = (1 - size) / 2;
  Engine::RectTransform& place = Engine::RectOf(part);
  place.SetAnchors({edge, edge}, {1 - edge, 1 - edge});
  place.SetSizeDelta({});
  place.SetAnchoredPosition({});
}

void AddBadge(Engine::SceneObject& picture) {
  Engine::SceneObject& face = picture.AddChild(FACE);
  face.Add<Engine::Image>().Sprite = Engine::New<Sprite>("emblem_dot");
  PlaceWithin(face, FACE, 0.86f);
  // From its template, so that it also works below what isn't shown yet.
  Engine::SceneObject& sign = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), &picture).Owner();
  PlaceWithin(sign, SIGN, 0.58f);
  sign.Get<Engine::Image>()->Colour = Engine::Hex(0xFFFDF2);  // symbols in plain white have their own colours
}

void ColourBadge(Engine::SceneObject& picture, int64_t number) {
  constexpr uint32_t COLOURS[] = {0x3F7FE0, 0xDB4C40, 0x4E9F3D, 0x8C58D8,
                                  0xE0812A, 0x1F9C94, 0xD2528F, 0x6B7A90};
  const Engine::Colour colour = Engine::Hex(COLOURS[uint64_t(number) % std::size(COLOURS)]);
  picture.Get<Engine::Image>()->Colour = Engine::Lerp(colour, Engine::Colour(), 0.6f);
  picture.FindChild(FACE)->Get<Engine::Image>()->Colour = colour;
}

void HideBadge(Engine::SceneObject& picture) {
  Engine::SceneObject* const face = picture.FindChild(FACE);
  if (!face || !face->IsActiveSelf()) return;
  face->SetActive(false);
  picture.FindChild(SIGN)->SetActive(false);
  picture.Get<Engine::Image>()->Colour = {};
}

// Whatever the picture was made of beyond its sprite.
void ForgetFormer(Engine::SceneObject& picture) {
  HideBadge(picture);
  StopEmote(picture);
}
}  // namespace

void PreviewImageLoader::Show(const Ptr<Sprite>& sprite) {
  _requests++;
  _fileName.clear();
  ForgetFormer(Owner());
  _image->Sprite = sprite;
  SetAlpha(1);
}

void PreviewImageLoader::Load(const AssetIdentifier& asset, std::optional<Engine::Rectangle> piece) {
  ForgetFormer(Owner());
  SetAlpha(0);
  _fileName.clear();
  const int32_t request = ++_requests;
  AssetBundleManager::Instance().AwaitAsset<Sprite>(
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
  ForgetFormer(Owner());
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
  if (success) {
    Show(asset.As<Sprite>());
  } else {
    ShowStandIn(fileName.substr(0, fileName.rfind('.')));
  }
}

void PreviewImageLoader::ShowCreature(const CreatureStaticData& species) {
  LoadImageFromBundle(species.GetCreatureSkinIcon());
}

void PreviewImageLoader::ShowPlayerBadge(int64_t gamerIcon) {
  const auto badge = DataManager::Instance().GetPlayerBadgeDataFromIconIndex(static_cast<int32_t>(gamerIcon));
  const auto picture = badge ? badge->Sprite.GetNoWarning() : std::nullopt;
  Show(picture ? Engine::New<Sprite>("emblem_dot") : nullptr);
  if (!picture) return SetAlpha(0);
  if (!Owner().FindChild(FACE)) AddBadge(Owner());
  for (const char* const part : {FACE, SIGN}) Owner().FindChild(part)->SetActive(true);
  Owner().FindChild(SIGN)->Get<PreviewImageLoader>()->LoadImageFromBundle(*picture);
}

bool ShowPlayerBadge(PreviewImageLoader& picture, int64_t gamerIcon, int64_t account) {
  picture.ShowPlayerBadge(gamerIcon);
  const Engine::SceneObject* const face = picture.Owner().FindChild(FACE);
  if (!face || !face->IsActiveSelf()) return false;
  ColourBadge(picture.Owner(), account);
  return true;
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
