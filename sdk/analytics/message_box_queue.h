// The boxes that wait for the collector, in order. Each is a file as well, so that it outlives the end of the game.
#pragma once
#include <list>

#include "engine/core/event.h"
#include "engine/files/folder.h"
#include "sdk/analytics/analytics_status.h"
#include "sdk/analytics/message_store.h"

namespace Kestova::Analytics {

class MessageBoxQueue {
 public:
  struct Limits {
    uint64_t StorageBytes;
    int32_t BoxesInMemory;
    int32_t BoxesToReload = 1;
  };
  // Begins with what the last run has left.
  MessageBoxQueue(Engine::Folder folder, Limits limits, AnalyticsStatus& status);

  // At the end. What neither the disk nor the memory has room for is lost. QueueError tells when the disk begins to refuse.
  void Enqueue(AvroMessageBox box);
  // The first one, or none. It stays where it is.
  AvroMessageBox* Peek();
  // The first one is done.
  void Dequeue();
  // The first one has to wait: the others come before it.
  void MoveToEnd();

  size_t Count() const { return _boxes.size(); }

  Engine::Event<const std::string&> QueueError;

 private:
  struct Entry {
    std::string Id;
    uint64_t Size = 0;
    bool IsStored = false;
    std::optional<AvroMessageBox> Box = {};  // in memory
  };

  void Load();
  void Reload();
  size_t CountInMemory() const;
  void TellMemory();
  bool Store(const AvroMessageBox& box);
  void Report(const std::string& message);
  void Forget(Entry& entry);

  Engine::Folder _folder;
  const Limits _limits;
  AnalyticsStatus& _status;
  std::list<Entry> _boxes;
  uint64_t _storedBytes = 0;
  bool _isFailing = false;  // once is enough
};

}  // namespace Kestova::Analytics
