#include "backend/administration/administration.h"

#include "backend/framework/account.h"
#include "backend/framework/failed_answer.h"
#include "backend/framework/operators.h"
#include "base/support/base64.h"
#include "base/support/guid.h"
#include "base/support/hash_helper.h"
#include "base/support/url_utility.h"
#include "base/values/numbers.h"
#include "base/values/units_of_time.h"
#include "data/framework/online_option_utils.h"
#include "data/framework/record.h"
#include "data/manager/option_data.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"

namespace Backend {

using Orvex::JsonValue;

namespace {

constexpr const char *PREFIX = "game", *ENVIRONMENT = "dev", *SERVER = "local", *DOMAIN_NAME = "localhost";
constexpr const char* USER = "developer";
constexpr const char *OPTIONS = "admintools", *ACCOUNTS = "ga", *IDENTITIES = "is";
constexpr std::string_view COMMAND = "/command/";
constexpr auto LIFE_OF_TOKEN = Orvex::TimeSpan::FromMilliseconds(Orvex::MS_PER_HOUR);
// The list of everybody's options shows the beginning of a longer content only.
constexpr int32_t LONGEST_IN_LIST = 1000;

// An answer other than 200.
struct Failure {
  int32_t Status;
  std::string Reason;
};

// Who asked has to know why, too.
WebAnswer Refuse(const WebRequest& request, const Failure& failure) {
  Engine::LogWarning("Backend",
                     InLog(request.Method + " " + request.Path) + " is refused: " + failure.Reason);
  return {failure.Status, JsonValue(JsonValue::Object{{"error", failure.Reason}}).ToJson()};
}

std::string HostOf(std::string_view service) {
  return Orvex::Format("{0}-{1}-{2}-{3}.{4}", PREFIX, service, ENVIRONMENT, SERVER, DOMAIN_NAME);
}

std::string HeaderOf(const WebRequest& request, const char* name) {
  const auto place = request.Headers.find(name);
  return place == request.Headers.end() ? "" : place->second;
}

std::string HostOf(const WebRequest& request) {
  const std::string host = HeaderOf(request, "Host");
  return Orvex::ToLower(host.substr(0, host.find(':')));
}

// Takes as long for a nearly right secret as for any other.
bool AreSame(const std::string& a, const std::string& b) {
  const auto digest = [](const std::string& text) {
    return Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, text);
  };
  return digest(a) == digest(b);
}

template <class T>
T MemberOf(const JsonValue& json, const char* name) {
  const JsonValue* const value = json.Find(name);
  const T* const found = value ? value->As<T>() : nullptr;
  if (!found) throw Failure{400, std::string("It lacks its ") + name + "."};
  return *found;
}

std::string Shorten(const std::string& content) {
  const int32_t length = Orvex::Utf16Length(content);
  if (length <= LONGEST_IN_LIST) return content;
  return Orvex::Format("{0}... ({1} more)", Orvex::Utf16Prefix(content, LONGEST_IN_LIST),
                       length - LONGEST_IN_LIST);
}

JsonValue::Object ToJson(const OnlineOption& option, std::string content) {
  return {{"collectionWebResourceId", option.Id},
          {"optionKey", option.Key},
          {"contentSignature", Zal::OnlineOptionUtils::GetChecksum(option.Content)},
          {"content", std::move(content)}};
}

// What a request does to the options, once it is known who may.
class Exchange {
 public:
  using Classes = std::map<std::string, const Zal::AuthoredType*>;
  Exchange(World& world, const Zal::DataFiles& files, Classes& classes, bool areOfAccounts)
      : _world(world),
        _files(files),
        _classes(classes),
        _options(*world.Data.Options),
        _areOfAccounts(areOfAccounts) {}

  JsonValue List(const std::string& query) const {
    const auto parameters = Orvex::UrlUtility::ParseQueryString(query);
    const auto parameter = [&](const char* name) -> std::optional<std::string> {
      const auto* const values = parameters.Find(name);
      return values && !values->empty() ? std::optional(values->front()) : std::nullopt;
    };
    const int64_t account =
        _areOfAccounts ? AccountOf(Orvex::ParseInteger(parameter("accountId").value_or("")).value_or(0))
                       : OnlineOption::EVERYBODY;
    const std::optional<std::string> key = parameter("optionKey");
    JsonValue::Array found;
    for (const auto& [_, option] : _options.All()) {
      if (option.Account != account || (key && option.Key != *key)) continue;
      found.emplace_back(ToJson(option, _areOfAccounts ? option.Content : Shorten(option.Content)));
    }
    return JsonValue::Object{{"collectionData", std::move(found)}};
  }

