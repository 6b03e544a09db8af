#include "core/setup/setup.h"

#include "commands/battle/talk_messages.h"
#include "commands/framework/define_command.h"
#include "events/battle_hud_events.h"
#include "events/emote_events.h"
#include "ui/battle/mode_parts.h"
#include "ui/emotes/emote_canvas.h"

namespace Zal {

namespace {

void TakeOver(const OpponentBattleEmote_Response& emote) {
  EventDelegate::FireReceiveOpponentBattleEmoteEvent(Engine::New<OpponentBattleEmote_Response>(emote));
}
void TakeOver(const ReceiveBattleSystemMessage_Response& message) {
  EventDelegate::FireReceiveBattleSystemMessageEvent(
      Engine::New<ReceiveBattleSystemMessage_Response>(message));
}

}  // namespace

const Setup EMOTES([](Engine::World& world) {
  DefineCommand<BattleEmote_Request>(world, {.WaitsForAnswer = true});
  DefineCommand<Broadcast_BattleSystemMessage_Request>(world, {.WaitsForAnswer = true});
  DefinePush<OpponentBattleEmote_Response>(world, &TakeOver);
  DefinePush<ReceiveBattleSystemMessage_Response>(world, &TakeOver);
  DefineBattlePart<EmoteCanvas>(world, &GameModeSettings::IsGameModeWithEmote);
});

}  // namespace Zal
