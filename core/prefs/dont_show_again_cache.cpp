#include "core/prefs/dont_show_again_cache.h"

#include <algorithm>

#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"

namespace Zal {

namespace {

std::string Key() { return OwnKey("DontShowAgain"); }

std::vector<std::string> Load() { return LocalDataManager::Instance().LoadStringListEntry(Key()); }
void Save(const std::vector<std::string>& ids) { LocalDataManager::Instance().SaveListEntry(Key(), ids); }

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
