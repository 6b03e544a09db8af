/*
 * One ICommonService is held in a static pointer and builds what the kits share: executor, network
 * state, HTTP services, storage and log context. Members are made in the order of their
 * declaration, and later ones take earlier ones, so that order matters. The constructor's body
 * then sets log levels and, if the settings ask for it, starts a writer that sends log lines over
 * HTTP and is flushed on pause and at the end. Init makes the service, Service makes it if need
 * be, and Dispose or the end of the world destroys it.
 */
#include "sdk/common/common_service.h"

#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "sdk/collections/file_system_cache.h"
#include "sdk/common/service_logger_writer.h"
#include "sdk/http/cached_http_service.h"
#include "sdk/http/decorating_http_services.h"
#include "sdk/http/web_client_http_service.h"

namespace Kestova {

using Engine::New;

namespace {

// The kits' own folder below each of the game's.
constexpr const char* FOLDER = "com.kestova.zubro";

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Injection.CommonInjector");
  return log;
}

std::unique_ptr<ICommonService>& TheService() {
  static std::unique_ptr<ICommonService> service;
  return service;
}

CommonAppBehavior* AddBehavior(Engine::World& world) {
  Engine::SceneObject& object = world.AddObject("Kestova.CommonSdk");
  world.Scenes.KeepAcrossScenes(object);
  return &object.Add<CommonAppBehavior>();
}

Engine::Ptr<CachedHttpService> MakeCachedService(Engine::World& world, const CommonSettings& settings,
                                                 const Engine::Ptr<IHttpService>& service,
                                                 const Engine::Ptr<IExecutor>& executor) {
  const CacheLimits limits{.MaxAgeMs = settings.HttpCacheMaxAge,
                           .MaxSize = size_t(settings.HttpCacheMaxSize),
                           .MaxBytes = uint64_t(settings.HttpCacheMaxStorageBytes),
                           .PruneFrequencyMs = settings.HttpCachePruneFrequency};
  const Engine::Folder folder(world.Get<Engine::Directories>().TemporaryCache.PathOf(FOLDER) + "/http-cache");
  return New<CachedHttpService>(service, New<FileSystemCache>(folder, limits, executor));
}

}  // namespace

void CommonAppBehavior::OnPauseChanged(bool isPaused) {
  // _isPaused starts false, so a first false raises nothing; true, true, false raises OnPause once
  // and OnResume once.
  if (std::exchange(_isPaused, isPaused) == isPaused) return;
  (isPaused ? OnPause : OnResume).Raise();
}

// The parameter is moved from at once, so what follows must read the member CommonSettings.
ICommonService::ICommonService(Engine::World& world, Kestova::CommonSettings settings)
    : CommonSettings(std::move(settings)),
      ApplicationDataPath(world.Get<Engine::Directories>().Persistent.PathOf(FOLDER)),
      Executor(New<EngineExecutor>(world, CommonSettings.FramesPerThreadCheck)),
      NetworkState(New<Kestova::NetworkState>(
          world, Kestova::NetworkState::Settings{.MaxFailures = CommonSettings.NetworkStateMaxFailures,
                                                 .FailureWindowMs = CommonSettings.NetworkStateFailureWindow,
                                                 .RecheckDelayMs = CommonSettings.NetworkStateRecheckDelay})),
      HttpGlobals(
          New<Kestova::HttpGlobals>(Kestova::HttpGlobals{.Timeout = CommonSettings.HttpServiceTimeout})),
      RawHttpService(New<WebClientHttpService>(world, HttpGlobals, NetworkState)),
      HttpService(MakeCachedService(world, CommonSettings, RawHttpService, Executor)),
      StorageDictionaryFactory(New<Kestova::StorageDictionaryFactory>(
          Engine::Folder(ApplicationDataPath.PathOf("LocalDictionary")))),
      QueueCache(New<StorageQueueCache>(StorageDictionaryFactory)),
      CommonContext(New<Kestova::CommonContext>(world, CommonSettings)),
      NativeExecutor(New<Kestova::NativeExecutor>(*Executor)),
      _world(world),
      _behavior(AddBehavior(world)) {
  // Levels come first, so that the two lines below already go by them. The log service's writer is
  // added only after those lines.
  if (!CommonSettings.DisablePrefsLogConfig) ConfigureLog();
  Log().Info("Log Levels:\n" + LoggerManager::DescribeLevels());
  Log().Info("Using CommonSettings:\n" + CommonSettings.ToText());
  if (CommonSettings.LogServiceEnabled && !CommonSettings.LogServiceEndpoint.empty()) StartLogService();
}

