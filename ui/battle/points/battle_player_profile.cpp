#include "ui/battle/points/battle_player_profile.h"

#include "battle/match/match_controller.h"
#include "commands/creatures/creature.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/battle_hud_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float WIDTH = 390, PICTURE_SIDE = 68;

}  // namespace

void BattlePlayerProfile::Describe(Engine::Fields& fields) {
  fields("_playerPicture", _playerPicture);
  fields("_playerPseudo", _playerPseudo);
  fields("_playerTag", _playerTag);
}

void BattlePlayerProfile::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  GatherInPlace(*this, {WIDTH, HEIGHT});
  PlaceLabel(*_playerPseudo, {}, {WIDTH - PICTURE_SIDE - 24, 42}, 34);
  PlaceLabel(*_playerTag, {}, {WIDTH - PICTURE_SIDE - 24, 26}, 20);
  _playerTag->SetAlpha(0.7f);
  SetSide(Side::Player);
}

// The pictures stand at the edges of the screen.
void BattlePlayerProfile::SetSide(Side side) {
  _side = side;
  const float way = side == Side::Player ? -1 : 1;
  PutPart(_playerPicture->Owner(), {way * (WIDTH - PICTURE_SIDE) / 2, 0}, {PICTURE_SIDE, PICTURE_SIDE});
  const float x = -way * (PICTURE_SIDE / 2 + 4);
  RectOf(*_playerPseudo).SetAnchoredPosition({x, 10});
  RectOf(*_playerTag).SetAnchoredPosition({x, -22});
}

void BattlePlayerProfile::OnEnabled() {
  _listeners.Add(EventDelegate::UpdateMatchPlayerProfile,
                 [this](int64_t accountId, const std::string&, const std::string&, int64_t) {
                   if (accountId == AccountId()) Refresh();
                 });
  if (MatchController::IsValid()) Refresh();
}

int64_t BattlePlayerProfile::AccountId() const {
  const MatchController& match = MatchController::Instance();
  return _side == Side::Player ? match.MyAccountId : match.GetFirstOpponentAccountId();
}

void BattlePlayerProfile::Refresh() {
  const int64_t accountId = AccountId();
  const auto account = MatchController::Instance().GetMatchAccount(accountId);
  _playerPseudo->SetText(ShownNameOf(accountId));
  const std::string gamerId = account ? account->PlayerProfileName : "";
  const size_t tag = gamerId.find('#');
  _playerTag->SetText(tag == gamerId.npos ? "" : gamerId.substr(tag));
  _playerPicture->Owner().SetActive(ShowPictureOf(accountId, *_playerPicture));
}

}  // namespace Zal
