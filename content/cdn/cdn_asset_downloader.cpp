#include "content/cdn/cdn_asset_downloader.h"

#include "engine/assets/text_asset.h"
#include "engine/web/web_client.h"
#include "events/shell_events.h"

namespace Zal {

void CdnAssetDownloader::LoadTextAsync(const std::string& url) {
  if (_assetLoading.insert(FileNameOf(url)).second) Start(LoadText(url));
}

Engine::Routine CdnAssetDownloader::LoadText(std::string url) {
  const std::string fileName = FileNameOf(url);
  const auto sent = GetWorld().Get<Engine::WebClient>().Send({.Url = CdnUrl + url});
  const Engine::WebResponse response = co_await sent;
  _assetLoading.erase(fileName);
  if (!response.IsSuccessful()) {
    LogWrapper::LogErrorFormat("The content network didn't give {0}: {1}", url, response.Error);
  }
  Engine::Ptr<Engine::Object> text;
  if (response.IsSuccessful()) text = Engine::New<Engine::TextAsset>(fileName, response.Body);
  EventDelegate::FireOnAssetLoaded(response.IsSuccessful(), fileName, text);
}

}  // namespace Zal
