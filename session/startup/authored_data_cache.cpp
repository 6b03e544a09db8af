/*
 * Keeps data units in memory and in a folder, one file per unit under the unit's name. The
 * constructor loads the folder, Find answers from memory alone, and changes go to both. Engine
 * errors are logged and not passed on, so callers don't learn of a failed write.
 */
#include "session/startup/authored_data_cache.h"

#include "core/logging/log_wrapper.h"
#include "net/protocol/codec.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

namespace {

std::string Encode(const AuthoredDataUnit& unit) {
  std::vector<uint8_t> bytes;
  OrvexNet::SfcWriter(bytes).WriteValue(OrvexNet::SfcSerializer::ToMap(unit));
  return {bytes.begin(), bytes.end()};
}

AuthoredDataUnit Decode(const std::string& file) {
  const std::span bytes(reinterpret_cast<const uint8_t*>(file.data()), file.size());
  AuthoredDataUnit unit;
  OrvexNet::SfcSerializer::InitializeObject(unit, *OrvexNet::SfcReader(bytes).ReadValue().ToMap());
  return unit;
}

template <class Work>
void LogFailures(Work work) {
  try {
    work();
  } catch (const Engine::Error&) {
    LogWrapper::LogException();
  }
}

}  // namespace

GameServerCache::GameServerCache(Engine::Folder folder) : _directory(std::move(folder)) {
  LogFailures([this] {
    for (const std::string& name : _directory.List()) {
      // Caught for each file, so that one which can't be decoded doesn't keep the rest from
      // loading.
      LogFailures([&] { _authoredDataUnits[name] = Decode(_directory.Read(name)); });
    }
  });
}

const AuthoredDataUnit* GameServerCache::Find(const std::string& name) const {
  const auto place = _authoredDataUnits.find(name);
  // Points into the map, so it must not be used once the unit is deleted or the cache cleared.
  return place == _authoredDataUnits.end() ? nullptr : &place->second;
}

void GameServerCache::Cache(const AuthoredDataUnit& unit) {
  LogFailures([&] {
    // Written first: if this throws, memory keeps the earlier unit.
    _directory.Write(unit.Name, Encode(unit));
    _authoredDataUnits[unit.Name] = unit;
  });
}

void GameServerCache::Delete(const std::string& name) {
  // Find no longer returns the unit even if deleting its file fails.
  _authoredDataUnits.erase(name);
  LogFailures([&] { _directory.Delete(name); });
}

void GameServerCache::ClearCache() {
  _authoredDataUnits.clear();
  LogFailures([this] { _directory.Delete(""); });
}

}  // namespace Zal
