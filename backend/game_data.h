// The authored data as clients get it, made from the data set when the first one asks. Belongs to the
// server's thread.
#pragma once
#include "data/manager/authored_units.h"
#include "engine/files/folder.h"

namespace Backend {

class GameData {
 public:
  // The folder that ships with the client.
  explicit GameData(Engine::Folder package) : _package(std::move(package)) {}

  const std::vector<Zal::AuthoredDataUnit>& Units();
  // Another one whenever the data is other data.
  int64_t Version();

 private:
  const Engine::Folder _package;
  std::vector<Zal::AuthoredDataUnit> _units;
};

}  // namespace Backend
