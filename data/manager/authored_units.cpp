#include "data/manager/authored_units.h"

#include <ranges>

#include "core/logging/log_wrapper.h"
#include "data/framework/online_option_compression.h"
#include "data/framework/online_option_utils.h"
#include "data/manager/authored_data.h"
#include "data/manager/data_files.h"

namespace Zal {

using OrvexNet::GameServerMap;
using OrvexNet::SessionValue;

void AuthoredDataUnit::Describe(Fields& fields) {
  fields("name", Name);
  fields("chk", Checksum);
  fields("data", Data, Engine::Optional{});
}

// --- Reading

DataManagerRequiredData::DataManagerRequiredData(std::vector<AuthoredDataUnit> delivered) {
  for (AuthoredDataUnit& piece : delivered) {
    piece.Name = piece.Name.substr(0, piece.Name.find(OOChuckSuffix));
    const auto [unit, isNew] = _units.try_emplace(piece.Name);
    if (isNew) {
      unit->second = std::move(piece);
    } else {
      Join(unit->second, piece);
    }
  }
}

// The joined map is a new one, since caches may keep the pieces. A record that has moved from one to another may still stand in
// both.
void DataManagerRequiredData::Join(AuthoredDataUnit& unit, const AuthoredDataUnit& piece) {
  const auto joined = unit.Data ? New<GameServerMap>(*unit.Data) : New<GameServerMap>();
  const auto added = piece.Data ? piece.Data : New<GameServerMap>();
  for (const auto& [guid, record] : *added) {
    if (guid == "$type") continue;
    if (joined->Contains(guid)) {
      LogWrapper::LogErrorFormat(LogGroup::Data, "{0} has {1} twice.", unit.Name, guid);
    } else {
      (*joined)[guid] = record;
    }
  }
  unit.Data = joined;
  unit.Checksum = OnlineOptionUtils::GetChecksum(unit.Checksum + piece.Checksum);
}

const AuthoredDataUnit* DataManagerRequiredData::GetAuthoredUnit(const std::string& key) const {
  const auto place = _units.find(key);
  return place == _units.end() ? nullptr : &place->second;
}

std::vector<std::pair<std::string, EncodedRecord>> ReadTableUnit(const GameServerMap& data) {
  std::vector<std::pair<std::string, EncodedRecord>> records;
  for (const auto& [guid, value] : std::ranges::subrange(data.begin(), data.end()) | std::views::reverse) {
    if (guid.starts_with('$')) continue;
    try {
      const auto* const text = value.If<std::string>();
      records.emplace_back(guid, text ? ReadValue<EncodedRecord>(*text) : value.To<EncodedRecord>());
    } catch (...) {
      LogWrapper::LogException();
    }
  }
  return records;
}

// --- Making

namespace {

// Few enough that no piece comes near the largest message.
constexpr size_t RECORDS_IN_PIECE = 250;

SessionValue Encode(const std::string& json) {
  const std::string base64 = OnlineOptionCompression::CompressDataToBase64(json);
  OrvexNet::SessionList pieces;
  for (std::string& piece : OnlineOptionCompression::SplitBase64Data(base64)) {
    pieces.emplace_back(std::move(piece));
  }
  return pieces;
}

std::vector<std::pair<std::string, std::string>> ReadRecords(const DataFiles& files,
                                                             const AuthoredMember& table) {
  std::vector<std::pair<std::string, std::string>> records;
  for (const std::string& guid : files.RecordsOf(table)) records.emplace_back(guid, files.Read(guid));
  return records;
}

}  // namespace

std::vector<AuthoredDataUnit> MakeTableUnit(const std::string& name,
                                            std::vector<std::pair<std::string, std::string>> records) {
  std::vector<AuthoredDataUnit> pieces;
  std::ranges::reverse(records);
  for (size_t start = 0; start == 0 || start < records.size(); start += RECORDS_IN_PIECE) {
    AuthoredDataUnit piece{name, "", New<GameServerMap>()};
    if (records.size() > RECORDS_IN_PIECE) {
      piece.Name.append(DataManagerRequiredData::OOChuckSuffix) += std::to_string(start / RECORDS_IN_PIECE);
    }
    std::string content;
    for (size_t i = start; i < std::min(start + RECORDS_IN_PIECE, records.size()); i++) {
      const auto& [guid, json] = records[i];
      (*piece.Data)[guid] = Encode(json);
      content += guid + json;
    }
    piece.Checksum = OnlineOptionUtils::GetChecksum(content);
    pieces.push_back(std::move(piece));
  }
  return pieces;
}

AuthoredDataUnit MakeConfigurationUnit(const std::string& name, const std::string& json) {
  auto data = New<GameServerMap>();
  (*data)["data"] = Encode(json);
  return {name, OnlineOptionUtils::GetChecksum(json), std::move(data)};
}

std::vector<AuthoredDataUnit> MakeAuthoredUnits(const DataFiles& files) {
  const AuthoredData members;
  std::vector<AuthoredDataUnit> units;
  for (const AuthoredTable* table : members.Tables()) {
    if (table->About.UnitKey.empty()) continue;
    std::ranges::move(MakeTableUnit(table->About.UnitKey, ReadRecords(files, table->About)),
                      std::back_inserter(units));
  }
  for (const AuthoredSingle* single : members.Configurations()) {
    const std::vector<std::string>& guids = files.RecordsOf(single->About);
    if (single->About.UnitKey.empty() || guids.empty()) continue;
    units.push_back(MakeConfigurationUnit(single->About.UnitKey, files.Read(guids.front())));
  }
  return units;
}

}  // namespace Zal
