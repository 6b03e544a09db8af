// By these, developers change the player's account at will. Other servers refuse them.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/player_status.h"

namespace Zal {

struct DeveloperParameters {
  static constexpr const char* BYPASS_CHECKS = "bcks";  // bool: also what no player could have
  static constexpr const char* PLAYER_LEVEL = "level";  // int64_t, as all others
  static constexpr const char* TROPHIES = "trop";
  static constexpr const char* HIGHEST_TROPHIES = "htrop";
  static constexpr const char* MATCHMAKING_SCORE = "ms";
  static constexpr const char* UNLOCK_PVP = "upvp";  // bool
};

// What they all say and hear.
template <class Response>
class DeveloperRequest : public SfcRequestFor<Response> {
 public:
  void Describe(Fields& fields) override {
    fields("c", Bypass_Checks);
    SfcRequestFor<Response>::Describe(fields);
  }
  bool Bypass_Checks = false;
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
class SetPlayerLevel_Dispatcher : public NetworkCommand<SetPlayerLevel_Request> {
 public:
  explicit SetPlayerLevel_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_PLAYER_LEVEL) {}

 protected:
  void Fill(SetPlayerLevel_Request& request) override;
  void CommandCallBack(const Ptr<SetPlayerLevel_Response>& response) override;
};

class SetTrophies_Response : public ChangedStatus_Response {};
class SetTrophies_Request : public DeveloperRequest<SetTrophies_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t Trophies = 0, HighestTrophies = 0;
};
class SetTrophies_Dispatcher : public NetworkCommand<SetTrophies_Request> {
 public:
  explicit SetTrophies_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_TROPHIES) {}

 protected:
  void Fill(SetTrophies_Request& request) override;
  void CommandCallBack(const Ptr<SetTrophies_Response>& response) override;
};

class SetMatchmakingScore_Response : public ChangedStatus_Response {};
class SetMatchmakingScore_Request : public DeveloperRequest<SetMatchmakingScore_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MatchmakingScore = 0;
};
class SetMatchmakingScore_Dispatcher : public NetworkCommand<SetMatchmakingScore_Request> {
 public:
  explicit SetMatchmakingScore_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_MATCHMAKING) {}

 protected:
  void Fill(SetMatchmakingScore_Request& request) override;
  void CommandCallBack(const Ptr<SetMatchmakingScore_Response>& response) override;
};

// Ends the account's progress, and loads the game anew.
class ResetProfile_Response : public Command_Response_Results {};
class ResetProfile_Request : public DeveloperRequest<ResetProfile_Response> {
 public:
  void Describe(Fields& fields) override;
  // What is to go.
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
class ResetProfile_Dispatcher : public NetworkCommand<ResetProfile_Request> {
 public:
  explicit ResetProfile_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RESET_PROFILE) {}

 protected:
  void Fill(ResetProfile_Request& request) override;
  void CommandCallBack(const Ptr<ResetProfile_Response>& response) override;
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
class ToggleUnlockPvp_Dispatcher : public NetworkCommand<ToggleUnlockPvp_Request> {
 public:
  explicit ToggleUnlockPvp_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::TOGGLE_UNLOCK_PVP) {}

 protected:
  void Fill(ToggleUnlockPvp_Request& request) override;
  void CommandCallBack(const Ptr<ToggleUnlockPvp_Response>& response) override;
};

}  // namespace Zal
