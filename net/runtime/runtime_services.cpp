#include "net/runtime/runtime_services.h"

#include "net/runtime/build_information.h"
#include "net/runtime/cache_controller.h"
#include "net/runtime/configuration.h"
#include "net/runtime/device_information.h"
#include "net/runtime/engine_host.h"
#include "net/runtime/glimra_time_provider.h"
#include "net/runtime/language_information.h"
#include "net/runtime/network_information.h"
#include "net/runtime/network_time.h"
#include "net/runtime/preferences.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {

using Orvex::OptionalService;
using Orvex::Service;

FrameworkModule RuntimeServices() {
  return {
      {Service<LifeCycleManager, SceneObjectManager>().AsItself(),
       Service<CoroutineManager, SceneObjectManager>().AsItself(),
       Service<DeviceInformation>().AsItself(),
       Service<PlatformInformation>().AsItself(),
       Service<DirectoryManager>().AsItself(),
       Service<Configuration, DirectoryManager, PlatformInformation,
               OptionalService<ConfigurationOverrides>>()
           .AsItself(),
       Service<BuildInformation, Configuration, PlatformInformation>().AsItself(),
       Service<LegislationInformation, Configuration>().AsItself(),
       Service<LanguageInformation, PlatformInformation>().AsItself(),
       Service<NetworkInformation, BuildInformation, Configuration, PlatformInformation>().AsItself(),
       Service<NetworkTimeProvider>().AsItself(),
       Service<GlimraTimeProvider, NetworkTimeProvider>().As<Orvex::IGlimraTimeProvider>(),
       Service<MainAccountInformation>().AsItself(),
       Service<AccountInformation, MainAccountInformation>().AsItself(),
       Service<SessionInformation, AccountInformation>().AsItself(),
       Service<ApplicationDirectoryManager, DirectoryManager, MainAccountInformation>().AsItself(),
       Service<StorageCipher, Configuration>().AsItself(),
       Service<Preferences, DirectoryManager, StorageCipher>().AsItself(),
       Service<CacheStrategy, ApplicationDirectoryManager, CacheDeclarations, Configuration, StorageCipher>()
           .AsItself(),
       Service<CacheLibrary, BuildInformation, CacheStrategy, CacheDeclarations,
               OptionalService<Orvex::ITracerProvider>>()
           .AsItself(),
       Service<CacheController, CacheLibrary, CacheDeclarations>().AsItself()}};
}

}  // namespace OrvexNet
