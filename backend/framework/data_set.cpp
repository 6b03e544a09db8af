/*
 * Builds a player's data in two forms from one package: units as clients get them, and records for
 * the server. Units that replace packaged ones are put into the list at once, but into the records
 * only when Records is first called. From then on, Source stands between Assets and the data
 * manager and holds the replaced records.
 */
#include "backend/framework/data_set.h"

#include "base/support/crc.h"
#include "data/framework/online_option_compression.h"
#include "data/framework/own_data.h"
#include "data/framework/running_game.h"
#include "data/manager/data_files.h"
#include "engine/core/contains.h"

namespace Backend {

using Engine::Ptr;
using Zal::AuthoredDataUnit;

// Only GetServerRecord looks into Replaced; everything else is passed on to the packaged source,
// which is held by reference and must live as long as this.
class DataSet::Source : public Zal::AuthoredDataSource {
 public:
  explicit Source(Zal::AuthoredDataSource& packaged) : _packaged(packaged) {}
  Zal::ServerRecords Replaced;

 private:
  Ptr<Zal::Record> GetServerRecord(const std::string& guid, const Zal::AuthoredType& type) override {
    return Replaced.Get(guid, type);
  }
  std::string ReadRecord(const std::string& guid) override { return _packaged.ReadRecord(guid); }
  const Zal::AssetProperties* GetAsset(const std::string& guid) override { return _packaged.GetAsset(guid); }
  std::string GetNameFor(const std::string& guid) override { return _packaged.GetNameFor(guid); }
  Ptr<Zal::Record> GetConfiguration(const Zal::AuthoredType& type) override {
    return _packaged.GetConfiguration(type);
  }
  const Zal::RecordTable* GetTable(const Zal::AuthoredType& type) override {
    return _packaged.GetTable(type);
  }

  Zal::AuthoredDataSource& _packaged;
};

DataSet::DataSet(const Engine::Folder& package) : _package(package) {}

// Asking the other set for its units reads them if nobody has yet, and this set gets a copy.
DataSet::DataSet(DataSet& packaged, std::vector<AuthoredDataUnit> replaced)
    : _package(packaged._package), _replaced(std::move(replaced)), _units(packaged.Units()) {
  // A table can be split into several units whose names differ after the suffix. A name without
  // the suffix is taken whole.
  const auto tableOf = [](const AuthoredDataUnit& unit) {
    return unit.Name.substr(0, unit.Name.find(Zal::DataManagerRequiredData::OOChuckSuffix));
  };
  // One replacing unit drops all units of its table: if three chunks were packaged and one comes
  // instead, none of the three stays to mix old records with new.
  std::erase_if(_units, [&](const AuthoredDataUnit& unit) {
    return Engine::Contains(_replaced, tableOf(unit), tableOf);
  });
  _units.insert(_units.end(), _replaced.begin(), _replaced.end());
}

const std::vector<AuthoredDataUnit>& DataSet::Units() {
  if (_units.empty()) _units = Zal::MakeAuthoredUnits(Zal::DataFiles(_package));
  return _units;
}

int64_t DataSet::Version() {
  // Names and order count as well as checksums, so a unit that is added or moved changes the
  // number, too.
  std::string checksums;
  for (const AuthoredDataUnit& unit : Units()) checksums += unit.Name + unit.Checksum;
  return Orvex::Crc::Calculate(checksums);
}

Zal::DataManager& DataSet::Records() {
  // Done once. The manager and the source must both exist before Replace, which uses them.
  if (!_records) {
    _records = std::make_shared<Zal::DataManager>(_package);
    _source = std::make_shared<Source>(*_records);
    Assets.SetSource(_source.get());
    Zal::RunningGame nobody;
    const Zal::OwnData own(Assets, nobody, _records.get());
    Replace(Zal::DataManagerRequiredData(_replaced));
    _records->InitializeLocalData(Zal::DataLoad::Full);
    // Some tables come to clients only from here.
    const Zal::DataFiles files(_package);
    // A table that was loaded and is empty stays empty; only those that nothing has loaded are
    // filled from the package.
    for (Zal::AuthoredTable* const table : _records->Data.Tables())
      if (table->Count() == 0 && !table->IsLoaded()) table->Fill(files.RecordsOf(table->About), "");
  }
  return *_records;
}

void DataSet::Replace(const Zal::DataManagerRequiredData& units) {
  for (Zal::AuthoredTable* const table : _records->Data.Tables()) {
    const AuthoredDataUnit* const unit = units.GetAuthoredUnit(table->About.UnitKey);
    if (!unit) continue;
    std::vector<std::string> guids;
    for (auto& [guid, encoded] : Zal::ReadTableUnit(*unit->Data)) {
      // The record goes to the source under its guid before the table is told of that guid, so
      // that it can be found there.
      _source->Replaced.Add(guid, std::move(encoded));
      guids.push_back(guid);
    }
    table->Fill(guids, unit->Checksum);
  }
  for (Zal::AuthoredSingle* const single : _records->Data.Configurations()) {
    const AuthoredDataUnit* const unit = units.GetAuthoredUnit(single->About.UnitKey);
    if (!unit) continue;
    const Ptr<Zal::Record> record = Zal::OnlineOptionCompression::UncompressDataAndCreate(
        unit->Data->Get<Zal::EncodedRecord>("data"), single->About.Type, unit->Name);
    // Without a readable record, the configuration stays as it was.
    if (!record) continue;
    record->OnDataLoaded();
    single->Set(record, unit->Checksum);
  }
}

}  // namespace Backend
