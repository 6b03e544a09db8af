#include "net/runtime/runtime_services.h"

#include "net/runtime/build_information.h"
#include "net/runtime/cache_controller.h"
#include "net/runtime/configuration.h"
#include "net/runtime/device_information.h"
#include "net/runtime/engine_host.h"
#include "net/runtime/language_information.h"
#include "net/runtime/network_information.h"
#include "net/runtime/network_time.h"
#include "net/runtime/preferences.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {

using Orvex::OptionalService;

namespace {

// A service that is known as what it is.
template <class T, class... Dependencies>
Orvex::ServiceDeclaration Known() {
  return Orvex::Service<T, Dependencies...>().template As<T>();
}

}  // namespace

FrameworkModule RuntimeServices() {
  return {
      {Known<LifeCycleManager, SceneObjectManager>(),
       Known<CoroutineManager, SceneObjectManager>(),
       Known<DeviceInformation>(),
       Known<PlatformInformation>(),
       Known<DirectoryManager>(),
       Known<Configuration, DirectoryManager, PlatformInformation, OptionalService<ConfigurationOverrides>>(),
       Known<BuildInformation, Configuration, PlatformInformation>(),
       Known<LegislationInformation, Configuration>(),
       Known<LanguageInformation, PlatformInformation>(),
       Known<NetworkInformation, BuildInformation, Configuration, PlatformInformation>(),
       Known<NetworkTimeProvider>(),
       Known<MainAccountInformation>(),
       Known<AccountInformation, MainAccountInformation>(),
       Known<SessionInformation, AccountInformation>(),
       Known<ApplicationDirectoryManager, DirectoryManager, MainAccountInformation>(),
       Known<StorageCipher, Configuration>(),
       Known<Preferences, DirectoryManager, StorageCipher>(),
       Known<CacheStrategy, ApplicationDirectoryManager, CacheDeclarations, Configuration, StorageCipher>(),
       Known<CacheLibrary, BuildInformation, CacheStrategy, CacheDeclarations,
             OptionalService<Orvex::ITracerProvider>>(),
       Known<CacheController, CacheLibrary, CacheDeclarations>()}};
}

}  // namespace OrvexNet
