#include "core/prefs/dont_show_again_cache.h"

#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

std::string EntryName() { return OwnKey("DontShowAgain"); }

std::vector<std::string> Load() { return LocalDataManager::Instance().LoadStringListEntry(EntryName()); }
void Save(const std::vector<std::string>& ids) {
  LocalDataManager::Instance().SaveListEntry(EntryName(), ids);
}

}  // namespace

bool DontShowAgainCache::HasEntry(std::string_view id) {
  const std::vector<std::string> ids = Load();
  return Engine::Contains(ids, id);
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
