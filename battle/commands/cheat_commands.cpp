#include "battle/commands/cheat_commands.h"

#include "battle/commands/match_commands.h"
#include "commands/framework/command_ids.h"
#include "core/logging/log_wrapper.h"
#include "events/cheat_events.h"
#include "ui/shell/input_block.h"

namespace Zal {

using namespace BattleCheatParameters;

namespace {

// Lets nobody tap until the server has answered, with whatever.
template <class Request>
class BlockingCheat : public NetworkCommand<Request> {
 protected:
  using NetworkCommand<Request>::NetworkCommand;
  using Response = typename Request::ResponseType;

  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override {
    _wait = InputBlock("Cheat");
    return NetworkCommand<Request>::ExecuteCommand(request);
  }
  void CommandCallBack(const Ptr<Response>& response) final {
    _wait = {};
    Tell(response, response ? response->Result : "");
  }
  virtual void Tell(const Ptr<Response>& response, const std::string& result) = 0;

 private:
  InputBlock _wait;
};

class Cheat_CombatMultiplier_Dispatcher : public BlockingCheat<Cheat_CombatMultiplier_Request> {
 public:
  explicit Cheat_CombatMultiplier_Dispatcher(const CommandServices& services)
      : BlockingCheat(services, CommandIds::CHEAT_COMBAT_MUL) {}

 protected:
  void Fill(Cheat_CombatMultiplier_Request& request) override {
    request.LoopUUID = LoopOf(Arguments());
    request.IdMultiplierList = Arguments().getParam(COMBAT_MULTIPLIERS);
  }
  void Tell(const Ptr<Response>&, const std::string& result) override {
    EventDelegate::FireSetCombatMultiplier(result);
  }
};

class Cheat_SetAbilities_Dispatcher : public BlockingCheat<Cheat_SetAbilities_Request> {
 public:
  explicit Cheat_SetAbilities_Dispatcher(const CommandServices& services)
      : BlockingCheat(services, CommandIds::CHEAT_SET_ABILITY) {}

 protected:
  void Fill(Cheat_SetAbilities_Request& request) override {
    request.LoopUUID = LoopOf(Arguments());
    request.CheatPlayersActionChoice = Arguments().getParam(CHEAT_ABILITIES);
    request.CheatOverrideLengthActionChoice = Arguments().getParam(CHEAT_OVERRIDE_LENGTH_ACTION_CHOICE);
  }
  void Tell(const Ptr<Response>& response, const std::string& result) override {
    EventDelegate::FireCheatSetAbilitiesDone(
        result, response ? response->InvalidAbilityPlayers : std::vector<int64_t>());
  }
};

class Cheat_SpeedTie_Dispatcher : public BlockingCheat<Cheat_SpeedTie_Request> {
 public:
  explicit Cheat_SpeedTie_Dispatcher(const CommandServices& services)
      : BlockingCheat(services, CommandIds::CHEAT_SPEED_TIE) {}

 protected:
  void Fill(Cheat_SpeedTie_Request& request) override {
    request.LoopUUID = LoopOf(Arguments());
    request.IdSpeedTieMode = int32_t(Arguments().getParam(SPEED_TIE_MODE));
  }
  void Tell(const Ptr<Response>&, const std::string& result) override {
    EventDelegate::FireSetSpeedTie(result);
  }
};

class Cheat_SetDeck_Dispatcher : public BlockingCheat<Cheat_SetDeck_Request> {
 public:
  explicit Cheat_SetDeck_Dispatcher(const CommandServices& services)
      : BlockingCheat(services, CommandIds::CHEAT_SET_DECK) {}

 protected:
  void Fill(Cheat_SetDeck_Request& request) override {
    request.CheatDecks = Arguments().getParam(TEAM_CHEAT_DECK);
  }
  void Tell(const Ptr<Response>&, const std::string& result) override {
    if (result == CommandResults::OK) EventDelegate::OnSetCheatDeck();
  }
};

class Cheat_GetDeck_Dispatcher : public NetworkCommand<Cheat_GetDeck_Request> {
 public:
  explicit Cheat_GetDeck_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CHEAT_GET_DECK) {}

 protected:
  void CommandCallBack(const Ptr<Cheat_GetDeck_Response>& response) override {
    EventDelegate::FireCheatDeckRetrieved(response);
  }
};

class Cheat_EndMatch_Dispatcher : public NetworkCommand<Cheat_EndMatch_Request> {
 public:
  explicit Cheat_EndMatch_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CHEAT_END_MATCH) {}

 protected:
  void Fill(Cheat_EndMatch_Request& request) override {
    request.LoopUUID = LoopOf(Arguments());
    if (Arguments().hasParam(CHEAT_ENDMATCH_CONDITION))
      request.EndMatchCondition = int32_t(Arguments().getParam(CHEAT_ENDMATCH_CONDITION));
  }
  void CommandCallBack(const Ptr<Cheat_EndMatch_Response>& response) override {
    if (response && response->Result == CommandResults::OK) return EventDelegate::OnCheatEndMatch();
    LogWrapper::LogWarning("The battle can't be ended.");
  }
};

}  // namespace

BattleCheatInterfaceManager::BattleCheatInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<Cheat_CombatMultiplier_Dispatcher>();
  AddCommand<Cheat_EndMatch_Dispatcher>();
  AddCommand<Cheat_GetDeck_Dispatcher>();
  AddCommand<Cheat_SetAbilities_Dispatcher>();
  AddCommand<Cheat_SetDeck_Dispatcher>();
  AddCommand<Cheat_SpeedTie_Dispatcher>();
}

}  // namespace Zal
