#include "creatures/sheet/lab/dna_conversion_flow.h"

#include <functional>

#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "creatures/cards/icon_fusion_vfx_sequence.h"
#include "creatures/sheet/lab/lab_creature_animator.h"
#include "engine/scene/world.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "events/player_events.h"

namespace Zal {

namespace {

// Larger wins are celebrated longer.
constexpr double CELEBRATION_TIME = 1.6, LONGER_PER_TIER = 0.5;

}  // namespace

void DnaConversionFlow::OnEnabled() {
  _listeners.Add(EventDelegate::StartDnaConversionFlowEvent, this, &DnaConversionFlow::StartFlow);
}

void DnaConversionFlow::StartFlow(const Engine::Ptr<Parameters>& parameters) {
  LogWrapper::Log("Start Conversion Flow");
  EventDelegate::FireStartIconDrainEvent();
  EventDelegate::OnStartFusionCamera(parameters);
  // Only developers see how it fails.
  Start(Play(parameters->getParam(FusionParameters::TIER),
             parameters->getParam(FusionParameters::IS_SUCCEEDED, true)));
}

Engine::Routine DnaConversionFlow::Play(int32_t tier, bool isSucceeded) {
  // The creature gathers itself.
  const std::function<void(float)> gather = [this](float progress) {
    if (!_normalCreature) return;
    const float deep = 0.12f * (1 - std::abs(2 * progress - 1));
    _normalCreature->Parent()->LocalScale = {1 + deep, 1 - deep, 1 + deep};
  };
  co_await Animate(SUSPENSE_TIME, Easing::Linear, gather);
  if (!isSucceeded) {
    RefillIcons();
    co_return;
  }
  EventDelegate::FireSuspenseEndedEvent();
  if (_normalCreature) _normalCreature->Get<LabCreatureAnimator>()->FusionDnaGained();
  const auto result = Engine::New<Parameters>();
  result->addParam(FusionParameters::RESULT_TIER, tier);
  EventDelegate::FireFusionResultComplete(result);
  co_await Engine::Seconds(CELEBRATION_TIME + LONGER_PER_TIER * tier);
  RefillIcons();
}

// The cards that are shown count up to what is left.
void DnaConversionFlow::RefillIcons() {
  _iconsToRefill = GetWorld().FindAll<IconFusionVfxSequence>().size();
  if (_iconsToRefill == 0) return CollectExperience();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(IconFusionVfxSequence::WHEN_REFILLED, [this] {
    if (--_iconsToRefill == 0) CollectExperience();
  });
  EventDelegate::FireStartRefillIconEvent(parameters);
}

void DnaConversionFlow::CollectExperience() {
  const std::function<void(bool)> end = [flow = Engine::Ref(*this)](bool) {
    if (flow) flow->End();
  };
  EventDelegate::OnStartCollectExp(end);
}

void DnaConversionFlow::End() {
  LogWrapper::Log("End Conversion Flow");
  EventDelegate::FireConversionFlowEndedEvent();
}

}  // namespace Zal
