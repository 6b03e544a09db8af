#include "ui/results/result_unit_card.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/cards/dino_card_health_state.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

using namespace BattleParts;

void ResultUnitCard::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_head", _head);
  fields("_playerPicture", _playerPicture);
  fields("_playerName", _playerName);
  fields("_guild", _guild);
  fields("_level", _level);
  fields("_state", _state);
  fields("_vote", _vote);
}

void ResultUnitCard::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  PlaceSurface(*_face, {}, SIZE, GREY);
  PutPart(_playerPicture->Owner(), {44 - SIZE.X / 2, 78}, {64, 64});
  _playerPicture->Owner().SetActive(false);
  PlaceLabel(*_playerName, {0, 148}, {SIZE.X - 12, 40}, 28);
  PlaceLabel(*_guild, {0, 118}, {SIZE.X - 12, 28}, 22);
  PutPart(_head->Owner(), {0, 14}, {170, 170});
  PlaceLabel(*_level, {0, -92}, {SIZE.X - 12, 36}, 28);
  PlaceLabel(*_state, {0, -122}, {SIZE.X - 12, 32}, 24);
  PlaceLabel(*_vote, {0, -152}, {SIZE.X - 12, 32}, 26);
}

void ResultUnitCard::PlaceInRow(const Row& cards, float room, float height) {
  constexpr float GAP = 16;
  const float step = std::min(SIZE.X + GAP, room / static_cast<float>(std::max<size_t>(cards.size(), 1)));
  float x = -step * static_cast<float>(std::ssize(cards) - 1) / 2;
  for (const auto& card : cards) PutPart(card->Owner(), {std::exchange(x, x + step), height}, SIZE);
}

void ResultUnitCard::ShowUnit(const MatchResultUnit& unit) {
  const auto species = DataManager::Instance().GetCreatureData(unit.CreatureId);
  const bool hasFallen = unit.State == UnitState::DEAD || unit.Hp < 1;
  if (species) {
    _head->ShowCreature(*species);
    _playerName->SetText(Localize(species->LocalizedKeyName));
    if (const auto rarity = species->Rarity())
      MakeSurface(*_face,
                  Engine::Lerp(rarity->TextColor.WithAlpha(1), Hex(0x12233B), hasFallen ? 0.8f : 0.3f));
  }
  _level->SetText(Localize("IDS_LEVEL_DYNAMIC", {unit.Level}));
  _state->SetText(hasFallen ? Localize("IDS_BATTLE_FALLEN") : Localize("IDS_RESULT_HEALTH", {unit.Hp}));
  _state->Colour = hasFallen ? Hex(0xFF9A8A) : Hex(0x9BE85A);
  _head->SetAlpha(hasFallen ? 0.45f : 1);
}

void ResultUnitCard::ShowHealth(const ICreature& creature, const CreatureHpState& before,
                                const CreatureHpState& after) {
  constexpr float SECONDS = 1.5f, HEAD = 36;  // above the bar
  RectOf(*_head).SetAnchoredPosition({0, HEAD});
  RectOf(*_level).SetAnchoredPosition({0, -118});
  RectOf(*_state).SetAnchoredPosition({0, -148});
  auto& health = DinoCardHealthState::PutOn(Owner());
  RectOf(health).SetAnchoredPosition({0, -16});  // its shade leaves the name free
  health.Show(creature, before);
  health.Change(creature, after, SECONDS);
  if (!after.IsDead) _state->SetText("");
}

void ResultUnitCard::ShowPlayer(const MatchAccount& account, bool isOwner) {
  const std::string name = PseudonymOf(account.PlayerProfileName);
  const bool isMe = account.AccountId == RunningGame::Current().AccountId();
  // As in the lobby.
  _playerName->SetText((isOwner ? "★ " : "") +
                       (!name.empty() ? name : Localize(isMe ? "IDS_BATTLE_YOU" : "IDS_RESULT_HELPER")));
  _playerName->Colour = isMe ? GOLD : Colour();
  _guild->SetText(account.PlayerGuildId > 0 ? account.PlayerGuildAlias : "");
  _playerPicture->Owner().SetActive(ShowOwnPictureOf(account, *_playerPicture));
}

void ResultUnitCard::ShowVote(Vote vote) {
  constexpr const char* TEXTS[] = {nullptr, "IDS_RESULT_VOTE_AWAITED", "IDS_RAID_VOTE_YES",
                                   "IDS_RAID_VOTE_NO"};
  const char* const text = TEXTS[static_cast<size_t>(vote)];
  _vote->SetText(text ? Localize(text) : "");
  _vote->Colour = vote == Vote::Yes ? Hex(0x9BE85A) : vote == Vote::No ? Hex(0xFF9A8A) : Colour();
}

}  // namespace Zal
