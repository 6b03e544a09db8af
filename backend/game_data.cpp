#include "backend/game_data.h"

#include "base/support/crc.h"
#include "data/framework/own_data.h"
#include "data/framework/running_game.h"
#include "data/manager/data_files.h"
#include "data/records/tokens.h"

namespace Backend {

GameData::GameData(Engine::Folder package) : _package(std::move(package)), _schedule(_package) {
  Zal::RegisterAllRecords();
}

const std::vector<Zal::AuthoredDataUnit>& GameData::Units() {
  if (_units.empty()) _units = Zal::MakeAuthoredUnits(Zal::DataFiles(_package));
  return _units;
}

int64_t GameData::Version() {
  std::string checksums;
  for (const Zal::AuthoredDataUnit& unit : Units()) checksums += unit.Name + unit.Checksum;
  return Orvex::Crc::Calculate(checksums);
}

Zal::DataManager& GameData::Records() {
  if (!_records) {
    _records = std::make_unique<Zal::DataManager>(_package);
    Assets.SetSource(_records.get());
    Zal::RunningGame nobody;
    const Zal::OwnData own(Assets, nobody, _records.get());
    _records->InitializeLocalData(Zal::DataLoad::Full);
    // Some tables come to clients only from here.
    const Zal::DataFiles files(_package);
    for (Zal::AuthoredTable* const table : _records->Data.Tables())
      if (table->Count() == 0) table->Fill(files.RecordsOf(table->About), "");
  }
  return *_records;
}

}  // namespace Backend
