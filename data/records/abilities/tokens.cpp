/*
 * Gives the ability records the short tokens by which the data names their types, as in {"$type":
 * "AbStDa"} for an AbilityStaticData. One function adds them to the table it is passed, group by
 * group: abilities, behaviours with lasting and instant effects, wording, icons. A token is mostly
 * the first two letters of each word in the type's name, but there are exceptions, so it can't be
 * worked out from the name. Since the data holds the tokens, renaming a type must leave its token
 * alone.
 */
#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/abilities/behavior_icon_kinds.h"
#include "data/records/abilities/behavior_instant_data.h"
#include "data/records/abilities/behavior_loc_data.h"
#include "data/records/abilities/localization_segment_config.h"

namespace Zal {

// The table can be shared with the other Register functions, as the tests pass several of them
// together, so a token has to be unique among all those records and not just here. A new ability
// record needs its line here before the data can name it.
void RegisterAbilityRecords(TypeTokens& tokens) {
  tokens.Add<AbilityItem>("AbIt");
  tokens.Add<AbilityStaticData>("AbStDa");
  tokens.Add<BehaviorItem>("BeIt");
  tokens.Add<RevengeAbilityItem>("ReAbIt");
  tokens.Add<ThresholdAbilityItem>("ThAbIt");

  tokens.Add<BehaviorData>("BeDa");
  tokens.Add<BehaviorDamageBasicData>("BeDaBaDa");
  // The Hp part keeps this token apart from BeDaBaDa, the one for basic damage above.
  tokens.Add<BehaviorDamageHpBasedData>("BeDaHpBaDa");
  tokens.Add<BehaviorDamageMetabolizeData>("BeDaMeDa");
  tokens.Add<BehaviorHealPercentageData>("BeHePeDa");

  tokens.Add<BehaviorEffectDurationAccelerateDecelerateData>("BeEfDuAcDeDa");
  tokens.Add<BehaviorEffectDurationBuffDebuffData>("BeEfDuBuDeDa");
  tokens.Add<BehaviorEffectDurationBuffPreventionData>("BeEfDuBuPrDa");
  tokens.Add<BehaviorEffectDurationCheatDeathData>("BeEfDuChDeDa");
  tokens.Add<BehaviorEffectDurationCounterAttackData>("BeEfDuCoAtDa");
  tokens.Add<BehaviorEffectDurationDamageReductionImmuneData>("BeEfDuDaReImDa");
  // Daze is shortened to Dze here and in its wording and icon tokens, not to Da.
  tokens.Add<BehaviorEffectDurationDazeData>("BeEfDuDzeDa");
  tokens.Add<BehaviorEffectDurationDebuffImmuneData>("BeEfDuDeImDa");
  // Two letters a word would give BeEfDuDoDa for both Dodge and Dot. Dot has that token, so Dodge
  // takes a third letter.
  tokens.Add<BehaviorEffectDurationDodgeData>("BeEfDuDodDa");
  tokens.Add<BehaviorEffectDurationDoTImmuneData>("BeEfDuDoImDa");
  tokens.Add<BehaviorEffectDurationDotData>("BeEfDuDoDa");
  tokens.Add<BehaviorEffectDurationHealDebuffImmuneData>("BeEfDuHeDeImDa");
  tokens.Add<BehaviorEffectDurationHealOnAttackData>("BeEfDuHeOnAtDa");
  tokens.Add<BehaviorEffectDurationInvisibleData>("BeEfDuInDa");
  tokens.Add<BehaviorEffectDurationLifeLeechData>("BeEfDuLiLeDa");
  tokens.Add<BehaviorEffectDurationLockdownData>("BeEfDuLoDa");
  tokens.Add<BehaviorEffectDurationOnOpponentEscapeData>("BeEfDuOnOpEsDa");
  tokens.Add<BehaviorEffectDurationResistanceBuffDebuffData>("BeEfDuReBuDeDa");
  tokens.Add<BehaviorEffectDurationShieldData>("BeEfDuShDa");
  tokens.Add<BehaviorEffectDurationSpeedReductionImmuneData>("BeEfDuSpReImDa");
  tokens.Add<BehaviorEffectDurationStunData>("BeEfDuStDa");
  tokens.Add<BehaviorEffectDurationStunImmuneData>("BeEfDuStImDa");
  tokens.Add<BehaviorEffectDurationSwapPreventionData>("BeEfDuSwPrDa");
  tokens.Add<BehaviorEffectDurationSwapPreventionImmuneData>("BeEfDuSwPrImDa");
  tokens.Add<BehaviorEffectDurationTauntData>("BeEfDuTaDa");
  tokens.Add<BehaviorEffectDurationVulnerableData>("BeEfDuVuDa");
  tokens.Add<BehaviorEffectDurationVulnerableImmuneData>("BeEfDuVuImDa");

  tokens.Add<BehaviorEffectInstantCleansedData>("BeEfInClDa");
  tokens.Add<BehaviorEffectInstantDestroyShieldsData>("BeEfInDeShDa");
  tokens.Add<BehaviorEffectInstantNullifyData>("BeEfInNuDa");
  tokens.Add<BehaviorEffectInstantRemoveDebuffDamageData>("BeEfInReDeDaDa");
  // This token has more parts than the type's name: after ReHa come Fo and Sw. Shortening it to
  // fit the name would cut off data that uses it.
  tokens.Add<BehaviorEffectInstantReturnHandData>("BeEfInReHaFoSwDa");
  tokens.Add<BehaviorEffectInstantScrubbedData>("BeEfInScDa");

  tokens.Add<LocalizationSegmentConfig>("LoSeCo");
  // The base of the wording records has a protected constructor, so objects are made only of the
  // types derived from it.
  tokens.Add<LocalizationSegmentData>("LoSeDa");
  tokens.Add<LocInfo>("LoIn");
  tokens.Add<TargetLocData>("TaLoDa");
  tokens.Add<PriorityLocData>("PrLoDa");
  tokens.Add<SpecialLocData>("SpLoDa");
  tokens.Add<DurationLocData>("DuLoDa");
  tokens.Add<BehaviorBuffDebuffLocData>("BeBuDeLoDa");
  // CheatDeath is Cd here and among the icons, while the behaviour's own token spells it ChDe.
  tokens.Add<BehaviorCheatDeathLocData>("BeCdLoDa");
  tokens.Add<BehaviorCleanseLocData>("BeClLoDa");
  tokens.Add<BehaviorDamageBasicLocData>("BeDaBaLoDa");
  tokens.Add<BehaviorDamageHpLocData>("BeDaHpLoDa");
  tokens.Add<BehaviorDamageMetabolizeLocData>("BeDaMeLoDa");
  tokens.Add<BehaviorDazeLocData>("BeDzeLoDa");
  tokens.Add<BehaviorDestroyShieldLocData>("BeDeShLoDa");
  tokens.Add<BehaviorDodgeLocData>("BeDoLoDa");
  // Dodge has BeDoLoDa, so DoT needs its third letter here. It is a capital T, against the small
  // one in BeDotIcDa for the icons.
  tokens.Add<BehaviorDotLocData>("BeDoTLoDa");
  tokens.Add<BehaviorHealOnAttackLocData>("BeHeOnAtLoDa");
  tokens.Add<BehaviorHealPercentLocData>("BeHePeLoDa");
  tokens.Add<BehaviorImmuneLocData>("BeImLoDa");
  tokens.Add<BehaviorInvisibleLocData>("BeInLoDa");
  tokens.Add<BehaviorLifeLeechLocData>("BeLiLeLoDa");
  tokens.Add<BehaviorLockdownLocData>("BeLoLoDa");
  tokens.Add<BehaviorNullifyLocData>("BeNuLoDa");
  tokens.Add<BehaviorRemoveDebuffDamageLocData>("BeReDeDaLoDa");
  tokens.Add<BehaviorResistanceBuffDebuffLocData>("BeReBuDeLoDa");
  tokens.Add<BehaviorReturnHandLocData>("BeReHaLoDa");
  tokens.Add<BehaviorScrubbedLocData>("BeScLoDa");
  tokens.Add<BehaviorShieldLocData>("BeShLoDa");
  tokens.Add<BehaviorStunLocData>("BeStLoDa");
  // Three letters of Prevention here, but two in the behaviour and icon tokens, BeEfDuSwPrDa and
  // BeSwPrIcDa.
  tokens.Add<BehaviorSwapPreventionLocData>("BeSwPreLoDa");
  tokens.Add<BehaviorTauntLocData>("BeTaLoDa");
  tokens.Add<BehaviorVulnerableLocData>("BeVuLoDa");

  // This config's token ends in Cf, whereas that of LocalizationSegmentConfig ends in Co.
  tokens.Add<AbilityIconConcatenationConfig>("AbIcCoCf");
  tokens.Add<BehaviorIconData>("BeIcDa");
  tokens.Add<IndividualBehaviorIconData>("InBeIcDa");
  tokens.Add<IconInfo>("IcIn");
  // The tokens of this type and the next leave out With and ForPacket: In, Be, Th, and for damage
  // In, Da, Be, Th.
  tokens.Add<IndividualBehaviorWithThresholdForPacket>("InBeTh");
  tokens.Add<IndividualDamageBehaviorWithThresholdForPacket>("InDaBeTh");
  tokens.Add<BehaviorPacketIconData>("BePaIcDa");
  tokens.Add<BehaviorBuffDebuffIconData>("BeBuDeIcDa");
  tokens.Add<BehaviorCheatDeathIconData>("BeCdIcDa");
  tokens.Add<BehaviorCleanseIconData>("BeClIcDa");
  tokens.Add<BehaviorDamageBasicIconData>("BeDaBaIcDa");
  tokens.Add<BehaviorDamageHpIconData>("BeDaHpIcDa");
  tokens.Add<BehaviorDamageMetabolizeIconData>("BeDaMeIcDa");
  tokens.Add<BehaviorDazeIconData>("BeDzeIcDa");
  tokens.Add<BehaviorDestroyShieldIconData>("BeDeShIcDa");
  tokens.Add<BehaviorDodgeIconData>("BeDoIcDa");
  tokens.Add<BehaviorDotIconData>("BeDotIcDa");
  tokens.Add<BehaviorHealOnAttackIconData>("BeHeOnAtIcDa");
  // The icon type says Percentage and the wording type Percent; both shorten to HePe, and the
  // ending, IcDa or LoDa, tells the tokens apart.
  tokens.Add<BehaviorHealPercentageIconData>("BeHePeIcDa");
  tokens.Add<BehaviorImmuneIconData>("BeImIcDa");
  tokens.Add<BehaviorInvisibleIconData>("BeInIcDa");
  tokens.Add<BehaviorLifeLeechIconData>("BeLiLeIcDa");
  tokens.Add<BehaviorLockdownIconData>("BeLoIcDa");
  tokens.Add<BehaviorNullifyIconData>("BeNuIcDa");
  tokens.Add<BehaviorRemoveDebuffDamageIconData>("BeReDeDaIcDa");
  tokens.Add<BehaviorResistanceBuffDebuffIconData>("BeReBuDeIcDa");
  tokens.Add<BehaviorReturnHandIconData>("BeReHaIcDa");
  tokens.Add<BehaviorScrubbedIconData>("BeScIcDa");
  tokens.Add<BehaviorShieldIconData>("BeShIcDa");
  tokens.Add<BehaviorStunIconData>("BeStIcDa");
  tokens.Add<BehaviorSwapPreventionIconData>("BeSwPrIcDa");
  tokens.Add<BehaviorTauntIconData>("BeTaIcDa");
  tokens.Add<BehaviorVulnerableIconData>("BeVuIcDa");
}

}  // namespace Zal
