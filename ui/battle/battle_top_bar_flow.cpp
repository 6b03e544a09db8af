#include "ui/battle/battle_top_bar_flow.h"

#include "base/values/text.h"
#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "data/records/abilities/ability_static_data.h"
#include "events/battle_hud_events.h"
#include "events/match_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Vector2 SIDE{400, 176};
constexpr float PICTURE = 60;  // of what the side does, beside the words

}  // namespace

// --- One side

void BattleSideBanner::Describe(Engine::Fields& fields) {
  fields("_glow", _glow);
  fields("_face", _face);
  fields("_profile", _profile);
  fields("_points", _points);
  fields("_abilityIcon", _ability);
  fields("_creature", _creature);
  fields("_action", _action);
}

void BattleSideBanner::ArrangeTemplate() {
  PutPart(Owner(), {}, SIDE);
  GatherInPlace(*this, SIDE);
  PlaceSurface(*_glow, {}, SIDE + Vector2(10, 10), GOLD);
  PlaceSurface(*_face, {}, SIDE, GREY);
  RectOf(*_profile).SetAnchoredPosition({0, 48});
  RectOf(*_points).SetAnchoredPosition({0, -11});
  constexpr Vector2 BESIDE{-SIDE.X / 2 + 40, -57};
  PutPart(_ability->Owner(), BESIDE, {AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
  constexpr float SCALE = PICTURE / AbilityIconApplier::SIDE;
  _ability->Owner().LocalScale = {SCALE, SCALE, 1};
  PutPart(_creature->Owner(), BESIDE, {PICTURE, PICTURE});
  _ability->Owner().SetActive(false);
  _creature->Owner().SetActive(false);
  PlaceLabel(*_action, {0, -61}, {SIDE.X - 16, 50}, 27);
  _glow->Owner().SetActive(false);
}

void BattleSideBanner::SetSide(BattlePlayerProfile::Side side, int32_t teamIndex) {
  const Colour colour = side == BattlePlayerProfile::Side::Player ? ALLY : OPPONENT;
  MakeSurface(*_face, Engine::Lerp(colour, Hex(0x0D1B2E), 0.3f));
  _profile->SetSide(side);
  _profile->Refresh();
  _points->SetTeamIndex(teamIndex);
}

void BattleSideBanner::Show(State state, const Action& action) {
  _glow->Owner().SetActive(state == State::Active);
  _action->SetText(action.Text);
  _action->SetAlpha(state == State::Deactive ? 0.7f : 1);
  const bool isCreature = action.Doer && !action.Ability;
  const float room = action.Doer ? PICTURE + 8 : 0;
  RectOf(*_action).SetAnchoredX(room / 2);
  RectOf(*_action).SetSize({SIDE.X - 16 - room, 50});
  _ability->Owner().SetActive(bool(action.Ability));
  _creature->Owner().SetActive(isCreature);
  if (isCreature) ShowHeadOf(*action.Doer, *_creature);
  if (!action.Ability) return;
  _ability->SetIcon(MakeIconModel(*action.Doer, action.Ability));
  _ability->SetAvailable();
}

// --- Both

void BattleTopBarFlow::Describe(Engine::Fields& fields) {
  fields("_playerSide", _playerSide);
  fields("_opponentSide", _opponentSide);
  fields("_balance", _balance);
}

void BattleTopBarFlow::ArrangeTemplate() {
  PutPart(Owner(), {}, {1060, SIDE.Y});
  GatherInPlace(*this, {1060, SIDE.Y});
  RectOf(*_playerSide).SetAnchoredPosition({-325, 0});
  RectOf(*_opponentSide).SetAnchoredPosition({325, 0});
  RectOf(*_balance).SetAnchoredPosition({0, -SIDE.Y / 2 - 24});
}

void BattleTopBarFlow::OnEnabled() {
  using namespace EventDelegate;
  using State = BattleSideBanner::State;
  _listeners.Add(ShowEmptyBannerEvent, [this](int64_t seat) {
    if (MatchController::Instance().IsMySeat(seat)) _playerChoseAction = false;
    SideOf(seat).Show(State::Empty, {Localize("IDS_BATTLE_CHOOSING")});
  });
  // The name of what he has chosen is still on its way.
  _listeners.Add(ActionChoose, [this](int64_t accountId) {
    if (accountId == MatchController::Instance().MyAccountId && !std::exchange(_playerChoseAction, true))
      _playerSide->Show(State::Empty, {});
  });
  _listeners.Add(ShowReadyBannerEvent, [this](int64_t seat, BannerAction kind, int32_t id) {
    if (MatchController::Instance().IsMySeat(seat)) _playerChoseAction = true;
    Show(seat, State::Ready, kind, id);
  });
  _listeners.Add(ShowActiveBannerEvent, [this](int64_t seat, BannerAction kind, int32_t id) {
    // Only one side acts.
    BattleSideBanner& other = &SideOf(seat) == &*_playerSide ? *_opponentSide : *_playerSide;
    other.Show(State::Deactive, {});
    Show(seat, State::Active, kind, id);
  });
  _listeners.Add(ShowDeactiveBannerEvent, [this](int64_t seat, BannerAction kind, int32_t id) {
    if (kind != BannerAction::AutoAttack || !_playerChoseAction) Show(seat, State::Deactive, kind, id);
  });
  for (auto* const hide : {&HideReadyBannerEvent, &HideActiveBannerEvent, &HideDeactiveBannerEvent})
    _listeners.Add(*hide, [this](int64_t seat) { SideOf(seat).Show(State::Empty, {}); });
}

// The accounts are known a moment after the match is.
void BattleTopBarFlow::OnFrame() {
  if (!MatchController::IsValid()) return;
  const MatchController& match = MatchController::Instance();
  if (match.GetFirstOpponentAccountId() != std::exchange(_shownAccount, match.GetFirstOpponentAccountId()))
    ShowSides();
}

void BattleTopBarFlow::ShowSides() {
  const MatchController& match = MatchController::Instance();
  _playerSide->SetSide(BattlePlayerProfile::Side::Player, match.GetMyTeamIndex());
  _opponentSide->SetSide(BattlePlayerProfile::Side::Opponent, match.GetOpponentTeamIndex());
}

BattleSideBanner& BattleTopBarFlow::SideOf(int64_t playerSeatId) const {
  return MatchController::Instance().IsSeatInMyTeam(playerSeatId) ? *_playerSide : *_opponentSide;
}

void BattleTopBarFlow::Show(int64_t playerSeatId, BattleSideBanner::State state, BannerAction kind,
                            int32_t id) {
  if (id >= 0) SideOf(playerSeatId).Show(state, ActionOf(playerSeatId, kind, id));
}

BattleSideBanner::Action BattleTopBarFlow::ActionOf(int64_t playerSeatId, BannerAction kind,
                                                    int32_t id) const {
  const MatchController& match = MatchController::Instance();
  const bool isSwap = kind == BannerAction::SwapCompleted || kind == BannerAction::SwapInitiated;
  const Engine::Ref<Unit> unit =
      isSwap ? match.GetUnit(id) : match.GetUnitOnBoardForPlayerSeatId(playerSeatId);
  switch (kind) {
    case BannerAction::Ability:
    case BannerAction::AutoAttack: {
      const auto ability =
          unit ? unit->Abilities().GetNormalOrReactivePassiveAbilityStaticData(id, "") : nullptr;
      if (!ability) return {};
      return {Localize(ability->Name), unit, unit->Abilities().GetAbilityItem(id)};
    }
    case BannerAction::SwapCompleted:
    case BannerAction::SwapInitiated: {
      if (!unit || !unit->CreatureData()) return {};
      const bool isDone = kind == BannerAction::SwapCompleted && unit->State == UnitState::ON_BOARD;
      return {Localize(isDone ? "IDS_HAS_SWAPPED_TO" : "IDS_EFFECT_SWAPPING") + " " +
                  Localize(unit->CreatureData()->LocalizedKeyName),
              unit};
    }
    case BannerAction::Ready:
      return {Localize("IDS_READY_BATTLE")};
    case BannerAction::Stun:
      return {Localize("IDS_TOPBAR_STUNNED")};
    case BannerAction::Pass:
      return {Localize("IDS_TOPBAR_PASS")};
    default:
      return {};
  }
}

}  // namespace Zal
