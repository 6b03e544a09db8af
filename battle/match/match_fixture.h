// For tests of battles: a match of two players, 10 and 20. Account 10 is this client's. Each has one creature on the board,
// units 1 and 2, and another in his team, units 3 and 4.
#pragma once
#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/match_update_parameters.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

class MatchFixture : public GamePopupFixture {
 protected:
  static constexpr int64_t ME = 10;
  static constexpr int64_t OPPONENT = 20;

  MatchFixture() {
    _match.MyAccountId = ME;
    _match.SetAccountsIdInTheMatch({{ME}, {OPPONENT}});
    EventDelegate::OnMatchCreated(New<Parameters>());
    AddUnits({Descriptor(1, ME), Descriptor(2, OPPONENT), Descriptor(3, ME), Descriptor(4, OPPONENT)});
    EventDelegate::OnAddUnitToBoard(0, 0, 1, false, true);
    EventDelegate::OnAddUnitToBoard(1, 0, 2, false, true);
  }

  // A creature in a hand.
  static Ptr<UnitDescriptor> Descriptor(int32_t unitId, int64_t accountId) {
    const auto unit = New<UnitDescriptor>();
    unit->UnitId = unitId;
    unit->OwnerId = accountId;
    unit->OwnerSeatId = accountId == ME ? 0 : 1;
    unit->CreatureId = "anvilmaw";
    unit->Hp = unit->MaxHp = unit->CurrentRoundMaxHp = 300;
    unit->State = UnitState::IN_HAND;
    return unit;
  }
  static void AddUnits(const std::vector<Ptr<UnitDescriptor>>& units) {
    const auto parameters = New<Parameters>();
    parameters->addParam(MatchUpdateParameters::UNITS, units);
    EventDelegate::FireAddUnitsToMatch(parameters);
  }
  Unit& UnitOf(int32_t unitId) { return *_match.GetUnit(unitId); }

  MatchController& _match = _world.AddObject("Match").Add<MatchController>();
};

}  // namespace Zal
