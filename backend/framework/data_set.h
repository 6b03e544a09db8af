// The game's data as one player has it: as clients get it, and as records for the server's own rules. Belongs to the
// server's thread.
#pragma once
#include "data/framework/assets_manager.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"

namespace Backend {

class DataSet {
 public:
  // What ships with the client.
  explicit DataSet(const Engine::Folder& package);
  // The same, with these units in place of its own.
  DataSet(DataSet& packaged, std::vector<Zal::AuthoredDataUnit> replaced);

  const std::vector<Zal::AuthoredDataUnit>& Units();
  // Changes whenever the data does.
  int64_t Version();

  // Read when they are first asked for. Links lead to them while a Rules object lives, and so does
  // DataManager::Instance().
  Zal::DataManager& Records();
  Zal::AssetsManager Assets;

 private:
  // Answers with the replaced records first, and with the manager's after them.
  class Source;

  void Replace(const Zal::DataManagerRequiredData& units);

  const Engine::Folder _package;
  std::vector<Zal::AuthoredDataUnit> _replaced, _units;
  std::shared_ptr<Zal::DataManager> _records;
  std::shared_ptr<Source> _source;
};

}  // namespace Backend
