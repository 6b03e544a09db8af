// The features that have opened for the player. PlayerSave keeps them, by the names of Unlockable.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

class GetUnlockSave_Response : public Command_Response_Results {
 public:
  static constexpr const char* UNLOCK_SAVE = "unlock";

  void Describe(Fields& fields) override;
  // Holds the features' own map, under the same key.
  OrvexNet::GameServerMap UnlockSave;
};
class GetUnlockSave_Request : public SfcRequestFor<GetUnlockSave_Response> {};

// Opens a feature whose conditions the player meets. Raises EventDelegate::UnlockedEvent when it is new.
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

}  // namespace Zal
