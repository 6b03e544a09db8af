// The features that have opened for the player. PlayerSave keeps them, by the names of Unlockable.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/player_status.h"
#include "events/game_state.h"

namespace Zal {

// Ends with EventDelegate::GetUnlockSaveRetrieved when the server has told them.
class GetUnlockSave_Response : public Command_Response_Results {
 public:
  static constexpr const char* UNLOCK_SAVE = "unlock";

  void Describe(Fields& fields) override;
  // Holds the features' own map, under the same key.
  OrvexNet::GameServerMap UnlockSave;
};
class GetUnlockSave_Request : public SfcRequestFor<GetUnlockSave_Response> {};
class GetUnlockSave_Dispatcher : public NetworkCommand<GetUnlockSave_Request> {
 public:
  explicit GetUnlockSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_UNLOCK_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetUnlockSave_Response>& response) override;
};

// Opens a feature whose conditions the player meets. Ends with EventDelegate::UnlockedEvent when it is new.
class SetUnlockable_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string UnlockableId;
  OrvexNet::GameServerMap UnlockSave;  // as above
  Ptr<Zal::PlayerStatus> PlayerStatus;
};
class SetUnlockable_Request : public CriticalRequest<SetUnlockable_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string UnlockableId;
};
class SetUnlockable_Dispatcher : public NetworkCommand<SetUnlockable_Request> {
 public:
  static constexpr const char* UNLOCKABLE_ID = "ulid";  // the name of an Unlockable

  explicit SetUnlockable_Dispatcher(const CommandServices& services)
      : NetworkCommand(
            services, CommandIds::SET_UNLOCKABLE,
            {.Repeated = RepeatedAnswers::HandleAfterStartUp, .RepeatedInState = GameState::MainMenu}) {}

 protected:
  void Fill(SetUnlockable_Request& request) override;
  void CommandCallBack(const Ptr<SetUnlockable_Response>& response) override;
};

}  // namespace Zal
