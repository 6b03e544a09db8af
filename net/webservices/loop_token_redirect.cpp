#include "net/webservices/loop_token_redirect.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

void LoopTokenRedirectBody::Describe(Engine::Fields& fields) { fields("loopToken", LoopToken); }

void LoopTokenRedirectResponse::Describe(Engine::Fields& fields) {
  fields("token", Token);
  fields("gameserverFqdn", GameServerFqdn);
}

}  // namespace OrvexNet
