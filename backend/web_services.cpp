#include "backend/web_services.h"

#include <unordered_map>

#include "base/json/json_value.h"
#include "base/support/url_utility.h"
#include "base/values/numbers.h"
#include "engine/core/log.h"
#include "net/webservices/outside_services_protocol.h"

namespace Backend {

using Engine::Ptr;
using Orvex::JsonValue;

namespace {

// A command of a route, from a player who has proved who he is.
struct WebCall {
  Session& Player;
  OrvexNet::OutsideServicesProtocolHandler::Parameters Parameters;
  JsonValue Body;
};

// The data of the answer, by method and command.
using Services = std::unordered_map<std::string, std::function<JsonValue(const WebCall&)>>;
const Services SERVICES = {
    // No command is limited, so that there is nothing to list.
    {"GET rateLimiterStateEntries",
     [](const WebCall&) {
       return JsonValue::Object{{"collectionData", JsonValue::Array()}};
     }},
    // Nobody is in the club yet.
    {"GET vip", [](const WebCall&) { return JsonValue::Parse(R"({"isVip": false})"); }},
};

JsonValue::Object Status(const Settings& settings, uint16_t gamePort) {
  return {{"Status", settings.IsOnline},
          {"Message", settings.IsOnline ? "" : "The servers are being looked after. Please come back later."},
          {"State", settings.State},
          {"TosUrl", "https://localhost/terms/1"},
          {"Country", "CA"},
          {"AssetsVersion", "1"},
          {"Fqdn", "localhost"},
          {"Port", int64_t(gamePort)},
          {"DisableServices", JsonValue::Array()}};
}

// "/ROUTE/command/COMMAND", or "/command/status/COMMAND".
struct Address {
  explicit Address(const std::string& path) {
    constexpr std::string_view STATUS = "/command/status/", COMMAND = "/command/";
    IsStatus = path.starts_with(STATUS);
    const size_t place = path.find(COMMAND);
    if (place != path.npos) Command = path.substr(IsStatus ? STATUS.size() : place + COMMAND.size());
  }
  std::string Command;
  bool IsStatus;
};

std::string HeaderOf(const WebRequest& request, const std::string& name) {
  const auto place = request.Headers.find(name);
  return place == request.Headers.end() ? "" : place->second;
}

OrvexNet::HttpMethod MethodOf(const WebRequest& request) {
  using enum OrvexNet::HttpMethod;
  for (const OrvexNet::HttpMethod method : {Get, Put, Post, Delete}) {
    if (NameOf(method) == request.Method) return method;
  }
  throw Engine::FormatError("There is no method " + request.Method + ".");
}

// The proof is "token HASH-TIME-TOKEN"; for the status route, "token TOKEN".
bool IsProved(const WebRequest& request, const Address& address, const WebCall& call,
              const std::string& word) {
  const std::string given = HeaderOf(request, "Authorization");
  if (address.IsStatus) return given == "token " + call.Player.Token();
  const std::vector<std::string> parts = Orvex::Split(given, '-');
  const std::optional<int64_t> time = parts.size() > 2 ? Orvex::ParseInteger(parts[1]) : std::nullopt;
  if (!time) return false;
  const std::string hash = OrvexNet::OutsideServicesProtocolHandler::MakeHash(
      MethodOf(request), address.Command, call.Parameters, call.Body, word, *time);
  return given == Orvex::Format("token {0}-{1}-{2}", hash, *time, call.Player.Token());
}

WebAnswer AnswerCommand(const WebRequest& request, World& world, const std::string& word) {
  const Address address(request.Path);
  const auto service = SERVICES.find(request.Method + " " + address.Command);
  if (service == SERVICES.end()) return {404, "{}"};
  const std::optional<int64_t> account = Orvex::ParseInteger(HeaderOf(request, "Caller-Identity"));
  const Ptr<Session> player = account ? world.FindSession(*account) : nullptr;
  if (!player) return {401, "{}"};

  WebCall call{*player, {}, request.Body.empty() ? JsonValue() : JsonValue::Parse(request.Body)};
  for (const auto& [name, values] : Orvex::UrlUtility::ParseQueryString(request.Query))
    call.Parameters[name] = Orvex::Join(values, ",");
  if (!IsProved(request, address, call, word)) return {401, "{}"};
  JsonValue data;
  player->Player->Act([&] { data = service->second(call); });
  const JsonValue::Object envelope{
      {"uri", request.Path}, {"data", std::move(data)}, {"nextCallTimeMillis", int64_t(0)}};
  return {200, JsonValue(envelope).ToJson()};
}

// The texts of the game, which clients download in their player's language.
constexpr std::string_view CONTENT = "/content/Localization/";
WebAnswer AnswerContent(const Engine::Folder& package, const std::string& path) {
  const std::string file = path.substr(std::string_view("/content/").size());
  const std::optional<std::string> content = package.ReadIfThere(file);
  return content ? WebAnswer{200, *content} : WebAnswer{404, "{}"};
}

}  // namespace

WebServer::Handler MakeWebServices(const Settings& settings, uint16_t gamePort, Ptr<World> world) {
  return [settings, gamePort, world](const WebRequest& request) -> WebAnswer {
    try {
      if (request.Path == "/status/v3") return {200, JsonValue(Status(settings, gamePort)).ToJson()};
      if (request.Path.starts_with(CONTENT)) return AnswerContent(settings.Package, request.Path);
      // There is no content besides what ships with the client.
      if (request.Path.starts_with("/assets/")) return {200, "[]"};
      return AnswerCommand(request, *world, settings.RequestSigningWord);
    } catch (const Engine::Error& error) {
      Engine::LogWarning("Backend", request.Path + " is refused: " + error.what());
      return {400, "{}"};
    }
  };
}

}  // namespace Backend
