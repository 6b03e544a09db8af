#include "ui/battle/parts/shown_players.h"

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "commands/creatures/creature.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

std::string PseudonymOf(const std::string& gamerId) { return gamerId.substr(0, gamerId.find('#')); }

std::string ShownNameOf(int64_t accountId) {
  const MatchController& match = MatchController::Instance();
  const bool isMe = accountId == match.MyAccountId;
  const auto account = match.GetMatchAccount(accountId);
  const bool isNamed = account && (isMe || match.Settings.GameMode != GameMode::Campaign);
  const std::string name = isNamed ? PseudonymOf(account->PlayerProfileName) : "";
  return name.empty() ? Localize(isMe ? "IDS_BATTLE_YOU" : "IDS_OPPONENT_NAME") : name;
}

bool ShowOwnPictureOf(const MatchAccount& account, PreviewImageLoader& picture) {
  if (!account.PlayerPictureUrl.empty()) return picture.LoadFromCdn(account.PlayerPictureUrl), true;
  return account.IsHuman() && account.PlayerGamerIcon >= 0 &&
         ShowPlayerBadge(picture, account.PlayerGamerIcon, account.AccountId);
}

bool ShowPictureOf(int64_t accountId, PreviewImageLoader& picture) {
  const MatchController& match = MatchController::Instance();
  const auto account = match.GetMatchAccount(accountId);
  if (account && ShowOwnPictureOf(*account, picture)) return true;
  const auto deck = match.GetPlayerDeck(accountId);
  const auto leader =
      deck.empty() ? nullptr : DataManager::Instance().GetCreatureData(deck.front()->CreatureDataId);
  if (leader) picture.LoadImageFromBundle(leader->GetCreatureSkinIcon(deck.front()->SkinId));
  return leader != nullptr;
}

void ShowHeadOf(const Unit& unit, PreviewImageLoader& picture) {
  if (const auto& species = unit.CreatureData())
    picture.LoadImageFromBundle(species->GetCreatureSkinIcon(unit.SkinId));
}

}  // namespace Zal
