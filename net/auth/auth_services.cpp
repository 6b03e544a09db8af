#include "net/auth/auth_services.h"

#include "net/auth/bootstrap.h"
#include "net/auth/credential_manager.h"
#include "net/auth/data_privacy.h"
#include "net/auth/go_to_same_server.h"
#include "net/auth/login_preferences.h"
#include "net/auth/loop_congregate.h"
#include "net/auth/session_reconnection.h"
#include "net/auth/visitor.h"
#include "net/protocol/game_server.h"
#include "net/protocol/session_login.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/device_information.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/manifest.h"
#include "net/webservices/request_dispatcher.h"
#include "net/webservices/status.h"

namespace OrvexNet {

using Orvex::Service;

FrameworkModule AuthServices() {
  return {
      {Service<SfcConnectionService, ServiceAccessor>().As<ISfcConnectionService>(),
       Service<CredentialSecurity, IDisabledServices>().AsItself(),
       Service<CredentialManager, Preferences, SfcConnectivity, IGameServer, CredentialSecurity>().AsItself(),
       Service<LoginMethodServices, CredentialManager, CredentialSecurity, IGameServer, NetworkInformation,
               SfcConnectivity, Status>()
           .AsItself(),
       Service<LoopCongregate, LoginMethodServices, SfcTokenController>().AsItself(),
       Service<Visitor, LoginMethodServices, Preferences, LoginRequestHelper, SessionInformation>()
           .AsItself(),
       Service<LegislationServices, Preferences, StatusInfo, SessionInformation, NetworkTimeProvider,
               IDisabledServices, IGameServer, IDataPrivacy>()
           .AsItself(),
       Service<EngineDataPrivacy, Preferences, IHttpProtocol, NetworkInformation, DeviceInformation,
               LegislationInformation>()
           .As<IDataPrivacy>(),
       Service<Coppa, LegislationServices>().AsItself(), Service<Gdpr, LegislationServices>().AsItself(),
       Service<TermsOfService, Preferences>().AsItself(), Service<LoginPreferences, Preferences>().AsItself(),
       Service<PostLoginTasks>().AsItself(),
       Service<BootstrapServices, LoginMethodServices, CacheLibrary, DeviceInformation, LoginPreferences,
               SfcTokenController, Coppa, Gdpr, TermsOfService, StatusInfo, Manifest, PostLoginTasks,
               RequestDispatcher>()
           .AsItself(),
       Service<Bootstrap, BootstrapServices>().AsItself(),
       Service<GoToSameServer, Bootstrap, IGameServer, SessionInformation>().AsItself()},
      // An account's credentials may stand in for an answer that the server holds back.
      {{CacheableType::Of<GetCredentialsResponse>({Persistence::Session, Scope::User,
                                                   LoadCondition::OnThrottled,
                                                   Orvex::TimeSpan::FromMinutes(15)})},
       {}}};
}

}  // namespace OrvexNet
