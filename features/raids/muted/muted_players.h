// Players whose invitations to raids mustn't disturb the player any more. They outlive the game, and the server knows them, too.
#pragma once
#include "core/prefs/account_list.h"
#include "core/singleton/singleton.h"

namespace Zal {

class MutedPlayers : public Singleton<MutedPlayers> {
 public:
  bool IsPlayerMuted(int64_t account) const { return _accounts.Contains(account); }
  // EventDelegate::LobbyMutePlayerChangedEvent
  void TogglePlayerMute(int64_t account);
  // Once the player's status is there: what only the device or only the server has, both have then.
  void Synchronize();

 private:
  bool _isLoaded = false;
  AccountList<int64_t> _accounts{"raid_mute_player_key_"};
};

}  // namespace Zal
