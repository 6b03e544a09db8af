// Fetches the list of the content that players download. What was fetched for the same game and content is
// kept on the device. Main thread only.
//
// The address is MANIFEST_URL + "?token=TOKEN&prefix=PREFIX&tags=a,b", the last two only when there are any.
// The token is the SHA-1 digest, in capitals, of the private key, the game's key, the build's code and the
// platform's asset key.
#pragma once
#include "base/content/server_manifest.h"
#include "net/runtime/forward.h"
#include "net/runtime/stepped_task.h"

namespace OrvexNet {

struct CacheModule;
class IHttpProtocol;
struct NetworkBehaviorInformation;
class StatusInfo;

class Manifest : public AsyncTask {
 public:
  Manifest(Engine::Ptr<IHttpProtocol> protocol, Engine::Ptr<NetworkBehaviorInformation> behavior,
           const Engine::Ptr<PlatformInformation>& platform, const Engine::Ptr<BuildInformation>& build,
           Engine::Ptr<NetworkInformation> network, Engine::Ptr<CacheLibrary> cache,
           Engine::Ptr<StatusInfo> status);

  // What is kept may be older than the servers.
  enum class Source { MayBeKept, Network };
  // Only the files whose names begin with the prefix and that have the tags, three at most. Run as a task, it
  // fetches all. Fails with one of the exceptions below, or a TaskTimeoutException.
  Engine::Task<> FetchAsync(std::string prefix, std::vector<std::string> tags,
                            Engine::CancellationToken token, Source source = Source::MayBeKept);
  // The latest one; empty before.
  const Orvex::ServerManifest& Response() const { return _response; }

  static CacheModule Caching();

 protected:
  Engine::Task<> RunImplAsync(Engine::CancellationToken token) override { return FetchAsync("", {}, token); }

 private:
  Engine::Task<std::string> Download(std::string url, Engine::CancellationToken token) const;
  bool CanCache() const;

  const Engine::Ptr<IHttpProtocol> _protocol;
  const Engine::Ptr<NetworkBehaviorInformation> _behavior;
  const Engine::Ptr<NetworkInformation> _network;
  const Engine::Ptr<CacheLibrary> _cache;
  const Engine::Ptr<StatusInfo> _status;
  const std::string _token;
  Orvex::ServerManifest _response;
};

class ManifestException : public Engine::Error {
  using Error::Error;
};
class ManifestFetchFailedException : public ManifestException {
 public:
  explicit ManifestFetchFailedException(std::exception_ptr cause)
      : ManifestException("Failed to get the manifest.", cause) {}
};
class ManifestTooManyTagsException : public ManifestException {
 public:
  explicit ManifestTooManyTagsException(size_t count)
      : ManifestException("There are " + std::to_string(count) + " tags and only 3 are supported.") {}
};
class ManifestParseFailedException : public ManifestException {
 public:
  explicit ManifestParseFailedException(std::exception_ptr cause)
      : ManifestException("Failed to parse the manifest.", cause) {}
};
class ManifestNoAssetsException : public ManifestException {
 public:
  ManifestNoAssetsException() : ManifestException("There seems to be no uploaded assets.") {}
};
class ManifestUnauthorizedException : public ManifestException {
 public:
  ManifestUnauthorizedException()
      : ManifestException("The request is not authorized, most likely due to a wrong private key.") {}
};
class ManifestServerErrorException : public ManifestException {
 public:
  explicit ManifestServerErrorException(int64_t code)
      : ManifestException("HTTP/1.1 " + std::to_string(code)), ResponseCode(code) {}
  const int64_t ResponseCode;
};

}  // namespace OrvexNet
