// By these, developers change the player's account at will. Other servers refuse them.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/player_status.h"

namespace Zal {

// What they all say and hear.
template <class Response>
class DeveloperRequest : public SfcRequestFor<Response> {
 public:
  void Describe(Fields& fields) override {
    fields("c", Bypass_Checks);
    SfcRequestFor<Response>::Describe(fields);
  }
  bool Bypass_Checks = false;  // to get also what no player could have
};
class ChangedStatus_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};

class SetPlayerLevel_Response : public ChangedStatus_Response {};
class SetPlayerLevel_Request : public CriticalRequest<SetPlayerLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  bool Bypass_Checks = false;
  int64_t Level = 0;
};

class SetTrophies_Response : public ChangedStatus_Response {};
class SetTrophies_Request : public DeveloperRequest<SetTrophies_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t Trophies = 0, HighestTrophies = 0;
};

class SetMatchmakingScore_Response : public ChangedStatus_Response {};
class SetMatchmakingScore_Request : public DeveloperRequest<SetMatchmakingScore_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MatchmakingScore = 0;
};

// Ends the account's progress, and loads the game anew.
class ResetProfile_Response : public Command_Response_Results {};
class ResetProfile_Request : public DeveloperRequest<ResetProfile_Response> {
 public:
  void Describe(Fields& fields) override;
  // What is to go. Our backend takes all of it in any case.
  bool Reset_Player_Status = true;
  bool Reset_Player_Resources = true;
  bool Reset_Creature_Save = true;
  bool Reset_Battle_Incubators = true;
  bool Reset_Mail_Save = true;
  bool Reset_Drone_Save = true;
  bool Reset_Geo_Save = true;
  bool Reset_Tracking_Save = true;
  bool Reset_Tutorial_Save = true;
  bool Reset_Cheat_Decks = true;
  bool Reset_Previous_Match_Result = true;
};

class ToggleUnlockPvp_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool UnlockPvp = false;
};
class ToggleUnlockPvp_Request : public DeveloperRequest<ToggleUnlockPvp_Response> {
 public:
  void Describe(Fields& fields) override;
  bool UnlockPvp = false;
};

}  // namespace Zal
