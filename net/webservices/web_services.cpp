#include "net/webservices/web_services.h"

#include "base/schema/serializer_provider.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/cache_controller.h"
#include "net/runtime/configuration.h"
#include "net/runtime/device_information.h"
#include "net/runtime/language_information.h"
#include "net/transport/debug_event_mediator.h"
#include "net/transport/dns_resolver.h"
#include "net/webservices/access_token.h"
#include "net/webservices/connection_wrappers.h"
#include "net/webservices/environment_protocol.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/manifest.h"
#include "net/webservices/outside_services_protocol.h"
#include "net/webservices/request_dispatcher.h"
#include "net/webservices/request_policy.h"
#include "net/webservices/sending_queue.h"
#include "net/webservices/status.h"
#include "net/webservices/validator_library.h"

namespace OrvexNet {

using Engine::New;
using Engine::Ptr;
using Orvex::Service;

namespace {

// Puts the chains of the services together.
class WebServiceChains {
 public:
  WebServiceChains(const Ptr<RequestDispatcher>& dispatcher, const Ptr<AccountInformation>& account,
                   const Ptr<NetworkBehaviorInformation>& behavior, const Ptr<CacheController>& cache,
                   const Ptr<Configuration>& configuration, const Ptr<Connectivity>& connectivity,
                   const Ptr<IHttpProtocol>& protocol, const Ptr<NetworkInformation>& network,
                   const Ptr<NetworkTimeProvider>& time, const Ptr<PolicyRegistry>& policies,
                   const Ptr<SfcToken>& token, const Ptr<ValidatorLibrary>& validators) {
    const Ptr<NetworkTime> serverTime(
        std::shared_ptr<NetworkTime>(time.Shared(), &time->GetNetworkTime(Backend::Sorvel1)));
    const WebServiceCaller caller{
        account, token, serverTime,
        configuration->GetObjectOrDefault<WebServicesConfiguration>().RequestSigningWord};

    for (const Route* route : {&Routes::OutsideServices, &Routes::Geoloc, &Routes::Matchmaking}) {
      dispatcher->Add(*route, [=] {
        Ptr<IHttpConnection> chain = New<OutsideServicesProtocolHandler>(network->RootUrl, protocol, caller);
        chain = New<CookieHandler>(chain);
        chain = New<SendingQueue>(chain, serverTime, *route, behavior->HttpTimeout);
        chain = New<CheckConnectivitySorvel1>(chain, connectivity, token);
        chain = New<PayloadCacheHandler>(chain, cache);
        return Ptr<IHttpConnection>(New<ValidationHandler>(chain, validators));
      });
    }
    dispatcher->Add(Routes::Status, [=] {
      return Ptr<IHttpConnection>(New<CheckConnectivitySorvel1>(
          New<StatusProtocolHandler>(network->RootUrl, protocol, caller), connectivity, token));
    });
    // The session is looked at before each further try, too.
    dispatcher->Add(Routes::Verezi, [=] {
      Ptr<IHttpConnection> chain = New<VereziProtocolHandler>(network, protocol);
      chain = New<TokenAuthorizationHandler>(chain, token);
      chain = New<CheckConnectivitySorvel1>(chain, connectivity, token);
      chain = New<PolicyConnectionDecorator>(chain, policies);
      return Ptr<IHttpConnection>(New<CheckConnectivitySorvel1>(chain, connectivity, token));
    });
  }
};

// Everything that the backends describe with schemas.
struct BackendSchemas : Orvex::SerializerProvider {
  BackendSchemas() : SerializerProvider({SorvelAccessToken::Schemas()}) {}
};

}  // namespace

FrameworkModule WebServices() {
  return {
      {Service<UserAgentProvider, BuildInformation, NetworkInformation, DeviceInformation>()
           .As<IUserAgentProvider>(),
       Service<HttpProtocol, NetworkInformation, IUserAgentProvider, DebugEventMediator>()
           .As<IHttpProtocol>(),
       Service<DisabledServices>().AsItself().As<IDisabledServices>(),
       Service<StatusInfo, DisabledServices>().AsItself(),
       Service<Status, IHttpProtocol, IDnsResolver, LanguageInformation, NetworkBehaviorInformation,
               NetworkInformation, SfcToken, StatusInfo>()
           .AsItself(),
       Service<Manifest, IHttpProtocol, NetworkBehaviorInformation, PlatformInformation, BuildInformation,
               NetworkInformation, CacheLibrary, StatusInfo>()
           .AsItself(),
       Service<ValidatorLibrary, Orvex::IServiceProvider>().AsItself(),
       Service<BackendSchemas>().As<Orvex::SerializerProvider>(),
       Service<RequestDispatcher, NetworkBehaviorInformation, IDisabledServices, BuildInformation>()
           .AsItself(),
       Service<PolicyRegistry>().AsItself(), Service<Sorvel2ClassicPolicy, PolicyRegistry, Connectivity>(),
       Service<WebServiceChains, RequestDispatcher, AccountInformation, NetworkBehaviorInformation,
               CacheController, Configuration, Connectivity, IHttpProtocol, NetworkInformation,
               NetworkTimeProvider, PolicyRegistry, SfcToken, ValidatorLibrary>()},
      Manifest::Caching()};
}

}  // namespace OrvexNet
