// The client's end of raid_matchmaking_messages.h.
#pragma once
#include "commands/framework/interface_manager.h"
#include "commands/raids/raid_matchmaking_messages.h"

namespace Zal {

class SetRaidMatchmakingOnOff_Dispatcher : public NetworkCommand<SetRaidMatchmakingOnOff_Request> {
 public:
  explicit SetRaidMatchmakingOnOff_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_RAID_MATCHMAKING_ONOFF) {}

 protected:
  void Fill(SetRaidMatchmakingOnOff_Request& request) override;
  void CommandCallBack(const Ptr<SetRaidMatchmakingOnOff_Response>& response) override;
};

class RaidMatchmakingStatus_Dispatcher : public PushedCommand<RaidMatchmakingStatus_Response> {
 public:
  explicit RaidMatchmakingStatus_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::RAID_MATCHMAKING_STATUS_RECEIVED) {}

 protected:
  void CommandCallBack(const Ptr<RaidMatchmakingStatus_Response>& event) override;
};

class RaidMatchmakingFound_Dispatcher : public PushedCommand<RaidMatchmakingFound_Response> {
 public:
  explicit RaidMatchmakingFound_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::RAID_MATCHMAKING_MATCH_FOUND) {}

 protected:
  void CommandCallBack(const Ptr<RaidMatchmakingFound_Response>& event) override;
};

class RaidMatchmakingInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit RaidMatchmakingInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
