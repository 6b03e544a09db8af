#include "features/battle_pass/battle_pass_start.h"

#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "engine/device/device.h"
#include "events/shell_events.h"
#include "features/battle_pass/battle_pass_manager.h"

namespace Zal {

void BattlePassBootstrapModule::OnEnter() {
  After(Ask(BattlePassBootstrap_Request()), [this](const auto&) { Done(); });
}

void BattlePassState::Begin() {
  const bool isPlayerThere = !Engine::World::Current().Get<Engine::Device>().TestLab.IsRunning();
  if (!isPlayerThere || !BattlePassManager::TellOfSeason()) return Done();
  DoneOn(EventDelegate::StartEndPopupClosedEvent);
}

}  // namespace Zal
