#include "core/prefs/dont_show_again_cache.h"

#include <algorithm>

#include "core/prefs/local_data_manager.h"

namespace Zal {

namespace {

constexpr std::string_view KEY = "DontShowAgain";

std::vector<std::string> Load() { return LocalDataManager::Instance().LoadStringListEntry(KEY); }
void Save(const std::vector<std::string>& ids) { LocalDataManager::Instance().SaveListEntry(KEY, ids); }

}  // namespace

bool DontShowAgainCache::HasEntry(std::string_view id) {
  const std::vector<std::string> ids = Load();
  return std::ranges::find(ids, id) != ids.end();
}

void DontShowAgainCache::SetEntry(std::string_view id) {
  if (HasEntry(id)) return;
  std::vector<std::string> ids = Load();
  ids.emplace_back(id);
  Save(ids);
}

void DontShowAgainCache::RemoveEntry(std::string_view id) {
  std::vector<std::string> ids = Load();
  if (std::erase(ids, id) > 0) Save(ids);
}

}  // namespace Zal
