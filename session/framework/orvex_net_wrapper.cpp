#include "session/framework/orvex_net_wrapper.h"

#include "analytics/hub/monitoring_listeners.h"
#include "analytics/hub/performance_trace.h"
#include "content/localization/localization_loader.h"
#include "data/framework/running_game.h"
#include "engine/scene/template.h"
#include "engine/web/web_client.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/auth_services.h"
#include "net/auth/bootstrap.h"
#include "net/monitoring/monitoring_services.h"
#include "net/protocol/network_time_manager.h"
#include "net/protocol/protocol_services.h"
#include "net/runtime/language_information.h"
#include "net/runtime/network_information.h"
#include "net/runtime/runtime_services.h"
#include "net/services/service_clients.h"
#include "net/transport/transport_services.h"
#include "net/webservices/web_services.h"
#include "session/framework/login_gates.h"

namespace Zal {

using Engine::Ptr;

namespace {

const char* NameOf(OrvexNetWrapper::State state) {
  static constexpr const char* NAMES[] = {"NOT_INITIALIZED", "INITIALIZED", "DESTROYED"};
  return NAMES[static_cast<size_t>(state)];
}

// What the framework asks for besides its own services.
Ptr<Orvex::IServiceProvider> Provide(const Ptr<OrvexNet::ConfigurationOverrides>& settings) {
  if (!settings) return nullptr;
  return Engine::New<Orvex::DelegatingServiceProviderOf<OrvexNet::ConfigurationOverrides>>(nullptr, settings);
}

// The game's own services within the framework.
OrvexNet::FrameworkModule GameServices() {
  return {{Orvex::Service<MonitoringListeners, OrvexNet::IFirebaseTraceFactory>()
               .As<OrvexNet::IMonitoringConfiguration>()}};
}

}  // namespace

void OrvexNetWrapper::CheckUsable() {
  if (!IsUsable())
    throw Engine::InvalidOperation(std::string("Service is not ready because ") + NameOf(_state));
}

void OrvexNetWrapper::OnFirstFrame() {
  _state = State::NOT_INITIALIZED;
  GetWorld().Scenes.KeepAcrossScenes(Owner());
  Start(StartFramework(this));
}

Engine::Routine OrvexNetWrapper::StartFramework(OrvexNetWrapper* self) {
  co_await Engine::NextFrame();
  self->_framework = OrvexNet::Initializer::Initialize(
      {OrvexNet::RuntimeServices(), OrvexNet::TransportServices(), OrvexNet::MonitoringServices(),
       OrvexNet::ProtocolServices(), OrvexNet::WebServices(), OrvexNet::AuthServices(),
       OrvexNet::ServiceClients(), GameServices()},
      Provide(self->Settings));
  _state = State::INITIALIZED;
  PerformanceTrace::Instance().ReportTo(GetService<OrvexNet::MonitoringService>());
  if (LocalizationLoader::IsValid())
    LocalizationLoader::Instance().InformServersThrough(GetService<OrvexNet::LanguageInformation>());
  // The content network proves itself like all of the backend.
  const std::string authorities = GetService<OrvexNet::NetworkInformation>()->TrustedAuthoritiesFile;
  self->GetWorld().Set(
      std::make_shared<Engine::WebClient>(Engine::WebSettings{.AuthorityFile = authorities}));

  for (const ToSpawnElement& element : self->GlobalToSpawn) SpawnElement(element);
  self->_listeners.Add(GetService<OrvexNet::Bootstrap>()->OnPostLoginEvent, self,
                       &OrvexNetWrapper::OnPostLogin);
  GetService<OrvexNet::NetworkTimeManager>()->SyncEveryLogin = true;
  EventDelegate::FireOrvexNetInitializedEvent();
}

void OrvexNetWrapper::OnDestroyed() {
  PerformanceTrace::Instance().ReportTo(nullptr);
  _state = State::DESTROYED;
  if (const auto ending = std::exchange(_framework, nullptr)) ending->Dispose();
}

// Whether the player is a child is known once he has passed the gates.
void OrvexNetWrapper::OnPostLogin() {
  _listeners.Clear();
  if (GetWorld().Get<LoginGates>().IsAgeMissing()) {
    _listeners.Add(EventDelegate::PopupLegalActionEvent, this, &OrvexNetWrapper::InitializePostLoginWorker);
  } else {
    InitializePostLoginWorker();
  }
}

void OrvexNetWrapper::InitializePostLoginWorker() {
  _listeners.Clear();
  for (const ToSpawnElement& element : PostLoginToSpawn) {
    if (!element.RestrictAge || !RunningGame::Current().IsChild()) SpawnElement(element);
  }
}

void OrvexNetWrapper::SpawnElement(const ToSpawnElement& element) {
  Engine::Instantiate(*element.Template, element.Where.Get());
}

uint32_t GameConfiguration::ServerProtocol() {
  return static_cast<uint32_t>(
      OrvexNetWrapper::GetService<OrvexNet::Configuration>()->TryGetInteger("ServerProtocol").value_or(0));
}

}  // namespace Zal
