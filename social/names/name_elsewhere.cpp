#include "social/names/name_elsewhere.h"

#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "net/services/gamer_ids.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/outside_accounts.h"
#include "social/typed_name.h"

namespace Zal {

namespace {

std::string EntryName() { return OwnKey("NameElsewhere"); }

}  // namespace

void NameElsewhere::Remember() {
  if (RunningGame::Current().IsChild() || !OrvexNetWrapper::IsUsable()) return;
  const auto user = Engine::World::Current().Get<OutsideAccounts>().UserOf("Google");
  if (!user || user->Name.size() < OrvexNet::ChangeGamerIdBody::SHORTEST) return;
  if (MendName(user->Name).Text == user->Name)
    LocalDataManager::Instance().SaveSingleEntry(EntryName(), user->Name);
}

std::string NameElsewhere::Get() { return LocalDataManager::Instance().LoadStringEntry(EntryName(), ""); }

}  // namespace Zal
