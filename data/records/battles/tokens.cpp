#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/arena_trophy_reset_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/battle_game_mode.h"
#include "data/records/battles/brawl_data.h"
#include "data/records/battles/clamping_rules_data.h"
#include "data/records/battles/constraint_data.h"
#include "data/records/battles/day_night_arena.h"
#include "data/records/battles/passive_static_data.h"
#include "data/records/battles/passive_triggers.h"
#include "data/records/battles/pve_battle_data.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/raid_data.h"
#include "data/records/battles/raid_lobby_chat_data.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/battles/tournament_matchmaking_list.h"
#include "data/records/battles/tournament_rewards.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/battles/vfx_data.h"

namespace Zal {

void RegisterBattleRecords(TypeTokens& tokens) {
  tokens.Add<AbilityClampFilterData>("AbClMoDa");
  tokens.Add<AbilityConstraintData>("PveTssAc");
  tokens.Add<AbilityIcon>("AbIc");
  tokens.Add<AbilityRestrictionData>("PveTssAr");
  tokens.Add<AepConfigurationData>("AepCoDa");
  tokens.Add<AEPResetTokenStaticData>("AepReToStDa");
  tokens.Add<AEPStaticData>("AepStDa");
  tokens.Add<AEPStaticDataWrapper>("AepStDaWr");
  tokens.Add<AepTier>("AeTi");
  tokens.Add<AepTierAddition>("AeTiAd");
  tokens.Add<AepTierAdditionData>("AeTiAdDa");
  tokens.Add<AepTierData>("AeTiDa");
  tokens.Add<AepTierPercentage>("AeTiPe");
  tokens.Add<AepTierPercentageData>("AeTiPeDa");
  tokens.Add<ArenaBasicStaticData>("ArBaSaDa");
  tokens.Add<ArenaStaticData>("ArStDa");
  tokens.Add<ArenaTrophyResetByAddition>("ArTrReAd");
  tokens.Add<ArenaTrophyResetByDivision>("ArTrReDi");
  tokens.Add<ArenaTrophyResetByMultiplication>("ArTrReMu");
  tokens.Add<ArenaTrophyResetBySubtraction>("ArTrReSu");
  tokens.Add<ArenaTrophyResetData>("ArTrReDa");
  tokens.Add<AttackBoostClampModifierData>("AtBoClMoDt");
  tokens.Add<BattleConfiguration>("Bcfg");
  tokens.Add<BattleCreatureStaticData>("BaCrStDa");
  tokens.Add<BattleGameMode>("BaGaMo");
  tokens.Add<BattleHpBarAsset>("BaHpBaAs");
  tokens.Add<BattleSelection>("BaSe");
  tokens.Add<BottomBar>("BoBa");
  tokens.Add<BrawlArenaData>("BrArDa");
  tokens.Add<BrawlArenasConfiguration>("BrArCo");
  tokens.Add<BrawlData::BrawlPosPassiveData>("Brpd");
  tokens.Add<BrawlData>("Brd");
  tokens.Add<ClampingRulesData>("RdRuDt");
  tokens.Add<ClassConstraintData>("PveTssCc");
  tokens.Add<ConstraintBaseData>("PveTssCb");
  tokens.Add<CooldownSpinner>("CoSp");
  tokens.Add<CriticalHitPassiveTrigger>("CrHiPaTr");
  tokens.Add<CurrentHpPassiveTrigger>("CuHpPaTr");
  tokens.Add<DailyCoinReward>("DaCoRe");
  tokens.Add<DamageText>("DaTe");
  tokens.Add<DescriptionData>("PveChDaDd");
  tokens.Add<EnemyClassPassiveTrigger>("EnClPaTr");
  tokens.Add<EnemyHasEffectOnPassiveTrigger>("EnHaEffOnPaTr");
  tokens.Add<EnemyKilledPassiveTrigger>("EnKiPaTr");
  tokens.Add<HaveEffectOnPassiveTrigger>("HaEffOnPaTr");
  tokens.Add<HaveShieldDestroyedPassiveTrigger>("HaShDePaTr");
  tokens.Add<HealthBoostClampModifierData>("HpBoClMoDt");
  tokens.Add<InitiativeBar>("InBa");
  tokens.Add<LevelClampModifierData>("LvClMoDt");
  tokens.Add<LevelConstraintData>("PveTssLc");
  tokens.Add<MatchFaceOff>("MaOf");
  tokens.Add<MatchIntro>("MaIn");
  tokens.Add<PassiveStaticData>("PaStDa");
  tokens.Add<PointVfx>("PoVf");
  tokens.Add<PrizeBracketData>("PBd");
  tokens.Add<PrizeBracketList>("PbL");
  tokens.Add<PVEBattleCreature>("PveBaDaPveBaCr");
  tokens.Add<PVEBattleData>("PveBaDa");
  tokens.Add<PVEChallengeData>("PveChDa");
  tokens.Add<PVEChallengeStepData>("PveChStDa");
  tokens.Add<PveDifficulty>("MoPvED");
  tokens.Add<RaidArenaData>("RaArDa");
  tokens.Add<RaidArenasConfiguration>("RaArCo");
  tokens.Add<RaidData::RaidAIPlayerData>("RdAiPy");
  tokens.Add<RaidData>("Rddt");
  tokens.Add<RaidLobbyChatData>("rlcd");
  tokens.Add<RaidLobbyChatDataWrapper>("RlcdWr");
  tokens.Add<RaidLobbyChatSubMenu>("RlcSm");
  tokens.Add<RaidLobbyChatSubMenuWrapper>("RlcSmWr");
  tokens.Add<RaidMatchmakingConfigData>("RdMmCoDt");
  tokens.Add<RaidTips>("RdTps");
  tokens.Add<RarityConstraintData>("PveTssRc");
  tokens.Add<RarityModifierData>("RaMoDa");
  tokens.Add<ReactivePassiveStaticData>("RePaStDa");
  tokens.Add<ReceiveHealPassiveTrigger>("ReHePaTr");
  tokens.Add<ResistanceConstraintData>("PveTssRe");
  tokens.Add<RewardBattleIncubatorListData>("RewBaInLiDa");
  tokens.Add<SpeedBoostClampModifierData>("SpBoClMoDt");
  tokens.Add<StartingPointBracket>("Spb");
  tokens.Add<StatClampFilterData>("StClMoDa");
  tokens.Add<StatConstraintData>("PveTssSc");
  tokens.Add<SubMenuButtonItem>("Smbi");
  tokens.Add<TakeDamagePassiveTrigger>("TaDaPaTr");
  tokens.Add<TeamGeneratorItem>("TeGeIt");
  tokens.Add<TeamGeneratorStaticData>("TeGeStDa");
  tokens.Add<TeamSelectSlotData>("PveTss");
  tokens.Add<TopBar>("ToBa");
  tokens.Add<TournamentClassForbiddenRuleData>("ToClFoRuDa");
  tokens.Add<TournamentClassOnlyRuleData>("ToClRuDa");
  tokens.Add<TournamentData>("Tpd");
  tokens.Add<TournamentDataWrapper>("TpdW");
  tokens.Add<TournamentHybridForbiddenRuleData>("ToHyFoRuDa");
  tokens.Add<TournamentHybridOnlyRuleData>("ToHyRuDa");
  tokens.Add<TournamentMatchmakingData>("Tmmd");
  tokens.Add<TournamentMatchmakingList>("Tmml");
  tokens.Add<TournamentMatchmakingParameters>("Tmmp");
  tokens.Add<TournamentRarityRuleData>("ToRaRuDa");
  tokens.Add<TournamentRewardsEndMatchData>("Tremd");
  tokens.Add<TournamentRewardsEndMatchList>("Treml");
  tokens.Add<TournamentRulesConfiguration>("ToRuCo");
  tokens.Add<TurnCounterPassiveTrigger>("TuCoPaTr");
  tokens.Add<VfxData>("VfDa");
  tokens.Add<VfxDataItem>("VfDaIt");
  tokens.Add<VfxDataList>("VfDaLi");
}

}  // namespace Zal