  const OnlineOption& Find(int64_t id) const {
    const auto place = _options.All().find(int32_t(id));
    const bool isThere = place != _options.All().end() && place->first == id &&
                         (place->second.Account != OnlineOption::EVERYBODY) == _areOfAccounts;
    if (!isThere) throw Failure{404, "There is no option " + std::to_string(id) + "."};
    return place->second;
  }

  void Create(const JsonValue& body) { Keep({}, body); }
  void Replace(int64_t id, const JsonValue& body) { Keep(Find(id), body); }
  void Delete(int64_t id) { _options.Delete(Find(id).Id); }

 private:
  void Keep(OnlineOption option, const JsonValue& body) {
    option.Key = MemberOf<std::string>(body, "optionKey");
    option.Content = MemberOf<std::string>(body, "content");
    if (_areOfAccounts) option.Account = AccountOf(MemberOf<int64_t>(body, "accountId"));
    const OnlineOption* const known = _options.Find(option.Account, option.Key);
    if (known && known->Id != option.Id) throw Failure{409, option.Key + " is there already."};
    const bool isData = Zal::OptionData::Check(option.Key, option.Content, [&](const std::string& guid) {
      return ClassOf(guid, option.Account, body);
    });
    if (isData)
      Zal::OptionData::CheckChunks(option.Key, [&](const std::string& key) {
        const OnlineOption* const other = key == option.Key ? &option : _options.Find(option.Account, key);
        return other ? &other->Content : nullptr;
      });
    CheckOperatorsOption(option);
    _options.Keep(std::move(option));
  }
  // Of a record that the account's game has, or that will be published with this one.
  const Zal::AuthoredType* ClassOf(const std::string& guid, int64_t account, const JsonValue& body) const {
    const JsonValue* const others = body.Find("publishedWith");
    const auto* const named = others ? others->As<JsonValue::Array>() : nullptr;
    const auto isThis = [&guid](const JsonValue& other) { return other.ToText() == guid; };
    if (named && std::ranges::any_of(*named, isThis)) return &Zal::AUTHORED_TYPE<Zal::Record>;
    if (const auto known = _classes.find(guid); known != _classes.end()) return known->second;
    if (_files.Has(guid)) return _classes[guid] = Zal::ClassIn(_files.Read(guid));
    for (const auto& [_, option] : _options.All()) {
      const bool isHis = option.Account == account || option.Account == OnlineOption::EVERYBODY;
      if (!isHis || !Engine::Contains(option.Content, "\"" + guid + "\"")) continue;
      const JsonValue table = JsonValue::Parse(option.Content);
      if (const JsonValue* const record = table.Find(guid)) return Zal::ClassIn(record->ToJson());
    }
    return nullptr;
  }

  int64_t AccountOf(int64_t id) const {
    if (!_world.FindAccount(id)) throw Failure{404, "There is no account " + std::to_string(id) + "."};
    return id;
  }

  World& _world;
  const Zal::DataFiles& _files;
  Classes& _classes;
  OnlineOptions& _options;
  const bool _areOfAccounts;
};

void RunBatch(Exchange& exchange, const JsonValue& body, bool areNew) {
  for (const JsonValue& one : MemberOf<JsonValue::Array>(body, "onlineOptionOverrides")) {
    if (areNew) {
      exchange.Create(one);
    } else {
      exchange.Replace(MemberOf<int64_t>(one, "id"), one);
    }
  }
}

}  // namespace

std::vector<std::string> Administration::Hosts() {
  return {HostOf(OPTIONS), HostOf(ACCOUNTS), HostOf(IDENTITIES)};
}

Administration::Administration(Engine::Folder folder, Engine::Ptr<World> world)
    : _folder(std::move(folder)), _world(std::move(world)) {
  try {
    const JsonValue access = JsonValue::Parse(_folder.ReadIfThere(ACCESS).value_or("{}"));
    if (const JsonValue* const password = access.Find("Password")) _password = password->ToText();
  } catch (const Engine::FormatError& error) {
    Engine::LogWarning("Backend", std::string("There is a new password for developers: ") + error.what());
  }
  if (_password.empty()) _password = Orvex::Guid::NewGuid().ToText();
}

// Files of a folder are their owner's alone.
void Administration::TellAccess(uint16_t port, const std::string& authorityFile) {
  const JsonValue::Object access{{"Prefix", PREFIX},
                                 {"Environment", ENVIRONMENT},
                                 {"Server", SERVER},
                                 {"Domain", Orvex::Format("{0}:{1}", DOMAIN_NAME, port)},
                                 {"AuthorityFile", authorityFile},
                                 {"Username", USER},
                                 {"Password", _password}};
  _folder.Write(ACCESS, JsonValue(access).ToJson());
}

