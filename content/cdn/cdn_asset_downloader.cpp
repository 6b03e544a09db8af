#include "content/cdn/cdn_asset_downloader.h"

#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "core/device/low_memory_handler.h"
#include "engine/assets/image_decoder.h"
#include "engine/assets/text_asset.h"
#include "engine/device/device.h"
#include "engine/rendering/sprite.h"
#include "events/shell_events.h"
#include "sdk/common/common_service.h"
#include "sdk/futures/to_async.h"
#include "sdk/http/decorating_http_services.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.CDN.Assets.Operation.Download");

using Engine::Ptr;

struct Answer {
  std::optional<std::string> File;
  bool IsMissing = false;  // the network has no such file, and won't while the game runs
};

// No file, and a message in the log, when it can't be had.
Engine::Task<Answer> Download(std::string url) {
  constexpr int32_t NOT_FOUND = 404;
  constexpr int32_t LONGEST_MS = Orvex::MS_PER_MINUTE, ATTEMPTS = 3;
  // The player may try again at any time.
  const auto request = Kestova::HttpRequestBuilder::Get(url).Timeout(LONGEST_MS).IgnoreNetworkState().Build();
  const Kestova::ICommonService& kit = Kestova::EngineCommonService::Service();
  const Kestova::ExponentialBackOff::Pauses pauses{.FirstMs = 1000, .LongestMs = 5000};
  const auto service = Engine::New<Kestova::RetryHttpService>(
      kit.HttpService, kit.Executor, ATTEMPTS, Engine::New<Kestova::ExponentialBackOff>(pauses));
  const auto sent = service->Request(request);
  Answer answer;
  std::string reason;
  try {
    const Kestova::HttpResponse response = co_await sent;
    if (response.IsSuccessful()) answer.File = response.Body;
    answer.IsMissing = response.StatusCode == NOT_FOUND;
    reason = Orvex::Format("status {0}", response.StatusCode);
  } catch (const Engine::Error& error) {
    reason = error.what();
  }
  if (answer.IsMissing) {
    Logger.LogInfo("The content network has no " + url + ". Whoever asks shows something else.");
  } else if (!answer.File) {
    Logger.LogError(Orvex::Format("The content network didn't give {0}: {1}", url, reason));
  }
  co_return answer;
}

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

std::string CdnAssetDownloader::Tidy(std::string_view url) {
  std::string path(Orvex::Trim(url));
  while (path.ends_with('/') || path.ends_with('\\')) path.pop_back();
  return path;
}

void CdnAssetDownloader::OnCreated() {
  _listeners.Add(GetWorld().Get<Engine::Device>().Memory.Warned, [this] { _latest.clear(); });
}

void CdnAssetDownloader::KeepAWhile(const Ptr<Engine::Object>& picture) {
  constexpr size_t MOST = 24;
  if (LowMemoryHandler::IsValid() && LowMemoryHandler::Instance().IsLowMemoryDevice()) return;
  _latest.push_back(picture);
  if (_latest.size() > MOST) _latest.pop_front();
}

void CdnAssetDownloader::LoadTextAsync(const std::string& url) {
  if (_assetLoading.insert(FileNameOf(url)).second) Start(Load(url, &ReadText));
}

void CdnAssetDownloader::LoadTextureAsync(const std::string& url) {
  const std::string fileName = FileNameOf(url);
  if (const Ptr<Engine::Object> shown = _pictures[fileName].Lock())
    return EventDelegate::FireOnAssetLoaded(true, fileName, shown);
  if (_missing.contains(url)) return EventDelegate::FireOnAssetLoaded(false, fileName, nullptr);
  if (_assetLoading.insert(fileName).second) Start(Load(url, &ReadSprite));
}

void CdnAssetDownloader::Forget(const std::string& url) const {
  Kestova::EngineCommonService::Service().HttpService->Invalidate(
      Kestova::HttpRequestBuilder::Get(CdnUrl + url).Build());
}

Engine::Routine CdnAssetDownloader::Load(std::string url, Reader read) {
  const std::string fileName = FileNameOf(url);
  const Answer answer = co_await Download(CdnUrl + url);
  _assetLoading.erase(fileName);
  if (answer.IsMissing) _missing.insert(url);
  const Ptr<Engine::Object> asset = answer.File ? read(fileName, *answer.File) : nullptr;
  if (answer.File && !asset) Forget(url);
  if (read == &ReadSprite) _pictures[fileName] = asset;
  if (read == &ReadSprite && asset) KeepAWhile(asset);
  EventDelegate::FireOnAssetLoaded(bool(asset), fileName, asset);
}

}  // namespace Zal
