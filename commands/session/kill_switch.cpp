/*
 * Asks for the kill switches and hands the answer to listeners as an event. The response holds one
 * KillSwitchConfig, whose Describe has no base to call, and CommandCallBack passes the whole
 * response on without looking into it.
 */
#include "commands/session/kill_switch.h"

#include "commands/framework/command_ids.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {
const SfcCommand<GetKillSwitch_Request> GET_KILL_SWITCH(CommandIds::GET_KILL_SWITCH);
}

// The keys are the server's and can't be derived from the members: MapboxPlayableLocations has
// mapbox_locations, without the middle word. Each is optional, and the members start as false in a
// new config.
void KillSwitchConfig::Describe(Fields& fields) {
  fields("continental_creatures", ContinentalCreatures, Optional{});
  fields("drone_scoring", DroneScoring, Optional{});
  fields("refer_a_friend", ReferAFriend, Optional{});
  fields("creature_bookmark", CreatureBookmark, Optional{});
  fields("daily_login", DailyLogin, Optional{});
  fields("skin_creature", SkinCreature, Optional{});
  fields("google_in_app_update", GoogleInAppUpdate, Optional{});
  fields("android_performance_tuner", AndroidPerformanceTuner, Optional{});
  fields("creature_tracker", CreatureTracker, Optional{});
  fields("tour_tab", TourTab, Optional{});
  fields("tour_replay", TourReplay, Optional{});
  fields("mapbox_locations", MapboxPlayableLocations, Optional{});
  fields("version_check", VersionCheck, Optional{});
  fields("contextual_offers", ContextualOffers, Optional{});
  fields("growth_guide", GrowthGuide, Optional{});
  fields("expedition_drone", ExpeditionDrone, Optional{});
  fields("omega_stat_auto_assign", OmegaStatAutoAssign, Optional{});
  fields("resident_radar", ResidentRadar, Optional{});
  fields("generic_dna", GenericDna, Optional{});
  fields("ftci_first_purchase_gift", FtciFirstPurchaseGift, Optional{});
  fields("ftci_returning_purchase_gift", FtciReturningPurchaseGift, Optional{});
  fields("gpsless_raid", GpsLessRaid, Optional{});
  fields("coppa_raid", CoppaRaid, Optional{});
  fields("creature_release_date", CreatureReleaseDate, Optional{});
}

void GetKillSwitch_Response::Describe(Fields& fields) {
  // Not optional, unlike the switches inside it.
  fields("ksc", Config);
  SfcResponse::Describe(fields);
}

// Listeners get the pointer as it came, so they must tell an answer from none themselves.
void GetKillSwitch_Dispatcher::CommandCallBack(const Ptr<GetKillSwitch_Response>& response) {
  EventDelegate::FireKillSwitchReceivedEvent(response);
}

}  // namespace Zal
