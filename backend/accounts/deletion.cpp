#include "backend/accounts/deletion.h"

#include "backend/accounts/identities.h"
#include "backend/framework/beginning.h"
#include "backend/framework/session.h"

namespace Backend {

void DeleteAccount(Session& session) {
  session.World->States.WhenSaved([ending = Engine::Ptr<Session>(session.shared_from_this())] {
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
