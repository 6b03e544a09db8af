#include "social/names/name_elsewhere.h"

#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "net/services/gamer_ids.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/outside_accounts.h"
#include "social/typed_name.h"

namespace Zal {

std::string NameElsewhere() {
  if (RunningGame::Current().IsChild() || !OrvexNetWrapper::IsUsable()) return "";
  const auto user = Engine::World::Current().Get<OutsideAccounts>().UserOf("Google");
  if (!user || user->Name.size() < OrvexNet::ChangeGamerIdBody::SHORTEST) return "";
  return MendName(user->Name).Text == user->Name ? user->Name : "";
}

}  // namespace Zal
