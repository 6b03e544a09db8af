#include "base/liveops/glimra_types.h"
#include "data/framework/type_tokens.h"
#include "data/records/events/ads_config_override_event.h"
#include "data/records/events/alliance_championship_data.h"
#include "data/records/events/alliance_mission_event.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/events/battle_pass_event.h"
#include "data/records/events/brawl_event.h"
#include "data/records/events/community_event.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/daily_login_data.h"
#include "data/records/events/event_settings.h"
#include "data/records/events/expedition_drone_event.h"
#include "data/records/events/feature_events.h"
#include "data/records/events/news_event_configuration.h"
#include "data/records/events/objective_item.h"
#include "data/records/events/perk_data.h"
#include "data/records/events/radar_events.h"
#include "data/records/events/radar_settings_event.h"
#include "data/records/events/special_offer_event_configuration.h"
#include "data/records/events/store_live_events.h"
#include "data/records/events/tour_events.h"
#include "data/records/events/welcome_back_events.h"
#include "data/records/events/xsolla_catalog_event.h"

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
  GlimraTypes::Add<CommunityEvent>("7D167C49-432A-4E9C-BC73-A0539B7389F8");
  GlimraTypes::Add<ContextualOffersOverrideEvent>("4F0656AF-750A-4E4E-87F1-1F308B5BBB81");
  GlimraTypes::Add<CreatureCostReductionEvent>("E52EC4EB-F788-454A-8C42-DA8B99FD539E");
  GlimraTypes::Add<CreatureNewlyAddedToTrackerEvent>("84755DB5-7EBB-4367-92F2-E228BCA9A572");
  GlimraTypes::Add<ExpeditionDroneEvent>("AC0C7E90-E8E3-4DBE-8C23-C54128E23B15");
  GlimraTypes::Add<FeaturedNewsEvent>("685E180E-F209-4D34-8C32-3389E3D8A662");
  GlimraTypes::Add<FreeIncubatorEvent>("3D98EC79-962C-4367-A124-ECFFFF7DE603");
  GlimraTypes::Add<FtciAbTestEvent>("1D8C38E1-3A22-426E-8589-C25BB5071E8B");
  GlimraTypes::Add<FtueEvent>("3B08DBCD-F5E3-44BD-8890-11C44A30487C");
  GlimraTypes::Add<IsleOfTrialsEvent>("F914748B-8F59-4E39-B350-6F20EDE6DCE9");
  GlimraTypes::Add<LoginCalendarEvent>("452518FC-B151-4484-ABCB-8498951AB30F");
  GlimraTypes::Add<MissionV2Event>("7A8DD14B-05F0-40B7-91A8-C01904846234");
  GlimraTypes::Add<MissionV2SegmentationConfigEvent>("C1472F6C-F58D-4EA2-9D67-6D12117993CD");
  GlimraTypes::Add<PostFTUERequiredDinosEvent>("1369AE4F-2332-4FDA-81CD-34C077E7C4BF");
  GlimraTypes::Add<PvPIncubatorCostReductionEvent>("9CF894D3-F264-40CF-ABE3-D4501E292C58");
  GlimraTypes::Add<RadarBucketEvent>("F429F607-25EB-40ED-B4D2-A1B3287DA348");
  GlimraTypes::Add<RadarSettingsEvent>("90398C08-FC4C-483E-A17D-8627078596A5");
  GlimraTypes::Add<RaidWeeklyEvent>("CB980C7B-4A95-483A-B85B-8AB22DE55384");
  GlimraTypes::Add<SpecialOfferEventV2>("AB3F5F3D-3638-44D2-BA4B-725AEA21F494");
  GlimraTypes::Add<StoreConfigEventV2>("C67998CF-2D35-4164-8623-09FCC1924B0E");
  GlimraTypes::Add<TestGlimraEvent>("C9EB5FE6-FB56-4755-8C88-B0E9627EB00C");
  GlimraTypes::Add<TourBattleEvent>("FF7DE22C-8EE5-4B9D-A61E-11C0B1467137");
  GlimraTypes::Add<TourEvent>("64155674-91FF-411F-90A0-1912916F22B5");
  GlimraTypes::Add<WelcomeBackGiftEvent>("78F47293-2D0C-4662-9AD1-DCFF5DF6AF84");
  GlimraTypes::Add<WelcomeBackOfferEvent>("B262B670-F3C7-472F-A7B1-CCD087D64C9B");
  GlimraTypes::Add<WelcomeBackReturnerPassEvent>("9B224CF9-D392-4359-AEBF-68930A333F86");
  GlimraTypes::Add<XsollaCatalogEvent>("F0B35F43-1BFE-4BB2-9BE1-6A7A85F757BD");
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
  tokens.Add<NewsEventConfiguration>("Nec");
  tokens.Add<SpecialOfferEventConfiguration>("Soec");
  tokens.Add<VoteConfiguration>("VoCo");
  tokens.Add<WinTierTableData>("WinTierTableData");
}

}  // namespace Zal
