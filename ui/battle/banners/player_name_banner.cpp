#include "ui/battle/banners/player_name_banner.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/model/banner_action.h"
#include "events/battle_hud_events.h"
#include "events/match_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Vector2 SIZE{380, 64};
constexpr float SECONDS_AT_BEGINNING = 5, SECONDS_OF_ABILITY = 2.4f, SECONDS_TO_FADE = 0.3f;

}  // namespace

void PlayerNameBanner::Describe(Engine::Fields& fields) {
  fields("_look", _look, Engine::OnSameObject{});
  fields("_face", _face, Engine::OnSameObject{});
  fields("_playerIcon", _playerIcon);
  fields("_playerName", _playerName);
}

void PlayerNameBanner::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  MakeSurface(*_face, Hex(0x16365C, 0.9f));
  _face->IsRaycastTarget = false;
  PutPart(_playerIcon->Owner(), {(SIZE.Y - SIZE.X) / 2, 0}, {SIZE.Y, SIZE.Y});
  PlaceLabel(*_playerName, {}, SIZE - Vector2(20, 0), 46);
  _look->Alpha = 0;
  _look->BlocksRaycasts = false;
}

void PlayerNameBanner::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(MatchPhaseActionChoiceEnter, [this] {
    if (MatchController::Instance().CurrentTurn == 0) Show(SECONDS_AT_BEGINNING);
  });
  _listeners.Add(ShowActiveBannerEvent, [this](int64_t seat, BannerAction kind, int32_t) {
    if (_unit && _unit->PlayerSeatId == seat && kind == BannerAction::Ability) Show(SECONDS_OF_ABILITY);
  });
}

void PlayerNameBanner::SetUnit(const Engine::Ref<Unit>& unit) {
  _unit = unit;
  _secondsLeft = 0;
}

float PlayerNameBanner::Height() const { return SIZE.Y * _look->Alpha; }

// The opponents are the computer's there.
bool PlayerNameBanner::IsNeeded() const {
  const MatchController& match = MatchController::Instance();
  if (!_unit || !match.Settings.IsBossMode() || !match.IsUnitInMyTeam(_unit->Id)) return false;
  const auto& sides = match.AccountsIdInTheMatch();
  const int32_t mine = match.GetMyTeamIndex();
  return mine >= 0 && std::ranges::any_of(sides[size_t(mine)],
                                          [&](int64_t account) { return account != match.MyAccountId; });
}

void PlayerNameBanner::Show(float seconds) {
  if (!IsNeeded()) return;
  _playerName->SetText(ShownNameOf(_unit->PlayerId));
  const auto account = MatchController::Instance().GetMatchAccount(_unit->PlayerId);
  const bool hasIcon = account && ShowOwnPictureOf(*account, *_playerIcon);
  _playerIcon->Owner().SetActive(hasIcon);
  const float besideIcon = hasIcon ? SIZE.Y : 0;
  RectOf(*_playerName).SetAnchoredX(besideIcon / 2);
  RectOf(*_playerName).SetWidth(SIZE.X - 20 - besideIcon);
  _secondsLeft = seconds;
}

void PlayerNameBanner::OnFrame() {
  _secondsLeft = std::max(_secondsLeft - GetWorld().Clock.Delta(), 0.0f);
  _look->Alpha = std::min(_secondsLeft / SECONDS_TO_FADE, 1.0f);
}

}  // namespace Zal
