#include "features/missed_rewards/missed_reward_batch_update.h"

#include "commands/framework/command_ids.h"
#include "core/logging/log_handler.h"
#include "core/params/parameters.h"
#include "engine/core/contains.h"
#include "engine/core/listeners.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/emote_events.h"
#include "events/execute_command_async.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "net/protocol/sfc_response.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "session/start_up/amount_spent.h"
#include "ui/shell/input_block.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

const LogLayer& Logger() {
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.BatchUpdateSave");
  return logger;
}

}  // namespace

std::vector<std::string> MissedRewardBatchUpdate::GetCommandIds() {
  std::vector<std::string> ids{
      CommandIds::GET_PLAYER_STATUS,     CommandIds::GET_CREATURE_LIST,    CommandIds::GET_DECK_LIST,
      CommandIds::GET_DISCOVERED,        CommandIds::GET_ACHIEVEMENT_LIST, CommandIds::GET_ALLIANCE_SAVE,
      CommandIds::GET_COLLECTIBLES_LIST, CommandIds::GET_EMOTE_DECK,       CommandIds::GET_ACHIEVEMENTV2_LIST,
      CommandIds::GET_BATTLE_PASS_SAVE,  CommandIds::GET_MISSIONV2_SAVE,   CommandIds::GET_GROWTH_GUIDE_SAVE};
  const auto& kept = Engine::World::Current().Get<StartUpSaves>().All;
  std::erase_if(ids, [&kept](const std::string& id) {
    return !Engine::Contains(kept, id, &StartUpSaves::One::CommandId);
  });
  ids.insert(ids.begin(), CommandIds::GET_RESOURCES);
  return ids;
}

Engine::Task<> MissedRewardBatchUpdate::StartUpdate() {
  InputBlock wait("Saves being fetched");
  const std::vector<std::string> ids = GetCommandIds();
  for (const std::string& id : ids) {
    try {
      const auto response =
          co_await EventDelegate::OnExecuteCommandAsync<OrvexNet::SfcResponse>(id, Engine::New<Parameters>());
      if (!response || !response->Ok) Logger().LogError("Failure " + id);
    } catch (const Engine::Error& error) {
      Logger().LogError("Failure " + id + ": " + error.what());
    }
  }
  wait = {};
  AmountSpent::Agree(PlayerSave::Instance().PlayerStatus->TotalSpent);
  if (UIManager::IsValid()) OnDone();
}

Engine::Task<> MissedRewardBatchUpdate::StartUpdate(Engine::Ptr<MissedRewards> seen) {
  co_await StartUpdate();
  if (seen->Passes.empty()) co_return;
  co_await LetPassShine();
}

// Only the world holds the source: when it ends, so does whoever waits.
Engine::Task<> MissedRewardBatchUpdate::LetPassShine() {
  struct Finish {
    Engine::Listeners Listeners;
  };
  const Engine::TaskSource<> shone;
  auto& finish = Engine::World::Current().Get<Finish>().Listeners;
  finish.Clear();
  finish.Add(EventDelegate::BattlePassCollectFinishEvent, [shone] { shone.SetResult(); });
  if (!EventDelegate::BattlePassCollectStartEvent.HasHandlers()) shone.SetResult();
  EventDelegate::FireBattlePassCollectStartEvent();
  return shone.GetTask();
}

void MissedRewardBatchUpdate::OnDone() {
  Logger().LogDebug("Missed Reward Batch Update complete!");
  EventDelegate::OnResourceTransformationDone();
  EventDelegate::FireReloadRosterEvent();
  EventDelegate::FireReloadEmoteRoster();
  EventDelegate::FireReloadSkinRoster();
  EventDelegate::FireMissedRewardBatchUpdateCompletedCompletedEvent();
}

}  // namespace Zal
