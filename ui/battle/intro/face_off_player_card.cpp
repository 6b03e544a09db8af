#include "ui/battle/intro/face_off_player_card.h"

#include "battle/match/match_controller.h"
#include "commands/creatures/creature.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/features/player_badge_data.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float PICTURE_SIDE = 340;

std::string WithSymbol(const char* symbol, int64_t count) {
  return std::string("<sprite=") + symbol + "> " + std::to_string(count);
}

}  // namespace

void FaceOffPlayerCard::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_look", _look, Engine::OnSameObject{});
  fields("_picture", _picture);
  fields("_name", _name);
  fields("_title", _title);
  fields("_detail", _detail);
}

void FaceOffPlayerCard::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  GatherInPlace(*this, SIZE);
  PlaceSurface(*_face, {}, SIZE, GREY);
  for (const auto& [label, size] : {std::pair(_name, 84), {_title, 38}, {_detail, 64}})
    PlaceLabel(*label, {}, {}, static_cast<float>(size));
  _detail->Colour = GOLD;
  _look->BlocksRaycasts = false;
  PlaceParts(true);
}

void FaceOffPlayerCard::PlaceParts(bool isMine) {
  constexpr float PICTURE = 340, WORDS = 190, WIDTH = 600;  // distances from the middle, and room
  const float way = isMine ? 1 : -1;
  PutPart(_picture->Owner(), {-way * PICTURE, 0}, {PICTURE_SIDE, PICTURE_SIDE});
  PutPart(_name->Owner(), {way * WORDS, 82}, {WIDTH, 100});
  PutPart(_title->Owner(), {way * WORDS, 8}, {WIDTH, 50});
  PutPart(_detail->Owner(), {way * WORDS, -76}, {WIDTH, 80});
}

void FaceOffPlayerCard::SetData(const MatchPlayer& player) {
  const MatchController& match = MatchController::Instance();
  const bool isMine = match.IsSeatInMyTeam(player.SeatId);
  MakeSurface(*_face, Engine::Lerp(isMine ? ALLY : OPPONENT, Hex(0x0D1B2E), 0.2f));
  PlaceParts(isMine);
  _name->SetText(ShownNameOf(player.AccountId));
  const auto account = match.GetMatchAccount(player.AccountId);
  if (!account) return;
  ShowPictureOf(player.AccountId, *_picture);
  const auto title = account->PlayerTitle > 0
                         ? DataManager::Instance().GetPlayerTitleDataFromTitleIndex(account->PlayerTitle)
                         : nullptr;
  _title->SetText(title ? Localize(title->Loc) : "");
  _detail->SetText(DetailOf(player, *account));
}

std::string FaceOffPlayerCard::DetailOf(const MatchPlayer& player, const MatchAccount& account) const {
  const MatchController& match = MatchController::Instance();
  switch (match.Settings.GameMode) {
    case GameMode::Pvp_Legacy:
    case GameMode::Seasonal:
      // The computer has no trophies when the player has chosen it.
      if (account.AccountId < 0 && match.PlayerChooseFightAI) return "";
      return WithSymbol("trophies", account.Trophies);
    case GameMode::Tournament: {
      std::string text = WithSymbol("medal", account.Trophies);
      if (account.PlayerGuildId > 0) text += "   " + account.PlayerGuildAlias;
      const auto score = match.PlayersGuildTotalScores.find(account.AccountId);
      if (score != match.PlayersGuildTotalScores.end()) text += "  " + std::to_string(score->second);
      return text;
    }
    default:
      return player.Deck.empty() ? "" : Localize("IDS_LEVEL_DYNAMIC", {player.Deck.front()->Level});
  }
}

}  // namespace Zal
