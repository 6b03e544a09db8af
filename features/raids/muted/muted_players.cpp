#include "features/raids/muted/muted_players.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/raids/lobby_messages.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "events/lobby_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void MuteOnServer(const std::vector<int64_t>& accounts) {
  MutePlayer_Request request;
  request.AccountsToMute = accounts;
  Ask(std::move(request)).Forget();
}

}  // namespace

void MutedPlayers::Synchronize() {
  if (!std::exchange(_isLoaded, true)) _accounts.Load(RunningGame::Current().AccountId());
  const std::vector<int64_t>& known = PlayerSave::Instance().PlayerStatus->MutedPlayerList;
  std::vector<int64_t> missing;
  std::ranges::copy_if(_accounts.Items, std::back_inserter(missing),
                       [&known](int64_t account) { return !Engine::Contains(known, account); });
  std::ranges::copy_if(known, std::back_inserter(_accounts.Items),
                       [this](int64_t account) { return !IsPlayerMuted(account); });
  _accounts.Save();
  if (!missing.empty()) MuteOnServer(missing);
}

void MutedPlayers::TogglePlayerMute(int64_t account) {
  const bool isMuted = !IsPlayerMuted(account);
  if (isMuted) {
    _accounts.Items.push_back(account);
    MuteOnServer({account});
  } else {
    std::erase(_accounts.Items, account);
    UnmutePlayer_Request request;
    request.AccountToUnmute = account;
    Ask(std::move(request)).Forget();
  }
  _accounts.Save();
  EventDelegate::FireLobbyMutePlayerChanged(account, isMuted);
}

}  // namespace Zal
