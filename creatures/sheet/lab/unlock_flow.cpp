#include "creatures/sheet/lab/unlock_flow.h"

#include "core/logging/log_wrapper.h"
#include "creatures/sheet/lab/lab_creature_animator.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/scene/world.h"
#include "events/audio_events.h"
#include "events/creature_upgrade_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"

namespace Zal {

namespace {

constexpr double REVEAL_TIME = 1.8;

}  // namespace

void UnlockFlow::Setup(Engine::SceneObject& hologram, Engine::SceneObject& creature) {
  _holoCreature = hologram;
  _normalCreature = creature;
}

void UnlockFlow::OnEnabled() {
  _listeners.Add(EventDelegate::StartUnlockFlowEvent, this, &UnlockFlow::StartFlow);
}

void UnlockFlow::StartFlow(const Ptr<Parameters>& parameters) {
  LogWrapper::Log("Start Unlock Flow");
  _creature = parameters->getParam(UnlockFlowParameters::CREATURE_DATA_ID);
  EventDelegate::OnHideBottomHud();
  EventDelegate::OnHideTopHud();
  SheetFlow::EmptyDnaBar(_creature->Data->Rarity()->UnlockDnaAmount, [this] { Start(Dissolve()); });
}

Engine::Routine UnlockFlow::Dissolve() {
  EventDelegate::FirePlayUnlockSfx();
  EventDelegate::FireTriggerRarityBanner(_creature->Data->Rarity());
  if (_holoCreature) _holoCreature->Get<LabCreatureAnimator>()->HoloDissolve();
  if (_normalCreature) _normalCreature->Get<LabCreatureAnimator>()->Dissolve();
  co_await Engine::Seconds(REVEAL_TIME);
  if (_holoCreature) GetWorld().Destroy(*_holoCreature);
  SheetFlow::UpdateStats(_creature, true, [this] { ShowProgress(); });
}

void UnlockFlow::ShowProgress() {
  EventDelegate::FireCreateDinoAnimEndEvent();
  EventDelegate::OnShowTopHud();
  SheetFlow::FillDnaBar(0, _creature->Dna, _creature->GetCurrentNextMaxDnaAmount(), [] {
    const std::function<void(bool)> end = [](bool) {
      LogWrapper::Log("End Unlock Flow");
      EventDelegate::OnShowBottomHud();
      EventDelegate::FireUnlockFlowEndedEvent();
    };
    EventDelegate::OnStartCollectExp(end);
  });
}

}  // namespace Zal
