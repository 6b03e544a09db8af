/*
 * Reads the JSON configuration document of the platform, lays the overrides over it and hands out
 * typed values. Loading happens in the constructor, so there is no configuration object without a
 * valid document. The getters for integers, booleans and durations build on the one for strings
 * and share its treatment of absent values; whole sections are read into records separately.
 */
#include "net/runtime/configuration.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/log.h"
#include "net/runtime/device_information.h"
#include "net/runtime/directory_manager.h"

namespace OrvexNet {

namespace {

Orvex::JsonValue::Object Load(const DirectoryManager& directories, const PlatformInformation& platform) {
  std::optional<std::string> text;
  try {
    text = directories.Data->Open("configuration")
               ->Read(Orvex::Format("Configuration_{0}.json", platform.ToConfigSuffix()));
    if (text) {
      Orvex::JsonValue document = Orvex::JsonValue::Parse(*text);
      if (auto* object = document.As<Orvex::JsonValue::Object>()) return std::move(*object);
      // Thrown within the try, so it's wrapped like a parsing error, with itself as the cause.
      throw Engine::FormatError("The configuration document is no JSON object.");
    }
  } catch (const Engine::Error&) {
    throw InvalidConfigurationException(std::current_exception());
  }
  // Stands outside the try, or the missing file would be reported as an invalid one.
  throw MissingConfigurationException();
}

}  // namespace

Configuration::Configuration(const Engine::Ptr<DirectoryManager>& directories,
                             const Engine::Ptr<PlatformInformation>& platform,
                             const Engine::Ptr<ConfigurationOverrides>& overrides)
    : _document(Load(*directories, *platform)) {
  if (!overrides) return;
  // Replaces whole values at the top level. An override for a section drops the document's section
  // instead of merging with it.
  for (const auto& [key, value] : overrides->Values) _document[key] = value;
}

std::optional<std::string> Configuration::TryGetString(const std::string& key) const {
  const Orvex::JsonValue* value = _document.Find(key);
  // An explicit null counts as absent.
  if (!value || value->IsNull()) return std::nullopt;
  if (value->IsScalar()) return value->ToText();
  // This reaches callers of the other getters too, whereas a text that is no number just gives
  // them none.
  throw Engine::InvalidOperation(Orvex::Format("The configuration's \"{0}\" is no single value.", key));
}

std::optional<int64_t> Configuration::TryGetInteger(const std::string& key) const {
  const std::optional<std::string> text = TryGetString(key);
  return text ? Orvex::ParseInteger(*text) : std::nullopt;
}

std::optional<bool> Configuration::TryGetBoolean(const std::string& key) const {
  const std::optional<std::string> text = TryGetString(key);
  return text ? Orvex::ToBoolean(*text) : std::nullopt;
}

std::optional<Orvex::TimeSpan> Configuration::TryGetDuration(const std::string& key) const {
  // Comes to 230,584,300,921,369 milliseconds; anything beyond that, in either direction, counts
  // as absent.
  constexpr int64_t LONGEST = INT64_MAX / 10'000 / 4;  // it can still be added to a date
  const std::optional<int64_t> milliseconds = TryGetInteger(key);
  if (!milliseconds || *milliseconds > LONGEST || *milliseconds < -LONGEST) return std::nullopt;
  return Orvex::TimeSpan::FromMilliseconds(*milliseconds);
}

bool Configuration::ReadSection(const std::string& key, Engine::Value record) const {
  const Orvex::JsonValue* section = _document.Find(key);
  if (!section || section->IsNull()) return false;
  try {
    Orvex::JsonMapper().Read(*section, record);
    return true;
  } catch (const Engine::FormatError& error) {
    Engine::LogError("OrvexNet.Configuration",
                     Orvex::Format("The section \"{0}\" can't be read. {1}", key, error.what()));
    // The caller sees the same answer as for an absent section; only the log tells them apart.
    return false;
  }
}

}  // namespace OrvexNet
