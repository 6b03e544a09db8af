/*
 * Deletes a player in a callback given to WhenSaved, which ends his session, tells the deeds and
 * then removes his identities and states.
 */
#include "backend/player/deletion.h"

#include "backend/framework/session.h"
#include "backend/player/beginning.h"
#include "backend/player/identities.h"

namespace Backend {

void DeleteAccount(Session& session) {
  session.World->States.WhenSaved([ending = Engine::Ptr<Session>(session.shared_from_this())] {
    // Taken before End, so the account stays at hand afterwards.
    const Engine::Ptr<Account> player = ending->Player;
    if (!player) return;
    ending->End();
    player->Act([&] {
      player->Did(AccountDeleted());
      player->Did(ProfileReset());
      RemoveIdentities(*player);
      player->World.States.RemoveAll(std::to_string(player->Id));
    });
  });
}

}  // namespace Backend