ICommonService::~ICommonService() {
  // Scoped services go while the executor still runs and the rest is there for their destructors.
  _scoped.clear();
  // The LoggerManager outlives this object and would go on handing lines to the writer.
  if (_logService) LoggerManager::RemoveWriter(ServiceLoggerWriter::ID);
  Executor->Stop();
  if (_behavior) _world.Destroy(_behavior->Owner());
}

void ICommonService::ConfigureLog() const {
  LoggerManager::SetDefaultLogLevel(CommonSettings.DefaultLogLevel);
  // Earlier categories go, so that only those of the settings count.
  LoggerManager::ClearCategories();
  // The environments for which thresholds are meant begin with all of them.
  const auto present = static_cast<LoggingEnvironment>(int(CommonSettings.RuntimeEnvironment) + 1);
  // RuntimeEnvironment 0 thus becomes LoggingEnvironment 1. General levels are added before those
  // of the present environment.
  for (const LoggingEnvironment environment : {LoggingEnvironment::All, present}) {
    const auto levels = CommonSettings.LogCategories.find(environment);
    if (levels == CommonSettings.LogCategories.end()) continue;
    for (const auto& [category, level] : levels->second) LoggerManager::AddCategory(category, level);
  }
}

// The test given to the retries accepts 200 to 299 and 400: 204 / 100 is 2, while 503 / 100 is 5
// and is tried again.
void ICommonService::StartLogService() {
  // Only a batch that can't be read is lost.
  const auto retry =
      New<RetryHttpService>(RawHttpService, Executor, RetryHttpService::UNTIL_ANSWERED,
                            New<FixedBackOff>(CommonSettings.LogServiceRetryBackoff),
                            [](int32_t statusCode) { return statusCode / 100 == 2 || statusCode == 400; });
  Engine::Ptr<IHttpService> service = retry;
  if (CommonSettings.LogServiceLocalPersistence)
    service = New<PersistentHttpService>(retry, Engine::Folder(ApplicationDataPath.PathOf("Logger")));
  _logService = std::make_shared<ServiceLoggerWriter>(CommonSettings, service, Executor, CommonContext);
  LoggerManager::AddWriter(_logService);
  _listeners.Add(_behavior->OnPause, this, &ICommonService::FlushLog);
  _listeners.Add(_behavior->OnEnd, this, &ICommonService::FlushLog);
}

// Connected only once StartLogService has set _logService, so it isn't null here.
void ICommonService::FlushLog() { _logService->Flush(); }

PlatformIdentifiers ICommonService::GetPlatformIdentifiers() const {
  return PlatformIdentifiers::Of(_world.Get<Engine::Device>());
}

std::string ICommonService::CountryCode() const { return _world.Get<Engine::Device>().Locale.Country(); }

void EngineCommonService::Init(CommonSettings settings) {
  if (TheService()) return;
  // After Dispose, Init may run again and register this twice; assigning null a second time does
  // nothing.
  Engine::World::AtEnd([] { TheService() = nullptr; });
  // TheService() is still null while the constructor runs, so nothing in there may call Service():
  // it would begin another Init.
  TheService() = std::make_unique<ICommonService>(Engine::World::Current(), std::move(settings));
}

ICommonService& EngineCommonService::Service() {
  if (!TheService()) {
    // Also reached after Dispose. The warning follows Init, since the constructor may set the log
    // levels it goes by.
    Init({});
    Log().Warn("The common service is used before EngineCommonService::Init, and goes by default settings.");
  }
  return *TheService();
}

void EngineCommonService::Dispose() { TheService() = nullptr; }

}  // namespace Kestova
