#include "features/battle_incubators/commands/incubator_interface_manager.h"

#include "battle/model/match_update_parameters.h"
#include "events/match_events.h"
#include "features/battle_incubators/commands/battle_incubator_commands.h"
#include "features/battle_incubators/commands/daily_incubator_commands.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void TakeOverBattle(const Ptr<Parameters>& result) {
  const auto told =
      result->getParam<std::vector<Ptr<GameServerMap>>>(MatchUpdateParameters::DAILY_BATTLE_INCUBATOR_LIST);
  if (told.empty()) return;  // in battles that have nothing to do with it
  DailyBattleIncubators incubators;
  for (const Ptr<GameServerMap>& map : told) {
    incubators.push_back(New<DailyBattleIncubator>());
    OrvexNet::SfcSerializer::InitializeObject(*incubators.back(), *map);
  }
  auto& save = PlayerSave::Instance().Get<DailyBattleIncubatorSave>();
  save.BeforeMatch = std::exchange(save.DailyBattleIncubatorList, incubators);
}

}  // namespace

IncubatorInterfaceManager::IncubatorInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetBattleIncubatorList_Dispatcher>();
  AddCommand<ReadBattleIncubator_Dispatcher>();
  AddCommand<UnlockBattleIncubator_Dispatcher>();
  AddCommand<OpenBattleIncubator_Dispatcher>();
  AddCommand<GetDailyBattleIncubatorList_Dispatcher>();
  AddCommand<ReadDailyBattleIncubator_Dispatcher>();
  AddCommand<OpenDailyBattleIncubator_Dispatcher>();
  _battles.Add(EventDelegate::ProcessMatchEnded, &TakeOverBattle);
}

}  // namespace Zal
