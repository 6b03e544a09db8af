#include "backend/web/law.h"

#include <algorithm>

#include "base/json/json_fault.h"
#include "base/support/guid.h"
#include "base/support/url_utility.h"

namespace Backend {

using Orvex::JsonValue;

namespace {

struct Consent {
  static constexpr const char* KIND = "consent";
  void Describe(Engine::Fields& fields) { fields("data", SharesData); }
  bool SharesData = false;
};

// By which others than the kits know it.
std::vector<std::string> NamesOfDevice(const JsonValue& request) {
  std::vector<std::string> names;
  const JsonValue* const identifiers = request.Find("identifiers");
  const auto* const list = identifiers ? identifiers->As<JsonValue::Array>() : nullptr;
  if (!list) return names;
  for (const JsonValue& identifier : *list) {
    const JsonValue* const type = identifier.Find("idType");
    const JsonValue* const value = identifier.Find("value");
    if (!type || !value) continue;
    if (type->ToText() == "AndroidId" || type->ToText() == "AppleIdfv") names.push_back(value->ToText());
  }
  return names;
}

}  // namespace

AgeLimits::AgeLimits(const Engine::Folder& package) {
  constexpr const char* FILE = "consent/age-map.json";
  const auto listOf = [&package](const JsonValue& json, const char* name) -> const JsonValue::Array& {
    const JsonValue* const member = json.Find(name);
    const auto* const list = member ? member->As<JsonValue::Array>() : nullptr;
    if (!list) throw Engine::FormatError(package.PathOf(FILE) + " lacks a list of " + name + ".");
    return *list;
  };
  JsonValue usual;
  const JsonValue map = Orvex::ReadJsonFile(package, FILE);
  for (const JsonValue& region : listOf(map, "regions")) {
    const JsonValue* const limit = region.Find("teen");
    if (!region.Find("countries")) {
      if (limit) usual = *limit;
      continue;
    }
    for (const JsonValue& country : listOf(region, "countries")) {
      const std::string code = country.ToText();
      (code == "US" ? Coppa : Gdpr)[code] = limit ? *limit : usual;
    }
  }
}

WebAnswer AnswerLegalPage(const Engine::Folder& package, const std::string& path) {
  const auto text = package.ReadIfThere(path.substr(1) + ".txt");
  if (!text) return {404, "{}"};
  return {.Body = *text, .Type = "text/plain; charset=utf-8"};
}

namespace {

// What he has said on this device, under any of its names; none when he hasn't.
std::optional<bool> SharesData(World& world, const std::vector<std::string>& names) {
  for (const std::string& name : names)
    if (const Consent* const consent = world.States.Find<Consent>(name)) return consent->SharesData;
  return std::nullopt;
}

std::string ToOptions(std::optional<bool> sharesData) {
  JsonValue::Object options;
  if (sharesData) options["DataSharing"] = *sharesData;
  return JsonValue(JsonValue::Object{{"options", options}}).ToJson();
}

}  // namespace

WebAnswer AnswerCompliance(const WebRequest& request, World& world) {
  const auto device = Orvex::Guid::Parse(request.Path.substr(COMPLIANCE.size()));
  const bool isQuestion = request.Method == "POST";
  if (!device || (!isQuestion && request.Method != "PUT")) return {404, "{}"};
  const JsonValue body = JsonValue::Parse(request.Body);
  std::optional<bool> sharesData;
  if (isQuestion) {
    world.Act([&] { sharesData = SharesData(world, NamesOfDevice(body)); });
    return {200, ToOptions(sharesData)};
  }
  const JsonValue* const options = body.Find("options");
  const JsonValue* const shares = options ? options->Find("DataSharing") : nullptr;
  if (!shares || !shares->As<bool>()) throw Engine::FormatError("An answer is missing.");
  sharesData = *shares->As<bool>();
  world.Act([&] {
    for (const std::string& name : NamesOfDevice(body))
      world.States.Get<Consent>(name).SharesData = *sharesData;
  });
  return {200, ToOptions(sharesData)};
}

WebAnswer AnswerOptOut(const WebRequest& request, World& world) {
  const auto named = Orvex::UrlUtility::ParseQueryString(request.Query);
  const std::vector<std::string>* const device = named.Find("deviceid");
  if (!device || device->empty()) throw Engine::FormatError("A device has a name.");
  bool isOptedOut = false;
  world.Act([&] {
    const Consent* const consent = world.States.Find<Consent>(device->front());
    isOptedOut = consent && !consent->SharesData;
  });
  return {200, JsonValue(JsonValue::Object{{"status", JsonValue::Object{{"optOut", isOptedOut}}}}).ToJson()};
}

}  // namespace Backend
