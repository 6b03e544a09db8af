// The dialect of the backend's own web services.
//
// - GET puts the fields of the body into the address, "friends?count=1&name=x+y". One that the command names
//   in braces goes there instead. Every other method sends the body as a JSON object. Fields without a value
//   aren't sent.
// - The address is ROOT + ROUTE + "/command/" + COMMAND; on the status route it is
//   ROOT + "command/" + ROUTE + "/" + COMMAND.
// - "Authorization: token HASH-TIME-TOKEN" proves who asks, with the time in milliseconds since 1970 and the
//   session's token; see MakeHash. On the status route it is "token TOKEN". "Caller-Identity" is the account.
// - The answer is a JSON envelope, see payload.h.
#pragma once
#include "base/json/json_value.h"
#include "net/runtime/forward.h"
#include "net/webservices/http_connection.h"

namespace OrvexNet {

class IHttpProtocol;
class SfcToken;
struct RawHttpRequest;
struct RawHttpResponse;

// The section of the configuration document.
struct WebServicesConfiguration {
  static constexpr const char* SECTION = "WebServices";
  void Describe(Engine::Fields& fields);

  // Whether the game keeps the player's own name on the device, to have it at its next start.
  bool GamerIdCache = true;
  // The word that client and server share, which enters the hash of each request.
  std::string RequestSigningWord;
};

// Who speaks.
struct WebServiceCaller {
  Engine::Ptr<AccountInformation> Account;
  Engine::Ptr<SfcToken> Token;
  Engine::Ptr<NetworkTime> Time;
  std::string SigningWord;
};

class OutsideServicesProtocolHandler : public IHttpConnection {
 public:
  using Parameters = std::map<std::string, std::string>;

  // The address of all services ends with "/".
  OutsideServicesProtocolHandler(std::string rootUrl, Engine::Ptr<IHttpProtocol> protocol,
                                 WebServiceCaller caller)
      : RootUrl(std::move(rootUrl)), Caller(std::move(caller)), _protocol(std::move(protocol)) {}

  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

  // The MD5 digest, in lower case, of: the values of the body, those of an object in the order of its names;
  // the command; the values of the parameters in the order of their names; the method; the signing word; and
  // the time.
  static std::string MakeHash(HttpMethod method, const std::string& command, const Parameters& parameters,
                              const Orvex::JsonValue& body, const std::string& signingWord, int64_t time);

 protected:
  // What the headers are made of.
  struct Message {
    HttpMethod Method;
    std::string Command;
    OutsideServicesProtocolHandler::Parameters Parameters;
    Orvex::JsonValue Body;  // null for GET
  };
  virtual std::string MakeUrl(const std::string& route, const std::string& command) const;
  virtual HttpHeaderMap MakeHeaders(const Message& message) const;

  const std::string RootUrl;
  const WebServiceCaller Caller;

 private:
  RawHttpRequest MakeRequest(const RequestInstruction& instruction) const;
  static ResponseInstruction MakeResponse(const RawHttpResponse& answer, const ResponseType& type);

  const Engine::Ptr<IHttpProtocol> _protocol;
};

class StatusProtocolHandler : public OutsideServicesProtocolHandler {
 public:
  using OutsideServicesProtocolHandler::OutsideServicesProtocolHandler;

 protected:
  std::string MakeUrl(const std::string& route, const std::string& command) const override;
  HttpHeaderMap MakeHeaders(const Message& message) const override;
};

}  // namespace OrvexNet
