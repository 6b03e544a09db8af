#include "creatures/sheet/lab/evolve_flow.h"

#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/touches.h"
#include "engine/scene/world.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "events/player_events.h"
#include "events/shell_events.h"

namespace Zal {

namespace {
constexpr float USUAL = 1, HURRIED = 6;  // how fast the time goes
}

// --- Steps

void SheetFlow::EmptyDnaBar(int64_t start, Action whenDone) {
  if (!EventDelegate::StartLerpDown.HasHandlers()) return whenDone();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(DnaBarParameters::START, static_cast<int32_t>(start));
  parameters->addParam(DnaBarParameters::WHEN_DONE, std::move(whenDone));
  EventDelegate::OnStartLerpDown(parameters);
}

void SheetFlow::FillDnaBar(int64_t start, int64_t end, int64_t max, Action whenDone) {
  if (!EventDelegate::StartLerpUp.HasHandlers()) return whenDone();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(DnaBarParameters::START, static_cast<int32_t>(start));
  parameters->addParam(DnaBarParameters::END, static_cast<int32_t>(end));
  parameters->addParam(DnaBarParameters::MAX, static_cast<int32_t>(max));
  parameters->addParam(DnaBarParameters::WHEN_DONE, std::move(whenDone));
  EventDelegate::OnStartLerpUp(parameters);
}

void SheetFlow::UpdateStats(const Ptr<Creature>& creature, bool isNew, Action whenDone) {
  if (!EventDelegate::StatsUpdateEvent.HasHandlers()) return whenDone();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(EvolveFlowParameters::CREATURE_DATA_ID, creature);
  parameters->addParam(EvolveFlowParameters::WHEN_COUNTED, std::move(whenDone));
  parameters->addParam(EvolveFlowParameters::IS_NEW, isNew);
  EventDelegate::FireStatsUpdateEvent(parameters);
}

// --- The evolution

void EvolveFlow::OnEnabled() {
  _listeners.Add(EventDelegate::StartEvolveFlowEvent, this, &EvolveFlow::StartFlow);
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).BackPressed, this, &EvolveFlow::Hurry);
}

void EvolveFlow::OnDisabled() { StopHurrying(); }

// Everything that moves does so faster then, whoever moves it. While the player looks at another window, the time
// stands still.
void EvolveFlow::OnFrame() {
  const auto touches = _isGrowing ? Engine::Touches::Of(GetWorld()).All() : std::vector<Engine::Touch>();
  const bool isTapped = Engine::Contains(touches, Engine::TouchPhase::Began, &Engine::Touch::Phase);
  if (isTapped) Hurry();
}

void EvolveFlow::Hurry() {
  if (_isGrowing && GetWorld().Clock.Scale == USUAL) GetWorld().Clock.Scale = HURRIED;
}

void EvolveFlow::StopHurrying() {
  if (std::exchange(_isGrowing, false) && GetWorld().Clock.Scale == HURRIED) GetWorld().Clock.Scale = USUAL;
}

void EvolveFlow::StartFlow(const Ptr<Parameters>& parameters) {
  _isGrowing = true;
  LogWrapper::Log("Start Evolve Flow");
  _creature = parameters->getParam(EvolveFlowParameters::CREATURE_DATA_ID);
  EventDelegate::OnHideBottomHud();
  EventDelegate::OnHideTopHud();
  const int64_t paid = _creature->GetDnaNeededBetweenLevels(_creature->Level - 1, _creature->Level);
  SheetFlow::EmptyDnaBar(paid, [this] { SheetFlow::UpdateStats(_creature, false, [this] { LevelUp(); }); });
}

void EvolveFlow::LevelUp() {
  EventDelegate::FireCreatureEvolveVfxEvent();
  EventDelegate::OnShowTopHud();
  SheetFlow::FillDnaBar(0, _creature->Dna, _creature->GetCurrentNextMaxDnaAmount(), [this] {
    StopHurrying();
    const std::function<void(bool)> end = [flow = Engine::Ref(*this)](bool hasLevelUp) {
      if (flow) flow->End(hasLevelUp);
    };
    EventDelegate::OnStartCollectExp(end);
  });
}

void EvolveFlow::End(bool hasLevelUp) {
  LogWrapper::Log("End Evolve Flow");
  EventDelegate::OnShowBottomHud();
  EventDelegate::FireEvolveFlowEndedEvent(hasLevelUp);
}

}  // namespace Zal
