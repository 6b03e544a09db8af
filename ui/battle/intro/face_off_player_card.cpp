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

constexpr float PICTURE_SIDE = 340, WORDS_WIDTH = 600, NAME_SIZE = 84;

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
  fields("_alliance", _alliance);
  fields("_emblem", _emblem);
}

void FaceOffPlayerCard::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  GatherInPlace(*this, SIZE);
  PlaceSurface(*_face, {}, SIZE, GREY);
  for (const auto& [label, size] :
       {std::pair(_name, NAME_SIZE), {_title, 38}, {_detail, 64}, {_alliance, 40}})
    PlaceLabel(*label, {}, {}, static_cast<float>(size));
  PutPart(_emblem->Owner(), {}, {});
  _detail->Colour = GOLD;
  _look->BlocksRaycasts = false;
  PlaceParts(true);
}

void FaceOffPlayerCard::PlaceParts(bool isMine) {
  constexpr float PICTURE = 340, WORDS = 190;  // distances from the middle
  const float way = isMine ? 1 : -1;
  PutPart(_picture->Owner(), {-way * PICTURE, 0}, {PICTURE_SIDE, PICTURE_SIDE});
  PutPart(_name->Owner(), {way * WORDS, 82}, {WORDS_WIDTH, 100});
  PutPart(_title->Owner(), {way * WORDS, 8}, {WORDS_WIDTH, 50});
  PutPart(_detail->Owner(), {way * WORDS, -70}, {WORDS_WIDTH, 80});
  PutPart(_alliance->Owner(), {way * WORDS, -142}, {WORDS_WIDTH, 56});
}

void FaceOffPlayerCard::SetData(const MatchPlayer& player) {
  const MatchController& match = MatchController::Instance();
  const bool isMine = match.IsSeatInMyTeam(player.SeatId);
  MakeSurface(*_face, Engine::Lerp(isMine ? ALLY : OPPONENT, Hex(0x0D1B2E), 0.2f));
  PlaceParts(isMine);
  _name->SetText(ShownNameOf(player.AccountId));
  // Some are wider than texts shrink by themselves.
  _name->FontSize = NAME_SIZE;
  _name->FontSize *= std::min(1.0f, WORDS_WIDTH / std::max(_name->PreferredSize().X, 1.0f));
  const auto account = match.GetMatchAccount(player.AccountId);
  if (!account) return;
  const bool isCreature =
      !ShowOwnPictureOf(*account, *_picture) && ShowPictureOf(player.AccountId, *_picture);
  const auto title = account->PlayerTitle > 0
                         ? DataManager::Instance().GetPlayerTitleDataFromTitleIndex(account->PlayerTitle)
                         : nullptr;
  _title->SetText(title ? Localize(title->Loc) : "");
  _detail->SetText(DetailOf(*account, isCreature ? match.GetPlayerDeck(player.AccountId).front() : nullptr));
  if (_detail->GetText().empty()) CentreName();
  ShowAlliance(*account);
}

// With his title, which not everybody has.
void FaceOffPlayerCard::CentreName() {
  Engine::RectTransform &name = RectOf(*_name), &title = RectOf(*_title);
  const float top = name.AnchoredPosition().Y, bottom = title.AnchoredPosition().Y;
  const float middle = _title->GetText().empty() ? top : (top + bottom) / 2;
  name.SetAnchoredY(top - middle);
  title.SetAnchoredY(bottom - middle);
}

void FaceOffPlayerCard::ShowAlliance(const MatchAccount& account) {
  constexpr float EMBLEM = 64, GAP = 10;
  const bool isTournament = MatchController::Instance().Settings.GameMode == GameMode::Tournament;
  _alliance->SetText(isTournament ? AllianceOf(account) : "");
  _emblem->Owner().SetActive(!_alliance->GetText().empty());
  if (_alliance->GetText().empty()) return;
  _emblem->Show(account.PlayerGuildIconId);
  // Both together stand where the name would.
  const Vector2 place = RectOf(*_alliance).AnchoredPosition() + Vector2{(EMBLEM + GAP) / 2, 0};
  const float room = WORDS_WIDTH - EMBLEM - GAP;
  RectOf(*_alliance).SetAnchoredPosition(place);
  RectOf(*_alliance).SetSize({room, RectOf(*_alliance).Height()});
  const float left = place.X - std::min(_alliance->PreferredSize().X, room) / 2;
  PutPart(_emblem->Owner(), {left - GAP - EMBLEM / 2, place.Y}, {EMBLEM, EMBLEM});
}

std::string FaceOffPlayerCard::DetailOf(const MatchAccount& account, const Ptr<Creature>& creature) {
  const MatchController& match = MatchController::Instance();
  switch (match.Settings.GameMode) {
    case GameMode::Pvp_Legacy:
    case GameMode::Seasonal:
      // The computer has no trophies when the player has chosen it.
      if (account.AccountId < 0 && match.PlayerChooseFightAI) return "";
      return WithSymbol("trophies", account.Trophies);
    case GameMode::Tournament:
      return WithSymbol("medal", account.Trophies);
    default:
      return creature ? Localize("IDS_LEVEL_DYNAMIC", {creature->Level}) : "";
  }
}

// With what it has reached, in the championship to which the battle brings points.
std::string FaceOffPlayerCard::AllianceOf(const MatchAccount& account) {
  if (account.PlayerGuildId < 1) return "";
  const auto& scores = MatchController::Instance().PlayersGuildTotalScores;
  const auto score = scores.find(account.AccountId);
  return account.PlayerGuildAlias + (score == scores.end() ? "" : "  " + WithSymbol("guild", score->second));
}

}  // namespace Zal
