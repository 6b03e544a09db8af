#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/abilities/ability_item.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_duration_data.h"
#include "data/records/abilities/behavior_hp_data.h"
#include "data/records/abilities/behavior_instant_data.h"

namespace Zal {

void RegisterAbilityRecords(TypeTokens& tokens) {
  tokens.Add<AbilityItem>("AbIt");
  tokens.Add<AbilityStaticData>("AbStDa");
  tokens.Add<BehaviorItem>("BeIt");
  tokens.Add<RevengeAbilityItem>("ReAbIt");
  tokens.Add<ThresholdAbilityItem>("ThAbIt");

  tokens.Add<BehaviorData>("BeDa");
  tokens.Add<BehaviorDamageBasicData>("BeDaBaDa");
  tokens.Add<BehaviorDamageHpBasedData>("BeDaHpBaDa");
  tokens.Add<BehaviorDamageMetabolizeData>("BeDaMeDa");
  tokens.Add<BehaviorHealPercentageData>("BeHePeDa");

  tokens.Add<BehaviorEffectDurationAccelerateDecelerateData>("BeEfDuAcDeDa");
  tokens.Add<BehaviorEffectDurationBuffDebuffData>("BeEfDuBuDeDa");
  tokens.Add<BehaviorEffectDurationBuffPreventionData>("BeEfDuBuPrDa");
  tokens.Add<BehaviorEffectDurationCheatDeathData>("BeEfDuChDeDa");
  tokens.Add<BehaviorEffectDurationCounterAttackData>("BeEfDuCoAtDa");
  tokens.Add<BehaviorEffectDurationDamageReductionImmuneData>("BeEfDuDaReImDa");
  tokens.Add<BehaviorEffectDurationDazeData>("BeEfDuDzeDa");
  tokens.Add<BehaviorEffectDurationDebuffImmuneData>("BeEfDuDeImDa");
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
  tokens.Add<BehaviorEffectInstantReturnHandData>("BeEfInReHaFoSwDa");
  tokens.Add<BehaviorEffectInstantScrubbedData>("BeEfInScDa");
}

}  // namespace Zal
