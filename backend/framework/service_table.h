// The web services that the backend answers. To answer one more, add it to its area's file in
// backend/services; the client's own classes tell its address and its fields:
//
//   services.Add<AccountCredentialsRequest>(
//       [](Account& player, const AccountCredentialsBody& body, AccountCredentialsResponse& answer) { ... });
//
// State and refusals are as in commands (backend/framework/command_table.h), but a call that comes again counts again.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "backend/framework/account.h"
#include "base/json/json_value.h"
#include "net/webservices/web_service_request.h"

namespace Backend {

class ServiceTable {
 public:
  using Parameters = std::map<std::string, std::string>;
  // What a client asks for. The body is null when there is none.
  struct Call {
    std::string Method;   // "GET"
    std::string Command;  // "guild/5"
    Backend::ServiceTable::Parameters Parameters = {};
    Orvex::JsonValue Body = {};
  };

  template <class Request, class Run>
  void Add(Run run) {
    const Request declaration;
    using Body = typename decltype(declaration.Body)::Type;
    using Response = typename decltype(declaration.Response())::Type;
    Add(std::string(NameOf(declaration.Method())), std::string(declaration.Command()),
        [run](Account& player, const Call& call) {
          Body body;
          Read(call, body);
          Response answer;
          run(player, std::as_const(body), answer);
          return Write(answer);
        });
  }
  // For one that was added before: clients wait so long after each call, in milliseconds.
  template <class Request>
  void SetPause(int64_t pause) {
    const Request declaration;
    _services.at(IndexOf({std::string(NameOf(declaration.Method())), std::string(declaration.Command())}))
        .Pause = pause;
  }

  // With JSON as it travels, for a call whose classes the backend can't use.
  void Add(const std::string& method, const std::string& command,
           std::function<Orvex::JsonValue(Account&, const Call&)> run);

  // A service of the environment, whose answers have no envelope. The command begins with its route, as in
  // "geo-playable/locations/byIds".
  void AddPlain(const std::string& method, const std::string& command,
                std::function<Orvex::JsonValue(Account&, const Call&)> run);

  bool Has(const Call& call) const { return Find(call); }
  // What answers the player: an envelope, mostly.
  Orvex::JsonValue Run(Account& player, Call call) const;

 private:
  struct Service {
    std::string Method;
    std::vector<std::string> Command;  // the pieces of "guild/{id}"
    std::function<Orvex::JsonValue(Account&, const Call&)> Run;
    bool HasEnvelope = true;
    int64_t Pause = 0;
  };

  static void Read(const Call& call, Engine::Object& body);
  static Orvex::JsonValue Write(Engine::Object& answer);
  // The number of services for one that isn't answered.
  size_t IndexOf(const Call& call) const;
  const Service* Find(const Call& call) const;

  std::vector<Service> _services;
};

// Those of all areas (backend/framework/area.h).
ServiceTable AllServices();

}  // namespace Backend
