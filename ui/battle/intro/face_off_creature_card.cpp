#include "ui/battle/intro/face_off_creature_card.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/match/unit_manager.h"
#include "battle/model/match_result_unit.h"
#include "commands/creatures/clamped_creature.h"
#include "core/util/localize.h"
#include "creatures/cards/dino_card_health_state.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

using namespace BattleParts;

void FaceOffCreatureCard::Describe(Engine::Fields& fields) {
  fields("_look", _look, Engine::OnSameObject{});
  fields("_face", _face);
  fields("_head", _head);
  fields("_ownerIcon", _ownerIcon);
  fields("_playerName", _playerName);
  fields("_creatureName", _creatureName);
  fields("_level", _level);
}

void FaceOffCreatureCard::ArrangeTemplate() {
  constexpr float WIDTH = 236, HEAD = 210, CROWN = 64;
  PutPart(Owner(), {}, SIZE);
  GatherInPlace(*this, SIZE);
  PlaceSurface(*_face, {0, -20}, {WIDTH, 300}, GREY);
  PutPart(_head->Owner(), {0, 22}, {HEAD, HEAD});
  PutPart(_ownerIcon->Owner(), {92, 122}, {CROWN, CROWN});
  PlaceLabel(*_playerName, {0, 158}, {WIDTH, 44}, 32);
  PlaceLabel(*_creatureName, {0, -104}, {WIDTH - 8, 36}, 28);
  PlaceLabel(*_level, {0, -142}, {WIDTH - 8, 40}, 32);
  _look->BlocksRaycasts = false;
}

void FaceOffCreatureCard::SetData(const MatchPlayer& player) {
  const MatchController& match = MatchController::Instance();
  const bool isFromPeople = match.Settings.GameMode == GameMode::Raid && match.IsSeatInMyTeam(player.SeatId);
  _playerName->SetText(isFromPeople ? ShownNameOf(player.AccountId) : "");
  SetShown(*_ownerIcon, isFromPeople && player.AccountId == match.Datas().MatchOwnerId);
  const auto brought =
      std::ranges::find(match.PlayerUnitListForRaid, player.SeatId, &MatchResultUnit::OwnerSeatId);
  if (brought != match.PlayerUnitListForRaid.end()) {
    ShowCreature((*brought)->CreatureId, (*brought)->Level, (*brought)->LevelBeenClamped);
  } else if (!player.Deck.empty()) {
    const Creature& creature = *player.Deck.front();
    ShowCreature(creature.CreatureDataId, creature.Level, IsCreatureLevelClamped(creature));
  }
  const auto units = match.Units().GetUnitsForPlayerSeatId(player.SeatId);
  if (units.empty()) return;
  ShowHeadOf(*units.front(), *_head);
  // Where wounds stay from one battle to the next.
  if (match.Settings.GameMode != GameMode::Raid) ShowHealth(*units.front());
}

void FaceOffCreatureCard::ShowCreature(const std::string& species, int32_t level, bool isLevelClamped) {
  constexpr Colour CLAMPED{1, 0.553f, 0.153f, 1};
  const auto data = DataManager::Instance().GetCreatureData(species);
  if (!data) return;
  _head->ShowCreature(*data);
  _creatureName->SetText(Localize(data->LocalizedKeyName));
  _level->SetText(Localize("IDS_LEVEL_DYNAMIC", {level}));
  _level->Colour = isLevelClamped ? CLAMPED : Colour();
  if (const auto rarity = data->Rarity())
    MakeSurface(*_face, Engine::Lerp(rarity->TextColor.WithAlpha(1), Hex(0x12233B), 0.3f));
}

void FaceOffCreatureCard::ShowHealth(const Unit& unit) {
  auto& health = DinoCardHealthState::PutOn(Owner());
  // Of a boss, that of his first round, as on his bar in the battle.
  health.Show({.Left = unit.CurrentHp - unit.HpRoundLowerLimit, .Most = unit.CurrentRoundMaxHp});
}

}  // namespace Zal
