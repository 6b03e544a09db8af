// The records that the game server delivered. Each stays encoded until it is first asked for, and is one
// object from then on. Any thread may ask.
#pragma once
#include <mutex>
#include <string>
#include <unordered_map>
#include <vector>

#include "data/framework/authored_type.h"

namespace Zal {

class ServerRecords {
 public:
  // Replaces an earlier record of this GUID.
  void Add(const std::string& guid, std::vector<std::string> encoded);
  void Remove(const std::string& guid);
  // None when there is no such record, or it can't be read as this class; once read, it comes for any class. A damaged one is
  // logged once.
  Engine::Ptr<Record> Get(const std::string& guid, const AuthoredType& type);

 private:
  struct Entry {
    std::vector<std::string> Encoded;
    Engine::Ptr<Zal::Record> Record;
  };

  std::recursive_mutex _lock;  // a record may follow links while it is being loaded
  std::unordered_map<std::string, Entry> _entries;
};

}  // namespace Zal
