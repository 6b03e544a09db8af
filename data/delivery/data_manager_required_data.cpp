#include "data/delivery/data_manager_required_data.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/authored_json.h"
#include "data/framework/online_option_utils.h"

namespace Zal {
namespace {

using Engine::Ptr;
using OrvexNet::GameServerMap;
using OrvexNet::SessionValue;

constexpr std::string_view METADATA = "$";
constexpr std::string_view TYPE = "$type";
constexpr std::string_view DATA = "data";

// The pieces of one record: a list of texts, or one text that holds such a list as JSON.
std::vector<std::string> PiecesIn(const SessionValue& value) {
  const auto* const json = value.If<std::string>();
  if (json) return ReadValue<std::vector<std::string>>(*json);
  const auto list = value.If<Ptr<OrvexNet::SessionList>>();
  if (!list) throw AuthoredDataError("A list of texts is missing");
  return value.To<std::vector<std::string>>();
}

}  // namespace

void AuthoredDataUnit::Describe(Engine::Fields& fields) {
  fields("name", Name);
  fields("chk", Checksum);
  fields("data", Data, Engine::Optional{});
}

Orvex::Dictionary<std::string, std::vector<std::string>> AuthoredDataUnit::EncodedRecords() const {
  if (!Data) throw Engine::ArgumentMissing("map");
  std::vector<const GameServerMap::Entry*> entries;
  for (const GameServerMap::Entry& entry : *Data) entries.push_back(&entry);
  // Metadata comes first, and the rest from the last to the first: tables have always been in this order.
  const auto isMetadata = [](const auto* entry) { return entry->first.starts_with(METADATA); };
  std::ranges::reverse(std::ranges::stable_partition(entries, isMetadata));

  Orvex::Dictionary<std::string, std::vector<std::string>> records;
  for (const GameServerMap::Entry* entry : entries) {
    if (entry->first == TYPE) continue;
    try {
      records[entry->first] = PiecesIn(entry->second);
    } catch (...) {
      LogWrapper::LogErrorFormat(LogGroup::Data, "The record {0} of {1} can't be read.", entry->first, Name);
      LogWrapper::LogException();
    }
  }
  return records;
}

std::vector<std::string> AuthoredDataUnit::EncodedConfiguration() const {
  const SessionValue* const data = Data ? Data->Find(DATA) : nullptr;
  if (!data) throw AuthoredDataError("The configuration " + Name + " has no data");
  return PiecesIn(*data);
}

DataManagerRequiredData::DataManagerRequiredData(const std::vector<Ptr<AuthoredDataUnit>>& units) {
  for (const Ptr<AuthoredDataUnit>& unit : units) {
    unit->Name = unit->Name.substr(0, unit->Name.find(OOChuckSuffix));
    const auto [known, isFirst] = _dictAuthoredDataUnits.try_emplace(unit->Name, unit);
    if (!isFirst) Join(*known->second, *unit);
  }
}

void DataManagerRequiredData::Join(AuthoredDataUnit& unit, const AuthoredDataUnit& piece) {
  for (const auto& [key, value] : *piece.Data) {
    if (key == TYPE) continue;
    if (unit.Data->Contains(key)) {
      throw Engine::InvalidOperation("Two pieces of " + unit.Name + " hold " + key);
    }
    (*unit.Data)[key] = value;
  }
  unit.Checksum = OnlineOptionUtils::GetChecksum(unit.Checksum + piece.Checksum);
}

Ptr<AuthoredDataUnit> DataManagerRequiredData::getAuthoredUnit(const std::string& key) const {
  const auto unit = _dictAuthoredDataUnits.find(key);
  if (unit != _dictAuthoredDataUnits.end()) return unit->second;
  LogWrapper::LogErrorFormat("DataManagerRequiredData doesnt contain key {0}", key);
  return nullptr;
}

}  // namespace Zal
