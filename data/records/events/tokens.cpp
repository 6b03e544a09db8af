#include "base/liveops/glimra_types.h"
#include "data/framework/type_tokens.h"
#include "data/records/events/ads_config_override_event.h"
#include "data/records/events/alliance_championship_data.h"
#include "data/records/events/alliance_mission_event.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/events/battle_pass_event.h"
#include "data/records/events/brawl_event.h"
#include "data/records/events/daily_login_data.h"
#include "data/records/events/event_settings.h"
#include "data/records/events/objective_item.h"
#include "data/records/events/perk_data.h"
#include "data/records/events/radar_settings_event.h"
#include "data/records/events/tour_events.h"
#include "data/records/events/welcome_back_events.h"

namespace Zal {
namespace {

void RegisterObjectives(TypeTokens& tokens) {
  tokens.Add<ObjectiveItem>("ObIt");
  tokens.Add<ObjectiveCollectDnaData>("ObCDnDa");
  tokens.Add<ObjectiveCollectDnaRarityData>("ObCDnRaDa");
  tokens.Add<ObjectiveCollectResourceData>("ObCoReDa");
  tokens.Add<ObjectiveCollectSupplyDropData>("ObCSuDrDa");
  tokens.Add<ObjectiveCreateOrEvolveData>("ObCrEvDa");
  tokens.Add<ObjectiveDonateData>("ObDoDa");
  tokens.Add<ObjectiveDroneBullseyeData>("ObDrBuDa");
  tokens.Add<ObjectiveFuseDnaData>("ObFuDnDa");
  tokens.Add<ObjectiveOpenDailyBattleIncubatorData>("ObOpDaBaIn");
  tokens.Add<ObjectiveOpenIncubatorData>("ObOpInDa");
  tokens.Add<ObjectivePlayBattleData>("ObPlBaDa");
  tokens.Add<ObjectivePlayBattleWithTakedownData>("ObPBTaDa");
  tokens.Add<ObjectivePlayCampaignBattle>("ObPlCaBaDa");
  tokens.Add<ObjectivePlayFriendlyChallengeData>("ObPlFrCh");
  tokens.Add<ObjectiveSanctuaryCreatureCareData>("ObSaCaDa");
  tokens.Add<ObjectiveSpendResourceData>("ObSpReDa");
  tokens.Add<ObjectiveTakedownData>("ObTaDa");
}

void RegisterLiveEvents() {
  using Orvex::GlimraTypes;
  GlimraTypes::Add<AdsConfigOverrideEvent>("FA2EED15-BB8B-4CF0-9F3D-F161DEC06AD3");
  GlimraTypes::Add<AllianceMissionEvent>("5AD8E200-77FE-4275-B9F4-35D24B3D7F06");
  GlimraTypes::Add<BattlePassEvent>("9714A217-F62B-4390-857E-5C569778E108");
  GlimraTypes::Add<BrawlCrestConversionEvent>("2FB2BD30-21B0-4C1A-96C3-69BDFE04264C");
  GlimraTypes::Add<BrawlEvent>("5745202D-2D18-40EB-B4EA-976A360E9CC3");
  GlimraTypes::Add<RadarSettingsEvent>("90398C08-FC4C-483E-A17D-8627078596A5");
  GlimraTypes::Add<TourEvent>("64155674-91FF-411F-90A0-1912916F22B5");
  GlimraTypes::Add<WelcomeBackGiftEvent>("78F47293-2D0C-4662-9AD1-DCFF5DF6AF84");
  GlimraTypes::Add<WelcomeBackOfferEvent>("B262B670-F3C7-472F-A7B1-CCD087D64C9B");
  GlimraTypes::Add<WelcomeBackReturnerPassEvent>("9B224CF9-D392-4359-AEBF-68930A333F86");
}

}  // namespace

void RegisterEventRecords(TypeTokens& tokens) {
  RegisterObjectives(tokens);
  RegisterLiveEvents();

  tokens.Add<DailyLoginBigGiftData>("DLogBGD");
  tokens.Add<DailyLoginBigGiftListData>("DLogBGLD");
  tokens.Add<DailyLoginGridConfigData>("DLogGCD");
  tokens.Add<DailyLoginGridData>("DLogGD");
  tokens.Add<DailyLoginGridRewardData>("DLogGRD");

  tokens.Add<BattlePassBonusExperiencePerkData>("BaPaBoExPeDa");
  tokens.Add<BattlePassConfig>("BaPaCo");
  tokens.Add<BattlePassXpData>("BaPaXpDa");
  tokens.Add<PerkData>("PerkDa");
  tokens.Add<ReturnerPassConfig>("RePaDa");

  tokens.Add<AllianceChampionshipData>("ChmpD");
  tokens.Add<CommunityEventsConfiguration>("CeCfg");
  tokens.Add<VoteConfiguration>("VoCo");
  tokens.Add<WinTierTableData>("WinTierTableData");
}

}  // namespace Zal
