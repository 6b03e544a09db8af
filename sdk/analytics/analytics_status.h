// How the analytics are doing, for whoever wants to know.
#pragma once
#include <optional>
#include <utility>

#include "engine/core/event.h"

namespace Kestova::Analytics {

enum class AnalyticsStatusNetwork { Unknown, Up, Down };
enum class AnalyticsStatusStorage { Full, Available };
// Of the boxes that wait.
enum class AnalyticsStatusMemory { Full, Available };
enum class AnalyticsStatusSession { Initial, Changed };

class AnalyticsStatus {
 public:
  AnalyticsStatusNetwork Network() const { return _network; }
  AnalyticsStatusStorage Storage() const { return _storage; }
  AnalyticsStatusMemory Memory() const { return _memory; }
  // None until a session begins, also while that of the last world goes on.
  std::optional<AnalyticsStatusSession> Session() const { return _session; }

  void SetNetwork(AnalyticsStatusNetwork network) {
    if (std::exchange(_network, network) != network) NetworkChanged.Raise(*this);
  }
  void SetStorage(AnalyticsStatusStorage storage) {
    if (std::exchange(_storage, storage) != storage) StorageChanged.Raise(*this);
  }
  void SetMemory(AnalyticsStatusMemory memory) {
    if (std::exchange(_memory, memory) != memory) MemoryChanged.Raise(*this);
  }
  // Each further session is another change.
  void SetSession(AnalyticsStatusSession session) {
    if (std::exchange(_session, session) != session || session == AnalyticsStatusSession::Changed)
      SessionChanged.Raise(*this);
  }

  Engine::Event<const AnalyticsStatus&> NetworkChanged, StorageChanged, MemoryChanged, SessionChanged;

 private:
  AnalyticsStatusNetwork _network = AnalyticsStatusNetwork::Up;
  AnalyticsStatusStorage _storage = AnalyticsStatusStorage::Available;
  AnalyticsStatusMemory _memory = AnalyticsStatusMemory::Available;
  std::optional<AnalyticsStatusSession> _session;
};

}  // namespace Kestova::Analytics
