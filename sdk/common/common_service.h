// What all kits of the family share, made once for the game:
//
//   EngineCommonService::Init({.ZubroGameId = "fenrix", …});                       // when the game starts
//   EngineCommonService::Service().HttpService->Request(HttpRequestBuilder::Get(uri).Build());
//
// It ends with the world. Main thread only.
#pragma once
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "engine/scene/component.h"
#include "sdk/collections/storage_dictionary.h"
#include "sdk/collections/storage_queue.h"
#include "sdk/common/common_context.h"
#include "sdk/common/common_settings.h"
#include "sdk/common/platform_identifiers.h"
#include "sdk/futures/executor.h"
#include "sdk/futures/native_executor.h"
#include "sdk/http/cached_http_service.h"
#include "sdk/http/network_state.h"

namespace Kestova {

class ServiceLoggerWriter;

// Tells when the game goes to the background, comes back, and ends, which it also does before it is loaded anew.
class CommonAppBehavior : public Engine::Component {
 public:
  Engine::Event<> OnPause, OnResume, OnEnd;
  bool IsPaused() const { return _isPaused; }

 private:
  void OnPauseChanged(bool isPaused) override;
  void OnQuit() override { OnEnd.Raise(); }
  bool _isPaused = false;
};

class ICommonService {
 public:
  ICommonService(Engine::World& world, CommonSettings settings);
  // What is still waiting to run doesn't any more.
  ~ICommonService();
  ICommonService(const ICommonService&) = delete;
  ICommonService& operator=(const ICommonService&) = delete;

  const Kestova::CommonSettings CommonSettings;
  // Where the kits keep what they remember.
  const Engine::Folder ApplicationDataPath;

  const Engine::Ptr<EngineExecutor> Executor;
  const Engine::Ptr<Kestova::NetworkState> NetworkState;
  const Engine::Ptr<Kestova::HttpGlobals> HttpGlobals;
  const Engine::Ptr<IHttpService> RawHttpService;
  // Remembers answers (sdk/http/cached_http_service.h).
  const Engine::Ptr<CachedHttpService> HttpService;
  const Engine::Ptr<Kestova::StorageDictionaryFactory> StorageDictionaryFactory;
  // Few records that must outlive the game, in turn.
  const Engine::Ptr<StorageQueueCache> QueueCache;
  const Engine::Ptr<Kestova::CommonContext> CommonContext;
  const Engine::Ptr<Kestova::NativeExecutor> NativeExecutor;

  CommonAppBehavior& AppBehavior() const { return *_behavior; }
  PlatformIdentifiers GetPlatformIdentifiers() const;
  // Of the device's region, as in "US"; empty when it has none.
  std::string CountryCode() const;

 private:
  friend class ScopedService;
  struct ScopedEntry {
    std::function<std::shared_ptr<void>()> Make;
    std::shared_ptr<void> Service;
  };
  void ConfigureLog() const;
  void StartLogService();
  void FlushLog();

  Engine::World& _world;
  const Engine::Ref<CommonAppBehavior> _behavior;
  std::shared_ptr<ServiceLoggerWriter> _logService;
  Engine::Listeners _listeners;
  std::unordered_map<std::type_index, ScopedEntry> _scoped;
};

class EngineCommonService {
 public:
  // Changes nothing when the service is there already.
  static void Init(CommonSettings settings);
  // Made with default settings when nobody has given any.
  static ICommonService& Service();
  static void Dispose();
};

}  // namespace Kestova
