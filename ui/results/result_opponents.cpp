#include "ui/results/result_opponents.h"

#include "creatures/stats/opponent.h"
#include "features/tours/tour_helper.h"
#include "session/player/player_save.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/results/mode_rules.h"

namespace Zal {

using namespace BattleParts;

void ResultOpponents::Describe(Engine::Fields& fields) {
  fields("_cardTemplate", _cardTemplate);
  fields("_cardRow", _cardRow);
}

void ResultOpponents::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  GatherInPlace(*this, SIZE);
  PutPart(*_cardRow, {}, SIZE);
}

void ResultOpponents::Show(const BattleResult& result) {
  const bool isShown = result.Outcome != BattleOutcome::Victory && !ModeRules::Of(result.Mode).HasScore;
  SetShown(*this, isShown);
  if (!isShown) return;
  AddTeamOfTour(result);
  if (_cards.empty()) AddFighters(result);
  ResultUnitCard::PlaceInRow(_cards, SIZE.X, 0);
}

ResultUnitCard& ResultOpponents::AddCard(const MatchResultUnit& unit) {
  ResultUnitCard& card = Engine::Instantiate(_cardTemplate, _cardRow.Get());
  card.ShowUnit(unit);
  _cards.push_back(card);
  return card;
}

void ResultOpponents::AddFighters(const BattleResult& result) {
  for (const auto& unit : result.Units)
    if (!result.IsMine(*unit)) AddCard(*unit);
}

void ResultOpponents::AddTeamOfTour(const BattleResult& result) {
  const auto tour = result.Tour ? TourHelper::GetTourBattleEvent() : nullptr;
  const auto node = tour ? TourBattles::NodeOf(*tour, result.Tour->NodeIndex) : nullptr;
  const auto& now = result.Tour ? result.Tour->TourSaveProgress : std::nullopt;
  const auto* const progress = now ? now->GetNode(result.Tour->NodeIndex) : nullptr;
  if (!node || !progress || now->EventId != tour->TrackingId) return;
  const std::vector<std::string> names = TourBattles::NamesOfOpponents(*node);
  // The player's save is still the one from before the battle.
  const auto team = TourBattles::Make(*node, PlayerSave::Instance().Get<TourSave>())->Team;
  for (size_t i = 0; i < team.size(); i++) {
    const auto creature = MakeOpponent(team[i]);
    if (!creature) continue;
    const auto* const known = progress->GetCreatureHpState(names[i]);
    const CreatureHpState after = known ? *known : CreatureHpState();
    MatchResultUnit unit;
    unit.CreatureId = team[i]->CreatureStaticData.Guid;
    unit.Level = team[i]->Level;
    unit.Hp = CreatureHealth::Of(*creature, &after).Left;
    AddCard(unit).ShowHealth(*creature, *team[i]->CreatureHpState, after);
  }
}

}  // namespace Zal
