#include "data/manager/authored_table.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/record.h"

namespace Zal {

AuthoredTable::AuthoredTable(std::vector<AuthoredTable*>& tables, AuthoredMember about)
    : About(std::move(about)) {
  tables.push_back(this);
}

std::vector<std::string> AuthoredTable::Guids() const {
  std::vector<std::string> guids;
  guids.reserve(_records.size());
  for (const auto& [guid, _] : _records) guids.push_back(guid);
  return guids;
}

void AuthoredTable::Fill(const std::vector<std::string>& guids, std::string checksum) {
  Clear();
  for (const std::string& guid : guids) _records.Add(guid, nullptr);
  _checksum = std::move(checksum);
  _isLoaded = true;
}

void AuthoredTable::Clear() {
  _records.clear();
  _checksum.clear();
  _isLoaded = _isWhollyRead = false;
}

std::string AuthoredTable::GuidOf(const Record& record) {
  for (const auto& [guid, other] : AllRecords()) {
    if (other.Get() == &record) return guid;
  }
  return "";
}

// Links lead to the same objects as tables, since both ask the assets manager. What a link brought before may
// be of another class.
Ptr<Record> AuthoredTable::Read(const std::string& guid) const {
  Ptr<Record> record = AssetsManager::Instance().GetData(guid, About.Type);
  if (!record || AddressAs(About.Type, record)) return record;
  LogWrapper::LogErrorFormat(LogGroup::Data, "{0} in {1} is no {2}.", guid, About.Name, About.Type.Name());
  return nullptr;
}

Ptr<Record> AuthoredTable::FindRecord(const std::string& guid) {
  Ptr<Record>* const record = _records.Find(guid);
  if (!record) return nullptr;
  if (!*record && !_isWhollyRead) *record = Read(guid);
  return *record;
}

const RecordTable& AuthoredTable::AllRecords() {
  if (_isWhollyRead) return _records;
  for (auto& [guid, record] : _records) {
    if (!record) record = Read(guid);
  }
  _isWhollyRead = true;
  return _records;
}

AuthoredSingle::AuthoredSingle(std::vector<AuthoredSingle*>& configurations, AuthoredMember about)
    : About(std::move(about)) {
  configurations.push_back(this);
}

void AuthoredSingle::Set(Ptr<Record> record, std::string checksum) {
  _record = std::move(record);
  _checksum = std::move(checksum);
}

}  // namespace Zal