bool Administration::IsFor(const WebRequest& request) {
  const std::vector<std::string> hosts = Hosts();
  return Engine::Contains(hosts, HostOf(request));
}

WebAnswer Administration::Answer(const WebRequest& request) {
  try {
    if (!request.Path.starts_with(COMMAND)) throw Failure{404, "There is no such service."};
    const std::string command = request.Path.substr(COMMAND.size()), host = HostOf(request);
    if (host == HostOf(IDENTITIES)) return AnswerWho(command, request);
    if (!IsSignedIn(request)) throw Failure{401, "Nobody has signed in."};
    JsonValue data;
    // Without any rules: they would go by the options that are being changed.
    _world->States.Change([&] { data = AnswerOptions(command, request, host == HostOf(ACCOUNTS)); });
    if (request.Method != "GET") Ban::SendAway(*_world);
    return {200, JsonValue(JsonValue::Object{{"uri", "/" + command}, {"data", std::move(data)}}).ToJson()};
  } catch (const Failure& failure) {
    return Refuse(request, failure);
  } catch (const Engine::Error& error) {
    return Refuse(request, {400, error.what()});
  }
}

WebAnswer Administration::AnswerWho(const std::string& command, const WebRequest& request) {
  if (request.Method != "GET") throw Failure{405, "Tokens are only asked for."};
  if (command == "refreshToken") {
    if (!IsSignedIn(request)) throw Failure{401, "Nobody has signed in."};
    return {200, JsonValue(JsonValue::Object{{"data", JsonValue::Object{{"token", NewToken()}}}}).ToJson()};
  }
  if (command != "token") throw Failure{404, "There is no such service."};
  const std::string proof = Orvex::Format("{0}:{1}", USER, _password);
  const auto bytes = std::span(reinterpret_cast<const uint8_t*>(proof.data()), proof.size());
  if (!AreSame(HeaderOf(request, "Authorization"), "Basic " + Orvex::ToBase64(bytes)))
    throw Failure{401, "This is not the password."};
  return {200, JsonValue(JsonValue::Object{{"token", NewToken()}}).ToJson()};
}

std::string Administration::NewToken() {
  const int64_t now = _world->Clock.Time();
  std::erase_if(_tokens, [now](const auto& token) { return token.second <= now; });
  std::string token = Orvex::Guid::NewGuid().ToText();
  _tokens[token] = now + LIFE_OF_TOKEN.Ticks / 10'000;
  return token;
}

size_t Administration::LargestBody(const WebRequest& head) const {
  return IsFor(head) && IsSignedIn(head) ? LARGEST_BODY : WebServer::LARGEST_BODY;
}

bool Administration::IsSignedIn(const WebRequest& request) const {
  constexpr std::string_view TOKEN = "token ";
  const std::string proof = HeaderOf(request, "Authorization");
  if (!proof.starts_with(TOKEN) || HeaderOf(request, "Caller-Identity") != USER) return false;
  const auto token = _tokens.find(proof.substr(TOKEN.size()));
  return token != _tokens.end() && token->second > _world->Clock.Time();
}

JsonValue Administration::AnswerOptions(const std::string& command, const WebRequest& request,
                                        bool areOfAccounts) {
  if (!_files) _files.emplace(_world->Data.Package());
  Exchange exchange(*_world, *_files, _classes, areOfAccounts);
  const JsonValue body = request.Body.empty() ? JsonValue() : JsonValue::Parse(request.Body);
  const std::string all = areOfAccounts ? "onlineOptionOverrides" : "onlineOptions";
  const std::string& method = request.Method;
  if (areOfAccounts && method == "POST" && command == "batchInsertOnlineOptionOverride")
    return RunBatch(exchange, body, true), JsonValue::Object();
  if (areOfAccounts && method == "POST" && command == "batchUpdateOnlineOptionOverride")
    return RunBatch(exchange, body, false), JsonValue::Object();
  if (command == all && method == "GET") return exchange.List(request.Query);
  if (command == all && method == "POST") return exchange.Create(body), JsonValue::Object();
  const auto id =
      command.starts_with(all + "/") ? Orvex::ParseInteger(command.substr(all.size() + 1)) : std::nullopt;
  if (id && method == "GET") {
    const OnlineOption& option = exchange.Find(*id);
    return ToJson(option, option.Content);
  }
  if (id && method == "PUT") return exchange.Replace(*id, body), JsonValue::Object();
  if (id && method == "DELETE") return exchange.Delete(*id), JsonValue::Object();
  throw Failure{404, "There is no such service."};
}

}  // namespace Backend
