#include "backend/game_data.h"

#include "base/support/crc.h"
#include "data/manager/data_files.h"

namespace Backend {

const std::vector<Zal::AuthoredDataUnit>& GameData::Units() {
  if (_units.empty()) _units = Zal::MakeAuthoredUnits(Zal::DataFiles(_package));
  return _units;
}

int64_t GameData::Version() {
  std::string checksums;
  for (const Zal::AuthoredDataUnit& unit : Units()) checksums += unit.Name + unit.Checksum;
  return Orvex::Crc::Calculate(checksums);
}

}  // namespace Backend
