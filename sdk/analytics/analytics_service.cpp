#include "sdk/analytics/analytics_service.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "base/values/time.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "sdk/analytics/records/social_events.h"
#include "sdk/common/common_service.h"
#include "sdk/common/scoped_service.h"
#include "sdk/logging/logger_manager.h"
#include "sdk/logging/stack_trace.h"

namespace Kestova::Analytics {

namespace {

constexpr const char* FOLDER = "Kestova.AnalyticsSdk";
// Of the kit's parts, as the collector knows them. The one of analytics is that of the records, too.
constexpr const char* VERSION = "5.3.0";
const std::map<std::string, std::string> KIT_VERSIONS = {{"Kestova_AnalyticsSdk", VERSION},
                                                         {"Kestova_CommonSdk", "1.64.0"},
                                                         {"Kestova_ComplianceSdk", "2.1.1"},
                                                         {"Kestova_MovoSdk", "2.17.1"}};
constexpr const char* PLATFORM = "Fenrix";

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.AnalyticsSdk.AvroAnalytics");
  return log;
}

// Events as people read them.
class EventMapper : public Orvex::JsonMapper {
  Orvex::JsonValue WriteOther(Engine::Value field) const override {
    return field.Type.Id() == typeid(Uuid) ? field.As<Uuid>().ToText() : JsonMapper::WriteOther(field);
  }
};

int64_t Now() { return Engine::World::Current().Clock.UnixMilliseconds(); }

}  // namespace

void AnalyticsService::Init(AnalyticsSettings settings, AnalyticsCallbacks callbacks) {
  ScopedService::InitService<AnalyticsService>([settings, callbacks](ICommonService& common) {
    return std::make_shared<AnalyticsService>(common, settings, callbacks);
  });
  Service();
}

AnalyticsService& AnalyticsService::Service() { return ScopedService::GetService<AnalyticsService>(); }

AnalyticsService::AnalyticsService(ICommonService& common, AnalyticsSettings settings,
                                   AnalyticsCallbacks callbacks)
    : _common(common),
      _settings(std::move(settings)),
      _callbacks(std::move(callbacks)),
      _identifiers(_settings,
                   common.StorageDictionaryFactory->Create("Kestova.AnalyticsSdk.AnalyticsIdentifiers")),
      _embedder(GeoDistanceEmbedder::StoredSeed(Engine::Folder(common.ApplicationDataPath.PathOf(FOLDER))),
                10, 2),
      _store({.ClientAnalyticsVersion = VERSION, .Platform = PLATFORM}),
      _queue(Engine::Folder(common.ApplicationDataPath.PathOf(std::string(FOLDER) + "/boxes")),
             {_settings.MaxStorageBytes, _settings.MessageBoxCacheSize, _settings.MessageBoxReloadLimit},
             Status),
      _sender(_settings, _store, _queue, Status, common.Executor, common.RawHttpService) {
  PlatformIdentifiers platform = common.GetPlatformIdentifiers();
  if (!_settings.MayTellAdvertisingId) platform.AdvertisingId = {};
  _identifiers.SetPlatformIdentifiers(platform);
  _identifiers.SetIdentifier(IdType::FacebookId, common.CommonSettings.FacebookId);
  for (const auto& [type, id] : _settings.Identifiers) _identifiers.SetIdentifier(type, id);
  ProtectChild(_settings.IsPlayerChild);
  _sender.SenderError.Add([this](const std::string& message) {
    // Whoever has caught something tells of it from there.
    const std::string trace = std::current_exception() ? PresentStackTrace() : "";
    _clientErrors.push_back({Now(), message, trace});
  });
  _listeners.Add(common.AppBehavior().OnPause, this, &AnalyticsService::AppBackground);
  _listeners.Add(common.AppBehavior().OnResume, this, &AnalyticsService::AppForeground);
  _listeners.Add(common.AppBehavior().OnEnd, this, &AnalyticsService::AppBackground);
  _session = std::exchange(Engine::World::Current().Get<ContinuedSession>().Id, {});
  CheckSession();
  if (_settings.LegacyAppInit) {
    // Both end with the common service.
    common.Executor->Execute(1, [this] { Initialize(); });
  } else {
    Send(AppInit{.Timeline = AppInitTimeline::LoadStart}, _callbacks.SessionStartCustomData());
  }
}

AnalyticsService::~AnalyticsService() = default;

void AnalyticsService::SetWanted(bool isWanted) {
  if (std::exchange(_sender.IsPaused, !isWanted) && isWanted) _sender.PrepareMessageBox();
}

// --- The session

// A short absence leaves it as it is.
void AnalyticsService::CheckSession() {
  const int64_t now = Now();
  const auto left = std::exchange(_backgroundTime, std::nullopt);
  _foregroundTime = now;
  if (_session.HasValue() && (!left || now - *left <= _settings.SessionTimeoutMs)) return;
  const bool isFirst = !_session.HasValue();
  _session = Uuid::New();
  Log().Debug("Starting session " + _session.ToText());
  Status.SetSession(isFirst ? AnalyticsStatusSession::Initial : AnalyticsStatusSession::Changed);
}

void AnalyticsService::AppInitialized() {
  if (!_settings.LegacyAppInit) Initialize();
}

void AnalyticsService::Initialize() {
  if (std::exchange(_isInitialized, true)) return;
  AppForeground();
  SendWithoutBuild(ItemAction{.Action = Action::NoChange});
  if (!_settings.LegacyAppInit)
    SendWithoutBuild(AppInit{.Timeline = AppInitTimeline::LoadEnd}, _callbacks.SessionStartCustomData());
}

