/*
 * Finds the service that fits a web call's method and address, runs it for the player and wraps
 * its answer. Run takes parameters out of the address; for services with classes, Read then fills
 * the body from them and from the JSON, and Write turns the answer back. Services are kept in the
 * order in which they were added, and the first that fits answers.
 */
#include "backend/framework/service_table.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/failed_answer.h"
#include "backend/framework/refused.h"
#include "base/support/url_utility.h"
#include "base/values/text.h"
#include "engine/core/log.h"
#include "net/webservices/web_service_json.h"

namespace Backend {

using Orvex::JsonValue;

namespace {

bool IsParameter(const std::string& piece) { return piece.starts_with('{'); }

// Parameters of an address are texts, which lists share with commas.
class ParameterJson : public OrvexNet::WebServiceJson {
 public:
  void Read(const JsonValue& json, Engine::Value field) const override {
    const auto* const text = json.As<std::string>();
    // Only a text meant for a list is split: "3,5" becomes "3" and "5". An empty text makes an
    // empty list.
    if (!text || field.Type.Kind != Engine::ValueKind::List) return WebServiceJson::Read(json, field);
    JsonValue::Array items;
    if (!text->empty()) {
      for (const std::string& item : Orvex::Split(*text, ',')) items.emplace_back(item);
    }
    WebServiceJson::Read(items, field);
  }
};

}  // namespace

void ServiceTable::Add(const std::string& method, const std::string& command,
                       std::function<JsonValue(Account&, const Call&)> run) {
  // The new address is looked up like a call, so "guild/top" is refused after "guild/{id}". The
  // other way round both are kept, and "guild/top" is found first.
  if (Has({method, command})) throw Engine::InvalidOperation(command + " is answered twice.");
  _services.push_back({method, Orvex::Split(command, '/'), std::move(run)});
}

void ServiceTable::AddPlain(const std::string& method, const std::string& command,
                            std::function<JsonValue(Account&, const Call&)> run) {
  Add(method, command, std::move(run));
  // Add has either thrown or put the new one last.
  _services.back().HasEnvelope = false;
}

size_t ServiceTable::IndexOf(const Call& call) const {
  const std::vector<std::string> pieces = Orvex::Split(call.Command, '/');
  const auto fits = [](const std::string& expected, const std::string& piece) {
    return expected == piece || IsParameter(expected);
  };
  const auto place = std::ranges::find_if(_services, [&](const Service& service) {
    // The number of pieces must be the same too: "guild/5/members" doesn't fit "guild/{id}".
    return service.Method == call.Method && std::ranges::equal(service.Command, pieces, fits);
  });
  return size_t(place - _services.begin());
}

const ServiceTable::Service* ServiceTable::Find(const Call& call) const {
  const size_t index = IndexOf(call);
  return index == _services.size() ? nullptr : &_services[index];
}

JsonValue ServiceTable::Run(Account& player, Call call) const {
  const Service* const service = Find(call);
  if (!service) throw Engine::InvalidOperation("There is no service " + call.Command + ".");
  const std::vector<std::string> pieces = Orvex::Split(call.Command, '/');
  for (size_t i = 0; i < pieces.size(); i++) {
    const std::string& name = service->Command[i];
    // "guild/5" for "guild/{id}" sets "id" to "5", in place of a parameter of that name in the
    // call. Decoding comes after splitting, so an encoded slash stays within its piece.
    if (IsParameter(name))
      call.Parameters[name.substr(1, name.size() - 2)] = Orvex::UrlUtility::Decode(pieces[i]);
  }
  // Without an envelope there is no place for a refusal's code, so Refused goes on to the caller.
  if (!service->HasEnvelope) {
    JsonValue answer;
    player.Act([&] { answer = service->Run(player, call); });
    return answer;
  }
  // A pause of 5000 at time 100000 gives 105000; no pause gives 0.
  const int64_t nextCall = service->Pause > 0 ? player.World.Clock.Time() + service->Pause : 0;
  JsonValue::Object envelope{{"uri", "/" + call.Command}, {"nextCallTimeMillis", nextCall}};
  try {
    // The right side is evaluated first, so a refused call has "error" but no "data". Other errors
    // aren't caught here.
    player.Act([&] { envelope["data"] = service->Run(player, call); });
  } catch (const Refused& refusal) {
    Engine::LogInfo("Backend", InLog(call.Method + " " + call.Command) + " of " + std::to_string(player.Id) +
                                   " is " + refusal.what());
    envelope["error"] = JsonValue::Array{refusal.Code};
  }
  return envelope;
}

void ServiceTable::Read(const Call& call, Engine::Object& body) {
  JsonValue::Object parameters;
  for (const auto& [name, value] : call.Parameters) parameters[name] = value;
  // Parameters come first and the body after them, so the body has the last word on a field that
  // both name.
  ParameterJson().ReadObject(parameters, body);
  if (!call.Body.IsNull()) OrvexNet::WebServiceJson().ReadObject(call.Body, body);
}

JsonValue ServiceTable::Write(Engine::Object& answer) { return OrvexNet::WebServiceJson().WriteBody(answer); }

// Builds a new table at each call. Where addresses overlap, the order in which the areas add
// theirs decides.
ServiceTable AllServices() {
  ServiceTable services;
  Area::AddAll(services);
  return services;
}

}  // namespace Backend
