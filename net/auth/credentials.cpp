#include "net/auth/credentials.h"

#include "engine/fields/fields.h"
#include "net/auth/login_requests.h"
#include "net/protocol/sfc_limiter.h"

namespace OrvexNet {

using Engine::Fields;
using Engine::Optional;

// --- Identities

void VisitorIdentity::Describe(Fields& fields) {
  fields("vn", Name);
  fields("vs", SecretKey);
}

void FacebookIdentity::Describe(Fields& fields) {
  fields("fi", ProviderId, Optional{});
  fields("fa", AccessToken, Optional{});
  fields("fu", Uuid, Optional{});
}

void LimitedFacebookIdentity::Describe(Fields& fields) {
  fields("fi", ProviderId, Optional{});
  fields("fla", AuthenticationToken, Optional{});
  fields("fu", Uuid, Optional{});
}

void GoogleIdentity::Describe(Fields& fields) {
  fields("gi", ProviderId);
  fields("ga", AccessToken);
}

void AppleIdentity::Describe(Fields& fields) {
  fields("st", IdentityToken, Optional{});
  fields("sa", AuthorizationCode, Optional{});
  fields("su", UserId);
  fields("sr", RefreshToken, Optional{});
}

void GameCenterIdentity::Describe(Fields& fields) {
  fields("cu", PublicKeyUrl);
  fields("ct", Timestamp);
  fields("cs", Signature);
  fields("cl", Salt);
  fields("cp", GameCenterPlayerId);
  fields("cb", BundleIdentifier);
}

// --- Linking

void AddCredentialBaseResponse::Describe(Fields& fields) {
  fields("r", Result);
  fields("oa", OtherAccountId, Optional{});
  fields("sr", RefreshToken, Optional{});
  SfcResponse::Describe(fields);
}

// --- Asking

void CredentialFacebook::Describe(Fields& fields) {
  fields("fi", Id);
  fields("ff", FirstName, Optional{});
  fields("fl", LastName, Optional{});
  fields("fm", Email, Optional{});
}

void CredentialApple::Describe(Fields& fields) {
  fields("su", Id);
  fields("sr", RefreshToken);
}

void CredentialGameCenter::Describe(Fields& fields) { fields("cp", Id); }
void CredentialGoogle::Describe(Fields& fields) { fields("gi", Id); }

void GetCredentialsResponse::Describe(Fields& fields) {
  fields("cf", Facebook, Optional{});
  fields("cs", Apple, Optional{});
  fields("cc", GameCenter, Optional{});
  fields("cg", Google, Optional{});
  fields("cv", Visitor, Optional{});
  SfcResponse::Describe(fields);
}

void GetCredentialsUuidResponse::Describe(Fields& fields) {
  fields("u", Uuid);
  SfcResponse::Describe(fields);
}

void CredentialInfo::Describe(Fields& fields) {
  fields("a", AccountId);
  fields("i", CredentialInfoKeyToValue);
}

void CredentialInfoAccountsResponse::Describe(Fields& fields) {
  fields("c", CredentialInfo);
  SfcResponse::Describe(fields);
}

void CredentialInfoAccountsRequest::Describe(Fields& fields) {
  fields("a", AccountIds);
  fields("k", CredentialInfoKeys);
  SfcRequestFor::Describe(fields);
}

bool CredentialSecurity::Enabled() const { return _disabled->IsDisabled("FORCEFBUNSAFELOGIN"); }

namespace {

const SfcCommand<LoginRequest<VisitorIdentity>> LOGIN_VISITOR("c.lv");
const SfcCommand<LoginRequest<FacebookIdentity>> LOGIN_FACEBOOK("c.lf");
const SfcCommand<LoginRequest<LimitedFacebookIdentity>> LOGIN_LIMITED_FACEBOOK("c.llf");
const SfcCommand<LoginRequest<GoogleIdentity>> LOGIN_GOOGLE("c.lg");
const SfcCommand<LoginRequest<AppleIdentity>> LOGIN_APPLE("c.ls");
const SfcCommand<LoginRequest<GameCenterIdentity>> LOGIN_GAME_CENTER("c.lc");
const SfcCommand<AddCredentialRequest<VisitorIdentity>> ADD_VISITOR("c.ev");
const SfcCommand<AddCredentialRequest<FacebookIdentity>> ADD_FACEBOOK("c.ef");
const SfcCommand<AddCredentialRequest<LimitedFacebookIdentity>> ADD_LIMITED_FACEBOOK("c.elf");
const SfcCommand<AddCredentialRequest<GoogleIdentity>> ADD_GOOGLE("c.eg");
const SfcCommand<AddCredentialRequest<AppleIdentity>> ADD_APPLE("c.es");
const SfcCommand<AddCredentialRequest<GameCenterIdentity>> ADD_GAME_CENTER("c.ec");
const SfcCommand<GetCredentialsRequest> GET_CREDENTIALS("c.ea");
const SfcCommand<GetCredentialsUuidRequest> GET_CREDENTIALS_UUID("c.eau");
const SfcCommand<CredentialInfoAccountsRequest> CREDENTIAL_INFO("c.ei");
const SfcCommand<DisableAllCredentialsRequest> DISABLE_ALL("c.ez");

}  // namespace

}  // namespace OrvexNet
