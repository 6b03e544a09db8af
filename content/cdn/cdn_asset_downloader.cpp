#include "content/cdn/cdn_asset_downloader.h"

#include "engine/assets/image_decoder.h"
#include "engine/assets/text_asset.h"
#include "engine/rendering/sprite.h"
#include "engine/web/web_client.h"
#include "events/shell_events.h"

namespace Zal {

namespace {

using Engine::Ptr;

Ptr<Engine::Object> ReadText(const std::string& fileName, const std::string& bytes) {
  return Engine::New<Engine::TextAsset>(fileName, bytes);
}

Ptr<Engine::Object> ReadSprite(const std::string& fileName, const std::string& bytes) {
  const Ptr<Engine::Texture> texture = Engine::DecodeImage(fileName, bytes);
  if (!texture) return nullptr;
  const Engine::Rectangle whole{0, 0, float(texture->Width), float(texture->Height)};
  return Engine::New<Engine::Sprite>(fileName, texture, whole);
}

}  // namespace

void CdnAssetDownloader::LoadTextAsync(const std::string& url) {
  if (_assetLoading.insert(FileNameOf(url)).second) Start(Load(url, &ReadText));
}

void CdnAssetDownloader::LoadTextureAsync(const std::string& url) {
  if (_assetLoading.insert(FileNameOf(url)).second) Start(Load(url, &ReadSprite));
}

Engine::Routine CdnAssetDownloader::Load(std::string url, Reader read) {
  const std::string fileName = FileNameOf(url);
  const auto sent = GetWorld().Get<Engine::WebClient>().Send({.Url = CdnUrl + url});
  const Engine::WebResponse response = co_await sent;
  _assetLoading.erase(fileName);
  if (!response.IsSuccessful()) {
    LogWrapper::LogErrorFormat("The content network didn't give {0}: {1}", url, response.Error);
  }
  const Ptr<Engine::Object> asset = response.IsSuccessful() ? read(fileName, response.Body) : nullptr;
  EventDelegate::FireOnAssetLoaded(bool(asset), fileName, asset);
}

}  // namespace Zal
