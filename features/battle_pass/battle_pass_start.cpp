#include "features/battle_pass/battle_pass_start.h"

#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "engine/device/device.h"
#include "features/battle_pass/battle_pass_manager.h"

namespace Zal {

void BattlePassBootstrapModule::OnEnter() {
  After(Ask(BattlePassBootstrap_Request()), [this](const auto&) { Done(); });
}

void BattlePassState::Begin() {
  if (Engine::World::Current().Get<Engine::Device>().IsPlayerThere())
    BattlePassManager::Instance().TellOfSeasonOnMap();
  Done();
}

}  // namespace Zal
