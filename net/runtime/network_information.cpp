#include "net/runtime/network_information.h"

#include "base/values/text.h"
#include "net/runtime/configuration.h"
#include "net/runtime/device_information.h"

namespace OrvexNet {

using Orvex::Format;

std::string AddressInformation::ToText() const {
  return IsValid() ? Format("https://{0}:{1}", Hostname, Port) : "";
}

NetworkInformation::NetworkInformation(const Engine::Ptr<BuildInformation>& build,
                                       const Engine::Ptr<Configuration>& configuration,
                                       const Engine::Ptr<PlatformInformation>& platform)
    : PrivateKey(configuration->GetString("PrivateKey")),
      TrustedAuthoritiesFile(configuration->GetString("TrustedAuthoritiesFile")),
      GameServerUrl(configuration->GetString("GameServerUrl")),
      GameServerPort(configuration->TryGetInteger("GameServerPort")),
      GameServerSecure(configuration->TryGetBoolean("GameServerSecure")),
      _environmentUrl(configuration->GetString("EnvironmentUrl")),
      _isEnvironmentFixed(!_environmentUrl.empty()) {
  const std::string domain = configuration->GetString("BackendDomain");
  BuildCode =
      Format("{0}.{1}a{2}", build->GameVersion, build->IsDevelopment ? "d" : "p", platform->ToBuildCode());
  BuildKey = Format("{0}-{1}", build->GamePrefix, Orvex::Replace(BuildCode, ".", "-"));
  RootUrl = configuration->GetString("RootUrl", Format("https://{0}.{1}:9443/", BuildKey, domain));

  ManifestUrl = configuration->GetString("ManifestUrl");
  UsingLocalAssetServer = !ManifestUrl.empty();
  if (!UsingLocalAssetServer) {
    ManifestUrl =
        Format("{0}assets/1.0/{1}/{2}/{3}", RootUrl, build->GameKey, BuildCode, platform->ToAssetKey());
  }
  UsingLocalGameServer = !GameServerUrl.empty() || GameServerPort || GameServerSecure;
  ConnectivityCheckHost = configuration->GetString("ConnectivityCheckHost");
  if (ConnectivityCheckHost.empty()) ConnectivityCheckHost = domain;
}

std::optional<AddressInformation> NetworkInformation::GameServer() const {
  AddressInformation address = _gameServer.value_or(AddressInformation());
  if (!GameServerUrl.empty()) address.Hostname = GameServerUrl;
  if (GameServerPort) address.Port = *GameServerPort;
  if (GameServerSecure) address.Secure = *GameServerSecure;
  return address.Port == 0 || address.Hostname.empty() ? std::nullopt : std::optional(address);
}

void NetworkInformation::SetEnvironmentUrl(const std::string& domain) {
  if (!_isEnvironmentFixed) _environmentUrl = "https://" + domain;
}

}  // namespace OrvexNet
