#include "base/liveops/converters.h"

#include <mutex>
#include <typeindex>
#include <unordered_map>

namespace Orvex {

namespace {

struct Database {
  std::mutex Lock;
  std::unordered_map<std::type_index, std::shared_ptr<const LiveOpsConverter>> Converters;
};

Database& TheDatabase() {
  static Database database;
  return database;
}

}  // namespace

void ConverterFactoryDatabase::Register(const std::type_info& type, LiveOpsConverter converter) {
  auto shared = std::make_shared<const LiveOpsConverter>(std::move(converter));
  Database& database = TheDatabase();
  const std::lock_guard lock(database.Lock);
  database.Converters[type] = std::move(shared);
}

std::shared_ptr<const LiveOpsConverter> ConverterFactoryDatabase::ConverterFor(const std::type_info& type) {
  Database& database = TheDatabase();
  const std::lock_guard lock(database.Lock);
  const auto converter = database.Converters.find(type);
  return converter == database.Converters.end() ? nullptr : converter->second;
}

}  // namespace Orvex
