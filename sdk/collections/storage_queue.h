// Queues that outlive the game, for a few small records each: what was put in first comes out first. All queues of the
// cache are in one stored dictionary, each as a list of JSON. Main thread only.
//
//   const auto receipts = common.QueueCache->Get<Receipt>("receipts");
//   receipts->Enqueue(receipt);
#pragma once
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "base/json/json_mapper.h"
#include "engine/core/ptr.h"
#include "sdk/collections/storage_dictionary.h"

namespace Kestova {

template <class T>
class StorageQueue {
 public:
  StorageQueue(Engine::Ptr<StorageDictionary> storage, std::string id)
      : _storage(std::move(storage)), _id(std::move(id)) {}

  // They throw FileError when the disk refuses, and FormatError when something else is stored there.
  void Enqueue(const T& item) {
    std::vector<T> items = Read();
    items.push_back(item);
    Write(items);
  }
  // None when it is empty.
  std::optional<T> Dequeue() {
    std::vector<T> items = Read();
    if (items.empty()) return std::nullopt;
    const T first = items.front();
    items.erase(items.begin());
    Write(items);
    return first;
  }
  std::optional<T> Peek() const {
    const std::vector<T> items = Read();
    return items.empty() ? std::nullopt : std::optional(items.front());
  }
  void Clear() { _storage->Remove(_id); }

 private:
  std::vector<T> Read() const {
    const std::optional<std::string> text = _storage->Find(_id);
    if (!text) return {};
    return Orvex::JsonMapper::To<std::vector<T>>(Orvex::JsonValue::Parse(*text));
  }
  void Write(const std::vector<T>& items) { _storage->Set(_id, Orvex::JsonMapper::From(items).ToJson()); }

  const Engine::Ptr<StorageDictionary> _storage;
  const std::string _id;
};

class StorageQueueCache {
 public:
  explicit StorageQueueCache(Engine::Ptr<StorageDictionaryFactory> factory) : _factory(std::move(factory)) {}

  // The same one for each id. None when it is known as one of other items.
  template <class T>
  Engine::Ptr<StorageQueue<T>> Get(const std::string& id) {
    const auto [place, isNew] = _queues.try_emplace(id, Known{typeid(T), nullptr});
    Known& known = place->second;
    if (isNew) known.Queue = std::make_shared<StorageQueue<T>>(Storage(), id);
    if (known.Type != typeid(T)) return nullptr;
    return std::static_pointer_cast<StorageQueue<T>>(known.Queue);
  }

 private:
  struct Known {
    std::type_index Type;
    std::shared_ptr<void> Queue;
  };
  const Engine::Ptr<StorageDictionary>& Storage();

  const Engine::Ptr<StorageDictionaryFactory> _factory;
  Engine::Ptr<StorageDictionary> _storage;
  std::unordered_map<std::string, Known> _queues;
};

}  // namespace Kestova
