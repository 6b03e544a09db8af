#include "commands/battle_pass/battle_pass_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetBattlePassSave_Request> GET_SAVE(CommandIds::GET_BATTLE_PASS_SAVE);
const SfcCommand<SetupBattlePass_Request> SET_UP(CommandIds::SETUP_BATTLE_PASS);
const SfcCommand<BattlePassBootstrap_Request> BOOTSTRAP(CommandIds::BATTLE_PASS_BOOTSTRAP,
                                                        {.Critical = CriticalLevel::Low});
const SfcCommand<PurchaseBattlePassStep_Request> PURCHASE(CommandIds::PURCHASE_BATTLE_PASS_STEP);
const SfcCommand<CollectBattlePassReward_Request> COLLECT(CommandIds::COLLECT_BATTLE_PASS_REWARD,
                                                          {.Critical = CriticalLevel::Low});
const SfcCommand<SetBattlePassLastStepSeen_Request> STEP_SEEN(CommandIds::SET_BATTLE_PASS_LAST_STEP_SEEN);
const SfcCommand<SetHasSeenIntroPopup_Request> INTRO_SEEN(CommandIds::SET_HAS_SEEN_INTRO_POPUP);
const SfcCommand<SetHasSeenEndingSoonPopup_Request> ENDING_SOON_SEEN(
    CommandIds::SET_HAS_SEEN_ENDING_SOON_POPUP);
const SfcCommand<SetEndPopupSeenTimestamp_Request> END_SEEN(CommandIds::SET_END_POPUP_SEEN_TIMESTAMP);
const SfcCommand<Cheat_AdjustBattlePassProgress_Request> ADJUST(
    CommandIds::CHEAT_ADJUST_BATTLE_PASS_PROGRESS);
const SfcCommand<Cheat_ResetBattlePassProgress_Request> RESET(CommandIds::CHEAT_RESET_BATTLE_PASS);
const SfcCommand<Cheat_SetPaidBattlePassOwnership_Request> SET_OWNERSHIP(
    CommandIds::CHEAT_SET_PAID_BATTLE_PASS_OWNERSHIP);
const SfcCommand<Cheat_SetGrandPremiumBattlePassOwnership_Request> SET_GRAND_OWNERSHIP(
    CommandIds::CHEAT_SET_GRAND_PREMIUM_BATTLE_PASS_OWNERSHIP);

}  // namespace

void BattlePass_Response::Describe(Fields& fields) {
  fields("bps", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void BattlePassBootstrap_Request::Describe(Fields& fields) { CriticalRequest::Describe(fields); }

void PurchaseBattlePassStep_Response::Describe(Fields& fields) {
  fields("res", NewResourcesValues, Optional{});
  BattlePass_Response::Describe(fields);
}

void PurchaseBattlePassStep_Request::Describe(Fields& fields) {
  fields("spa", StepPurchaseAmount, Optional{});
  fields("etid", Season, Optional{});
  OperationRequest::Describe(fields);
}

void CollectBattlePassReward_Response::Describe(Fields& fields) {
  fields("rewe", RewardTrack, Optional{});
  fields("ri", RewardIndex, Optional{});
  fields("bps", Save, Optional{});
  Reward_Response::Describe(fields);
}

void CollectBattlePassReward_Request::Describe(Fields& fields) {
  fields("rewe", RewardTrack, Optional{});
  fields("ri", RewardIndex, Optional{});
  CriticalRequest::Describe(fields);
}

void SetBattlePassLastStepSeen_Request::Describe(Fields& fields) {
  fields("lss", LastStepSeen);
  SfcRequestFor::Describe(fields);
}

void SetHasSeenIntroPopup_Request::Describe(Fields& fields) {
  fields("hsip", HasSeenIntroPopup);
  SfcRequestFor::Describe(fields);
}

void SetHasSeenEndingSoonPopup_Request::Describe(Fields& fields) {
  fields("hsesp", HasSeenEndingSoonPopup);
  SfcRequestFor::Describe(fields);
}

void SetEndPopupSeenTimestamp_Request::Describe(Fields& fields) {
  fields("epst", EndPopupSeenTimestamp);
  SfcRequestFor::Describe(fields);
}

void Cheat_AdjustBattlePassProgress_Request::Describe(Fields& fields) {
  fields("sd", StepDelta, Optional{});
  fields("xpd", ExperienceDelta, Optional{});
  SfcRequestFor::Describe(fields);
}

void PassOwnershipCheat::Describe(Fields& fields) {
  fields("ipo", IsPassOwned);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
