#include "ui/widgets/previews/cdn_texture_pool.h"

#include <algorithm>

#include "content/cdn/cdn_asset_downloader.h"
#include "engine/interface/scroll_view.h"

namespace Zal {

namespace {

// Whoever scrolls finds the next ones there.
Engine::Rectangle SurroundingsOf(const Engine::ScrollView& view) {
  constexpr float MARGIN = 300;
  const Engine::Rectangle seen = view.Viewport().WorldRectangle();
  return {seen.X - MARGIN, seen.Y - MARGIN, seen.Width + 2 * MARGIN, seen.Height + 2 * MARGIN};
}

void Release(PreviewImageLoader& picture) {
  picture.Owner().Get<Engine::Image>()->Sprite = nullptr;
  picture.SetAlpha(0);
}

}  // namespace

void CdnTexturePool::Show(PreviewImageLoader& picture, const std::string& cdnPath) {
  const std::string path = CdnAssetDownloader::Tidy(cdnPath);
  const auto list = picture.Owner().GetAbove<Engine::ScrollView>();
  if (!list) return path.empty() ? Release(picture) : picture.LoadFromCdn(path);
  const auto pool = list->Owner().Get<CdnTexturePool>();
  (pool ? *pool : list->Owner().Add<CdnTexturePool>()).Put(picture, path);
}

void CdnTexturePool::Put(PreviewImageLoader& picture, const std::string& path) {
  const auto known = std::ranges::find_if(
      _entries, [&picture](const Entry& entry) { return entry.Picture.Get() == &picture; });
  if (known != _entries.end() && known->Path == path) return;
  if (known != _entries.end()) _entries.erase(known);
  Release(picture);
  if (!path.empty()) _entries.push_back({.Picture = picture, .Path = path});
}

void CdnTexturePool::OnLateFrame() {
  std::erase_if(_entries, [](const Entry& entry) { return !entry.Picture; });
  const Engine::Rectangle seen = SurroundingsOf(*Owner().Get<Engine::ScrollView>());
  int32_t count = 0;
  for (Entry& entry : _entries) {
    PreviewImageLoader& picture = *entry.Picture;
    const bool isSeen = count < Size && picture.IsActiveAndEnabled() &&
                        seen.Overlaps(Engine::RectOf(picture).WorldRectangle());
    count += isSeen ? 1 : 0;
    if (isSeen && !std::exchange(entry.IsLoaded, true)) picture.LoadFromCdn(entry.Path);
    if (isSeen) continue;
    entry.IsLoaded = false;
    // It may have arrived after it had been scrolled away.
    if (picture.Owner().Get<Engine::Image>()->Sprite) Release(picture);
  }
}

void CdnTexturePool::OnDisabled() {
  for (Entry& entry : _entries)
    if (entry.Picture && std::exchange(entry.IsLoaded, false)) Release(*entry.Picture);
}

}  // namespace Zal
