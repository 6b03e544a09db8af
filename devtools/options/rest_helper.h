// Requests to a backend's administration services: JSON there, JSON back. Each call waits for its answer; whatever goes
// wrong is thrown, and nothing is tried again. Any thread.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "base/json/json_value.h"
#include "engine/core/error.h"

namespace Orvex {

// No answer, or one that says no. The message never holds a password or a token.
class RestError : public Engine::Error {
 public:
  RestError(const std::string& message, int32_t status, std::string reason = "")
      : Error(message + (reason.empty() ? "" : ": " + reason)), Status(status), Reason(std::move(reason)) {}
  // As HTTP numbers them; 0 without an answer.
  const int32_t Status;
  // As the service tells it; empty when it doesn't.
  const std::string Reason;
};

// Where a backend has its administration services: a host for each, "PREFIX-SERVICE-ENVIRONMENT-SERVER.DOMAIN".
struct AdministrationHosts {
  std::string Prefix, Environment, Server;
  std::string Domain;  // perhaps with a port
  // The authorities that sign its certificates, in PEM; empty for those that the system trusts.
  std::string AuthorityFile;
};

struct UrlHelper {
  using Parameters = std::vector<std::pair<std::string, std::string>>;
  static std::string GetUrl(const AdministrationHosts& hosts, const std::string& service,
                            const std::string& command, const Parameters& parameters = {});
  static std::string GetUrl(const AdministrationHosts& hosts, const std::string& service,
                            const std::string& command, int64_t id);
  // Every byte but letters, digits and "-._~" as its number.
  static std::string Encode(std::string_view text);
};

struct RestHelper {
  using Headers = std::vector<std::pair<std::string, std::string>>;
  // Without content there is no body. Throws RestError, and FormatError for an answer that isn't JSON.
  static JsonValue MakeRest(const AdministrationHosts& hosts, const std::string& url,
                            const std::string& method, const JsonValue* content, const Headers& headers);
  // As the services want it: nothing in a text could be taken for markup or end a quotation.
  static std::string WriteJson(const JsonValue& value);
};

}  // namespace Orvex
