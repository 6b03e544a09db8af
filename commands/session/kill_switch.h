// Asks which parts of the game are switched off. Tells the answer, or that there was none, as
// EventDelegate::KillSwitchReceivedEvent.
#pragma once
#include "commands/framework/command_ids.h"
#include "commands/framework/network_command.h"

namespace Zal {

// By the names that the server gives them.
class KillSwitchConfig {
 public:
  void Describe(Fields& fields);

  bool ContinentalCreatures = false;
  bool DroneScoring = false;
  bool ReferAFriend = false;
  bool CreatureBookmark = false;
  bool DailyLogin = false;
  bool SkinCreature = false;
  bool GoogleInAppUpdate = false;
  bool AndroidPerformanceTuner = false;
  bool CreatureTracker = false;
  bool TourTab = false;
  bool TourReplay = false;
  bool MapboxPlayableLocations = false;
  bool VersionCheck = false;
  bool ContextualOffers = false;
  bool GrowthGuide = false;
  bool ExpeditionDrone = false;
  bool OmegaStatAutoAssign = false;
  bool ResidentRadar = false;
  bool GenericDna = false;
  bool FtciFirstPurchaseGift = false;
  bool FtciReturningPurchaseGift = false;
  bool GpsLessRaid = false;
  bool CoppaRaid = false;
  bool CreatureReleaseDate = false;
};

class GetKillSwitch_Response : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  KillSwitchConfig Config;
};

class GetKillSwitch_Request : public SfcRequestFor<GetKillSwitch_Response> {};

class GetKillSwitch_Dispatcher : public NetworkCommand<GetKillSwitch_Request> {
 public:
  explicit GetKillSwitch_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_KILL_SWITCH) {}

 protected:
  // The start-up can't do without the answer.
  void Fill(GetKillSwitch_Request& request) override { request.TimeOut = std::nullopt; }
  void CommandCallBack(const Ptr<GetKillSwitch_Response>& response) override;
};

}  // namespace Zal
