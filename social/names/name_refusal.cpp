#include "social/names/name_refusal.h"

#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "social/gamer_id_provider.h"

namespace Zal {

namespace {

std::string EntryName() { return OwnKey("NameRefusalIsTold"); }

}  // namespace

bool NameRefusal::MustBeTold() {
  return GamerIdProvider::Instance().MyNameState() == GamerIdProvider::NameState::Refused &&
         !LocalDataManager::Instance().LoadBoolEntry(EntryName(), false);
}
void NameRefusal::RememberThatItIsTold() { LocalDataManager::Instance().SaveSingleEntry(EntryName(), true); }
void NameRefusal::Forget() { LocalDataManager::Instance().DeleteStoredEntry(EntryName()); }

}  // namespace Zal
