#include "net/protocol/protocol_services.h"

#include "net/protocol/game_server_facade.h"
#include "net/protocol/sfc_behavior_mediator.h"
#include "net/protocol/sfc_critical_retry.h"
#include "net/protocol/sfc_endpoint.h"
#include "net/protocol/sfc_idle_strategy.h"
#include "net/runtime/build_information.h"
#include "net/runtime/configuration.h"
#include "net/runtime/language_information.h"
#include "net/runtime/network_information.h"
#include "net/runtime/preferences.h"

namespace OrvexNet {

namespace {

// A service that is known as what it is.
template <class T, class... Dependencies>
Orvex::ServiceDeclaration Known() {
  return Orvex::Service<T, Dependencies...>().template As<T>();
}

}  // namespace

FrameworkModule ProtocolServices() {
  using Behavior = NetworkBehaviorInformation;
  return {{Known<Behavior, Configuration>(),
           Known<SequenceCounter>(),
           Known<SfcPendingList>(),
           Known<SfcOfflineList>(),
           Known<SfcLimiterList>(),
           Known<SfcConnectivity>(),
           Known<SfcProtocolDecorator, IConnectionManager, SocketManager, Behavior, SfcPendingList,
                 Orvex::OptionalService<DebugEventMediator>>(),
           Known<SfcIdleStrategy, Behavior, SequenceCounter, SfcProtocolDecorator>(),
           Known<SfcLimiter, Behavior, NetworkTimeProvider, SfcLimiterList,
                 Orvex::OptionalService<IDisabledServices>>(),
           Known<SfcRequestManager, AccountInformation, CacheController, Behavior, SequenceCounter,
                 SfcConnectivity, SfcLimiter, SfcLimiterList, SfcOfflineList, SfcProtocolDecorator>(),
           Known<SfcLimiterManager, AccountInformation, SfcLimiter, SfcRequestManager>(),
           Known<NetworkTimeManager, NetworkTimeProvider, SfcConnectivity, SfcRequestManager>(),
           Known<SfcToken, NetworkTimeProvider>(),
           Known<SfcTokenController, Behavior, Preferences, SfcConnectivity, SfcProtocolDecorator,
                 SocketManager, SfcToken>(),
           Known<LoginRequestHelper, BuildInformation, DeviceInformation, LanguageInformation,
                 NetworkInformation, Preferences>(),
           Known<SessionOpener, AccountInformation, NetworkTimeManager, SessionInformation,
                 SfcProtocolDecorator, SfcRequestManager>(),
           Known<SfcConnectionController, SfcConnectivity, SfcLimiterManager, SfcProtocolDecorator>(),
           Known<SfcBehaviorMediator, Behavior, SfcConnectivity, SfcConnectionController, SfcLimiter,
                 SfcLimiterList, SfcOfflineList, SfcPendingList, SfcProtocolDecorator, SfcRequestManager>(),
           Known<SfcCriticalRetry, DeviceInformation, ApplicationDirectoryManager, SessionInformation,
                 SfcRequestManager>(),
           Known<SfcEndpointServices, AccountInformation, CacheController, IConnectionManager,
                 Orvex::OptionalService<DebugEventMediator>, Orvex::OptionalService<IDisabledServices>,
                 Behavior, NetworkTimeProvider, SequenceCounter, SocketManager>(),
           Orvex::Service<GameServer, Behavior, Connectivity, SfcConnectivity, SfcConnectionController,
                          SessionOpener, SfcCriticalRetry, SfcProtocolDecorator, SfcRequestManager,
                          SocketManager, Orvex::OptionalService<ISfcConnectionService>>()
               .As<IGameServer>()},
          {}};
}

}  // namespace OrvexNet
