// Where the servers are. The configuration document may fix an address; otherwise the backend assigns it.
// Main thread only.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "net/runtime/build_information.h"

namespace OrvexNet {

struct AddressInformation {
  bool IsValid() const { return !Hostname.empty() && Port >= 1 && Port <= 65535; }
  // "https://host:port"; empty when it isn't valid.
  std::string ToText() const;
  bool operator==(const AddressInformation&) const = default;

  std::string Hostname;
  int32_t Port = 0;
  bool Secure = true;
};

class NetworkInformation {
 public:
  NetworkInformation(const Engine::Ptr<BuildInformation>& build,
                     const Engine::Ptr<Configuration>& configuration,
                     const Engine::Ptr<PlatformInformation>& platform);

  // --- Fixed by the build and its document
  std::string BuildCode;
  std::string BuildKey;
  // Of the web services; ends with "/".
  std::string RootUrl;
  std::string ManifestUrl;
  // For the content manifest's service.
  std::string PrivateKey;
  std::string ConnectivityCheckHost;
  // A PEM file with the authorities that sign the servers' certificates; empty for those that the system
  // trusts.
  std::string TrustedAuthoritiesFile;
  bool UsingLocalAssetServer;
  bool UsingLocalGameServer;
  // Each replaces its part of the assigned address.
  std::string GameServerUrl;
  std::optional<int32_t> GameServerPort;
  std::optional<bool> GameServerSecure;

  // --- Assigned by the backend
  std::optional<AddressInformation> Matchmaking, Presence, Chat;
  // None until a host and a port are known.
  std::optional<AddressInformation> GameServer() const;
  void SetGameServer(std::optional<AddressInformation> address) { _gameServer = std::move(address); }
  // Of the environment's web services; empty until it is known.
  const std::string& EnvironmentUrl() const { return _environmentUrl; }
  // Changes nothing when the document fixes the address.
  void SetEnvironmentUrl(const std::string& domain);

 private:
  std::optional<AddressInformation> _gameServer;
  std::string _environmentUrl;
  const bool _isEnvironmentFixed;
};

}  // namespace OrvexNet
