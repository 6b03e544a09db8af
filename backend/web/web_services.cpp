#include "backend/web/web_services.h"

#include "backend/accounts/social_claims.h"
#include "backend/framework/operators.h"
#include "backend/framework/service_table.h"
#include "backend/web/client_log.h"
#include "backend/web/collector.h"
#include "backend/web/content_bundles.h"
#include "backend/web/continents.h"
#include "backend/web/law.h"
#include "base/json/json_mapper.h"
#include "base/localisation/authored_texts.h"
#include "base/support/hash_helper.h"
#include "base/support/url_utility.h"
#include "base/values/numbers.h"
#include "engine/core/log.h"
#include "net/auth/token_mask.h"
#include "net/webservices/outside_services_protocol.h"

namespace Backend {

using Engine::Ptr;
using Orvex::JsonValue;

namespace {

// Why nobody can play, in the language that the request names as "lang=de-DE".
std::string MessageOfMaintenance(const Engine::Folder& package, const std::string& query) {
  const auto named = Orvex::UrlUtility::ParseQueryString(query);
  const std::vector<std::string>* const tags = named.Find("lang");
  const bool isGerman = tags && !tags->empty() && tags->front().starts_with("de");
  const JsonValue texts(Orvex::AuthoredTexts(package).Read(isGerman ? "German" : "English"));
  const JsonValue* const text = texts.Find("IDS_SERVERS_IN_MAINTENANCE");
  const auto* const message = text ? text->As<std::string>() : nullptr;
  return message ? *message : "";
}

// As the server was started, unless operators say otherwise.
void TakeOver(const ServiceNotice& notice, Settings& settings) {
  settings.IsOnline = notice.IsOnline.value_or(settings.IsOnline);
  if (notice.IsRetired) settings.State = *notice.IsRetired ? "RETIRED" : "LIVE";
  settings.DisabledServices = notice.DisabledServices.value_or(settings.DisabledServices);
}

JsonValue::Object PresentStatus(Settings settings, const ServiceNotice& notice, Ports ports,
                                const std::string& assetsVersion, const std::string& address,
                                const std::string& query) {
  TakeOver(notice, settings);
  const AgeLimits limits(settings.Package);
  const auto reason = [&] {
    return notice.Message.empty() ? MessageOfMaintenance(settings.Package, query) : notice.Message;
  };
  return {{"Status", settings.IsOnline},
          {"Message", settings.IsOnline ? "" : reason()},
          {"State", settings.State},
          {"TosUrl", "https://localhost/terms/" + (notice.Terms.empty() ? "1" : notice.Terms)},
          {"Continent", std::string(ContinentOf(settings.Country))},
          {"Country", settings.Country},
          {"CoppaCountries", limits.Coppa},
          {"GdprCountries", limits.Gdpr},
          {"AssetsVersion", assetsVersion},
          {"Fqdn", "localhost"},
          {"Hostname", "localhost"},
          {"ApiGatewayFqdn", address},
          {"Port", int64_t(ports.Game)},
          {"PresenceFqdn", "localhost"},
          {"PresencePort", int64_t(ports.Presence)},
          {"ChatFqdn", "localhost"},
          {"ChatPort", int64_t(ports.Chat)},
          {"MatchmakingFqdn", "localhost"},
          {"MatchmakingPort", int64_t(ports.Matchmaking)},
          {"DisableServices",
           JsonValue::Array(settings.DisabledServices.begin(), settings.DisabledServices.end())}};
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
bool IsProved(const WebRequest& request, const Address& address, const ServiceTable::Call& call,
              const std::string& token, const std::string& word) {
  const std::string given = HeaderOf(request, "Authorization");
  if (address.IsStatus) return given == "token " + token;
  const std::vector<std::string> parts = Orvex::Split(given, '-');
  const std::optional<int64_t> time = parts.size() > 2 ? Orvex::ParseInteger(parts[1]) : std::nullopt;
  if (!time) return false;
  const std::string hash = OrvexNet::OutsideServicesProtocolHandler::MakeHash(
      MethodOf(request), address.Command, call.Parameters, call.Body, word, *time);
  return given == Orvex::Format("token {0}-{1}-{2}", hash, *time, token);
}

Ptr<Session> FindSession(const World& world, const std::string& proof) {
  for (const auto& [account, _] : world.Players) {
    const Ptr<Session> session = world.FindSession(account);
    if (session && !session->Token().empty() && proof == "Token " + session->Token()) return session;
  }
  return nullptr;
}

void AddContent(ServiceTable::Call& call, const WebRequest& request) {
  if (!request.Body.empty()) call.Body = JsonValue::Parse(request.Body);
  for (const auto& [name, values] : Orvex::UrlUtility::ParseQueryString(request.Query))
    call.Parameters[name] = Orvex::Join(values, ",");
}

WebAnswer AnswerCommand(const WebRequest& request, const World& world, const ServiceTable& services,
                        const std::string& word) {
  const Address address(request.Path);
  ServiceTable::Call call{request.Method, address.Command};
  if (!services.Has(call)) return {404, "{}"};
  const std::optional<int64_t> account = Orvex::ParseInteger(HeaderOf(request, "Caller-Identity"));
  const Ptr<Session> session = account ? world.FindSession(*account) : nullptr;
  if (!session) return {401, "{}"};
  AddContent(call, request);
  if (!IsProved(request, address, call, session->Token(), word)) return {401, "{}"};
  return {200, services.Run(*session->Player, std::move(call)).ToJson()};
}

// Before the login, a client has this server check what a social network says of the player. The token goes no further.
constexpr std::string_view SOCIAL = "/outsideservices/command/socialNetworkData";
WebAnswer AnswerSocial(const WebRequest& request, World& world) {
  const JsonValue body = JsonValue::Parse(request.Body);
  const auto text = [&](const char* name) {
    const JsonValue* const value = body.Find(name);
    const std::string* const found = value ? value->As<std::string>() : nullptr;
    if (!found || found->empty()) throw Engine::FormatError(std::string("It lacks its ") + name + ".");
    return *found;
  };
  // As it would come to the game server itself.
  const Claim claim{"facebook", text("credentialId"), OrvexNet::TokenMask::ToMask(text("credentialToken"))};
  const std::string uuid = world.Live<SocialClaims>().Keep(claim);
  return {200, JsonValue(JsonValue::Object{{"data", JsonValue::Object{{"uuid", uuid}}}}).ToJson()};
}

// The environment's services: "/api/ROUTE/COMMAND", with "Token TOKEN" as the proof.
constexpr std::string_view ENVIRONMENT = "/api/";
WebAnswer AnswerEnvironment(const WebRequest& request, const World& world, const ServiceTable& services) {
  ServiceTable::Call call{request.Method, request.Path.substr(ENVIRONMENT.size())};
  if (!services.Has(call)) return {404, "{}"};
  const Ptr<Session> session = FindSession(world, HeaderOf(request, "Authorization"));
  if (!session) return {401, "{}"};
  AddContent(call, request);
  return {200, services.Run(*session->Player, std::move(call)).ToJson()};
}

// What clients download: the texts of the game, and its bundles.
constexpr std::string_view CONTENT = "/content/", TEXTS = "Localization/", BUNDLES = "bundles/";
WebAnswer AnswerContent(const Engine::Folder& package, const ContentBundles& bundles, std::string path) {
  path = path.substr(CONTENT.size());
  if (path.starts_with(BUNDLES)) {
    const std::string* const bundle = bundles.Find(path.substr(BUNDLES.size()));
    return bundle ? WebAnswer{200, *bundle} : WebAnswer{404, "{}"};
  }
  if (!path.starts_with(TEXTS)) return {404, "{}"};
  // The file's name ends with the language, as in Main_English.json.
  const size_t start = path.rfind('_') + 1;
  const Orvex::JsonValue::Object texts =
      Orvex::AuthoredTexts(package).Read(path.substr(start, path.rfind('.') - start));
  if (texts.empty()) return {404, "{}"};
  const std::string json = JsonValue(texts).ToJson();
  return {200, json,
          Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, json))};
}

// As the log may have it, whatever a client has sent.
std::string Readable(std::string path) {
  constexpr size_t LONGEST = 200;
  path.resize(std::min(path.size(), LONGEST));
  std::ranges::replace_if(path, [](char letter) { return letter <= ' ' || letter > '~'; }, '?');
  return path;
}

}  // namespace

