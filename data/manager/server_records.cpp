/*
 * Moves each entry through up to three states: encoded strings, a built record, or neither once
 * decoding has thrown. Get does the decoding on demand, Add starts an entry afresh and Remove
 * drops it. All three hold the same recursive lock, so a record's loading code can call back in on
 * its own thread.
 */
#include "data/manager/server_records.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/online_option_compression.h"

namespace Zal {

// A record that shipped with the game may have been read in the meantime: what the server delivers takes its
// place.
void ServerRecords::Add(const std::string& guid, std::vector<std::string> encoded) {
  const std::lock_guard lock(_lock);
  _entries[guid] = {std::move(encoded), nullptr};
  AssetsManager::Instance().ClearDataObjects(guid);
}

void ServerRecords::Remove(const std::string& guid) {
  const std::lock_guard lock(_lock);
  _entries.erase(guid);
}

Ptr<Record> ServerRecords::Get(const std::string& guid, const AuthoredType& type) {
  const std::lock_guard lock(_lock);
  const auto place = _entries.find(guid);
  if (place == _entries.end()) return nullptr;
  Entry& entry = place->second;
  // An entry with neither record nor encoded strings has failed before. It gives null here without
  // another attempt or log line.
  if (entry.Record || entry.Encoded.empty()) return entry.Record;
  try {
    entry.Record = OnlineOptionCompression::UncompressDataAndCreate(entry.Encoded, type, guid);
    // Null without an exception leaves the encoded strings in place, so a later call with a
    // fitting type can still succeed.
    if (!entry.Record) return nullptr;
  } catch (const Engine::Error&) {
    LogWrapper::LogErrorFormat("{0} {1} is damaged.", type.Name(), guid);
    LogWrapper::LogException();
  }
  // Reached after success and after damage alike: the strings are no longer needed, and dropping
  // them is what stops a damaged record from being decoded again.
  entry.Encoded = {};
  // The entry already holds the record when OnDataLoaded runs, so a link that leads back to this
  // GUID gets the same object. The local copy keeps it alive even if the entry is replaced or
  // removed meanwhile.
  const Ptr<Record> record = entry.Record;
  if (record) record->OnDataLoaded();
  return record;
}

}  // namespace Zal
