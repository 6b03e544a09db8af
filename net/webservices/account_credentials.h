// What accounts are signed in with, as the web services tell it to the login.
#pragma once
#include "base/values/dictionary.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct AccountCredentialsBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  // Given by the game server.
  std::string Uuid;
};

struct AccountCredential {
  void Describe(Engine::Fields& fields);
  std::string Id, FirstName, LastName, Email, RefreshToken;
};
struct AccountCredentialVisitor {
  void Describe(Engine::Fields& fields);
  std::string Name, SecretKey;
};
struct AccountCredentialsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::optional<AccountCredential> Social, GameCenter, GooglePlay, SignInApple;
  std::optional<AccountCredentialVisitor> Visitor;
};

// The credentials of one account.
class AccountCredentialsRequest : public WebServiceCall<AccountCredentialsBody, AccountCredentialsResponse> {
 public:
  AccountCredentialsRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "accountCredential") {}
};

struct AccountCredentialInfosBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
  std::vector<std::string> InfoKeys;
};

struct AccountCredentialInfosEntry {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  Orvex::Dictionary<std::string, std::string> CredentialInfoKeyToValue;
};
struct AccountCredentialInfosResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<AccountCredentialInfosEntry> CredentialInfo;
};

// Which of some credentials several accounts have.
class AccountCredentialInfosRequest
    : public WebServiceCall<AccountCredentialInfosBody, AccountCredentialInfosResponse> {
 public:
  AccountCredentialInfosRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "accountCredentialInfos") {}
};

}  // namespace OrvexNet
