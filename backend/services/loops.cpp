// Where lobbies and the like run: all on this one server.
#include "backend/framework/area.h"
#include "backend/framework/service_table.h"
#include "net/webservices/loop_token_redirect.h"

namespace Backend {

const Area LOOPS([](ServiceTable& services) {
  services.Add<OrvexNet::LoopTokenRedirect>(
      [](Account&, const OrvexNet::LoopTokenRedirectBody&, OrvexNet::LoopTokenRedirectResponse& answer) {
        answer.GameServerFqdn = "localhost";
      });
});

}  // namespace Backend
