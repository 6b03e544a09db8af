// The envelope around every answer of the backend's own web services.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "net/webservices/http_request.h"

namespace Orvex {
class JsonValue;
}

namespace OrvexNet {

class Payload : public Engine::Object {
 public:
  // Throws FormatError when the answer has another shape than its type.
  static Engine::Ptr<Payload> Read(const Orvex::JsonValue& answer, const ResponseType& type);
  // Without an address it is an answer that didn't come from the server.
  static Engine::Ptr<Payload> FromCache(Engine::Ptr<Engine::Object> data);
  bool IsCached() const { return Uri.empty() && Data; }

  void Describe(Engine::Fields& fields) override;

  // Of the class that the request expects, or none.
  Engine::Ptr<Engine::Object> Data;
  // Once there is a list, even an empty one, the request has failed.
  std::optional<std::vector<std::string>> Error;
  std::string Uri;
  // The earliest time of the command's next call, in milliseconds since 1970; 0 is no limit.
  int64_t NextCallTimeMillis = 0;
  // For people who read what was sent.
  std::string Application, CallUuid, Host, Links, SorvelServer, Time;
};

}  // namespace OrvexNet
