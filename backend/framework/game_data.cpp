#include "backend/framework/game_data.h"

#include "data/records/tokens.h"

namespace Backend {

GameData::GameData(Engine::Folder package)
    : _package(std::move(package)), _schedule(_package), _packaged(std::make_shared<DataSet>(_package)) {
  Zal::RegisterAllRecords();
}

std::shared_ptr<DataSet> GameData::Present(int64_t account) {
  if (!Options || Options->All().empty()) return _packaged;
  if (std::exchange(_optionsVersion, Options->Version()) != Options->Version()) _present.clear();
  if (!Options->HasOwn(account)) account = OnlineOption::EVERYBODY;
  std::shared_ptr<DataSet>& present = _present[account];
  if (!present) {
    std::vector<Zal::AuthoredDataUnit> replaced = Options->MakeUnits(account);
    present = replaced.empty() ? _packaged : std::make_shared<DataSet>(*_packaged, std::move(replaced));
  }
  return present;
}

std::shared_ptr<DataSet> GameData::Start(int64_t account) {
  if (!Options) return _packaged;
  return _started[account] = Present(account);
}

std::shared_ptr<DataSet> GameData::Of(int64_t account) {
  const auto started = _started.find(account);
  return started == _started.end() ? Present(account) : started->second;
}

}  // namespace Backend
