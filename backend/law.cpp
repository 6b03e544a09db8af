/*
 * Answers what the law asks of the game: the age limits by country, the texts of legal pages, and
 * whether a device shares its data. The limits are read from the package when AgeLimits is made,
 * while the answers about sharing are kept in the world's states for each device.
 */
#include "backend/law.h"

#include <algorithm>

#include "base/support/guid.h"

namespace Backend {

using Orvex::JsonValue;

namespace {

// Kept under the guid of a device, not of an account; false until an answer is stored.
struct Consent {
  static constexpr const char* KIND = "consent";
  void Describe(Engine::Fields& fields) { fields("data", SharesData); }
  bool SharesData = false;
};

}  // namespace

AgeLimits::AgeLimits(const Engine::Folder& package) {
  JsonValue usual;
  const JsonValue map = JsonValue::Parse(package.Read("consent/age-map.json"));
  for (const JsonValue& region : *map.Find("regions")->As<JsonValue::Array>()) {
    const JsonValue* const countries = region.Find("countries");
    const JsonValue* const limit = region.Find("teen");
    // A region without countries sets the usual limit. A later region without a "teen" of its own
    // takes it over, so the usual one has to stand before it in the map.
    if (!countries) {
      usual = *limit;
      continue;
    }
    for (const JsonValue& country : *countries->As<JsonValue::Array>()) {
      const std::string code = country.ToText();
      (code == "US" ? Coppa : Gdpr)[code] = limit ? *limit : usual;
    }
  }
}

WebAnswer AnswerLegalPage(const Engine::Folder& package, const std::string& path) {
  // Drops the leading slash: "/legal/terms" reads "legal/terms.txt".
  const auto text = package.ReadIfThere(path.substr(1) + ".txt");
  if (!text) return {404, "{}"};
  return {.Body = *text, .Type = "text/plain; charset=utf-8"};
}

WebAnswer AnswerCompliance(const WebRequest& request, World& world) {
  const auto device = Orvex::Guid::Parse(request.Path.substr(COMPLIANCE.size()));
  if (!device || request.Method != "PUT") return {404, "{}"};
  const JsonValue body = JsonValue::Parse(request.Body);
  const JsonValue* const options = body.Find("options");
  const JsonValue* const shares = options ? options->Find("DataSharing") : nullptr;
  // A missing answer and one that is no bool both end here, before anything is stored.
  if (!shares || !shares->As<bool>()) throw Engine::FormatError("An answer is missing.");
  world.Act([&] { world.States.Get<Consent>(device->ToText()).SharesData = *shares->As<bool>(); });
  return {200,
          JsonValue(JsonValue::Object{{"options", JsonValue::Object{{"DataSharing", *shares}}}}).ToJson()};
}

}  // namespace Backend
