#include "battle/commands/battle_interface_manager.h"

#include "battle/commands/choice_commands.h"
#include "battle/commands/choice_numbers.h"
#include "battle/commands/match_commands.h"
#include "battle/match/match_controller.h"
#include "battle/model/battle_input_parameters.h"
#include "events/match_events.h"

namespace Zal {

BattleInterfaceManager::BattleInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<CreateMatch_Dispatcher>();
  AddCommand<MatchCreationCanceled_Dispatcher>();
  AddCommand<JoinMatchRequest_Dispatcher>();
  AddCommand<JoinMatch_Dispatcher>();
  AddCommand<PlayerReady_Dispatcher>();
  AddCommand<KeepMatchAlive_Dispatcher>();
  AddCommand<MatchUpdate_Dispatcher>();
  AddCommand<MatchInProgress_Dispatcher>();
  AddCommand<ReadMatchEnd_Dispatcher>();
  AddCommand<ActionChoice_Dispatcher>();
  AddCommand<EndActionChoice_Dispatcher>();
  AddCommand<ReplacementChoice_Dispatcher>();
  AddCommand<UnitSpecialAbility_Dispatcher>();

  _match.Add(EventDelegate::IncreaseSequenceID,
             [](int64_t accountId) { ChoiceNumbers::Current().Accept(accountId); });
  _match.Add(EventDelegate::SyncSequenceId, [](const std::vector<Ptr<OrvexNet::GameServerMap>>& sent) {
    for (const auto& entry : sent)
      ChoiceNumbers::Current().Synchronise(entry->Get<int64_t>("id"), entry->Get<uint32_t>("seq_id"));
  });
  _match.Add(EventDelegate::ReadyToGoInBattle, [] {
    const GameMode mode = MatchController::Instance().Settings.GameMode;
    MessageQueue::Instance().Battle = mode == GameMode::Battle_Tuto    ? BattleKind::Tutorial
                                      : mode == GameMode::PvEChallenge ? BattleKind::Challenge
                                                                       : BattleKind::Usual;
  });
  // What still waits was meant for the battle that is over.
  _match.Add(EventDelegate::MatchPhaseMatchEndExit, [] {
    if (MessageQueue::IsValid()) MessageQueue::Instance().Clean();
  });
}

void BattleInterfaceManager::BuildCommandParameters(Parameters& parameters) {
  using namespace BattleInputCommandParameters;
  if (!MatchController::IsValid()) return;
  const MatchController& match = MatchController::Instance();
  parameters.addParam(PLAYER_IDS, match.AccountsIdInTheMatch());
  parameters.addParam(FRAME_NUMBER, match.Datas().FrameNumber);
  parameters.addParam(MATCH_ID, match.MatchId());
  parameters.addParam(LOOP_UUID, match.MatchLoopUUID());
}

}  // namespace Zal
