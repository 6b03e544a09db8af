// The dialect of the environment's services: plain JSON, with no envelope around it.
//
// - The address is ENVIRONMENT/ROUTE/COMMAND?QUERY.
// - "Authorization: Token TOKEN" is the session's token; TokenAuthorizationHandler puts it there.
// - An answer says in "Content-Type" whether it is JSON, a text or bytes. A failure is
//   {"code": …, "message": …}, or a page for people.
#pragma once
#include "net/runtime/forward.h"
#include "net/webservices/http_connection.h"

namespace OrvexNet {

class IHttpProtocol;
class SfcToken;
struct RawHttpRequest;
struct RawHttpResponse;

// What services answer with that have no data to give.
struct HttpVoid : Engine::Object {};
// A text, or the bytes of a file.
struct HttpText : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string Text;
};
// An answer that is a bare list fills the field of this name.
struct HttpList {
  static constexpr const char* ITEMS = "items";
};

class VereziSerializer {
 public:
  static std::string Serialize(const HttpRequest& request);
  // Throws InvalidContent for an answer that doesn't say what it is, or is of a kind that can't be read.
  static Engine::Ptr<Engine::Object> Deserialize(const RawHttpResponse& answer, const ResponseType& type);
  class InvalidContent : public Engine::Error {
   public:
    using Error::Error;
  };
};

class VereziProtocolHandler : public IHttpConnection {
 public:
  // The environment's address may only be known once the status service has told it.
  VereziProtocolHandler(Engine::Ptr<NetworkInformation> network, Engine::Ptr<IHttpProtocol> protocol)
      : _network(std::move(network)), _protocol(std::move(protocol)) {}

  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  RawHttpRequest MakeRequest(const RequestInstruction& instruction) const;
  static ResponseInstruction MakeResponse(const RawHttpResponse& answer, const ResponseType& type);

  const Engine::Ptr<NetworkInformation> _network;
  const Engine::Ptr<IHttpProtocol> _protocol;
};

// Proves who asks, with the token of the moment.
class TokenAuthorizationHandler : public HttpConnectionDecorator {
 public:
  TokenAuthorizationHandler(Engine::Ptr<IHttpConnection> inner, Engine::Ptr<SfcToken> token)
      : HttpConnectionDecorator(std::move(inner)), _token(std::move(token)) {}
  Engine::Task<ResponseInstruction> SendAsync(RequestInstruction instruction,
                                              Engine::CancellationToken token) override;

 private:
  const Engine::Ptr<SfcToken> _token;
};

}  // namespace OrvexNet
