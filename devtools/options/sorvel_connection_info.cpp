/*
 * Signs in to a backend and keeps what later requests need to prove who sends them. The name and
 * password, given directly or read from an access file, are exchanged for a token at the "is"
 * service. From then on Proof supplies the token and name as headers, also when RefreshToken asks
 * for a new token.
 */
#include "devtools/options/sorvel_connection_info.h"

#include "base/support/base64.h"
#include "engine/files/file.h"

namespace Orvex {

// The reference points into the given JSON, which has to outlive it.
const JsonValue& MemberOf(const JsonValue& json, const char* name) {
  if (const JsonValue* const member = json.Find(name)) return *member;
  throw Engine::FormatError(std::string("\"") + name + "\" is missing.");
}

SorvelConnectionInfo SorvelConnectionInfo::SignIn(AdministrationHosts hosts, const std::string& username,
                                                  const std::string& password) {
  const std::string proof = username + ":" + password;
  const auto bytes = std::span(reinterpret_cast<const uint8_t*>(proof.data()), proof.size());
  const JsonValue answer = RestHelper::MakeRest(hosts, UrlHelper::GetUrl(hosts, "is", "token"), "GET",
                                                nullptr, {{"Authorization", "Basic " + ToBase64(bytes)}});
  return {std::move(hosts), username, MemberOf(answer, "token").ToText()};
}

SorvelConnectionInfo SorvelConnectionInfo::SignIn(const std::string& accessFile) {
  AdministrationHosts hosts;
  std::string username, password;
  // Covers only the file, so a malformed answer to signing in isn't blamed on it.
  try {
    const JsonValue access = JsonValue::Parse(Engine::ReadFile(accessFile));
    const auto text = [&access](const char* name) { return MemberOf(access, name).ToText(); };
    // The order has to be that of the fields in AdministrationHosts.
    hosts = {text("Prefix"), text("Environment"), text("Server"), text("Domain"), text("AuthorityFile")};
    username = text("Username");
    password = text("Password");
  } catch (const Engine::FormatError& error) {
    throw Engine::FormatError(accessFile + " can't be read: " + error.what());
  }
  return SignIn(std::move(hosts), username, password);
}

std::optional<std::string> SorvelConnectionInfo::RefreshToken() const {
  const JsonValue answer =
      RestHelper::MakeRest(Hosts, UrlHelper::GetUrl(Hosts, "is", "refreshToken"), "GET", nullptr, Proof());
  const JsonValue* const token = MemberOf(answer, "data").Find("token");
  // A token that is absent or null gives none, but a missing "data" throws.
  return token && !token->IsNull() ? std::optional(token->ToText()) : std::nullopt;
}

}  // namespace Orvex
