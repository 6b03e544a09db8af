#include "features/battle_pass/battle_pass_start.h"

#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "engine/device/device.h"
#include "features/battle_pass/battle_pass_manager.h"

namespace Zal {

void BattlePassBootstrapModule::OnEnter() { DoneAfter(Ask(BattlePassBootstrap_Request())); }

void BattlePassState::Begin() {
  if (Engine::World::Current().Get<Engine::Device>().IsPlayerThere())
    BattlePassManager::Instance().TellOfSeasonOnMap();
  Done();
}

}  // namespace Zal
