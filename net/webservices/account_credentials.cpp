#include "net/webservices/account_credentials.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

void AccountCredentialsBody::Describe(Engine::Fields& fields) { fields("uuid", Uuid); }

void AccountCredential::Describe(Engine::Fields& fields) {
  fields("id", Id);
  fields("firstName", FirstName);
  fields("lastName", LastName);
  fields("email", Email);
  fields("refreshToken", RefreshToken);
}

void AccountCredentialVisitor::Describe(Engine::Fields& fields) {
  fields("name", Name);
  fields("secretKey", SecretKey);
}

void AccountCredentialsResponse::Describe(Engine::Fields& fields) {
  fields("social", Social);
  fields("gameCenter", GameCenter);
  fields("gPlay", GooglePlay);
  fields("signInApple", SignInApple);
  fields("visitor", Visitor);
}

void AccountCredentialInfosBody::Describe(Engine::Fields& fields) {
  fields("accountIds", AccountIds);
  fields("infoKeys", InfoKeys);
}

void AccountCredentialInfosEntry::Describe(Engine::Fields& fields) {
  fields("collectionWebResourceId", AccountId);
  fields("credentialInfoKeyToValue", CredentialInfoKeyToValue);
}

void AccountCredentialInfosResponse::Describe(Engine::Fields& fields) {
  fields("collectionData", CredentialInfo);
}

}  // namespace OrvexNet
