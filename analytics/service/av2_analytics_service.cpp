#include "analytics/service/av2_analytics_service.h"

#include <algorithm>

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/tracking_words.h"
#include "analytics/reports/reports.h"
#include "analytics/service/creature_items.h"
#include "analytics/service/player_state.h"
#include "analytics/service/transactions.h"
#include "analytics/service/treatments.h"
#include "commands/framework/ask.h"
#include "core/developers/debug_options.h"
#include "data/framework/assets_manager.h"
#include "engine/device/device.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "events/store_events.h"
#include "net/auth/legislation.h"
#include "net/protocol/sfc_limiter.h"
#include "net/runtime/build_information.h"
#include "net/runtime/configuration.h"
#include "net/runtime/network_information.h"
#include "net/runtime/session_information.h"
#include "net/services/stored_records.h"
#include "net/webservices/status.h"
#include "platform/consent/compliance_service.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/movo_service.h"
#include "sdk/analytics/event_validator.h"
#include "sdk/analytics/records/social_events.h"
#include "sdk/common/scoped_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/time/time_util.h"

namespace Zal {

using TheKit = Kestova::Analytics::AnalyticsService;
using Kestova::ComplianceService;
using Kestova::PermissionName;
using Kestova::PermissionValue;
using namespace Kestova::Analytics;

namespace {

bool IsConnected() { return LoginManager::IsValid() && LoginManager::Instance().IsConnected(); }

ConnectionType GetConnectionType() {
  if (!IsConnected()) return ConnectionType::Offline;
  const Engine::Reachability reachability = Engine::World::Current().Get<Engine::Device>().Reachability;
  return reachability == Engine::Reachability::ReachableViaLocalAreaNetwork ? ConnectionType::Local
                                                                            : ConnectionType::Mobile;
}

// None before the player's age and choices can be known.
ComplianceService* Compliance() {
  using Kestova::ScopedService;
  return ScopedService::Has<ComplianceService>() ? &ScopedService::GetService<ComplianceService>() : nullptr;
}
bool IsPermitted(PermissionName name) {
  const ComplianceService* const compliance = Compliance();
  return !compliance || compliance->PlayerPermission(name) == PermissionValue::Permitted;
}

// As they are now.
bool HasAgreedToTerms() {
  const auto terms = OrvexNetWrapper::GetService<OrvexNet::TermsOfService>();
  terms->Update(OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info()->TosUrl);
  return terms->Result() == OrvexNet::TermsOfServiceResult::NoNeedToShowTos;
}

// Of his device, and, once he has logged in, his own. Empty ones aren't known.
std::map<IdType, std::string> IdentifiersOfPlayer() {
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  return {
      {IdType::Movo, Kestova::MovoService::Service().GetIdentifier()},
      {IdType::ThirdPartyUserIdentifier, session->AccountId() ? std::to_string(*session->AccountId()) : ""},
      {IdType::BackendId, session->CustomerId()}};
}

// A notification that he has tapped leads to the game, too.
AppOpenMethod GetOpenMethod() {
  Engine::World& world = Engine::World::Current();
  if (!world.Get<OpeningLink>().Find().empty()) return AppOpenMethod::URL;
  const bool isNotified = world.Get<Engine::Device>().Notifications.OpenedGame.has_value();
  return isNotified ? AppOpenMethod::LocalNotification : AppOpenMethod::Standard;
}
std::optional<std::string> GetOpenInfo() {
  const std::string link = Engine::World::Current().Get<OpeningLink>().Find();
  return link.empty() ? std::nullopt : std::optional(link);
}

// The kit's classes of age begin with the one that isn't known yet.
std::optional<Kestova::Analytics::AgeClass> ToReported(Kestova::AgeClass age) {
  if (age == Kestova::AgeClass::UnknownAge) return std::nullopt;
  return Kestova::Analytics::AgeClass(int(age) - 1);
}

// Developers read in the log what is wrong with the game's reports.
void ValidateEvents(const std::string& endpoint) {
  using Kestova::ScopedService;
  ScopedService::InitService<EventValidator>([endpoint](Kestova::ICommonService& common) {
    return std::make_shared<EventValidator>(TheKit::Service(), common.RawHttpService, endpoint);
  });
  ScopedService::GetService<EventValidator>();
}

}  // namespace

void AV2AnalyticsService::Begin() {
  AnalyticsManager& manager = AnalyticsManager::Instance();
  if (!manager.GetAnalyticsService(ServiceKind::AV2)) manager.AddService(Engine::New<AV2AnalyticsService>());
}

AV2AnalyticsService::AV2AnalyticsService() { FollowGame(); }

bool AV2AnalyticsService::IsEnabledByServer() {
  return !OrvexNetWrapper::IsUsable() ||
         !OrvexNetWrapper::GetService<OrvexNet::IDisabledServices>()->IsDisabled(SERVICE_NAME);
}

TheKit* AV2AnalyticsService::Kit() {
  return IsEnabledByServer() && Kestova::ScopedService::Has<TheKit>() ? &TheKit::Service() : nullptr;
}

std::optional<Orvex::Guid> AV2AnalyticsService::SessionId() {
  const TheKit* const kit = Kit();
  return kit ? std::optional(kit->SessionUuid().Value()) : std::nullopt;
}

// --- The kit

void AV2AnalyticsService::FollowStatus() {
  if (!OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info()) return;
  if (Kestova::ScopedService::Has<TheKit>()) TheKit::Service().SetWanted(IsEnabledByServer());
  StartKit();
}

void AV2AnalyticsService::StartKit() {
  if (Kestova::ScopedService::Has<TheKit>() || !OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info() ||
      !IsEnabledByServer() || LegislationUtil::AgeGate::ShowAgeGate() || !HasAgreedToTerms())
    return;
  const auto configuration = OrvexNetWrapper::GetService<OrvexNet::Configuration>();
  const bool isDevelopment = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>()->IsDevelopment;
  auto settings = configuration->GetObjectOrDefault<AnalyticsSettings>();
  settings.Game = {ANALYTICS_GAME_NAME, Market::Google};
  settings.Identifiers = IdentifiersOfPlayer();
  settings.AppBuild = isDevelopment ? AppBuild::DevelopmentBuildOnly : AppBuild::ProductionBuildOnly;
  settings.IsPink = isDevelopment;
  settings.UserIdPrecedence = {
      IdType::ThirdPartyUserIdentifier, IdType::KestovaId,  IdType::SignInWithAppleUserId,
      IdType::GooglePlayServices,       IdType::FacebookId, IdType::GoogleAdvertisingId};
  if (settings.CollectorEndpointUri.empty())
    settings.CollectorEndpointUri = OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>()->RootUrl +
                                    "app/analytics-collector/v1/messages";
  settings.IsPlayerChild = Compliance() && Compliance()->State().AgeClass == Kestova::AgeClass::Child;
  settings.MayTellAdvertisingId = IsPermitted(PermissionName::BehavioralMarketingAdvertising);
  const auto ifKnown = [isKnown = _isPlayerKnown](auto get) {
    return [isKnown, get]() -> std::optional<decltype(get())> {
      return *isKnown ? std::optional(get()) : std::nullopt;
    };
  };
  TheKit::Init(settings, {.GameBalances = ifKnown(&GetGameBalances),
                          .PlayerState = ifKnown(&GetPlayerState),
                          .SessionStartCustomData = &DefaultCustomData,
                          .SessionEndCustomData = &DefaultCustomData,
                          .ConnectionType = &GetConnectionType,
                          .OpenMethod = &GetOpenMethod,
                          .OpenInfo = &GetOpenInfo});
  if (DebugOptions::IsCheatEnabled())
    ValidateEvents(settings.SdkEndpointUri.empty() ? settings.CollectorEndpointUri : settings.SdkEndpointUri);
  TellIdentifiers();
  TellChoices();
}

void AV2AnalyticsService::TellIdentifiers() {
  TheKit* const kit = Kit();
  if (!kit) return;
  for (const auto& [type, id] : IdentifiersOfPlayer()) kit->Identifiers().SetIdentifier(type, id);
  // By which data the player plays.
  const int64_t data = LoginManager::IsValid() ? LoginManager::Instance().LoadedDataVersion() : 0;
  if (data != 0) kit->Identifiers().SetConfigFingerprint(std::to_string(data));
}

// By his age, and by what he agreed to.
void AV2AnalyticsService::TellChoices() {
  TheKit* const kit = Kit();
  if (!kit || !Compliance()) return;
  kit->SetPushNotificationsRestricted(!IsPermitted(PermissionName::PushNotifications));
  auto platform = Kestova::EngineCommonService::Service().GetPlatformIdentifiers();
  if (!IsPermitted(PermissionName::BehavioralMarketingAdvertising)) platform.AdvertisingId = {};
  kit->Identifiers().SetPlatformIdentifiers(platform);

  const Kestova::ComplianceState& state = Compliance()->State();
  if (std::exchange(_toldAge, state.AgeClass) != state.AgeClass)
    kit->SetAgeState(ToReported(state.AgeClass), ToReported(state.PreviousAgeClass));
  const PermissionValue* const sharing = state.ComplianceStatus.Find(Kestova::ComplianceOption::DataSharing);
  if (!sharing || std::exchange(_toldSharing, *sharing) == *sharing) return;
  kit->SendCompliance(
      {{ComplianceOption::DataSharing,
        *sharing == PermissionValue::Permitted ? ComplianceChoice::OptIn : ComplianceChoice::OptOut}});
}

// --- The game

void AV2AnalyticsService::FollowGame() {
  if (OrvexNetWrapper::IsUsable()) {
    _listeners.Add(OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Changed, this,
                   &AV2AnalyticsService::FollowStatus);
  }
  _listeners.Add(EventDelegate::PopupLegalActionEvent, [this] { StartKit(), TellChoices(); });
  if (Compliance()) _listeners.Add(Compliance()->Changed, [this] { StartKit(), TellChoices(); });
  _listeners.Add(EventDelegate::GameServerConnected,
                 [this] { StartKit(), TellIdentifiers(), TellChoices(); });
  _listeners.Add(EventDelegate::ReloadingGame, [this] {
    _answer.Break();
    if (TheKit* const kit = Kit()) kit->AppReloading();
  });
  _listeners.Add(EventDelegate::onNewSession, [this](float) {
    *_isPlayerKnown = true;
    TellIdentifiers(), TellChoices();
    if (TheKit* const kit = Kit()) kit->AppInitialized();
    for (const auto& tell : std::exchange(_early, {})) tell();
    for (const auto& answer : std::exchange(_earlyAnswers, {})) {
      _answer.Begin();
      for (const auto& [event, properties] : answer) LogEvent(event, properties);
      _answer.End();
    }
    TellFirstSessionOfDay();
    _answer.Send();
    TellExperiments();
  });
  AnalyticsManager& manager = AnalyticsManager::Instance();
  _listeners.Add(manager.TrackDataEventsStart, [this] {
    _answer.Send();
    _answer.Begin();
    if (!*_isPlayerKnown) _earlyAnswers.emplace_back();
  });
  _listeners.Add(manager.TrackDataEventsEnd, [this] { _answer.End(); });
  // With them, the game has what was told before.
  _listeners.Add(EventDelegate::ResourcesRetrieved, [this] {
    for (auto& answer : _earlyAnswers)
      for (auto& [_, properties] : answer) properties[IS_AHEAD_OF_GAME] = false;
  });
  _listeners.Add(EventDelegate::InAppPurchaseDoneEvent, [this](const auto& paid, const auto&) {
    if (paid && Kit()) Queue(ToReported(*paid), PurchaseFacts(*paid));
    _answer.Send();
  });
}

void AV2AnalyticsService::TellFirstSessionOfDay() {
  const bool isNew =
      OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->NewAccount().value_or(false);
  if (!isNew && TimeUtil::IsSameDay(TimeUtil::GetTimeAtLastLogin(), TimeUtil::GetCurrentTime(), false))
    return;
  UpiInventory inventory;
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures())
    if (creature->Data)
      inventory.Inventory.push_back(ItemOf(*creature, creature->Level, Moment::AfterAnswer));
  Send(std::move(inventory), DefaultCustomData());
  Send(ItemAction{.Action = Action::NoChange},
       {{"transformation_context", TrackingContextType::DailyFirstLogin},
        {"transformation_subcontext", TrackingSubContextType::ResourceBalance}});
}

void AV2AnalyticsService::TellExperiments() {
  if (!Kit()) return;
  OrvexNet::OnlineStorageReadRequest request;
  request.Key = Experiments::KEY;
  const auto asked = Ask(request);
  asked.WhenDone([this, asked, life = std::weak_ptr(_life)] {
    const auto answer = asked.Result();
    if (life.expired() || !HasSucceeded(answer) || answer->Record.Content.empty()) return;
    Send(AbTestGroup{.ExperimentTreatments = TreatmentsOf(answer->Record.Content)}, DefaultCustomData());
  });
}

void AV2AnalyticsService::LogEvent(const std::string& eventName, const Properties& properties) {
  if (_answer.IsOpen() && !*_isPlayerKnown)
    return void(_earlyAnswers.back().emplace_back(eventName, properties));
  const auto configuration = GetConfiguration<TrackingConfiguration>();
  if (!configuration || !Kit()) return;
  for (const Report& report : Engine::World::Current().Get<Reports>().All) {
    const Ptr<TrackingEvent>& event = (*configuration).*report.Event;
    if (event && event->Name == eventName) report.Tell(*this, properties);
  }
}

}  // namespace Zal
