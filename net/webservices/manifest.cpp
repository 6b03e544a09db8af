#include "net/webservices/manifest.h"

#include "base/support/hash_helper.h"
#include "engine/fields/fields.h"
#include "net/protocol/disconnection.h"
#include "net/protocol/network_behavior.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/device_information.h"
#include "net/runtime/network_information.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/request_error.h"
#include "net/webservices/status.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

namespace {

// The manifests as they came, by what was asked for.
struct CachedManifests : Engine::Object {
  void Describe(Engine::Fields& fields) override {
    fields("AssetsVersion", AssetsVersion);
    fields("Manifests", Manifests);
  }
  std::string AssetsVersion;
  Orvex::Dictionary<std::string, std::string> Manifests;
};

std::string TokenOf(const NetworkInformation& network, const BuildInformation& build,
                    const PlatformInformation& platform) {
  return Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(
      Orvex::DigestKind::Sha1,
      network.PrivateKey + build.GameKey + network.BuildCode + platform.ToAssetKey()));
}

}  // namespace

CacheModule Manifest::Caching() {
  return {{CacheableType::Of<CachedManifests>({Persistence::Disk, Scope::Device, LoadCondition::OnSend},
                                              {.FormatVersion = 1})},
          {}};
}

Manifest::Manifest(Ptr<IHttpProtocol> protocol, Ptr<NetworkBehaviorInformation> behavior,
                   const Ptr<PlatformInformation>& platform, const Ptr<BuildInformation>& build,
                   Ptr<NetworkInformation> network, Ptr<CacheLibrary> cache, Ptr<StatusInfo> status)
    : _protocol(std::move(protocol)),
      _behavior(std::move(behavior)),
      _network(std::move(network)),
      _cache(std::move(cache)),
      _status(std::move(status)),
      _token(TokenOf(*_network, *build, *platform)) {}

Task<> Manifest::FetchAsync(std::string prefix, std::vector<std::string> tags,
                            Engine::CancellationToken token, Source source) {
  if (tags.size() > 3) throw ManifestTooManyTagsException(tags.size());
  std::ranges::stable_sort(tags, {}, [](const std::string& tag) { return Orvex::ToLower(tag); });
  const std::string joined = Orvex::Join(tags, ",");
  const std::string name = prefix.empty() && tags.empty() ? "" : prefix + "/" + joined;

  static const TypeCacheKey KEY = TypeCacheKey::Make<CachedManifests>();
  Ptr<CachedManifests> cached;
  if (CanCache() && source == Source::MayBeKept) {
    cached = _cache->Get<CachedManifests>(KEY);
    if (!cached || cached->AssetsVersion != _status->Info()->AssetsVersion) {
      cached = Engine::New<CachedManifests>();
      cached->AssetsVersion = _status->Info()->AssetsVersion;
    }
    if (const std::string* known = cached->Manifests.Find(name)) {
      _response = Orvex::ServerManifest::Load(*known);
      co_return;
    }
  }

  std::string url = _network->ManifestUrl + "?token=" + _token;
  if (!prefix.empty()) url += "&prefix=" + prefix;
  if (!joined.empty()) url += "&tags=" + joined;
  const std::string document = co_await Download(url, token);
  try {
    _response = Orvex::ServerManifest::Load(document);
  } catch (const Engine::Error&) {
    throw ManifestParseFailedException(std::current_exception());
  }
  if (!cached) co_return;
  cached->Manifests[name] = document;
  _cache->SaveEntry(KEY, Engine::New<CacheEntry>(CacheEntry{{}, cached}));
}

Task<std::string> Manifest::Download(std::string url, Engine::CancellationToken token) const {
  try {
    const RawHttpResponse answer =
        co_await _protocol->SendAsync({HttpMethod::Get, url}, token, _behavior->HttpTimeout);
    if (!HttpError::ParseStatusCode(answer.Code)) co_return answer.Body;
    if (answer.Code == 401) throw ManifestUnauthorizedException();
    if (answer.Code == 404) throw ManifestNoAssetsException();
    throw ManifestServerErrorException(answer.Code);
  } catch (const Engine::TimeoutError&) {
    throw TaskTimeoutException(typeid(Manifest), std::current_exception());
  } catch (const NetworkException&) {
    throw ManifestFetchFailedException(std::current_exception());
  }
}

bool Manifest::CanCache() const { return _status->Info() && !_network->UsingLocalAssetServer; }

}  // namespace OrvexNet
