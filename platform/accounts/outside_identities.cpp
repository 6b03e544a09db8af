#include "platform/accounts/outside_identities.h"

#include "net/auth/credentials.h"
#include "net/auth/token_mask.h"
#include "platform/accounts/social_cookie.h"
#include "platform/accounts/third_party_error.h"

namespace Zal {

using Engine::Task;
using OrvexNet::TokenMask;

namespace {

using Reason = ThirdPartyAuthenticationErrorReason;

// Tokens are masked, as the server expects them.
template <class Identity>
Task<Identity> IdentityOf(OutsideAccount user);

template <>
Task<OrvexNet::GoogleIdentity> IdentityOf(OutsideAccount user) {
  co_return OrvexNet::GoogleIdentity{user.Id, TokenMask::ToMask(user.Secret)};
}
template <>
Task<OrvexNet::GameCenterIdentity> IdentityOf(OutsideAccount user) {
  OrvexNet::GameCenterIdentity identity;
  identity.GameCenterPlayerId = user.Id;
  identity.Signature = TokenMask::ToMask(user.Secret);
  co_return identity;
}
template <>
Task<OrvexNet::AppleIdentity> IdentityOf(OutsideAccount user) {
  OrvexNet::AppleIdentity identity;
  identity.UserId = user.Id;
  identity.RefreshToken = TokenMask::ToMask(user.Secret);
  co_return identity;
}
template <>
Task<OrvexNet::FacebookIdentity> IdentityOf(OutsideAccount user) {
  OrvexNet::FacebookIdentity identity;
  identity.Uuid = co_await ExchangeForCookie(user.Id, user.Secret);
  if (!identity.Uuid.empty()) co_return identity;
  identity.ProviderId = user.Id;
  identity.AccessToken = TokenMask::ToMask(user.Secret);
  co_return identity;
}

}  // namespace

template <class Identity>
Task<Identity> Prove(std::optional<OutsideAccount> user, std::string_view service) {
  if (!user)
    throw ThirdPartyAuthenticationException(
        service, ThirdPartyAuthenticationError(Reason::NotInitialized, "Nobody is signed in."));
  try {
    co_return co_await IdentityOf<Identity>(std::move(*user));
  } catch (const Engine::Cancelled&) {
    throw;
  } catch (const Engine::Error&) {
    throw ThirdPartyAuthenticationException::Caught(service, Reason::Token);
  }
}

template Task<OrvexNet::GoogleIdentity> Prove(std::optional<OutsideAccount>, std::string_view);
template Task<OrvexNet::GameCenterIdentity> Prove(std::optional<OutsideAccount>, std::string_view);
template Task<OrvexNet::AppleIdentity> Prove(std::optional<OutsideAccount>, std::string_view);
template Task<OrvexNet::FacebookIdentity> Prove(std::optional<OutsideAccount>, std::string_view);

}  // namespace Zal
