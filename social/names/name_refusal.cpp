#include "social/names/name_refusal.h"

#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "social/gamer_id_provider.h"

namespace Zal {

namespace {

std::string Key() { return "NameRefusalIsTold." + std::to_string(RunningGame::Current().AccountId()); }

}  // namespace

bool NameRefusal::MustBeTold() {
  return GamerIdProvider::Instance().MyNameState() == GamerIdProvider::NameState::Refused &&
         !LocalDataManager::Instance().LoadBoolEntry(Key(), false);
}
void NameRefusal::RememberThatItIsTold() { LocalDataManager::Instance().SaveSingleEntry(Key(), true); }
void NameRefusal::Forget() { LocalDataManager::Instance().DeleteStoredEntry(Key()); }

}  // namespace Zal
