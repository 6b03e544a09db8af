#include "app/local_backend.h"

#include "backend/servers.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

namespace Zal {

using Orvex::JsonValue;

Engine::Ptr<OrvexNet::ConfigurationOverrides> StartLocalBackend(Engine::World& world) {
  const Engine::Directories& directories = world.Get<Engine::Directories>();
  Backend::Settings settings{Engine::Folder(directories.Persistent.PathOf("backend")), directories.Package};
  settings.RequestHashWord = "fable";
  settings.RequestSigningWord = "quill";
  const auto& servers = world.Set(std::make_shared<Backend::Servers>(settings));

  const auto overrides = Engine::New<OrvexNet::ConfigurationOverrides>();
  overrides->Values = {
      {"RootUrl", servers.RootUrl()},
      {"CdnUrl", servers.RootUrl() + "content/"},
      {"TrustedAuthoritiesFile", servers.AuthorityFile()},
      {"GameServerUrl", nullptr},
      {"GameServerPort", nullptr},
      {"SessionProtocol", JsonValue::Object{{"RequestHashWord", settings.RequestHashWord}}},
      {"WebServices", JsonValue::Object{{"RequestSigningWord", settings.RequestSigningWord}}}};
  return overrides;
}

}  // namespace Zal
