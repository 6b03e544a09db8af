#include "net/runtime/cache_controller.h"

#include "base/values/text.h"
#include "engine/core/log.h"

namespace OrvexNet {

CacheController::CacheController(Engine::Ptr<CacheLibrary> library,
                                 const Engine::Ptr<CacheDeclarations>& declarations)
    : _library(std::move(library)) {
  for (const ObserverDeclaration& declaration : declarations->Observers()) {
    Declare(_readObservers, declaration, declaration.OnRead, "ReadObserver for response");
    Declare(_writeObservers, declaration, declaration.OnWrite, "WriteObserver for response");
    Declare(_cycleObservers, declaration, declaration.OnCycle, "CycleObserver for cache");
  }
}

template <class T>
void CacheController::Declare(Table<T>& table, const ObserverDeclaration& declaration, const T& observer,
                              std::string_view kind) {
  if (!observer) return;
  const TypeCacheKey trigger(declaration.Response);
  if (const std::optional<Observing<T>> held = table.TryGetValue(trigger)) {
    if (held->Priority > declaration.Priority) return;
    if (held->Priority == declaration.Priority)
      throw Engine::InvalidOperation(
          Orvex::Format("Priority conflict for {0} type ({1})", kind, trigger.Name()));
  }
  table.Set(trigger, {TypeCacheKey(declaration.Cache), declaration.Priority, observer});
}

void CacheController::RegisterReadObserver(const CacheKey& trigger, const CacheKey& cache,
                                           ReadObserver observer) {
  if (!observer) throw Engine::ArgumentMissing("observer");
  _readObservers.Set(trigger, {cache, 0, std::move(observer)});
}
void CacheController::RegisterWriteObserver(const CacheKey& trigger, const CacheKey& cache,
                                            WriteObserver observer) {
  if (!observer) throw Engine::ArgumentMissing("observer");
  _writeObservers.Set(trigger, {cache, 0, std::move(observer)});
}
void CacheController::RegisterCycleObserver(const CacheKey& trigger, CycleObserver observer) {
  if (!observer) throw Engine::ArgumentMissing("observer");
  _cycleObservers.Set(trigger, {trigger, 0, std::move(observer)});
}

CachedObject CacheController::TryGetPayload(const CacheKey& key, LoadCondition condition,
                                            const CachedObject& request, CacheContext* context) {
  const Engine::Ptr<ICacheHandler> handler = _library->GetHandler(key);
  if (!handler) return AnswerFromOtherCache(key, condition, request, context);
  if (handler->Behavior().LoadCondition != condition) return nullptr;
  const Engine::Ptr<CacheEntry> entry = _library->GetEntry(key);
  if (!entry) return nullptr;
  Maintain(key, entry, handler->Behavior().Cycle);

  const std::optional<Observing<ReadObserver>> reading = _readObservers.TryGetValue(key);
  if (!reading) return entry->Object;
  if (reading->Cache != key) throw Engine::InvalidOperation("Read observer has two cached type");
  try {
    return reading->Observer(request, *entry, context);
  } catch (const Engine::Error& error) {
    Engine::LogWarning("OrvexNet.Caching", error.what());
    return nullptr;
  }
}

// Responses that aren't cached themselves may still be answered from another type's entry.
CachedObject CacheController::AnswerFromOtherCache(const CacheKey& key, LoadCondition condition,
                                                   const CachedObject& request, CacheContext* context) {
  const std::optional<Observing<ReadObserver>> reading = _readObservers.TryGetValue(key);
  const Engine::Ptr<ICacheHandler> handler = reading ? _library->GetHandler(reading->Cache) : nullptr;
  if (!handler || handler->Behavior().LoadCondition != condition) return nullptr;
  const Engine::Ptr<CacheEntry> entry = _library->GetEntry(reading->Cache);
  return entry ? reading->Observer(request, *entry, context) : nullptr;
}

void CacheController::Maintain(const CacheKey& key, const Engine::Ptr<CacheEntry>& entry,
                               Orvex::TimeSpan cycle) {
  const Orvex::DateTime now = Orvex::DateTime::UtcNow();
  if (cycle <= Orvex::TimeSpan() || now - entry->LastCycleTimestamp < cycle) return;
  const std::optional<Observing<CycleObserver>> maintaining = _cycleObservers.TryGetValue(key);
  if (!maintaining) return;
  if (maintaining->Observer(*entry)) _library->SaveEntry(key, entry);
  entry->LastCycleTimestamp = now;
}

void CacheController::SavePayload(const CacheKey& trigger, const CachedObject& request,
                                  const CachedObject& response, CacheContext* context) {
  const std::optional<Observing<WriteObserver>> writing =
      request || context ? _writeObservers.TryGetValue(trigger) : std::nullopt;
  if (writing) {
    const bool isOwnEntry = writing->Cache == trigger;
    Engine::Ptr<CacheEntry> entry = _library->GetEntry(writing->Cache);
    if (!entry) entry = Engine::New<CacheEntry>(CacheEntry{{}, isOwnEntry ? response : nullptr});
    const bool hasChanged = writing->Observer(request, response, *entry, context);
    if (isOwnEntry || hasChanged) _library->SaveEntry(writing->Cache, entry);
    if (isOwnEntry) return;
  }
  Save(trigger, response);
}

void CacheController::Save(const CacheKey& key, const CachedObject& response) {
  if (response && _library->GetHandler(key))
    _library->SaveEntry(key, Engine::New<CacheEntry>(CacheEntry{{}, response}));
}

}  // namespace OrvexNet
