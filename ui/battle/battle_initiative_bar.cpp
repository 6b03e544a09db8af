#include "ui/battle/battle_initiative_bar.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/speed_value_cause.h"
#include "commands/battle/match_messages.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Vector2 CHOICE{46, -3};  // where the card shows what the creature will do
constexpr float ICON_SCALE = 0.48f, SECONDS_OF_PULSE = 0.35f;

}  // namespace

// --- A card

void BattleInitiativeBarCard::Describe(Engine::Fields& fields) {
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_frame", _frame, Engine::OnSameObject{});
  fields("_face", _face);
  fields("_rarity", _rarity);
  fields("_head", _head);
  fields("_track", _track);
  fields("_strip", _strip);
  fields("_abilityIcon", _abilityIcon);
  fields("_swapIcon", _swapIcon);
  fields("_question", _question);
  fields("_effects", _effects);
  fields("_owner", _owner);
  fields("_level", _level);
  fields("_health", _health);
}

void BattleInitiativeBarCard::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  MakeSurface(*_frame, GOLD);
  _frame->IsRaycastTarget = true;
  PlaceSurface(*_face, {}, {WIDTH - 8, HEIGHT - 8}, GREY);
  PlaceSurface(*_rarity, {}, {}, GREY);
  PutPart(_head->Owner(), {-38, -2}, {68, 68});
  PlaceSurface(*_track, {0, -48}, {WIDTH - 20, 28}, NIGHT);
  _strip->Owner().SetParent(&_track->Owner(), Engine::KeepPlace::Local);
  PlaceSurface(*_strip, {}, {}, ALLY);
  PutPart(_abilityIcon->Owner(), CHOICE, {AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
  _abilityIcon->Owner().LocalScale = {ICON_SCALE, ICON_SCALE, 1};
  PutPart(_swapIcon->Owner(), CHOICE, {56, 56});
  _swapIcon->Sprite = Engine::New<Engine::Sprite>("Icon_Swap");
  PlaceLabel(*_question, CHOICE, {70, 70}, 56);
  PlaceLabel(*_effects, {-68, 18}, {60, 28}, 24);
  PlaceLabel(*_owner, {0, 46}, {WIDTH - 14, 34}, 30);
  PlaceLabel(*_level, {-68, -20}, {40, 28}, 26);
  PlaceLabel(*_health, {0, -48}, {WIDTH - 24, 28}, 25);
}

void BattleInitiativeBarCard::OnEnabled() {
  FollowHealth();
  _listeners.Add(_hold->Tapped, [this] {
    const bool isChoice = MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
    // While he looks for somebody to change places with, the one who does stays selected.
    const auto interface = GetWorld().Find<BattleUiController>();
    const bool isSwapping = interface && interface->IsSwapTrayOpen();
    if (_unit && isChoice && !isSwapping) EventDelegate::FireInitiativeBarCardClickedEvent(_unit);
  });
  _listeners.Add(_hold->Held, [this] {
    if (_unit) EventDelegate::FireInitiativeBarCardHoldEvent(_unit);
  });
}

void BattleInitiativeBarCard::OnDisabled() { Clean(); }

void BattleInitiativeBarCard::SetUnit(const Engine::Ref<Zal::Unit>& unit) {
  HealthFollower::SetUnit(unit);
  Owner().SetActive(bool(unit));
  if (!unit) return;
  if (unit->CreatureData()) ShowHeadOf(*unit, *_head);
  const bool isMine = MatchController::Instance().IsUnitInMyTeam(unit->Id);
  MakeSurface(*_face, Engine::Lerp(isMine ? ALLY : OPPONENT, Hex(0x0D1B2E), 0.35f));
  MakeSurface(*_strip, isMine ? ALLY : OPPONENT);
  _owner->SetText(OwnerName());
  const bool isNamed = !_owner->GetText().empty();
  const Vector2 place{-38, isNamed ? -2.0f : 14.0f}, size = Vector2(1, 1) * (isNamed ? 68.0f : 92.0f);
  PutPart(_head->Owner(), place, size);
  PutPart(_rarity->Owner(), place, size);
  if (unit->CreatureData()) MakeSurface(*_rarity, unit->CreatureData()->Rarity()->TextColor.WithAlpha(1));
  _level->SetText(std::to_string(unit->Level));
  ShowChoice({});
}

// In a raid, several fight on the player's side; the computer's has no names. In a brawl, the colour says enough.
std::string BattleInitiativeBarCard::OwnerName() const {
  const MatchController& match = MatchController::Instance();
  if (!match.Settings.IsBossMode()) return "";
  if (!match.IsUnitInMyTeam(_unit->Id))
    return Localize(_unit->IsBoss ? "IDS_RAID_TRACKER_BOSS" : "IDS_RAID_TRACKER_MINION");
  const auto owner = match.GetMatchPlayerFromSeat(_unit->PlayerSeatId);
  return owner ? ShownNameOf(owner->AccountId) : "";
}

void BattleInitiativeBarCard::Show(bool isTurnDone, const Choice& choice) {
  const bool isSelected = MatchController::Instance().SelectedUnitId == _unit->Id && !isTurnDone;
  _look->Alpha = isTurnDone ? 0.65f : 1;
  _frame->SetAlpha(isSelected ? 1 : 0);
  if (choice != _choice) ShowChoice(choice);
}

void BattleInitiativeBarCard::ShowChoice(const Choice& choice) {
  _choice = choice;
  const auto item =
      choice.What == Choice::Kind::Ability ? _unit->Abilities().GetAbilityItem(choice.Ability) : nullptr;
  _abilityIcon->Owner().SetActive(bool(item));
  if (item) {
    _abilityIcon->SetIcon(MakeIconModel(*_unit, item));
    _abilityIcon->SetMiniIconsSize(AbilityIconController::MiniIconSize::Big);
    _abilityIcon->SetAvailable();
  }
  _swapIcon->Owner().SetActive(choice.What == Choice::Kind::Swap);
  _question->SetText(choice.What == Choice::Kind::Hidden ? "?" : "");
}

void BattleInitiativeBarCard::ShowMarks() {
  _effects->SetText(std::string(_choice.LeavesPlace ? "<sprite=Swap>" : "") +
                    (_unit->IsBuffed() ? "<sprite=Stronger>" : "") +
                    (_unit->IsDebuffed() ? "<sprite=Weaker>" : ""));
  _health->SetText(std::to_string(std::max(ShownHp(), 0)));
  RectOf(*_strip).SetAnchors({0, 0}, {std::clamp(HealthShare(), 0.0f, 1.0f), 1});
  RectOf(*_strip).SetOffsetMin({2, 2});
  RectOf(*_strip).SetOffsetMax({HealthShare() > 0.05f ? -2.0f : 0, -2});
}

void BattleInitiativeBarCard::OnHealthChanged(int32_t amount) {
  if (amount < 0) Pulse();
}
void BattleInitiativeBarCard::Pulse() { _pulse = SECONDS_OF_PULSE; }

void BattleInitiativeBarCard::OnFrame() {
  if (!_unit) return;
  ShowMarks();
  const float y = RectOf(*this).AnchoredPosition().Y;
  const float share = std::min(8 * GetWorld().Clock.Delta(), 1.0f);
  RectOf(*this).SetAnchoredPosition({0, y + (_targetY - y) * share});
  _pulse = std::max(_pulse - GetWorld().Clock.Delta(), 0.0f);
  const float scale = 1 + 0.18f * _pulse / SECONDS_OF_PULSE;
  Owner().LocalScale = {scale, scale, 1};
}

// --- The bar

void BattleInitiativeBar::Describe(Engine::Fields& fields) {
  fields("_ground", _ground);
  fields("_cards", _cards, Engine::Count{MOST_CARDS});
}

void BattleInitiativeBar::ArrangeTemplate() {
  const Vector2 size{BattleInitiativeBarCard::WIDTH, MOST_CARDS * BattleInitiativeBarCard::HEIGHT};
  PutPart(Owner(), {}, size);
  GatherInPlace(*this, size);
  PlaceSurface(*_ground, {}, {}, GOLD.WithAlpha(0.5f));
}

void BattleInitiativeBar::OnEnabled() {
  using namespace EventDelegate;
  for (const auto& card : _cards) card->SetUnit(nullptr);
  const auto takeOver = [this](const std::vector<Engine::Ptr<SpeedValueCause>>& speeds) {
    for (const auto& speed : speeds) _speedActions[speed->UnitId] = speed->SpeedAction;
  };
  _listeners.Add(UnitSpeedChanged, [takeOver](int32_t, const auto& speeds) { takeOver(speeds); });
  // An ability that a teammate has chosen may come earlier than others.
  _listeners.Add(OnExecutePlayerChoseAction, [takeOver](int64_t, int64_t, int32_t, const std::string&,
                                                        const auto& speeds) { takeOver(speeds); });
  _listeners.Add(OnAbilityExecutionEnd, [this](int32_t unitId, bool, bool isLastAction) {
    const bool isResolution = MatchController::Instance().CurrentPhase() == MatchPhase::ActionResolution;
    if (isResolution && isLastAction) _doneUnits.insert(unitId);
  });
  _listeners.Add(SwitchPreventedEvent, [this](int32_t unitId) { _doneUnits.insert(unitId); });
  _listeners.Add(MatchPhaseActionChoiceEnter, [this] {
    _doneUnits.clear();
    _areAllChosen = false;
  });
  _listeners.Add(OnAllPlayerActionChosen, this, &BattleInitiativeBar::ShowAllChosen);
  // In a brawl, the others' plans are secret until the turn is played.
  _listeners.Add(MatchPhaseActionChoiceExit, [this] {
    const MatchController& match = MatchController::Instance();
    const auto units = match.GetUnitsOnBoard();
    const bool isPlanned = std::ranges::all_of(units, [&match](const auto& unit) {
      return !match.IsUnitInMyTeam(unit->Id) || match.IsPlanned(*unit);
    });
    if (match.Settings.GameMode == GameMode::Brawl && isPlanned) ShowAllChosen();
  });
}

void BattleInitiativeBar::ShowAllChosen() {
  _areAllChosen = true;
  for (const auto& card : _cards) card->Pulse();
}

int64_t BattleInitiativeBar::ActingValue(const Unit& unit) const {
  if (unit.IsDead() || _doneUnits.contains(unit.Id)) return -1;
  const auto speed = _speedActions.find(unit.Id);
  return speed == _speedActions.end() ? 0 : speed->second;
}

std::vector<int32_t> BattleInitiativeBar::GetOrder() const {
  auto units = MatchController::Instance().GetUnitsOnBoard();
  std::ranges::stable_sort(units, std::greater(), [this](const auto& unit) { return ActingValue(*unit); });
  std::vector<int32_t> order;
  for (const auto& unit : units) order.push_back(unit->Id);
  return order;
}

// What opponents other than the boss chose stays hidden until the turn is played.
BattleInitiativeBarCard::Choice BattleInitiativeBar::ChoiceOf(const Unit& unit) const {
  using Kind = BattleInitiativeBarCard::Choice::Kind;
  const MatchController& match = MatchController::Instance();
  if (unit.IsDead()) return {};
  const bool isOpen =
      match.IsUnitInMyTeam(unit.Id) || unit.IsBoss || match.CurrentPhase() == MatchPhase::ActionResolution;
  if (!isOpen) return {Kind::Hidden};
  // Its partner may still use an ability.
  const bool leavesPlace = unit.SwapWithUnitId != -1;
  if (leavesPlace && unit.ChosenAction == ActionChoiceCommandParameters::ACTION_SWITCH) return {Kind::Swap};
  const BattleInitiativeBarCard::Choice unknown{.LeavesPlace = leavesPlace};
  const auto turn = match.AbilityIndexPerSeatId.find(match.CurrentTurn);
  if (turn == match.AbilityIndexPerSeatId.end()) return unknown;
  const auto chosen = turn->second.find(unit.PlayerSeatId);
  const bool isKnown = chosen != turn->second.end() && chosen->second >= 0;
  return isKnown ? BattleInitiativeBarCard::Choice{Kind::Ability, chosen->second, leavesPlace} : unknown;
}

// Behind the cards that are there, from the top down.
void BattleInitiativeBar::ShowGround(size_t cards) {
  constexpr float STEP = BattleInitiativeBarCard::HEIGHT + 4, RIM = 12;
  SetShown(*_ground, _areAllChosen && cards > 0);
  if (!_areAllChosen) return;
  const float height = STEP * float(cards);
  PutPart(_ground->Owner(), {0, (STEP * float(MOST_CARDS) - height) / 2},
          {BattleInitiativeBarCard::WIDTH + RIM, height + RIM});
}

void BattleInitiativeBar::OnFrame() {
  if (!MatchController::IsValid() || !MatchController::Instance().Settings.IsTeamMode()) return;
  const MatchController& match = MatchController::Instance();
  const std::vector<int32_t> order = GetOrder();
  ShowGround(std::min(order.size(), _cards.size()));
  // Each creature keeps its card, which moves to its place.
  for (const auto& card : _cards) {
    const auto& unit = card->Unit();
    if (unit && !Engine::Contains(order, unit->Id)) card->SetUnit(nullptr);
  }
  for (size_t place = 0; place < std::min(order.size(), _cards.size()); place++) {
    auto card = std::ranges::find_if(
        _cards, [&](const auto& one) { return one->Unit() && one->Unit()->Id == order[place]; });
    if (card == _cards.end()) {
      card = std::ranges::find_if(_cards, [](const auto& one) { return !one->Unit(); });
      if (card == _cards.end()) return;
      (*card)->SetUnit(match.GetUnit(order[place]));
    }
    const Unit& unit = *(*card)->Unit();
    (*card)->Show(ActingValue(unit) < 0, ChoiceOf(unit));
    (*card)->MoveTo((float(MOST_CARDS - 1) / 2 - float(place)) * (BattleInitiativeBarCard::HEIGHT + 4));
  }
}

}  // namespace Zal
