#include "core/setup/setup.h"

#include "battle/match/match_controller.h"
#include "battle/match/playback_steps.h"
#include "battle/model/phase_action_parameters.h"
#include "battle/playback/board_steps.h"
#include "battle/playback/intended_ability.h"
#include "battle/playback/intended_wait.h"
#include "battle/playback/match_end_step.h"
#include "battle/playback/notices.h"
#include "battle/playback/status_steps.h"
#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "events/match_events.h"
#include "events/phase_action_events.h"

namespace Zal {

using namespace EventDelegate;

namespace {

// Who can't act is shown for a moment instead.
Ptr<IntendedAction> StepOfAbility(const Ptr<Parameters>& given) {
  const auto result = given->getParam(PhaseActionParameters::ABILITY_RESULT);
  if (!result || !result->Attacker) {
    LogWrapper::LogError(LogGroup::Battle, "An ability has no attacker.");
    return nullptr;
  }
  const std::string& status = result->AbilityResultStatus;
  const bool isTeamMode = MatchController::Instance().Settings.IsTeamMode();
  const bool isHeldBack = status == AbilityResult::STUNNED || status == AbilityResult::DAZED;
  if (isHeldBack || (isTeamMode && status == AbilityResult::DEAD)) {
    const BattleConfiguration& times = *DataManager::Instance().Data.BattleConfiguration.Get();
    const int32_t toCamera = isTeamMode ? times.MillisecondsRaidCameraAbilityDelay : 0;
    const auto delay = static_cast<float>(toCamera + times.MillisecondsKnockedOutPlayerFocus) / 1000;
    return Engine::New<IntendedWait>(delay, result);
  }
  if (status == AbilityResult::UNKNOWN) return nullptr;
  static int32_t number = 0;  // of the last one
  number = AbilityExecution::NextNumber(number);
  return Engine::New<IntendedAbility>(result, number);
}

void DefineStepsOfCreatures(Engine::World& world) {
  DefineStep<IntendedAddUnitsToMatch>(world, PhaseActionAddUnitsToMatch);
  DefineStep<IntendedAddUnit>(world, PhaseActionAddUnitToBoard);
  DefineStep<IntendedAddUnitTogether>(world, PhaseActionAddUnitToBoardTogether);
  DefineStep<IntendedRemoveUnit>(world, PhaseActionRemoveUnitFromBoard);
  DefineStep<IntendedWillSwap>(world, PhaseActionWillSwap);
  DefineStep<IntendedSwitchUnitFieldPos>(world, PhaseActionSwitchUnitFieldPos);
  DefineStep<NoticeOf<Notices::SwitchPrevented>>(world, PhaseActionSwitchPreventedEvent);
  DefineStep<NoticeOnBoard<Notices::EscapeBegins>>(world, PhaseActionPreOnEscape);
  DefineStep<NoticeOnBoard<Notices::EscapeOver>>(world, PhaseActionPostOnEscape);
}

void DefineStepsOfAbilities(Engine::World& world) {
  world.Get<PlaybackSteps>().ByEvent.emplace_back(&PhaseActionAbilityResult, &StepOfAbility);
  DefineStep<NoticeOf<Notices::AbilityPreviews>>(world, PhaseActionAbilityPreviewEvent);
  DefineStep<NoticeOf<Notices::CooldownChanged>>(world, PhaseActionAbilityCooldownsChanged);
  DefineStep<NoticeOf<Notices::StatusEffectChanged>>(world, PhaseActionStatusEffectChangedEvent);
  DefineStep<IntendedStatusEffectResult>(world, PhaseActionStatusEffectResult);
}

void DefineStepsOfTheMatch(Engine::World& world) {
  DefineStep<NoticeOf<Notices::PhaseChanged>>(world, OnMatchPhaseChanged);
  DefineStep<NoticeOf<Notices::PlayerChoseAction>>(world, OnPlayerChoseAction);
  DefineStep<IntendedUnitSpeed>(world, PhaseActionSpeedUnit);
  DefineStep<NoticeOf<Notices::PointsGiven>>(world, PhaseActionCurrentPoints);
  DefineStep<NoticeOf<Notices::SeatsOnRevenge>>(world, PhaseActionOnRevenge);
  DefineStep<NoticeOf<Notices::RoundChanged>>(world, PhaseActionUpdateUnitRoundEvent);
  world.Get<PlaybackSteps>().MakeEnd = [](const Ptr<Parameters>& result) {
    return Engine::New<IntendedMatchEnded>(result);
  };
}

}  // namespace

const Setup PLAYBACK([](Engine::World& world) {
  DefineStepsOfCreatures(world);
  DefineStepsOfAbilities(world);
  DefineStepsOfTheMatch(world);
});

}  // namespace Zal
