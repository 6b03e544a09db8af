// Plays a battle like somebody who doesn't think: the next creature of his team, and always the first ability.
//
//   QuickPlayer player;
//   Engine::RepeatUntil([&] { return isOver; }, [&] { player.Play(), _world->Step(0.5f); });
#pragma once
#include "battle/commands/battle_input_parameters.h"
#include "battle/match/match_controller.h"
#include "battle/units/unit_manager.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "core/params/parameters.h"
#include "events/command_events.h"

namespace Zal {

class QuickPlayer {
 public:
  void Play() {
    const MatchPhase phase = _match.CurrentPhase();
    if (phase == std::exchange(_seen, phase)) return;
    const auto unit = _match.GetAliveUnitOnBoard(_match.MySeatId);
    if (phase == MatchPhase::ReplacementChoice && !unit) PickNext();
    if (phase == MatchPhase::ActionChoice && unit) UseFirstAbility(*unit);
  }

 private:
  void PickNext() const {
    for (const auto& own : _match.Units().GetUnitsForPlayerSeatId(_match.MySeatId)) {
      if (own->IsDead()) continue;
      const auto parameters = New<Parameters>();
      parameters->addParam(BattleInputCommandParameters::UNIT_ID, own->Id);
      return EventDelegate::OnExecuteCommand(CommandIds::REPLACEMENT_CHOICE, parameters);
    }
  }
  void UseFirstAbility(const Unit& unit) const {
    const auto parameters = New<Parameters>();
    parameters->addParam(BattleInputCommandParameters::ACTION,
                         std::string(ActionChoiceCommandParameters::ACTION_ABILITY));
    parameters->addParam(BattleInputCommandParameters::PLAYER_SEAT_ID, _match.MySeatId);
    parameters->addParam(BattleInputCommandParameters::ABILITY_UNIT_ID, unit.Id);
    parameters->addParam(BattleInputCommandParameters::ABILITY_ID, 0);
    EventDelegate::OnExecuteCommand(CommandIds::ACTION_CHOICE, parameters);
  }

  MatchController& _match = MatchController::Instance();
  MatchPhase _seen = MatchPhase::Unknown;
};

}  // namespace Zal