WebServer::Handler MakeWebServices(const Settings& settings, Ports ports, Ptr<World> world) {
  return [settings, ports, world, services = AllServices(), bundles = ContentBundles(settings.Content),
          log = ClientLog(settings.Folder),
          collector = std::make_shared<Collector>(settings.Folder)](const WebRequest& request) -> WebAnswer {
    try {
      const std::string bundleAddress = world->ContentUrl + std::string(BUNDLES);
      if (request.Path == "/status/v3") {
        const std::string version = bundles.Version(bundleAddress);
        return {200, JsonValue(PresentStatus(settings, ServiceNotice::Of(*world), ports, version,
                                             HeaderOf(request, "Host"), request.Query))
                         .ToJson()};
      }
      if (request.Path == "/logs/submit") return log.Keep(request.Body), WebAnswer{200, "{}"};
      if (request.Path == Collector::PATH) {
        if (!settings.CollectorStatus) collector->Take(request.Body);
        return {settings.CollectorStatus.value_or(200), "{}"};
      }
      if (request.Path == Kestova::Analytics::ValidatorResults::PATH) {
        const auto found = Collector::Validate(HeaderOf(request, "Content-Type"), request.Body);
        return {200, Orvex::JsonMapper::From(found).ToJson()};
      }
      if (request.Path.starts_with(LEGAL_PAGES)) return AnswerLegalPage(settings.Package, request.Path);
      if (request.Path.starts_with(COMPLIANCE)) return AnswerCompliance(request, *world);
      if (request.Path == SOCIAL && request.Method == "POST") return AnswerSocial(request, *world);
      if (request.Path == "/player/opt_out") return AnswerOptOut(request, *world);
      if (request.Path.starts_with(CONTENT)) return AnswerContent(settings.Package, bundles, request.Path);
      if (request.Path.starts_with("/assets/")) return {200, bundles.Manifest(bundleAddress).ToJson()};
      if (request.Path.starts_with(ENVIRONMENT)) return AnswerEnvironment(request, *world, services);
      return AnswerCommand(request, *world, services, settings.RequestSigningWord);
    } catch (const Engine::Error& error) {
      Engine::LogWarning("Backend", Readable(request.Path) + " is refused: " + error.what());
      return {400, "{}"};
    }
  };
}

}  // namespace Backend
