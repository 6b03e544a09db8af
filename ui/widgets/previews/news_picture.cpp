#include "ui/widgets/previews/news_picture.h"

#include <algorithm>

#include "content/cdn/cdn_asset_downloader.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/sprite.h"
#include "engine/rendering/texture.h"

namespace Zal {

namespace {

// Its ground reaches the picture's lower edge, even where its sky is left out. Around heads and things there is nothing.
bool IsLand(const Engine::Texture& picture) {
  constexpr size_t PIXEL = 4;  // bytes, of which the last one is its alpha
  const size_t lastRow = size_t(picture.Width) * PIXEL;
  const std::vector<uint8_t>& pixels = picture.Pixels;
  return lastRow == 0 || pixels.size() < lastRow || pixels[pixels.size() - lastRow + PIXEL - 1] == 255;
}

}  // namespace

void NewsPicture::Describe(Engine::Fields& fields) {
  PreviewImageLoader::Describe(fields);
  fields("_width", _width);
  fields("_highest", _highest);
}

void NewsPicture::ShowPicture(const std::string& cdnPath) {
  const std::string path = CdnAssetDownloader::Tidy(cdnPath);
  SetAlpha(0);
  if (!path.empty()) LoadFromCdn(path);
}

void NewsPicture::FitWidth(float width, float highest) {
  _width = width;
  _highest = highest;
  const auto element = FindSibling<Engine::LayoutElement>();
  Engine::LayoutElement& size = element ? *element : Owner().Add<Engine::LayoutElement>();
  size.Prefer({width, width * highest});
}

void NewsPicture::OnLateFrame() {
  Engine::Image& image = *Owner().Get<Engine::Image>();
  Engine::Ptr<Engine::Sprite>& sprite = image.Sprite;
  if (_width == 0 || !sprite || !sprite->Texture) return;
  Engine::Rectangle piece = sprite->Piece;
  const float tooHigh = piece.Height - piece.Width * _highest;
  image.PreservesAspect = !IsLand(*sprite->Texture);
  if (tooHigh > 1 && !image.PreservesAspect) {
    constexpr float BELOW = 0.68f;  // horizons and eyes are in the upper half
    piece.Y += tooHigh * BELOW;
    piece.Height -= tooHigh;
    sprite = Engine::New<Engine::Sprite>(sprite->Name, sprite->Texture, piece);
  }
  const float share = piece.Height / std::max(piece.Width, 1.0f);
  Owner().Get<Engine::LayoutElement>()->PreferredHeight = _width * std::min(share, _highest);
}

}  // namespace Zal
