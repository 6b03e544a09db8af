// What other services say of their users, as the game server wants it for a login.
#pragma once
#include <optional>
#include <string_view>

#include "engine/tasks/task.h"
#include "session/login/outside_accounts.h"

namespace Zal {

// For OrvexNet's identities of Google, Game Center, Apple and Facebook. Fails with ThirdPartyAuthenticationException, also when
// nobody is signed in. The service's name must last.
template <class Identity>
Engine::Task<Identity> Prove(std::optional<OutsideAccount> user, std::string_view service);

}  // namespace Zal
