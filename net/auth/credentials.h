// The identities with which an account can be reached, and the game-server commands that link and list them.
// Whoever knows an identity can log in with it: none of this belongs in a log.
#pragma once
#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"
#include "net/runtime/forward.h"

namespace OrvexNet {

class IDisabledServices;

// --- What each kind of account proves itself with. Optional members are sent when they aren't empty.

struct VisitorIdentity {
  void Describe(Engine::Fields& fields);
  bool IsComplete() const { return !Name.empty() && !SecretKey.empty(); }
  // At most 30 characters.
  std::string Name;
  // Encoded, see visitor.h.
  std::string SecretKey;
};
// Either the masked token with its owner, or the id for which the web services exchanged it.
struct FacebookIdentity {
  void Describe(Engine::Fields& fields);
  bool IsComplete() const { return true; }
  std::string ProviderId, AccessToken, Uuid;
};
struct LimitedFacebookIdentity {
  void Describe(Engine::Fields& fields);
  bool IsComplete() const { return true; }
  std::string ProviderId, AuthenticationToken, Uuid;
};
struct GoogleIdentity {
  void Describe(Engine::Fields& fields);
  bool IsComplete() const { return !ProviderId.empty() && !AccessToken.empty(); }
  std::string ProviderId, AccessToken;
};
// A first sign-in has a token and a code, later ones the refresh token.
struct AppleIdentity {
  void Describe(Engine::Fields& fields);
  bool IsComplete() const {
    return !UserId.empty() &&
           (!RefreshToken.empty() || (!IdentityToken.empty() && !AuthorizationCode.empty()));
  }
  std::string IdentityToken, AuthorizationCode, UserId, RefreshToken;
};
struct GameCenterIdentity {
  void Describe(Engine::Fields& fields);
  bool IsComplete() const { return true; }
  std::string PublicKeyUrl, Signature, Salt, GameCenterPlayerId, BundleIdentifier;
  int64_t Timestamp = 0;
};

// --- Linking a further identity to the account that is logged in

enum class CredentialResult : int32_t {
  Success,
  AlreadyAdded,     // the account has an identity of this kind
  AlreadyUsed,      // the identity belongs to another account
  ThirdPartyFailed  // the platform didn't confirm it
};
inline constexpr std::array<Engine::EnumerationName, 4> CREDENTIAL_RESULTS = {
    {{0, "S"}, {1, "C"}, {2, "U"}, {3, "T"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(CredentialResult) { return CREDENTIAL_RESULTS; }

class AddCredentialBaseResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;

  CredentialResult Result = CredentialResult::Success;
  // The account that has the identity; 0 when none has.
  std::optional<int64_t> OtherAccountId;
  // For Apple's next sign-in.
  std::string RefreshToken;
};

template <class Identity>
class AddCredentialResponse : public AddCredentialBaseResponse {};

template <class Identity>
class AddCredentialRequest : public SfcRequestFor<AddCredentialResponse<Identity>> {
 public:
  void Describe(Engine::Fields& fields) override {
    Credential.Describe(fields);
    SfcRequest::Describe(fields);
  }
  bool IsValid() override { return Credential.IsComplete() && SfcRequest::IsValid(); }

  Identity Credential;
};

// --- What an account has

struct Credential {
  std::string Id;
};
struct CredentialFacebook : Credential {
  void Describe(Engine::Fields& fields);
  std::string FirstName, LastName, Email;
};
struct CredentialApple : Credential {
  void Describe(Engine::Fields& fields);
  std::string RefreshToken;
};
struct CredentialGameCenter : Credential {
  void Describe(Engine::Fields& fields);
};
struct CredentialGoogle : Credential {
  void Describe(Engine::Fields& fields);
};

class GetCredentialsResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;

  std::optional<CredentialFacebook> Facebook;
  std::optional<CredentialApple> Apple;
  std::optional<CredentialGameCenter> GameCenter;
  std::optional<CredentialGoogle> Google;
  std::optional<VisitorIdentity> Visitor;
};
class GetCredentialsRequest : public SfcRequestFor<GetCredentialsResponse> {};

// The name under which the web services tell the same.
class GetCredentialsUuidResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Uuid;
};
class GetCredentialsUuidRequest : public SfcRequestFor<GetCredentialsUuidResponse> {};

// Which of some identities other accounts have.
struct CredentialInfo {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  Engine::Ptr<GameServerMap> CredentialInfoKeyToValue;
};
class CredentialInfoAccountsResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<OrvexNet::CredentialInfo> CredentialInfo;
};
class CredentialInfoAccountsRequest : public SfcRequestFor<CredentialInfoAccountsResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
  std::vector<std::string> CredentialInfoKeys;
};

class DisableAllCredentialsResponse : public SfcResponse {};
// Takes all identities from the account that is logged in.
class DisableAllCredentialsRequest : public SfcRequestFor<DisableAllCredentialsResponse> {};

// Whether the tokens of social networks stay away from the game server: the web services exchange them first,
// and tell what accounts have.
class CredentialSecurity {
 public:
  explicit CredentialSecurity(Engine::Ptr<IDisabledServices> disabled) : _disabled(std::move(disabled)) {}
  bool Enabled() const;

 private:
  const Engine::Ptr<IDisabledServices> _disabled;
};

}  // namespace OrvexNet
