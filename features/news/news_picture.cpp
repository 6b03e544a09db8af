#include "features/news/news_picture.h"

#include <algorithm>

#include "base/values/text.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/sprite.h"
#include "engine/rendering/texture.h"
#include "events/shell_events.h"

namespace Zal {

namespace {
constexpr float HIGHEST = 0.5f;  // of its width
}

void NewsPicture::ShowPicture(const std::string& cdnPath) {
  _path = Orvex::Trim(cdnPath);
  while (_path.ends_with('/') || _path.ends_with('\\')) _path.pop_back();
  _networkListeners.Clear();
  SetAlpha(0);
  if (_path.empty()) return;
  _networkListeners.Add(
      EventDelegate::OnAssetLoaded,
      [this](bool success, const std::string& fileName, const auto&) { OnAssetLoaded(success, fileName); });
  LoadFromCdn(_path);
}

void NewsPicture::OnAssetLoaded(bool success, const std::string& fileName) {
  if (fileName != CdnAssetDownloader::FileNameOf(_path)) return;
  _networkListeners.Clear();
  if (!success) ShowStandIn(fileName.substr(0, fileName.rfind('.')));
}

void NewsPicture::FitWidth(float width) {
  _width = width;
  const auto element = FindSibling<Engine::LayoutElement>();
  Engine::LayoutElement& size = element ? *element : Owner().Add<Engine::LayoutElement>();
  size.PreferredWidth = width, size.PreferredHeight = width * HIGHEST;
  Owner().Get<Engine::Image>()->PreservesAspect = true;
}

void NewsPicture::OnLateFrame() {
  const auto& sprite = Owner().Get<Engine::Image>()->Sprite;
  if (_width == 0 || !sprite || !sprite->Texture) return;
  const float aspect = sprite->Piece.Height / std::max(sprite->Piece.Width, 1.0f);
  Owner().Get<Engine::LayoutElement>()->PreferredHeight = _width * std::min(aspect, HIGHEST);
}

}  // namespace Zal
