// The authored data, read from the folder that ships with the client: as clients get it, and as records for
// the server's own rules. Belongs to the server's thread.
#pragma once
#include "backend/live_event_schedule.h"
#include "data/framework/assets_manager.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"

namespace Backend {

class GameData {
 public:
  explicit GameData(Engine::Folder package);

  const std::vector<Zal::AuthoredDataUnit>& Units();
  // Another one whenever the data is other data.
  int64_t Version();

  // The folder that ships with the client.
  const Engine::Folder& Package() const { return _package; }

  const LiveEventSchedule& Schedule() const { return _schedule; }

  // Read when they are first asked for. Links lead to them while a Rules object lives, and so does
  // DataManager::Instance().
  Zal::DataManager& Records();
  Zal::AssetsManager Assets;

 private:
  const Engine::Folder _package;
  const LiveEventSchedule _schedule;
  std::vector<Zal::AuthoredDataUnit> _units;
  std::unique_ptr<Zal::DataManager> _records;
};

}  // namespace Backend