void AnalyticsService::AppReloading() { Engine::World::Current().Get<ContinuedSession>().Id = _session; }

void AnalyticsService::AppForeground() {
  if (!_isInitialized || !std::exchange(_isInBackground, false)) return;
  CheckSession();
  AppForegroundedAndInit event{.OpenMethod = _callbacks.OpenMethod(), .OpenInfo = _callbacks.OpenInfo()};
  if (!_arePushNotificationsRestricted) event.PushNotificationToken = _callbacks.DeviceToken();
  SendWithoutBuild(std::move(event), _callbacks.SessionStartCustomData());
}

void AnalyticsService::AppBackground() {
  if (_isInitialized && _isInBackground) return;
  _isInBackground = true;
  _backgroundTime = Now();
  if (!_isInitialized) {
    Log().Warn(
        "App was backgrounded before AppInitialized() was called! This can happen under normal circumstances but "
        "also could be an indication that the game is not calling AppInialized().");
  }
  const int64_t duration = std::clamp<int64_t>(*_backgroundTime - _foregroundTime, 0, INT32_MAX);
  SendWithoutBuild(
      AppBackgrounded{.Balances = {.BalanceUUID = Uuid::New()}, .SessionDurationMS = int32_t(duration)},
      _isInitialized ? _callbacks.SessionEndCustomData() : CustomData());
}

void AnalyticsService::ProtectChild(bool isChild) {
  _identifiers.EnforceAgeRestrictedIds(isChild);
  _isChild = isChild;
  MaskAddress();
}

void AnalyticsService::SetAgeState(std::optional<AgeClass> ageClass,
                                   std::optional<AgeClass> previousAgeClass) {
  ProtectChild(ageClass == AgeClass::Child);  // in the report of his age, too
  TellAge(ageClass, previousAgeClass);
}

void AnalyticsService::TellAge(std::optional<AgeClass> ageClass, std::optional<AgeClass> previousAgeClass) {
  if (!ageClass) return;
  Send(AgeGateResult{.ReportedAgeClass = *ageClass, .PreviousAgeClass = previousAgeClass},
       _callbacks.SessionStartCustomData());
}

void AnalyticsService::SetRestrictedDeviceId(const std::string& id, std::optional<AgeClass> ageClass,
                                             std::optional<AgeClass> previousAgeClass) {
  _isDeviceRestricted = !id.empty();
  MaskAddress();  // in what is reported now, too
  const bool isHere = !_isInBackground;
  if (isHere) TellAge(ageClass, previousAgeClass);
  const bool beginsAnew = isHere && _isDeviceRestricted;
  if (beginsAnew) {
    AppBackground();
    _backgroundTime = Now() - _settings.SessionTimeoutMs - 1;  // long enough for another session
  }
  _identifiers.SetRestrictedDeviceId(id);
  if (beginsAnew) AppForeground();
}

// --- One event

EventHeader AnalyticsService::MakeHeader(const CustomData& data) const {
  if (_settings.Game.GameName.empty()) throw MissingValue("game");
  EventHeader header{.EventUUID = Uuid::New(), .Game = _settings.Game};
  header.DeviceId = _identifiers.DeviceId();
  header.UserId = _identifiers.UserId();
  header.CustomData = data;
  header.AppVersion = _common.CommonSettings.ApplicationVersion;
  header.OptimizationEvaluationUUID = _identifiers.OptimizationEvaluationUuid();
  header.ConfigFingerprint = _identifiers.ConfigFingerprint();
  header.ClientEpochMs = Now();
  header.SessionUUID = _session;
  return header;
}

std::map<std::string, std::string> AnalyticsService::LibraryVersions() const {
  std::map<std::string, std::string> versions = _settings.LibraryVersions;
  for (const auto& [library, version] : KIT_VERSIONS) versions[library] = version;
  return versions;
}

AnalyticsService::DeviceFacts AnalyticsService::GetDeviceFacts() {
  const auto& device = Engine::World::Current().Get<Engine::Device>();
  const Orvex::DateTime now = Orvex::DateTime::UtcNow();
  return {int32_t((now.ToLocal() - now).TotalMinutes()), CommonContext::DEVICE_FAMILY, device.Identity.Model,
          device.Identity.OperatingSystem, device.Locale.Name};
}

void AnalyticsService::Deliver(int32_t schemaId, const std::type_info& type, Bytes bytes) {
  const std::string subject = SubjectOf(type);
  EventSent.Raise(subject, bytes, schemaId);
  // The collector doesn't take them.
  if (type != typeid(SocialConnect)) _sender.SendEvent(schemaId, subject, std::move(bytes));
}

void AnalyticsService::LogEvent(Engine::Value record) {
  if (Log().IsEnabled(LogLevel::Debug))
    Log().Debug(NameOfRecord(record.Type.Id()) + " " + EventMapper().Write(record).ToJson());
}

void AnalyticsService::SendClientErrors() {
  for (const ClientError& error : std::exchange(_clientErrors, {})) {
    AnalyticsClientError event{.ErrorDescription = error.Message};
    event.Header.ClientEpochMs = error.Time;
    if (!error.StackTrace.empty()) event.StackTrace = error.StackTrace;
    Send(std::move(event));
  }
}

void AnalyticsService::LogFailure(const std::type_info& type) const {
  Log().Error("An error occurred serializing a " + NameOfRecord(type) + " event", std::current_exception());
}

}  // namespace Kestova::Analytics
