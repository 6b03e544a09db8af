#include "sdk/collections/storage_queue.h"

namespace Kestova {

// Read when the first queue is wanted.
const Engine::Ptr<StorageDictionary>& StorageQueueCache::Storage() {
  constexpr const char* NAME = "Kestova.CommonSdk.Collections.StorageQueueCache";
  if (!_storage) _storage = Engine::New<StorageDictionary>(_factory->Create(NAME));
  return _storage;
}

}  // namespace Kestova
