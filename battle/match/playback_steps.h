// Which events of a battle become steps of its playback. Whoever has the steps says so in a setup:
//
//   DefineStep<IntendedRemoveUnit>(world, EventDelegate::PhaseActionRemoveUnitFromBoard);
#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "battle/match/intended_action.h"
#include "engine/scene/world.h"
#include "events/event.h"

namespace Zal {

struct PlaybackSteps {
  using BattleEvent = EventDelegate::Event<Engine::Handler<const Ptr<Parameters>&>>;
  // Answers none when there is nothing to play.
  using Make = std::function<Ptr<IntendedAction>(const Ptr<Parameters>&)>;

  std::vector<std::pair<BattleEvent*, Make>> ByEvent;
  // The match's last step.
  Make MakeEnd = [](const Ptr<Parameters>&) { return nullptr; };
};

template <class Step>
void DefineStep(Engine::World& world, PlaybackSteps::BattleEvent& event) {
  world.Get<PlaybackSteps>().ByEvent.emplace_back(
      &event, [](const Ptr<Parameters>& given) { return Engine::New<Step>(given); });
}

}  // namespace Zal
