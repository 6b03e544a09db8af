#include "base/liveops/converters.h"

#include <mutex>
#include <typeindex>
#include <unordered_map>

namespace Orvex {

namespace {

struct Database {
  std::mutex Lock;
  std::unordered_map<std::type_index, LiveOpsConverter> Converters;
};

Database& TheDatabase() {
  static Database database;
  return database;
}

}  // namespace

void ConverterFactoryDatabase::Register(const std::type_info& type, LiveOpsConverter converter) {
  Database& database = TheDatabase();
  const std::lock_guard lock(database.Lock);
  database.Converters[type] = std::move(converter);
}

LiveOpsConverter ConverterFactoryDatabase::ConverterFor(const std::type_info& type) {
  Database& database = TheDatabase();
  const std::lock_guard lock(database.Lock);
  const auto converter = database.Converters.find(type);
  return converter == database.Converters.end() ? LiveOpsConverter() : converter->second;
}

}  // namespace Orvex
